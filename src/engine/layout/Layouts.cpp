/*
 * Builds trees of nodes from layout files and tells what such a file needs and how it is animated.
 * The files come from LayoutFile::get, and when it gives null, load returns null, assets stays
 * without entries and timeline falls back to a short delay. The strings set by useStrings are
 * shared by the whole program and asked by layoutText, so they should be set before texts are
 * looked up.
 */
#include "engine/layout/Layouts.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/layout/LayoutFile.h"
#include "engine/layout/LayoutRules.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {

layouts::Strings strings;

// Keeps the names in the order in which they were first found.
void addOnce(std::vector<std::string>& list, const std::string& name) {
    if (std::ranges::find(list, name) == list.end()) list.push_back(name);
}

/// Walks a layout and those embedded in it.
class AssetSearch {
public:
    void search(const std::string& file) {
        if (std::ranges::find(searched_, file) != searched_.end()) return;
        // Noted before the content is walked, so that layouts which embed each other come to an
        // end: if A embeds B and B embeds A, the second call for A returns at once.
        searched_.push_back(file);
        const auto layout = LayoutFile::get(file);
        if (!layout) return;
        search(layout->root);
        for (const LayoutTimeline::Ptr& line : layout->timelines)
            for (const LayoutTimeline::Track& track : line->tracks)
                for (const std::string& picture : track.pictures) addOnce(found.pictures, picture);
    }
    layouts::Assets found;

private:
    void search(const LayoutFile::Item& item) {
        // Only keys that the item was given are looked at, and only their string values can name
        // an asset.
        for (const LayoutKey* key : item.given) {
            const Json& value = item.keys[key->name];
            if (value.is_string()) add(key->asset, value.get<std::string>());
        }
        for (const LayoutFile::Item& child : item.children) search(child);
    }
    void add(LayoutKey::Asset asset, const std::string& name) {
        using Asset = LayoutKey::Asset;
        if (asset == Asset::Picture) addOnce(found.pictures, name);
        if (asset == Asset::FlipBook) addOnce(found.flipBooks, name);
        if (asset == Asset::Skeleton) addOnce(found.skeletons, name);
        if (asset == Asset::Layout) search(name);
    }

    std::vector<std::string> searched_;
};

}  // namespace

std::string layoutText(const std::string& text) {
    if (!text.starts_with('@')) return text;
    // "@bag" asks for "bag". Without a look-up, or when it gives null, the text is logged and
    // shown with its "@".
    if (const std::string* found = strings ? strings(text.substr(1)) : nullptr) return *found;
    logError("layouts", "no text for " + text);
    return text;
}

namespace layouts {

NodePtr load(std::string_view name, std::optional<Size> size) {
    const auto file = LayoutFile::get(std::string(name));
    const NodePtr root = file ? file->build() : nullptr;
    if (!root) return nullptr;
    const Size screen = director().screen();
    if (size || file->root.fills) {
        // The root's own width and height rules are cleared before layOut runs, and the forced
        // size takes their place. A given size goes before the screen's.
        layoutRules(*root).width = layoutRules(*root).height = {};
        root->forceSize(size.value_or(screen));
    }
    layOut(*root, screen);
    return root;
}

std::string fileOf(const Node& root) {
    const auto* source = root.attached<LayoutSource>();
    return source ? source->file : std::string();
}

Assets assets(std::string_view file) {
    AssetSearch search;
    search.search(std::string(file));
    return search.found;
}

void useStrings(Strings lookUp) { strings = std::move(lookUp); }

Action timeline(std::string_view file, std::string_view name,
                std::function<void(const std::string&)> onEvent) {
    const auto layout = LayoutFile::get(std::string(file));
    // A missing timeline is logged here once; for a missing layout nothing is logged at this
    // point.
    if (const auto line = layout ? layout->timeline(name) : nullptr)
        return LayoutTimeline::play(line, std::move(onEvent));
    if (layout) logOnce("layouts", layout->name + " has no timeline " + std::string(name));
    return act::delay(FRAME);  // takes time, so that it can be played for ever
}

void showEnd(Node& node, std::string_view file, std::string_view name) {
    const Action action = timeline(file, name);
    // A new run goes straight to the end, so curves get their value at that time and each track
    // runs only the last step it reached.
    action.start()->seek(node, action.duration());
}

void forget() { LayoutFile::forget(); }

}  // namespace layouts

}  // namespace engine
