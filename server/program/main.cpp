#include <chrono>
#include <cstdlib>
#include <thread>

#include "engine/base/Log.h"
#include "server/centre/CentreServer.h"
#include "server/game/GameServer.h"

/// The game's servers for one machine: centre and accounts at the given port (9000), the game at
/// the next but 99.
int main(int count, char** arguments) {
    const int port = count > 1 ? std::atoi(arguments[1]) : 9000;
    server::GameServer game(port + 100);
    server::CentreServer centre(port);
    if (game.port() != port + 100) {
        engine::logWarning("server", "another one runs here already");
        return 1;
    }
    centre.setServers(
        {{1, "Willowmere Harbour", game.port()}, {2, "Thistledown Mill", game.port(), "maintain"}});
    centre.setNotice("Welcome to the Lantern Isles!");
    engine::logInfo("server", "ready at " + centre.address());
    while (true) {
        game.poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
}
