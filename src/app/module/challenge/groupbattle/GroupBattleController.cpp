/*
 * Presents the group battle's bosses on a wheel, with drops, today's counters and opening hours,
 * and enters the chosen level. init() sets up the wheel and draws it empty, then fetch() asks the
 * server and passes the levels to showLevels(), which redraws everything. The same fetch runs
 * again after a login and when the game day changes. Two pieces of state carry the screen:
 * levels_, whose index is the place on the wheel, and selected_, which may point at a place
 * without a level.
 */
#include "app/module/challenge/groupbattle/GroupBattleController.h"

#include "app/Registry.h"
#include "app/config/challenge/GroupBattleRules.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/config/text/FormatText.h"
#include "app/events/ClockEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/rulers/Options.h"
#include "app/services/challenge/GroupBattleService.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

constexpr int PLACES = 8;
constexpr double HIGHLIGHT_FADE = 0.2;

// Compares with the leader's level at the time of the call, so a level that is reached exactly is
// open.
bool isLocked(const Level& level) { return ixo.user->leader.level < level.level; }

}  // namespace

GroupBattleController::GroupBattleController()
    : SubController({.title = "View/GroupBattle/title.png", .show_help = true}) {}

void GroupBattleController::viewDidLoad() {
    for (int place = 0; place < PLACES; ++place)
        view().clicks().setClick(item(place), [this, place] {
            // A tap just turns the wheel; the selection follows through the onSelected callback
            // set in init().
            if (levelAt(place)) wheel_.coverRotateTo(place);
        });
    view().click("btn_fight", [this] { fight(); });
    view().click("btn_shop",
                 [] { ixo.game->openUI(common::SHOP, {Shop_CurrencyRow::GROUP_BATTLE}); });
    common::priceIn(view().get("score"), {ITEM_GROUP_BATTLE_SCORE, 0}, {.owned = true});
    // The battle opens and closes by the clock while the screen stays up, so the text is renewed
    // regularly.
    every(1, [this] { drawHours(); });
}

void GroupBattleController::init() {
    std::vector<Node*> items;
    for (int place = 0; place < PLACES; ++place) items.push_back(&item(place));
    wheel_.setCoverParams({.touch_panel = &view().get("wheel"),
                           .center_items = items,
                           .h_radius = 330,
                           .v_radius = 100,
                           .open = [this](int place) { return levelAt(place) != nullptr; },
                           .onSelected = [this](int place) { select(place); }});
    const int64_t wanted = arguments(GROUP_BATTLE).levelId;
    // The argument is taken as a place counted from 1: 3 selects place 2, while 0 or 9 fall back
    // to the first.
    select(wanted >= 1 && wanted <= PLACES ? int(wanted - 1) : 0);
    wheel_.coverRotateTo(selected_, false);
    // Clears all places before the reply comes, so the wheel shows no leftovers from the layout.
    showLevels({});
    fetch();
}

void GroupBattleController::onEnter() {
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { fetch(); });
}

void GroupBattleController::onBtnHelpClick() { ixo.game->openUI(common::GROUP_BATTLE_RULER); }

void GroupBattleController::fetch() {
    // Holding a shared pointer keeps the controller alive until the reply, even if the screen has
    // been closed meanwhile.
    nets.ask("groupbattle.get", [self = shared(this)](const pb::RoomEnterResp& resp) {
        auto& counters = ixo.user->groupbattle.zdz_info;
        // Reset first, so that a reply without counters leaves the defaults and not yesterday's
        // numbers.
        counters.reset();
        if (resp.has_zdz_info()) counters = parseGroupBattleCounters(resp.zdz_info());
        std::vector<Level> levels;
        // Ids that parseLevel() does not know are skipped and the later ones move up: of three ids
        // with the second unknown, the first and third take places 0 and 1. Anything beyond the
        // eight places is dropped.
        for (const int64_t id : resp.map_list())
            if (const auto level = parseLevel(id); level && levels.size() < PLACES)
                levels.push_back(*level);
        self->showLevels(std::move(levels));
    });
}

