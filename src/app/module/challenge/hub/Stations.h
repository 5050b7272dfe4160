/*
 * Holds in one table what differs between the hub's stations, from the angle to the screen that is
 * loaded. A station is known elsewhere by its index here, which also selects its button, its light
 * picture and its guide status, so a change of order has to be made in those too.
 */
#pragma once

#include <array>

#include "app/config/FunctionIds.h"
#include "app/config/table/Values.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/challenge/worldboss/Options.h"
#include "engine/base/Geometry.h"

namespace game::challenge {

/// One mode's place on the hub's dial.
struct Station {
    // Has to lie from 75 up to 435, as the hub subtracts angles without wrapping. With 44 instead
    // of 404, the dial could never come close enough to its target to rest.
    double dir;  ///< degrees
    int64_t moduleId;
    ScreenName ui;
    TextName title, des;
    engine::Vec2 light;      ///< on the layer of the buildings
    std::string_view guide;  ///< what tutorials call its building
};

/// Code counts them from 0; nodes, pictures and tutorials from 1.
inline constexpr std::array<Station, 6> STATIONS{{
    {105.5,
     MODULE_ID::pve_2_tower,
     tower::TOWER_ENTRY,
     "challenge.tower_title",
     "challenge.tower_note",
     {2560, 460},
     "tower"},
    {165,
     MODULE_ID::pve_2_trial,
     PVE_DEVIL_TRIALS_SELECT,
     "challenge.trials_title",
     "challenge.trials_note",
     {3660, 292},
     "devil"},
    {222,
     MODULE_ID::pve_2_defend,
     groupbattle::GROUP_BATTLE,
     "challenge.city_defence_title",
     "challenge.city_defence_note",
     {4775, 205},
     "group"},
    {286,
     MODULE_ID::pve_2_cat,
     eden::EDEN_GATE,
     "challenge.cat_island_title",
     "challenge.cat_island_note",
     {5990, 270},
     "cat"},
    {343,
     MODULE_ID::pve_2_hunting,
     hunting::HUNTING,
     "challenge.hunting_title",
     "challenge.hunting_note",
     {261, 353},
     ""},
    {404,
     MODULE_ID::pve_2_boss,
     PVE_WORLD_BOSS,
     "challenge.world_boss_title",
     "challenge.world_boss_note",
     {1432, 312},
     "boss"},
}};

}  // namespace game::challenge
