#pragma once

#include "app/config/table/Tables.h"
#include "app/config/text/Language.h"
#include "app/frame/Frame.h"
#include "app/model/UserInfoCache.h"
#include "net/Nets.h"
#include "server/game/GameServer.h"

/// A player who has nothing yet and is connected to a server.
class Online : public Frame {
protected:
    Online() {
        allowLogged("no text for");  // its tables are empty
        server.remembers = true;
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.user = &user;
        time.set({1'700'000'000});
        nets.socket.connect("127.0.0.1", server.port());
        turn();
    }
    ~Online() override { nets.end(); }

    /// Lets client and server talk.
    void turn() {
        for (int i = 0; i < 5 || (nets.socket.busying() && i < 1000); ++i) {
            server.poll();
            frames();
        }
    }

    game::Tables tables;
    game::Language language{tables};
    game::UserInfoCache user;
    server::GameServer server;
};
