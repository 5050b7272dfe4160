// The static tables of the game, as files: see the usage below.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "app/config/table/TableFiles.h"
#include "tools/tables/Check.h"
#include "tools/tables/Maker.h"

namespace fs = std::filesystem;

namespace {

const fs::path WRITTEN = "res/config";
const fs::path PLANS = "tools/tables/plans";

constexpr const char* USAGE =
    "Run in the project's folder:\n"
    "  tables make FOLDER     makes the tables that no file in res/config/ gives\n"
    "  tables check FOLDER…   looks for faults in the tables of these resource folders\n";

std::string fileText(const fs::path& path) {
    // Binary mode keeps the bytes as they are. A file that can't be opened gives an empty text and
    // no exception, which is why callers ask for its existence first.
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

/// A table's file, or else what its maker gives: a maker may read any other table.
std::string tableText(const game::Tables& tables, const std::string& name) {
    // The order is the precedence: a written table wins over a plan, and a plan over a maker.
    for (const fs::path& folder : {WRITTEN, PLANS})
        if (const fs::path file = folder / (name + ".tsv"); fs::exists(file)) return fileText(file);
    const auto maker = Maker::all().find(name);
    if (maker == Maker::all().end()) throw std::runtime_error(name + ": no file and no maker");
    // The maker gets the same tables and may bring about further calls of this function, so makers
    // must not need each other in a circle.
    return maker->second(tables).str();
}

void make(const fs::path& folder) {
    // The loader refers to the very object being constructed, so it may run only once the
    // constructor is done.
    const game::Tables tables([&](const std::string& name) { return tableText(tables, name); });
    fs::create_directories(folder);
    for (const auto& [name, maker] : Maker::all()) {
        const fs::path file = folder / (name + ".tsv");
        // A table that has a written file needs no made one; a copy left by an earlier run is
        // removed, so that it can't stand beside the written file.
        if (fs::exists(WRITTEN / file.filename()))
            fs::remove(file);
        else
            std::ofstream(file, std::ios::binary) << maker(tables).str();
    }
}

bool check(const std::vector<fs::path>& folders) {
    const game::Tables tables([files = game::tableFiles(folders)](const std::string& name) {
        // A plan takes precedence over the file of that name in the folders.
        const fs::path plan = PLANS / (name + ".tsv");
        return fs::exists(plan) ? fileText(plan) : files(name);
    });
    game::Check check(tables);
    // The checks across tables run only if readAll reports success.
    if (check.readAll()) {
        check.textsAndGoods();
        for (const auto& group : game::CheckGroup::all()) group(check);
    }
    if (check.faults()) std::cout << check.faults() << " faults\n";
    return check.faults() == 0;
}

}  // namespace

// The exit code is 0 for success, 1 for faults found or an exception, and 2 for a wrong command
// line, which also prints the usage.
int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    try {
        if (arguments.size() == 2 && arguments[0] == "make") {
            make(arguments[1]);
            return 0;
        }
        if (arguments.size() > 1 && arguments[0] == "check")
            return check({arguments.begin() + 1, arguments.end()}) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
    std::cerr << USAGE;
    return 2;
}
