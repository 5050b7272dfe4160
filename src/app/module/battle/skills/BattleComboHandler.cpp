/*
 * Plays out a combo whose result is already known. Setup brings the performer to its target and
 * shows its card, and the performer stands frozen until the card has been seen. From then on the
 * animation's cues arrive at handlerNotify(), which binds the camera and the target's double or
 * starts the next blow, while update() lets both follow the skeleton. The blows record their
 * progress in hitStates_, which runs parallel to the result's hit list. switchBack() undoes the
 * staging, applies whatever no blow has shown, and reports the end once.
 */
#include "app/module/battle/skills/BattleComboHandler.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/fighters/BattleElementsFactory.h"
#include "app/module/battle/skills/SkillEffects.h"
#include "app/module/common/figures/CharacterCard.h"
#include "engine/base/Errors.h"
#include "engine/draw/Progress.h"
#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;
using BattleEffectFactory::createEffect;

namespace {

constexpr int CUT_SCENE_Z = 9;
// A card that faces right starts at x = -500 and rests at -500 + 730 = 230; one that faces left
// rests as far from the right edge.
constexpr double CARD_OUTSIDE = 500, CARD_WAY = 730, CARD_SLIDES = 0.2, CARD_STAYS = 0.5;
// JUMP must stay shorter than the card's CARD_SLIDES + CARD_STAYS, 0.1 against 0.7 seconds.
// perform() pauses the combo after the jump, and the card's callback is what resumes it.
constexpr double JUMP = 0.1, NEAR_ENOUGH = 50;

/// Of those whom the combo itself hits, the one in the lowest slot.
RolePtr propOf(const Battlefield& field, const combat::act::Combo& combo) {
    RolePtr prop;
    for (const auto& [guid, hit] : combo.hit_list) {
        const RolePtr role = field.roleOf(guid);
        // Hits that carry another skill's id still count as damage, but cannot make their unit the
        // foremost target.
        if (!role || hit.skill_id != combo.combo_skill_id) continue;
        // The comparison is strict, so between equal slots the earlier hit wins. Without a fitting
        // hit the result is null, and users of prop_ have to test for that.
        if (!prop || role->data().stance < prop->data().stance) prop = role;
    }
    return prop;
}

void showBuffs(const Battlefield& field, const combat::act::Combo& combo) {
    const auto show = [&field](const auto& entries) {
        for (const auto& entry : entries)
            if (const RolePtr role = field.roleOf(entry.guid)) role->showBuffEft(true);
    };
    show(combo.hit_list);
    show(combo.buff_list);
}

}  // namespace

// The performer must not be null, as it is dereferenced here. options_ is declared before the
// members that read it, and that order has to stay, because the parameter has been moved from by
// then.
BattleComboHandler::BattleComboHandler(Battlefield& field, ComboOptions options)
    : field_(field),
      options_(std::move(options)),
      performer_(*options_.performer),
      comboData_(ixo.data->get<SkillRow>(options_.result.combo_skill_id)),
      prop_(propOf(field, options_.result)),
      bgLayer_(ex::node(op().name("bgLayer").to(*this))),
      rootLayer_(ex::node(op().name("rootLayer").to(*this))),
      topLayer_(ex::node(op().name("topLayer").to(*this))),
      hitStates_(options_.result.hit_list.size(), HitState::OPEN) {}

void BattleComboHandler::start() {
    // shared_from_this() needs an owner that already exists, so this cannot move into the
    // constructor.
    field_.root.add(shared_from_this(), CUT_SCENE_Z);
    const Size screen = director().screen();
    damageLabel_ =
        BattleNumFactory::showComboTotal(*topLayer_, {screen.width - 200, screen.height - 100});
    damageLabel_->setName("damageLabel");
    damageLabel_->setZ(1);
    if (isGrab()) addHpBar();
    // This comes before showUp(), which places its light by the performer's position after the
    // change of layer.
    approach();
    showUp();
    showChain();
}

bool BattleComboHandler::isGrab() const {
    return prop_ && comboData_.Script_Type == SkillScript::PROP;
}

