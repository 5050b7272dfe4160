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

/// The master anybody else, the deputy only plain members.
constexpr bool mayExpel(GuildOffice who, GuildOffice whom) { return who > whom; }

}  // namespace game
