/*
 * Turns the command line into one test for each seed and runs them all in one window. parse()
 * gathers what the seeds have in common, planFor() completes it for a single seed, and run()
 * registers the tests before it starts them. The runs share one set of reached screens, from which
 * the names of those that no run opened are printed at the end. Wrong options end as exceptions,
 * which main() prints.
 */
#include <cstdio>
#include <map>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "monkey/Monkey.h"
#include "server/game/roles/RaisedRoles.h"

namespace {

constexpr const char* HELP =
    R"(Taps, drags, types and presses back at random, one run for each seed.

  monkey [OPTION]... SEED...

  --minutes N     of game time for each run, 30 unless given
  --player WHO    new, a level, or rich, who is also in the middle of things: in a guild, a marriage
                  and wars; otherwise rich for odd seeds and new for even ones
  --server MOOD   kind, rough, lying or boasting (numbers that can't be); otherwise boasting for
                  every fifth seed, lying for every third, and rough
  --edition NAME  of a channel, such as marqu or orbel_and
  --start SCREEN  opens this screen, or that of a function's id, whenever it is back in town
  --ignore WORDS  a finding with these words doesn't count; may be given several times
  --go-on         doesn't stop at the first finding
  --trace         prints every deed
)";

struct Options {
    Monkey::Plan plan;
    std::string player, server;
    std::vector<uint64_t> seeds;
};

Options parse(int count, char** arguments) {
    Options options;
    Monkey::Plan& plan = options.plan;
    plan.command = arguments[0];
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        // Seeds are kept out of plan.command; planFor() adds just the one that its run needs.
        if (!word.empty() && word.find_first_not_of("0123456789") == word.npos) {
            options.seeds.push_back(std::stoull(word));
            continue;
        }
        plan.command += " " + word;
        // Moves the loop on to the next argument, so an option's value isn't read as a seed or an
        // option itself. The quotes keep a value with spaces in one piece when the command is
        // pasted into a shell.
        const auto value = [&]() -> std::string {
            if (++i == count) throw std::invalid_argument(HELP);
            plan.command += std::string(" '") + arguments[i] + "'";
            return arguments[i];
        };
        if (word == "--minutes")
            plan.minutes = std::stod(value());
        else if (word == "--player")
            options.player = value();
        else if (word == "--server")
            options.server = value();
        else if (word == "--edition")
            plan.edition = value();
        else if (word == "--start")
            plan.start = value();
        else if (word == "--ignore")
            plan.ignored.push_back(value());
        else if (word == "--go-on")
            plan.goOn = true;
        else if (word == "--trace")
            plan.trace = true;
        else
            throw std::invalid_argument(HELP);
    }
    if (options.seeds.empty()) throw std::invalid_argument(HELP);
    return options;
}

Monkey::Plan planFor(uint64_t seed, const Options& options) {
    using Server = Monkey::Server;
    // Five is tested before three, so 15 boasts, 9 lies and 7 is rough.
    const Server usual = seed % 5 == 0   ? Server::BOASTING
                         : seed % 3 == 0 ? Server::LYING
                                         : Server::ROUGH;
    const std::map<std::string, Server> moods{{"", usual},
                                              {"kind", Server::KIND},
                                              {"rough", Server::ROUGH},
                                              {"lying", Server::LYING},
                                              {"boasting", Server::BOASTING}};
    if (!moods.contains(options.server)) throw std::invalid_argument(HELP);
    Monkey::Plan plan = options.plan;
    plan.seed = seed;
    plan.server = moods.at(options.server);
    // Without --player, seed 7 is rich and seed 8 is new.
    plan.rich = options.player.empty() ? seed % 2 == 1 : options.player == "rich";
    // Here "new" keeps the plan's level 1, and "30" gives level 30. A word that doesn't begin with
    // a number makes std::stoi throw.
    if (plan.rich)
        plan.level = server::ALL_OPEN_LEVEL;
    else if (!options.player.empty() && options.player != "new")
        plan.level = std::stoi(options.player);
    plan.command += " " + std::to_string(seed);
    plan.picture =
        engine::files::programFolder() + "pictures/monkey." + std::to_string(seed) + ".png";
    return plan;
}

void printNeverReached(const std::set<std::string>& reached) {
    std::string names;
    size_t count = 0;
    for (const game::ScreenRow* row : game::Screens::all()) {
        if (reached.contains(std::string(row->name))) continue;
        names += " " + std::string(row->name);
        ++count;
    }
    std::printf("Never reached, %zu of %zu screens:%s\n", count, game::Screens::all().size(),
                names.c_str());
}

int run(const Options& options) {
    std::set<std::string> reached;
    // Plans are made while registering, so a wrong mood or level ends the program before a window
    // opens. The tests hold a reference to reached, which therefore has to outlive
    // RUN_ALL_TESTS().
    for (const uint64_t seed : options.seeds)
        testing::RegisterTest("Monkey", std::to_string(seed).c_str(), nullptr, nullptr, __FILE__,
                              __LINE__, [plan = planFor(seed, options), &reached]() -> Monkey* {
                                  return new Monkey(plan, reached);
                              });
    Sandbox::openWindow(1136);
    const int result = RUN_ALL_TESTS();
    printNeverReached(reached);
    return result;
}

}  // namespace

int main(int count, char** arguments) {
    engine::setConsoleLevel(engine::LogLevel::Error);
    // Takes the test library's own flags out of the arguments; parse() would refuse them, so it
    // has to come second.
    testing::InitGoogleMock(&count, arguments);
    try {
        return run(parse(count, arguments));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
