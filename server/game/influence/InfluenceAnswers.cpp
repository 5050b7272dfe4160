/*
 * Answers a player's requests about the influence war. Most handlers first fetch his Part, and
 * through InfluenceWar::of this also plays the war's missed hours, so they read and change an
 * up-to-date state. Requests that act in the war go through activePartIn, which refuses outside
 * the running phase; those that only look use partIn. A fight request goes either to clearStage,
 * for the player's own mine, or to attack, for bases and for mines that factions contend for. The
 * outcome of both is put into the reply by fight.
 */
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/influence/InfluenceRules.h"
#include "proto/fights.pb.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/influence/InfluenceWar.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

using game::WarStatus;
using Member = InfluenceWar::Member;

/// A player in his war.
struct Part {
    // A handle on the war kept in the world: copying it doesn't copy the war, so member stays
    // valid and changes through either one last.
    InfluenceWar war;
    Member& member;
};

Part partIn(Role& role) {
    const auto war = isEnlisted(role) ? InfluenceWar::of(role.world) : std::nullopt;
    require(war.has_value(), "You take no part in this war.");
    // find can't come back empty here, because seat() gives every player who signed up a place
    // before InfluenceWar::of returns.
    return {*war, *war->find(role.username())};
}

Part activePartIn(Role& role) {
    // Checked first, so that after the end an enlisted player hears that the war is over.
    require(influencePhase(role.world).status == WarStatus::RUNNING, "The war is over.");
    return partIn(role);
}

// ---- The state

pb::IFRole describeRole(const Part& part, int64_t now) {
    const auto& [war, member] = part;
    pb::IFRole told;
    told.set_id(war.id());
    told.set_index(member.faction());
    told.set_pos(member.pos());
    // Ore is kept with fractions; the player is told whole units only, here and in the other
    // replies.
    told.set_total_mine_num(int64_t(member.ore()));
    told.set_box_cnt(member.boxes_opened());
    told.set_rob_cnt(member.attacks());
    told.set_rob_buy_cnt(member.attacks_bought());
    told.set_left_contribute_cnt(war.pointsLeft(member));
    told.set_total_contribute(member.given());
    for (const Member& other : war.kept.members()) {
        // Bases of every faction are listed, his own included, as long as their protection still
        // runs.
        if (other.protected_until() <= now) continue;
        pb::IFRole::Protection& protection = *told.add_protect();
        protection.set_pos(other.pos());
        protection.set_protect_end(other.protected_until());
    }
    return told;
}

pb::IFFaction describeFaction(const Part& part) {
    const InfluenceWar::Faction& faction = part.war.factionOf(part.member);
    pb::IFFaction told;
    told.set_index(part.member.faction());
    told.set_level(faction.level());
    told.set_exp(faction.exp());
    // The protobuf map has no fixed order. The sorted copy lists the boxes by id, so the same
    // stock always looks the same.
    for (const auto& [id, num] : std::map(faction.boxes().begin(), faction.boxes().end())) {
        pb::IFBox& box = *told.add_item_list();
        box.set_id(id);
        box.set_num(num);
    }
    return told;
}

pb::IFGetResp getWar(Role& role, const pb::IFGetReq&) {
    const game::WarPhase phase = influencePhase(role.world);
    pb::IFGetResp resp;
    resp.set_status(int(phase.status));
    resp.set_end_time(phase.end);
    if (!isEnlisted(role)) {
        // Before the war a player who hasn't signed up gets no signup value at all; SHUT_OUT is
        // told only while it runs.
        if (phase.status == WarStatus::RUNNING) resp.set_signup(int(game::WarSignUp::SHUT_OUT));
        return resp;
    }
    resp.set_signup(int(game::WarSignUp::SIGNED_UP));
    // Until the war starts there are no members, and partIn would refuse. The comparison relies on
    // the order of the WarStatus values.
    if (phase.status < WarStatus::RUNNING) return resp;

    const Part part = partIn(role);
    const saved::InfluenceWar& kept = part.war.kept;
    *resp.mutable_role_data() = describeRole(part, role.now());
    *resp.mutable_if_data() = describeFaction(part);
    *resp.mutable_field_mine() = kept.field_mines();
    *resp.mutable_world_mine() = kept.world_mines();
    resp.mutable_world_data()->add_today_buff(kept.rule_of_the_day());
    for (const int64_t stage : part.member.stages()) resp.add_mine_data()->set_id(stage);
    for (const Member& member : kept.members()) *resp.add_snaps() = part.war.snapOf(member);
    return resp;
}