void BattleComboHandler::addHpBar() {
    const auto bar = ex::view(op().file("View/Battle/ComboHpBar.csb")
                                  .pos(director().centre().x + 55, director().screen().height - 45)
                                  .z(1)
                                  .to(topLayer_));
    const UnitRow& unit = prop_->data();
    hpBar_ = shared(&bar->get<Progress>("hpBar"));
    hpBar_->setPercent(prop_->hpPercent());
    bar->get<Sprite>("head").setPicture(HEAD_PATH + std::to_string(unit.look()) + ".png");
    // Zero keeps the frame that the view file brings; a 2, for example, picks
    // battle_bossType_2.png.
    if (unit.showBossHpBar)
        bar->get<Sprite>("frame").setPicture("View/Battle/battle_bossType_" +
                                             std::to_string(unit.showBossHpBar) + ".png");
}

// ---- The opening

void BattleComboHandler::approach() {
    // Taken before the change of layer, so that it can be compared with the target's position,
    // which is still one of the field.
    const Vec2 from = performer_.position();
    performer_.stopMove();
    performer_.setLayer(*rootLayer_, from - Vec2{field_.layerManager.topLayerOffset, 0});

    // Without a target, or without a distance in the skill's row, this stays zero and the
    // performer acts where it stands.
    Vec2 way;
    if (prop_ && comboData_.Skill_Dis > 0) {
        const Facing forwards = performer_.camp() == ENEMY_PART ? Facing::LEFT : Facing::RIGHT;
        // Stops Skill_Dis short of the target, on the performer's own side. From x = 200 to a
        // target at 600 with a distance of 150, the way is 600 - 150 - 200 = 250; an enemy going
        // from 600 to 200 gets 200 + 150 - 600 = -250.
        way = prop_->position() - Vec2{comboData_.Skill_Dis * signOf(forwards), 0} - from;
    }
    // Only the horizontal way has a tolerance: (40, 0) is not worth a jump, but (40, 5) is, since
    // the performer would otherwise stand in the wrong row.
    if (std::abs(way.x) < NEAR_ENOUGH && way.y == 0) return perform();
    performer_.run(act::jumpBy(JUMP, way, 50));
    after(JUMP, [this] { perform(); });
}

void BattleComboHandler::perform() {
    std::vector<int> targets;
    for (const auto& entry : options_.result.hit_list) targets.push_back(entry.guid);
    performer_.recordCombo();
    performer_.setCombo(std::move(targets));
    performer_.doSkill({.skill_id = comboData_.Skill_ID, .action = combat::Motion::COMBO});
    // In a streamed fight it may have fallen during its jump.
    if (!performer_.checkComboing()) return handlerNotify(ComboCue::END);
    ixo.audio->playBattleComboTalk(performer_.data().look());
    addLayeredEffects();
    // Holds the skill just begun and the effects just added until the card's callback resumes
    // them.
    pauseCombo();
}

void BattleComboHandler::addLayeredEffects() {
    const auto add = [this](std::optional<EffectSpec> spec, Node& parent, Vec2 position, int z) {
        // A combo may lack any of the three effects. Those that exist go into effectList_, through
        // which they are paused, resumed and finally removed.
        if (!spec) return;
        spec->pos = position;
        spec->zOrder = z;
        spec->flip = performer_.flip();
        effectList_.push_back(createEffect(parent, *spec));
    };
    const auto [aura, back, front] = stageEffectsOf(comboData_);
    add(aura, performer_, {}, -1);
    add(back, *bgLayer_, director().centre(), 0);
    add(front, *topLayer_, director().centre(), 0);
}

