#pragma once

#include "app/config/heroes/growth/Inherit.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

/// With every pet, the role meets the conditions of all heirlooms that its level allows.
inline void deserveHeirlooms(server::Role& role) {
    role.data().mutable_leader()->set_star(7);
    role.data().mutable_pvp()->set_top_rank(1);
    role.data().mutable_eden_hunt()->set_cur_level(45);
    server::updatePower(role);
}

/// The first heirlooms are awake, with their values at so many percent.
inline auto withHeirlooms(int count, int percent = 50) {
    return [=](server::Role& role) {
        for (int id = 1; id <= count; ++id) {
            pb::Heirloom& heirloom = *role.data().mutable_inherit_list()->add_inherit();
            heirloom.set_id(id);
            for (const int most : server::rowOf<game::InheritRow>(role.tables(), id).Quality)
                heirloom.add_value(most * percent / 100);
        }
        server::updatePower(role);
    };
}
