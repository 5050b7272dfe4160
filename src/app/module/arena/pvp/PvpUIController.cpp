/*
 * Wires the entries of the arena's square when the view loads, so that a tap passes the module
 * manager's check before its mode opens. A page wanted on opening goes through the same open
 * methods, but without that check. Ladder and war first fetch their data, and the answer opens a
 * screen only while this one is in the scene. The red points are worked out anew on entering and
 * at each of the events registered there.
 */
#include "app/module/arena/pvp/PvpUIController.h"

#include "app/Registry.h"
#include "app/events/ArenaEvents.h"
#include "app/events/InfluenceEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/PvpData.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/common/Options.h"
#include "app/module/influence/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/arena/CompetitionManager.h"
#include "app/services/influence/InfluenceData.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::pvp {

using namespace engine;

namespace {

/// When the server has told how the war stands.
void enterWar() {
    InfluenceData& war = *ixo.influence;
    // A war already stored as closed ends here with a countdown to openTime. Any other goes on to
    // updateStatus(), which can still find it closed and then gives a tip without a time.
    if (war.status == WarStatus::CLOSED)
        return ixo.game->showTip(toCountTime(double(war.openTime - ixo.time->nowtime()), true) +
                                 ixo.text("influence.until_war_ending"));
    if (war.signup == WarSignUp::SHUT_OUT) return ixo.game->showTip(ixo.text("influence.shut_out"));
    switch (war.updateStatus()) {
        case WarStatus::CLOSED:
            return ixo.game->showTip(ixo.text("influence.war_rests"));
        case WarStatus::SIGN_UP_CLOSED:
            // Once sign-up has closed, only those who signed up get on to the sign-up screen; the
            // others stop at the tip.
            if (!war.isSignUp()) return ixo.game->showTip(ixo.text("influence.sign_up_closed"));
            [[fallthrough]];
        case WarStatus::SIGN_UP:
            ixo.game->openUI(influence::INF_SIGN_UP);
            break;
        case WarStatus::RUNNING:
            ixo.game->openUI(war.getAnimFLag() ? influence::INF_MAP : influence::INF_SIGN_UP);
            break;
        case WarStatus::RESULTS:
            ixo.game->openUI(influence::INF_RANK);
    }
}

}  // namespace

void PvpUIController::viewDidLoad() {
    bindEntry("ladder", MODULE_ID::pvp_ladder, [this] { openLadderUI(); });
    bindEntry("cup", MODULE_ID::pvp_cup, [this] { openCupUI({}); });
    bindEntry("shop", 0, [] { ixo.game->openUI(common::SHOP, {Shop_CurrencyRow::ARENA}); });
    bindEntry(
        "competition", 0, [] { ixo.competition->enter(); }, CompetitionManager::isUnlocked);
    bindEntry("influence", MODULE_ID::role_inf, [this] { openInf(); });
    bindEntry("boards", 0, [] { ixo.game->openUI(rank::RANK); });
    // Without its module this entry vanishes altogether, whereas the others stay and show a lock.
    view().get("influence").setVisible(ixo.module->enableOpenModule(MODULE_ID::role_inf));
    view().play("idle", true);
}

// Taps are bound once, but the lock is worked out whenever the entry enters the scene, so that a
// mode unlocked elsewhere shows as open when the player returns.
void PvpUIController::bindEntry(std::string_view name, int64_t functionId,
                                std::function<void()> open, bool (*isUnlocked)()) {
    Node &entry = view().get(name), &light = entry.get("light");
    for (Node* button : {&entry.get("btn"), entry.find("sign")}) {
        // An entry may lack a sign, for which find() gives null. The entries that updatePoint()
        // lists must have one, as it uses get().
        if (!button) continue;
        view().clicks().setClick(
            *button, [functionId, open] { ixo.module->checkOpenWithHandler(functionId, open); });
        view().clicks().addTouch(*button, [&light](TouchPhase phase, const Touch&) {
            light.setVisible(phase == TouchPhase::Began);
        });
    }
    entry.onEntered([&entry, &light, functionId, isUnlocked] {
        const bool open = isUnlocked ? isUnlocked() : ixo.module->checkOpen(functionId).open;
        // Put out here too, as the player may have left while the light was on.
        light.setVisible(false);
        entry.get("lock").setVisible(!open);
    });
}

// HUB is the default of PvpOptions, so opening the arena without a wanted page stays on the
// square.
void PvpUIController::init() { checkOpen(arguments(PVP)); }

void PvpUIController::onEnter() {
    for (const Event<>& news :
         {INFLUENCE_FREETIMES, INFLUENCE_SIGNUP, COMPETITION_POINT_MAIN_MSG, PVP_POINT_LADDER})
        ixo.evt->regist(this, news, [this] { updatePoint(); });
    updatePoint();
}

void PvpUIController::onExit() { ixo.point->updatePvpFlag(); }

Controller::GuideButton PvpUIController::getGuideButton(std::string_view name) {
    if (name == "ladder_btn") return {&view(), &view().get("ladder").get("btn")};
    if (name == "cup_btn") return {&view(), &view().get("cup").get("btn")};
    return SubController::getGuideButton(name);
}

// ---- The modes

void PvpUIController::checkOpen(const PvpOptions& wanted) {
    switch (wanted.pvpType) {
        case HUB:
            return;
        case LADDER:
            return openLadderUI();
        case CUP:
            return openCupUI(wanted);
        case COMPETITION:
            return ixo.competition->enter();
        case INFLUENCE:
            return openInf();
    }
}

void PvpUIController::openLadderUI() {
    // The controller may be gone when the answer comes, or live on while the player is elsewhere;
    // weakly() covers the first case and inScene() the second.
    fetchLadder(false, weakly(this, [this] {
                    if (inScene()) ixo.game->openUI(PVP_LADDER);
                }));
}

void PvpUIController::openCupUI(const PvpOptions& wanted) {
    // checkOpen() can lead here straight from init(), so the cup opens a frame later, when this
    // screen has finished its own opening. The options are captured by value to last until then.
    // Nothing is fetched here, as the cup's screen asks for its own pages.
    nextFrame("cup", [wanted] { ixo.game->openUI(PVP_CUP, {wanted}); });
}

void PvpUIController::openInf() {
    const auto told = [this] {
        if (inScene()) enterWar();
    };
    ixo.influence->getInfo(weakly(this, told), false);
}

void PvpUIController::updatePoint() {
    const PvpData& rewards = ixo.user->pvp;
    // Each name is that of an entry's node. The ladder's single point stands for two kinds of
    // reward, for points and for the best rank, and goes out only when neither waits.
    const std::pair<const char*, bool> points[] = {
        {"ladder", rewards.checkScoreReward() || rewards.checkRankReward()},
        {"cup", rewards.checkCupRewards()},
        {"competition", ixo.competition->checkHasRedPoint()},
        {"influence", ixo.influence->checkHasRedPoint()},
    };
    for (const auto& [entry, lit] : points)
        PointUtils::update(view().get(entry).get("sign"), lit, {12, 10});
}

}  // namespace game::pvp
