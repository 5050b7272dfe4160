/*
 * Runs the game server and the centre server of one machine in a single process. The options are
 * parsed first; then the game server takes its port and gets its tables and the save, and only
 * then does the centre open, which tells clients the game's port. After that one loop serves
 * accounts and game by turns until a signal comes or, if asked for, the last client leaves. Errors
 * travel as exceptions up to main, except a save that fails to load while clients are expected:
 * that becomes a notice for the players.
 */
#include <charconv>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>
#include <stdexcept>
#include <thread>

#include "app/config/Resources.h"
#include "app/config/arena/CupRules.h"
#include "app/config/challenge/GroupBattleRules.h"
#include "app/config/challenge/WorldBossRules.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/FormatText.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "server/centre/CentreServer.h"
#include "server/game/GameServer.h"
#include "server/game/save/SaveFile.h"

namespace {

constexpr const char* HELP = R"(The servers of Lantern Isles for one machine.

  --port N       the centre's port, 9000 unless given; the game server's is N + 100.
                 With 0 both take free ports.
  --save FOLDER  keeps the world there between runs; without it nothing is kept
  --with-clients ends when the last of them leaves
  --time TIME    starts the clock at "2024-05-06 20:30", or at "20:30" today;
                 a time zone may follow: "20:30 +08:00"
  --update FILE  offers an update: a zip archive of files as in res, named for the
                 versions that it leads from and to, "1.32.0_1.32.1.zip"
  --no-tutorial  new roles aren't led by the hand
  --seed N       the same luck at every start
  --help         shows this

Where a server runs already, this one leaves.
)";

constexpr const char* NOTICE = R"([c=#FFD45E]Welcome to the Lantern Isles![c=#]

The kettle is on, and somebody has kept a lantern for you.

[c=#9FD3FF]Every day[c=#]
The arena's cup takes names from {1}:00 and draws at {2}:00.
The world boss gets up at {3}:00 and has had enough by {4}:00.
The city walls are defended from {5}:00 to {6}:00.

[c=#9FD3FF]Two presents[c=#]
They open to the words LANTERN and TEATIME. Tap your portrait in the town, then "Gift code".)";

std::string notice() {
    using namespace game;
    // Fills the places in order: {1} is CUP_OPENS, {6} is GROUP_BATTLE_TIME_MAX. The text and this
    // list must change together.
    return formatText(NOTICE, CUP_OPENS, CUP_DRAWS, WORLD_BOSS_COMES, WORLD_BOSS_GOES,
                      GROUP_BATTLE_TIME_MIN, GROUP_BATTLE_TIME_MAX);
}

constexpr const char* HARBOUR = "Willowmere Harbour";
constexpr int GAME_PORT_OFFSET = 100;

struct Options {
    int port = 9000;
    std::string save, time, update;
    std::optional<int> seed;
    bool tutorial = true, withClients = false, help = false;
};

// The whole text must read as one number: "12x" stops before the end, while empty text and a
// number too large for int leave the -1 in place. All of these are refused, as is "-5".
int parseNumber(const std::string& text) {
    int number = -1;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, number).ptr != end || number < 0)
        throw std::invalid_argument("\"" + text + "\" is no number");
    return number;
}

int parsePort(const std::string& text) {
    const int port = parseNumber(text);
    // The game server's port must fit too: 65435 is the highest, as 65435 + 100 = 65535.
    if (port > 65535 - GAME_PORT_OFFSET) throw std::invalid_argument("\"" + text + "\" is no port");
    return port;
}

Options parseOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        // Moves i on to the value, so that the loop doesn't take it for an option next. To be
        // called at most once for each option.
        const auto value = [&]() -> std::string {
            if (++i == count) throw std::invalid_argument(name + " needs a value");
            return arguments[i];
        };
        if (name == "--port")
            options.port = parsePort(value());
        else if (name == "--save")
            options.save = value();
        else if (name == "--time")
            options.time = value();
        else if (name == "--update")
            options.update = value();
        else if (name == "--no-tutorial")
            options.tutorial = false;
        else if (name == "--seed")
            options.seed = parseNumber(value());
        else if (name == "--with-clients")
            options.withClients = true;
        else if (name == "--help")
            options.help = true;
        else
            throw std::invalid_argument("unknown option " + name + "; --help lists them");
    }
    return options;
}

