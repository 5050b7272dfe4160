#pragma once

#include <cstdint>

namespace game {

/// What somebody is in his guild; whoever stands higher may do more.
enum class GuildOffice { MEMBER, DEPUTY, MASTER };

/// Messages count the other way, in `status`: 1 is the master, 2 the deputy.
constexpr GuildOffice officeOfStatus(int64_t status) {
    return status == 1   ? GuildOffice::MASTER
           : status == 2 ? GuildOffice::DEPUTY
                         : GuildOffice::MEMBER;
}
constexpr int statusOf(GuildOffice office) { return 3 - int(office); }

/// The lowest office that may do it.
namespace guild_right {

constexpr GuildOffice DECIDE_APPLICATIONS = GuildOffice::DEPUTY;
constexpr GuildOffice WRITE_NOTICE = GuildOffice::DEPUTY;
constexpr GuildOffice SET_DEFENCE_TIME = GuildOffice::DEPUTY;
constexpr GuildOffice HAND_OUT_BOOTY = GuildOffice::DEPUTY;
constexpr GuildOffice FORGE_ARTIFACTS = GuildOffice::DEPUTY;  ///< and strengthen them
constexpr GuildOffice LEND_ARTIFACTS = GuildOffice::MASTER;
constexpr GuildOffice APPOINT = GuildOffice::MASTER;  ///< a deputy, or another master
constexpr GuildOffice RENAME = GuildOffice::MASTER;
constexpr GuildOffice DISBAND = GuildOffice::MASTER;

}  // namespace guild_right

/// Whom one may expel: the master anybody else, the deputy only plain members.
constexpr bool mayExpel(GuildOffice who, GuildOffice whom) { return who > whom; }

}  // namespace game
