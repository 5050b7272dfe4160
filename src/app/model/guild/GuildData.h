#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/config/guild/GuildOffices.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/config/table/Values.h"
#include "app/model/PlayerBrief.h"
#include "app/model/RoleData.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/battle/Wounds.h"
#include "app/model/guild/GuildTerritory.h"

namespace pb {
class Group;
}

namespace game {

namespace combat {
struct BattleRecord;
}
enum class GuildBuilding;

/// What a master makes of another member.
enum GuildAssignment { NEW_DEPUTY = 1, NEW_MASTER, NO_DEPUTY };

/// Nobody, where a post is vacant.
struct GuildMember : PlayerBrief {
    int status = 0;
    int64_t guid = 0;  ///< unused
    ServerTime last_act;
    int64_t total_contribution = 0;
    int64_t power = 0;
    GuildOffice pos = GuildOffice::MEMBER;  ///< only in what `getMembers` gives
};

struct GuildApplicant : PlayerBrief {
    LocalTime jointime;  ///< unused
    int64_t power = 0;
};

/// A guild, as its members and those who look for one see it.
struct GuildSummary {
    int64_t groupid = 0;
    int icon = 0;
    std::string name;
    int level = 0;
    std::string announcement;
    int64_t power = 0;  ///< unused
    int member = 0;
    int people_max = 0;
    int joins_count = 0;     ///< who want to join
    ServerTime create_time;  ///< unused
    GuildMember master;
    GuildMember deputy;
    std::vector<GuildMember> role_list;     ///< everybody else
    std::vector<GuildApplicant> join_list;  ///< unused
    int64_t lv_exp = 0;
    std::map<std::string, GuildLevel> other_data;  ///< buildings and the like, by their names

    /// Takes somebody out of the list or a post; nothing when there is no such member.
    std::optional<GuildMember> takeOut(const std::string& username);
};

/// The `logtype` of a lent artifact; any other is a row of ghbuilding.
constexpr int ARTIFACT_LENT_LOG = 1000;

struct GuildLog {
    int logtype = 0;
    std::string opr_username;  ///< unused
    std::string opr_nickname;
    int opr_status = 0;
    std::array<int64_t, 4> int_param{};
    std::array<std::string, 2> str_param;
    ServerTime opr_time;
};

/// A stage smoulders when it has just fallen, and later flies the guild's flag.
enum GuildStageStatus : int { STAGE_HELD, STAGE_IN_PROGRESS, STAGE_SMOULDERING };

/// The guild's own campaign.
struct GuildCampaign {
    struct Stage {
        int64_t stage_id = 0;  ///< a row of Stage_gh
        GuildStageStatus status = {};
        std::vector<Wounds> monsters;
    };
    struct Fortress {
        int64_t fortress_id = 0;
        std::vector<Stage> stage_list;
    };
    /// Who fights in a stage, which is closed to others meanwhile.
    struct Challenge {
        int64_t stage_id = 0;  ///< 0: nobody does
        RoleBaseInfo role;
        LocalTime challenge_time;  ///< unused
        ServerTime expire;
    };

    std::vector<Fortress> fortress_list;
    std::map<int64_t, Challenge> cur_challenge_list;  ///< by stage
    /// The full life by stage and monster, for `getStageProcess`, which works each out once.
    mutable std::map<std::pair<int64_t, int64_t>, double> lives = {};
};

/// What the campaign has brought in, for the members to ask for.
struct GuildBooty {
    struct Application : PlayerBrief {
        ServerTime time;
        int64_t power = 0;  ///< like his looks only in what `getBootyQueue` gives
    };
    struct Cell {
        int64_t id = 0;
        int num = 0;
        std::vector<Application> applyinfo_list;
    };

    struct Queue {
        std::vector<Application> list;  ///< the earliest first
        int position = 0;               ///< the player's, from 1; 0 for none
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

    /// A cell with what the tables say about it.
    struct View : Cell {
        const Gh_EquipRow* config = nullptr;  ///< null for an unknown id
        int star = 0;                         ///< unused
        int base = 0;                         ///< unused: the level at which it got this star
    };
    /// The slots stand on one tab, known by its title.
    static constexpr TextName TAB = "guild.artifacts_tab";
    static constexpr int SLOTS = 3;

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

/// A fight in which the player was attacked in a territory.
struct GuildWarRecord {
    std::shared_ptr<const combat::BattleRecord> rcd;
    PlayerBrief attacker;  ///< name, picture and quality only
    ServerTime battle_time;
    int64_t self_battle_contribution = 0;
    int64_t enemy_battle_contribution = 0;
    int self_series_kill_times = 0;
    int atker_series_kill_times = 0;
};

/// Everything about the player's guild. The player's own part in it is `RoleData::group_data`;
/// the campaign's progress is in GuildCampaignProgress.h, what happens in a territory in
/// services/guild/TerritoryWar.h.
///
/// A `fetch…` calls back at once with the record that is held, unless there is none or it is
/// forced to ask. After a refusal it doesn't call back.
struct GuildData {
    template <class Record>
    using Fetched = std::function<void(const Record&)>;

    std::optional<GuildSummary> data;
    std::optional<GuildCampaign> pve;
    std::optional<GuildBooty> booty;
    std::optional<GuildArtifacts> artifact;
    std::optional<GuildWar> pvp;
    std::optional<GuildWelfare> welfare;

    // ---- The guild and its members. Each change posts GUILD_CHANGED.

    bool inGuild() const;
    /// Takes the place of the summary; campaign and war schedule are to be fetched anew.
    void sync(std::optional<GuildSummary> guild);
    /// Takes over only the fields that were sent.
    void syncPart(const pb::Group& part);
    void syncName(const std::string& name);
    void setAnouncement(const std::string& text);