void BattleComboHandler::showUp() {
    // Freezes the fighters but not the card, whose own sequence has to run on, or the performance
    // would never begin.
    pauseCombo();
    Node& light = *createEffect(*topLayer_,
                                {.file = "showImage", .index = "fx", .pos = performer_.position()});

    const Facing flip = performer_.flip();
    const double way = CARD_WAY * signOf(flip);
    const auto card = make<common::CharacterCard>(common::CharacterCardOptions{
        .id = performer_.data().look(), .expand = common::CharacterCardOptions::WHOLE});
    card->setPosition(
        flip == Facing::RIGHT ? -CARD_OUTSIDE : director().screen().width + CARD_OUTSIDE,
        director().centre().y);
    card->setScaleX(scaleOf(flip));
    topLayer_->add(card);

    const auto begin = [this, &light] {
        // The combo can end while the card is still on its way, for instance when the performer
        // has fallen, and must not be started after that.
        if (ended_) return;
        // The target stays frozen while the performer begins.
        resumeCombo(true);
        light.remove();
        ixo.audio->playSkill(comboData_.Skill_ID, 0, false, performer_.timeScale() != 1);
        callBack(options_.onPerform);
    };
    // The callback comes after 0.2 + 0.5 = 0.7 seconds, so the card slides out while the
    // performance already runs.
    card->run(act::sequence(act::moveBy(CARD_SLIDES, {way, 0}).ease("backInOut"),
                            act::delay(CARD_STAYS), act::call(begin),
                            act::moveBy(CARD_SLIDES, {-way, 0}), act::removeSelf()));
}

void BattleComboHandler::showChain() {
    const int chain = options_.result.combo_num;
    if (chain <= 0) return;
    // Joins the list only after showUp() has paused it, so it starts to play at once.
    effectList_.push_back(createEffect(*topLayer_, {.file = "effect_connect",
                                                    .index = "_" + std::to_string(chain),
                                                    .pos = {director().screen().width - 300, 225},
                                                    .zoom = 0.8,
                                                    .autoRem = true}));
}

void BattleComboHandler::pauseCombo() {
    performer_.pauseView();
    if (prop_) prop_->pauseView();
    for (const auto& effect : effectList_) effect->pauseTree();
}

void BattleComboHandler::resumeCombo(bool keepPropPaused) {
    performer_.resumeView();
    if (prop_ && !keepPropPaused) prop_->resumeView();
    for (const auto& effect : effectList_) effect->resumeTree();
}

// ---- The performance

void BattleComboHandler::handlerNotify(ComboCue cue) {
    // Cues that come after the end are dropped, as the staging they would act on is gone.
    if (ended_) return;
    switch (cue) {
        case ComboCue::CAMERA:
            return nextFrame("camera", [this] { bindCamera(); });
        case ComboCue::IMAGE:
            return;
        case ComboCue::ENEMY:
            return bindProp();
        case ComboCue::END:
            // Has to wait a frame: perform() can send this cue while start() still runs, and an
            // immediate end would call back before BattleCombos has stored this handler in
            // playing_.
            return nextFrame("end", [this] { switchBack(); });
        case ComboCue::LIGHT:
            return flashMask();
        case ComboCue::POWER:
            return showPower();
        case ComboCue::DAMAGE:
            return nextHit();
    }
}

void BattleComboHandler::update(double dt) {
    if (ended_) return;
    // A streamed fight can be over, and its losers gone, while this still plays.
    if (!performer_.parent()) return switchBack();
    // The performer goes first, because the two calls below read the bones that this step moves.
    performer_.update(dt);
    followCamera();
    followProp();
}

/// As seen from the performer's feet.
Vec2 BattleComboHandler::bone(const char* name) const {
    const CharacterSkeleton& skeleton = performer_.skeleton();
    // A missing bone yields the origin, so that what hangs on it appears at the feet.
    return skeleton.hasBone(name) ? skeleton.toNode(performer_, skeleton.bonePosition(name))
                                  : Vec2{};
}

void BattleComboHandler::bindCamera() {
    const CharacterSkeleton& skeleton = performer_.skeleton();
    // Asks for ended_ again, since this runs a frame after its cue. A second camera cue changes
    // nothing.
    if (ended_ || camera_ || !skeleton.hasBone("camera")) return;
    // The starting point for followCamera(), which passes on only the movement since the last
    // step.
    cameraBonePos_ = bone("camera");
    camera_.emplace(*rootLayer_, performer_);
    camera_->focus(performer_.position() + cameraBonePos_, skeleton.boneScaleX("camera"), 0.05);
}

