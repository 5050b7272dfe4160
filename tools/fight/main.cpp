/*
 * Turns the command line into one run: a single stage, or a survey of many. The first argument
 * says which, and the rest are pairs of an option and its value. They are parsed before the tables
 * are loaded, so a mistyped option is told at once. Whatever throws on the way, from parsing to
 * fighting, ends in the handler of main as one line on the error stream and status 1.
 */
#include <cstdio>
#include <iostream>

#include "app/config/campaign/CampaignRules.h"
#include "tools/fight/Balance.h"
#include "tools/fight/Commentary.h"
#include "tools/fight/Errands.h"
#include "tools/fight/Modes.h"
#include "tools/fight/Trials.h"

using namespace game;
using namespace game::combat;

namespace {

// The defaults told here repeat those in Options and MIDDLING in levelFor(), and have to follow
// them.
constexpr const char* HELP =
    R"(Fights without a screen, with the teams that players have by a level.

  fight STAGE      prints who did what in one fight, and the outcome of many
  fight campaign   prints for each stage of the campaign whether it suits its level
  fight tune       prints the strengths that would, for tools/tables/plans/Tuning.tsv
  fight modes      prints at which level the stages of the other modes are mastered
  fight tasks      writes into res/config/Task.tsv the power that each task's fight takes

  --level N   of the leader; else that which the stage is made for, or 50
  --seed N    of the fight that is told, 1 unless given; 0 tells none
  --seeds N   how many fights make the outcome, 20 unless given
)";

// What to do is a word that main knows or else the number of a stage. Without a level, levelFor()
// picks one for the stage.
struct Options {
    std::string what;
    std::optional<int> level;
    int seed = 1;
    int seeds = 20;
};

// Takes digits only, so a sign or a blank is refused. At most nine of them keep the value below
// 1,000,000,000, which lets callers narrow it to int without loss.
int64_t numberOf(const std::string& text, int64_t least) {
    const bool isNumber =
        !text.empty() && text.size() < 10 && text.find_first_not_of("0123456789") == text.npos;
    if (!isNumber || std::stoll(text) < least)
        throw std::invalid_argument("\"" + text + "\" is no number from " + std::to_string(least));
    return std::stoll(text);
}

Options parseOptions(std::span<char*> arguments) {
    Options options{arguments[0]};
    for (size_t i = 1; i < arguments.size(); i += 2) {
        const std::string name = arguments[i];
        // A name at the very end gets an empty value, which numberOf() refuses.
        const std::string value = i + 1 < arguments.size() ? arguments[i + 1] : "";
        if (name == "--level")
            options.level = int(numberOf(value, 1));
        else if (name == "--seed")
            options.seed = int(numberOf(value, 0));
        else if (name == "--seeds")
            options.seeds = int(numberOf(value, 1));
        else
            throw std::invalid_argument("unknown option " + name);
    }
    return options;
}

// The first that applies wins: the option, the level at which players come to a stage that has a
// place in the campaign, the level that opens the stage, and 50.
int levelFor(const Tables& tables, const StageRow& stage, const Options& options) {
    constexpr int MIDDLING = 50;
    if (options.level) return *options.level;
    if (placeOfStage(tables, stage.Stage_ID)) return levelOfComers(tables, stage.Stage_ID);
    return stage.Open_Con.level ? stage.Open_Con.level.value : MIDDLING;
}

void printOutcome(Trials& trials, const StageRow& stage, const Options& options) {
    const int level = levelFor(trials.tables(), stage, options);
    const Trials::Outcome mean = trials.outcome(stage, level, options.seeds);
    std::puts("    stage  level     power   won  timed out  seconds  life left");
    // The cast is for %lld, which wants a long long; int64_t is another type on some platforms.
    std::printf("%9lld  %5d  %8.0f  %3.0f%%  %8.0f%%  %7.0f  %8.0f%%\n",
                static_cast<long long>(stage.Stage_ID), level, mean.power, mean.won * 100,
                mean.timedOut * 100, mean.seconds, mean.life * 100);
}

// For numbers that the user typed: an unknown one becomes a message, where findStage() gives null.
const StageRow& stageOf(const Tables& tables, int64_t id) {
    if (const StageRow* stage = findStage(tables, id)) return *stage;
    throw std::invalid_argument("there is no stage " + std::to_string(id));
}

void fightStage(Trials& trials, const Options& options) {
    const Tables& tables = trials.tables();
    const StageRow& stage = stageOf(tables, numberOf(options.what, 1));
    // The told fight is apart from the mean below, which plays its own seeds from 1 on.
    if (options.seed != 0) {
        // Frames are kept for this one fight, as printActions() goes through its record; outcome()
        // keeps none.
        const auto fought = trials.fight(stage, levelFor(tables, stage, options), options.seed,
                                         {.keepFrames = true});
        printActions(std::cout, tables, fought.fight->get_rcd(), CLIENT_STEP);
        std::cout << (fought.winner == Winner::SIDE_1 ? "Won.\n\n" : "Lost.\n\n");
        printUnits(std::cout, tables, fought.fight->get_rcd());
        std::cout << '\n';
    }
    // Prints through stdio after the stream above; the order holds because both are synchronised
    // by default.
    printOutcome(trials, stage, options);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 2 || std::string_view(arguments[1]) == "--help") {
        std::cout << HELP;
        // Asking for help is a success, giving no argument a failure.
        return count < 2;
    }
    const Options options = parseOptions({arguments + 1, size_t(count - 1)});
    Trials trials;
    // The count becomes 1, as many systems keep only the low 8 bits of a status and 256 would look
    // like success.
    if (options.what == "campaign") return printBalance(std::cout, trials, options.seeds) ? 1 : 0;
    if (options.what == "modes") return printModes(std::cout, trials, options.seeds) ? 1 : 0;
    if (options.what == "tasks")
        suggestPowers(trials, options.seeds);
    else if (options.what == "tune")
        printTuning(std::cout, trials, options.seeds);
    else
        fightStage(trials, options);
    return 0;
} catch (const std::exception& error) {
    std::cerr << "fight: " << error.what() << '\n';
    return 1;
}
