/*
 * Asks the centre for service addresses, switches, notices and the game servers, and answers
 * lookups in the server list. init has to run first, since it sets the address and platform that
 * url puts into a query. ask then hands the reply to readServers or readStart, depending on
 * whether servers were wanted; both set the message and the switches. setServers can fill the same
 * list from the tables instead.
 */
#include "app/services/login/CenterServer.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/config/login/ServerList.h"
#include "app/config/login/UpdateServers.h"
#include "app/config/table/Tables.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/net/Http.h"
#include "engine/platform/Platform.h"

namespace game {

namespace {

constexpr double TIMEOUT = 10;
// More than the centre ever tells, in bytes.
constexpr size_t LONGEST_REPLY = 1 << 20, LONGEST_TEXT = 1'000;
// Indexed by the number of build.PACK_TYPE, so the order has to follow PackType.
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

// The centre writes numbers as texts and flags as either. A member that makes no sense counts as
// absent, and the others are read all the same.

const engine::Json& member(const engine::Json& json, const char* name) {
    // A lasting null value, so that a reference can be returned for a missing member too. A value
    // that isn't an object finds nothing and ends here as well.
    static const engine::Json ABSENT;
    const auto found = json.find(name);
    return found == json.end() ? ABSENT : *found;
}

// Numbers are turned into text, and strings are cut to `longest` bytes. Anything else, a missing
// member included, gives `otherwise`; an empty string counts as present.
std::string text(const engine::Json& json, const char* name, std::string otherwise = {},
                 size_t longest = LONGEST_TEXT) {
    const engine::Json& value = member(json, name);
    if (value.is_number()) return engine::toText(value);
    if (!value.is_string()) return otherwise;
    return engine::utf8Start(value.get_ref<const std::string&>(), longest);
}

bool isOnThisMachine(std::string_view address) {
    constexpr std::string_view HOST = "http://127.0.0.1";
    if (!address.starts_with(HOST)) return false;
    address.remove_prefix(HOST.size());
    // Only a port may stand between the host and the first slash: a rest of ":9000/" passes, while
    // ".example/" fails. The min covers a rest made up of digits and colons alone, where the
    // search returns npos and substr would throw.
    return address.substr(std::min(address.find_first_not_of(":0123456789"), address.size()))
        .starts_with('/');
}

/// Where accounts, money and updates are. The centre has the last word on it, though what players
/// have should go there only encrypted.
std::string serviceIn(const engine::Json& json, const char* name) {
    const std::string address = text(json, name);
    if (build.PACK_TYPE == PackType::STANDARD && address.starts_with("http://") &&
        !isOnThisMachine(address))
        engine::logWarning("centre", std::string(name) + " isn't encrypted: " + address);
    return address;
}

// Numeric texts go through atof, so "12abc" gives 12 and "abc" gives 0.
int number(const engine::Json& value) {
    if (value == true || value == "true") return 1;
    const double real = value.is_string()   ? std::atof(value.get_ref<const std::string&>().c_str())
                        : value.is_number() ? value.get<double>()
                                            : 0;
    // The range is tested before the cast, because casting a double that int can't hold is
    // undefined. NaN fails the comparison and gives 0 too.
    return std::abs(real) <= std::numeric_limits<int>::max() ? int(real) : 0;
}

int number(const engine::Json& json, const char* name) { return number(member(json, name)); }

/// An empty list is how some servers write an empty object.
std::map<std::string, bool> switches(const engine::Json& open) {
    // With `open` missing or a plain value, only "cdkey" is on. An empty list gets past this line
    // and gives no switches at all.
    if (!open.is_structured()) return {{"cdkey", true}};
    std::map<std::string, bool> all;
    if (open.is_object())
        for (const auto& [name, value] : open.items()) all[name] = number(value) != 0;
    return all;
}

/// Whole numbers with dots between them; the files of an update are named by versions.
bool isVersion(const std::string& text) {
    return !text.empty() && text.find_first_not_of("0123456789.") == text.npos;
}

// Members that are missing or make no sense become 0 or empty; the server is listed nonetheless.
ServerEntry entry(const engine::Json& json) {
    return {.id = number(json, "id"),
            .name = text(json, "name"),
            .ip = text(json, "ip"),
            .port = number(json, "port"),
            .status = text(json, "status"),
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
    // An unknown status looks like "offline", which therefore has to stay the first entry.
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
    // The build's own address goes first, then the one that the edition's centre has for this pack
    // type, and this machine if neither exists.
    CENTER_SERVER_URL = !build.centre.empty() ? build.centre
                        : centre              ? addressOf(*centre)
                                              : "http://127.0.0.1:9000/";
}

std::string CenterServer::url(const Query& query) const {
    std::string url = CENTER_SERVER_URL + "?os=" + systemName() +
                      "&type=" + PACK_NAMES[int(build.PACK_TYPE)] + "&ver=" + LOCAL_VERSION_CODE +
                      "&platform=" + std::to_string(CENTER_PLATFORM);
    // The server list is what a query gets by default, so it has to be declined expressly.
    if (!query.servers) url += "&noserver=1";
    if (query.notice) url += "&notice=1";
    if (!query.uid.empty()) url += "&uid=" + engine::http::encode(query.uid);
    return url;
}

void CenterServer::ask(const Query& query, std::function<void(bool)> done) {
    // The query is copied because the reply may come after ask has returned. `this` isn't kept
    // alive by the capture, so the object has to outlive the request.
    const auto answered = [this, query, done = std::move(done)](const engine::http::Reply& reply) {
        if (query.servers && reply.ok()) readServers(reply.body);
        // For a server list an answered request is enough; for the start, readStart also judges
        // the contents.
        done(reply.ok() && (query.servers || readStart(reply.body)));
    };
    const std::string address = url(query);
    engine::logInfo("centre", address);
    engine::http::get(address, {.timeout = TIMEOUT, .longest = LONGEST_REPLY}, answered);
}

bool CenterServer::readStart(const std::string& reply) {
    const auto json = engine::parseJson(reply, CENTER_SERVER_URL);
    if (!json || !json->is_object()) return false;
    // Without a message in the reply the former one stays.
    SERVER_MSG = text(*json, "msg", SERVER_MSG);
    ON_OFF = switches(member(*json, "open"));
    CDN = serviceIn(*json, "cdn");
    SDK_URL = serviceIn(*json, "sdk");
    // Cleared before the early returns below, so that an update told by an earlier reply doesn't
    // linger.
    client.reset();
    const engine::Json& newer = member(*json, "client");
    // No newer client is a normal answer and counts as success.
    if (!newer.is_object() || newer.empty()) return true;
    const Client told{text(newer, "version"), number(newer, "major") != 0, text(newer, "page")};
    // An update that isn't major needs a proper version: "1.2b" makes the start fail, while a
    // major one passes with whatever text it has. The message, switches and addresses have been
    // taken by then, and `client` stays empty.
    if (!told.major && !isVersion(told.version)) return false;
    client = told;
    return true;
}

void CenterServer::readServers(const std::string& reply) {
    // An unreadable reply becomes null, in which no member is found: the notice and the list end
    // up empty, and the message stays as it was.
    const engine::Json json = engine::parseJson(reply, CENTER_SERVER_URL).value_or(nullptr);
    SERVER_MSG = text(json, "msg", SERVER_MSG);
    ON_OFF = switches(member(json, "open"));
    // The notice may be as long as a reply, unlike other texts, which are cut at LONGEST_TEXT.
    NOTICE = text(json, "notice", {}, LONGEST_REPLY);
    SERVER_LIST.clear();
    const engine::Json& servers = member(json, "server");
    if (!servers.is_array()) return;
    for (const engine::Json& server : servers)
        if (server.is_object()) SERVER_LIST.push_back(entry(server));
}

// ---- the game servers --------------------------------------------------------------------------

void CenterServer::setServers() {
    // With the flag set the list is left alone, so the tables don't overwrite it.
    if (CENTER_SERVER_FLAG) return;
    const int network = build.PACK_TYPE == PackType::INNER ? 0 : 1;
    SERVER_LIST.clear();
    for (const ServerListRow& row : ixo.data->all<ServerListRow>())
        if (row.network == network)
            SERVER_LIST.push_back({row.id, row.name, row.ip, row.port, row.status, row.network,
                                   row.login, row.reg, row.rcmd});
}

// The pointer leads into SERVER_LIST and is void once the list is filled again. Null for an
// unknown id.
const ServerEntry* CenterServer::getServer(int64_t id) const {
    const auto found = std::ranges::find(SERVER_LIST, id, &ServerEntry::id);
    return found == SERVER_LIST.end() ? nullptr : &*found;
}

const ServerEntry* CenterServer::getOnlineServer() const {
    const auto open = std::ranges::find_if(SERVER_LIST, [](const ServerEntry& server) {
        return server.status != "offline" && server.status != "maintain";
    });
    // If no server is open the first one is returned even so; null comes only from an empty list.
    if (open != SERVER_LIST.end()) return &*open;
    return SERVER_LIST.empty() ? nullptr : &SERVER_LIST.front();
}

// Sorts a copy, highest weight first, so SERVER_LIST keeps its order. Equal weights stay in list
// order: of 1, 5, 5 with `most` at 2, both fives remain.
std::vector<ServerEntry> CenterServer::sorted(int ServerEntry::*weight, size_t most) const {
    std::vector<ServerEntry> servers = SERVER_LIST;
    std::ranges::stable_sort(servers, std::greater(), weight);
    servers.resize(std::min(most, servers.size()));
    return servers;
}

std::vector<ServerEntry> CenterServer::getLoginServers(size_t most) const {
    return sorted(&ServerEntry::login, most);
}

std::vector<ServerEntry> CenterServer::getRecommandServers(size_t most) const {
    std::vector<ServerEntry> servers = sorted(&ServerEntry::rcmd, most);
    // Filtering after the cut loses no recommended server, as the sort has put positive weights
    // first: 3, 0, 2 becomes 3, 2, 0 and then 3, 2.
    std::erase_if(servers, [](const ServerEntry& server) { return server.rcmd <= 0; });
    return servers;
}

const Service centerServer{&Registry::centerServer};

}  // namespace game
