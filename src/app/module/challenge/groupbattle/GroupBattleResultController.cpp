/*
 * Runs the end of a fight: it plays the banner while asking for the reward, and opens the card
 * table once both are done. The cards follow two sources, the answer to the player's own flip and
 * the room pushes that tell what everyone has turned; both end in drawCards, which keeps own_ and
 * from it the price and the hint. A countdown that starts with the screen leaves by itself, and
 * all ways out meet in leave.
 */
#include "app/module/challenge/groupbattle/GroupBattleResultController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/text/FormatText.h"
#include "app/events/ChallengeEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/services/goods/Purse.h"
#include "app/services/town/MainService.h"
#include "engine/base/Weakly.h"
#include "engine/text/Label.h"
#include "proto/groupbattle.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

constexpr const char* GET_REWARD = "groupbattle.getreward";

pb::P2pRewardReq rewardRequest(int64_t idx) {
    pb::P2pRewardReq req;
    req.set_idx(idx);
    return req;
}

// An answer without counters leaves the known ones in place.
void keepCounters(const pb::P2pRewardResp& resp) {
    if (resp.has_zdz_info())
        ixo.user->groupbattle.zdz_info = parseGroupBattleCounters(resp.zdz_info());
}

}  // namespace

void GroupBattleResultController::viewDidLoad() {
    roomInfo_ = ixo.user->groupbattle.roomInfo.value_or(GroupBattleRoom{});
    // The cards must exist before playEffect and collect start, since the callbacks of both lead
    // to drawCards. The nodes count from 1: cards_[0] sits in card_1.
    for (size_t i = 0; i < cards_.size(); ++i) {
        const auto card = make<GroupBattleDrawCardItem>();
        cards_[i] = card.get();
        card->click("btn_card", [this, i] { flip(i); });
        view().get("card_" + std::to_string(i + 1)).add(card);
    }
    view().exit("back", [this] { askToLeave(); });

    const bool win = arguments(GROUP_BATTLE_RESULT).win;
    initEffect({.show_star = false, .over = !win});
    playEffect(win ? std::optional(0) : std::nullopt, [this] { reveal(); });
    // This first call already takes one off, so 30 shows as 29, and the screen leaves 29 seconds
    // after loading.
    countDown();
    every(1, [this] { countDown(); });
    collect();
}

void GroupBattleResultController::onEnter() {
    ixo.evt->regist(this, UPDATE_GROUPBATTLE, [this](const RoomUpdate& update) {
        if (!update.notify.has_room()) return;
        roomInfo_ = parseGroupBattleRoom(update.notify.room());
        drawCards();
    });
}

// Index 0 asks for the fight's own reward, after a loss too; flip uses the same request with the
// cards' numbers from 1.
void GroupBattleResultController::collect() {
    sendRequest(GET_REWARD, rewardRequest(0), {.rewards = true},
                [self = shared(this)](const pb::P2pRewardResp& resp) {
                    keepCounters(resp);
                    self->reveal();
                });
}

void GroupBattleResultController::reveal() {
    // The count goes from 2 to 1 at the first call, which returns, and to 0 at the second, which
    // goes on. The order of banner and reward doesn't matter.
    if (--awaited_ > 0) return;
    lock = false;
    // The table's visibility is settled here and not in drawCards, so the turned cards stay in
    // view after the last flip.
    view().get("cards").setVisible(canFan());
    view().get("countdown").setVisible(canFan());
    view().get("lab_no_flips").setVisible(!canFan());
    view().get("lab_onward").setVisible(true);
    drawCards();
}

void GroupBattleResultController::countDown() {
    if (--secondsLeft_ <= 0) return leave();
    view().get<Label>("lab_seconds").setText(std::to_string(secondsLeft_));
}

// ---- The cards

