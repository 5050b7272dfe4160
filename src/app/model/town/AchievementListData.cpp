/*
 * Keeps achievements in two maps by type, one for those under way and one for those finished, and
 * moves a record across once its reward is taken. A lookup scans the list of one type, so it needs
 * both id and type. Adding replaces a record of the same id in place, which keeps its position and
 * avoids doubles within a list.
 */
#include "app/model/town/AchievementListData.h"

#include <algorithm>

namespace game {

namespace {

// Takes constness from the map, so one body serves the const getters and addTo. An unknown type
// gives null and creates no entry. The result points into a vector, so a change to that list can
// invalidate it.
template <class Lists>
auto* find(Lists& lists, int64_t id, AchievementType type) {
    using Achievement = std::remove_reference_t<decltype(lists.begin()->second.front())>;
    const auto list = lists.find(type);
    if (list != lists.end())
        for (Achievement& achievement : list->second)
            if (achievement.id == id) return &achievement;
    return static_cast<Achievement*>(nullptr);
}

void addTo(AchievementListData::Lists& lists, const AchievementRecord& achievement) {
    if (AchievementRecord* known = find(lists, achievement.id, achievement.type))
        *known = achievement;
    else
        lists[achievement.type].push_back(achievement);
}

}  // namespace

void AchievementListData::addProcessAchievement(const AchievementRecord& achievement) {
    addTo(processes, achievement);
}

void AchievementListData::addCompletedAchievement(const AchievementRecord& achievement) {
    addTo(completeds, achievement);
}

void AchievementListData::removeProcessAchievement(int64_t id, AchievementType type) {
    std::erase_if(processes[type], [&](const auto& achievement) { return achievement.id == id; });
}

void AchievementListData::afterAchiComplete(int64_t id, AchievementType type) {
    const AchievementRecord* known = getProcessAchievement(id, type);
    if (!known) return;
    // Copied first, since known points into the list that the next step erases from.
    const AchievementRecord achievement = *known;
    removeProcessAchievement(id, type);
    addCompletedAchievement(achievement);
}

const AchievementRecord* AchievementListData::getProcessAchievement(int64_t id,
                                                                    AchievementType type) const {
    return find(processes, id, type);
}

const AchievementRecord* AchievementListData::getCompletedAchievement(int64_t id,
                                                                      AchievementType type) const {
    return find(completeds, id, type);
}

const AchievementRecord* AchievementListData::getAchievement(int64_t id,
                                                             AchievementType type) const {
    // The finished list is asked first, so a record held in both counts as finished.
    const AchievementRecord* finished = getCompletedAchievement(id, type);
    return finished ? finished : getProcessAchievement(id, type);
}

bool AchievementListData::checkCard(int64_t id, AlbumKind kind) const {
    const auto album = card.find(kind);
    if (album == card.end()) return false;
    const auto& list = album->second.list;
    return std::find(list.begin(), list.end(), id) != list.end();
}

}  // namespace game
