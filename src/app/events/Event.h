#pragma once

#include <cstdint>
#include <string_view>

namespace game {

/// What happened, where the news travels, and what it carries, declared in one place, so that the
/// one who posts and the one who listens can't differ:
///
///     inline constexpr Event<StageSynced> PVE_STAGE_SYNCED{"pve.stage.synced", channel::PVE};
///
/// Names match without regard to letter case. An event without a channel goes to the whole app.
template <class Payload = void>
struct Event {
    std::string_view name;
    std::string_view channel = {};

    /// The same for equal names on one channel.
    constexpr uint64_t key() const {
        uint64_t hash = 14695981039346656037u;
        const auto add = [&hash](unsigned char c) { hash = (hash ^ c) * 1099511628211u; };
        for (const char c : name) add(c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c);
        add('\n');
        for (const char c : channel) add(c);
        return hash;
    }
};

}  // namespace game
