/*
 * Shows the floor that the tower's record names, and leads on to its fight, altar, chest or final
 * prize. The view is built by steps in a queue, and the first drawing waits behind them, because
 * it needs the sky and the buttons. From then on advanceToFloor() is the way to each new state: it
 * reads the record, draws it, and either shows the leader as arrived or lets him walk. climb_
 * tells how far this has come, and events and taps that come too early are dropped by it. Timers
 * for the arrival and the attack are cancelled with stopActions() whenever something else takes
 * over.
 */
#include "app/module/challenge/tower/TowerController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/components/figures/Character.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/heroes/Character.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/heroes/team/Options.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Weakly.h"
#include "proto/pve.pb.h"

namespace game::tower {

using namespace engine;
using enum TowerRewardType;

namespace {

// The figure that is used when the leader or a boss has no id of its own.
constexpr int64_t ANYBODY = 10010060;
// The sky, the tray and the timer that calls arrive() share CLIMB_TIME, so that they end together.
constexpr double CLIMB_TIME = 1, ATTACK_AFTER = 1;
constexpr int EMOTE = 18;

/// A flip-book whose middle lies at a point of its parent.
std::shared_ptr<FlipBook> playAround(Node& parent, Vec2 middle, const std::string& file) {
    const auto effect = ex::effect(op().file(file).loop(true).to(parent));
    // The effect's position is its upper left corner, so a book of 200 by 100 around {0, 90} is
    // put at {-100, 140}.
    effect->setPosition(middle + Vec2{-effect->width() / 2, effect->height() / 2});
    return effect;
}

std::vector<TowerBuff> merged(const std::vector<TowerBuff>& buffs) {
    std::vector<TowerBuff> kinds;
    // merge() tells whether a buff was absorbed, and the search stops at the first that does so,
    // which counts each buff once. The sums are made in copies; the record isn't touched.
    for (const TowerBuff& buff : buffs)
        if (std::ranges::none_of(kinds, [&](TowerBuff& kind) { return kind.merge(buff); }))
            kinds.push_back(buff);
    return kinds;
}

}  // namespace

// ---- setting up --------------------------------------------------------------------------------

void TowerController::viewDidLoad() {
    // The order matters: readRecord() needs the sky's height, and refresh() needs the buildings.
    // advanceToFloor() is added by init() behind these steps, so on the first opening it is the
    // seventh step, after another empty one.
    staging_.add({{},
                  [this] { addSky(); },
                  [this] { addBuilding("building_back", "Tower/pata2.gaf"); },
                  [this] { addBuilding("building_front", "Tower/pata1.gaf"); },
                  [this] { bindButtons(); }});
    perFrame([this] { staging_.resume(); });
}

void TowerController::init() {
    stopActions();
    // If the screen was still OPENING, the step that draws the floor is in the queue already, and
    // a second one would draw the floor twice.
    const bool waits = std::exchange(climb_, Climb::OPENING) == Climb::OPENING;
    // These belong to the floor that was shown last and stay hidden until refresh() knows what is
    // to be seen.
    for (const char* stale : {"tray", "controls", "btn_close", "pass"})
        view().get(stale).setVisible(false);
    fromOuter_ = arguments(TOWER).fromOuter;
    if (!waits) staging_.add({{}, [this] { advanceToFloor(); }});
}

void TowerController::onEnter() {
    // Before the first drawing the event can be ignored, as advanceToFloor() will read the newest
    // record anyway.
    ixo.evt->regist(this, TOWER_DIALOG_CLOSED, [this] {
        if (isDrawn()) advanceToFloor();
    });
    ixo.evt->regist(this, TOWER_UPDATE_XINLEISHI, [this] {
        // For TOWER_REWARD_PASS readRecord() doesn't read a level, and showPanels() needs one that
        // exists.
        if (isDrawn() && stageType_ != TOWER_REWARD_PASS) showPanels();
    });
}

void TowerController::addSky() {
    sky_ = ex::sprite(op().name("sky")
                          .img("View/Tower/tower_img_star.jpg")
                          .anchor(CENTER_BOTTOM)
                          .pos(view().width() / 2, 0)
                          .to(view().get("behind")))
               .get();
}

void TowerController::addBuilding(const char* holder, const char* file) {
    Node& parent = view().get(holder);
    // Paused from the start; the buildings move only while the leader walks.
    playAround(parent, {parent.width() / 2, parent.height() / 2}, file)->pause();
}

void TowerController::bindButtons() {
    view().click("btn_close", [this] { popSelf(false); });
    view().click("pass", [this] { popSelf(); });
    view().click("btn_prize", [this] { claimPass(); });
    showWhilePressed("btn_buff", "buffs");
    showWhilePressed("btn_team", "fighters");
}

void TowerController::showWhilePressed(const char* button, const char* panel) {
    view().clicks().addTouch(view().get(button), [this, panel](TouchPhase phase, const Touch&) {
        // Any phase but Began and Moved hides the panel again, so lifting the finger is enough.
        view().get(panel).setVisible(phase == TouchPhase::Began || phase == TouchPhase::Moved);
    });
}

// ---- drawing -----------------------------------------------------------------------------------

bool TowerController::readRecord() {
    const TowerData& tower = ixo.user->tower;
    stageType_ = tower.data.reward.type;
    // At the top only the prize counts, so level_, floor_ and stageInfo_ keep their old values and
    // mustn't be relied on.
    if (stageType_ == TOWER_REWARD_PASS) return true;
    level_ = tower.data.level;
    const Difficult_towerRow* row = towerRow(*ixo.data, level_);
    if (!row || tower.data.floor < 1 || tower.data.floor > towerFloors(*row)) return false;
    stageInfo_ = tower.getStageInfo();
    // With a reward waiting, the record already names the next floor: floor 5 with a chest is
    // shown as floor 4.
    floor_ = tower.data.floor - (tower.isStageFloor() ? 0 : 1);
    // The part of the sky that is out of view is shared among the floors. With a sky of 3000, a
    // view of 1000 and 20 floors it is 100 for each, and at floor 20 the sky's upper edge meets
    // the view's.
    floorPerDist_ = (sky_->height() - view().height()) / towerFloors(*row);
    return true;
}

bool TowerController::arrivesAtOnce() {
    if (stageType_ == TOWER_REWARD_PASS) return true;
    TowerData& tower = ixo.user->tower;
    // The flag is set before the returns below, so that floor 1 is walked up to only once, however
    // the first visit turns out.
    const bool seenBefore = std::exchange(tower.notFirstEnter, true);
    if (!tower.data.peerCharsExt.empty()) return true;
    // Above floor 1, fromOuter_ is used up by being read: floor 7 opened from outside is drawn as
    // reached, and the floor after it is walked up to.
    return tower.data.floor == 1 ? seenBefore : std::exchange(fromOuter_, false);
}

void TowerController::refresh(bool atOnce) {
    const bool passed = stageType_ == TOWER_REWARD_PASS;
    for (const char* panel : {"buffs", "fighters", "pass"}) view().get(panel).setVisible(false);
    view().get("pass_effect").removeChildren();
    for (const char* control : {"controls", "btn_close"}) view().get(control).setVisible(!passed);
    view().get("btn_prize").setVisible(false);
    // A move that is still running would go on from the new position and leave the sky at a wrong
    // height.
    sky_->stopActions();
    // A walk starts one floor lower, and climb() adds the rest: at 100 for each floor, floor 3
    // starts at -200 and ends at -300.
    sky_->setY(passed ? view().height() - sky_->height()
                      : -floorPerDist_ * (atOnce ? floor_ : floor_ - 1));
    moveBuildings(false);
    showLeader();
    showFloorObject(atOnce);
    if (!passed) showPanels();
}

void TowerController::showLeader() {
    CharacterLook look = lookOf(ixo.user->leader);
    if (!look.id) look.id = ANYBODY;
    // The figure is loaded once and kept; its data is set again only if the leader's look has
    // changed.
    if (!leader_)
        leader_ = loadRole(look, Facing::RIGHT, view().get("leader"), {.autoFit = true});
    else if (!leader_->data().looksLike(look))
        leader_->setData(look);
    leader_->play(action::IDLE, {.loop = true});
}

void TowerController::showFloorObject(bool atOnce) {
    Node& tray = view().get("tray");
    tray.stopActions();
    tray.setVisible(true);
    tray.setPosition(view().get(atOnce ? "tray_end" : "tray_start").position());
    // The stage matters only for a fight. Two chests in a row are equal here and keep the same
    // figure, while the boss of another stage is loaded anew.
    const std::pair wanted{stageType_, stageType_ == TOWER_REWARD_NULL ? stageInfo_.stage : 0};
    // Only the children are kept in that case; the tray has been moved back to its start above.
    if (std::exchange(trayShows_, wanted) == wanted) return;

    tray.removeChildren();
    if (stageType_ == TOWER_REWARD_PASS) return;
    if (stageType_ == TOWER_REWARD_NULL) return addBoss(tray);
    constexpr Vec2 MIDDLE{0, 90};
    if (stageType_ == TOWER_REWARD_BOX) playAround(tray, MIDDLE, "Tower/5050111_Add.gaf");
    playAround(tray, MIDDLE,
               stageType_ == TOWER_REWARD_BOX ? "Tower/5050111.gaf" : "Tower/12464001.gaf");
    // The flip-books take no clicks here, so a node of 100 by 100 is laid at their middle. It is a
    // child of the tray and goes when the tray is emptied.
    const auto area = ex::node(
        op().name("reward").size(100, 100).anchor(CENTER).pos(MIDDLE).touchable(true).to(tray));
    view().clicks().setClick(*area, [this] { onFloorObject(); });
}

void TowerController::addBoss(Node& tray) {
    playAround(tray, {}, "Tower/patatai_Add.gaf");
    const int64_t id = stageInfo_.bossId ? stageInfo_.bossId : ANYBODY;
    const auto boss = loadRole({.id = id}, Facing::LEFT, tray, {.autoFit = true});
    boss->setName("monster");
    // The zoom multiplies the scale that the loaded figure has: 0.5 with a zoom of 1.2 becomes
    // 0.6.
    boss->getContainer().setScale(boss->getContainer().scaleY() * stageInfo_.bossZoom);
    boss->onClick([this](Character&) { onFloorObject(); });
}

void TowerController::showPanels() {
    const TowerData& tower = ixo.user->tower;
    view().get<Label>("lab_floor").setText(std::to_string(floor_) + ixo.text("tower.floor_unit"));
    // The row isn't checked, because readRecord() has refused a level without one.
    view().get<Label>("lab_level").setText(towerRow(*ixo.data, level_)->CN_NAME);
    view().get<Label>("lab_stones").setText(std::to_string(tower.data.xingleishi));
    ownRow_.show(view().get("own"), tower.getTeamChars(), false);
    const bool fight = stageType_ == TOWER_REWARD_NULL;
    enemyRow_.show(view().get("enemies"), fight ? stageInfo_.monsters : std::vector<TowerFighter>(),
                   true);
    view().get("enemy_panel").setVisible(fight);
    showBuffs();
}

void TowerController::showBuffs() {
    constexpr double LINE = 20, LEAST_HEIGHT = 80;
    const std::vector<TowerBuff> buffs = merged(ixo.user->tower.getSelfBuffs());
    Node &panel = view().get("buffs"), &lines = panel.get("lines");
    panel.get("no_buff").setVisible(buffs.empty());
    // One line more than there are buffs leaves a margin: five buffs give 120, with lines at 100,
    // 80, 60, 40 and 20. Up to three buffs fit in the least height.
    const double height = std::max(LEAST_HEIGHT, double(buffs.size() + 1) * LINE);
    panel.forceSize({panel.width(), height});
    lines.removeChildren();
    double y = height;
    for (const TowerBuff& buff : buffs)
        ex::label(op().str(buff.getBuffString())
                      .fontSize(20)
                      .anchor(LEFT_CENTER)
                      .pos(18, y -= LINE)
                      .to(lines));
}

// ---- arriving ----------------------------------------------------------------------------------

void TowerController::advanceToFloor() {
    stopActions();
    // If the record can't be shown, this state remains, and the closing screen ignores the tower's
    // events.
    climb_ = Climb::NOT_SHOWN;
    if (!readRecord()) return close();
    // This has to come after readRecord(), which sets stageType_, and is asked once, since asking
    // changes the flags.
    const bool atOnce = arrivesAtOnce();
    refresh(atOnce);
    climb_ = Climb::ARRIVED;
    if (stageType_ == TOWER_REWARD_PASS)
        claimPass();
    else if (!atOnce)
        climb();
}

void TowerController::climb() {
    climb_ = Climb::ON_THE_WAY;
    // The move is relative and relies on refresh(false) having set the sky one floor lower.
    sky_->run(act::moveBy(CLIMB_TIME, {0, -floorPerDist_}));
    view().get("tray").run(act::moveTo(CLIMB_TIME, view().get("tray_end").position()));
    leader_->play(action::RUN, {.loop = true});
    moveBuildings(true);
    // The way out is hidden as well while he walks; arrive() brings it back.
    for (const char* control : {"controls", "btn_close"}) view().get(control).setVisible(false);
    after(CLIMB_TIME, [this] { arrive(); });
}

void TowerController::arrive() {
    climb_ = Climb::ARRIVED;
    leader_->play(action::IDLE, {.loop = true});
    moveBuildings(false);
    for (const char* control : {"controls", "btn_close"}) view().get(control).setVisible(true);
    // A chest or an altar waits for a tap. A fight starts by itself a little later, but only after
    // a walk: a floor drawn as reached doesn't come through here.
    if (stageType_ != TOWER_REWARD_NULL) return;
    BattleEffectFactory::createEffect(view().get("emote"),
                                      {.path = EFFECT_PATH + std::string("Smiles/"),
                                       .file = EMOTE,
                                       .flip = Facing::RIGHT,
                                       .autoRem = true});
    after(ATTACK_AFTER, [this] { onMonster(); });
}

void TowerController::moveBuildings(bool moving) {
    for (const char* holder : {"building_back", "building_front"})
        moving ? view().get(holder).resumeTree() : view().get(holder).pauseTree();
}

void TowerController::onFloorObject() {
    // The object can be tapped while the tray still moves, and that tap is dropped.
    if (climb_ != Climb::ARRIVED) return;
    if (stageType_ == TOWER_REWARD_NULL) return onMonster();
    ixo.game->openUI(stageType_ == TOWER_REWARD_BOX ? TOWER_BUY_REWARD : TOWER_BUY_BUFF);
}

void TowerController::onMonster() {
    stopActions();  // the attack that would come by itself
    const TowerData& tower = ixo.user->tower;
    const auto stands = [](const TowerFighter& fighter) { return fighter.left_hp > 0; };
    // This is checked before the team screen opens, since fighters with 0 HP can't make up a team.
    if (std::ranges::none_of(tower.getSelfChars(), stands))
        return ixo.game->showTip(ixo.text("tower.nobody_can_stand"));
    team::TeamOptions fight{.type = BattleType::CLIMB_TOWER,
                            .args = {.stage = stageInfo_.stage, .mode = TowerArgs{level_, floor_}}};
    fight.minLv = towerRow(*ixo.data, level_)->Pet_Lv;
    // The fighters' state in this climb goes along with the fight, in place of a fresh start on
    // each floor.
    fight.hpMap = tower.data.selfCharsExt;
    ixo.game->openUI(team::TEAM, std::move(fight));
}

/// The way out and another try are there until the prize has come, however the request ends.
void TowerController::claimPass() {
    const auto offerWaysOn = [this](bool offered) {
        for (const char* way : {"btn_close", "btn_prize"}) view().get(way).setVisible(offered);
    };
    offerWaysOn(false);
    // This runs on a timer and not on the reply, so a request that fails leaves the player with
    // both buttons after half a second.
    after(0.5, [offerWaysOn] { offerWaysOn(true); });
    // Holding the screen also keeps valid the plain `this` inside offerWaysOn until the reply.
    const auto claimed = [self = shared(this), offerWaysOn](const pb::ClimbTowerOpenChestResp&,
                                                            const ResourceSummary& gains) {
        // The prize is gone from the record, so checkFight() on the entry screen no longer finds
        // one waiting.
        ixo.user->tower.data.reward = {};
        // A reply after 0.3 seconds comes before the timer, which would otherwise show the buttons
        // again at 0.5. From here on, a tap on "pass" is the way out.
        self->stopActions();
        offerWaysOn(false);
        View& view = self->view();
        view.get("pass").setVisible(true);
        playAround(view.get("pass_effect"), {}, "Tower/5050131.gaf");
        common::rewardsIn(view.get("pass_list"), iconsOf(gains.lists), {.gap = 5});
    };
    sendRequest("tower.reward.open", {}, {.sync = {.ignore_orun = false}}, claimed);
}

}  // namespace game::tower
