#pragma once

#include <array>

#include "app/config/FunctionIds.h"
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
    double dir;  ///< degrees
    int64_t moduleId;
    ScreenName ui;
    int64_t title, des;
    engine::Vec2 light;      ///< on the layer of the buildings
    std::string_view guide;  ///< what tutorials call its building
};

/// Code counts them from 0; nodes, pictures and tutorials from 1.
inline constexpr std::array<Station, 6> STATIONS{{
    {105.5, MODULE_ID::pve_2_tower, tower::TOWER_ENTRY, 400370, 100003339, {2560, 460}, "tower"},
    {165, MODULE_ID::pve_2_trial, PVE_DEVIL_TRIALS_SELECT, 400371, 100003342, {3660, 292}, "devil"},
    {222,
     MODULE_ID::pve_2_defend,
     groupbattle::GROUP_BATTLE,
     400372,
     100003341,
     {4775, 205},
     "group"},
    {286, MODULE_ID::pve_2_cat, eden::EDEN_GATE, 400373, 100002381, {5990, 270}, "cat"},
    {343, MODULE_ID::pve_2_hunting, hunting::HUNTING, 100008005, 100008006, {261, 353}, ""},
    {404, MODULE_ID::pve_2_boss, PVE_WORLD_BOSS, 400374, 100003338, {1432, 312}, "boss"},
}};

}  // namespace game::challenge