/// Tells everything, whatever was asked for.
pb::IFSimpleInfoResp heartbeat(Role& role, const pb::IFSimpleInfoReq&) {
    // Not activePartIn, so the heartbeat goes on being answered after the war has ended.
    const Part part = partIn(role);
    pb::IFSimpleInfoResp resp;
    *resp.mutable_log() = part.war.kept.log();
    *resp.mutable_field_mine() = part.war.kept.field_mines();
    *resp.mutable_world_mine() = part.war.kept.world_mines();
    *resp.mutable_data() = describeFaction(part);
    *resp.mutable_item_list() = resp.data().item_list();
    resp.set_total_mine_num(int64_t(part.member.ore()));
    for (const int faction : part.war.standings()) {
        pb::IFSimpleInfoResp::Standing& standing = *resp.add_if_snaps();
        // The entry has just been added, so the size is its rank, beginning with 1.
        standing.set_rank(resp.if_snaps_size());
        standing.set_index(faction);
    }
    return resp;
}

void tellRoom(Role& role, pb::LoginResp& resp) {
    if (const std::string room = influenceRoomOf(role); !room.empty())
        resp.mutable_other_data()->mutable_if_state()->set_influence_world_id(room);
}

// ---- What a member looks at

pb::IFRankListResp rank(Role& role, const pb::IFRankListReq& req) {
    constexpr int PLAYERS = 1;
    pb::IFRankListResp resp;
    // An outsider gets an empty list and no refusal.
    if (!isEnlisted(role)) return resp;
    const InfluenceWar war = partIn(role).war;
    if (req.type() == PLAYERS) {
        // Sorted as a copy, because members are found by their place in the kept list, as
        // playMadeUp does. The stable sort leaves equal givers in the order of their bases.
        std::vector<Member> members(war.kept.members().begin(), war.kept.members().end());
        std::ranges::stable_sort(members, std::greater(), &Member::given);
        for (const Member& member : members) {
            pb::IFRankListResp::Entry& entry = *resp.mutable_rank_list_ex()->add_list();
            entry.set_username(member.username());
            entry.set_total_contribute(member.given());
        }
        return resp;
    }
    for (const int faction : war.standings()) {
        pb::IFRankListResp::Entry& entry = *resp.mutable_rank_list()->add_list();
        entry.set_index(faction);
        // Factions are numbered from 1 but stored from 0.
        entry.set_level(war.kept.factions(faction - 1).level());
        entry.set_total_contribute(war.givenBy(faction));
    }
    return resp;
}

pb::IFGetTargetDetailResp describeTargets(Role& role, const pb::IFGetTargetDetailReq& req) {
    const InfluenceWar war = partIn(role).war;
    pb::IFGetTargetDetailResp resp;
    for (const std::string& username : req.username_list()) {
        const Member* member = war.find(username);
        // One unknown name refuses the whole request, even if the others were found.
        require(member, "Nobody of that name is in this war.");
        // Details come from the role as it is now, while ore and world level come from the war.
        const Role& other = role.world.role(username);
        pb::IFGetTargetDetailResp::Detail& detail = *resp.add_data();
        detail.set_username(username);
        detail.set_nickname(other.nickname());
        *detail.mutable_leader() = other.data().leader();
        *detail.mutable_group_data() = other.data().group_data();
        *detail.mutable_pve() = formationOf(other);
        *detail.mutable_pet_list() = petsOf(other, detail.pve());
        detail.mutable_vip_info()->set_vip_level(other.data().vip_info().vip_level());
        detail.set_total_mine(int64_t(member->ore()));
        detail.set_world_level(war.factionOf(*member).level());
    }
    return resp;
}

pb::IFRcdListResp battleLog(Role& role, const pb::IFRcdListReq& req) {
    // Called only for its refusal; the fights themselves are kept with the role.
    partIn(role);
    pb::IFRcdListResp resp;
    // Creates the list even if it stays empty. Without this a player who hasn't fought yet would
    // fail the check at the end and be told that a fight is forgotten.
    if (!req.has_rcd_guid()) resp.mutable_rcd_list();
    for (const auto& fight : std::as_const(role).state<saved::InfluenceFights>().fights()) {
        if (!req.has_rcd_guid())
            *resp.mutable_rcd_list()->add_list() = fight.record();
        else if (fight.record().rcd_guid() == req.rcd_guid())
            *resp.mutable_rcd() = fight.rcd();
    }
    require(resp.has_rcd_list() || resp.has_rcd(), "This fight is forgotten.");
    return resp;
}

