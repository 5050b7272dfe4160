#pragma once

#include <string>

namespace game {

/// Of the package that runs; updates raise it for the time of the process.
struct Version {
    std::string version = "1.32.0";
    bool major = false;
};

/// Part by part, from the left; a missing part counts 0.
bool isNewer(const std::string& version, const std::string& than);

/// The folder below the writable one whose files replace those of the package.
std::string updateFolder();
/// Forgets everything that updates have brought.
void dropUpdates();

/// The version that runs: the package's, or that of later updates. Updates of an older package are
/// dropped.
std::string chooseVersion(const Version& package);
/// Notes the version that an update has brought.
bool saveVersion(const Version& updated);

}  // namespace game
