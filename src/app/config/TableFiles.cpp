/*
 * Builds the function that turns a table's name into its file's text; of all tables, only "String"
 * depends on the language.
 */
#include "app/config/TableFiles.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace game {

Tables::Source tableFiles(std::vector<std::filesystem::path> folders, const std::string& language) {
    return [folders = std::move(folders), language](const std::string& table) {
        const std::string file =
            table == "String" ? "text/" + language + ".tsv" : "config/" + table + ".tsv";
        // The first folder where the file opens wins, so an earlier folder overrides a later one.
        for (const std::filesystem::path& folder : folders)
            if (std::ifstream stream(folder / file, std::ios::binary); stream)
                return (std::ostringstream() << stream.rdbuf()).str();
        throw std::runtime_error(table + ": no file " + file);
    };
}

}  // namespace game
