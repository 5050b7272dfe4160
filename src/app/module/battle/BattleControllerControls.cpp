// What the player and the story can do in a battle: skills, combos, and the guide's buttons.

#include <charconv>

#include "app/Registry.h"
#include "app/config/battle/Skill.h"
#include "app/config/campaign/Stage.h"
#include "app/config/influence/InfluenceRules.h"
#include "app/events/EventManager.h"
#include "app/module/battle/BattleController.h"
#include "app/module/battle/hud/BattleFormTeamHandler.h"
#include "app/module/battle/skills/BattleDragSkill.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;

namespace {

bool teachesCombos(int64_t stage) { return stage >= 50011002 && stage <= 50011005; }

/// A fight against the guards of a mine has to be watched.
bool maySkip(const Battle& battle) {
    if (battle.type != BattleType::INFLUENCE_PVP) return true;
    const auto& mine = battle.args->of<MineArgs>();
    return !mine.username.empty() || mine.mine_type == MineType::OWN;
}

std::optional<int64_t> numberAfter(std::string_view prefix, std::string_view name) {
    if (!name.starts_with(prefix)) return {};
    int64_t number = 0;
    const char* end = name.data() + name.size();
    const std::from_chars_result read = std::from_chars(name.data() + prefix.size(), end, number);
    return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}

}  // namespace

void BattleController::initControls() {
    const auto onSkill = [this](int button, int64_t skill) {
        endGuide();
        heroSkill(button, skill);
    };
    const auto onCombo = [this](BattleBaseRole& unit) {
        endGuide();
        startCombo(unit, {});
    };
    buttons_.emplace(view(), roleList_, BattleButtons::Taps{onSkill, onCombo});
    switches_->autoTapped = [this] { endGuide(); };
    if (!is(BattleKind::REPLAYED)) return;
    for (const char* pane : {"skills", "combo", "nod_coin", "nod_chest"})
        view().get(pane).setVisible(false);
    view().get("Button_skip").setVisible(maySkip(battle_));
    view().click("Button_skip", [this] { skip(); });
}

void BattleController::switchUIBtn(bool on) {
    buttons_->switchUIBtn(on && phase_ == Phase::FIGHTING && !combo_);
}

void BattleController::unitFell(int skillIndex) {
    buttons_->switchBtnState(skillIndex);
    const BattleBaseRole* hero = roleList_.getTargetByID(0);
    if (hero && hero->skillIndex == skillIndex && hero->isDeadState()) masterSkillEnd();
}

// ---- The leader's skills

void BattleController::setSkillCooldown(int button, double percent) {
    buttons_->setSkillCooldown(button, percent);
}

void BattleController::heroSkill(int button, int64_t skill) {
    const SkillRow* row = ixo.data->find<SkillRow>(skill);
    const bool isAimed = row && row->Script_Type == SkillScript::DURATIVE;
    if (isAimed && aiming_) return;
    skillIndex_ = button;
    if (!isAimed) return doSkillCheck({});
    aiming_ = true;
    aimedIndex_ = button;
    make<BattleDragSkill>(*row, *roleList_.getTargetByID(0));
}

void BattleController::doSkillCheck(combat::ManualRequest request) {
    if (request.point) skillIndex_ = aimedIndex_;
    request.skill_idx = skillIndex_;
    if (is(BattleKind::STREAMED) && !request.power)
        BattleFormTeamHandler::sendSkill(skillIndex_, request.point);
    else
        fight_->do_QTE(request);
}

// ---- Combos

void BattleController::updateSP(int slot, double sp, std::optional<double> max) {
    buttons_->updateSP(slot, sp, max);
}

void BattleController::setComboCooldown(int slot, double percent) {
    if (buttons_->setComboCooldown(slot, percent) && teachesCombos(stage_->Stage_ID) &&
        !std::exchange(toldComboReady_, true))
        guide().setGuideStatus(GuideStatus::COMBO_READY);
}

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
        resumeBattle();
        ixo.evt->post(BATTLE_START_COMBO_EVENT);
        if (phase_ == Phase::FIGHTING && unit.logic()) fight_->do_combo(*unit.logic(), true);
    }
    if (!done) return;
    if (combo_)
        afterCombo_.push_back(std::move(done));
    else
        done();
}

