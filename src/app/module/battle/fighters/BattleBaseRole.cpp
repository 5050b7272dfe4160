/*
 * Shows one unit of the fight: it builds the figure and its shadow, places the unit in its lane,
 * plays its actions and starts its skill views. Calls from the fight change the action, the walk
 * and the current skill; update() steps the walk and the skill views, and the skeleton's events
 * come back through BattleActionCallBack. setAction() is the gate that decides by action_ what may
 * interrupt what. Points from the fight are turned into the stage's by the field before they are
 * used.
 */
#include "app/module/battle/fighters/BattleBaseRole.h"

#include "app/Registry.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/components/figures/Character.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/battle/Skill.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "app/module/battle/fighters/BattleActionCallBack.h"
#include "app/module/battle/skills/BattleSkillsFactory.h"
#include "app/module/common/figures/GAFSprite.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;
using namespace action;

namespace {

// The shadow's order is among the unit's own children, that of the flash among the nodes of the
// lane.
constexpr int SHADOW_Z = -3, FLASH_Z = 3;

// Each pair blends in the given direction only: ATTACK into INJURED is set here, INJURED into
// ATTACK isn't.
constexpr std::pair<const char*, const char*> MIXES[] = {
    {MOVE, IDLE},   {RUN, IDLE},  {MOVE, ATTACK}, {RUN, ATTACK},  {IDLE, RUN},
    {IDLE, ATTACK}, {IDLE, MOVE}, {ATTACK, IDLE}, {ATTACK, MOVE}, {ATTACK, INJURED}};

/// Who walks in starts off the screen.
Vec2 startOf(const UnitRow& data, double roundSize) {
    const double width = director().screen().width, y = positionY(POS_LAYER(data.stance));
    // Monsters are placed from the right edge, one round's size further on for each round: with a
    // width of 900, a positionX of 200 and a round of 600, round 2 stands at 900 - 200 + 600 =
    // 1300, and 450 further if it walks in.
    const double outside = data.entrance ? width / 2 : 0;
    if (data.round != combat::PLAYERS_GROUP)
        return {width - positionX(data.stance) + (data.round - 1) * roundSize + outside, y};
    // With the same numbers a party unit with entrance 1 starts at 200 - 450 - 600 = -850, and one
    // with entrance 2 at -250.
    const bool scrollsIn = data.entrance == 1 || data.entrance == 4;
    return {positionX(data.stance) - outside - (scrollsIn ? roundSize : 0), y};
}

bool waitsUnseen(const UnitRow& data) {
    return data.r_type == combat::UnitType::EVENT || data.r_type == combat::UnitType::CAT_RUN;
}

// Null for an id without a row, which is logged; the callers then show nothing.
const SkillRow* skillRow(int64_t id) {
    const auto* row = ixo.data->find<SkillRow>(id);
    if (!row) logError("battle", "can not find hero skillData:" + std::to_string(id));
    return row;
}

common::GAFOptions flashOfLight() {
    return {.url = EFFECT_PATH + std::string("View/Team/5050061/5050061.gaf"),
            .loop = false,
            .has_add = true};
}

}  // namespace

// bars_ and effects_ are given data_, and camp() reads its round, so data_ must stay declared
// before them and before flip_.
BattleBaseRole::BattleBaseRole(Battlefield& field, UnitRow data)
    : field_(field),
      data_(std::move(data)),
      bars_(*this, data_),
      effects_(*this, data_),
      buffList_(*this),
      action_(IDLE),
      flip_(camp() == MY_PART ? Facing::RIGHT : Facing::LEFT),
      hp_(data_.comming_hp) {
    setName("role" + std::to_string(data_.guid));
    setPosition(startOf(data_, field.ROUND_SIZE));
    setSize(body());
    setVisible(!waitsUnseen(data_));
    loadFigure();
    shadow_ = ex::sprite(op().img("View/Common/other/shadow.png")
                             .name("shadow")
                             .scale(shadowScale(data_.Ti_Type))
                             .z(SHADOW_Z)
                             .to(*this));
    attach<IDialogBubble>().setDialogBubbleBody(*this, body());
    attach<ISmileBubble>().setSmileBubbleBody(*this, body());
}

