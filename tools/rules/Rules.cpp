#include "Rules.h"

#include <algorithm>

namespace rules {

namespace {

std::string_view withoutIndent(std::string_view text) {
    return text.substr(std::min(text.find_first_not_of(" \n"), text.size()));
}

}  // namespace

std::vector<std::string_view> linesOf(std::string_view text) {
    std::vector<std::string_view> lines;
    for (size_t begin = 0, end = 0; begin < text.size(); begin = end + 1) {
        end = std::min(text.find('\n', begin), text.size());
        if (end > begin) lines.push_back(text.substr(begin, end - begin));
    }
    return lines;
}

std::string codeOf(const File& file) {
    std::string code;
    for (const std::string_view line : linesOf(file.text))
        if (!withoutIndent(line).starts_with("//")) code.append(line).append("\n");
    return code;
}

std::vector<std::string_view> after(std::string_view call, std::string_view code) {
    std::vector<std::string_view> rests;
    for (size_t at = code.find(call); at != code.npos; at = code.find(call, at + 1))
        rests.push_back(withoutIndent(code.substr(at + call.size())));
    return rests;
}

std::string quotedIn(std::string_view text) {
    const size_t begin = text.find('"') + 1;
    return std::string(text.substr(begin, text.find('"', begin) - begin));
}

}  // namespace rules
