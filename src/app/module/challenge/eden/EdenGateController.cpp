/*
 * Shows the cats as a ring of cards and leads from the front card to its difficulties or to the
 * lab. Nothing is built on opening: fetch asks the server, stores the reply in the shared Eden
 * state and posts EDEN_SYNCED, and onSynced builds the cards the first time and refreshes them
 * every time. The same event reaches other listeners, such as the difficulty screen.
 */
#include "app/module/challenge/eden/EdenGateController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/ClockEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/eden/EdenService.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/common/icons/BaseIcon.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"
#include "proto/eden.pb.h"

namespace game::eden {

using namespace engine;

namespace {

/// Where a card leads; an empty one nowhere.
using Card = std::optional<DifficultyOptions>;

// The position in this array is the card's place in the ring and the index used by cards_ and
// onCard, so the order matters. Empty entries still get a card, which shows its closeNode.
constexpr Card CARDS[] = {
    DifficultyOptions{CatType::COIN, BattleType::CAT_COIN},
    DifficultyOptions{CatType::EXP, BattleType::CAT_EXP},
    DifficultyOptions{CatType::FRAGMENT, BattleType::CAT_FRAGMENT},
    {},
    {},
    {},
    DifficultyOptions{CatType::RUN, BattleType::CAT_RUN},
};
constexpr int CARD_COUNT = std::size(CARDS);

// Takes the first card in ring order whose cat is at home today: with coin closed and experience
// open it is 1. If none is open it is 0. The answer depends on synced data, so it is asked for
// only after a reply.
int firstOpenCard() {
    const auto* open = std::ranges::find_if(
        CARDS, [](const Card& card) { return card && todayAt(card->type).open; });
    return open == std::end(CARDS) ? 0 : int(open - CARDS);
}

/// The weekdays on which a cat is at home; empty for the lab.
std::string getWeek(CatType cat) {
    constexpr int WEEK = 7;
    const auto gates = gatesOf(*ixo.data, cat);
    if (gates.empty()) return {};
    // The first gate speaks for all gates of the cat.
    const std::vector<int>& days = gates.front()->Day;
    if (days.size() == WEEK) return ixo.text("eden.open_on_days", ixo.text("eden.every_day"));
    std::string names;
    // The remainder turns day 7 into 0, so days 1, 3 and 7 read the texts weekday_1, weekday_3 and
    // weekday_0, joined by commas.
    for (const int day : days)
        names +=
            (names.empty() ? "" : ",") + ixo.text("eden.weekday_" + std::to_string(day % WEEK));
    return ixo.text("eden.open_on_days", ixo.text("eden.on_days") + names);
}

// Sets what stays the same for the life of a card; showToday handles what changes with each sync.
void dress(const View& card, CatType cat) {
    const std::string number = std::to_string(int(cat)) + ".png";
    card.get<Sprite>("cardImage").setPicture("View/EdenUI/gate/eden_gate_img_card_" + number);
    card.get<Sprite>("titleImage").setPicture("View/EdenUI/gate/cat_img_name_" + number);
    card.get<Label>("daysText").setText(getWeek(cat));
}

void showToday(const View& card, CatType cat) {
    const CatToday today = todayAt(cat);
    // The lab's cards never show the double sign; for the others the cat's number serves as the
    // activity's key.
    const bool doubled = cat != CatType::FRAGMENT && ixo.user->activity.isDoubleReward(int(cat));
    card.get("activeNode").setVisible(today.open);
    card.get("deactiveNode").setVisible(!today.open);
    card.get("doubleIcon").setVisible(today.open && doubled);
    common::setGrayed(card.get("cardImage"), !today.open);
    card.get<Label>("timesText").setText(today.leftText());
}

// Reaching the level exactly is enough.
void enterLab() {
    const int level = ixo.data->constants().CAT_LAB_OPEN_LEVEL;
    if (ixo.user->leader.level < level)
        return ixo.game->showTip(ixo.text("eden.lab_opens_at_level", level));
    ixo.game->openUI(EDEN_LIB_FIGHT);
}

}  // namespace

EdenGateController::EdenGateController()
    : SubController({.title = "View/EdenUI/gate/eden_gate_img_title.png"}) {}

// Remembered here because the ring has no cards to turn to until the first reply.
void EdenGateController::init() { wanted_ = arguments(EDEN_GATE).index; }

void EdenGateController::onEnter() {
    ixo.evt->regist(this, EDEN_SYNCED, [this] { onSynced(); });
    // Which cats are at home depends on the weekday, so a new game day asks the server again.
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { fetch(); });
    fetch();
}

