/*
 * Gathers what the arena's screens share: access to the stored arena data, picture paths, names,
 * the request for the ladder's list and the ways into a fight. Server messages are turned into the
 * game's own types here, so the screens work with PvpData and PvpDetailOptions. A fight goes
 * through the formation screen, while a replay goes straight into battle with its record.
 */
#include "app/module/arena/pvp/ArenaHelpers.h"

#include "app/config/arena/LadderRules.h"
#include "app/extension/Op.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/ArenaParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/model/parse/Take.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/team/Options.h"
#include "app/services/battle/DecidedFight.h"
#include "proto/ladder.pb.h"

namespace game::pvp {

PvpData& arena() { return ixo.user->pvp; }

// The formation for BattleType::PVP must exist, as the result is used without a check.
int64_t ownPower() { return ixo.user->formation.getFormationByType(BattleType::PVP)->power; }

std::string picture(std::string_view name) { return "View/PvpUI/" + std::string(name) + ".png"; }

// A robot with PHOTO 12 gets "View/PvpUI/online/12.png".
std::string portraitOf(const SprobotRow& robot) {
    return picture("online/" + std::to_string(robot.PHOTO));
}

std::string nameOf(const std::string& username, const std::string& nickname) {
    const SprobotRow* robot = robotOf(*ixo.data, username);
    return robot ? ixo.string(robot->STRING) : nickname;
}

void fetchLadder(bool refresh, std::function<void()> stored) {
    pb::PvpGetTargetReq req;
    // The field is left unset for a plain fetch instead of being sent as 0.
    if (refresh) req.set_refresh(1);
    sendRequest("pvp.getList", req, {}, [stored](const pb::PvpGetTargetResp& resp) {
        PvpData::LadderList list{parseEach(resp.tag_list(), parseLadderTarget)};
        TAKE(list, resp, last_stamp, fight_num, pay_num, refresh_num, rank_idx);
        arena().setLadderData(std::move(list));
        // Runs after the list has been stored, so the callback can read it from arena().
        stored();
    });
}

// Leaves rank and myRank alone, since the role's message isn't asked for them here; a caller that
// passes the result to challenge() has to fill them in first.
PvpDetailOptions parseDetail(const pb::PvpRole& role) {
    PvpDetailOptions detail{.username = role.username(),
                            .nickname = role.nickname(),
                            .leader = parseLeader(role.leader(), parseGroupData(role.group_data())),
                            .team = parseFormation(role.zhenxing_list().pvp()),
                            .pet_list = parseZhenXingPetBaseInfoList(role.pet_list())};
    // Both values are optional: they stay empty when the message lacks the part, which keeps "not
    // sent" apart from a real 0.
    if (role.has_vip_info()) take(detail.vip_level.emplace(), role.vip_info().vip_level());
    if (role.has_pvp()) take(detail.win_times.emplace(), role.pvp().win_times());
    return detail;
}

void challenge(DuelArgs duel) {
    ixo.game->openUI(team::TEAM, {.type = BattleType::PVP,
                                  .args = {.stage = ARENA_STAGE, .mode = std::move(duel)}});
}

void challenge(const PvpDetailOptions& target, PvpType pvpType) {
    // Takes along the leader's quality and each pet's, keyed by the pet's id, so that the duel
    // carries them without the full records.
    DuelArgs::Qualities qualities{target.leader.evolve};
    for (const CharacterRecord& pet : target.pet_list) qualities.pets[pet.id] = pet.evolve;
    challenge(DuelArgs{.username = target.username,
                       .pvpTargets = std::move(qualities),
                       .pvpType = pvpType,
                       .rank = target.rank,
                       .myRank = target.myRank});
}

void replay(const pb::BattleRecord& rcd, DuelArgs duel) {
    BattleArgs args{.stage = ARENA_STAGE, .mode = std::move(duel)};
    // The record must be in the arguments before they are moved into the battle. If receiveFight()
    // gives nothing, no battle is entered.
    args.pvp_rcd = receiveFight(rcd);
    if (args.pvp_rcd) ixo.battle->enter({}, BattleType::REPLAY, std::move(args));
}

}  // namespace game::pvp
