/*
 * Walks UTF-8 text character by character and converts between bytes and codes. The reading loops
 * step by the length that utf8At answers, which is at least 1 even for a broken byte, so they
 * always move on. utf8At itself reads its first byte unchecked: the place must lie inside the
 * text.
 */
#include "engine/base/Utf8.h"

namespace engine {

Utf8Char utf8At(std::string_view text, size_t place) {
    constexpr Utf8Char BROKEN{0xFFFD, 1};
    constexpr char32_t LEAST[] = {0, 0, 0x80, 0x800, 0x10000};  // shorter forms exist below these
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[place + i]); };
    const unsigned char first = byte(0);
    if (first < 0x80) return {first, 1};
    const size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    if (first < 0xC0 || first >= 0xF8 || place + length > text.size()) return BROKEN;
    // Drops the length marker of the first byte: for two bytes the mask is 0x1F, so C3 A9 starts
    // with 3 and ends as 0xE9.
    char32_t code = first & (0x7F >> length);
    for (size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80) return BROKEN;
        code = code << 6 | (byte(i) & 0x3F);
    }
    const bool surrogate = code >= 0xD800 && code < 0xE000;
    // A code that fits a shorter form is refused: C0 80 would be 0, below the 0x80 that two bytes
    // start at.
    return code < LEAST[length] || code > 0x10FFFF || surrogate ? BROKEN : Utf8Char{code, length};
}

size_t utf8Length(std::string_view text) {
    size_t count = 0;
    for (size_t i = 0; i < text.size(); i += utf8At(text, i).length) ++count;
    return count;
}

std::string utf8Start(std::string_view text, size_t bytes) {
    size_t end = text.size();
    // The end only moves to starts of characters, so none is split: "aé" is three bytes, and cut
    // to two it leaves "a".
    if (end > bytes)
        for (size_t next = 0; next <= bytes; next += utf8At(text, next).length) end = next;
    return std::string(text.substr(0, end));
}

std::vector<std::string> utf8Characters(std::string_view text) {
    std::vector<std::string> characters;
    for (size_t i = 0; i < text.size(); i += characters.back().size())
        characters.emplace_back(text.substr(i, utf8At(text, i).length));
    return characters;
}

std::u32string utf8to32(std::string_view text) {
    std::u32string codes;
    for (size_t i = 0; i < text.size();) {
        const auto [code, length] = utf8At(text, i);
        codes += code;
        i += length;
    }
    return codes;
}

std::string tounicode(char32_t code) {
    if (code < 0x80) return std::string(1, char(code));
    if (code > 0x1FFFFF) return {};
    const size_t length = code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
    std::string bytes(length, '\0');
    // Fills six bits at a time from the back, which leaves the top bits for the first byte: 0xE9
    // gives A9, then 3 and so C3.
    for (size_t i = length - 1; i > 0; --i, code >>= 6) bytes[i] = char(0x80 | (code & 0x3F));
    bytes[0] = char(0xF00 >> length | code);  // as many high bits as there are bytes
    return bytes;
}

std::string smallLetters(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}

}  // namespace engine
