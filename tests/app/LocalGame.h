#pragma once

#include <memory>
#include <stdexcept>
#include <string>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/TableFiles.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/center/CenterNotify.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/start/Services.h"
#include "engine/TempFolder.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"
#include "server/centre/CentreServer.h"
#include "server/game/GameServer.h"
#include "server/game/World.h"

/// The whole client and its servers in one process, on an empty scene, with nothing remembered from
/// earlier games.
struct LocalGame {
    explicit LocalGame(engine::Size screen = {1136, 640}) {
        engine::director().reset();
        engine::director().fitScreen(int(screen.width), int(screen.height));
        engine::files::setWritableFolder(own.path());
        game::useResources();
        static const game::Tables all(game::tableFiles(game::resourceFolders()));
        server.tables = all;
        centre.setServers({{1, "Willowmere Harbour", server.port()}});
        game::build.centre = centre.address();
        engine::director().replaceScene(std::make_shared<engine::Node>());
        services = std::make_unique<game::Services>();
        // The server hears and answers once a frame.
        polls.perFrame([this] { server.poll(); }, -1);
    }
    ~LocalGame() {
        services.reset();
        ixo = {};
        game::build = {};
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
        expect("connection", [] { return nets.socket.isConnected(); });
    }
    void logIn(const std::string& account = "ann") {
        connect(account);
        ixo.center->login({.username = account, .key = account, .sid = 1, .version = "1.32.0"});
        expect("login", [] { return ixo.center->loggedIn(); });
    }
    /// A fresh role in the first place, made and chosen.
    void enter(const std::string& nickname = "Ann") {
        logIn();
        bool chosen = false;
        game::ListenerSet listeners(*ixo.evt);
        listeners.add(game::LOGIN_CREATE_SUCCESS, [] { ixo.center->requestRoleSelect(1); });
        listeners.add(game::LOGIN_SELECT_SUCCESS, [&] { chosen = true; });
        ixo.center->requestRoleCreate({.rolename = nickname, .image = 1});
        expect("role", [&] { return chosen; });
    }

    TempFolder own;
    server::GameServer server;
    server::CentreServer centre;
    std::unique_ptr<game::Services> services;
    engine::TimerSet polls;

private:
    void expect(const char* what, const std::function<bool()>& there) {
        if (!until(there)) throw std::runtime_error(std::string("the server gave no ") + what);
    }
};
