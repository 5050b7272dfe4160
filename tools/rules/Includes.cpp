#include <algorithm>
#include <map>
#include <set>

#include "Rules.h"

namespace rules {

namespace {

enum Layer { ENGINE, CONFIG, NET, MODEL, COMBAT, FRAME, COMMON, FEATURE, TRIGGERS, START, OUTSIDE };

constexpr std::string_view UTILS = "app/utils/";

/// The first folder that a path begins with counts.
constexpr std::pair<std::string_view, Layer> LAYERS[] = {
    {"engine/", ENGINE},
    {"app/Registry.h", CONFIG},
    {"app/Service.h", CONFIG},
    {"app/BuildConfig.h", CONFIG},
    {"app/config/", CONFIG},
    {"app/events/", CONFIG},
    {"net/", NET},
    {"proto/", NET},
    {"app/model/", MODEL},
    {"app/combat/", COMBAT},
    {"app/manager/triggers/", TRIGGERS},
    {"app/extension/", FRAME},
    {"app/components/", FRAME},
    {UTILS, FRAME},
    {"app/services/", FRAME},
    {"app/manager/", FRAME},
    {"app/module/common/", COMMON},
    {Features::FOLDER, FEATURE},
    {"app/start/", START},
    {"app/update/", START},
};

/// Paths are as an `#include` writes them.
Layer layerOf(std::string_view path) {
    for (const auto& [folder, layer] : LAYERS)
        if (path.starts_with(folder)) return layer;
    return OUTSIDE;
}

/// By feature, the others that its file `uses` names, one a line.
using Uses = std::map<std::string, std::set<std::string>>;

Uses usesOf(const Files& files, const Features& features) {
    Uses uses;
    for (const File& file : files)
        if (file.path.starts_with("src/app/module/") && file.path.ends_with("/uses"))
            for (const std::string_view line : linesOf(file.text))
                uses[features.nameOf(file.path.substr(4))].emplace(line);
    return uses;
}

bool reaches(Uses& uses, const std::string& from, const std::string& to,
             std::set<std::string>& seen) {
    return std::ranges::any_of(uses[from], [&](const std::string& next) {
        return next == to || (seen.insert(next).second && reaches(uses, next, to, seen));
    });
}

/// Why a file of the client may not include a header; null when it may.
const char* objection(std::string_view file, std::string_view header, const Features& features,
                      Uses& uses) {
    // Whoever includes a public header gets what that includes.
    const Layer own = features.isPublic(file) ? FRAME : layerOf(file);
    const Layer other = features.isPublic(header) ? FRAME : layerOf(header);
    if (other > own)
        return other == OUTSIDE ? "it is in no layer; give its path from src/"
                                : "it is in a higher layer";
    if (file.starts_with(UTILS) && other > CONFIG && !header.starts_with(UTILS))
        return "utils know no record and no screen";
    const std::string feature = features.nameOf(file), foreign = features.nameOf(header);
    if (own == FEATURE && other == FEATURE && feature != foreign &&
        !uses[feature].contains(foreign))
        return "it is private to a feature that the file `uses` doesn't name";
    return nullptr;
}

const char* serversObjection(std::string_view header) {
    const Layer layer = layerOf(header);
    return layer > COMBAT && layer != OUTSIDE ? "the server knows no screen" : nullptr;
}

}  // namespace

Faults checkIncludes(const Files& files) {
    Faults faults;
    const Features features(files);
    Uses uses = usesOf(files, features);
    for (const auto& entry : Uses(uses))
        if (std::set<std::string> seen; reaches(uses, entry.first, entry.first, seen))
            faults.push_back("The `uses` of " + entry.first + " lead round in a circle.");

    for (const File& file : files) {
        if (!isCode(file)) continue;
        for (const std::string_view line : linesOf(file.text)) {
            if (!line.starts_with("#include \"")) continue;
            const std::string header = quotedIn(line);
            const char* why = file.path.starts_with("src/")
                                  ? objection(file.path.substr(4), header, features, uses)
                                  : serversObjection(header);
            if (why) faults.push_back(file.path + ": may not include " + header + ": " + why);
        }
    }
    return faults;
}

}  // namespace rules
