#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// Where a line of text may end: at blanks, and between Chinese or Thai characters, which are
/// written without any.
namespace engine::lineBreaks {

/// Accents, Thai vowels and tone marks: they stand on the character before them.
bool isMark(char32_t character);

/// The text cut at all places where a line may end; blanks stay at the end of the piece before.
std::vector<std::string_view> pieces(std::string_view text);
/// The text cut into characters, each with its marks.
std::vector<std::string_view> letters(std::string_view text);
std::string_view withoutBlanksAtEnd(std::string_view text);

/// A text in lines: as "\n" ends them, and of at most this width, unless that is 0. A word is only
/// cut when it alone is wider.
std::vector<std::string_view> lines(std::string_view text, double width,
                                    const std::function<double(std::string_view)>& measure);

}  // namespace engine::lineBreaks
