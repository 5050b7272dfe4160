#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/config/town/Achievement.h"
#include "app/config/town/Handbook.h"
#include "app/model/TimeData.h"

namespace game {

struct AchievementRecord {
    struct Target {
        std::string type;
        int idx = 0;      ///< unused
        int64_t tid = 0;  ///< unused
        int64_t tnum = 0;
        bool is_fit = false;  ///< unused
    };

    int64_t id = 0;  ///< a row of Achievement
    AchievementType type = {};
    bool is_completed = false;
    int reward_flag = 0;
    ServerTime finish_time;         ///< unused
    std::vector<Target> targets;    ///< what it asks for
    std::vector<Target> targeting;  ///< how much of it is done
};

/// The player's achievements, by their type, and the albums of what was collected.
class AchievementListData {
public:
    using Lists = std::map<AchievementType, std::vector<AchievementRecord>>;
    struct Album {
        std::vector<int64_t> list;
        int level = 0;
        int num = 0;
    };

    Lists processes;   ///< under way, or waiting for their reward to be taken
    Lists completeds;  ///< over, reward and all
    int score = 0;
    int level = 0;  ///< a row of Ach_Project
    std::map<AlbumKind, Album> card;

    /// Add an achievement, or change the known one, under its own type.
    void addProcessAchievement(const AchievementRecord& achievement);
    void addCompletedAchievement(const AchievementRecord& achievement);
    void removeProcessAchievement(int64_t id, AchievementType type);
    /// The reward was taken.
    void afterAchiComplete(int64_t id, AchievementType type);

    const AchievementRecord* getProcessAchievement(int64_t id, AchievementType type) const;
    const AchievementRecord* getCompletedAchievement(int64_t id, AchievementType type) const;
    /// A finished one, or else one under way.
    const AchievementRecord* getAchievement(int64_t id, AchievementType type) const;

    /// Whether an album has something already.
    bool checkCard(int64_t id, AlbumKind kind) const;
};

}  // namespace game
