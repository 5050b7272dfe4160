#pragma once

#include <optional>
#include <vector>

#include "app/config/campaign/Fortress_Yiji.h"
#include "app/model/TimeData.h"

namespace game {

/// How the player has done in a stage of the campaign or of a ruin.
struct StageRecord {
    int64_t id = 0;  ///< a row of Stage or Stage_Yiji
    int pass_num = 0;
    int today_pass_num = 0;
    int today_reset_num = 0;
    int star = 0;
    int reward = 0;  ///< 1: the chest of the first victory was taken
    int isopen = 0;  ///< unused
};

/// An area of the campaign map.
struct FortressRecord {
    int64_t id = 0;
    std::vector<StageRecord> stages;
    std::vector<int> phase_reward;  ///< chests taken, named by their stars
};

struct ChapterRecord {
    int64_t campsite = 0;  ///< the town that belongs to it
    std::vector<FortressRecord> fortresses;
};

struct RuinRecord {
    int64_t id = 0;
    RuinStep is_enter = RUIN_NEW;
    std::vector<StageRecord> stage_list;
    int reward_flag = 0;  ///< above 0: its reward was taken

    int stars() const;
};

/// The player's way through the campaign.
class PveData {
public:
    std::vector<ChapterRecord> chapters;  ///< chapter 1 first
    std::vector<RuinRecord> ruins;        ///< the newest last
    int ruinPassLimit = 0;                ///< for each stage and day, like the next
    int ruinResetLimit = 0;
    bool ruinDirty = false;  ///< the ruins have to be asked for again
    bool passNew = false;    ///< the last fight has moved the frontier on
    ServerTime nextUpdateTime;

    /// The first stage that the player hasn't passed, or the last one that there is.
    struct Process {
        int64_t stage = 0;  ///< 0: there is none yet, like the next two
        int64_t fortress = 0;
        int chapter = 0;
        std::optional<int> enterLevel;  ///< the way on waits for this level of the leader
    };
    Process getCurrentProcess() const;

    // A chapter or area is 0 where it doesn't matter.
    int getTotalStarCount(int chapter = 0, int64_t fortress = 0) const;
    /// Whether the chest of a first victory waits to be taken.
    bool hasUngetChest(int chapter, int64_t fortress = 0) const;  ///< unused
    /// Chests of an area that were taken, named by their stars.
    std::vector<int> getChestInfo(int64_t fortress) const;
    int64_t getCampsite(int chapter) const;
    const FortressRecord* getArea(int64_t fortress) const;

    // In the campaign, or else in the ruins.
    const StageRecord* getLevel(int64_t stage) const;
    int getStarCount(int64_t stage) const;
    int passedTimes(int64_t stage) const;

    const RuinRecord* getRuin(int64_t ruin) const;
    /// The newest ruin, while the player wasn't told of it.
    const RuinRecord* newRuin() const;
    bool isRuinRewardGot(int64_t ruin) const;
    const StageRecord* getRuinLevel(int64_t stage) const;
    bool isRuinLevelPassed(int64_t stage) const;
    /// A stage of a ruin opens when the one before it is passed.
    bool isRuinLevelAvailable(int64_t stage) const;

    /// Posts PVE_STAGE_SYNCED or PVE_RUIN_STAGE_SYNCED, each unless it is to be quiet; false when
    /// there is no such stage.
    bool syncStage(const StageRecord& stage, bool quiet = false, bool quietRuin = false);
    bool syncRuinStage(const StageRecord& stage, bool quiet = false);
    /// The chest of a stage, or one of an area, was taken.
    void syncChestStatus(int64_t stageOrFortress, int star);
    void addNewRuin(RuinRecord ruin);
    bool syncRuin(RuinRecord ruin);
    void setRuinRewardGot(int64_t ruin);
    void setCampsite(int chapter, int64_t campsite);

private:
    std::vector<const StageRecord*> stagesOf(int chapter, int64_t fortress) const;
};

}  // namespace game
