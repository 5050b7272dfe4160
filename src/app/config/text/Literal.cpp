#include "app/config/text/Literal.h"

#include <algorithm>

namespace game {

namespace {

/// Stand for brackets that are words, whatever they seem to begin. Nobody can type them.
constexpr struct { char written, hidden; } BRACKETS[] = {{'[', '\1'}, {']', '\2'}, {'{', '\3'}};

}  // namespace

std::string literal(std::string_view words) {
    std::string hidden;
    for (char c : words) {
        for (const auto& bracket : BRACKETS)
            if (c == bracket.hidden)
                c = ' ';
            else if (c == bracket.written)
                c = bracket.hidden;
        hidden += c;
    }
    return hidden;
}

std::string shown(std::string_view words) {
    std::string result(words);
    for (const auto& bracket : BRACKETS)
        std::ranges::replace(result, bracket.hidden, bracket.written);
    return result;
}

}  // namespace game
