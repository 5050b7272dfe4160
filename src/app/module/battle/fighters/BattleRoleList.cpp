/*
 * Keeps the battle's units in a map ordered by key, and the key alone tells the camp. Calls to
 * many units go through `each`, which passes them on in ascending order, while `find` gives the
 * first match in that order. The list shares ownership of its units and disposes those that it
 * removes. Look-ups give plain pointers, which don't keep a unit alive.
 */
#include "app/module/battle/fighters/BattleRoleList.h"

#include <algorithm>

namespace game::battle {

using namespace engine;

namespace {

constexpr int COMBO_SLOTS = 7;

Camp campOf(int key) { return key <= POSITION_NUM ? MY_PART : ENEMY_PART; }

}  // namespace

/// By ascending key; the call may add and remove units.
template <class Call>
void BattleRoleList::each(Call call, std::optional<Camp> camp) const {
    for (auto at = list_.begin(); at != list_.end();) {
        // A copy of the entry, so that the unit outlives the call even if the call takes it out of
        // the list.
        const auto [key, role] = *at;
        if (!camp || campOf(key) == camp) std::invoke(call, *role);
        // Searches afresh, since the call may have erased this entry and with it the iterator.
        // After the call for key 5, a unit just added at 12 still gets its turn; one added at 3
        // doesn't.
        at = list_.upper_bound(key);
    }
}

template <class Test>
BattleBaseRole* BattleRoleList::find(Test test) const {
    for (const auto& [key, role] : list_)
        if (test(role->data())) return role.get();
    return nullptr;
}

void BattleRoleList::removeByIndex(int key) {
    // An unknown key gives an empty handle, and nothing happens. Otherwise the unit has left the
    // list before it is disposed.
    if (const auto entry = list_.extract(key)) entry.mapped()->dispose();
}

void BattleRoleList::removeByCamp(Camp camp) {
    each(&BattleBaseRole::dispose, camp);
    // Has to come before the last `each`, which then reaches only the camp that stays.
    std::erase_if(list_, [camp](const auto& entry) { return campOf(entry.first) == camp; });
    each(&BattleBaseRole::disposeSkill);
}

void BattleRoleList::removeAll() {
    // The list is already empty when the first unit is disposed, so a look-up made from there
    // finds nobody.
    for (const auto& [key, role] : std::exchange(list_, {})) role->dispose();
}

// ---- Who is there

BattleBaseRole* BattleRoleList::getTargetByStance(int key) const {
    const auto found = list_.find(key);
    return found == list_.end() ? nullptr : found->second.get();
}

BattleBaseRole* BattleRoleList::getTargetByID(int64_t id) const {
    // An `id` of 0 is never compared with the rows: it asks for `isSelf` instead.
    return find(
        [id](const UnitRow& data) { return id ? data.ID == id || data.C_ID == id : data.isSelf; });
}

std::vector<RolePtr> BattleRoleList::getComboList() const {
    std::vector<RolePtr> units;
    for (const auto& [key, role] : list_) {
        const UnitRow& data = role->data();
        const bool anothersHero = data.AI_Type == AiType::LEADER && !data.isSelf;
        // Left out are keys above 7, units without life or without a combo skill, and leaders
        // other than the player's own.
        if (key <= COMBO_SLOTS && role->hp() > 0 && data.Combo_Skill && !anothersHero)
            units.push_back(role);
    }
    // Stable, so units of the same `AI_Type` keep the order of their keys.
    std::ranges::stable_sort(units, {}, [](const RolePtr& role) { return role->data().AI_Type; });
    return units;
}

std::vector<int64_t> BattleRoleList::getHeroSkillList() const {
    const BattleBaseRole* hero = getTargetByID(0);
    if (!hero) return {};
    std::vector<int64_t> skills = hero->data().Skill_List;
    // Cuts or pads with 0, so that the combo is at index 3 for any number of skills: {11, 12}
    // becomes {11, 12, 0} and then the combo.
    skills.resize(3);
    skills.push_back(hero->data().Combo_Skill);
    return skills;
}

std::optional<bool> BattleRoleList::checkHeroAlive() const {
    const BattleBaseRole* hero = getTargetByID(0);
    // A missing leader gives null, a dead one false.
    return hero ? std::optional(hero->hp() > 0) : std::nullopt;
}

BattleBaseRole* BattleRoleList::checkBoss(Node& bossNode) const {
    BattleBaseRole* boss = find([](const UnitRow& data) { return data.showBossHpBar != 0; });
    if (boss) boss->setHpBar(bossNode);
    return boss;
}

// ---- The entrance

double BattleRoleList::move(double offset, bool run, Camp camp, std::optional<double> baseX) const {
    double longest = 0;
    const auto walk = [&](BattleBaseRole& role) {
        const int slot = role.data().stance;
        const double from = role.position().x;
        // The sign of the flip makes `offset` point forwards. With a `baseX` of 500, a slot at 100
        // and an offset of 50, the goal is 650 for a sign of 1 and 550 for -1.
        const double to = (baseX ? *baseX + positionX(slot) : from) + offset * signOf(role.flip());
        role.move({to, positionY(POS_LAYER(slot))}, run);
        // Measured from where the unit really stands, also with a `baseX`, and at `runSpeed`
        // whether or not `run` is set.
        longest = std::max(longest, std::abs(to - from) / runSpeed);
    };
    each(walk, camp);
    return longest;
}

bool BattleRoleList::checkArriveCamera(double baseX) const {
    // Also true when the player has no units.
    return std::ranges::none_of(list_, [baseX](const auto& entry) {
        const auto& [key, role] = entry;
        return campOf(key) == MY_PART && role->position().x < baseX + positionX(key);
    });
}

void BattleRoleList::updatePos(Vec2 distance) const {
    each([distance](Node& role) { role.setPosition(role.position() + distance); }, MY_PART);
}

void BattleRoleList::resetFlip() const {
    each([](BattleBaseRole& role) { role.setFlip(Facing::RIGHT); }, MY_PART);
}

void BattleRoleList::showHideRole(int key) const {
    BattleBaseRole* role = getTargetByStance(key);
    // An empty slot or a unit of another type is passed over.
    if (role && role->data().r_type == combat::UnitType::EVENT) role->setVisible(true);
}

// ---- All together

void BattleRoleList::update(double dt) const {
    each([dt](BattleBaseRole& role) { role.update(dt); });
}

void BattleRoleList::pause() const { each(&BattleBaseRole::pauseView); }

void BattleRoleList::resume() const { each(&BattleBaseRole::resumeView); }

void BattleRoleList::checkRoleDead() const {
    each([](BattleBaseRole& role) {
        // The revival is tried first, and only a unit that doesn't get one dies.
        if (role.hp() == 0 && !role.doRevive()) role.dead();
    });
}

void BattleRoleList::idleAll() const {
    each([](BattleBaseRole& role) {
        // Comes before the check, so that units which don't go idle are resumed as well.
        role.resumeView();
        if (!role.checkAttackString()) role.idle();
    });
}

void BattleRoleList::removeAllBuffs(Camp camp) const {
    each(&BattleBaseRole::removeAllBuffs, camp);
}

void BattleRoleList::win(Camp camp) const { each(&BattleBaseRole::win, camp); }

void BattleRoleList::fade_flash(Camp camp) const { each(&BattleBaseRole::fade_flash, camp); }

void BattleRoleList::clean() const { each(&BattleBaseRole::clean); }

void BattleRoleList::hideAll() const {
    each([](Node& role) { role.setVisible(false); });
}

}  // namespace game::battle
