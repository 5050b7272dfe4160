/*
 * Keeps ready-made option records under two keys, a kind and a name, so that one look can be
 * fetched wherever it is needed. Construction fills the cache with the built-in looks through the
 * same registration call that later additions use. Lookups answer a pointer into the cache, and
 * one shared instance is built on first use.
 */
#include "app/extension/OptionCache.h"

namespace game {

namespace {

using namespace engine;
using namespace ex;

constexpr Color SOFT{64, 64, 64, 255};

struct NamedLook {
    const char *kind, *name;
    Op options;
};

/// A figure that cross-fades between standing and walking.
std::vector<Mix> walking(const std::string& still) {
    // One entry for each way, since a mix covers a single direction: walking("idle") gives idle to
    // move and move to idle, 0.2 seconds each.
    return {{still, "move", 0.2}, {"move", still, 0.2}};
}

std::vector<NamedLook> gamePresets() {
    return {
        {"label", "LABEL_TEXT", op().shadow({.color = SOFT, .offset = {1.5, -1.5}})},
        {"label", "LABEL_BUTTON", op().outline({.size = 1, .color = SOFT})},
        {"label", "LABEL_TEXT_BOLD",
         op().shadow({.color = SOFT, .offset = {1, -1}}).outline({.size = 1, .color = SOFT})},
        {"label", "LABEL_TITLE", op().shadow({.color = BLACK, .offset = {1, -1}})},
        {"label", "LABEL_DEFAULT",
         op().clipMargin(true)
             .fontSize(50)
             .strColor({0, 255, 0, 255})
             .shadow({.color = WHITE, .offset = {2, -2}, .radius = 5})
             .outline({.size = 5, .color = {255, 0, 0, 255}})},
        {"label", "LABEL_MAP",
         op().clipMargin(true)
             .fontSize(20)
             .shadow({.color = BLACK, .offset = {1, -1}, .radius = 5})
             .outline({.size = 1, .color = BLACK})},
        {"label", "LABEL_EXPBAR",
         op().clipMargin(true).fontSize(14).strColor(WHITE).outline({.size = 1, .color = BLACK})},
        {"cmlabel", "CMLABEL_RANK_POW",
         op().file("num_dmg_5.png").width(19).height(33).anchor(CENTER)},
        {"skeleton", "HELP",
         op().file("nvjianshi")
             .scale(0.8)
             .animation({.name = "stand", .loop = true})
             .mix(walking("stand"))},
        {"skeleton", "HELP_CIKE",
         op().file("13100002")
             .scale(1.5)
             .animation({.name = "move", .loop = true})
             .mix(walking("idle"))},
        {"skeleton", "HELP_MUSHI",
         op().file("14000002")
             .scale(1.5)
             .animation({.name = "move", .loop = true})
             .mix(walking("idle"))},
        {"skeleton", "HARM", op().file("10050001").animation({.name = "idle", .loop = true})},
    };
}

}  // namespace

OptionCache::OptionCache() {
    // The options are copied here, as the preset is an lvalue; the temporary list lives until the
    // loop ends.
    for (NamedLook& preset : gamePresets()) regist(preset.kind, preset.name, preset.options);
}

void OptionCache::regist(std::string_view kind, std::string_view name, Op options) {
    // Creates the kind on first use; a name already registered under it gets the new options
    // instead of a second entry.
    cache_[std::string(kind)].insert_or_assign(std::string(name), std::move(options));
}

// An empty name drops the whole kind with all its names; an unknown kind or name changes nothing.
void OptionCache::unregist(std::string_view kind, std::string_view name) {
    const auto found = cache_.find(kind);
    if (found == cache_.end()) return;
    if (name.empty())
        cache_.erase(found);
    else
        found->second.erase(std::string(name));
}

// Null when the kind or the name is unknown. The cache keeps ownership, so the pointer must not be
// used after its entry is unregistered.
const Op* OptionCache::get(std::string_view kind, std::string_view name) const {
    const auto named = cache_.find(kind);
    if (named == cache_.end()) return nullptr;
    const auto found = named->second.find(name);
    return found == named->second.end() ? nullptr : &found->second;
}

OptionCache& ex::presets() {
    static OptionCache cache;
    return cache;
}

}  // namespace game
