#pragma once

#include <gmock/gmock.h>

#include <vector>

#include "app/Registry.h"
#include "app/config/Language.h"
#include "app/config/Tables.h"
#include "app/events/EventManager.h"
#include "app/model/Teller.h"
#include "app/model/TimeData.h"
#include "app/model/UserInfoCache.h"

/// A player who has nothing yet, with tables that a test fills as it needs them.
class Player : public testing::Test {
protected:
    Player() {
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.evt = &events;
        ixo.time = &time;
        ixo.user = &user;
        ixo.trigger = &teller;
        time.set({1'700'000'000});
    }
    ~Player() override { ixo = {}; }

    /// Counts how often an event is posted from now on.
    template <class Payload>
    const int& heard(const game::Event<Payload>& event) {
        auto& count = *counts_.emplace_back(std::make_unique<int>(0));
        events.listen(event, [&count] { ++count; });
        return count;
    }

    game::Tables tables;
    game::Language language{tables};
    game::EventManager events;
    game::TimeData time;
    game::UserInfoCache user;
    testing::NiceMock<Teller> teller;

private:
    std::vector<std::unique_ptr<int>> counts_;
};