void BattleBaseRole::loadFigure() {
    CharacterLook look = fighterLook(data_.look(), data_.equip_list);
    look.star = data_.Star_Level;
    view_ = loadRole(look, flip_, *this, {.showBase = data_.isBoss});
    view_->setScale(zoom());
    view_->get("hit").setTouch(false);
    for (const auto& [from, to] : MIXES) skeleton().setMix(from, to, MIX_TIME);
    BattleActionCallBack::attach(*this);
}

CharacterSkeleton& BattleBaseRole::skeleton() const { return *view_->skeleton(); }

Size BattleBaseRole::body() const { return data_.Bounding_Box * zoom(); }

void BattleBaseRole::update(double dt) {
    if (isPause_) return;
    skillList_.update(dt);
    if (walk_.isUnderWay()) onMove(dt);
}

// A unit without life isn't paused, so that its death can play to the end.
void BattleBaseRole::pauseView() {
    // An action that is forced on a paused unit sets its figure going again.
    if (hp_ <= 0 || (isPause_ && skeleton().timeScale() == 0)) return;
    isPause_ = true;
    skeleton().pauseAction();
    effects_.pause();
    skillList_.pause();
}

void BattleBaseRole::resumeView() {
    // Does nothing to a unit that isn't paused, which lets dead() call it in whatever state the
    // unit is.
    if (!std::exchange(isPause_, false)) return;
    skeleton().resumeAction();
    effects_.resume();
    skillList_.resume();
}

void BattleBaseRole::clean() {
    // A dead unit keeps its effects for afterDead() to drop one at a time, and a performing one
    // keeps those of its combo.
    if (!isDeadState_ && !checkComboing()) effects_.hideAll();
}

void BattleBaseRole::dispose() {
    disposeSkill();
    remove();
}

// ---- Where it stands

void BattleBaseRole::setLayer(Node& layer, std::optional<Vec2> point) {
    // Back in the lane, a given point gives way to the place saved in pot_o_. Going from one
    // borrowing layer to another saves nothing, so the place in the lane isn't overwritten by a
    // point of another layer.
    if (!parentLayer_)
        parentLayer_ = &layer;
    else if (&layer == parentLayer_)
        point = parent() == parentLayer_ ? position() : pot_o_;
    else if (parent() == parentLayer_)
        pot_o_ = position();
    // shared_from_this() needs a shared pointer that owns the unit already, so this can't be
    // called from the constructor.
    layer.add(shared_from_this(), camp() == MY_PART ? 2 : 1);
    if (point) setPosition(*point);
}

Vec2 BattleBaseRole::stagePosition() const {
    const bool borrowed = parentLayer_ && parent() && parent() != parentLayer_;
    return borrowed ? parent()->toNode(*parentLayer_, position()) : position();
}

void BattleBaseRole::setShow(bool shown) {
    if (!waitsUnseen(data_)) setVisible(shown);
}

void BattleBaseRole::updatePos(std::optional<double> x, std::optional<double> y) {
    setPosition(x.value_or(position().x), y.value_or(position().y));
}

void BattleBaseRole::move(Vec2 to, bool run) {
    // A run may begin during an attack, a walk may not.
    if ((!run && checkAttackString()) || checkAIHode() || position() == to) return;
    // The target doesn't contain the sideways shift, so the shift is forgotten; otherwise the next
    // setAside() would take off one that is no longer there.
    aside_ = 0;
    walk_.walk(position(), to, run ? runSpeed : data_.Move_SP);
    setAction(run ? RUN : MOVE, true);
}

void BattleBaseRole::setAside(double aside) {
    // Applies only the difference: from 10 to 25 moves the unit by 15, and the same shift again
    // moves it by nothing.
    setX(position().x + aside - std::exchange(aside_, aside));
}

void BattleBaseRole::onMove(double dt) {
    const RoleWalk::Step step = walk_.advance(position(), dt);
    setPosition(step.position);
    if (step.crashed) ixo.evt->post(BATTLE_SHAKE_EVENT);
    // An action that has replaced the walk in the meantime, such as an attack or the death of a
    // unit knocked away, isn't cut off when the movement ends.
    if (!walk_.isUnderWay() && (action_ == MOVE || action_ == RUN)) idle();
}

