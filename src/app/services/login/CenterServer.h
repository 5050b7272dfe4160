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
    int network = 0;     ///< unused
    int login = 0;       ///< the larger, the likelier the account plays there
    int reg = 0;         ///< roles that the account has there
    int rcmd = 0;        ///< the larger, the more it is recommended; 0 for not at all
    bool isNew = false;
};

/// How lists show the status of a server.
struct StatusLook {
    std::string_view status;
    const char* label;  ///< the key of its text
    engine::Color color;
};
/// One that isn't known looks offline.
const StatusLook& lookOfStatus(std::string_view status);

/// What the centre server of this edition told (`ixo.centerServer`): where everything is, which
/// client is the newest, and what is switched on. Asked first by the update screen, later by the
/// login.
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
    /// Reads the answer into the values below, then calls back with whether there was one. A page
    /// that tells of a server's failure is none; to the query for servers any other is, and one
    /// that can't be read is empty.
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

    // ---- the game servers to choose from -------------------------------------------------------

    /// Takes the build's own list when the centre server isn't asked.
    void setServers();
    /// Null when there is none.
    const ServerEntry* getServer(int64_t id) const;
    /// The first one that lets players in, or else the first of all.
    const ServerEntry* getOnlineServer() const;
    /// Where the account plays most, the likeliest first.
    std::vector<ServerEntry> getLoginServers(size_t most = 2) const;
    std::vector<ServerEntry> getRecommandServers(size_t most = 2) const;

private:
    std::vector<ServerEntry> sorted(int ServerEntry::*weight, size_t most) const;
    bool readStart(const std::string& reply);
    void readServers(const std::string& reply);
};

/// "windows", "mac", "android", "ios", or "unknow" for any other system.
std::string systemName();

}  // namespace game
