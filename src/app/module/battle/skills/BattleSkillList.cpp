/*
 * Keeps a unit's skill views and steps them. Views that end are only marked as disposed; the next
 * update() drops them from the list, so disposing of one in mid-loop leaves the others in place.
 */
#include "app/module/battle/skills/BattleSkillList.h"

#include "app/module/battle/skills/BattleBaseSkill.h"

namespace game::battle {

void BattleSkillList::removeZone(int zone_guid) {
    for (const auto& view : list_)
        if (view->zoneGuid() == zone_guid) view->dispose();
}

void BattleSkillList::removeAll() {
    // Empties the list first, so that the loop is untouched by whatever a dispose() does to it.
    for (const auto& view : std::exchange(list_, {})) view->dispose();
}

void BattleSkillList::update(double dt) {
    // What a view posts may add others.
    for (size_t i = 0; i < list_.size(); ++i)
        if (const auto view = list_[i]; !view->isDisposed()) view->update(dt);
    std::erase_if(list_, [](const auto& view) { return view->isDisposed(); });
}

void BattleSkillList::pause() {
    for (const auto& view : list_)
        if (!view->isDisposed()) view->pauseTree();
}

void BattleSkillList::resume() {
    for (const auto& view : list_) view->resumeTree();
}

size_t BattleSkillList::getLen() const {
    return std::ranges::count_if(list_, [](const auto& view) { return !view->isDisposed(); });
}

}  // namespace game::battle
