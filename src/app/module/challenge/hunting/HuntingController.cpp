/*
 * Runs the weekly ladder screen from the hunt record in the user cache, which the server's answers
 * replace and the drawing methods read. viewDidLoad sets up the two lists and the buttons, and has
 * to come before init, because refresh uses the list pointers. A tick each second shows the time
 * left and asks for a new record once the day or the week has turned. Reset and sweep first ask
 * the player, then send a request, store the record that comes back and redraw.
 */
#include "app/module/challenge/hunting/HuntingController.h"

#include <algorithm>
#include <numeric>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/TimeSpans.h"
#include "app/config/challenge/HuntingRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/events/GoodsEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/challenge/HuntingData.h"
#include "app/module/challenge/hunting/HuntingCell.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/common/goods/AmountLine.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Weakly.h"
#include "proto/hunting.pb.h"

namespace game::hunting {

using namespace engine;

namespace {

constexpr LocalTime SWEEPS_SINCE{1'481'472'000};
constexpr double SYNC_EVERY = 5;
// The ladder shows at least four levels, even to a player who is still on the first.
constexpr int LEAST_LEVELS = 4, REWARDS_IN_VIEW = 4;
constexpr double REWARD_WIDTH = 77;

HuntingData& hunt() { return ixo.user->hunt; }

/// The midnight at which a day of this week begins: Monday is 1, next Monday 8.
LocalTime getWeekTime(int day) {
    // Day 1 adds nothing to the start of the week, and day 8 adds seven whole days, which gives
    // the end of this week.
    return {weekStart(ixo.time->nowtime().seconds) + (day - 1) * DAY};
}

template <class Response>
void keepHunt(const Response& resp) {
    // An answer without a hunt record leaves the stored one as it was.
    if (resp.has_eden_hunt()) hunt().data = parseHunting(resp.eden_hunt());
}

}  // namespace

HuntingController::HuntingController()
    : SubController({.title = "View/Common/txt/common_txt_leyuantuan.png", .show_help = true}) {}

void HuntingController::viewDidLoad() {
    ladder_ = &common::listIn<int, HuntingCell>(view().get("centerPanel.stages.list"),
                                                {.gap = 0, .arrow = "View/Hunting/more_up.png"});
    ladder_->fill = [this](HuntingCell& cell, int level, int) {
        cell.show(level, [this, level] {
            // The record is read at the time of the tap, not when the cell was filled. A tap on
            // another level does nothing.
            if (level == hunt().data.cur_level) loadLevel();
        });
    };
    rewards_ = &common::listIn<ItemCount>(view().get("reward_list"),
                                          {.layout = "View/Hunting/RewardCell.csb",
                                           .gap = 0,
                                           .sideways = true,
                                           .empty = std::nullopt,
                                           .arrow = "View/Hunting/more_right.png"});
    rewards_->fill = [](View& cell, const ItemCount& reward, int) {
        common::itemIconIn(
            cell.get("icon"),
            {.data = iconOf(reward), .showBgIfNoData = true, .enableTipOnScreen = true});
    };
    view().click("btn_fight", [this] { fight(); });
    view().click("btn_reset", [this] { askReset(); });
    view().click("btn_sweep", [this] { askSweep(); });
    view().click("btn_shop", [] { ixo.game->openUI(HUNTING_SHOP); });
    every(1, [this] { tick(); });
}

void HuntingController::init() {
    constexpr int NEXT_MONDAY = 8;
    // The end of the week must be set before tick runs: tick takes an end that has passed as a
    // reason to ask the server again.
    countDown_ = getWeekTime(NEXT_MONDAY);
    refresh();
    tick();
}

void HuntingController::onEnter() {
    ixo.evt->regist(this, BAG_ITEM_CHANGED,
                    [this] { nextFrame("money", [this] { showMoney(); }); });
}

void HuntingController::onBtnHelpClick() { ixo.game->openUI(common::HUNTING_RULER); }

// ---- drawing -----------------------------------------------------------------------------------

void HuntingController::refresh() {
    // At current level 2 the list holds 1 to 4, at level 7 it holds 1 to 7.
    std::vector<int> levels(size_t(std::max(LEAST_LEVELS, hunt().getCurLevel())));
    std::iota(levels.begin(), levels.end(), 1);
    ladder_->show(levels);
    // The list counts from 0 and the levels from 1, so level 7 is entry 6.
    ladder_->scrollTo(levels.back() - 1);
    loadLevel();
    view()
        .get<Label>("txt_reset")
        .setText(ixo.text("hunting.resets_left", hunt().data.manual_reset_times));
    showMoney();
}

void HuntingController::loadLevel() {
    constexpr int MOST = HuntingData::getChalleneMax();
    const int level = hunt().getCurLevel();
    const Stage_LeyuanRow* config = huntingLevel(*ixo.data, level);
    // Without a row for the level, the boss, the rewards and the tries stay as they were last
    // drawn.
    if (!config) return;

    const CharacterRow& boss = ixo.data->get<CharacterRow>(config->Boss_Image.character);
    common::figureIn(view().get("monster"), {.id = boss.ID}, CharacterSkeleton::STRANGER)
        .setDirection(Facing::LEFT);
    view().get<Label>("txtBoosName").setText(ixo.string(boss.NAME_ID));
    showReward(level);
    ex::gray(view().get("btn_fight"), hunt().stageIsPassed(level));
    // The clamp keeps the tries left between 0 and MOST, even if the record counts more tries than
    // the limit or a negative number.
    const int made = std::clamp(hunt().data.today_cur_level_calngtms, 0, MOST);
    view().get<Label>("chan_num").setText(formatText("{1}/{2}", MOST - made, MOST));
}

void HuntingController::showReward(int level) {
    // The reward comes from the next level that has one, which need not be the level passed in.
    // Without such a level the list is emptied and the text says so.
    const auto [rewarded, row] = nextHuntingReward(*ixo.data, level);
    rewards_->show(row ? row->Show_Drop : ShownDrops());
    // This counts the entries just shown, so it has to follow show. Two rewards leave room for two
    // more, and the row moves right by 2 * 77 / 2 = 77 to stand in the middle. With four or more
    // it stays at 0.
    const int spare = std::max(REWARDS_IN_VIEW - int(rewards_->items().size()), 0);
    rewards_->setX(spare * REWARD_WIDTH / 2);
    view()
        .get<Label>("txt_stage_info")
        .setText(row ? ixo.text("hunting.next_reward_at", rewarded)
                     : ixo.text("hunting.no_reward"));
}

void HuntingController::showMoney() {
    std::vector<ItemCount> purse;
    for (const int64_t currency : ixo.data->constants().Leyuan_Shop)
        purse.push_back({currency, common::held(currency)});
    common::showAmounts(view().get("money"), purse, 24);
}

// ---- the week ----------------------------------------------------------------------------------

void HuntingController::tick() {
    const LocalTime now = ixo.time->nowtime();
    // Never below 0, so the text shows no negative time after the week has ended, and the test for
    // 0 below still holds then.
    const int64_t left = std::max<int64_t>(countDown_ - now, 0);
    view()
        .get<Label>("txt_count_down")
        .setText(ixo.text("hunting.week_ends_in") + toCountTime(double(left), true));
    // A record received on an earlier day is out of date even in the middle of the week. The test
    // is repeated each second, so a request that brought nothing is followed by another.
    if (left == 0 || TimeData::dayId(hunt().data.received) < TimeData::dayId(now)) syncData();
}

void HuntingController::syncData() {
    if (timers::running(syncPause_)) return;
    // The timer does nothing when it fires; that it is running is what holds back further
    // requests.
    syncPause_ = once(SYNC_EVERY, [] {});
    sendRequest("hunting.get", {}, {}, [self = shared(this)](const pb::EdenHuntInfoGetResp& resp) {
        // The pause goes on after an answer without a record, so the next request waits for its
        // end.
        if (!resp.has_eden_hunt()) return;
        keepHunt(resp);
        self->stop(self->syncPause_);
        // init and not just refresh, because a new week also needs a new end for the countdown.
        self->init();
    });
}

// ---- buttons -----------------------------------------------------------------------------------

void HuntingController::fight() const {
    const Stage_LeyuanRow* config = huntingLevel(*ixo.data, hunt().getCurLevel());
    if (!config) return;
    // Fights close a fixed span before the week ends, not at its end. This test comes before the
    // one for tries, so its message wins when both apply.
    if (countDown_ - ixo.time->nowtime() <= HUNTING_LAST_FIGHT_BEFORE)
        return ixo.game->showTip(ixo.text("hunting.closed_for_new_week"));
    if (hunt().isChallengeMax()) return ixo.game->showTip(ixo.text("hunting.tried_often_enough"));
    team::TeamOptions lineUp{.type = BattleType::HUNTING};
    lineUp.args.stage = config->Stage_ID;
    // The battle type is HUNTING, while the formation asked for is the PVE one.
    lineUp.args.formation = BattleType::PVE;
    ixo.game->openUI(team::TEAM, std::move(lineUp));
}

void HuntingController::askReset() {
    // Tested before the question, so the player isn't asked to confirm a reset that can't be had.
    if (hunt().data.manual_reset_times <= 0)
        return ixo.game->showTip(ixo.text("hunting.no_resets_left"));
    ixo.game->confirm("common.please_note", ixo.text("hunting.ask_reset"),
                      weakly(this, [this] { reset(); }));
}

void HuntingController::reset() {
    // The price is checked after the player has agreed, and no request goes out if the check
    // fails.
    if (!common::checkPrice({ITEM_DIAMOND_ID, HUNTING_RESET_DIAMOND})) return;
    sendRequest("hunting.reset", {}, {}, [self = shared(this)](const pb::EdenHuntResetResp& resp) {
        keepHunt(resp);
        // The record has to be stored first, since refresh draws from it. A reset leaves the end
        // of the week alone, so init isn't needed.
        self->refresh();
        ixo.game->showTip(ixo.text("hunting.is_reset"));
    });
}

void HuntingController::askSweep() {
    if (ixo.time->nowtime() <= SWEEPS_SINCE)
        return ixo.game->showTip(ixo.text("hunting.sweeping_opens_later"));
    // An empty offer means that there is nothing to sweep; otherwise its best and last fill in the
    // question.
    const std::optional<HuntingData::Sweep> offer = hunt().getSweepData();
    if (!offer) return ixo.game->showTip(ixo.text("hunting.nothing_to_sweep"));
    ixo.game->confirm("common.please_note", ixo.text("hunting.ask_sweep", offer->best, offer->last),
                      weakly(this, [this] { sweep(); }));
}

void HuntingController::sweep() {
    sendRequest("hunting.sweep", {}, {.rewards = true},
                [self = shared(this)](const pb::EdenHuntSweepResp& resp) {
                    keepHunt(resp);
                    self->refresh();
                });
}

}  // namespace game::hunting
