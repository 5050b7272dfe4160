#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/model/RoleData.h"
#include "app/model/RoleSnapshot.h"

namespace game {

enum class GuildJob { MEMBER, DEPUTY, MASTER };

struct GuildMember {
    std::string username;  ///< empty: the post is vacant
    std::string nickname;
    int vip = 0;
    int64_t image = 0;
    int level = 0;
    std::vector<int> reincarnat_lev;
    int evolve = 0;
    int status = 0;
    int64_t guid = 0;
    ServerTime last_act;
    int64_t total_contribution = 0;
    int64_t power = 0;
};

struct GuildApplicant {
    std::string username;
    std::string nickname;
    int vip = 0;
    int level = 0;
    std::vector<int> reincarnat_lev;
    LocalTime jointime;
    int64_t image = 0;
    int64_t power = 0;
};

/// A guild, as its members and those who look for one see it.
struct GuildSummary {
    int64_t groupid = 0;
    int icon = 0;
    std::string name;
    int level = 0;
    std::string announcement;
    int64_t power = 0;
    int member = 0;
    int people_max = 0;
    int joins_count = 0;  ///< who want to join
    ServerTime create_time;
    GuildMember master;
    GuildMember deputy;
    std::vector<GuildMember> role_list;  ///< everybody else
    std::vector<GuildApplicant> join_list;
    int64_t lv_exp = 0;
    std::map<std::string, GuildLevel> other_data;  ///< buildings and the like, by their names

    /// Takes somebody out of the list or a post; nothing when there is no such member.
    std::optional<GuildMember> takeOut(const std::string& username);
};

struct GuildLog {
    int logtype = 0;
    std::string opr_username;
    std::string opr_nickname;
    int opr_status = 0;
    std::array<int64_t, 4> int_param{};
    std::array<std::string, 2> str_param;
    ServerTime opr_time;
};

/// The guild's own campaign.
struct GuildCampaign {
    struct Monster {
        int idx = 0;
        int64_t monster_id = 0;
        double cost_hp = 0;  ///< below 0: killed
        double left_sp = 0;
    };
    struct Stage {
        int64_t stage_id = 0;  ///< a row of Stage_gh
        int status = 0;        ///< 1 open, else over
        std::vector<Monster> monsters;
    };
    struct Fortress {
        int64_t fortress_id = 0;
        std::vector<Stage> stage_list;
    };
    /// Who fights in a stage, which is closed to others meanwhile.
    struct Challenge {
        int64_t stage_id = 0;  ///< 0: nobody does
        RoleBaseInfo role;
        LocalTime challenge_time;
        ServerTime expire;
    };

    std::vector<Fortress> fortress_list;
    std::map<int64_t, Challenge> cur_challenge_list;  ///< by stage
};

/// What the campaign has brought in, for the members to ask for.
struct GuildBooty {
    struct Application {
        std::string username;
        std::string nickname;
        ServerTime time;
    };
    struct Cell {
        int64_t id = 0;
        int num = 0;
        std::vector<Application> applyinfo_list;
    };

    std::vector<Cell> booty_list;
    int master_allot_times = 0;
};

/// The guild's artifacts, and to whom they are lent.
struct GuildArtifacts {
    struct Allotment {
        std::string username;
        std::string nickname;
        ServerTime allot_time;
        ServerTime expire;
    };
    struct Cell {
        int64_t guid = 0;
        int64_t id = 0;  ///< a row of Gh_Equip
        int level = 0;
        int pos = 0;
        Allotment allotinfo;
    };

    std::vector<Cell> artifact_list;
    int64_t artifact_val = 0;  ///< points for new levels
};

/// When the guild defends itself, and whom it has attacked.
struct GuildWar {
    struct Defence {
        int64_t groupid = 0;
        std::string groupname;
        int grouplevel = 0;
        LocalTime deftime;
        int attacker_count = 0;
        int max_attacker_count = 0;
        bool is_over = false;
        int total_join_count = 0;
        int64_t artifact_val = 0;
        int64_t total_diamond = 0;
    };

    int today_fight_idx = 0;  ///< 0 for none, like the next
    int next_fight_idx = 0;
    std::vector<Defence> fightHistory;  ///< the latest last
};

struct GuildWelfare {
    int group_fight_flag = 0;  ///< 2: the whole reward waits, 3: a part of it
    int welfare_lv = 0;
};

/// Everything about the player's guild. The player's own part in it is `RoleData::group_data`.
struct GuildData {
    std::optional<GuildSummary> data;
    std::optional<GuildCampaign> pve;
    std::optional<GuildBooty> booty;
    std::optional<GuildArtifacts> artifact;
    std::optional<GuildWar> pvp;
    std::optional<GuildWelfare> welfare;
    std::map<int, std::vector<GuildLog>> logs;  ///< by type, the newest first
    LocalTime nextFightTime;  ///< from when the player may attack again in a territory

    /// Null while the campaign isn't known, or nobody has reached the stage.
    const GuildCampaign::Stage* getStage(int64_t stage) const;

    /// Posts GUILD_CHANGED.
    void sync(GuildSummary guild);
    /// Puts a member in a post, unless the name is empty. Whoever is named as the one before
    /// becomes a plain member again.
    void appoint(GuildJob post, const std::string& username, const std::string& before);
    /// The player is in no guild any more, and its artifacts are gone. Posts GUILD_LEAVE.
    void leaveGuild();

    /// Today's defence is on, counting so many minutes before and after it.
    bool isDefensing(int minutesBefore = 30, int minutesAfter = 0) const;
    /// The guild that is under the player's attack right now, or 0.
    int64_t isAttacking(bool evenIfOver = false) const;

    // News of the campaign, the booty and the artifacts count once those were asked for. Each posts
    // its event.
    void syncStage(const GuildCampaign::Stage& stage, const GuildCampaign::Challenge& challenge);
    void syncGroupBootyCell(const GuildBooty::Cell& cell);
    void syncGroupArtifactCell(const GuildArtifacts::Cell& cell);
};

}  // namespace game
