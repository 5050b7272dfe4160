/*
 * Cuts the written text of a cell into values and turns each into a number or a text. CellParts
 * walks through a list or record from left to right and hands out views into the same characters,
 * so the table's text must outlive them. A nested list comes out whole and is cut again by a
 * CellParts of its own. An unclosed bracket or quote throws, while a text that isn't a number
 * gives an empty optional.
 */
#include "app/config/table/CellValue.h"

#include <charconv>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace game {

namespace {

template <class Number>
std::optional<Number> parsed(std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must fill the whole text: 12a stops at the a and gives nothing, as does an empty
    // text.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

std::string_view trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

bool isQuoted(std::string_view text) {
    return text.size() >= 2 && text.front() == '"' && text.back() == '"';
}

std::string_view unquoted(std::string_view text) {
    return isQuoted(text) ? text.substr(1, text.size() - 2) : text;
}

/// The closing quote of the text that begins here.
size_t endOfText(std::string_view text, size_t at) {
    for (++at; at < text.size() && text[at] != '"'; ++at)
        if (text[at] == '\\') ++at;
    return at;
}

/// The comma behind the value that the text begins with, or the end.
size_t endOfValue(std::string_view text) {
    int depth = 0;
    size_t at = 0;
    for (; at < text.size() && (depth > 0 || text[at] != ','); ++at) switch (text[at]) {
            case '"':
                at = endOfText(text, at);
                break;
            case '[':
            case '{':
                ++depth;
                break;
            case ']':
            case '}':
                --depth;
                break;
        }
    // An unclosed quote leaves the position behind the end, since the loop steps once more after
    // endOfText.
    if (depth != 0 || at > text.size()) throw std::runtime_error("unclosed: " + std::string(text));
    return at;
}

}  // namespace

std::optional<int64_t> CellValue::whole() const {
    // Tried first, because a double can't hold every integer beyond 2^53; 1e3 fails here and
    // becomes 1000 through real(), while 2.5 gives nothing.
    if (const auto number = parsed<int64_t>(unquoted(written_))) return number;
    const auto number = real();
    if (number && *number == double(int64_t(*number))) return int64_t(*number);
    return {};
}

std::optional<double> CellValue::real() const { return parsed<double>(unquoted(written_)); }

std::string CellValue::text() const {
    if (!isQuoted(written_)) return parseText(written_);
    if (written_.find('\\') != std::string_view::npos)
        return nlohmann::json::parse(written_).get<std::string>();
    return std::string(unquoted(written_));
}

CellParts::CellParts(const CellValue& whole) {
    std::string_view text = whole.written();
    if (whole.isList() || whole.isRecord()) {
        if (text.size() < 2 || text.back() != (whole.isList() ? ']' : '}'))
            throw std::runtime_error("unclosed: " + std::string(text));
        text = text.substr(1, text.size() - 2);
    } else {
        text = unquoted(text);
    }
    rest_ = trimmed(text);
    more_ = !rest_.empty();
}

bool CellParts::next(CellValue& value) {
    if (!more_) return false;
    const size_t end = endOfValue(rest_);
    value = CellValue(trimmed(rest_.substr(0, end)));
    if (value.written().empty()) throw std::runtime_error("a value is missing between commas");
    // A comma at the very end still leaves this true, so that "1," throws on the next call instead
    // of passing as a list of one.
    more_ = end < rest_.size();
    if (more_) rest_ = trimmed(rest_.substr(end + 1));
    return true;
}

bool CellParts::next(std::string& name, CellValue& value) {
    if (!next(value)) return false;
    const std::string_view pair = value.written();
    // The search starts at the name's closing quote, since the name may hold a colon itself.
    const size_t colon = pair.find(':', endOfText(pair, 0));
    if (colon == std::string_view::npos) throw std::runtime_error("a name and a value expected");
    name = CellValue(trimmed(pair.substr(0, colon))).text();
    value = CellValue(trimmed(pair.substr(colon + 1)));
    return true;
}

std::string parseText(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        // Both characters are taken at once, so a doubled backslash before an n gives a backslash
        // and an n, not a line break.
        if (text[i] == '\\' && i + 1 < text.size() && (text[i + 1] == 'n' || text[i + 1] == '\\'))
            result += text[++i] == 'n' ? '\n' : '\\';
        else
            result += text[i];
    }
    return result;
}

}  // namespace game