void offerUpdate(server::CentreServer& centre, const std::filesystem::path& archive) {
    const std::string versions = archive.stem();
    // For "1.32.0_1.32.1.zip" the stem is "1.32.0_1.32.1" and the underscore stands at 6, so the
    // client version below becomes "1.32.1".
    const size_t between = versions.find('_');
    std::ifstream file(archive, std::ios::binary);
    if (!file || between == versions.npos)
        throw std::invalid_argument(archive.string() + " is no archive FROM_TO.zip");
    const std::string content{std::istreambuf_iterator<char>(file), {}};
    for (const std::string system : {"unknow", "windows", "mac", "android", "ios"})
        centre.addArchive(system + "/" + versions + ".zip", content);
    centre.setClient(server::CentreServer::Client{versions.substr(between + 1)});
}

/// Players who can't go on are told why, in place of the news and where they would start.
void closeHarbour(server::CentreServer& centre, int port, const std::string& reason) {
    centre.setServers({{1, HARBOUR, port, "maintain"}});
    centre.setMessage(reason);
    centre.setNotice("[c=#FFD45E]The harbour is closed.[c=#]\n\n" + reason +
                     "\n\nThe save stays as it is.");
}

// A signal may interrupt the program anywhere, so its handler does no more than set this flag;
// serve looks at it once a round.
volatile std::sig_atomic_t stopping = 0;

void serve(server::GameServer& server, server::AccountService& accounts, bool withClients) {
    bool visited = false;
    // With clients, an empty server ends the loop only after a first session was seen; otherwise
    // it would leave before anybody could come.
    while (!stopping && !(withClients && visited && server.sessions.empty())) {
        accounts.serve(server);
        server.poll();
        visited = visited || !server.sessions.empty();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    server.close();
    server.save();
}

void run(const Options& options) {
    if (options.seed) engine::seedRandom(uint64_t(*options.seed));
    // 0 stays 0, for any free port, instead of becoming 100; 9000 gives 9100.
    const int gamePort = options.port ? options.port + GAME_PORT_OFFSET : 0;
    server::GameServer server(gamePort);
    if (!options.time.empty()) server.clock.set(options.time);
    server.tutorial = options.tutorial;
    // Comes before the save is opened, so a second start on the same port leaves it alone. At port
    // 0 there is nothing to compare.
    if (gamePort && server.port() != gamePort)
        return engine::logInfo("server", "one is running already");
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        std::signal(signal, [](int) { stopping = 1; });
    std::signal(SIGPIPE, SIG_IGN);  // whoever read the log may have left
    std::signal(SIGXFSZ, SIG_IGN);  // a save that may not grow is a full disk

    server.tables = game::Tables(game::tableFiles(game::resourceFolders()));
    // Declared outside the try, so it lasts as long as the loop, and after server, so it is
    // destroyed before it.
    std::optional<server::SaveFile> file;
    std::string trouble;
    try {
        if (!options.save.empty()) file.emplace(options.save).load(server);
    } catch (const std::runtime_error& error) {
        // Without clients the error ends the program; with them the servers start all the same, so
        // that players can read the reason.
        if (!options.withClients) throw;
        trouble = error.what();
        // From here on each call of write is refused with the reason. The lambda keeps its own
        // copy, as server outlives trouble.
        server.write = [trouble](const auto&) { throw server::Refused{trouble}; };
        engine::logError("server", trouble);
    }

    server::CentreServer centre(options.port);
    centre.setServers(
        {{1, HARBOUR, server.port()}, {2, "Thistledown Mill", server.port(), "maintain"}});
    centre.setNotice(notice());
    if (!trouble.empty()) closeHarbour(centre, server.port(), trouble);
    if (!options.update.empty()) offerUpdate(centre, options.update);
    engine::logInfo("server", "the game has port " + std::to_string(server.port()));
    engine::logInfo("server", "ready at " + centre.address());
    serve(server, centre.accounts, options.withClients);
}

}  // namespace

// Ends with 0 also after the help and when another server has the port already; any
// std::exception, a wrong option included, is logged and gives 1.
int main(int count, char** arguments) {
    try {
        const Options options = parseOptions(count, arguments);
        if (options.help)
            std::cout << HELP;
        else
            run(options);
        return 0;
    } catch (const std::exception& error) {
        engine::logError("server", error.what());
        return 1;
    }
}
