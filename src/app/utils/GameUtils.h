#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

/// Small rules that many screens share. Countdowns are in AmountsAndTimes.h, the check of names in
/// config/heroes/NameRules.h, counting and splitting characters in the engine's Utf8.h.
namespace game {

/// The pieces in which a text is typed out, each closed once it has so many bytes. Only characters
/// of one or three bytes are kept.
std::vector<std::string> subForNum(std::string_view text, size_t bytes);  ///< unused

// ---- Ids

enum IdType { ID_TYPE_UNKNOWN, ID_TYPE_ITEM, ID_TYPE_EQUIP, ID_TYPE_CARD, ID_TYPE_PET };
/// Tells only items from everything else. Unused.
constexpr IdType getIdType(int64_t id) {
    return id / 10'000'000 == 16 ? ID_TYPE_ITEM : ID_TYPE_UNKNOWN;
}

/// The first record of a list with an id, or null.
template <class List>
auto* getPetById(int64_t id, const List& list) {  ///< unused
    const auto found = std::ranges::find_if(list, [id](const auto& pet) { return pet.id == id; });
    return found == list.end() ? nullptr : &*found;
}

// ---- Shapes

/// Whether a point lies inside the outline with these corners, by the even-odd rule.
bool judgeInNode(engine::Vec2 point, std::span<const engine::Vec2> outline);

// ---- Sharing

/// Only the editions of the game's own channel can share.
bool checkShare();

/// In the writable folder.
inline constexpr const char* CAPTURE_FILE = "screenShort.jpg";
/// Saves a picture of a node, or of the whole screen, as CAPTURE_FILE, and calls back in the next
/// frame.
void capture(engine::Node* node = nullptr,
             std::function<void(bool saved, const std::string& path)> done = {});

}  // namespace game
