#pragma once

#include <string>

/// Marks of guides that the device keeps for the role: under each key a list of values. Unused.
namespace game::triggers::GuideCache {

bool get(const std::string& key, const std::string& value);
void save(const std::string& key, const std::string& value);

}  // namespace game::triggers::GuideCache
