#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Color.h"

namespace game {

/// One of the game servers that a player can choose.
struct ServerEntry {
    int id = 0;
    std::string name;
    std::string ip;
    int port = 0;
    std::string status;  ///< "online", "offline", "maintain", "new" or "hot"
    int network = 0, login = 0, reg = 0, rcmd = 0;
};

/// How lists show the status of a server.
struct StatusLook {
    const char* label;
    engine::Color color;
};
StatusLook lookOfStatus(const std::string& status);

/// What the centre server of this edition told: where everything is, which client is the newest,
/// and what is switched on. Asked first by the update screen, later by the login.
class CenterServer {
public:
    /// Takes the edition's number and address from the tables; to be called when the build is set.
    void init();

    struct Query {
        bool servers = false;  ///< the list of game servers too
        bool notice = false;
        std::string uid = {};  ///< the account, once it is known
    };
    std::string url(const Query& query) const;
    /// Reads the answer into the values below, then calls back with whether there was one.
    void ask(const Query& query, std::function<void(bool answered)> done);

    int CENTER_PLATFORM = 0;  ///< number of this edition
    std::string CENTER_SERVER_URL;
    bool CENTER_SERVER_FLAG = true;  ///< it is asked at all

    std::string LOCAL_VERSION_CODE = "1.0.0";  ///< of the client that runs

    struct Client {
        std::string version;
        bool major = false;  ///< needs a new package
        std::string page;    ///< where the package is
    };
    std::optional<Client> client;  ///< to which this one has to be updated

    std::string CDN;      ///< update archives
    std::string SDK_URL;  ///< accounts and payments
    std::map<std::string, bool> ON_OFF;
    std::string SERVER_MSG;
    std::vector<ServerEntry> SERVER_LIST;
    std::string NOTICE;

private:
    bool read(const std::string& reply, const Query& query);
};

inline CenterServer centerServer;

/// "windows", "mac", "android", "ios", or "unknow" for any other system.
std::string systemName();

}  // namespace game
