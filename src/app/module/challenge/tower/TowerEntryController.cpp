/*
 * Lets the player choose a level on a dial, and then climb it, sweep it or visit the shop. fetch()
 * asks for the day's record and take() stores it and turns the dial, whose callback draws the
 * level through refresh(). level_ is the level on show, and 0 means that no record has come yet;
 * until then drawing and buttons do nothing. The record is shared with the climb's own screen, so
 * a reply isn't stored while that screen is using it, unless the climb is over.
 */
#include "app/module/challenge/tower/TowerEntryController.h"

#include "app/Registry.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/ClockEvents.h"
#include "app/events/GoodsEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/TowerParsing.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/challenge/tower/DialBoard.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/team/Options.h"
#include "engine/base/Weakly.h"
#include "proto/tower.pb.h"

namespace game::tower {

using namespace engine;

namespace {

constexpr int CLOUDS = 4;

/// Whether the check has allowed it; the player is told why not.
bool allowed(TowerError error) {
    // The error's number is the index, so the order must follow TowerError, and a new error needs
    // its text at the same place. The empty first entry belongs to TOWER_ERR_OK and isn't shown.
    constexpr TextName TIPS[] = {{},
                                 "tower.pass_level_before",
                                 "tower.pass_level_yourself",
                                 "common.level_too_low",
                                 "tower.no_climbs_left",
                                 "tower.chose_other_level"};
    if (error != TowerError::TOWER_ERR_OK) ixo.game->showTip(ixo.text(TIPS[int(error)]));
    return error == TowerError::TOWER_ERR_OK;
}

int64_t stonesInBag() { return ixo.user->items.getItemNum(ITEM_STARSTONE_ID); }

/// With all that may lie on it.
void closeClimb() {
    // The climb's screen comes last, after the dialogs and the team screen that were opened from
    // it.
    for (const char* screen : {common::DIAMOND_AFFIRM.name, team::TEAM.name, TOWER_CHOOSE_CHAR.name,
                               TOWER_BUY_BUFF.name, TOWER_BUY_REWARD.name, TOWER.name})
        ixo.game->closeUI(screen);
    if (ixo.game->askerIsGone()) ixo.game->hideQes();
    ixo.game->showMsg({}, ixo.text("tower.climb_ended"));
}

}  // namespace

TowerEntryController::TowerEntryController()
    : SubController({.title = "View/Common/txt/common_txt_tower.png",
                     .show_money = false,
                     .show_help = true,
                     .show_ext = {"Icon/Item/163020001.png"}}) {}

void TowerEntryController::viewDidLoad() {
    const auto dial = make<DialBoard>();
    dial_ = dial.get();
    dial->setPosition(-100, view().height() / 2 + 18);
    dial->onSelected = [this](int level) {
        // A choice made before the record has come is ignored, as there is nothing to judge the
        // level by.
        if (level_) refresh(level);
    };
    view().add(dial, 1000);
    view().click("btn_fight", [this] { fight(); });
    view().click("btn_sweep", [this] { sweep(); });
    view().click("btn_shop", [this] { openShop(); });
    decorate();
}

void TowerEntryController::decorate() {
    Node& bg = view().get("bg");
    const auto effect = [&bg](const std::string& name, int z) {
        // The step runs some frames later, when the name is gone, so the path is put together now
        // and kept in the step.
        return [&bg, file = "Tower/entry/" + name + "/" + name + ".gaf", z] {
            ex::effect(op().file(file).loop(true).y(bg.height()).z(z).to(bg));
        };
    };
    const auto turnClouds = [&bg] {
        for (int i = 1; i <= CLOUDS; ++i) {
            Node& cloud = bg.get("yun" + std::to_string(i));
            // Lower numbers turn faster: with four clouds the first turns by 0.04 at each tick,
            // then 0.03, 0.02 and 0.01.
            cloud.setRotation(cloud.rotation() + 0.04 * (CLOUDS + 1 - i) / CLOUDS);
        }
    };
    // One effect is loaded in each frame. The clouds begin to turn last, when the effects are in
    // place.
    decoration_.add({{},
                     effect("guang2", 1),
                     effect("long2", 2),
                     effect("guang1", 10),
                     effect("long1", 12),
                     [this, turnClouds] { every(0.01, turnClouds); }});
    perFrame([this] { decoration_.resume(); });
}

void TowerEntryController::onEnter() {
    // A frame later, when the reply that has changed the bag has reached the tower's record too.
    const auto redraw = [this] {
        nextFrame("refresh", [this] {
            // An event that comes before the first record draws nothing; take() will do it.
            if (level_) refresh(level_);
        });
    };
    ixo.evt->regist(this, BAG_ITEM_CHANGED, redraw);
    ixo.evt->regist(this, TOWER_DIALOG_CLOSED, redraw);
    // A new day changes the record on the server, so drawing the old one again wouldn't do.
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { fetch(); });
}

/// A sweep may have gone through unseen. A climb that is open keeps the record that it is using,
/// unless a day has begun meanwhile.
void TowerEntryController::onLoginSuccess() {
    if (!ixo.game->checkUIExist(TOWER) || day_ != TimeData::dayId(ixo.time->nowtime())) fetch();
}

void TowerEntryController::onBtnHelpClick() { ixo.game->openUI(common::TOWER_RULER); }

Controller::GuideButton TowerEntryController::getGuideButton(std::string_view name) {
    // Other names are left to the base class.
    if (name == "fight_btn") return {&view(), &view().get("btn_fight")};
    return SubController::getGuideButton(name);
}

