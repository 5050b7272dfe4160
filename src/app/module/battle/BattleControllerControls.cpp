// What the player and the story can do in a battle: pausing, skills, combos, and the guide's
// buttons.

#include <charconv>

#include "app/Registry.h"
#include "app/config/battle/FirstFights.h"
#include "app/config/campaign/Stage.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/events/EventManager.h"
#include "app/model/battle/BattleSettings.h"
#include "app/module/battle/BattleController.h"
#include "app/module/battle/hud/BattleFormTeamHandler.h"

namespace game::battle {

using namespace engine;

namespace {

/// A fight against the guards of a mine has to be watched.
bool maySkip(const Battle& battle) {
    // The type is tested first, because the args are read as MineArgs only for this one type.
    if (battle.type != BattleType::INFLUENCE_PVP) return true;
    const auto& mine = battle.args->of<MineArgs>();
    return !mine.username.empty() || mine.mine_type == MineType::OWN;
}

// The whole rest of the name must be a number: with "skill_" before it, "skill_2" gives 2, while
// "skill_", "skill_2x" and a number too large for 64 bits give nothing. "combo_0" gives a real 0,
// which differs from no result.
std::optional<int64_t> numberAfter(std::string_view prefix, std::string_view name) {
    if (!name.starts_with(prefix)) return {};
    int64_t number = 0;
    const char* end = name.data() + name.size();
    const std::from_chars_result read = std::from_chars(name.data() + prefix.size(), end, number);
    return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}

}  // namespace

void BattleController::initControls() {
    // Both taps end the guide first, so that a fight which was stopped for the tap runs again
    // before the skill or combo reaches it.
    const auto onSkill = [this](int button, int64_t skill) {
        endGuide();
        leaderSkills_->tap(button, skill);
    };
    const auto onCombo = [this](BattleBaseRole& unit) {
        endGuide();
        startCombo(unit, {});
    };
    buttons_.emplace(view(), roleList_, BattleButtons::Taps{onSkill, onCombo});
    if (!is(BattleKind::REPLAYED)) return;
    view().get("Button_skip").setVisible(maySkip(battle_));
    view().click("Button_skip", [this] { skip(); });
}

// Turning off goes through in any state. Turning on is refused outside the fighting phase and
// during a combo, so callers may ask for it without checking.
void BattleController::switchUIBtn(bool on) {
    buttons_->switchUIBtn(on && phase_ == Phase::FIGHTING && !combos_->isPlaying());
}

// When the fallen unit is the one with id 0, the end of its skill is reported from here, so that a
// battle paused at that moment goes on.
void BattleController::unitFell(int skillIndex) {
    buttons_->switchBtnState(skillIndex);
    const BattleBaseRole* hero = roleList_.getTargetByID(0);
    if (hero && hero->skillIndex == skillIndex && hero->isDeadState()) masterSkillEnd();
}

// ---- Pausing

void BattleController::pauseBattle(bool stopAll) {
    // The first pause wins: a second call changes nothing, so a CLOCK pause isn't raised to ALL.
    // An ALL pause leaves the buttons as they are, which lets the guide wait for a tap on one of
    // them.
    if (battle_paused()) return;
    pause_ = stopAll ? Pause::ALL : Pause::CLOCK;
    if (!stopAll) return switchUIBtn(false);
    fight_->stop();
    roleList_.pause();
}

void BattleController::resumeBattle() {
    // During a combo nothing is resumed; the `over` callback of initCombos calls this again.
    if (!battle_paused() || combos_->isPlaying()) return;
    pause_ = Pause::NONE;
    roleList_.resume();
    // The views move on in any phase, but the fight and the buttons only while the battle is
    // undecided.
    if (phase_ != Phase::FIGHTING) return;
    switchUIBtn(true);
    fight_->run();
    // A winner that was held back is dealt with last, when the pause is already lifted.
    if (delayResult_ != combat::Winner::NONE) resultBattle(delayResult_);
}

// ---- The leader's skills

void BattleController::setSkillCooldown(int button, double percent) {
    buttons_->setSkillCooldown(button, percent);
    if (button != 1) return;
    constexpr GuideStatus READY = GuideStatus::BATTLE_ROUND_1;
    // Below 100 percent, or when the battle fights by itself, the status is read just to drop it,
    // as initCombos does with COMBO_DAMAGE.
    const bool awaitsTap = percent >= 100 && !battleSettings::fightsByItself();
    awaitsTap ? guide().setGuideStatus(READY) : void(guide().getGuideStatus(READY));
}

// ---- Combos

void BattleController::updateSP(int slot, double sp, std::optional<double> max) {
    buttons_->updateSP(slot, sp, max);
}

void BattleController::setComboCooldown(int slot, double percent) {
    // The order of the tests matters: the button is updated on each call, and the flag is used up
    // only when a combo is ready on one of these stages. So the guide is told once.
    if (buttons_->setComboCooldown(slot, percent) && COMBO_STAGES.holds(stage_->Stage_ID) &&
        !std::exchange(toldComboReady_, true))
        guide().setGuideStatus(GuideStatus::COMBO_READY);
}

// With nobody at this stance `done` runs at once, so that a story waiting for it isn't stuck.
void BattleController::startCombo(int stance, std::function<void()> done) {
    if (BattleBaseRole* unit = roleList_.getTargetByStance(stance))
        startCombo(*unit, std::move(done));
    else if (done)
        done();
}

void BattleController::startCombo(BattleBaseRole& unit, std::function<void()> done) {
    if (is(BattleKind::STREAMED)) {
        BattleFormTeamHandler::sendSkill(BattleFormTeamHandler::COMBO);
    } else {
        // Resuming can bring out a result that was held back, so the phase is tested only
        // afterwards.
        resumeBattle();
        ixo.evt->post(BATTLE_START_COMBO_EVENT);
        if (phase_ == Phase::FIGHTING && unit.logic()) fight_->do_combo(*unit.logic(), true);
    }
    if (done) combos_->whenOver(std::move(done));
}

void BattleController::doCombo(combat::Fighter& performer, const combat::act::Combo& combo) {
    // A stream doesn't wait for cut-scenes, so they must not pile up.
    if (is(BattleKind::STREAMED) && (combos_->isPlaying() || phase_ != Phase::FIGHTING))
        return BattleComboHandler::showAtOnce(*field_, field_->roleOf(performer.g_guid()).get(),
                                              combo);
    // A cut-scene works with the callbacks from initCombos, which stop the fight and later resume
    // it.
    combos_->show(performer, combo);
}

// switchUIBtn and resumeBattle ask combos_, so this has to run before either is needed in a fight.
void BattleController::initCombos() {
    const auto begins = [this](const BattleBaseRole& performer) {
        pauseBattle(false);
        guide().getGuideStatus(GuideStatus::COMBO_DAMAGE);  // an earlier combo's is forgotten
        // pauseBattle returns early if the battle was paused already, so the buttons are switched
        // off here in any case.
        switchUIBtn(false);
        hud_->stopComboTime();
        switches_->switchFunBtn(false);
        // A CLOCK pause leaves the fight and its views running, so both are stopped separately.
        fight_->stop();
        roleList_.pause();
        buttons_->comboUsed(performer.skillIndex);
    };
    const auto over = [this](bool own) {
        switches_->switchFunBtn(true);
        resumeBattle();
        // Tested after resuming, which may have settled the battle. The countdown to a next combo
        // starts only after an own one.
        if (own && phase_ == Phase::FIGHTING) hud_->startComboTime(combat::COMBO_DELAY);
    };
    combos_.emplace(*field_, roleList_,
                    BattleCombos::Moments{
                        .begins = begins,
                        .performs = [this] { guide().setGuideStatus(GuideStatus::COMBO_DAMAGE); },
                        .ends = [this] { guide().setGuideStatus(GuideStatus::COMBO_FREE); },
                        .over = over});
}

// ---- For the story and its guides

std::optional<Actor> BattleController::battle_pos(int64_t pos) {
    BattleBaseRole* role =
        isStance(pos) ? roleList_.getTargetByStance(int(pos)) : roleList_.getTargetByID(pos);
    if (!role) return {};
    // Enemies are numbered after the player's slots: with ten slots a side, the enemy in slot 3
    // gets stance 13.
    const int stance = role->data().stance + (role->camp() == ENEMY_PART ? POSITION_NUM : 0);
    return Actor{role, stance, role->data().look()};
}

void BattleController::strong(int stance, double scale, double seconds,
                              std::function<void()> done) {
    if (BattleBaseRole* role = roleList_.getTargetByStance(stance))
        role->strong(scale, seconds, std::move(done));
    else if (done)
        done();
}

// Numbers 1 to 7 after "combo_" mean buttons, others the id of a unit: "combo_7" is the seventh
// button, "combo_0" looks up the unit with id 0 and takes the button of its skillIndex.
Controller::GuideButton BattleController::getGuideButton(std::string_view name) {
    constexpr int64_t COMBO_BUTTONS = 7;
    // The buttons exist only from the end of the loading on.
    if (!buttons_) return {};
    Node* button = nullptr;
    if (const auto skill = numberAfter("skill_", name)) {
        button = buttons_->skillButton(int(*skill));
    } else if (const auto number = numberAfter("combo_", name)) {
        if (*number >= 1 && *number <= COMBO_BUTTONS)
            button = buttons_->comboButton(int(*number));
        else if (const BattleBaseRole* unit = roleList_.getTargetByID(*number))
            button = buttons_->comboButton(unit->skillIndex);
    }
    if (!button) return {};
    // Paused only once a button is found; an unknown name would otherwise stop the battle with
    // nothing to tap.
    pauseBattle(true);
    return {&view(), button};
}

// Ends an ALL pause, whoever asked for it. A CLOCK pause stays, since it isn't the guide's.
void BattleController::endGuide() {
    if (pause_ == Pause::ALL) resumeBattle();
}

}  // namespace game::battle
