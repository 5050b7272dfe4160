// Run in the project's folder: prints what breaks the rules of Rules.h.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "tools/rules/Rules.h"

int main() {
    rules::Files files;
    for (const char* folder : {"src", "server", "res/View", "res/text", "res/art"})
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

    bool sound = true;
    for (const auto check : {rules::checkIncludes, rules::checkScreens, rules::checkWords,
                             rules::checkNames, rules::checkComments})
        for (const std::string& fault : check(files)) {
            std::cout << fault << '\n';
            sound = false;
        }
    return sound ? 0 : 1;
}
