/*
 * Keeps one unit of a decided fight alive between the actions that are played on it. Each update
 * walks it towards its target, unless it is busy, fallen or has none, then runs its cooldowns and
 * adds SP. Actions set the target, the busy flag, HP and SP directly. Holding and releasing come
 * in pairs around another unit's skill, and refresh brings back the starting state for a round.
 */
#include "app/combat/replay/Puppet.h"

#include <utility>

#include "app/combat/Fight.h"
#include "app/combat/Rows.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

namespace {
constexpr double MAX_SP = 1000, SP_PER_SECOND = 10;
}

Puppet::Puppet(const Fight& fight, const Preview& data)
    : Fighter(data.guid, data.id, data.type),
      fight_(fight),
      speed_(data.mv_sp / 1000),
      range_(data.att_range) {
    // A monster has no body of its own: it takes box and attack type from the character named in
    // C_ID, but its own Zoom.
    const MonsterRow* monster =
        isCharacter(data.type) ? nullptr : &rowOf<MonsterRow>(fight.tables(), data.id, "monster");
    const auto& body = rowOf<CharacterRow>(fight.tables(), monster ? monster->C_ID : data.id);
    setBody(body.Bounding_Box[0], monster ? monster->Zoom : body.Zoom,
            game::isLaneBound(body.Att_Type));
    hp_ = data.comming_hp;
    sp_ = {.max = MAX_SP, .recover = SP_PER_SECOND};
    for (const Preview::Skill& skill : data.skill_list_new)
        if (skill.skill_type == Preview::Skill::ACTIVE) learn(skill);
}

void Puppet::learn(const Preview::Skill& skill) {
    if (skill.skill_id != Preview::REPLACING_SKILL) {
        buttons_.push_back({skill});
        cooldowns().start(skill.skill_id, skill.cd_total, skill.cd_init);
        return;
    }
    // A replacing skill gets no button or cooldown, it only waits behind a button that exists
    // already. So it has to follow the replaced skill in the list.
    for (Button& button : buttons_)
        if (button.shown.skill_id == Preview::REPLACED_SKILL) button.replacement = skill;
}

int64_t Puppet::skillOnButton(int button) const {
    // Buttons count from 1. Button 0 wraps to a huge size_t, fails the bounds test and gives 0.
    const size_t place = size_t(button - 1);
    return place < buttons_.size() ? buttons_[place].shown.skill_id : 0;
}

void Puppet::update(double dt) {
    if (tag_ && !inCd_ && hp_ > 0) update_move(dt);
    cooldowns().run(dt);
    set_sp(sp_.cur + sp_.recover * dt);
}

void Puppet::update_move(double dt) {
    const Point goal = move_ending(*tag_, tag_->position().x, range_);
    // An empty goal means that there is nowhere to walk. The exchange lets the view go idle only
    // once, on the step in which walking stops.
    if (goal == Point{}) {
        if (std::exchange(walking_, false)) view().doIdle();
        return;
    }
    if (goal.x != 0) position_.x = approach(position_.x, goal.x, speed_ * dt);
    if (goal.y != 0) position_.y = approach(position_.y, goal.y, speed_ * dt);
    view().doMove(position_.x, position_.y, true);
    walking_ = true;
}

void Puppet::refresh() {
    release();
    view().removeAllBuffs();
    position_ = home();
    tag_ = nullptr;
    inCd_ = walking_ = false;
    for (Button& button : buttons_)
        if (button.shown.skill_id == Preview::REPLACING_SKILL) swapSkill(button);
}

void Puppet::hold() {
    // Only the first hold saves the flag. A second one would save true, and the unit would stay
    // busy after its release.
    if (!backInCd_) backInCd_ = inCd_;
    inCd_ = true;
    view().pauseView();
}

void Puppet::release() {
    if (!backInCd_) return;
    inCd_ = *backInCd_;
    backInCd_.reset();
    view().resumeView();
}

void Puppet::takeHit(const act::Hit& hit) { hp_ = std::max(hit.relive.value_or(hit.cur_hp), 0.0); }

void Puppet::set_sp(double sp) {
    sp_.cur = std::min(sp, MAX_SP);
    fight_.update_sp_to_ctrl(*this);
}

void Puppet::useSkill(int64_t skill) {
    const auto button = std::ranges::find_if(buttons_, [&](const Button& held) {
        return held.shown.skill_id == skill ||
               (held.replacement && held.replacement->skill_id == skill);
    });
    if (button == buttons_.end()) return;
    // A copy, because swapSkill exchanges what the button holds. The cooldown of the used skill
    // then runs under the id that the button shows now.
    const Preview::Skill used =
        button->shown.skill_id == skill ? button->shown : *button->replacement;
    if (button->replacement && button->shown.skill_id == skill) swapSkill(*button);
    cooldowns().start(button->shown.skill_id, used.cd_total);
}

void Puppet::swapSkill(Button& button) {
    // The place is worked out from the address, so button must be an element of buttons_.
    std::swap(button.shown, *button.replacement);
    fight_.screen().doSkillIcon(int(&button - buttons_.data()) + 1, button.shown.skill_id);
}

}  // namespace game::combat
