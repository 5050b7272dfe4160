/*
 * Tells which feature a path belongs to, and cuts source text into lines, code and string literals
 * by plain searching, without parsing C++. Features collects its folders once from the list of
 * files and then answers from paths alone. Functions that return string views point into the text
 * they were given, so that text must outlive the result.
 */
#include "Rules.h"

#include <algorithm>
#include <cctype>

namespace rules {

namespace {

std::string_view withoutIndent(std::string_view text) {
    // Blank text gives npos; taking the size instead makes substr return an empty view where npos
    // would throw.
    return text.substr(std::min(text.find_first_not_of(" \n"), text.size()));
}

}  // namespace

Features::Features(const Files& files) {
    constexpr size_t SOURCES = 4;  // "src/"
    for (const File& file : files)
        if (file.path.find(FOLDER) == SOURCES && file.path.ends_with("/Options.h"))
            folders_.insert(file.path.substr(SOURCES, file.path.rfind('/') - SOURCES));
}

std::string Features::folderOf(std::string_view path) const {
    // Tries the shortest folder first, so a nested feature's files belong to the outer one:
    // app/module/shop/view/Options.h gives app/module/shop if that has an Options.h.
    for (size_t end = path.find('/', FOLDER.size()); end < path.size();
         end = path.find('/', end + 1))
        if (std::string folder(path.substr(0, end)); folders_.contains(folder)) return folder;
    return {};
}

std::string Features::nameOf(std::string_view path) const {
    const std::string folder = folderOf(path);
    return folder.substr(folder.rfind('/') + 1);
}

bool Features::isPublic(std::string_view path) const {
    const std::string folder = folderOf(path);
    return !folder.empty() && (path == folder + "/Options.h" || path == folder + "/Scene.h");
}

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

SplitCode splitStrings(std::string_view code) {
    SplitCode split;
    for (size_t at = 0; at < code.size(); ++at) {
        const std::string_view rest = code.substr(at);
        const bool afterWord = at > 0 && std::isalnum((unsigned char)code[at - 1]);
        split.code += rest[0];
        if (rest.starts_with("//")) {
            // Stops one short of the newline, so that ++at lands on it and the line break stays in
            // the code.
            at += std::min(rest.find('\n'), rest.size()) - 1;
        } else if (rest[0] == '"' || (rest[0] == '\'' && !afterWord)) {  // 1'000 has no character
            // A backslash skips the sign after it, so an escaped quote doesn't end the string.
            // From f("a") the code keeps f(") and the strings get a.
            size_t end = 1;
            while (end < rest.size() && rest[end] != rest[0]) end += rest[end] == '\\' ? 2 : 1;
            if (rest[0] == '"') split.strings.emplace_back(rest.substr(1, end - 1));
            at += end;
        }
    }
    return split;
}

std::vector<std::string_view> after(std::string_view call, std::string_view code) {
    std::vector<std::string_view> rests;
    for (size_t at = code.find(call); at != code.npos; at = code.find(call, at + 1))
        rests.push_back(withoutIndent(code.substr(at + call.size())));
    return rests;
}

std::string quotedIn(std::string_view text) {
    // Without any quote, npos + 1 makes begin 0, and the whole text comes back.
    const size_t begin = text.find('"') + 1;
    return std::string(text.substr(begin, text.find('"', begin) - begin));
}

}  // namespace rules
