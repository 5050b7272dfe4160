#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/InfluenceWeek.h"
#include "app/model/influence/InfluenceRecords.h"

namespace game {

struct Influence_UpgradeRow;

/// All that the client knows of this week's influence war, and the rules that follow from it.
struct InfluenceState {
    WarStatus status = WarStatus::CLOSED;
    WarSignUp signup = {};
    LocalTime openTime;  ///< when the status that the server told last ends

    // Only of a member, from the war's beginning on.
    WarRole role_data;
    std::optional<WarFaction> if_data;
    std::vector<WarMine> world_mine_list, field_mine_list;
    int today_buff = 0;                      ///< the row of Influence_World that holds today
    int leadingFaction = 0;                  ///< the first of the standings
    std::map<int, WarSnap> snaps;            ///< by place on the map
    std::map<std::string, WarSnap> snaps_n;  ///< by user name; also those who have left
    std::vector<WarLogLine> logData;         ///< the newest first
    struct OwnMine {
        int64_t id = 0;         ///< unused
        double production = 0;  ///< an hour
    };
    std::optional<OwnMine> myMineData;

    // ---- The week

    bool isSignUp() const { return signup == WarSignUp::SIGNED_UP; }
    bool inCompetition() const { return isSignUp() && status == WarStatus::RUNNING; }
    /// Sets the status by the week's schedule, whatever the server has told; so do the next two.
    WarStatus updateStatus();
    bool enbleSignup();
    bool checkHasRedPoint();

    /// Null for somebody who was never on the map.
    const WarSnap* snapOf(const std::string& username) const;
    /// What a rule adds if it is today's, else 0.
    int bonusOf(WorldRule rule) const;

    // ---- Production, in ore an hour

    /// Finds the mine that the player holds, and gives the world mines their `up` and `down`.
    void updateMyMineData();
    int64_t getMyMineProduction() const;
    int getTotalProduction() const;

    // ---- Attacks

    /// The free ones.
    int getMaxOccupyTimes() const;
    /// With those that were bought.
    int leftOccupyTimes() const;
    /// Of the next attack: 0 for a free one, nothing when no more are sold.
    std::optional<int> attackCost() const;
    bool checkEnoughAttack() const;
    Plunder plunderPercent(const WarTarget& target) const;
    /// Seconds for which the base at a place can't be attacked.
    int64_t protectionLeft(int pos) const;

    // ---- Mines

    struct Access {
        bool open = false;
        int level = 0;  ///< that the faction needs
    };
    Access openMine(const WarMine& mine) const;
    struct Stages {
        int64_t current, next;  ///< the last that is cleared, or else the first; the one to fight
    };
    Stages getStageID() const;

    // ---- The faction

    int level() const { return if_data ? if_data->level : 1; }
    /// Null without a faction, or for a level that the table lacks.
    const Influence_UpgradeRow* levelRow() const;
    /// The ore that a member can hold.
    int maxNum() const;
    bool maxInfLevel() const;
    /// How much more that is at the next level; 0 when there is none.
    int addPercent() const;

    // Donations are of the kinds 1 to 3.
    int donationOre(int kind) const;
    static int costDonateNum(int kind);
    bool enbleDonate(int kind) const { return donationOre(kind) <= role_data.total_mine_num; }
    int maxDonateTimes() const;
    int leftDonateTimes() const { return role_data.left_contribute_cnt; }

    // ---- Boxes

    int freeOpeningsLeft() const;
    bool freeOpenBox() const { return if_data && freeOpeningsLeft() > 0; }
    /// And there is a box to open now.
    bool freeBoxWaits() const;
    /// 0 for a free one, nothing when no opening is left.
    std::optional<int> openBoxCost() const;

    // ---- Texts

    /// Empty for what is no faction.
    static std::string getInfNameData(int64_t faction);
    static std::string getInfBuffStr(int faction, bool withValue = false);
    std::string getTodayBuffStr() const;
    /// Makes `logData` of the events, the oldest first. False when they are those known already.
    bool setLog(std::vector<WarEvent> events);

private:
    std::vector<WarEvent> log_;
};

}  // namespace game
