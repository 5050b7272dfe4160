#include "app/config/TableReader.h"

namespace game {

namespace {

template <class Number>
bool parsesAs(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

std::string parseText(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\\' && i + 1 < text.size() && (text[i + 1] == 'n' || text[i + 1] == '\\'))
            result += text[++i] == 'n' ? '\n' : '\\';
        else
            result += text[i];
    }
    return result;
}

CellValue parseCell(std::string_view text) {
    if (text.empty()) return nullptr;
    if (text.front() == '[' || text.front() == '{') return CellValue::parse(text);
    if (int64_t whole = 0; parsesAs(text, whole)) return whole;
    const bool digits = text.find_first_not_of("0123456789.-+eE") == std::string_view::npos;
    if (double real = 0; digits && parsesAs(text, real)) return real;
    return parseText(text);
}

bool TableLines::next(std::vector<std::string_view>& cells) {
    cells.clear();
    while (!rest_.empty()) {
        const size_t end = std::min(rest_.find('\n'), rest_.size());
        std::string_view line = rest_.substr(0, end);
        rest_.remove_prefix(std::min(end + 1, rest_.size()));
        ++line_;
        if (!line.empty() && line.back() == '\r') line.remove_suffix(1);
        if (line.empty() || line.front() == '#') continue;
        for (size_t tab = line.find('\t'); tab != std::string_view::npos; tab = line.find('\t')) {
            cells.push_back(line.substr(0, tab));
            line.remove_prefix(tab + 1);
        }
        cells.push_back(line);
        return true;
    }
    return false;
}

}  // namespace game
