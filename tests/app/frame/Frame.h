#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "app/Registry.h"
#include "app/Sandbox.h"
#include "app/config/Resources.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/requests/ViewRequests.h"
#include "app/model/TimeData.h"
#include "app/services/login/CenterServer.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

/// The frame without a game: an empty scene, the layers, and the screens that a test brings.
class Frame : public testing::Test, protected Sandbox {
protected:
    Frame();
    ~Frame() override;

    game::EventManager events;
    game::TimeData time;
    game::CenterServer centerServer;
    game::ViewRequests requests;
    game::GameManager game;
    std::unique_ptr<game::LayerManager> layers;

private:
    /// What the frame asks before it opens a screen, over empty tables and records.
    struct Rules;
    std::unique_ptr<Rules> rules_;
};

/// Layouts and other files that the game finds while a test runs.
struct GameFiles : TempFolder {
    GameFiles() { engine::files::addRoot(path()); }
    ~GameFiles() { engine::files::removeRoot(path()); }
};
