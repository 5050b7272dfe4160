// Run in the project's folder: prints what breaks the rules of Rules.h.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "tools/rules/Rules.h"

namespace {

void read(const char* folder, rules::Files& files) {
    // Paths keep the given folder as their beginning, as in src/app/..., which is the form the
    // rules compare with. A missing folder makes the iterator throw, and that ends the program.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string ending = entry.path().extension();
        const bool wanted = ending == ".h" || ending == ".cpp" || ending == ".json" ||
                            ending == ".tsv" || ending == ".rules" ||
                            entry.path().filename() == "NAMES.md" ||
                            entry.path().filename() == "uses";
        if (!wanted) continue;
        const std::ifstream stream(entry.path(), std::ios::binary);
        files.push_back({entry.path(), (std::ostringstream() << stream.rdbuf()).str()});
    }
}

}  // namespace

int main() {
    rules::Files files;
    for (const char* folder : {"src", "server", "res/View", "res/text", "res/art"})
        read(folder, files);

    bool sound = true;
    // Goes on after a fault, so one run prints the faults of every rule; sound only remembers
    // whether there were any.
    const auto print = [&](const rules::Faults& faults) {
        for (const std::string& fault : faults) std::cout << fault << '\n';
        sound = sound && faults.empty();
    };
    for (const auto check : {rules::checkIncludes, rules::checkScreens, rules::checkWords,
                             rules::checkNames, rules::checkComments})
        print(check(files));
    // The tests are added only now, so the checks above don't see them, while checkLumps gets them
    // together with the rest.
    read("tests", files);
    print(rules::checkLumps(files));
    return sound ? 0 : 1;
}
