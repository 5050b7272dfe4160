/*
 * Finds the file that belongs to a table's name and returns its whole text, either from the given
 * folders or through the engine. Both ways throw with the names of the table and the file when it
 * can't be found.
 */
#include "app/config/table/TableFiles.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "app/BuildConfig.h"
#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"
#include "engine/files/Files.h"

namespace game {

namespace {

std::string fileOf(const std::string& table) {
    // Any name that contains Event counts, so U_Event becomes config/events/U_Event.json; the
    // other files are tab-separated.
    if (table.find("Event") != table.npos) return "config/events/" + table + ".json";
    if (table == TextNameRow::TABLE) return "text/names.tsv";
    return table == StringRow::TABLE ? "text/" + build.LANGUAGE + ".tsv"
                                     : "config/" + table + ".tsv";
}

}  // namespace

Tables::Source tableFiles(std::vector<std::filesystem::path> folders) {
    return [folders = std::move(folders)](const std::string& table) {
        const std::string file = fileOf(table);
        for (const std::filesystem::path& folder : folders)
            if (std::ifstream stream(folder / file, std::ios::binary); stream)
                return (std::ostringstream() << stream.rdbuf()).str();
        throw std::runtime_error(table + ": no file " + file);
    };
}

Tables::Source gameTables() {
    return [](const std::string& table) {
        const std::string file = fileOf(table);
        if (auto text = engine::files::read(file)) return *std::move(text);
        throw std::runtime_error(table + ": no file " + file);
    };
}

}  // namespace game
