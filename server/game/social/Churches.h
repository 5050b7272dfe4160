#pragma once

#include <string>
#include <vector>

#include "app/model/social/MarriageData.h"
#include "proto/server_marriage.pb.h"
#include "server/game/Role.h"

/// The churches of the world. A couple has one from its wedding until it parts. What happens there
/// is in WeddingAnswers.cpp, the boss in WeddingBossAnswers.cpp.
namespace server {

using saved::Church;

/// With its boss. Made-up partners have said their vows already.
Church& openChurch(Role& one, Role& other);
/// Sends everybody out, and mails the couple what it hasn't collected.
void closeChurch(World& world, int64_t roomid);

/// Null when there is none.
Church* findChurch(World& world, int64_t roomid);
/// As one of the couple, or as a guest who hasn't left it.
bool belongsInChurch(const Role& role, int64_t roomid);
/// The church of a request; refuses a role that doesn't belong in it. A guest whose connection was
/// lost is back in it.
Church& attend(Role& role, int64_t roomid);

/// False when it is full. A made-up guest brings a present, and soon fights the boss.
bool admit(Church& church, Role& guest);

/// With its people as they look now.
pb::WeddingRoom describe(World& world, const Church& church);
/// Pushes a message to the couple and the guests.
void tellChurch(World& world, const Church& church, std::string_view keyword,
                const google::protobuf::Message& message);

// ---- The boss

void wakeBoss(World& world, Church& church);
/// Made-up guests wear it down, but leave the last blow to a real one.
void strikeMadeUp(Church& church, Role& guest);
/// Once only.
void payBossRanks(World& world, Church& church);

}  // namespace server
