#pragma once

#include <string>
#include <vector>

/// Puts saved pictures side by side at half their size, each with its name, into "BASE.png". So
/// that they stay legible, more than twelve go on in "BASE2.png". Needs the window.
void saveSheets(const std::vector<std::string>& files, const std::string& base);