    /// Master, deputy, the player, then the others by their contribution.
    std::vector<GuildMember> getMembers() const;
    const GuildMember* getRole(const std::string& username) const;
    /// The player's own.
    GuildOffice getGuildPos() const;
    /// Puts a member in a post, unless the name is empty. Whoever is named as the one before
    /// becomes a plain member again. Posts nothing, like the next.
    void appoint(GuildOffice post, const std::string& username, const std::string& before);
    /// The player is in no guild any more: its artifacts are gone, and all that was fetched of it
    /// but the summary. For his own leaving, before `group_data` is replaced; see `leaveGuild`.
    void dropMembership();

    // ---- Attributes, by the names in config/guild/GuildBuildingRules.h

    /// With its default level while nobody has raised it.
    GuildLevel getAttriByName(const std::string& name) const;
    /// What it does at its present level; empty when that has no row.
    std::vector<double> getAttriParamsByName(const std::string& name) const;
    /// Posts GUILD_ATTRI_CHANGED, unless the name is held nowhere.
    void syncAttri(const std::string& name, GuildLevel value);
    /// The looks of a building, 1 to 5: see `imgForCertainLv`.
    int imgForAttri(GuildBuilding building) const;

    // ---- The log. A callback gets all that is held of the type.

    enum LogType { SYSTEM_LOG, ARTIFACT_LOG };
    static constexpr size_t LOG_BATCH_COUNT = 20;
    struct Logs {
        std::vector<GuildLog> list;  ///< the newest first
        bool full = false;           ///< there are no older ones
    };
    std::map<LogType, Logs> logs;

    void fetchNewerLogs(Fetched<std::vector<GuildLog>> done, LogType type = SYSTEM_LOG);
    /// Does nothing before the first entries are there, or after the last.
    void fetchOlderLogs(Fetched<std::vector<GuildLog>> done, LogType type = SYSTEM_LOG);
    void cleanLogCache(std::optional<LogType> type = {});

    // ---- Campaign, booty and artifacts. News of a stage or a cell counts once the whole was
    // fetched, and posts its event.

    void fetchPveData(Fetched<GuildCampaign> done, bool force = false);
    const GuildCampaign::Fortress* getFortress(int64_t fortress) const;  ///< unused
    /// Null while the campaign isn't known, or nobody has reached the stage.
    const GuildCampaign::Stage* getStage(int64_t stage) const;
    const GuildCampaign::Challenge* getStageInBattle(int64_t stage) const;
    void syncStage(const GuildCampaign::Stage& stage, const GuildCampaign::Challenge& challenge);

    void fetchBootyData(Fetched<GuildBooty> done, bool force = false);
    int getBootyCount(int64_t item) const;
    /// The item that the player has applied for, or 0. With an item, only that one is looked at.
    int64_t isApplying(int64_t item = 0) const;
    GuildBooty::Queue getBootyQueue(int64_t item) const;
    void syncGroupBootyCell(const GuildBooty::Cell& cell);

    void fetchArtifactData(Fetched<GuildArtifacts> done, bool force = false);
    void syncArtifact(GuildArtifacts artifacts);
    void syncGroupArtifactCell(const GuildArtifacts::Cell& cell);
    const GuildArtifacts::Cell* getArtifactByGuid(int64_t guid) const;
    /// Slots count from 1.
    const GuildArtifacts::Cell* getArtifact(int slot) const;
    /// The row of Gh_Equip that belongs into a slot; 0 when there is no such slot.
    static int64_t getArtifactId(int slot, TextName tab = GuildArtifacts::TAB);
    /// Of an empty slot: what it would hold, at level 0 and without a guid.
    GuildArtifacts::View getArtifactData(int slot, TextName tab = GuildArtifacts::TAB) const;
    static GuildArtifacts::View getArtifactDataByArtifactCell(const GuildArtifacts::Cell& cell);
    /// The avatar that the next level brings, or 0 when the looks stay.
    int64_t isArtifactNextLevelUpgrade(int slot, TextName tab = GuildArtifacts::TAB) const;
    /// Artifact points for a slot's next level, with the guild's discount.
    int getArtifactGrowCost(int slot) const;

    // ---- The war. Its times and shares are the GH_ constants of Const.

    /// Null outside of one. Its screen shares the object that pushes change.
    std::shared_ptr<GuildTerritory> territory;
    LocalTime nextFightTime;               ///< from when the player may attack again
    std::vector<GuildWarRecord> rcdcache;  ///< since the login, the oldest first
    bool DEBUG_FIGHT = false;              ///< for developers: a war never ends

    void fetchFightInfo(bool force, Fetched<GuildWar> done);
    /// Today's defence is on, counting so many minutes before and after it.
    bool isDefensing(int minutesBefore = MUSTERING_MINUTES, int minutesAfter = 0) const;
    /// The guild that is under the player's attack right now, or 0.
    int64_t isAttacking(bool evenIfOver = false) const;
    bool alreadyAttack(int64_t guild) const;
    /// It is one of the times at which guilds defend themselves.
    static bool guildPvpIsOpen();  ///< unused
    /// The player is in a territory whose time hasn't run out.
    bool isFighting() const;

    /// Always asks. Posts GUILD_WELFARE_REWARD_CHANGED.
    void fetchWelfare(Fetched<GuildWelfare> done);

    static bool isFormationSet();
    /// A war has ended today since the player last saved the team for it.
    static bool isGuildPvpFormationDirty();
    static bool isGuildPvpRequiredSetFormation() {
        return !isFormationSet() || isGuildPvpFormationDirty();
    }
};

}  // namespace game
