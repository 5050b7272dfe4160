/*
 * Sets up the tables, language, events, clock and user that game code reaches through ixo. Plain
 * pointers to the members are stored there, so a World has to outlive the code that uses them.
 */
#pragma once

#include "app/Registry.h"
#include "app/config/Language.h"
#include "app/config/Resources.h"
#include "app/config/TableFiles.h"
#include "app/events/EventManager.h"
#include "app/model/TimeData.h"
#include "app/model/UserInfoCache.h"
#include "tests/app/model/Teller.h"

namespace game {

/// A player in the game's own world.
struct World {
    World() {
        useResources();
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.evt = &events;
        ixo.time = &time;
        ixo.user = &user;
        ixo.trigger = &teller;
        time.set({1'700'000'000});
    }
    Tables tables{gameTables()};
    // Built from the tables, so it must stay declared after them.
    Language language{tables};
    EventManager events;
    TimeData time;
    UserInfoCache user;
    testing::NiceMock<Teller> teller;
};

}  // namespace game