/// Midnight leaves a climb alone that is under way. Another one that is still open closes.
void TowerEntryController::fetch() {
    // The day is noted when the question is sent, so a login later on the same day can tell that
    // an open climb isn't out of date.
    day_ = TimeData::dayId(ixo.time->nowtime());
    nets.ask("tower.get", [self = shared(this)](const pb::ClimbTowerGetResp& resp) {
        // This is looked up when the reply comes, because the climb may have been opened or closed
        // since the question was sent.
        const bool open = ixo.game->checkUIExist(TOWER);
        // The climb is over if a level was chosen here but the server names none for today. With
        // level 2 here and 2 there it goes on.
        const bool over = ixo.user->tower.selectedLevel > 0 && resp.climb_tower().today_type() == 0;
        if (open && over) closeClimb();
        // A climb that goes on keeps its record, with one exception: if this screen has none yet,
        // it takes the reply.
        if (!open || over || !self->level_) self->take(resp.climb_tower());
    });
}

void TowerEntryController::take(const pb::ClimbTower& climb) {
    TowerData& tower = ixo.user->tower;
    tower.data = parseTowerData(climb);
    tower.selectedLevel = tower.data.level;
    // This has to come before the dial is turned, because its callback does nothing while level_
    // is 0. The record must be in place by then too, as the drawing reads it.
    level_ = 1;
    dial_->select(tower.selectedLevel);
}

// ---- drawing -----------------------------------------------------------------------------------

void TowerEntryController::refresh(int level) {
    const Difficult_towerRow* row = towerRow(*ixo.data, level);
    // For a level without a row the last one stays on show, and level_ with it. showProgress()
    // relies on this and doesn't check the row again.
    if (!row) return;
    // Set before the rest, since checkFight() and showProgress() go by level_ and not by the
    // argument.
    level_ = level;
    get("ext_1").get<Label>("extText").setText(std::to_string(stonesInBag()));
    view().get("level").setVisible(true);
    view().get<Label>("lab_floor").setText(row->Floor);
    view().get<Label>("lab_name").setText(row->CN_NAME);
    view()
        .get<Sprite>("img_level")
        .setPicture("View/Tower/tower_icon_level_" + std::to_string(level) + "_1.png");
    common::rewardsIn(view().get("drops"), iconsOf(row->Drop), {.scale = 0.8, .gap = 6});
    // The look alone changes here. fight() and sweep() check again at the tap and tell the player
    // the reason.
    view().get("btn_fight").setBright(checkFight() == TowerError::TOWER_ERR_OK);
    view()
        .get("btn_sweep")
        .setBright(ixo.user->tower.checkCanSweep(level) == TowerError::TOWER_ERR_OK);
    showProgress();
}

void TowerEntryController::showProgress() {
    const TowerData& tower = ixo.user->tower;
    Label &times = view().get<Label>("lab_times"), &progress = view().get<Label>("lab_progress");
    // Before a level is chosen the climbs left are shown, and afterwards the floor, but only on
    // the chosen level. With level 2 chosen, turning the dial to 3 hides both.
    times.setVisible(tower.selectedLevel == 0);
    times.setText(ixo.text("tower.climbs_left") +
                  formatText("{1}/{2}", tower.data.challengeTimes, CLIMBS_A_DAY));
    progress.setVisible(tower.selectedLevel == level_);
    progress.setText(ixo.text("tower.floor_is") +
                     formatText("{1}/{2}", tower.getWillFloor(level_),
                                towerFloors(*towerRow(*ixo.data, level_))));
}

/// A prize that was left at the top can still be fetched, though the day's climb is used up.
TowerError TowerEntryController::checkFight() const {
    const TowerData& tower = ixo.user->tower;
    // The prize belongs to the level that was climbed; on another level the usual check applies.
    const bool prizeWaits = tower.data.reward.type == TowerRewardType::TOWER_REWARD_PASS &&
                            tower.selectedLevel == level_;
    return prizeWaits ? TowerError::TOWER_ERR_OK : tower.checkCanFight(level_);
}

// ---- buttons -----------------------------------------------------------------------------------

void TowerEntryController::fight() {
    if (!level_ || !allowed(checkFight())) return;
    // The level has to be in the record before the screen opens, because the climb reads it from
    // there and closes if it has no row.
    ixo.user->tower.sync({.level = level_});
    ixo.game->loadUI(TOWER, {.fromOuter = true});
}

void TowerEntryController::sweep() {
    if (!level_ || !allowed(ixo.user->tower.checkCanSweep(level_))) return;
    pb::ClimbTowerSweepReq req;
    req.set_type(level_);
    const auto swept = [self = shared(this)](const pb::ClimbTowerSweepResp& resp,
                                             const ResourceSummary& rewards) {
        // The reply carries the state after the sweep, which replaces these four fields; the
        // others aren't named here.
        ixo.user->tower.sync({.level = int(resp.today_type()),
                              .floor = int(resp.cur_level()),
                              .challengeTimes = int(resp.challenge_times()),
                              .reward = parseTowerReward(resp.reward())});
        // The dial may have been turned since the request, so the level that is on show now is
        // drawn, not the one that was swept.
        self->refresh(self->level_);
        ixo.game->openUI(TOWER_SWEEP_RESULT, {rewards});
    };
    sendRequest("tower.fight.sweep", req, {}, swept);
}

void TowerEntryController::openShop() {
    const auto closed = [this] {
        // The climb counts the stones too, and must not offer those that were spent here.
        ixo.user->tower.sync({.xingleishi = stonesInBag()});
        if (level_) refresh(level_);
    };
    // The callback is tied weakly to this screen, as the shop may be closed after the screen has
    // gone.
    ixo.game->openUI(common::SHOP, {Shop_CurrencyRow::TOWER},
                     {.closeCallBack = weakly(this, closed)});
}

}  // namespace game::tower