void BattleController::doCombo(combat::Fighter& performer, const combat::act::Combo& combo) {
    const RolePtr role = field_->roleOf(performer.g_guid());
    // A stream doesn't wait for cut-scenes, so they must not pile up.
    const bool hasNoTime = is(BattleKind::STREAMED) && (combo_ || phase_ != Phase::FIGHTING);
    if (!role || role->isDeadState() || hasNoTime)
        return BattleComboHandler::showAtOnce(*field_, role.get(), combo);
    if (combo_) return waitingCombos_.push_back({role, combo});
    playCombo({role, combo});
}

void BattleController::playCombo(ComboOptions combo) {
    pauseBattle(false);
    switchUIBtn(false);
    hud_->stopComboTime();
    switchComboMask(true);
    switches_->switchFunBtn(false);
    fight_->stop();
    roleList_.pause();
    buttons_->comboUsed(combo.performer->skillIndex);

    combo.onPerform = [this] { guide().setGuideStatus(GuideStatus::COMBO_DAMAGE); };
    combo.callBack = [this, own = combo.performer->camp() == MY_PART] { endCombo(own); };
    combo_ = make<BattleComboHandler>(*field_, std::move(combo));
}

void BattleController::endCombo(bool own) {
    combo_ = nullptr;
    guide().setGuideStatus(GuideStatus::COMBO_FREE);
    const auto waiting = std::exchange(afterCombo_, {});
    for (const auto& callback : waiting) callback();
    ixo.evt->post(BATTLE_END_COMBO_EVENT);
    roleList_.checkRoleDead();

    while (!combo_ && !waitingCombos_.empty()) {
        const ComboOptions next = std::move(waitingCombos_.front());
        waitingCombos_.pop_front();
        doCombo(*next.performer->logic(), next.result);
    }
    if (combo_) return;
    switchComboMask(false);
    switches_->switchFunBtn(true);
    resumeBattle();
    if (own && phase_ == Phase::FIGHTING) hud_->startComboTime(combat::COMBO_DELAY);
}

void BattleController::switchComboMask(bool dark) {
    constexpr double DARK = 170, MARGIN = 20;  // a shake must not show its edges
    if (!comboMask_) {
        const Size screen = director().screen();
        comboMask_ = make<ColorLayer>(BLACK);
        comboMask_->setSize({screen.width + 2 * MARGIN, screen.height + 2 * MARGIN});
        comboMask_->setOpacity(0);
        field_->layerManager.layer(2)->add(comboMask_, BattleLayerManager::MASK_Z);
    }
    comboMask_->setPosition(field_->layerManager.topLayerOffset - MARGIN,
                            -director().centre().y - MARGIN);
    comboMask_->stopActions();
    comboMask_->run(dark ? act::sequence(act::show(), act::fadeTo(0.3, DARK))
                         : act::sequence(act::fadeOut(0.3), act::hide()));
}

void BattleController::pauseCombo() {
    if (combo_) combo_->pauseCombo();
}

void BattleController::resumeCombo() {
    if (combo_) combo_->resumeCombo();
}

// ---- For the story and its guides

std::optional<Actor> BattleController::battle_pos(int64_t pos) {
    constexpr int64_t LAST_STANCE = 49;
    const bool isStance = pos >= 1 && pos <= LAST_STANCE;
    BattleBaseRole* role =
        isStance ? roleList_.getTargetByStance(int(pos)) : roleList_.getTargetByID(pos);
    if (!role) return {};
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

Controller::GuideButton BattleController::getGuideButton(std::string_view name) {
    constexpr int64_t COMBO_BUTTONS = 7;
    if (!buttons_) return {};
    Node* button = nullptr;
    if (const auto skill = numberAfter("skill_", name)) {
        button = buttons_->skillButton(int(*skill));
    } else if (name == "auto" && !switches_->fightsByItself()) {
        button = &view().get("Button_auto");
    } else if (const auto number = numberAfter("combo_", name)) {
        if (*number >= 1 && *number <= COMBO_BUTTONS)
            button = buttons_->comboButton(int(*number));
        else if (const BattleBaseRole* unit = roleList_.getTargetByID(*number))
            button = buttons_->comboButton(unit->skillIndex);
    }
    if (!button) return {};
    pauseBattle(true);
    return {&view(), button};
}

void BattleController::endGuide() {
    if (guideStop_) resumeBattle();
}

}  // namespace game::battle
