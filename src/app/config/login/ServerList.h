#pragma once

#include <string>

#include "app/config/table/Values.h"

namespace game {

/// A game server known at build time, for builds that don't ask the centre server.
struct ServerListRow {
    static constexpr const char* TABLE = "ServerList";
    int id = 0;
    std::string name;
    std::string ip;
    int port = 0;
    std::string status;  ///< "online", "offline", "maintain", "new" or "hot"
    int network = 0;     ///< 0 the developers' own, 1 public
    int login = 0;
    int reg = 0;
    int rcmd = 0;
    COLUMNS(ServerListRow, id, name, ip, port, status, network, login, reg, rcmd)
};

}  // namespace game
