#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/config/heroes/growth/Stamina.h"
#include "app/config/town/Camp.h"
#include "app/model/TimeData.h"
#include "app/model/heroes/AttrBonus.h"
#include "app/model/heroes/InheritList.h"

namespace game {

struct Gh_EquipRow;

/// Stamina. It comes back by itself, up to its limit.
struct PhyPower {
    int limit = 60;
    int val = 60;
    int max_buy_times = 0;
    int cur_buy_times = 0;
    LocalTime buy_reset_time;  ///< when the purchases begin anew; 0 until the server says
    LocalTime last_recover_time;
    LocalTime next_free_time;     ///< of the free gift
    LocalTime next_recover_time;  ///< of the next point
    int left_recover_power = 0;   ///< points up to the limit
    int left_recover_time = STAMINA_STEP;
    int left_all_time = 0;
};

/// Coins for diamonds.
struct OrunTouch {
    int cur_times = 0;
    int max_times = 0;
    ServerTime reset_time;       ///< like `buy_reset_time`
    int64_t next_orun = 0;       ///< coins that the next purchase gives
    std::vector<int> last_crit;  ///< multipliers of the last purchases
};

/// An artifact of the guild that is lent to the player.
struct GuildArtifact {
    int64_t guid = 0;
    int64_t id = 0;  ///< a row of Gh_Equip
    int level = 0;
    int64_t equiped_charid = 0;  ///< who wears it; 0 or less: nobody
    bool is_check = false;       ///< the player hasn't seen it yet
    ServerTime allot_time;       ///< unused
    ServerTime expire;

    bool expired() const;
};
struct GuildArtifactView {
    GuildArtifact artifact;
    const Gh_EquipRow* config = nullptr;
    int star = 0;
    int base = 0;  ///< unused: the level at which it got this star
};

/// A level of the guild, its buildings or a member's training, and the experience towards the next.
struct GuildLevel {
    int level = 0;
    int64_t exp = 0;
};

/// The player as a member of a guild.
struct RoleGuild {
    struct Attacked {
        int64_t groupid = 0;   ///< unused
        LocalTime begin_time;  ///< unused
    };

    int64_t groupid = 0;  ///< 0: in no guild
    std::string name;
    int icon = 0;                         ///< unused
    int status = 0;                       ///< unused
    ServerTime anti_time;                 ///< the player may join none before
    std::set<int64_t> joingroupids;       ///< guilds that were asked
    ServerTime next_clear_joinlist_time;  ///< unused

    int contribute_times = 0;
    int contribute_times_max = 0;
    int64_t contribution = 0;
    int buy_contribution_times = 0;      ///< unused
    int buy_contribution_times_max = 0;  ///< unused
    ServerTime last_operate_time;        ///< unused

    int pve_challenge_times = 0;
    int max_pve_challenge_times = 0;
    int pve_reset_challenge_times = 0;
    int max_pve_reset_challenge_times = 0;

    int gf_challenge_times = 0;
    int max_gf_challenge_times = 0;
    bool today_gf_welfare_got = false;
    std::vector<Attacked> gf_groupid_list;  ///< unused
    ServerTime last_gf_time;                ///< unused

    std::vector<GuildArtifact> artifact_list;

    GuildLevel jianshi_ug;       ///< the player's training as a warrior …
    GuildLevel mofashi_ug;       ///< … mage …
    GuildLevel daozei_ug;        ///< … thief …
    GuildLevel fushi_ug;         ///< … minister …
    GuildLevel gongjianshou_ug;  ///< … and archer

    const GuildArtifact* getArtifact(int64_t guid) const;
    /// An artifact with what the tables say about it.
    std::optional<GuildArtifactView> getArtifactData(int64_t guid) const;
};

/// What the server counts about an account.
struct ExtInfo {
    ServerTime create_stamp;
    ServerTime last_login_stamp;  ///< unused
    std::string last_ip;          ///< unused
    int login_times = 0;          ///< 1 on the first login
    int login_days = 0;
    int cont_login_days = 0;
    ServerTime fp_time;      ///< unused: of the first payment, like the next two
    int64_t fp_amount = 0;   ///< unused
    std::string fp_channel;  ///< unused
    int64_t totalrmb = 0;    ///< unused
    int64_t max_pve_power = 0;
};

/// The player: names, currencies, VIP, stamina, and what belongs to no single hero.
class RoleData {
public:
    // Changed by `up`, which tells everybody.
    std::string nickname;
    int64_t zcoin = 0;
    int64_t diamond = 0;
    int vip_level = 0;
    int64_t vip_score = 0;

    std::string username;               ///< the same as that of the account
    std::string showname;               ///< shown for the account
    int64_t rid = 0;                    ///< portrait
    int64_t next_mail_guid = 0;         ///< unused
    std::vector<int> vip_reward_flags;  ///< rewards taken
    std::vector<int> vip_gift_flags;
    int64_t vip_exp_day = 0;  ///< day of the last daily reward, 0 for never
    int64_t talent_val = 0;
    int64_t pet_exp_pool = 0;
    int newcard_flag = 0;  ///< unused
    PhyPower phypower;
    OrunTouch orun;
    RoleGuild group_data;
    ExtInfo ext_info;
    TeamAttrBonus attr_bonus;
    InheritList inherit_list;
    int64_t campsite = FIRST_CAMPSITE;  ///< where in the world the player's town is: a row of Camp
    bool ruinsOpen = true;              ///< the campaign map shows the way to the ruins

    struct Changes {
        std::optional<std::string> nickname;
        std::optional<int64_t> zcoin;
        std::optional<int64_t> diamond;
        std::optional<int> vip_level;
        std::optional<int64_t> vip_score;
    };
    /// Takes over what is given, then posts UPDATE_NICKNAME, UPDATE_MONEY and UPDATE_VIP, each
    /// once, where something of theirs was among it:
    ///
    ///     ixo.user->role.up({.zcoin = 500, .diamond = 20});
    void up(const Changes& changes);

    /// Posts UPDATE_PHY_POWER; screens wait for the delay before they show the change. To change
    /// one field, change a copy of `phypower`.
    void upPhypower(const PhyPower& power, double delay = 0);

    /// Posts GUILD_DATA_CHANGED. What a reply leaves out is taken from the present `group_data`
    /// before.
    RoleGuild& syncGroupData(RoleGuild guild);
    /// An artifact was lent to the player, or has changed.
    void syncGroupArtifactInfo(const GuildArtifact& artifact);
    /// The first artifact that the player hasn't seen yet ("GuildArtifactReceive" shows it).
    const GuildArtifact* checkNewArtifact() const;
    bool hasArtifact() const;
    bool hasUnequipArtifact() const;
};

}  // namespace game