Controller::GuideButton EdenGateController::getGuideButton(std::string_view name) {
    if (name != "fight_btn") return SubController::getGuideButton(name);
    // Before the first reply there is no card to point at; guideReady holds the guide back for the
    // same reason.
    if (cards_.empty()) return {};
    return {cards_.front(), &cards_.front()->get("startButton")};
}

// Each part of the reply is optional, and an absent one leaves the stored state as it was. The
// event goes out after all parts are parsed, so listeners never see half of a reply. The callback
// captures nothing of the controller.
void EdenGateController::fetch() {
    sendRequest("get.eden.info", {}, {}, [](const pb::EdenGetResp& resp) {
        if (resp.has_eden()) parseEdenInfo(resp.eden());
        if (resp.has_edf()) parseEdenDebug(resp.edf());
        if (resp.has_eden_openflag()) parseEdenOpen(resp.eden_openflag());
        if (resp.has_cat_labs()) parseEdenLib(resp.cat_labs());
        ixo.evt->post(EDEN_SYNCED);
    });
}

// Cards must exist before they are refreshed or turned to. The exchange empties wanted_, so only
// the first sync after an opening turns the ring and later ones leave it where the player put it.
// The option counts from 1: 3 turns to card 2, while 0 picks the first open card.
void EdenGateController::onSynced() {
    if (cards_.empty()) initEden();
    updateItems();
    if (const std::optional<int> index = std::exchange(wanted_, {}))
        ring_.coverRotateTo(*index > 0 ? *index - 1 : firstOpenCard(), false);
}

// Must run only once, as it appends to both the node and cards_; onSynced sees to that by testing
// for an empty list.
void EdenGateController::initEden() {
    for (int index = 0; index < CARD_COUNT; ++index) {
        const auto card = make<View>("View/EdenUI/gate/GateItemUI.csb");
        card->setName("card_" + std::to_string(index + 1));
        card->setAnchor(anchor::CENTER);
        card->get("openNode").setVisible(CARDS[index].has_value());
        card->get("closeNode").setVisible(!CARDS[index]);
        if (CARDS[index]) dress(*card, CARDS[index]->type);
        card->click("startButton", [this, index] { onCard(index); });
        view().get("center_node").add(card);
        // Kept as a bare pointer: the card lives on through center_node, to which it was just
        // added.
        cards_.push_back(card.get());
    }
    // Comes after the loop because the ring is given the complete list of cards.
    ring_.setCoverParams({.touch_panel = &view().get("touch_panel"),
                          .center_items = {cards_.begin(), cards_.end()},
                          .h_radius = 400,
                          .v_radius = 100,
                          .open = [](int index) { return CARDS[index].has_value(); }});
}

void EdenGateController::updateItems() {
    for (size_t index = 0; index < cards_.size(); ++index)
        if (CARDS[index]) showToday(*cards_[index], CARDS[index]->type);
}

// The order of the tests decides what the player sees. A tap on a card at the side only turns it
// to the front; a front card then checks the day before the fights left, as a closed cat should
// name its days. The lab passes the same tests before its own level check.
void EdenGateController::onCard(int index) {
    const Card& card = CARDS[index];
    if (!card) return;
    if (!ring_.inFront(index)) return ring_.coverRotateTo(index);
    const CatToday today = todayAt(card->type);
    if (!today.open) return ixo.game->showTip(getWeek(card->type));
    if (!today.anyLeft()) return ixo.game->showTip(ixo.text("common.no_fights_left"));
    if (card->type == CatType::FRAGMENT) return enterLab();
    ixo.game->openUI(EDEN_DIFFICULTY, *card);
}

}  // namespace game::eden
