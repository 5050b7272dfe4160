/*
 * Matches the brackets of a text first, then walks it from left to right and cuts it into pieces
 * that are views into the caller's string, which must outlive them. Where closed brackets are
 * nested, the outermost pair makes the piece. `plain` builds on the same cut: links, emotions and
 * colours beside a link stay marks, and the rest goes through `literal`.
 */
#include "app/extension/ui/Markup.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Color.h"

namespace game::ex {

namespace {

/// Where the bracket that opens here closes again; npos if it doesn't.
std::vector<size_t> closings(std::string_view markup) {
    // `open` is a stack, so a closing bracket meets the nearest open one. In "[a[b]" the bracket
    // at 2 closes at 4 and the one at 0 keeps npos, so "[a" stays words.
    std::vector<size_t> closing(markup.size(), markup.npos), open;
    for (size_t i = 0; i < markup.size(); ++i) {
        if (markup[i] == '[') open.push_back(i);
        if (markup[i] != ']' || open.empty()) continue;
        closing[open.back()] = i;
        open.pop_back();
    }
    return closing;
}

/// The value may hold brackets itself: "[ch=[Sword]]".
MarkupPiece readGroup(std::string_view group) {
    const std::string_view inside = group.substr(1, group.size() - 2);
    // The last '=' splits, but one at the very end doesn't count, so a mark has at least one
    // character of value. "c=#FF0000" gives "c" and "#FF0000"; "abc=" stays words.
    const size_t equals = inside.size() < 3 ? inside.npos : inside.rfind('=', inside.size() - 2);
    if (equals == inside.npos || equals == 0) return {group, {}};
    return {group, inside.substr(0, equals), inside.substr(equals + 1)};
}

bool isEmotion(const MarkupPiece& piece) {
    return (piece.name == "s" || piece.name == "smile") && piece.value.size() <= 3 &&
           std::ranges::all_of(piece.value, [](unsigned char c) { return std::isdigit(c); });
}

bool isLink(const MarkupPiece& piece) { return piece.name == "ch"; }

/// Chat puts a link between its own colour and that of the words behind it.
bool isColorOfLink(const std::vector<MarkupPiece>& pieces, size_t i) {
    // Just the direct neighbours count: with words between the colour and the link, the colour is
    // made literal.
    const bool atLink =
        (i > 0 && isLink(pieces[i - 1])) || (i + 1 < pieces.size() && isLink(pieces[i + 1]));
    return pieces[i].name == "c" && atLink && engine::Color::parse(pieces[i].value);
}

}  // namespace

std::vector<MarkupPiece> formatString(std::string_view markup) {
    const std::vector<size_t> closing = closings(markup);
    std::vector<MarkupPiece> pieces;
    size_t start = 0;
    for (size_t i = 0; i < markup.size(); ++i) {
        if (closing[i] == markup.npos) continue;
        if (i > start) pieces.push_back({markup.substr(start, i - start), {}});
        pieces.push_back(readGroup(markup.substr(i, closing[i] + 1 - i)));
        i = closing[i];
        start = i + 1;
    }
    if (start < markup.size()) pieces.push_back({markup.substr(start), {}});
    return pieces;
}

std::string plain(std::string_view text) {
    const std::vector<MarkupPiece> pieces = formatString(text);
    std::string result;
    for (size_t i = 0; i < pieces.size(); ++i) {
        const MarkupPiece& piece = pieces[i];
        if (isLink(piece))
            result.append("[ch=").append(literal(piece.value)).append("]");
        else if (isEmotion(piece) || isColorOfLink(pieces, i))
            result.append(piece.text);
        else
            result.append(literal(piece.text));
    }
    return result;
}

}  // namespace game::ex
