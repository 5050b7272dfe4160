#pragma once

#include <cstdint>

namespace server {

class Role;

/// Something that a player has done, and that tasks, achievements and activities count (see
/// `OnDeed`). Each thing is reported once, by one kind, whoever may be counting it.
struct Deed {
    /// Beside each kind: what `target` and `value` are, if anything; then in quotes the targets of
    /// Task and Achievement that it serves, and after # the goals of Format. `count` is how many
    /// times, steps or pieces.
    enum Kind {
        // Reported by the server's own rules.
        LOGIN_DAY,     ///< value: days so far. #41
        GAINED,        ///< target: item, equipment or card. "item"
        SPENT,         ///< target: the same. #31 #33
        LEADER_LEVEL,  ///< value: the level reached. "rolelevel" #2
        PET_JOINED,    ///< target: pet. "acpetnum" #27 #38
        POWER,         ///< value: the power of the campaign's team. #1

        // Growth. target: the hero's character, or the equipment's row; value: the level, star or
        // step reached.
        LEADER_JOB,
        LEADER_STAR,    ///< "star" #37
        LEADER_EVOLVE,  ///< "jobevolvecount" #24 #25
        LEADER_TALENT,  ///< "countroletalentlevel"
        PET_LEVEL,      ///< "countpetlevel" "petlevel" #28 #29
        PET_STAR,       ///< "countpetstar" #38
        PET_EVOLVE,     ///< "countpetjobevolve" #26 #27
        PET_TALENT,     ///< "countpettalentlevel"
        SKILL_LEVEL,    ///< "countskilllevel" #36
        EQUIP_LEVEL,    ///< "countequiplevel" #5 #7
        EQUIP_STAR,     ///< "countequipgrow" "refinedweapon" #6 #8

        // Fights, swept ones too.
        STAGE_WON,        ///< target: stage; value: stars. "stage" "stagestar" "acstagenum" #3 #4
        RUIN_WON,         ///< target: the ruin's stage; value: stars. "stage" "acrelic" #34 #35
        MONSTER_SLAIN,    ///< target: monster. "monster"
        ARENA_FIGHT,      ///< value: the rank after it. "pvpcount" "pvprank" #9 #10
        TOWER_FLOOR,      ///< value: the floor cleared. "actower" #39
        DEVIL_TRIAL,      ///< value: damage. "acownboss" #13 #14
        GROUP_BATTLE,     ///< "acteamboss"
        WORLD_BOSS,       ///< value: damage. #11 #12
        WORLD_BOSS_RANK,  ///< value: the rank when the boss has gone. "worldbossrank"
        CAT_FIGHT,        ///< target: BattleType; value: damage. #15 #16 #18 #19 #21 #22 #46
        CAT_BEATEN,       ///< target: BattleType; value: difficulty. #17 #20 #23
        GUILD_STAGE,      ///< target: stage. "ghpve"

        // Everything else.
        STORY_EVENT,     ///< target: the event that is over. "event"
        ACHIEVEMENT,     ///< target: the one completed. "achievement"
        GOAL,            ///< target: the activity whose goal was reached. #32 #47
        SUMMON,          ///< count: draws. #40
        RECHARGE,        ///< target: product; count: its diamonds. #30 #44 #45
        COINS_BOUGHT,    ///< #42
        STAMINA_BOUGHT,  ///< #43
        CHAT,            ///< "actalk"
        SHARE,           ///< "acshare"
    };

    Kind kind;
    int64_t target = 0;
    int64_t count = 1;
    int64_t value = 0;
};

/// To be called once the role has been changed; the hooks run at once. Made-up players' deeds
/// count for nothing.
///
///     report(role, {Deed::PET_LEVEL, pet.id(), levels, pet.level()});
void report(Role& role, const Deed& deed);

}  // namespace server