void BattleBaseRole::setFlip(Facing flip) {
    if (std::exchange(flip_, flip) == flip) return;
    view_->setDirection(flip);
    effects_.mirror(flip);
}

void BattleBaseRole::doMove(double x, std::optional<double> y, bool walking) {
    if (comboData_) return;
    if (walking) setAction(MOVE, true);
    // The fight's x knows nothing of the sideways shift, so it is added each time. Without a y the
    // unit keeps its height.
    updatePos(field_.toStage({x, 0}).x + aside_, y);
}

void BattleBaseRole::doFlash(const combat::act::Flash& flash) {
    if (comboData_) return;
    // Turned before the effect is made, which takes its direction from flip_.
    if (flash.flip) setFlip(opposite(*flash.flip));  // back at its target
    aside_ = 0;
    setPosition(field_.toStage({flash.x, flash.y}));
    BattleEffectFactory::createEffect(*parentLayer_, {.file = "effect_flash",
                                                      .pos = position(),
                                                      .zOrder = FLASH_Z,
                                                      .flip = flip_,
                                                      .autoRem = true});
}

// ---- What its body does

bool BattleBaseRole::checkAttackString() const {
    return action_ == ATTACK || action_.starts_with("skill");
}

bool BattleBaseRole::refuses(const std::string& name, bool force) const {
    // Not even force gets past these two. Whoever ends such a state changes action_ or comboData_
    // first, as getUp() and setCombo() do.
    if (action_ == DEAD || checkComboing()) return true;
    if (force) return false;
    if (name == action_ || ((frozen_ || hold_) && name != DEAD)) return true;
    return name == INJURED && (isPause_ || checkAttackString() || action_ == RUN ||
                               action_ == MOVE || action_ == SING);
}

void BattleBaseRole::setAction(const std::string& name, bool loop, bool force) {
    if (refuses(name, force)) return;
    // Whatever follows a cast takes its bar off; an action that was refused above leaves the cast
    // running.
    if (action_ == SING) stopSing();
    action_ = name;
    timeScale_ = 1;
    if (name == ATTACK) {
        // An attack is sped up to fit Att_SP but not slowed down: if ATTACK_TIME were 1, an Att_SP
        // of 0.5 would give a scale of 2, and one of 2 a scale of 1.
        if (data_.Att_SP > 0) timeScale_ = std::max(ATTACK_TIME / data_.Att_SP, 1.0);
        // One blow for each phase of the skill but one, so three phases give two blows. doSkill()
        // must therefore set curSkill_ before the action.
        blowsLeft_ = curSkill_ ? int(curSkill_->Action_Ani.phases.size()) - 1 : 1;
    }
    skeleton().setAction(name, {.loop = loop, .timeScale = timeScale_});
}

/// What follows the last blow of an attack may be broken off by a flinch.
void BattleBaseRole::countBlow() {
    // Only the name changes: the figure plays its attack to the end, but refuses() no longer sees
    // one that a flinch would break off.
    if (action_ == ATTACK && --blowsLeft_ <= 0) action_ = ATTACK_IDLE;
}

void BattleBaseRole::idle(bool force) {
    // A unit that has lost its last life isn't in the DEAD action until the next frame, so the
    // life is asked here, or it could go idle in between.
    if (hp_ <= 0) return;
    stopMove();
    setAction(IDLE, true, force);
}

void BattleBaseRole::doIdle() {
    if (checkComboing()) return;
    effects_.hideCasts();
    idle(true);
}

void BattleBaseRole::win() {
    if (hp_ > 0) setAction(WIN, true);
}

void BattleBaseRole::strong(double scale, double seconds, std::function<void()> done) {
    run(act::scaleTo(seconds, scale));
    if (done) after(seconds, std::move(done));
}

void BattleBaseRole::show_flash() {
    // The flash is a child of the unit, so the unit is shown at once while its figure stays hidden
    // for 0.1 seconds and then springs up from a fifth of its size.
    view_->setVisible(false);
    view_->setScale(0.2 * zoom());
    setVisible(true);
    common::GAFSprite::show(*this, flashOfLight(), {0, 30});
    view_->run(
        act::sequence(act::delay(0.1), act::show(), act::scaleTo(0.2, zoom()).ease("backOut")));
}