void GroupBattleResultController::drawCards() {
    const std::vector<GroupBattleRoom::Card>& taken = roomInfo_.reward_list;
    // The list may be shorter than the table. An entry with an empty uid is a card that nobody has
    // turned.
    for (size_t i = 0; i < std::min(cards_.size(), taken.size()); ++i) {
        if (taken[i].uid.empty()) continue;
        const bool isOwn = isPlayer(taken[i].uid);
        // own_ is a set, so a card that onFlipped has already entered isn't counted twice when the
        // push repeats it.
        if (isOwn) own_.insert(i);
        cards_[i]->turn(taken[i], isOwn);
    }
    // With no own card yet the flip is free; with exactly one, and another flip allowed, the cards
    // show a price.
    for (GroupBattleDrawCardItem* card : cards_) card->setPaid(own_.size() == 1 && canFan());
    view().get<Label>("lab_hint").setText(ixo.text(hint()));
}

bool GroupBattleResultController::canFan() const {
    return own_.size() < GROUPBATTLE_FLIPS_A_FIGHT && ixo.user->groupbattle.flipsLeft() > 0;
}

// The fight's limit is tested before the day's. With one own card, the hint is second_card while
// flips are left and no_flips when the day's are used up.
TextName GroupBattleResultController::hint() const {
    if (own_.size() >= GROUPBATTLE_FLIPS_A_FIGHT) return "groupbattle.two_cards_each";
    if (!canFan()) return "groupbattle.no_flips";
    return own_.empty() ? "groupbattle.first_card" : "groupbattle.second_card";
}

void GroupBattleResultController::flip(size_t card) {
    const ItemCount price{ITEM_DIAMOND_ID, GROUPBATTLE_FLIP_PRICE};
    if (cards_[card]->isPaid() && !checkPrice(price, "common.lacks_diamonds")) return;
    if (!cards_[card]->isFaceDown())
        return ixo.game->showTip(ixo.text("groupbattle.card_already_turned"));
    if (!canFan()) return ixo.game->showTip(ixo.text(hint()));
    // One flip at a time: clicks are dropped until the answer is in.
    if (nets.socket.waits(GET_REWARD)) return;
    nets.ask(
        GET_REWARD, rewardRequest(int64_t(card) + 1),
        [self = shared(this), card](const pb::P2pRewardResp& resp) { self->onFlipped(card, resp); },
        [](const pb::P2pRewardResp&) {
            ixo.game->showTip(ixo.text("groupbattle.card_already_turned"));
        });
}

/// The card turns with the room's update. The price shows at once, in case that has come first.
void GroupBattleResultController::onFlipped(size_t card, const pb::P2pRewardResp& resp) {
    keepCounters(resp);
    if (!resp.has_rsync()) return;
    syncGeneral(resp.rsync());
    // Entered before drawing, so that after the first flip own_ has size 1 and drawCards sets the
    // price without waiting for the push.
    own_.insert(card);
    drawCards();
    const auto& gains = resp.rsync().get_list();
    // Starts at 1, so the first gain gets no tip. Of three gains that are items, the second and
    // third are announced.
    for (int i = 1; i < gains.size(); ++i) {
        if (!gains[i].has_item()) continue;
        const pb::Item& extra = gains[i].item().item();
        ixo.game->showTip(ixo.text("groupbattle.also_receive") +
                          formatText("[ii={1}]{2}", extra.id(), extra.num()));
    }
}

// ---- Leaving

void GroupBattleResultController::askToLeave() {
    // The exit is dead until reveal has run for both banner and reward. After that, the question
    // comes only if a flip would be given up.
    if (awaited_ > 0) return;
    if (!canFan()) return leave();
    ixo.game->confirm("common.please_note", ixo.text("groupbattle.ask_leave_cards"),
                      weakly(this, [this] { leave(); }));
}

void GroupBattleResultController::leave() {
    // The countdown goes on ticking below zero and the exit can be pressed too; only the first
    // call gets through.
    if (std::exchange(leaving_, true)) return;
    ixo.game->hideQes();
    ixo.ms->setWaitOpens({{GROUP_BATTLE, {roomInfo_.stage_id}}});
    preloadMain();
}

}  // namespace game::groupbattle
