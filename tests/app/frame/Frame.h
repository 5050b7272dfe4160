#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "app/Registry.h"
#include "app/components/ViewRequests.h"
#include "app/config/Resources.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/TimeData.h"
#include "app/services/CenterServer.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

/// The frame without a game: an empty scene, the layers, and the screens that a test brings.
class Frame : public testing::Test {
protected:
    Frame() {
        engine::director().reset();
        engine::director().fitScreen(1136, 640);
        game::useResources();
        ixo.evt = &events;
        ixo.time = &time;
        ixo.game = &game;
        ixo.centerServer = &centerServer;
        ixo.requests = &requests;
        engine::director().replaceScene(std::make_shared<engine::Node>());
        layers = std::make_unique<game::LayerManager>();
        ixo.layers = layers.get();
    }
    ~Frame() override {
        layers.reset();
        ixo = {};
        engine::director().reset();
        engine::controlRealClock(false);
    }

    void frames(int count = 1) { engine::director().step(count); }

    game::EventManager events;
    game::TimeData time;
    game::CenterServer centerServer;
    game::ViewRequests requests;
    game::GameManager game;
    std::unique_ptr<game::LayerManager> layers;
};

/// Layouts and other files that the game finds while a test runs.
struct GameFiles : TempFolder {
    GameFiles() { engine::files::addRoot(path()); }
    ~GameFiles() { engine::files::removeRoot(path()); }
};
