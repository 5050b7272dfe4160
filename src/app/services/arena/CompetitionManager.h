#pragma once

#include <optional>

#include "app/config/arena/CompetitionRules.h"
#include "app/events/EventManager.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/arena/CompetitionTeam.h"
#include "app/model/parse/Messages.h"

namespace pb {
class LoginResp;
class TeamFightGetResp;
class TeamFightInfo;
class TeamFightMember;
class TeamFightNotify;
class TeamFightRecord;
class TeamFightRole;
class TeamFightSeason;
class TeamFightSeasonOver;
class TeamFightState;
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
        std::vector<int64_t> accet;  ///< unused: teams that have invited the player
        int postion = 0;             ///< unused
        ServerTime next_clear_time;  ///< unused
    };
    /// The own team in the running season.
    struct Season : CompetitionTeam {
        std::vector<CompetitionTeam> target;
        std::optional<int> my_fight_times;  ///< challenges left; absent outside a season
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
        ServerTime next_open_time;
    };
    struct RedPoint {
        int is_fight_times_reward = 0;
        int is_top_paiwei_reward = 0;
        int is_new_applicant = 0;
        std::string teamfight_id;  ///< as the login has told it
        std::optional<bool> is_apply;
    };

    bool is_close = false;
    ServerTime begin_time, over_time, end_time;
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
    /// Asks for the state, and opens nothing.
    void getInfo();
    void reset();

    // ---- Membership and red points

    /// Empty without a team.
    const std::string& getTeamID() const;
    bool checkHasInTeam() const { return over || !getTeamID().empty(); }
    /// The player's level is high enough.
    static bool isUnlocked();
    /// An applicant, a reward or an invitation waits, and the competition isn't closed.
    bool checkHasRedPoint() const;
    /// Forgets the team that the login has named.
    void clearTeamID() { redpoint.teamfight_id.clear(); }
    /// Invitations wait; nothing to a player who has a team.
    void setApplyRedPoint(bool waiting);

    // ---- Rules. Where the state that one needs is missing, it has called `notifyError`.

    enum class JobCheck { FREE, TAKEN, NO_STATE = 99 };
    enum class EntryCheck { OPEN, TOO_FEW, NOT_BEGUN, TOO_EARLY, NO_STATE = 99 };
    enum class ChallengeCheck { OPEN, NONE_LEFT, OVER, NO_STATE = 99 };

    bool checkIsLeader() const;
    /// Whether a member has the job of that character.
    JobCheck checkIsMemberJob(int64_t character) const;
    /// The team is full.
    bool checkIsNumber() const;
    /// The player has applied to as many teams as he may.
    bool checkTeamApply() const;
    EntryCheck checkEnterSeason() const;
    ChallengeCheck checkEnterChallenge() const;
    /// Tells the player, and closes the screens of the team and the season.
    static void notifyError();

    static std::string getLevelName(int tier);
    /// The points at which a team reaches the tier; nothing where points don't decide.
    static std::optional<int> getLevelScore(int tier);
    FightPoints getFightScore(int opponentTier) const;
    int getTeamAlreadyFight() const;

    /// How far the rewards of one kind are earned and taken.
    struct Claims {
        int reached = 0, claimed = 0;
        bool open() const { return claimed < reached; }
    };
    Claims checkHasPwReward() const;
    Claims checkHasTimesReward() const;

    // ---- Replies

    void parseBaseInfo(const pb::TeamFightGetResp& resp);
    /// The `own` team becomes `team`, and its formation the competition's.
    CompetitionTeam parseTeamInfo(const pb::TeamFightInfo& block, bool own);
    static CompetitionMember parseFightRole(const pb::TeamFightMember& block);
    void parseInfo(const pb::TeamFightRole& block);
    void parseSeasonInfo(const pb::TeamFightSeason& block);
    /// An empty list changes nothing.
    void parseSeasonTargetInfo(const Messages<pb::TeamFightInfo>& blocks);
    void parseSeasonOverInfo(const pb::TeamFightSeasonOver& block);
    CompetitionFightRecord parseFightRecord(const pb::TeamFightRecord& block);
    /// Other teams than the player's.
    std::vector<CompetitionTeam> parseTeams(const Messages<pb::TeamFightInfo>& blocks);
    /// The own team and the player's standing, as far as a reply has them.
    template <class Response>
    void parseOwn(const Response& resp) {
        if constexpr (requires { resp.teamfight_info(); })
            if (resp.has_teamfight_info()) parseTeamInfo(resp.teamfight_info(), true);
        if constexpr (requires { resp.teamfight_data(); })
            if (resp.has_teamfight_data()) parseInfo(resp.teamfight_data());
    }

private:
    /// Tells a player whose level is too low.
    static bool checkLevel();
    /// Of the four between which the state decides.
    ScreenName fittingScreen() const;
    /// The own team's in the running season, as far as the player has seen it since the login.
    std::optional<int> heldTier() const;
    void login(const pb::LoginResp& resp);
    void parseRedPointInfo(const pb::TeamFightState& state);
    /// The push "competition.notify".
    void receive(const pb::TeamFightNotify& notify);
    void loseTeam(const Event<>& how);

    ListenerSet listeners_;
};

}  // namespace game