void GroupBattleController::showLevels(std::vector<Level> levels) {
    // Invalidates pointers that levelAt() gave out earlier, so they must not be kept across this
    // call.
    levels_ = std::move(levels);
    for (int place = 0; place < PLACES; ++place) drawItem(place);
    drawSelected();
    drawCounters();
}

const Level* GroupBattleController::levelAt(int place) const {
    // Checks the upper end alone; callers must not pass a negative place.
    return place < std::ssize(levels_) ? &levels_[size_t(place)] : nullptr;
}

Node& GroupBattleController::item(int place) const {
    // The nodes in the layout count from 1, so place 0 is "level_1".
    return view().get("level_" + std::to_string(place + 1));
}

void GroupBattleController::select(int place) {
    selected_ = place;
    for (int each = 0; each < PLACES; ++each) {
        Node& highlight = item(each).get("highlight");
        // Without this, a fade from the selection before could still run against the new one.
        highlight.stopActions();
        highlight.run(act::fadeTo(HIGHLIGHT_FADE, each == place ? 255 : 0));
    }
    drawSelected();
}

// ---- Drawing

void GroupBattleController::drawItem(int place) {
    const Level* offered = levelAt(place);
    // An empty place is drawn from a default Level, which overwrites what an earlier level left in
    // the card.
    const Level level = offered ? *offered : Level{};
    Node& card = item(place);
    card.setTouch(offered != nullptr);
    card.get("ground").setVisible(offered != nullptr);
    card.get<Sprite>("ground").setPicture(
        formatText("View/GroupBattle/bg/bg{1}.png", level.colour));
    card.get<Sprite>("portrait")
        .setPicture(formatText("View/GroupBattle/portrait/{1}.png", level.bossId));
    common::write(card, "lab_name", level.bossName, 200);
    card.get("lock").setVisible(isLocked(level));
    card.get<Label>("lab_lock")
        .setText(ixo.text("groupbattle.level", level.level) +
                 ixo.text("groupbattle.level_needed_ending"));
}

void GroupBattleController::drawSelected() {
    const Level* level = levelAt(selected_);
    view().get("lab_drops").setVisible(level != nullptr);
    // Without a level the grid gets an empty list, which is how old drops are replaced.
    common::rewardsIn(
        view().get("drops"), level ? iconsOf(level->drops) : std::vector<IconData>(),
        {.scale = 0.8, .gap = 11, .align = anchor::LEFT_CENTER, .icon = {.enableTipOnIcon = true}});
    drawHours();
}

void GroupBattleController::drawCounters() {
    const GroupBattleData& record = ixo.user->groupbattle;
    // Shows what is left, not what is used, against the daily maximum.
    view()
        .get<Label>("lab_flips")
        .setText(formatText("{1}/{2}", record.flipsLeft(), GROUPBATTLE_FAN_COUNT_MAX));
    view()
        .get<Label>("lab_rewards")
        .setText(formatText("{1}/{2}", record.rewardsLeft(), GROUPBATTLE_GAIN_COUNT_MAX));
}

void GroupBattleController::drawHours() {
    // One text serves both states and gets both hours; the state picks whether it speaks of
    // closing or of opening.
    const bool isOpen = GroupBattleService::isOpen();
    view()
        .get<Label>("lab_hours")
        .setText(ixo.text(isOpen ? "groupbattle.open_until" : "groupbattle.open_from",
                          GROUP_BATTLE_TIME_MIN, GROUP_BATTLE_TIME_MAX));
}

void GroupBattleController::fight() {
    const Level* level = levelAt(selected_);
    // Happens before the server's reply, or when selected_ lies beyond the levels offered.
    if (!level) return;
    if (!GroupBattleService::isOpen())
        return ixo.game->showTip(ixo.text("groupbattle.walls_at_peace"));
    // Comes after the opening hours, so outside them a locked level is answered with the tip about
    // the hours.
    if (isLocked(*level)) return ixo.game->showTip(ixo.text("groupbattle.level_too_low"));
    ixo.game->loadUI(GROUP_BATTLE_STAGE, {level->id});
}

}  // namespace game::groupbattle
