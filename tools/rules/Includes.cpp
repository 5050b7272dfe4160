/*
 * Holds every quoted include against an order of layers, in which a file may reach its own layer
 * and those below. The features' public headers and `uses` are gathered first, and the `uses` are
 * searched for circles. Then each file of the client is judged by its layer and its feature, and
 * code outside src/ by a simpler rule for the server. The layers of public headers are worked out
 * when first asked for and kept, so that object changes during the checks.
 */
#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "Rules.h"

namespace rules {

namespace {

/// From the bottom up.
enum Layer {
    // The order is the rule, as layers are compared by number. OUTSIDE has to stay last, so that a
    // header in no layer lies above every layer.
    ENGINE,
    CONFIG,
    UTILS,
    NET,
    MODEL,
    COMBAT,
    EXTENSION,
    COMPONENTS,
    MANAGER,
    SERVICES,
    CONNECTION,
    COMMON,
    FEATURE,
    TRIGGERS,
    START,
    OUTSIDE
};

/// The first folder that a path begins with counts.
constexpr std::pair<std::string_view, Layer> LAYERS[] = {
    {"engine/", ENGINE},
    {"app/Registry.h", CONFIG},
    {"app/Service.h", CONFIG},
    {"app/BuildConfig.h", CONFIG},
    {"app/config/", CONFIG},
    {"app/events/", CONFIG},
    {"app/utils/", UTILS},
    {"net/", NET},
    {"proto/", NET},
    {"app/model/", MODEL},
    {"app/combat/", COMBAT},
    {"app/extension/", EXTENSION},
    {"app/components/", COMPONENTS},
    {"app/manager/connection/", CONNECTION},
    {"app/manager/sdk/", CONNECTION},
    {"app/manager/triggers/", TRIGGERS},
    {"app/manager/", MANAGER},
    {"app/services/", SERVICES},
    {"app/module/common/", COMMON},
    {Features::FOLDER, FEATURE},
    {"app/start/", START},
    {"app/update/", START},
};

// Includes in angle brackets are left out, so system and library headers are never judged.
std::vector<std::string> includesOf(const File& file) {
    std::vector<std::string> headers;
    for (const std::string_view line : linesOf(file.text))
        if (line.starts_with("#include \"")) headers.push_back(quotedIn(line));
    return headers;
}

/// Paths are as an `#include` writes them.
Layer layerOf(std::string_view path) {
    // The order of rows matters where folders nest: "app/manager/sdk/" has to stand before
    // "app/manager/", or its headers would count as MANAGER.
    for (const auto& [folder, layer] : LAYERS)
        if (path.starts_with(folder)) return layer;
    return OUTSIDE;
}

/// A feature's public header stands as high as what it includes, since whoever includes it gets
/// that.
class PublicHeaders {
public:
    // Cuts off "src/", so that the keys read as an `#include` writes them.
    PublicHeaders(const Files& files, const Features& features) {
        for (const File& file : files)
            if (file.path.starts_with("src/") && features.isPublic(file.path.substr(4)))
                headers_[file.path.substr(4)] = {includesOf(file)};
    }
    bool contains(const std::string& path) const { return headers_.contains(path); }
    /// The layer of any header.
    Layer layerOf(const std::string& path) {
        const auto found = headers_.find(path);
        if (found == headers_.end()) return rules::layerOf(path);
        Header& header = found->second;
        // The list is emptied before the headers in it are followed. That ends the recursion when
        // public headers include each other, and later calls find the layer ready.
        for (const std::string& included : std::exchange(header.includes, {}))
            header.layer = std::max(header.layer, layerOf(included));
        return header.layer;
    }

private:
    struct Header {
        std::vector<std::string> includes;  ///< until they are counted
        // The lowest that a public header can stand: one that includes only app/config/ stays
        // here, one that includes app/services/ rises to SERVICES.
        Layer layer = EXTENSION;
    };
    std::map<std::string, Header> headers_;
};

/// By feature, the others that its file `uses` names, one a line.
using Uses = std::map<std::string, std::set<std::string>>;

// A feature without such a file has no entry here, though looking it up with [] later adds an
// empty one.
Uses usesOf(const Files& files, const Features& features) {
    Uses uses;
    for (const File& file : files)
        if (file.path.starts_with("src/app/module/") && file.path.ends_with("/uses"))
            for (const std::string_view line : linesOf(file.text))
                uses[features.nameOf(file.path.substr(4))].emplace(line);
    return uses;
}

// Searches depth first. The names in `seen` aren't followed twice, which ends the search in a
// circle that doesn't touch `to`. From a to a, where a uses b and b uses a, it goes to b and finds
// a there.
bool reaches(Uses& uses, const std::string& from, const std::string& to,
             std::set<std::string>& seen) {
    return std::ranges::any_of(uses[from], [&](const std::string& next) {
        return next == to || (seen.insert(next).second && reaches(uses, next, to, seen));
    });
}

/// Why a file of the client may not include a header; null when it may.
const char* objection(const std::string& file, const std::string& header, const Features& features,
                      PublicHeaders& publicHeaders, Uses& uses) {
    // A public header is judged as SERVICES instead of FEATURE, so it can't pull in the private
    // headers of its own feature.
    const Layer own = publicHeaders.contains(file) ? SERVICES : layerOf(file);
    const Layer other = publicHeaders.layerOf(header);
    if (other > own)
        return other == OUTSIDE ? "it is in no layer; give its path from src/"
                                : "it is in a higher layer";
    const std::string feature = features.nameOf(file), foreign = features.nameOf(header);
    // Concerns private headers only: a foreign public header that stands below FEATURE needs no
    // entry in `uses`.
    if (own == FEATURE && other == FEATURE && feature != foreign &&
        !uses[feature].contains(foreign))
        return "it is private to a feature that the file `uses` doesn't name";
    return nullptr;
}

// The server shares the layers up to COMBAT. A header in no layer is allowed here, unlike in the
// client. Public headers count by their folder, and so are refused with their feature.
const char* serversObjection(std::string_view header) {
    const Layer layer = layerOf(header);
    return layer > COMBAT && layer != OUTSIDE ? "the server knows no screen" : nullptr;
}

}  // namespace

Faults checkIncludes(const Files& files) {
    Faults faults;
    const Features features(files);
    PublicHeaders publicHeaders(files, features);
    Uses uses = usesOf(files, features);
    // Goes over a copy, because reaches() may add empty entries to the map. Each feature on a
    // circle gets a fault of its own, with a fresh `seen`.
    for (const auto& entry : Uses(uses))
        if (std::set<std::string> seen; reaches(uses, entry.first, entry.first, seen))
            faults.push_back("The `uses` of " + entry.first + " lead round in a circle.");

    for (const File& file : files) {
        if (!isCode(file)) continue;
        for (const std::string& header : includesOf(file)) {
            const char* why =
                file.path.starts_with("src/")
                    ? objection(file.path.substr(4), header, features, publicHeaders, uses)
                    : serversObjection(header);
            if (why) faults.push_back(file.path + ": may not include " + header + ": " + why);
        }
    }
    return faults;
}

}  // namespace rules
