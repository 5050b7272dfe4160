#pragma once

#include <map>
#include <set>

#include "app/Play.h"
#include "app/config/story/Event.h"
#include "app/model/Teller.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventListData.h"

/// A game whose story engine does as the test says.
class FakeStory : public Play {
protected:
    using Campsite = game::EventTriggerManager::Campsite;

    FakeStory() : real_(std::exchange(ixo.trigger, &teller)) {
        ON_CALL(teller, getCampsiteEvent).WillByDefault([this](int64_t event) {
            return places.contains(event) ? &places[event] : nullptr;
        });
        ON_CALL(teller, checkTrigger).WillByDefault([this](int64_t event) {
            return !untriggered.contains(event);
        });
    }
    ~FakeStory() override { ixo.trigger = real_; }

    /// A story event is on from now.
    void begin(int64_t event, const Campsite& place = {}) {
        places[event] = place;
        ixo.user->events.syncProcessEvents({{.id = event, .main_id = game::chainOf(event)}});
    }

    testing::NiceMock<Teller> teller;
    std::map<int64_t, Campsite> places;
    std::set<int64_t> untriggered;

private:
    game::EventTriggerManager* real_;
};

/// A screen that is locked like a function, for as long as this lives.
struct GatedScreen {
    GatedScreen(game::ScreenName name, int64_t functionId)
        : row({.name = name,
               .path = name.data(),
               .functionId = functionId,
               .make = game::screen<game::Controller>}) {}
    game::Screens::Substitute row;
};
