/*
 * Asks a central server for the game's settings and server list, and answers questions about that
 * list. init picks the address and platform id and must run before ask, which builds the url,
 * sends it and hands the reply to read. The list has two sources: the reply, or the built-in table
 * through setServers. Both replace SERVER_LIST as a whole, so pointers from getServer and
 * getOnlineServer hold only until the next filling.
 */
#include "app/services/CenterServer.h"

#include <algorithm>
#include <functional>

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/config/ServerList.h"
#include "app/config/Tables.h"
#include "app/config/UpdateServers.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "engine/platform/Platform.h"

namespace game {

namespace {

constexpr double TIMEOUT = 10;
// Indexed by the number of the pack type, so the order here has to match that of PackType.
constexpr const char* PACK_NAMES[] = {"inner", "test", "standard"};

const std::string& addressOf(const UpdateServersRow& row) {
    switch (build.PACK_TYPE) {
        case PackType::TEST:
            return row.TEST;
        case PackType::STANDARD:
            return row.STANDARD;
        default:
            return row.INNER;
    }
}

template <class Value>
Value member(const engine::Json& json, const char* name, Value otherwise = {}) {
    // A missing member and a null one both give the fallback. A value of the wrong type throws
    // instead, which read catches.
    const auto found = json.find(name);
    return found == json.end() || found->is_null() ? otherwise : found->get<Value>();
}

/// The centre writes some numbers as texts, and flags as either.
int number(const engine::Json& json, const char* name) {
    // "7" and 7 both give 7, and true gives 1. A missing member, a null and a text that doesn't
    // start with a number give 0.
    const auto found = json.find(name);
    if (found == json.end()) return 0;
    if (found->is_string()) return std::atoi(found->get_ref<const std::string&>().c_str());
    return found->is_boolean() ? found->get<bool>() : member<int>(json, name);
}

/// Whole numbers with dots between them; files are named by versions.
bool isVersion(const std::string& text) {
    // "1.4.0" passes; an empty text, "1.4b" or one with a slash doesn't, and read then turns the
    // reply down.
    return !text.empty() && text.find_first_not_of("0123456789.") == text.npos;
}

ServerEntry entry(const engine::Json& json) {
    return {.id = number(json, "id"),
            .name = member<std::string>(json, "name"),
            .ip = member<std::string>(json, "ip"),
            .port = number(json, "port"),
            .status = member<std::string>(json, "status"),
            .network = number(json, "network"),
            .login = number(json, "login"),
            .reg = number(json, "reg"),
            .rcmd = number(json, "rcmd"),
            .isNew = number(json, "new") != 0};
}

}  // namespace

const StatusLook& lookOfStatus(std::string_view status) {
    static constexpr StatusLook LOOKS[] = {
        {"offline", "login.server_offline", {0xC2, 0xC2, 0xC2}},
        {"online", "login.server_online", {0x00, 0xC7, 0x00}},
        {"maintain", "login.server_maintain", {0xE5, 0xD9, 0x29}},
        {"new", "login.server_new", {0x00, 0xC7, 0x00}},
        {"hot", "login.server_hot", {0xCB, 0x36, 0x1D}},
    };
    const auto found = std::ranges::find(LOOKS, status, &StatusLook::status);
    // A status that isn't in the table looks like the first entry, offline, so that entry has to
    // stay first.
    return found == std::end(LOOKS) ? LOOKS[0] : *found;
}

std::string systemName() {
    const std::string name = engine::platform::name();
    return name == "linux" ? "unknow" : name;
}

void CenterServer::init() {
    const auto* edition = ixo.data->all<UpdatePlatformsRow>().first(
        [](const UpdatePlatformsRow& row) { return build.is(row.PLATFORM); });
    CENTER_PLATFORM = edition ? edition->ID : 0;
    const auto* centre = edition ? ixo.data->find<UpdateServersRow>(edition->CENTRE) : nullptr;
    // An address set in the build comes first, then the one from the table for this pack type, and
    // last a server on the same machine.
    CENTER_SERVER_URL = !build.centre.empty() ? build.centre
                        : centre              ? addressOf(*centre)
                                              : "http://127.0.0.1:9000/";
}

std::string CenterServer::url(const Query& query) const {
    std::string url = CENTER_SERVER_URL + "?os=" + systemName() +
                      "&type=" + PACK_NAMES[int(build.PACK_TYPE)] + "&ver=" + LOCAL_VERSION_CODE +
                      "&platform=" + std::to_string(CENTER_PLATFORM);
    // The server list comes unless it is declined, the notice only when asked for. read goes by
    // the same query, so the two must agree on what was requested.
    if (!query.servers) url += "&noserver=1";
    if (query.notice) url += "&notice=1";
    // Encoded, as a character such as & in the uid would otherwise start a new parameter.
    if (!query.uid.empty()) url += "&uid=" + engine::http::encode(query.uid);
    return url;
}

void CenterServer::ask(const Query& query, std::function<void(bool)> done) {
    engine::http::get(url(query), {.timeout = TIMEOUT},
                      [this, query, done = std::move(done)](const engine::http::Reply& reply) {
                          done(reply.ok() && read(reply.body, query));
                      });
}

bool CenterServer::read(const std::string& reply, const Query& query) {
    const auto json = engine::parseJson(reply, CENTER_SERVER_URL);
    if (!json || !json->is_object()) return false;
    try {
        // Members are stored as they are read, so a reply that fails half way has already changed
        // those before the failure. Without a "msg" the old message stays, while a missing "cdn"
        // or "sdk" empties its field.
        SERVER_MSG = member<std::string>(*json, "msg", SERVER_MSG);
        CDN = member<std::string>(*json, "cdn");
        SDK_URL = member<std::string>(*json, "sdk");
        // Without "open", cdkey is the one switch in the map and it is on. An "open" that is there
        // replaces the whole map, cdkey included.
        ON_OFF = member<std::map<std::string, bool>>(*json, "open", {{"cdkey", true}});
        // Emptied first, so a reply without a "client" also withdraws the one announced earlier.
        client.reset();
        if (const auto newer = member<engine::Json>(*json, "client"); !newer.is_null()) {
            const std::string version = member<std::string>(newer, "version");
            if (!isVersion(version)) return false;
            client =
                Client{version, member<bool>(newer, "major"), member<std::string>(newer, "page")};
        }
        if (query.servers) {
            // Touched only if servers were asked for; a query for the notice alone keeps the list.
            // A missing "server" reads as null, which has no elements, and leaves the list empty.
            SERVER_LIST.clear();
            for (const engine::Json& server : member<engine::Json>(*json, "server"))
                SERVER_LIST.push_back(entry(server));
        }
        if (query.notice) NOTICE = member<std::string>(*json, "notice");
    } catch (const engine::Json::exception& error) {
        engine::logError("centre", CENTER_SERVER_URL + ": " + error.what());
        return false;
    }
    return true;
}

// ---- the game servers --------------------------------------------------------------------------

void CenterServer::setServers() {
    if (CENTER_SERVER_FLAG) return;
    // Inner packs take the rows of network 0, the other packs those of network 1.
    const int network = build.PACK_TYPE == PackType::INNER ? 0 : 1;
    SERVER_LIST.clear();
    for (const ServerListRow& row : ixo.data->all<ServerListRow>())
        if (row.network == network)
            SERVER_LIST.push_back({row.id, row.name, row.ip, row.port, row.status, row.network,
                                   row.login, row.reg, row.rcmd});
}

const ServerEntry* CenterServer::getServer(int64_t id) const {
    const auto found = std::ranges::find(SERVER_LIST, id, &ServerEntry::id);
    return found == SERVER_LIST.end() ? nullptr : &*found;
}

const ServerEntry* CenterServer::getOnlineServer() const {
    const auto open = std::ranges::find_if(SERVER_LIST, [](const ServerEntry& server) {
        return server.status != "offline" && server.status != "maintain";
    });
    // With no server open, the first in the list is returned even though it is offline or in
    // maintenance. Null means that the list is empty.
    if (open != SERVER_LIST.end()) return &*open;
    return SERVER_LIST.empty() ? nullptr : &SERVER_LIST.front();
}

std::vector<ServerEntry> CenterServer::sorted(int ServerEntry::*weight, size_t most) const {
    std::vector<ServerEntry> servers = SERVER_LIST;
    // Highest weight first; servers of equal weight keep their order in the list. It works on a
    // copy, so SERVER_LIST isn't reordered.
    std::ranges::stable_sort(servers, std::greater(), weight);
    // most may be larger than the list, which is then returned whole; a plain resize would add
    // blank servers.
    servers.resize(std::min(most, servers.size()));
    return servers;
}

std::vector<ServerEntry> CenterServer::getLoginServers(size_t most) const {
    return sorted(&ServerEntry::login, most);
}

std::vector<ServerEntry> CenterServer::getRecommandServers(size_t most) const {
    std::vector<ServerEntry> servers = sorted(&ServerEntry::rcmd, most);
    // Dropping these after the cut costs no place, since the positive weights sort to the front:
    // of 5, 0 and 2 with most = 2, both 5 and 2 remain. The result may be shorter than most, or
    // empty.
    std::erase_if(servers, [](const ServerEntry& server) { return server.rcmd <= 0; });
    return servers;
}

const Service service{&Registry::centerServer};

}  // namespace game
