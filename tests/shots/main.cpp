/*
 * Runs the shots as a command-line program. The arguments become Options, choose picks the states,
 * and run registers one test for each state and width before it opens the window and starts them.
 * Sheets are made afterwards from the pictures of the first width. The exit code is that of the
 * tests, or 1 when an exception such as a wrong name ends the program early.
 */
#include <cstdio>
#include <cstdlib>
#include <map>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"
#include "shots/Sheet.h"
#include "shots/Shot.h"

namespace {

constexpr const char* HELP = R"(Opens, checks and draws screens: those named, or all of them.

  shots [--width N] [--to FOLDER] [--sheet] [FEATURE | SCREEN | SCREEN.STATE]...

  --width N    only this width; otherwise 1136 is drawn, and 960 and 1387 when they have a flaw
  --to FOLDER  for the pictures, in place of "pictures" beside this program
  --sheet      also puts each feature's pictures together on a sheet
)";

constexpr int WIDTHS[] = {1136, 960, 1387};  ///< the first is always drawn
constexpr std::string_view FEATURE_FOLDERS = FEATURES;

struct Options {
    std::vector<int> widths{std::begin(WIDTHS), std::end(WIDTHS)};
    std::string folder = engine::files::programFolder() + "pictures";
    bool sheet = false;
    std::vector<std::string> names;
};

Options parse(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        // Without a value after it, the option falls through to the branch for unknown ones and
        // shows the help. A width below 960, or a word that atoi reads as 0, becomes 960.
        if (word == "--width" && i + 1 < count)
            options.widths = {std::max(960, std::atoi(arguments[++i]))};
        else if (word == "--to" && i + 1 < count)
            options.folder = arguments[++i];
        else if (word == "--sheet")
            options.sheet = true;
        else if (word.starts_with("-"))
            throw std::invalid_argument(HELP);
        else
            options.names.push_back(word);
    }
    return options;
}

bool isFeature(const std::string& name) {
    // The commas make only whole names match, so the list has to begin and end with one too.
    return FEATURE_FOLDERS.find("," + name + ",") != FEATURE_FOLDERS.npos;
}

/// The first folder of a feature on the way to the file that lists the screen.
std::string featureOf(const std::string& screen) {
    const game::ScreenRow* const row = game::Screens::find(screen);
    if (!row) throw std::invalid_argument("a shot names " + screen + ", which is no screen");
    const std::string file = row->file;
    // 11 is the length of "app/module/". For "app/module/a/b/X.h" the parts tried are "a", "b" and
    // "X.h", in that order.
    std::istringstream folders(file.substr(file.find("app/module/") + 11));
    for (std::string folder; std::getline(folders, folder, '/');)
        if (isFeature(folder)) return folder;
    throw std::logic_error(file + " is in no feature");
}

std::vector<Shot::State> choose(const std::vector<std::string>& names) {
    const std::vector<Shot::State>& all = Shot::all();
    if (names.empty()) return all;

    std::vector<Shot::State> chosen;
    for (const std::string& name : names) {
        const size_t before = chosen.size();
        // The feature is looked up first for every state, so a shot that names an unknown screen
        // stops the program whichever names were asked for.
        std::ranges::copy_if(all, std::back_inserter(chosen), [&](const auto& state) {
            return featureOf(state.screen) == name || state.screen == name || state.title() == name;
        });
        // A feature without states is accepted and adds nothing; any other name without a match is
        // an error.
        if (chosen.size() == before && !isFeature(name))
            throw std::invalid_argument("there is no feature, screen or state " + name);
    }
    return chosen;
}

void addTest(const Shot::State& state, const Shot::Order& order) {
    const std::string title = state.title(), width = std::to_string(order.width);
    // The title serves as the suite and the width as the test's name. The function returns Shot*
    // for all, because GoogleTest takes the fixture class from that type and wants a single one in
    // a suite.
    testing::RegisterTest(title.c_str(), width.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                          [make = state.make, order]() -> Shot* {
                              // This points at the copy of the order held by the function itself,
                              // which outlives the call; the shot's constructor copies it at once.
                              Shot::next = &order;
                              return make();
                          });
}

int run(const Options& options) {
    const int drawn = options.widths.front();
    std::map<std::string, std::vector<std::string>> files;  // by feature
    for (const Shot::State& state : choose(options.names)) {
        const std::string base = options.folder + "/" + state.title();
        // Only pictures of the first width go on the sheets, since the others may not have been
        // saved.
        files[featureOf(state.screen)].push_back(base + ".png");
        for (const int width : options.widths) {
            // By default a state "Alert" gets "Alert.png", "Alert.960.png" and "Alert.1387.png",
            // the last two only if flawed.
            const std::string ending = width == drawn ? "" : "." + std::to_string(width);
            addTest(state, {state.screen, width, base + ending + ".png", width != drawn});
        }
    }
    // The window opens after all names have been checked, so a mistyped one ends the program
    // without it.
    Sandbox::openWindow(drawn);
    const int result = RUN_ALL_TESTS();
    // The last test may have left another width behind, and the sheets take their cell size from
    // the screen.
    engine::director().fitScreen(drawn, 640);
    if (options.sheet)
        for (const auto& [feature, pictures] : files)
            saveSheets(pictures, options.folder + "/" + feature + ".sheet");
    std::printf("The pictures are in %s\n", options.folder.c_str());
    return result;
}

}  // namespace

int main(int count, char** arguments) {
    engine::setConsoleLevel(engine::LogLevel::Warning);
    // Set before the command line is read, so a flag given there can still override it.
    GTEST_FLAG_SET(brief, true);
    // This takes GoogleTest's own flags out of the arguments. It must run before parse, which
    // rejects unknown words that start with "-".
    testing::InitGoogleMock(&count, arguments);
    try {
        return run(parse(count, arguments));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
