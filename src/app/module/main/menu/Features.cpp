/*
 * Lists the town menu's features in one constant table and opens them. An entry names its node,
 * its place at the BOTTOM or the RIGHT, and its screen. Feature::open() calls the entry's own way
 * if it has one, and otherwise opens the screen through ixo.game. features() hands out a view of
 * the table, which lives as long as the program.
 */
#include "app/module/main/menu/Features.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/DemoLineup.h"
#include "app/manager/BattleSwitch.h"
#include "app/manager/GameManager.h"
#include "app/model/EventTriggerManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/bag/Options.h"
#include "app/module/challenge/Options.h"
#include "app/module/character/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/hall/Options.h"
#include "app/module/main/Options.h"
#include "app/module/pet/Options.h"
#include "app/module/pve/Options.h"
#include "app/module/pvp/Options.h"
#include "app/module/smelt/Options.h"
#include "app/module/summon/Options.h"
#include "app/module/task2/Options.h"
#include "app/services/guild/Membership.h"

namespace game::town {

namespace {

void openChallenges() { ixo.game->openScene(challenge::PVE_MENU); }

// Without BATTLE_SIMULATOR the event trigger opens the campaign. With it, a battle starts at once
// at the demo lineup's stage, or at ARENA_STAGE when that is 0.
void openCampaign() {
    if (!build.BATTLE_SIMULATOR) return ixo.trigger->openPVE();
    const int64_t stage = demoLineup().stage;
    ixo.battle->enter({}, BattleType::SIMULATOR, {.level = stage ? stage : ARENA_STAGE});
}

constexpr Feature FEATURES[] = {
    {"guildNode", Feature::BOTTOM, guild::GUILD, nullptr, openGuild},
    {"achNode", Feature::BOTTOM, hall::HALL},
    {"pvpNode", Feature::BOTTOM, pvp::PVP, "pvp"},
    {"smeltNode", Feature::BOTTOM, smelt::SMELT, "smelt"},
    {"boxesNode", Feature::BOTTOM, summon::SUMMON_EX, "boxes"},
    {"summonNode", Feature::BOTTOM, summon::SUMMON, "summon"},
    {"pve2Node", Feature::BOTTOM, challenge::PVE_MENU, "pve2", openChallenges},
    {"pveNode", Feature::BOTTOM, pve::PVE, "pve", openCampaign},
    {"taskNode", Feature::RIGHT, task2::TASK, "task"},
    {"bagNode", Feature::RIGHT, bag::BAG},
    {"petNode", Feature::RIGHT, pet::PET, "pet"},
    {"characterNode", Feature::RIGHT, character::CHARACTER, "character"},
};

}  // namespace

// guildNode, pve2Node and pveNode have a way, so the screen in their entry isn't what opens here.
void Feature::open() const {
    if (way) return way();
    ixo.game->openUI(screen);
}

std::span<const Feature> features() { return FEATURES; }

}  // namespace game::town