// ---- What he does

pb::IFSigeUpResp signUp(Role& role) {
    // Checks the phase alone; enlist refuses a second sign-up and a full war.
    require(influencePhase(role.world).status == WarStatus::SIGN_UP, "The sign-up is closed.");
    enlist(role);
    return {};
}

pb::IFContributeResp donate(Role& role, const pb::IFContributeReq& req) {
    Part part = activePartIn(role);
    // A kind out of range is moved to the nearest one, 9 to 4 and -3 to 0, and mayDonate then
    // decides about that kind.
    const int kind = int(std::clamp<int64_t>(req.id(), 0, 4));
    require(part.war.mayDonate(part.member, kind), "You can't give that now.");
    part.war.donate(part.member, kind);
    pb::IFContributeResp resp;
    *resp.mutable_data() = describeFaction(part);
    *resp.mutable_role_data() = describeRole(part, role.now());
    return resp;
}

int64_t amountInBox(int64_t item) {
    // 50,000 coins, 60 diamonds, or 2 of anything else.
    return item == game::ITEM_COIN_ID ? 50'000 : item == game::ITEM_DIAMOND_ID ? 60 : 2;
}

pb::IFOpenBoxResp openBox(Role& role, const pb::IFOpenBoxReq& req) {
    const game::Tables& tables = role.tables();
    const Part part = activePartIn(role);
    auto& boxes = *part.war.factionOf(part.member).mutable_boxes();
    const std::vector<game::BoxView>& kinds = tables.constants().INFLUENCE_BOXVIEW;
    const auto kind = std::ranges::find(kinds, req.id(), &game::BoxView::id);
    pb::IFOpenBoxResp resp;
    // Boxes belong to the whole faction, so another member may have opened the last one since the
    // player looked. That is answered with an error code in a normal reply, before anything is
    // paid.
    if (!boxes.count(req.id()) || kind == kinds.end()) {
        resp.set_err_code(1);
        return resp;
    }
    const auto price =
        game::boxPrice(tables, part.member.boxes_opened(), tables.constants().INFLUENCE_BOX);
    // The price depends on how many boxes he has opened. The request has to name it, so he can't
    // be charged a price he wasn't shown. No price at all is refused as well.
    require(price && *price == req.cost_diamond(), "That is not the price of this box.");
    Trade trade(role, resp);
    if (*price > 0) trade.take(game::ITEM_DIAMOND_ID, *price);
    const int64_t item = kind->reward.at(size_t(rollDice(int(kind->reward.size()))));
    trade.give(item, amountInBox(item));
    part.member.set_boxes_opened(part.member.boxes_opened() + 1);
    // The entry goes away with its last box; the check above takes a present entry to mean that a
    // box is left.
    if (--boxes[req.id()] == 0) boxes.erase(req.id());
    *resp.mutable_item_list() = describeFaction(part).item_list();
    return resp;
}

pb::IFPvpBuyResp buyAttack(Role& role, const pb::IFPvpBuyReq& req) {
    // The binding is const, but member is a reference, so the purchase below is written into the
    // war itself.
    const auto [war, member] = activePartIn(role);
    require(war.attacksLeft(member) <= 0, "You still have attacks left.");
    // Worked out from the attacks already made and from those the rule of the day gives for free,
    // so it can change from day to day.
    const auto price =
        game::attackPrice(role.tables(), member.attacks(),
                          game::freeAttacks(role.tables(), war.kept.rule_of_the_day()));
    require(price && *price == req.diamond(), "That is not the price of an attack.");
    pb::IFPvpBuyResp resp;
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, *price);
    member.set_attacks_bought(member.attacks_bought() + 1);
    resp.set_rob_buy_cnt(member.attacks_bought());
    return resp;
}

// ---- Fights

pb::IFPVEFightReadyResp getReady(Role& role, const pb::IFPVEFightReadyReq& req) {
    // Called only for its refusals.
    activePartIn(role);
    pb::IFPVEFightReadyResp resp;
    resp.set_zhenxing_id(int(game::BattleType::PVE));
    *resp.mutable_zhenxing() = takeLineUp(role, game::BattleType::PVE, req.zhenxing_roleid());
    return resp;
}

