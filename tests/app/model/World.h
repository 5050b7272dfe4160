#pragma once

#include <gmock/gmock.h>

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/config/text/Language.h"
#include "app/events/EventManager.h"
#include "app/model/TimeData.h"
#include "app/model/UserInfoCache.h"
#include "tests/app/model/Teller.h"

/// The registry as far as records and rules need it, with a player who has nothing yet.
struct World {
    explicit World(game::Tables::Source source = {}) : tables(std::move(source)) {
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.evt = &events;
        ixo.time = &time;
        ixo.user = &user;
        ixo.trigger = &teller;
        time.set({1'700'000'000});
    }
    ~World() { ixo = {}; }

    game::Tables tables;
    game::Language language{tables};
    game::EventManager events;
    game::TimeData time;
    game::UserInfoCache user;
    testing::NiceMock<Teller> teller;
};
