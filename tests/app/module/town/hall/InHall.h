#pragma once

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/module/town/hall/Options.h"
#include "engine/scene/Node.h"
#include "server/game/Deeds.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"
#include "server/game/heroes/Heroes.h"

/// The verbs of the hall, for a fixture derived from Play or Shot.
template <class Base>
class InHall : public Base {
protected:
    enum Building { SCENERY = 5, ACHIEVEMENTS = 4, COLLECTION = 7, GATE = 8 };

    static engine::Vec2 middleOf(Building building) {
        const engine::Node& node = Base::node("node_" + std::to_string(building));
        return node.toScreen({node.width() / 2, node.height() / 2});
    }

    /// With every pet; so many of them are in the garden, and the first few have a gift.
    void enterWithGarden(int pets, int withGifts = 0) {
        Base::enterRich([=](server::Role& role) {
            for (int i = 0; i < pets; ++i) {
                auto& pet = *role.data().mutable_bar_info()->add_bar_pets();
                pet.set_pet_id(role.data().pet_list(i).id());
                pet.set_next_reward_time(role.now() + (i < withGifts ? -60 : 3600 + 60 * i));
            }
        });
    }
};
