/*
 * Finds names that two sources define in unnamed namespaces although both end up in one
 * translation unit, where they would clash. The text of each such namespace is cut into
 * declarations, the declared names are picked out, and each is entered under its lump; a second
 * file that enters the same one is at fault. No parser is involved: it all rests on the layout,
 * with declarations at the margin, their further lines indented, and the namespace's first and
 * last lines written exactly as expected.
 */
#include <algorithm>
#include <cctype>
#include <map>
#include <set>
#include <utility>

#include "Rules.h"

namespace rules {

namespace {

using Names = std::set<std::string>;

// The cast matters, since isalnum() is undefined for a negative char.
bool inWord(char c) { return std::isalnum((unsigned char)c) || c == '_'; }

/// TEST_F or SHOT.
bool isMacro(std::string_view name) {
    // True for an empty name too, so a bracket with no word before it names nothing.
    return std::ranges::none_of(name, [](unsigned char c) { return std::islower(c); });
}

/// The word before this place, over blanks.
std::string wordBefore(std::string_view text, size_t place) {
    while (place > 0 && text[place - 1] == ' ') --place;
    size_t begin = place;
    while (begin > 0 && inWord(text[begin - 1])) --begin;
    return std::string(text.substr(begin, place - begin));
}

/// "(const Item&, int)", as functions may share a name that differ in this.
std::string parameterTypes(std::string_view rest) {
    std::string types;
    for (size_t at = 0; at < rest.size() && rest[at] != ')'; ++at) {
        const bool ends = at + 1 < rest.size() && (rest[at + 1] == ',' || rest[at + 1] == ')');
        types += rest[at];
        // Takes off the parameter's name, which may differ between functions that still clash:
        // "(int a, int b)" becomes "(int , int ". The text serves only for comparing, so the
        // blanks left over do no harm.
        if (ends) types.resize(types.size() - wordBefore(types, types.size()).size());
    }
    return types;
}

/// What a declaration names, which begins here at the margin.
Names namedBy(std::string_view declaration) {
    // "enum class " has to come before "enum ", or the name found would be "class".
    for (const std::string_view kind : {"struct ", "class ", "enum class ", "enum "})
        if (declaration.starts_with(kind)) {
            const size_t end = declaration.find_first_of(" :{;", kind.size());
            return {std::string(declaration.substr(kind.size(), end - kind.size()))};
        }
    // An alias may be given twice, and a class goes on after "protected:".
    for (const std::string_view other : {"using ", "public:", "protected:", "private:"})
        if (declaration.starts_with(other)) return {};
    // The first of these signs decides: a round bracket means a function, the others a value. A
    // declaration that reaches ";" first gives no name.
    const size_t end = declaration.find_first_of("=({[;");
    if (end == declaration.npos || declaration[end] == ';') return {};
    const std::string name = wordBefore(declaration, end);
    if (declaration[end] == '(') {
        // A member's name belongs to its class, and a macro such as TEST_F may stand at the margin
        // many times.
        const bool member = declaration.substr(0, end - name.size()).ends_with("::");
        if (member || isMacro(name)) return {};
        return {name + parameterTypes(declaration.substr(end))};
    }
    Names names{name};
    // In "constexpr int A = 1, B = 2;" the first place gives A, and the next " = " gives B.
    if (declaration.starts_with("constexpr"))  // may go on with others
        for (size_t at = end; at != declaration.npos; at = declaration.find(" = ", at + 1))
            names.insert(wordBefore(declaration, at));
    return names;
}

/// The names that a source has for itself.
Names ownNames(const std::string& code) {
    Names names;
    constexpr std::string_view BEGIN = "\nnamespace {\n", END = "\n}  // namespace\n";
    for (size_t at = code.find(BEGIN); at != code.npos; at = code.find(BEGIN, at + 1)) {
        const size_t begin = at + BEGIN.size(), end = code.find(END, at);
        // Names carry the namespace around them, so equal ones in different namespaces don't
        // clash. The 11 is the length of "\nnamespace ", and "\nnamespace rules {" gives
        // "rules::".
        const size_t outer = code.rfind("\nnamespace ", at - 1);
        const std::string space =
            outer == code.npos
                ? ""
                : code.substr(outer + 11, code.find(" {", outer) - outer - 11) + "::";
        const auto add = [&](std::string_view declaration) {
            // An empty name comes from arrays, as no word stands right before the " = " in "X[] =
            // {1}".
            for (const std::string& name : namedBy(declaration))
                if (!name.empty()) names.insert(space + name);
        };
        std::string declaration;
        for (const std::string_view line :
             linesOf(std::string_view(code).substr(begin, end - begin))) {
            // A line at the margin begins a declaration, so the one gathered until now is
            // complete. The first time it is still empty and names nothing.
            if (line[0] != ' ') add(std::exchange(declaration, {}));
            declaration += line;
        }
        // No line follows the last declaration to hand it over.
        add(declaration);
    }
    return names;
}

/// The folder whose sources are compiled with this one.
std::string lumpOf(const std::string& path, const Features& features) {
    // The part before the feature's folder is kept, so a feature's sources and its tests are
    // separate lumps. Outside the features a file's own folder is the lump.
    const size_t root = path.find(Features::FOLDER);  // behind src/ or tests/
    const std::string feature = root == path.npos ? "" : features.folderOf(path.substr(root));
    return feature.empty() ? path.substr(0, path.rfind('/')) : path.substr(0, root) + feature;
}

}  // namespace

Faults checkLumps(const Files& files) {
    const Features features(files);
    Faults faults;
    std::map<std::string, std::string> owners;  // by lump and name
    for (const File& file : files) {
        const bool alone = file.path.ends_with("Answers.cpp") ||
                           file.path.starts_with("tests/fuzz/") ||
                           file.text.find("/TableReader.h\"") != file.text.npos;
        if (!file.path.ends_with(".cpp") || alone) continue;
        const std::string lump = lumpOf(file.path, features);
        // Part of the key, so that names in these sources clash only among themselves.
        const std::string shots = file.path.ends_with("Shots.cpp") ? " shots " : " ";
        for (const std::string& name : ownNames(codeOf(file))) {
            // The first owner stays in the map, so a third file with the name is reported against
            // the first as well.
            const auto [other, first] = owners.emplace(lump + shots + name, file.path);
            if (!first)
                faults.push_back(file.path + ": " + other->second + " has a " + name +
                                 " too, and both are compiled together: give one another name");
        }
    }
    return faults;
}

}  // namespace rules