void BattleBaseRole::fade_flash() {
    common::GAFOptions flash = flashOfLight();
    flash.reversed = true;
    // Hides the figure alone, as hiding the unit would cut off the rest of the flash.
    flash.frame_callback = [this](int frame) {
        if (frame == 10) view_->setVisible(false);
    };
    common::GAFSprite::show(*this, std::move(flash), {0, 30});
}

void BattleBaseRole::showDialogBubble(const IDialogBubble::Saying& saying) {
    attached<IDialogBubble>()->showDialogBubble(saying);
}

void BattleBaseRole::showSmileBubble(ISmileBubble::Smile smile) {
    attached<ISmileBubble>()->showSmileBubble(std::move(smile));
}

// ---- Its skills

void BattleBaseRole::doSkill(const combat::act::Skill& skill) {
    if (checkComboing()) return;
    skillPot_ = skill.point;
    // Kept with the aimed point until the animation reaches its blow, where onSkill() and
    // castAtSkillPot() use them.
    curSkill_ = skillRow(skill.skill_id);
    if (!curSkill_) return;
    if (const std::string_view name = nameOf(skill.action); !name.empty()) {
        stopMove();
        // Forced, since a second attack in a row has the name that plays already and would be
        // refused.
        setAction(std::string(name), false, true);
    }
    effects_.cast(*curSkill_, flip_);
    // Comes after setAction(), which sets the time scale that is asked here.
    if (!comboData_) ixo.audio->playSkill(skill.skill_id, 0, false, timeScale_ != 1);
}

void BattleBaseRole::doSing(double seconds) {
    if (checkDeadState()) return;
    idle();
    // The figure idles during a cast, so the name is set by hand and after idle(). By it refuses()
    // turns flinches down and setAction() knows that there is a cast to stop.
    action_ = SING;
    bars_.startCast(seconds, flip_, [this] { stopSing(); });
}

void BattleBaseRole::stopSing() { bars_.stopCast(); }

// Outside a combo this shows nothing. In one, guids that the field no longer finds are skipped.
void BattleBaseRole::onSkill() {
    if (!curSkill_ || !checkComboing()) return;
    SkillAim aim;
    for (const int guid : *comboData_)
        if (RolePtr target = field_.roleOf(guid)) aim.targets.push_back(std::move(target));
    BattleSkillsFactory::createSkill(*curSkill_, *this, aim);
}

void BattleBaseRole::castAtSkillPot() {
    // The fight itself lays zones down.
    if (!skillPot_ || !curSkill_ || curSkill_->Ext_Type.kind == SkillExt::ZONE) return;
    // Emptying the point is what limits this to once a cast, however many blows follow; doSkill()
    // fills it again.
    const Vec2 point = field_.toStage(*std::exchange(skillPot_, {}));
    BattleSkillsFactory::createSkill(*curSkill_, *this, {.point = point});
}

void BattleBaseRole::doFly(const combat::act::Fly& fly, std::optional<combat::Point> from) {
    SkillAim aim;
    // If the target isn't found the list stays empty, and the skill is shown all the same.
    if (RolePtr target = field_.roleOf(fly.tag)) aim.targets.push_back(std::move(target));
    if (from) aim.point = field_.toStage(*from);
    doFlyBomb(fly.skill_id, aim);
}

void BattleBaseRole::doCreateZone(const combat::act::Zone& zone) {
    doFlyBomb(zone.skill_id,
              {.point = field_.toStage({zone.x, zone.y}), .zone_guid = zone.zone_guid});
}

void BattleBaseRole::doFlyBomb(int64_t skill_id, const SkillAim& aim) {
    // Goes by the given id and leaves curSkill_ alone, as the unit may be in the middle of another
    // cast.
    if (const SkillRow* skill = skillRow(skill_id))
        BattleSkillsFactory::createSkill(*skill, *this, aim);
}

void BattleBaseRole::removeZone(int zone_guid) { skillList_.removeZone(zone_guid); }

}  // namespace game::battle
