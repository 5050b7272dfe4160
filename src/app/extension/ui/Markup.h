#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/config/text/Literal.h"

namespace game::ex {

/// The largest letters that a mark can ask for.
inline constexpr double MOST_SIZE = 100;

/// A stretch of a marked-up text: words, or a mark like "[c=#FF0000]".
struct MarkupPiece {
    std::string_view text;           ///< as written, with its brackets
    std::string_view name, value{};  ///< both empty for words

    bool isTag() const { return !name.empty(); }
};

/// Cuts a text at its marks. Brackets that are no mark are words like any other.
std::vector<MarkupPiece> formatString(std::string_view markup);

/// Makes what another player has written safe to stand in a marked-up text, in either notation: it
/// shows as it was typed, but for emotions and links. Plain labels take such texts as they are.
std::string plain(std::string_view text);

/// The same with no mark left at all.
using game::literal;
using game::shown;

}  // namespace game::ex
