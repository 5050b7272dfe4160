#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "app/config/guild/GuildOffices.h"
#include "proto/server_guild.pb.h"
#include "server/game/Role.h"

namespace game {
struct GuildAttribute;
}

/// The guilds of the world, their members, and what they own together. A guild's artifact points
/// are the currency ITEM_GUILD_DKP of each of its members (see Trade).
namespace server {

using saved::Guild;

using game::GuildOffice;
namespace guild_right = game::guild_right;

// ---- Finding

/// All of them, the oldest first. The first call lets the made-up players found theirs.
std::vector<const Guild*> allGuilds(World& world);
/// Null when there is none.
const Guild* findGuild(const World& world, int64_t id);
/// 0 for a role in no guild.
int64_t guildIdOf(const Role& role);
/// These refuse when there is none.
Guild& guildOf(World& world, int64_t id);
Guild& guildOf(Role& member);
const Guild& guildOf(const Role& member);
/// Calls with each guild that there is so far.
void eachGuild(World& world, const std::function<void(Guild&)>& call);

// ---- Members

/// Null for somebody who is none.
const Guild::Person* findMember(const Guild& guild, const std::string& username);
GuildOffice officeOf(const Guild& guild, const std::string& username);
/// The role's guild; refuses unless he holds this office or a higher one.
Guild& governed(Role& role, GuildOffice office);
/// In the order in which they have joined.
std::vector<Role*> membersOf(World& world, const Guild& guild);
/// When a member was last online.
int64_t lastSeen(const Role& role);
int64_t mostMembers(const World& world, const Guild& guild);
/// Pushes a message to the members who are online, but for one.
void tellMembers(World& world, const Guild& guild, std::string_view keyword,
                 const google::protobuf::Message& message, const Role* except = nullptr);
/// Pushes all that `describe` tells.
void tellChange(World& world, const Guild& guild, const Role* except = nullptr);

/// None of these checks a right or takes a price.
Guild& foundGuild(Role& master, const std::string& name, int64_t icon);
void addApplicant(Guild& guild, Role& applicant);
/// False when he hasn't applied.
bool dropApplicant(Guild& guild, Role& applicant);
/// His applications to other guilds end.
void admit(Guild& guild, Role& newcomer);
/// He gives back what was lent to him, and loses his place in the queues for booty.
void dismiss(Guild& guild, Role& member);
/// Brings name, badge and office in each member's `group_data` up to date.
void updateMembers(World& world, const Guild& guild);

/// For those who look for a guild.
pb::Group describeInShort(World& world, const Guild& guild);
/// For its members.
pb::Group describe(World& world, const Guild& guild);

// ---- Buildings

/// Of an attribute that the members raise together; with its default level.
pb::GroupUpgrade attributeOf(const Guild& guild, const game::GuildAttribute& attribute);
/// What it does at that level.
std::vector<double> parameterOf(const World& world, const Guild& guild,
                                const game::GuildAttribute& attribute);
/// The same for any attribute, also the member's own five.
pb::GroupUpgrade attributeOf(const Role& member, const game::GuildAttribute& attribute);
void setAttribute(Role& member, const game::GuildAttribute& attribute,
                  const pb::GroupUpgrade& value);
/// Adds experience, raises the level, and writes the log.
void donate(Role& member, const game::GuildAttribute& attribute, int64_t exp);

// ---- Artifacts and booty

bool isLent(const World& world, const pb::GroupArtifactCell& artifact);
/// For some days, with the pushes and the log's entry.
void lend(Role& master, pb::GroupArtifactCell& artifact, Role& bearer);
/// Ends a loan, whether its time is over or not.
void recall(World& world, pb::GroupArtifactCell& artifact);
/// Takes a lent artifact off whoever wears it.
void takeOff(Role& bearer, int64_t guid);

/// Made when the guild has never had the item.
pb::GroupBootyCell& bootyOf(Guild& guild, int64_t item);
/// False when he doesn't stand in it.
bool leaveQueue(pb::GroupBootyCell& booty, const std::string& username);

// ---- The daily defence

/// When today's begins; 0 for a guild that is too young for wars.
int64_t defenceTime(const World& world, const Guild& guild);
/// Counting so many seconds before and after it.
bool isDefending(const World& world, const Guild& guild, int64_t before = 0, int64_t after = 0);

/// Takes the entries for which the test holds out of a list; false when there was none.
template <class List, class Test>
bool eraseIf(List& list, Test test) {
    const int before = list.size();
    list.erase(std::remove_if(list.begin(), list.end(), test), list.end());
    return list.size() < before;
}

/// Adds one page of a list to a reply, from 1, and gives how many pages there are.
template <class Entry>
int64_t copyPage(const std::vector<Entry>& entries, int64_t page, int size,
                 google::protobuf::RepeatedPtrField<Entry>& reply) {
    for (int index = 0; index < std::ssize(entries); ++index)
        if (index / size + 1 == page) *reply.Add() = entries[size_t(index)];
    return (std::ssize(entries) + size - 1) / size;
}

/// Refuses with a reply that has nothing but this `errcode`.
template <class Response>
void requireCode(bool condition, int64_t errcode) {
    if (condition) return;
    Response refusal;
    refusal.set_errcode(errcode);
    refuseWith(refusal);
}

}  // namespace server