void BattleComboHandler::followCamera() {
    if (!camera_) return;
    const Vec2 now = bone("camera");
    // The exchange stores the new position and returns the old one: a bone that goes from (100,
    // 50) to (110, 50) moves the camera by (10, 0).
    camera_->update(now - std::exchange(cameraBonePos_, now),
                    performer_.skeleton().boneScaleX("camera"));
}

void BattleComboHandler::bindProp() {
    // Needs a grabbing skill and a target other than the performer, and makes one double at most.
    if (!isGrab() || prop_actor_ || prop_ == options_.performer) return;
    // Works on a copy, so the changes below leave the real unit's row as it is. The double must
    // not pass for that unit, hence the other guid and the cleared flags.
    UnitRow data = prop_->data();
    data.guid = 0;
    data.isBoss = data.isSelf = false;
    prop_actor_ = BattleElementsFactory::createElement(field_, std::move(data));
    prop_actor_->setSuper(true);
    prop_actor_->setAnchor(anchor::CENTER);
    prop_actor_->setVisible(true);
    prop_actor_->setFlip(opposite(performer_.flip()));
    propBonePos_ = bone("enemy");
    // Performers whose look number begins with 13 hold the double half a body further right: 1302
    // does, 2130 does not.
    const bool furtherRight = std::to_string(performer_.data().look()).starts_with("13");
    prop_actor_->setPosition(propBonePos_ + Vec2{furtherRight ? prop_->body().width / 2 : 0, 0});
    performer_.add(prop_actor_);
    // The real unit is only made transparent. It stays on the field, takes the loss of life in
    // hitProp(), and becomes visible again in switchBack().
    prop_->setOpacity(0);
}

void BattleComboHandler::followProp() {
    const CharacterSkeleton& skeleton = performer_.skeleton();
    if (!prop_actor_ || !skeleton.hasBone("enemy")) return;
    const Vec2 now = bone("enemy");
    // Adds the bone's movement instead of taking over its position, which would lose the sideways
    // shift given in bindProp().
    prop_actor_->setPosition(prop_actor_->position() + now - std::exchange(propBonePos_, now));
    prop_actor_->setRotation(skeleton.boneRotation("enemy") * signOf(performer_.flip()));
}

void BattleComboHandler::flashMask() {
    const Size screen = director().screen();
    const NodePtr mask = ex::sprite(op().img("View/Battle/battleCombo/battleCombo_mask.png")
                                        .pos(director().centre())
                                        .z(10)
                                        .to(topLayer_));
    mask->setScale(screen.width / 5, screen.height / 5);
    mask->setOpacity(0);
    mask->run(
        act::sequence(act::fadeIn(0.2), act::delay(0.1), act::fadeOut(0.2), act::removeSelf()));
}

void BattleComboHandler::showPower() {
    createEffect(performer_,
                 {.file = "effect_charge", .index = "_Add", .pos = bone("body"), .autoRem = true});
}

// ---- The damage

void BattleComboHandler::nextHit() {
    // The blow gets its number when the cue arrives, not when the delay is over, so blows whose
    // delays overlap keep their own shares. Both delays count tenths of a second: 10 is one
    // second.
    after(comboData_.Eff_Delay / 10, [this, number = ++damageNum_] {
        const double sum = dealPortion(number);
        // The total and the life bar follow the blow itself by a second delay.
        after(comboData_.Dam_Delay / 10, [this, sum] {
            damageLabel_->showDamage(sum);
            if (hpBar_) hpBar_->run(act::progressTo(0.2, prop_->hpPercent()));
        });
    });
}

