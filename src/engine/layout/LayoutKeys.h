#pragma once

#include <functional>
#include <span>
#include <string_view>

#include "engine/files/Entry.h"
#include "engine/scene/Node.h"

namespace engine {

/// A key that nodes in layout files may have.
struct LayoutKey {
    /// What has to be loaded for its value.
    enum class Asset : uint8_t { None, Picture, FlipBook, Skeleton, Layout };

    const char* name;
    /// Takes the value over into the node; `all` are the node's other keys. Throws when it is
    /// wrong.
    std::function<void(Node& node, const Entry& value, const Entry& all)> apply;
    Asset asset = Asset::None;
};

/// A `type` of nodes.
struct LayoutKind {
    /// What gives a node its size when the file doesn't; and what "fit" means.
    enum class Size : uint8_t {
        Own,      ///< nothing, or its children
        Content,  ///< its picture or text
        Parent    ///< it fills its parent, or fits its children
    };

    const char* name;
    NodePtr (*make)(const Entry& all);
    std::vector<LayoutKey> keys;  ///< beside those of every node, in the order in which they apply
    Size size = Size::Own;
};

/// Null when there is none.
const LayoutKind* layoutKind(std::string_view name);
/// The keys of every node, in the order in which they apply after those of the kind.
std::span<const LayoutKey> commonLayoutKeys();

/// What a text of a layout shows: itself, or with an "@" the entry of the strings file.
std::string layoutText(const std::string& text);

}  // namespace engine
