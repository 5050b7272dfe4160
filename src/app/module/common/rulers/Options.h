/*
 * Names the rule pop-ups and ties each to the type of options it takes. Most take none; the others
 * share a few small structs, for a guild's level, a boss stage, a kind of rules or an activity.
 * The constants are inline, so all sources that include them share one object apiece.
 */
#pragma once

#include "app/extension/mvc/Screen.h"
#include "app/model/activity/ActivityListData.h"

/// The pop-ups behind the help buttons. What each shows stands in Rulers.cpp.
namespace game::common {

// Those down to PET_REBIRTH_RULER carry no options type; one that comes to need a value from its
// opener takes a struct, like those further below.
inline constexpr Screen<> FIGHT_COMP_RULER{"FightCompRuler"};
inline constexpr Screen<> MAIN_COMP_RULER{"MainCompRuler"};
inline constexpr Screen<> TL_COMP_RULER{"TLCompRuler"};
inline constexpr Screen<> CONGRESS_HALL_RULER{"CongressHallRuler"};
inline constexpr Screen<> DEVIL_TRIALS_RULER{"DevilTrialsRuler"};
inline constexpr Screen<> EDEN_COIN_RULER{"EdenCoinRuler"};
inline constexpr Screen<> EDEN_EXP_RULER{"EdenExpRuler"};
inline constexpr Screen<> EDEN_RUN_RULER{"EdenRunRuler"};
inline constexpr Screen<> EDEN_DIAMOND_RULER{"EdenDiamondRuler"};
inline constexpr Screen<> EDEN_LIB_FIGHT_RULER{"EdenLibFightRuler"};
inline constexpr Screen<> EQUIP_CARD_RULER{"EquipCardRuler"};
inline constexpr Screen<> EQUIP_SUIT_RULER{"EquipSuitRuler"};
inline constexpr Screen<> GROUP_BATTLE_RULER{"GroupBattleRuler"};
inline constexpr Screen<> GUILD_ARTIFACT_RULER{"GuildArtifactRuler"};
inline constexpr Screen<> GUILD_BOOTY_RULER{"GuildBootyRuler"};
inline constexpr Screen<> GUILD_PVE_RULER{"GuildPveRuler"};
inline constexpr Screen<> GUILD_PVP_RULER{"GuildPvpRuler"};
inline constexpr Screen<> HUNTING_RULER{"HuntingRuler"};
inline constexpr Screen<> INHERIT_RULER{"InheritRuler"};
inline constexpr Screen<> MARRIAGE_RULER{"MarriageRuler"};
inline constexpr Screen<> ODIN_RULER{"OdinRuler"};
inline constexpr Screen<> ON_HOOK_RULER{"OnHookRuler"};
inline constexpr Screen<> PVP_CUP_RANK_RULER{"PvpCupRankRuler"};
inline constexpr Screen<> PVP_RANK_RULER{"PvpRankRuler"};
inline constexpr Screen<> SMELT_RULER{"SmeltRuler"};
inline constexpr Screen<> TALENT_RULER{"TalentRuler"};
inline constexpr Screen<> TOWER_RULER{"TowerRuler"};
inline constexpr Screen<> FORGE_RULER{"ForgeRuler"};
inline constexpr Screen<> PET_REBIRTH_RULER{"PetRebirthRuler"};

// Shared by both guild pop-ups below, so a change of the default reaches both.
struct GuildRulerOptions {
    int level = 3;  ///< of the guild
};
inline constexpr Screen<GuildRulerOptions> GUILD_PVP_REWARD_RULER{"GuildPvpRewardRuler"};
inline constexpr Screen<GuildRulerOptions> GUILD_WELFARE_RULER{"GuildWelfareRuler"};

// An opener who names no stage gets 0. The stage matters for rewards: worldBossRewards keeps just
// the rows whose Stage_ID equals the one it is given.
struct BossRulerOptions {
    int64_t stage = 0;
};
inline constexpr Screen<BossRulerOptions> MARRIAGE_BOSS_RULER{"MarriageBossRuler"};
inline constexpr Screen<BossRulerOptions> WORLD_BOSS_RANK_RULER{"WorldBossRankRuler"};

// The values count on from 1, so BOXES is 6 and 0 names no rules; an entry put in the middle would
// renumber those after it.
enum class InfRules { WAR = 1, FIELD_MINES, WORLD_MINES, WORLD_LOG, FACTION, BOXES };
struct InfRulerOptions {
    InfRules type = InfRules::WAR;
};
inline constexpr Screen<InfRulerOptions> INF_RULER{"InfRuler"};

// Unlike the options above, it writes no default of its own, so the opener should fill in the
// activity.
struct ActivityRulerOptions {
    Activity activity;
};
inline constexpr Screen<ActivityRulerOptions> PAY_RANK_RULER{"PayRankRuler"};
inline constexpr Screen<ActivityRulerOptions> POWER_RANK_RULER{"PowerRankRuler"};
inline constexpr Screen<ActivityRulerOptions> SCORE_RANK_RULER{"ScoreRankRuler"};
inline constexpr Screen<ActivityRulerOptions> TIBBO_SHOP_RULER{"TibboShopRuler"};

}  // namespace game::common
