#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The character that starts at a place of a UTF-8 text. In broken text each byte that fits
/// nowhere is a character of its own, with the code U+FFFD.
struct Utf8Char {
    char32_t code;
    size_t length;  // in bytes
};
Utf8Char utf8At(std::string_view text, size_t place);

/// Number of characters.
size_t utf8Length(std::string_view text);

/// As many of its first characters as fit into so many bytes.
std::string utf8Start(std::string_view text, size_t bytes);

/// The text cut into its characters; together they are the text again.
std::vector<std::string> utf8Characters(std::string_view text);
/// The codes of its characters.
std::u32string utf8to32(std::string_view text);
/// The character of a code; empty for a code that needs more than four bytes.
std::string tounicode(char32_t code);

/// The text with small letters from a to z in place of capital ones, as file names are compared.
std::string smallLetters(std::string text);

}  // namespace engine
