/*
 * Decides which version of the client's files counts, that of the package or that of later
 * updates. The version of the updates is kept in a small JSON file, written by saveVersion and
 * read back by chooseVersion, which drops updates that the package has overtaken.
 */
#include "app/update/Version.h"

#include <sstream>

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace game {

namespace {

// Lies beside the update folder and not in it, so dropUpdates has to remove both.
constexpr const char* FILE_NAME = "version.txt";

std::string versionOfUpdates() {
    const std::string file = engine::files::writableFolder() + FILE_NAME;
    // A missing or unreadable note counts as 1.0.0, which is older than the package's default
    // version.
    if (!engine::files::exists(file)) return "1.0.0";
    const auto json = engine::readJson(file);
    return json && json->is_object() && json->contains("version") && (*json)["version"].is_string()
               ? (*json)["version"].get<std::string>()
               : "1.0.0";
}

}  // namespace

bool isNewer(const std::string& version, const std::string& than) {
    std::istringstream left(version), right(than);
    // Each pass reads a number and the dot behind it. A text that has run out leaves 0, so 1.2
    // against 1.2.1 is decided in the third pass, 0 against 1. Parts are compared as numbers: 1.32
    // is newer than 1.4.
    while (left || right) {
        int a = 0, b = 0;
        char dot;
        left >> a >> dot;
        right >> b >> dot;
        if (a != b) return a > b;
    }
    return false;
}

std::string updateFolder() { return engine::files::writableFolder() + "ixo_update/"; }

void dropUpdates() {
    engine::files::remove(updateFolder());
    engine::files::remove(engine::files::writableFolder() + FILE_NAME);
}

std::string chooseVersion(const Version& package) {
    const std::string updated = versionOfUpdates();
    if (isNewer(updated, package.version)) return updated;
    // For a package 1.32.0, updates of 1.31.5 are dropped, and so are files without a noted
    // version. Equal versions keep their files.
    if (updated != package.version) dropUpdates();
    return package.version;
}

bool saveVersion(const Version& updated) {
    return engine::files::write(
        FILE_NAME, engine::toText({{"version", updated.version}, {"major", updated.major}}));
}

}  // namespace game
