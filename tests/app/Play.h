#pragma once

#include <gmock/gmock.h>

#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/TableFiles.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/manager/CenterNotify.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/start/Services.h"
#include "engine/TempFolder.h"
#include "engine/debug/Fingers.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "server/game/GameServer.h"
#include "server/game/World.h"

/// The whole client against the local server, in one process: a test opens screens, taps, lets time
/// pass, and looks at what the server was asked, what the records hold and what the screen shows.
class Play : public testing::Test {
protected:
    Play() {
        engine::director().reset();
        engine::director().fitScreen(1136, 640);
        engine::files::setWritableFolder(own.path());
        game::useResources();
        static const game::Tables all(game::tableFiles(game::resourceFolders()));
        server.tables = all;
        engine::director().replaceScene(std::make_shared<engine::Node>());
        services = std::make_unique<game::Services>();
        // The server hears and answers once a frame.
        polls.perFrame([this] { server.poll(); }, -1);
    }
    ~Play() override {
        services.reset();
        ixo = {};
        engine::director().reset();
        engine::controlRealClock(false);
    }

    void frames(int count = 1) { engine::director().step(count); }
    bool until(const std::function<bool()>& condition, int frames = 1200) {
        return engine::director().stepUntil(condition, frames);
    }

    /// To the server, without the login's screens.
    void connect(const std::string& account = "ann") {
        game::UserData& user = ixo.user->user;
        user.account = account;
        user.serverip = "127.0.0.1";
        user.serverport = server.port();
        ixo.center->connectGameServer();
        ASSERT_TRUE(until([] { return nets.socket.isConnected(); }));
    }
    void logIn(const std::string& account = "ann") {
        connect(account);
        ixo.center->login({.username = account, .key = account, .sid = 1, .version = "1.32.0"});
        ASSERT_TRUE(until([] { return ixo.center->loggedIn(); }));
    }
    /// A fresh role in the first place, made and chosen.
    void enter(const std::string& nickname = "Ann") {
        logIn();
        bool chosen = false;
        game::ListenerSet listeners(*ixo.evt);
        listeners.add(game::LOGIN_CREATE_SUCCESS, [] { ixo.center->requestRoleSelect(1); });
        listeners.add(game::LOGIN_SELECT_SUCCESS, [&] { chosen = true; });
        ixo.center->requestRoleCreate({.rolename = nickname, .image = 1});
        ASSERT_TRUE(until([&] { return chosen; }));
    }

    TempFolder own;
    server::GameServer server;
    std::unique_ptr<game::Services> services;
    engine::TimerSet polls;
};