InfluenceWar::Outcome clearStage(Role& role, Part& part, int64_t id, pb::IFPvpFightResp& resp) {
    // A reference to the member's list, not a copy: once the new stage is added, the loop at the
    // end sends it too.
    const auto& cleared = part.member.stages();
    // Stages are cleared strictly in order, and 0 stands for none cleared yet. Sending a won stage
    // again is therefore refused and pays nothing twice.
    require(id == game::nextTrackStage(role.tables(), cleared.empty() ? 0 : *cleared.rbegin()),
            "That is not the next stage of your mine.");
    const auto& stage = rowOf<game::Stage_InfluenceRow>(role.tables(), id);
    Trade trade(role, resp);
    // Stamina must be there before the fight but is taken only after a victory, so a defeat costs
    // none.
    require(trade.has(game::ITEM_PHYPOWER_ID) >= stage.Stamina, "You are too tired.");
    const InfluenceWar::Outcome outcome = part.war.fightGuard(part.member, stage);
    if (!outcome.won) return outcome;
    trade.take(game::ITEM_PHYPOWER_ID, stage.Stamina);
    trade.give(game::ITEM_COIN_ID, stage.Orun);
    trade.give(game::ITEM_EXP_ID, game::getStageExp(role.tables(), id).leader);
    part.member.add_stages(id);
    for (const int64_t each : cleared) resp.add_mine_data()->set_id(each);
    return outcome;
}

InfluenceWar::Outcome attack(Part& part, const pb::IFPvpFightReq& req) {
    auto& [war, member] = part;
    // Holds for bases and mines alike; clearing one's own stages doesn't use these attacks.
    require(war.attacksLeft(member) > 0, "You have no attacks left.");
    const auto aim = game::MineType(req.type());
    if (aim == game::MineType::PLAYER) {
        Member* target = war.find(req.username());
        require(target && war.mayPlunder(member, *target), "This base can't be attacked now.");
        return war.plunder(member, *target);
    }
    const bool field = aim == game::MineType::FIELD;
    require(field || aim == game::MineType::WORLD, "There is no such fight.");
    for (pb::IFMine& mine :
         field ? *war.kept.mutable_field_mines() : *war.kept.mutable_world_mines()) {
        // A place in the field is named by its position, since its mine changes over time; a world
        // mine is named by its id.
        if (field ? mine.pos() != req.pos() : mine.id() != req.id()) continue;
        // The request names the holder the player saw. If somebody else holds the mine by now, he
        // gets error code 1 and doesn't fight an opponent he didn't choose. A mine that isn't
        // found ends the same way.
        if (mine.username() != req.username()) break;
        require(war.mayAttack(member, mine), "Your faction can't attack this mine.");
        return war.attackMine(member, mine);
    }
    pb::IFPvpFightResp changed;
    changed.set_errcode(1);
    // Must not return, as there is no outcome to give back.
    refuseWith(changed);
}

pb::IFPvpFightResp fight(Role& role, const pb::IFPvpFightReq& req) {
    Part part = activePartIn(role);
    pb::IFPvpFightResp resp;
    resp.set_zhenxing_id(int(game::BattleType::PVE));
    *resp.mutable_zhenxing() = takeLineUp(role, game::BattleType::PVE, req.zhenxing_roleid());
    // Only clearStage gets the reply, because it also fills in rewards and cleared stages.
    InfluenceWar::Outcome outcome = game::MineType(req.type()) == game::MineType::OWN
                                        ? clearStage(role, part, req.id(), resp)
                                        : attack(part, req);
    resp.set_win(outcome.won);
    resp.set_ob_num(outcome.ore);
    *resp.mutable_rcd() = std::move(outcome.rcd);
    return resp;
}

const Answers influenceAnswers{
    {"influence.get", getWar},
    {"influence.heartBeat", heartbeat},
    {"influence.rank", rank},
    {"influence.target.base", describeTargets},
    {"influence.battle.log", battleLog},
    {"influence.signup", signUp},
    {"influence.donate", donate},
    {"influence.openBox", openBox},
    {"influence.buy.times", buyAttack},
    {"influence.pve.ready", getReady},
    {"influence.pvp.fight", fight},
};
const Hooks influenceHooks{OnLogin{tellRoom}};

}  // namespace

}  // namespace server
