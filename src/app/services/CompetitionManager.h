#pragma once

#include <optional>

#include "app/events/EventManager.h"
#include "app/model/CompetitionTeam.h"

namespace pb {
class LoginResp;
class TeamFightGetResp;
class TeamFightInfo;
class TeamFightMember;
class TeamFightRole;
class TeamFightSeason;
class TeamFightSeasonOver;
}  // namespace pb

namespace game {

/// The player's standing in the three-player competition (`ixo.competition`), and the way to the
/// screen that fits it.
class CompetitionManager {
public:
    CompetitionManager();

    struct Personal {
        std::string id;  ///< of the own team; empty without one
        std::vector<int64_t> apply;
        std::vector<int64_t> accet;  ///< teams that have invited the player
        int postion = 0;
        int64_t next_clear_time = 0;
    };
    /// The own team in the running season.
    struct Season : CompetitionTeam {
        std::vector<CompetitionTeam> target;
        int my_fight_times = 0;
        int max_my_fight_times = 0;
        int team_fight_times = 0;
        int max_team_fight_times = 0;
        int got_fight_times_reward_idx = 0;
        int got_top_paiwei_reward_idx = 0;
    };
    /// How the last season ended.
    struct Over {
        std::vector<CompetitionTeam> members;  ///< the best teams
        int myrank = 0;
        int mypaiwei = 0;
        int64_t next_open_time = 0;
    };
    struct RedPoint {
        int is_fight_times_reward = 0;
        int is_top_paiwei_reward = 0;
        int is_new_applicant = 0;
        std::string teamfight_id;  ///< as the login has told it
        std::optional<bool> is_apply;
    };

    bool is_close = false;
    int64_t begin_time = 0, over_time = 0, end_time = 0;
    int64_t season_id = 0;
    CompetitionTeam team;
    Personal personal;
    Season season;
    std::optional<Over> over;
    RedPoint redpoint;

    /// Asks for the state, and opens the screen for it.
    void enter();
    /// From a link in the chat: the list of teams looks this one up, if the player can join any.
    void enterShare(const std::string& searchid);
    void reset();
    /// Empty without a team.
    const std::string& getTeamID() const;
    bool checkHasInTeam() const { return over || !getTeamID().empty(); }
    /// An applicant, a reward or an invitation waits.
    bool checkHasRedPoint() const;

    void parseBaseInfo(const pb::TeamFightGetResp& resp);
    /// A formation in it becomes the competition's, and the `own` team becomes `team`.
    CompetitionTeam parseTeamInfo(const pb::TeamFightInfo& block, bool own);
    static CompetitionMember parseFightRole(const pb::TeamFightMember& block);
    void parseInfo(const pb::TeamFightRole& block);
    void parseSeasonInfo(const pb::TeamFightSeason& block);
    void parseSeasonOverInfo(const pb::TeamFightSeasonOver& block);

private:
    /// Tells a player whose level is too low.
    static bool checkLevel();
    void openScreen(std::optional<int> tierBefore);
    void login(const pb::LoginResp& resp);

    ListenerSet listeners_;
};

}  // namespace game
