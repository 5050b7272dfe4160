#include "server/centre/CentreServer.h"

#include "engine/base/Json.h"

namespace server {

using engine::Json;

CentreServer::CentreServer(int port)
    : web_([this](const HttpServer::Request& request) { return answer(request); }, port) {}

CentreServer::~CentreServer() { accounts.close(); }

void CentreServer::setServers(std::vector<GameServer> servers) {
    const std::lock_guard lock(mutex_);
    servers_ = std::move(servers);
}

void CentreServer::setNotice(std::string notice) {
    const std::lock_guard lock(mutex_);
    notice_ = std::move(notice);
}

void CentreServer::setMessage(std::string message) {
    const std::lock_guard lock(mutex_);
    message_ = std::move(message);
}

void CentreServer::setClient(std::optional<Client> client) {
    const std::lock_guard lock(mutex_);
    client_ = std::move(client);
}

void CentreServer::addArchive(const std::string& name, std::string content) {
    const std::lock_guard lock(mutex_);
    archives_["/cdn/" + name] = std::move(content);
}

void CentreServer::setNonsense(std::string nonsense) {
    const std::lock_guard lock(mutex_);
    nonsense_ = std::move(nonsense);
}

HttpServer::Response CentreServer::answer(const HttpServer::Request& request) {
    if (const std::string_view service = "/sdk/"; request.target.starts_with(service))
        return accounts.answer(request.target.substr(service.size()), request.body);
    const std::lock_guard lock(mutex_);
    if (!nonsense_.empty()) return {200, nonsense_};
    if (request.target.starts_with("/?")) return {200, tell(request.target)};
    const auto archive = archives_.find(request.target);
    return archive == archives_.end() ? HttpServer::Response{404, ""}
                                      : HttpServer::Response{200, archive->second};
}

std::string CentreServer::tell(const std::string& query) const {
    const auto asks = [&](const std::string& field) { return query.find(field) != query.npos; };
    Json reply{
        {"cdn", address() + "cdn/"}, {"sdk", address() + "sdk/"}, {"open", {{"cdkey", true}}}};
    if (!message_.empty()) reply["msg"] = message_;
    if (client_ && !asks("&ver=" + client_->version + "&"))
        reply["client"] = {
            {"version", client_->version}, {"major", client_->major}, {"page", client_->page}};
    if (!asks("&noserver=1"))
        for (const GameServer& server : servers_)
            reply["server"].push_back({{"id", server.id},
                                       {"name", server.name},
                                       {"ip", "127.0.0.1"},
                                       {"port", server.port},
                                       {"status", server.status},
                                       {"network", 0},
                                       {"login", 0},
                                       {"reg", 0},
                                       {"rcmd", 1}});
    if (asks("&notice=1")) reply["notice"] = notice_;
    return reply.dump();
}

}  // namespace server
