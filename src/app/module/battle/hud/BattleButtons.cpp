/*
 * Builds the hero's skill buttons and the combo buttons of the team, and keeps them in step with
 * the fight. Updates come in by button number, combo index or slot, and are dropped if no matching
 * button exists. The constructor writes each combo's index into its role, which is how a slot
 * leads back to a button. Taps are checked against the role's state and then passed to the
 * callbacks in taps_. Buttons start disabled until switchUIBtn turns them on, and a combo glows
 * and bobs only while its cooldown is over and its sp is full.
 */
#include "app/module/battle/hud/BattleButtons.h"

#include "app/Registry.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/battle/hud/BattleHud.h"
#include "app/module/common/icons/CharIcon.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/draw/Progress.h"

namespace game::battle {

using namespace engine;

namespace {

// The view has places for seven combos, of which the first five are shown from the start.
constexpr int SKILLS = 3, COMBOS = 7, COMBOS_SHOWN = 5;
constexpr const char* EFFECTS = "Effect/View/Battle/";

std::string numbered(const char* name, int number) { return name + std::to_string(number); }

/// The first skill is the rightmost.
int placeOfSkill(int button) { return SKILLS + 1 - button; }

std::string skillIcon(int64_t skill) {
    // A row with an ICON lends its picture. If the row is missing or its ICON is 0, the skill's
    // own id names the file, so skill 101 shows Skill/101.png.
    const SkillRow* row = ixo.data->find<SkillRow>(skill);
    return ICON_PATH + ("Skill/" + std::to_string(row && row->ICON ? row->ICON : skill)) + ".png";
}

void moveBar(Node& bar, double percent) {
    // A move still under way is stopped first, or two actions would pull the bar to different
    // ends.
    bar.stopActions();
    bar.run(act::progressTo(BAR_TIME, percent));
}

}  // namespace

// ---- One button

CooldownButton::CooldownButton(Node& holder, Button& button, Node& line, Node& glow)
    : holder_(holder),
      button_(button),
      line_(line),
      glow_(glow),
      dark_(holder.get<Progress>("dark")) {
    holder.setVisible(true);
    // The glow pulses without end between an opacity of 102 and 51, taking 0.2 seconds each way.
    glow.run(act::forever(act::sequence(act::fadeTo(0.2, 0.4 * 255).ease("sineOut"),
                                        act::fadeTo(0.2, 0.2 * 255).ease("sineOut"))));
}

void CooldownButton::setReadiness(double readiness) {
    // The new value is stored even as the old one is compared; an unchanged value leaves the nodes
    // alone.
    if (std::exchange(readiness_, readiness) == readiness) return;
    // The dark cover shows what is still missing: a readiness of 30 leaves 70 percent dark.
    dark_.setPercent(100 - readiness);
    line_.setVisible(!isReady());
    // The line follows the edge of the cover downwards. With a height of 80, readiness 0 puts it
    // 40 above the cover's position, 25 puts it 20 above, and 50 right on it.
    line_.setY(dark_.position().y + dark_.boundingBox().height * (0.5 - readiness / 100));
}

// Clears away the cooldown and silence marks of a dead role. setReadiness could show the line
// again, so its callers leave the dead out.
void CooldownButton::dim() const {
    ex::gray(button_, true);
    for (Node* part : {&line_, &glow_, &holder_.get("dark"), &holder_.get("slient")})
        part->setVisible(false);
}

// ---- Building them

BattleButtons::BattleButtons(View& view, const BattleRoleList& roleList, Taps taps)
    : view_(view), roleList_(roleList), taps_(std::move(taps)) {
    // The hero is the target with ID 0. Without him no skill button is set up, but the combos
    // still are.
    if (BattleBaseRole* hero = roleList.getTargetByID(0)) {
        hero_ = shared(hero);
        // Needs an entry for each of the three skills, with 0 for one not learned yet. The row's
        // list may be shorter; what it lacks also counts as 0.
        const std::vector<int64_t> learned = roleList.getHeroSkillList();
        const auto* row = ixo.data->find<CharacterRow>(hero->data().ID);
        for (size_t i = 0; i < SKILLS; ++i)
            initHeroSkill(int(i) + 1, learned[i],
                          row && i < row->Skill_List.size() ? row->Skill_List[i].id : 0);
    }
    int index = 0;
    // Roles after the seventh get no button and no skillIndex from here.
    for (const RolePtr& role : roleList.getComboList())
        if (++index <= COMBOS) initComboSkill(index, role);
    switchUIBtn(false);
}

void BattleButtons::initHeroSkill(int number, int64_t learned, int64_t toCome) {
    // With neither a learned skill nor one to come, the holder is left as the view made it. One
    // that is only to come is shown grey with a lock and gets no entry in skillList_, so taps and
    // cooldowns pass it by.
    if (!learned && !toCome) return;
    // Only node names use the place: skill 1 sits in skill_3, yet its key in skillList_ remains 1.
    const int place = placeOfSkill(number);
    Node& holder = view_.get(numbered("skill_", place));
    auto& button = holder.get<Button>(numbered("btn_skill_", place));
    button.setPicture(skillIcon(learned ? learned : toCome));
    if (!learned) {
        holder.setVisible(true);
        holder.get("lock").setVisible(true);
        return ex::gray(button, true);
    }
    skillList_.emplace(number, Skill{{holder, button, holder.get(numbered("skill_line_", place)),
                                      holder.get(numbered("img_skill_active_", place))},
                                     learned});
    // The entry is made before the tap is connected, because onSkillTouch looks it up with at(),
    // which throws on an unknown number.
    view_.clicks().setClick(button, [this, number] { onSkillTouch(number); });
}

void BattleButtons::initComboSkill(int index, const RolePtr& role) {
    // Links the role to its button; comboAtSlot depends on it.
    role->skillIndex = index;
    Node& holder = view_.get(numbered("heanIcon", index));
    auto& button = holder.get<Button>(numbered("btn_combo_", index));
    button.setPicture(HEAD_PATH + std::to_string(role->data().look()) + ".png");
    holder.get<Sprite>(numbered("border_", index))
        .setPicture(common::gradeFrame(common::gradeOfQua(qua::getQua(role->data().ID))));
    Node& power = holder.get(numbered("powerIcon", index));
    power.get<Progress>("hp").setPercent(role->hpPercent());
    // The holder's height is noted before any bobbing, as the level to which setComboNodeAction
    // returns it.
    comboList_.emplace(index, Combo{{holder, button, holder.get(numbered("combo_line_", index)),
                                     holder.get(numbered("lightImg_", index))},
                                    role,
                                    power,
                                    holder.position().y});
    holder.setVisible(index <= COMBOS_SHOWN);
    view_.clicks().setClick(button, [this, index] { onComboTouch(index); });
}

// Turning on leaves out the dead: skills need a living hero, and each combo its own living role.
// Turning off applies to all.
void BattleButtons::switchUIBtn(bool on) {
    for (auto& [number, skill] : skillList_) skill.button().setEnabled(on && heroLives());
    for (auto& [index, combo] : comboList_)
        combo.button().setEnabled(on && !combo.role->isDeadState());
}

// Searches the view rather than skillList_, so a locked skill's button is found as well.
Node* BattleButtons::skillButton(int button) const {
    return view_.find(numbered("btn_skill_", placeOfSkill(button)));
}

// Asking for a button also shows its holder, which matters for the sixth and seventh combos.
Node* BattleButtons::comboButton(int index) {
    if (Combo* combo = comboOf(index)) combo->holder().setVisible(true);
    return view_.find(numbered("btn_combo_", index));
}

BattleButtons::Combo* BattleButtons::comboOf(int index) {
    const auto found = comboList_.find(index);
    return found == comboList_.end() ? nullptr : &found->second;
}

// Goes from the slot to the role standing there and on to its button. An empty slot, a dead role
// or one without a button gives null.
BattleButtons::Combo* BattleButtons::comboAtSlot(int slot) {
    const BattleBaseRole* role = roleList_.getTargetByStance(slot);
    return role && !role->isDeadState() ? comboOf(role->skillIndex) : nullptr;
}

// ---- Taps

void BattleButtons::onSkillTouch(int button) {
    const Skill& skill = skillList_.at(button);
    // A tap during the pause after an icon change is ignored without a tip; the refusals below
    // tell the player why. hero_ is set here, since skills are only entered when there is a hero.
    if (skill.resting) return;
    if (!skill.isReady()) return ixo.game->showTip(ixo.text("battle.skill_not_ready"));
    if (hero_->checkAIHode()) return ixo.game->showTip(ixo.text("battle.cannot_move"));
    if (hero_->silent()) return ixo.game->showTip(ixo.text("battle.is_silenced"));
    touchEffect(skill);
    taps_.skill(button, skill.id);
}

void BattleButtons::onComboTouch(int index) {
    const Combo& combo = comboList_.at(index);
    if (combo.role->checkAIHode()) return ixo.game->showTip(ixo.text("battle.cannot_move"));
    // Silence holds back the hero's own combo only; for other roles it is not asked here.
    if (combo.role == hero_ && hero_->silent())
        return ixo.game->showTip(ixo.text("battle.is_silenced"));
    if (!combo.hasFullSp()) return ixo.game->showTip(ixo.text("battle.too_little_sp"));
    touchEffect(combo);
    taps_.combo(*combo.role);
}

void BattleButtons::touchEffect(const CooldownButton& tapped) const {
    Node& pane = *tapped.holder().parent();
    // The effect hangs on the holder's parent, so the button's position is converted to that node.
    // It therefore does not move along with a bobbing holder.
    const Vec2 middle = tapped.holder().toNode(pane, tapped.button().position());
    for (const char* index : {"", "_Add"})
        BattleEffectFactory::createEffect(
            pane,
            {.path = EFFECTS, .file = "5050011", .index = index, .pos = middle, .autoRem = true});
}

// ---- Skills

void BattleButtons::setSkillCooldown(int button, double percent) {
    const auto found = skillList_.find(button);
    // Once the hero is dead nothing is updated, which keeps the dimmed buttons dim.
    if (found == skillList_.end() || !heroLives()) return;
    // Readiness goes first, because the glow is decided from the new value.
    found->second.setReadiness(percent);
    found->second.setGlow(found->second.isReady());
}

// Puts another skill on the same button. The new id is what the next accepted tap reports, and for
// one second taps are ignored.
void BattleButtons::doSkillIcon(int button, int64_t id) {
    const auto found = skillList_.find(button);
    if (found == skillList_.end()) return;
    Skill& skill = found->second;
    skill.id = id;
    skill.button().setPicture(skillIcon(id));
    skill.resting = true;
    // The timer refers to the entry itself, so entries must stay in skillList_ while it runs.
    skill.button().once(1, [&skill] { skill.resting = false; });
}

// ---- Combos

void BattleButtons::updateSP(int slot, double sp, std::optional<double> full) {
    Combo* combo = comboAtSlot(slot);
    // The same sp again changes nothing unless a full value comes with it, since that alone can
    // move the bar.
    if (!combo || (sp == combo->sp && !full)) return;
    combo->sp = sp;
    if (full) combo->fullSp = full;
    // Until a positive full value is known the sp is only remembered; dividing by it would give no
    // usable percentage.
    if (combo->fullSp.value_or(0) <= 0) return;
    // An sp of 30 out of 120 moves the bar to 25.
    moveBar(combo->power.get("sp"), sp / *combo->fullSp * 100);
    // The effect is created the first time the sp is full, then only shown or hidden. Its negative
    // zOrder puts it behind the button.
    if (combo->hasFullSp() && !combo->fullEffect)
        combo->fullEffect =
            BattleEffectFactory::createEffect(combo->holder(), {.path = EFFECTS,
                                                                .file = "effect_sp",
                                                                .index = "_Add",
                                                                .pos = combo->button().position(),
                                                                .zOrder = -1,
                                                                .loop = true});
    if (combo->fullEffect) combo->fullEffect->setVisible(combo->hasFullSp());
}

bool BattleButtons::setComboCooldown(int slot, double percent) {
    Combo* combo = comboAtSlot(slot);
    if (!combo) return false;
    combo->setReadiness(percent);
    const bool usable = combo->isReady() && combo->hasFullSp();
    combo->setGlow(usable);
    setComboNodeAction(*combo, usable);
    // Tells whether the cooldown is over, not whether the combo can be used: with too little sp
    // this is true while glow and bobbing stay off.
    return combo->isReady();
}

void BattleButtons::setComboNodeAction(Combo& changed, bool bobbing) {
    if (std::exchange(changed.bobbing, bobbing) == bobbing) return;
    // One that joins starts the others anew, so that all bob in step.
    for (auto& [index, combo] : comboList_) {
        // When one stops, only that one is touched. When combo 2 joins 1 and 3, all three are
        // stopped and started together.
        if (&combo != &changed && !(bobbing && combo.bobbing)) continue;
        combo.holder().stopActions();
        // The moves are relative, so a holder stopped halfway would otherwise bob around a shifted
        // height from then on.
        combo.holder().setY(combo.restingY);
        if (bobbing)
            combo.holder().run(
                act::forever(act::sequence(act::moveBy(0.2, {0, 5}).ease("sineOut"),
                                           act::moveBy(0.2, {0, -5}).ease("sineOut"))));
    }
}

// Ends the invitation to tap at once, leaving readiness as it is. The next setComboCooldown
// decides anew.
void BattleButtons::comboUsed(int index) {
    if (Combo* combo = comboOf(index)) {
        setComboNodeAction(*combo, false);
        combo->setGlow(false);
    }
}

void BattleButtons::updateHP(int index, double percent) {
    if (Combo* combo = comboOf(index)) moveBar(combo->power.get("hp"), percent);
}

void BattleButtons::switchSlient(int index, bool on) {
    const Combo* combo = comboOf(index);
    // A dead role's mark has been hidden by dim and must not come back.
    if (!combo || combo->role->isDeadState()) return;
    combo->setSlient(on);
    // The hero's silence also marks his skill buttons, which have no role of their own.
    if (combo->role == hero_)
        for (const auto& [number, skill] : skillList_) skill.setSlient(on);
}

void BattleButtons::switchBtnState(int index) {
    // Comes before the combo lookup, so the skills of a dead hero are dimmed even if the index has
    // no button.
    if (!heroLives())
        for (const auto& [number, skill] : skillList_) skill.dim();
    Combo* combo = comboOf(index);
    if (!combo) return;
    combo->dim();
    combo->holder().get("dead").setVisible(true);
    // dim only reaches the button's own parts; bobbing and the full-sp effect have to be ended
    // separately. updateSP cannot bring the effect back, as comboAtSlot passes over the dead.
    setComboNodeAction(*combo, false);
    if (combo->fullEffect) combo->fullEffect->setVisible(false);
}

}  // namespace game::battle
