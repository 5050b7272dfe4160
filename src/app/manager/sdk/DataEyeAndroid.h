#pragma once

#include <string>

#include "app/manager/sdk/SdkRecord.h"

/// The analytics service of one Android edition; in all others nothing happens here.
namespace game::dataeye {

void init();
void login(const std::string& userName);
void logout();
/// Of the player's role: "login", "create" or "levelup".
void event(const std::string& name);
/// Any other event; the role is added to the record.
void tracking_event(SdkRecord record);  ///< unused

}  // namespace game::dataeye
