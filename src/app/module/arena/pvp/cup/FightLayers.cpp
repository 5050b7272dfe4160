/*
 * Builds what the cup's first tab shows: the player's fights with their rewards by day, the last
 * cup's podium at night. Both layers take their content from one CupPage when constructed and
 * don't ask for another. After that only a claimed reward changes the fights, by way of claim()
 * and then markTaken(), which brings the cards, the player's data and the arena's flag into line.
 */
#include "app/module/arena/pvp/cup/FightLayers.h"

#include "app/Registry.h"
#include "app/events/ArenaEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/pvp/SlideIn.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/Figure.h"
#include "app/services/PointUtils.h"
#include "engine/draw/Sprite.h"
#include "proto/cup.pb.h"

namespace game::pvp {

using namespace common;
using namespace engine;

namespace {

constexpr int PLACES = 4;
constexpr double NAME_ROOM = 170;

std::string withinTheDay(double seconds) { return toCountTime(seconds); }

void showFighter(const Node& place, const RoleSnapshot& player) {
    figureIn(place.get("figure"), lookOf(player));
    write(place, "lab_name", player.nickname, NAME_ROOM);
    showPower(place.get("strength"), player.pvp_power);
}

}  // namespace

std::string stampOf(bool won) { return picture(won ? "pvp_cup_success" : "pvp_cup_fail"); }

void PvpCupRecordElement::setData(const CupFight& fight) {
    // A fight without an opponent keeps its place in the list as an empty card.
    content().setVisible(fight.target.has_value());
    if (!fight.target) return;
    write(*this, "lab_stage", std::to_string(fight.stage));
    showFighter(*this, *fight.target);
    vipIconIn(get("vip"), fight.target->vip_level);
    get<Sprite>("stamp").setPicture(stampOf(fight.is_win));
    get<Sprite>("btn_record")
        .setPicture(picture(fight.claimable() ? "pvp_cup_reward_btn" : "pvp_cup_result_btn"));
}

// ---- By day

PvpCupFightLayer::PvpCupFightLayer(Size size, const CupPage& page)
    : View("View/PvpUI/PvpCupFightUI.csb", size),
      records_(&listIn<CupFight, PvpCupRecordElement>(
          get("records"), {.sideways = true, .empty = ixo.text("arena.no_cup_fights")})) {
    records_->fill = [this](PvpCupRecordElement& card, const CupFight& fight, int) {
        card.setData(fight);
        // One button serves two ends: it claims the reward of a won fight while that waits, and
        // otherwise asks for the replay. Id and state are copied, because markTaken() replaces the
        // list's items. The replay is posted without a round, unlike those from the finals.
        card.click("btn_record", [this, id = fight.id, waits = fight.claimable()] {
            waits ? claim(id) : ixo.evt->post(PVP_CUP_RCD, {id});
        });
    };
    records_->show(page.records);
    records_->scrollTo(int(page.records.size()));
    slideIn(*records_, 0.05);

    Node& clock = get("clock");
    // An empty optional compares less than any time, so without a next battle the clock is hidden
    // and the value below isn't read.
    clock.setVisible(page.next_battle_time > ixo.time->nowtime());
    if (clock.visible())
        countDown(get("lab_time"), {.until = *page.next_battle_time,
                                    .format = withinTheDay,
                                    .ended = [&clock] { clock.setVisible(false); }});
}

bool PvpCupFightLayer::checkGetAll() const {
    return std::ranges::any_of(records_->items(), &CupFight::claimable);
}

void PvpCupFightLayer::claim(int64_t battleId) {
    pb::ArenaRewardReq req;
    req.set_battle_id(battleId);
    // The request holds the layer itself, so a reward that arrives after the screen has closed is
    // still marked in the player's data.
    sendRequest(
        "pvp.getCupReward", req, {.rewards = true},
        [self = shared(this), battleId](const pb::ArenaRewardResp&) { self->markTaken(battleId); });
}

void PvpCupFightLayer::markTaken(int64_t battleId) {
    std::vector<CupFight> fights = records_->items();
    for (CupFight& fight : fights) {
        // With 0 every fight is marked, the lost ones too; those weren't claimable before and
        // don't change their button.
        if (battleId != 0 && battleId != fight.id) continue;
        fight.reward_flag = true;
        arena().updateCupReward(fight.id);
    }
    // Must follow the loop, since the flag depends on the rewards just marked.
    ixo.point->updatePvpFlag();
    records_->update(std::move(fights));
}

// ---- At night

PvpCupLastLayer::PvpCupLastLayer(Size size, const CupPage& page)
    : View("View/PvpUI/PvpCupLastUI.csb", size) {
    for (int place = 1; place <= PLACES; ++place) {
        Node& podium = get("place_" + std::to_string(place));
        // A cup with fewer players than places leaves the remaining podiums without a winner.
        const bool taken = place <= std::ssize(page.players);
        podium.get("winner").setVisible(taken);
        if (!taken) continue;
        // Places 3 and 4 share a badge: place 4 gives min(4, 3), hence "pvp_cup_rank3".
        podium.get<Sprite>("badge").setPicture(
            picture("pvp_cup_rank" + std::to_string(std::min(place, 3))));
        showFighter(podium, page.players[size_t(place - 1)]);
    }
    countDown(get("lab_time"), {.until = page.next_arena_time, .format = withinTheDay});
}

}  // namespace game::pvp
