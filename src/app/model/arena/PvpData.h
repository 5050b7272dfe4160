#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/model/RoleSnapshot.h"
#include "app/model/TimeData.h"

namespace game {

/// The arena: its ladder, and the cup of the day.
class PvpData {
public:
    /// Somebody to fight.
    struct Target {
        int rank_idx = 0;
        bool attack = false;  ///< the player may; others are only there to be seen
        RoleBaseInfo data;
    };
    /// What the ladder has on offer today. The screen asks for it whenever it opens.
    struct LadderList {
        std::vector<Target> tag_list;
        LocalTime last_stamp;  ///< of the last fight; the next has to wait
        int fight_num = 0;     ///< fights of today, like the next two
        int pay_num = 0;
        int refresh_num = 0;
        int rank_idx = 0;
    };
    /// A past fight on the ladder, in which the left side has attacked the right one.
    struct FightRecord {
        struct Side : PlayerBrief {
            std::map<int64_t, int> pets;  ///< the `evolve` of each
            int rank = 0;                 ///< before the fight
            int cur_rank = 0;
        };
        int64_t rcd_guid = 0;
        LocalTime create_time;
        Side lp, rp;
        int win = 0;  ///< 1 the left side, 2 the right one
        bool revenge_flag = false;
    };
    struct LadderData : LadderList {
        int64_t score = 0;
        std::vector<int> score_reward;     ///< rows of PVP_Score whose reward was taken
        int top_rank = 0;                  ///< the best so far, 0 for none
        std::vector<int> top_rank_reward;  ///< 1 for each row of PVP_Rank whose reward was taken
        int64_t badge = 0;
        int total_times = 0;
        std::vector<FightRecord> record_list;
    };
    struct CupEntry {
        int64_t id = 0;  ///< of the fight
        bool is_win = false;
        bool reward_flag = false;  ///< the reward was taken
    };

    LadderData ladderData;
    std::vector<CupEntry> cupData;

    void setLadderData(LadderList list);
    void setRecordList(std::vector<FightRecord> list) { ladderData.record_list = std::move(list); }
    /// Seconds until the player may fight again.
    int64_t restLeft() const;
    void endRest();
    /// A fight is over. One of revenge neither counts among those of today nor makes the next wait.
    void addFight(bool revenge);
    /// Posts PVP_UPDATE_RANK.
    void updateRankIndex(int rank);
    /// The best rank so far; 0 for no news.
    void updateLadderRank(int rank);
    /// Points only fall when they start afresh, and their rewards do so with them.
    void updateLadderScore(int64_t score);
    void updateLadderBadge(int64_t badge) { ladderData.badge = badge; }

    // Rewards were taken: for a number of points, and for a rank by its place in PVP_Rank, from 1.
    void updateScoreReward(int score) { ladderData.score_reward.push_back(score); }
    void updateRankReward(int position);

    bool tookRankReward(int position) const;
    /// Of one fight of the cup, if it is among those stored.
    void updateCupReward(int64_t id);

    // Whether a reward waits to be taken.
    bool checkScoreReward() const;
    bool checkRankReward() const;
    bool checkCupRewards() const;
};

}  // namespace game
