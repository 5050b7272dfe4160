/*
 * Breaks UTF-8 text into lines and returns them as views into the caller's string, which must
 * outlive them unchanged. The text is split at "\n"; with a width, each paragraph is then filled
 * line by line from pieces, and a piece too wide for a whole line is cut into letters. Widths come
 * from the caller's measure alone, so no font is known here.
 */
#include "engine/text/LineBreaks.h"

#include <algorithm>

#include "engine/base/Utf8.h"

namespace engine::lineBreaks {

namespace {

struct Range {
    char32_t first, last;
};

constexpr Range MARKS[] = {{0x300, 0x36F},   {0xE31, 0xE31},   {0xE33, 0xE3A},
                           {0xE47, 0xE4E},   {0x200D, 0x200D}, {0x20D0, 0x20FF},
                           {0x3099, 0x309A}, {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F}};
/// Scripts that are written without blanks between the words.
constexpr Range UNSPACED[] = {
    {0xE00, 0xE7F}, {0x2E80, 0xD7AF}, {0xF900, 0xFAFF}, {0xFF00, 0xFFEF}, {0x20000, 0x3FFFF}};

/// Stands for a picture in the text. It stays with what follows it, as a coin with its number.
constexpr char32_t PICTURE = 0xFFFC;

template <size_t Count>
bool isIn(const Range (&ranges)[Count], char32_t character) {
    return std::ranges::any_of(
        ranges, [&](Range r) { return character >= r.first && character <= r.last; });
}

/// Cuts before every character for which the test, given the one before it, says so.
template <class Test>
std::vector<std::string_view> cut(std::string_view text, Test cutsBetween) {
    std::vector<std::string_view> parts;
    size_t start = 0;
    char32_t before = 0;
    for (size_t place = 0; place < text.size();) {
        const Utf8Char character = utf8At(text, place);
        // No cut falls before a mark, so an accent is not torn from its letter.
        if (place > start && !isMark(character.code) && cutsBetween(before, character.code)) {
            parts.push_back(text.substr(start, place - start));
            start = place;
        }
        before = character.code;
        place += character.length;
    }
    if (start < text.size()) parts.push_back(text.substr(start));
    return parts;
}

}  // namespace

bool isMark(char32_t character) { return character >= 0x300 && isIn(MARKS, character); }

std::vector<std::string_view> pieces(std::string_view text) {
    return cut(text, [](char32_t before, char32_t character) {
        // Blanks join the piece before them, and a picture opens a piece: "a", a picture and "5 b"
        // give "a", the picture with "5 ", and "b".
        if (character == ' ') return false;
        if (before == PICTURE || character == PICTURE) return character == PICTURE;
        return before == ' ' || isIn(UNSPACED, before) || isIn(UNSPACED, character);
    });
}

std::vector<std::string_view> letters(std::string_view text) {
    return cut(text, [](char32_t, char32_t) { return true; });
}

std::string_view withoutBlanksAtEnd(std::string_view text) {
    // For nothing but blanks the search gives npos, and npos + 1 is 0: the result is empty but
    // still points into the text.
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

namespace {

using Measure = std::function<double(std::string_view)>;

std::vector<std::string_view> wrap(std::string_view text, double width, const Measure& measure) {
    std::vector<std::string_view> lines;
    size_t start = 0, end = 0;  // of the line that is being filled
    double filled = 0;
    const auto endLine = [&] {
        lines.push_back(withoutBlanksAtEnd(text.substr(start, end - start)));
        start = end;
        filled = 0;
    };
    // With kerning, a line can be wider than its pieces together: a little when they are words,
    // and by a tenth when they are letters.
    double surelyFits = 0.97;
    // The whole line is measured only near the edge: at width 100 and 0.97, a sum of 90 is taken
    // at once, 98 is measured as one stretch and 101 is refused.
    const auto fits = [&](std::string_view part, double needed) {
        if (filled + needed > width + 1e-6) return false;
        return filled + needed < surelyFits * width ||
               measure(withoutBlanksAtEnd(text.substr(start, end - start + part.size()))) <=
                   width + 1e-6;
    };
    const auto append = [&](std::string_view part, double needed) {
        // The first part of a line is taken untested, so a letter wider than the line gets a line
        // to itself.
        if (end > start && !fits(part, needed)) endLine();
        end += part.size();
        // Blanks at the end count only once something follows them, so they never push their own
        // word to the next line.
        filled += needed + measure(part.substr(withoutBlanksAtEnd(part).size()));
    };
    for (const std::string_view piece : pieces(text)) {
        const double needed = measure(withoutBlanksAtEnd(piece));
        if (needed <= width) {
            append(piece, needed);
            continue;
        }
        if (end > start) endLine();
        surelyFits = 0.8;
        for (const std::string_view letter : letters(piece))
            append(letter, measure(withoutBlanksAtEnd(letter)));
    }
    // An empty paragraph still gives one empty line.
    if (end > start || lines.empty()) endLine();
    return lines;
}

}  // namespace

std::vector<std::string_view> lines(std::string_view text, double width, const Measure& measure) {
    std::vector<std::string_view> all;
    // The <= allows one more turn after a final "\n": "a\n" gives "a" and an empty line, and an
    // empty text gives one line.
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find('\n', start), text.size());
        std::string_view paragraph = text.substr(start, end - start);
        if (paragraph.ends_with('\r')) paragraph.remove_suffix(1);
        if (width > 0)
            std::ranges::copy(wrap(paragraph, width, measure), std::back_inserter(all));
        else
            all.push_back(paragraph);
        start = end + 1;
    }
    return all;
}

}  // namespace engine::lineBreaks
