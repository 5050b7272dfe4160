/*
 * Sends bytes to the parsers that fill the player's records. The first byte picks a reader, which
 * decodes the rest as its message, cuts the values to their range and hands them to its parser.
 * The world is shared by all inputs, but the user is reset before each.
 */
#include <string_view>

#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/model/ResourceSync.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/model/challenge/TowerParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/parse/HeartBeat.h"
#include "app/model/parse/Login.h"
#include "app/model/social/MarriageParsing.h"
#include "net/Ranges.h"
#include "proto/eden.pb.h"
#include "proto/groupbattle.pb.h"
#include "proto/guild.pb.h"
#include "proto/login.pb.h"
#include "proto/marriage.pb.h"
#include "proto/pve.pb.h"
#include "proto/sync.pb.h"
#include "tests/app/model/World.h"

using namespace game;

namespace {

// With the parser as a template argument, every instance has the same signature and fits in one
// table.
template <class Message, auto parse>
void read(std::string_view payload) {
    Message message;
    if (!message.ParseFromArray(payload.data(), int(payload.size()))) return;
    // Must come before `parse`, which is to see only values within range.
    cutToRange(message);
    parse(message);
}

// The order gives the first byte its meaning: with twelve readers, 14 picks index 2, the
// heartbeat. Moving or adding entries changes what saved inputs test.
constexpr void (*READERS[])(std::string_view) = {
    read<pb::LoginResp, readLogin>,
    read<pb::ResourceSync, [](const auto& sync) { syncGeneral(sync); }>,
    read<pb::HeartBeatSync, parseDataRsyncInfo>,
    read<pb::Group, [](const auto& guild) { parseGroup(guild); }>,
    read<pb::GroupPve, parseGroupPVE>,
    read<pb::GroupBooty, parseGroupBooty>,
    read<pb::GroupArtifacts, parseGroupArtifact>,
    read<pb::GroupLogs, parseGroupLogs>,
    read<pb::WeddingRoom, parseMarriageRoom>,
    read<pb::RoomInviteNotify, parseGroupBattleInvitation>,
    read<pb::ClimbTower, parseTowerData>,
    read<pb::DevilTrial, parseDevilTrialInfo>,
};

}  // namespace

/// Whatever a server sends, the player's records take what they can. The first byte chooses the
/// message.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static World world = [] {
        useResources();
        return World(gameTables());
    }();
    // Without a first byte, `size - 1` would wrap around.
    if (size == 0) return 0;
    world.user.reset();
    READERS[data[0] % std::size(READERS)]({reinterpret_cast<const char*>(data) + 1, size - 1});
    return 0;
}
