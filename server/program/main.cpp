#include <chrono>
#include <cstdlib>
#include <thread>

#include "app/config/Resources.h"
#include "app/config/TableFiles.h"
#include "engine/base/Log.h"
#include "server/centre/CentreServer.h"
#include "server/game/GameServer.h"

/// The game's servers for one machine: centre and accounts at the given port (9000), the game at
/// the next but 99.
int main(int count, char** arguments) {
    const int port = count > 1 ? std::atoi(arguments[1]) : 9000;
    server::GameServer server(port + 100);
    server.tables = game::Tables(game::tableFiles(game::resourceFolders()));
    server::CentreServer centre(port);
    if (server.port() != port + 100) {
        engine::logWarning("server", "another one runs here already");
        return 1;
    }
    centre.setServers({{1, "Willowmere Harbour", server.port()},
                       {2, "Thistledown Mill", server.port(), "maintain"}});
    centre.setNotice("Welcome to the Lantern Isles!");
    engine::logInfo("server", "ready at " + centre.address());
    while (true) {
        server.poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
}
