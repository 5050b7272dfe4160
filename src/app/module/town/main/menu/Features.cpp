/*
 * Holds the table behind the menu's folding buttons and decides what a tap on each does. A record
 * names its layout node, its row and the screen whose unlock it shares; open() runs the record's
 * own function if it has one and otherwise opens that screen. The menu reads the records through
 * features().
 */
#include "app/module/town/main/menu/Features.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/battle/DemoLineup.h"
#include "app/manager/BattleSwitch.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/campaign/Options.h"
#include "app/module/challenge/hub/Options.h"
#include "app/module/goods/bag/Options.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/main/Options.h"
#include "app/module/town/task/Options.h"
#include "app/services/guild/Membership.h"

namespace game::town {

namespace {

void openChallenges() { ixo.game->openScene(challenge::PVE_MENU); }

// Normally the story's trigger opens the campaign. In a simulator build this goes straight into a
// battle instead, on the demo lineup's stage, or on ARENA_STAGE when that is 0.
void openCampaign() {
    if (!build.BATTLE_SIMULATOR) return ixo.trigger->openPVE();
    const int64_t stage = demoLineup().stage;
    ixo.battle->enter({}, BattleType::SIMULATOR, {.stage = stage ? stage : ARENA_STAGE});
}

// The order within a row is the order on screen, so a new record belongs at its distance from the
// hand. Records with a function still need their screen, for the unlock. A null guide, as for the
// guild, means that tutorials have no name for the button.
constexpr Feature FEATURES[] = {
    {"guildNode", Feature::BOTTOM, guild::GUILD, nullptr, openGuild},
    {"achNode", Feature::BOTTOM, hall::HALL},
    {"pvpNode", Feature::BOTTOM, pvp::PVP, "pvp"},
    {"smeltNode", Feature::BOTTOM, smelt::SMELT, "smelt"},
    {"boxesNode", Feature::BOTTOM, summon::SUMMON_EX, "boxes"},
    {"summonNode", Feature::BOTTOM, summon::SUMMON, "summon"},
    {"pve2Node", Feature::BOTTOM, challenge::PVE_MENU, "pve2", openChallenges},
    {"pveNode", Feature::BOTTOM, campaign::PVE, "pve", openCampaign},
    {"taskNode", Feature::RIGHT, task::TASK, "task"},
    {"bagNode", Feature::RIGHT, bag::BAG},
    {"petNode", Feature::RIGHT, pet::PET, "pet"},
    {"characterNode", Feature::RIGHT, character::CHARACTER, "character"},
};

}  // namespace

void Feature::open() const {
    if (way) return way();
    ixo.game->openUI(screen);
}

// The span stays valid for the whole run, as the table is static.
std::span<const Feature> features() { return FEATURES; }

}  // namespace game::town
