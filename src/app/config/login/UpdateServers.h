#pragma once

#include <string>

#include "app/config/table/Values.h"

namespace game {

/// The editions of the game, each with its number at the centre server that looks after it.
struct UpdatePlatformsRow {
    static constexpr const char* TABLE = "UpdatePlatforms";
    int ID = 0;
    std::string PLATFORM;  ///< as the build names it
    int CENTRE = 0;        ///< in UpdateServers; 0 for the developers' own
    COLUMNS(UpdatePlatformsRow, ID, PLATFORM, CENTRE)
};

/// The centre servers, with an address for each type of package.
struct UpdateServersRow {
    static constexpr const char* TABLE = "UpdateServers";
    int ID = 0;
    std::string CENTRE, INNER, TEST, STANDARD;
    COLUMNS(UpdateServersRow, ID, CENTRE, INNER, TEST, STANDARD)
};

}  // namespace game
