/*
 * Advances a combat simulation one frame at a time and turns what it records into pushes for the
 * clients. The constructor enters the first round, and step is then called until it names a
 * winner. Taps gather between the steps, one for each leader, and a step hands at most one of them
 * to the simulation. After a won round nextRound prepares the following one, and its false ends
 * the fight.
 */
#include "server/game/challenge/GroupFight.h"

#include <algorithm>
#include <cmath>

#include "app/combat/CombatError.h"
#include "app/combat/record/Wire.h"
#include "app/config/battle/CombatRules.h"
#include "engine/base/Errors.h"

namespace server {

using namespace game::combat;

namespace {

constexpr int COMBO = 0, BUTTONS = 3;
/// The fight waits while the clients show a combo's cut-scene.
constexpr double CUT_SCENE = 2.5;

bool hasCombo(const Frame& frame) {
    return std::ranges::any_of(frame.action_list, [](const Action& action) {
        return std::holds_alternative<act::Combo>(action.kind);
    });
}

ManualRequest requestOf(const pb::P2pTouchReq& touch) {
    // A point farther than two field widths from the origin is left out, and the tap then goes on
    // without an aim.
    constexpr double FARTHEST = 2 * FIELD_WIDTH;
    ManualRequest request{int(touch.index())};
    const Point aim{double(touch.ext().x()), double(touch.ext().y())};
    if (touch.has_ext() && std::hypot(aim.x, aim.y) <= FARTHEST) request.point = aim;
    return request;
}

}  // namespace

GroupFight::GroupFight(const game::Tables& tables, const Team& leaders, const game::StageRow& stage)
    : fight_(create_role_list_synced(
          {.tables = tables, .total_time = game::roundTime(tables, game::BattleType::FORM_TEAM)},
          leaders, stage)) {
    fight_->next_round();
}

pb::P2pBattleUpdateNotify GroupFight::opening() const {
    pb::P2pBattleUpdateNotify push;
    for (const Preview& unit : fight_->preview()) *push.add_preview() = toMessage(unit);
    return push;
}

pb::P2pBattleUpdateNotify GroupFight::losses() const {
    Frame frame;
    // A unit with 300 of its 1000 life left gets one hit of 700 from itself; unhurt units are
    // skipped.
    for (const Preview& unit : fight_->preview())
        if (const double lost = unit.comming_hp - unit.left_hp; lost > 0)
            frame.action_list.push_back({unit.guid, act::Hit{.value = lost,
                                                             .hit_type = HitType::TICK,
                                                             .hitter_guid = unit.guid,
                                                             .cur_hp = unit.left_hp}});
    pb::P2pBattleUpdateNotify push;
    *push.mutable_frame() = toMessage(frame);
    return push;
}

void GroupFight::tap(int stand, const pb::P2pTouchReq& touch) {
    const Unit* leader = fight_->unit(guidOf(PLAYERS_GROUP, stand));
    const int64_t index = touch.index();
    if (!leader || index < 0 || index > BUTTONS) return;
    if (index == COMBO || leader->skillOnButton(int(index))) taps_[leader->g_guid()] = touch;
}

/// One in a step, since the fight holds only one request.
void GroupFight::followTaps() {
    if (fight_->shared().manualSkills.isBattleHeld()) return;
    for (auto tap = taps_.begin(); tap != taps_.end(); ++tap) {
        Unit& leader = *fight_->unit(tap->first);
        // A leader who fights but can't act now keeps his tap for a later step. One who no longer
        // fights isn't passed over: his tap is handed on and erased, so it doesn't linger.
        if (leader.isFighting() && (leader.anti_skill() || leader.in_qte())) continue;
        if (tap->second.index() == COMBO)
            fight_->do_combo(leader, true);
        else
            fight_->do_QTE(requestOf(tap->second), tap->first);
        taps_.erase(tap);
        return;
    }
}

GroupFight::Step GroupFight::step(const std::set<int>& attended) {
    std::vector<int> unattended;
    for (const Unit* leader : fight_->group(PLAYERS_GROUP))
        if (!attended.contains(leader->slot())) unattended.push_back(leader->g_guid());
    fight_->leaveToAi(std::move(unattended));

    Step step{.seconds = fight_->get_inner_dt()};
    try {
        fight_->run();
        followTaps();
        step.winner = fight_->do_frame();
    } catch (const CombatError&) {
        // An error counts as a lost round, so that the caller ends the fight and doesn't step it
        // again.
        engine::reportError(std::current_exception());
        step.winner = Winner::SIDE_2;
    }
    // Rounds count from 1 but the list from 0. framesSent_ tells how many frames of this round are
    // already pushed, so each goes out once.
    const auto& frames = fight_->get_rcd().rcd[size_t(fight_->round() - 1)].frame_list;
    for (; framesSent_ < frames.size(); ++framesSent_) {
        *step.pushes.emplace_back().mutable_frame() = toMessage(frames[framesSent_]);
        if (hasCombo(frames[framesSent_])) step.seconds = CUT_SCENE;
    }
    if (step.winner != Winner::NONE)
        step.pushes.emplace_back().mutable_result()->set_winner(int(step.winner));
    return step;
}

bool GroupFight::nextRound() {
    taps_.clear();
    // The new round has its own frame list; with the old count its first frames would never be
    // sent.
    framesSent_ = 0;
    return fight_->next_round();
}

int GroupFight::bestStand() const {
    // On a tie the first in the group is taken. The group must not be empty.
    return std::ranges::max(fight_->group(PLAYERS_GROUP), {}, &Unit::hit_value)->slot();
}

}  // namespace server
