#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "server/accounts/AccountService.h"
#include "server/web/HttpServer.h"

namespace server {

/// The centre server of one machine: tells clients where the game server is and whether they are up
/// to date, and keeps the update archives. The account service lies below it, at "sdk/".
class CentreServer {
public:
    /// At port 0 any free one.
    explicit CentreServer(int port = 0);
    ~CentreServer();

    /// With a "/" at the end.
    std::string address() const { return web_.address() + "/"; }

    struct GameServer {
        int id;
        std::string name;
        int port;
        std::string status = "online";
    };
    struct Client {
        std::string version;
        bool major = false;
        std::string page = {};
    };
    /// What it tells from now on.
    void setServers(std::vector<GameServer> servers);
    void setNotice(std::string notice);
    void setMessage(std::string message);
    /// Clients of another version have to become this one.
    void setClient(std::optional<Client> client);
    /// An archive, "android/1.32.0_1.32.1.zip", by its content.
    void addArchive(const std::string& name, std::string content);
    /// Answers with this text in place of all else, until it is empty again.
    void setNonsense(std::string nonsense);

    AccountService accounts;

private:
    HttpServer::Response answer(const HttpServer::Request& request);
    std::string tell(const std::string& query) const;

    mutable std::mutex mutex_;  ///< the web server answers on threads of its own
    std::vector<GameServer> servers_;
    std::string notice_, message_, nonsense_;
    std::optional<Client> client_;
    std::map<std::string, std::string> archives_;
    HttpServer web_;
};

}  // namespace server