/// Shows the share of the n-th blow on everybody, and gives the sum.
double BattleComboHandler::dealPortion(size_t number) {
    const std::vector<double>& shares = comboData_.Skill_Value;
    // Numbers start at 1. An animation with more blows than the row has shares deals nothing with
    // the surplus ones.
    if (number > shares.size()) return 0;
    double sum = 0;
    for (size_t i = 0; i < hitStates_.size(); ++i) {
        const auto& [guid, hit] = options_.result.hit_list[i];
        ShownHit portion{hit, true, number == shares.size()};
        // Shares are percentages of the whole hit: with {30, 70}, a hit of 200 shows 60 and then
        // 140.
        portion.hit.value = hit.value * shares[number - 1] / 100;
        // Added before the unit is looked up, so the total also counts targets that have left the
        // field or are set aside.
        sum += portion.hit.value;

        const RolePtr role = field_.roleOf(guid);
        if (!role) continue;
        // While the target is grabbed, only its double reacts. The others get their whole hit from
        // settleHits().
        if (prop_actor_ && role != prop_) {
            hitStates_[i] = HitState::SET_ASIDE;
            continue;
        }
        prop_actor_ ? hitProp(portion) : role->doInjured(portion, &performer_);
        // Until the last share has been shown the hit stays open, and settleHits() will then set
        // the final life.
        if (portion.isLast) hitStates_[i] = HitState::SHOWN;
    }
    return sum;
}

/// The double takes the blow; the unit itself loses the life, but stands until all is over.
void BattleComboHandler::hitProp(const ShownHit& portion) {
    const combat::act::Hit& hit = portion.hit;
    prop_actor_->doInjured(portion, &performer_);
    HpChange change{.delta = -hit.value, .skill_id = hit.skill_id, .keepAlive = true};
    // The last blow sets the life outright, so that it agrees with the fight's result whatever the
    // shares add up to. A unit that will revive goes to 0 first, and setRevive() receives the life
    // for its return.
    if (portion.isLast) change.absolute = hit.relive ? 0 : hit.cur_hp;
    if (hit.value != 0) prop_->hpChange(change);
    if (hit.relive) prop_->setRevive(*hit.relive);
}

// ---- The end

void BattleComboHandler::switchBack() {
    // Both the END cue and update() can lead here; only the first call does anything.
    if (std::exchange(ended_, true)) return;
    stopActions();
    if (prop_actor_) {
        prop_actor_->dispose();
        prop_->setOpacity(255);
    }
    if (camera_) camera_->release();
    for (const auto& effect : effectList_) effect->remove();
    // A performer that has left the stage has no layer to go back to.
    if (performer_.parent()) {
        performer_.setLayer(*performer_.parentLayer());
        performer_.releaseCombo();
        performer_.setCombo({});
    }
    showBuffs(field_, options_.result);
    // Must come before the callback, after which BattleCombos looks for units that have died.
    settleHits();

    setVisible(false);
    // Hidden now but removed a frame later, because this can be running inside the node's own
    // update().
    removeNextFrame();
    callBack(options_.callBack);
}

void BattleComboHandler::settleHits() {
    for (size_t i = 0; i < hitStates_.size(); ++i) {
        const auto& [guid, hit] = options_.result.hit_list[i];
        const RolePtr role = field_.roleOf(guid);
        if (!role || hitStates_[i] == HitState::SHOWN) continue;
        if (hitStates_[i] == HitState::SET_ASIDE) {
            // Nothing has been shown of this hit as yet, so it comes undivided.
            role->doInjured({hit}, &performer_);
            continue;
        }
        // The animation had too few blows, and the fight's result stands all the same.
        if (hit.relive) role->revive();
        // An absolute value is right however many shares have been shown. With a cur_hp of 0 and a
        // relive of 300 the unit ends at 300; without relive it ends at cur_hp.
        role->hpChange({.absolute = hit.relive.value_or(hit.cur_hp), .force = true});
    }
}

void BattleComboHandler::showAtOnce(Battlefield& field, const BattleBaseRole* performer,
                                    const combat::act::Combo& combo) {
    // Each hit comes whole, without shares. The performer may be null here, since BattleCombos
    // passes on whatever its lookup has found.
    for (const auto& [guid, hit] : combo.hit_list)
        if (const RolePtr role = field.roleOf(guid)) role->doInjured({hit}, performer);
    showBuffs(field, combo);
}

}  // namespace game::battle
