#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/layout/LayoutKeys.h"
#include "engine/layout/LayoutTimeline.h"

namespace engine {

/// Hangs on the root of every tree that was built.
struct LayoutSource {
    std::string file;
};

/// A layout file as it was read, from which any number of trees are built: styles are worked in,
/// copies made, and parents added that only a name like "a.b" speaks of.
class LayoutFile {
public:
    struct Item {
        std::string name;
        const LayoutKind* kind = nullptr;
        std::vector<const LayoutKey*> given;  ///< in the order in which they apply
        Json keys = Json::object();
        std::vector<Item> children;
        Vec2 shift;          ///< of one of many copies
        bool fills = false;  ///< it has no size but its parent's
        bool free = false;   ///< its parent places the others only
    };

    /// Null, and one logged line, when the file is missing or broken.
    static std::shared_ptr<const LayoutFile> get(const std::string& name);
    /// The same from a text; the name is for the log.
    static std::shared_ptr<const LayoutFile> parse(std::string_view text, const std::string& name);
    static void forget();

    /// The tree without its place on the screen. Null when a value is wrong.
    NodePtr build() const;
    /// The first one when the name is empty; null when there is none.
    LayoutTimeline::Ptr timeline(std::string_view name) const;

    using Styles = std::map<std::string, Json>;  ///< keys by the name of the style

    std::string name;
    Styles styles;  ///< its own and those of the files that it uses
    Item root;
    std::vector<LayoutTimeline::Ptr> timelines;
};

}  // namespace engine
