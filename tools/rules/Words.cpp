/*
 * Compares the texts and their names with what code and layouts ask for. WordCheck first gathers
 * ids and names from the tables, then looks through code and layouts, where it reports unknown
 * names and notes the used ones, and at last reports names that nothing used. Each step relies on
 * the sets that the earlier ones filled, so checkWords goes through the files several times,
 * whatever their order.
 */
#include <algorithm>
#include <cctype>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "Rules.h"

namespace rules {

namespace {

constexpr std::string_view TEXTS = "res/text/en.tsv", NAMES = "res/text/names.tsv",
                           NAMED = "res/text/en/";
constexpr std::string_view NAME_SIGNS = "abcdefghijklmnopqrstuvwxyz0123456789_";

/// Two letters in a row, or a Chinese, Japanese or Korean sign; numbers and symbols are no words.
bool hasWords(std::string_view text) {
    // Bytes 0xE3 to 0xED begin the UTF-8 sequences of U+3000 to U+DFFF, which hold kana, Chinese
    // characters and Hangul. Taking unsigned char matters, as isalpha must not get a negative
    // value.
    const auto letters = [](unsigned char a, unsigned char b) {
        return (std::isalpha(a) && std::isalpha(b)) || (a >= 0xE3 && a <= 0xED);
    };
    return std::ranges::adjacent_find(text, letters) != text.end();
}

/// The string literals of a call's first argument: one, or those that a condition chooses from.
std::vector<std::string> literalsOf(std::string_view arguments) {
    std::vector<std::string> literals;
    int depth = 0;
    // The text starts behind the call's opening bracket, so the bracket that closes the call
    // brings depth to -1 and ends the loop. From full ? "guild.is_full" : "guild.has_room") both
    // literals are taken.
    for (size_t at = 0; at < arguments.size() && depth >= 0; ++at) {
        const char sign = arguments[at];
        if (depth == 0 && sign == ',') break;
        if (depth == 0 && sign == '+') return {};  // a name that is put together
        depth += (sign == '(' || sign == '[') - (sign == ')' || sign == ']');
        if (sign != '"') continue;
        const std::string literal = quotedIn(arguments.substr(at));
        // Moves to the closing quote, so commas and brackets inside the literal aren't counted.
        at += literal.size() + 1;
        // A literal before " ?" is part of the condition, as in kind == "boss" ? ..., and not a
        // name to show.
        const bool compared = arguments.substr(at + 1).starts_with(" ?");
        if (depth == 0 && !compared) literals.push_back(literal);
    }
    return literals;
}

class WordCheck {
public:
    void readTexts(const File& file) {
        for (const std::string_view line : linesOf(file.text))
            if (!ids_.insert(std::string(firstOf(line))).second)
                fault(file, std::string(firstOf(line)) + " stands twice");
    }

    /// Of the texts with ids.
    void readNames(const File& file) {
        std::set<std::string_view> named;
        for (const std::string_view line : linesOf(file.text)) {
            const std::string_view id = firstOf(line);
            // The name follows the tab. In a line without one, the smaller size gives an empty
            // name where substr would throw.
            const std::string name(line.substr(std::min(id.size() + 1, line.size())));
            if (!ids_.contains(std::string(id))) fault(file, name + " has no text");
            if (!named.insert(id).second) fault(file, name + " is a second name of its text");
            if (!names_.emplace(name, &file).second) fault(file, name + " stands twice");
        }
        names_.erase("NAME");  // the heading
    }

    void readFeature(const File& file) {
        // Keeps the dot: res/text/en/guild.tsv gives "guild.", so a name like "guildhall.is_open"
        // doesn't pass as the feature's own.
        const std::string feature =
            file.path.substr(NAMED.size(), file.path.rfind('.') + 1 - NAMED.size());
        for (const std::string_view line : linesOf(file.text)) {
            const std::string name(firstOf(line));
            // The map is shared with readNames, so a name is also refused when the other kind of
            // table already has it.
            if (!names_.emplace(name, &file).second) fault(file, name + " stands twice");
            if (!name.starts_with(feature)) fault(file, name + " doesn't begin with " + feature);
            if (line.size() <= name.size() + 1) fault(file, name + " has no tab and text");
        }
    }

    void checkCode(const File& file) {
        const std::string code = codeOf(file);
        // Here each literal must be a name, whatever it looks like; the literals further down are
        // only checked if isName recognises them.
        for (const std::string_view arguments : after("ixo.text(", code))
            for (const std::string& name : literalsOf(arguments)) checkName(file, name);
        // These calls end with the opening quote, so the rest up to the next quote is the literal
        // shown.
        for (const char* call : {"showTip(\"", "showMsg(\"", "setText(\"", ".str(\""})
            for (const std::string_view rest : after(call, code))
                if (const std::string shown(rest.substr(0, rest.find('"'))); isName(shown))
                    fault(file, shown + " is shown in place of its text");
        const SplitCode split = splitStrings(code);
        // Any literal counts as a use, even far from a call, so a name may pass through variables
        // or tables. One that ends with "_" counts for all names that begin with it.
        for (const std::string& literal : split.strings) {
            (literal.ends_with('_') ? beginnings_ : used_).insert(literal);
            if (isName(literal)) checkName(file, literal);
        }
        // The strings' contents are gone from split.code, so digits inside a literal aren't taken
        // for an id.
        checkNumbers(file, split.code);
    }

    void checkLayout(const File& file) {
        // The last two arguments turn exceptions off and allow comments. A layout that fails to
        // parse is a discarded value, which checkNodes leaves at once because it is neither object
        // nor array.
        const auto layout = nlohmann::json::parse(file.text, nullptr, false, true);
        if (layout.is_discarded()) fault(file, "is no JSON");
        checkNodes(file, layout);
    }

    void checkUse() {
        for (const auto& [name, file] : names_) {
            const auto begins = [&name = name](const std::string& beginning) {
                // An empty beginning, which a name starting with "#" leaves behind, would match
                // every name and hide all unused ones.
                return beginning.size() > 1 && name.starts_with(beginning);
            };
            if (!used_.contains(name) && std::ranges::none_of(beginnings_, begins))
                fault(*file, "nothing uses " + name);
        }
    }

    Faults faults;

private:
    static std::string_view firstOf(std::string_view line) {
        return line.substr(0, line.find('\t'));
    }

    void fault(const File& file, const std::string& what) {
        faults.push_back(file.path + ": " + what);
    }

    /// Whether this can only be the name of a text: "guild.is_full", while "guild.left" may be a
    /// request or an event, and "panel.lab_name" a node.
    bool isName(const std::string& literal) const {
        const size_t dot = literal.find_first_not_of(NAME_SIGNS);
        if (dot == literal.npos || literal[dot] != '.' || literal.ends_with('_')) return false;
        const std::string feature = literal.substr(0, dot + 1), words = literal.substr(dot + 1);
        // The map is sorted, so the first name not below "guild." begins with it if any name does.
        // The literal counts only when its feature has names, so names_ must be filled before code
        // is checked.
        const auto next = names_.lower_bound(feature);
        return words.find_first_not_of(NAME_SIGNS) == words.npos && words.find('_') != words.npos &&
               next != names_.end() && next->first.starts_with(feature);
    }

    /// In the copies of a repeated node, "#" becomes a number.
    void checkName(const File& file, const std::string& name) {
        const size_t number = name.find('#');
        // For "shop.slot_#" this is "shop.slot_", and one name with that beginning is enough.
        // Without "#", substr takes the whole name, which must then match exactly.
        const std::string fixed = name.substr(0, number);
        const auto next = names_.lower_bound(fixed);
        const bool known =
            next != names_.end() &&
            (number == name.npos ? next->first == name : next->first.starts_with(fixed));
        if (!known) fault(file, "no text has the name " + name);
        (number == name.npos ? used_ : beginnings_).insert(fixed);
    }

    /// A number that might be a text's id is one; others of that length have separators.
    void checkNumbers(const File& file, std::string_view code) {
        constexpr size_t SHORTEST = 6;
        for (const std::string_view argument : after("ixo.string(", code))
            if (!argument.empty() && std::isdigit((unsigned char)argument[0]))
                fault(file, "an id in ixo.string; ixo.text takes the text's name");
        // Separators, dots and letters belong to the word, so 100'200 or item100200 never matches
        // the id 100200.
        const auto inWord = [](unsigned char sign) {
            return std::isalnum(sign) || sign == '_' || sign == '\'' || sign == '.';
        };
        for (auto begin = std::ranges::find_if(code, inWord); begin != code.end();) {
            const auto end = std::find_if_not(begin, code.end(), inWord);
            const std::string word(begin, end);
            if (word.size() >= SHORTEST && ids_.contains(word))
                fault(file,
                      word + " is the id of a text, which has a name in " + std::string(NAMES));
            begin = std::find_if(end, code.end(), inWord);
        }
    }

    void checkNodes(const File& file, const nlohmann::json& value) {
        if (!value.is_structured()) return;
        for (const char* key : {"text", "placeholder"}) {
            if (!value.contains(key) || !value[key].is_string()) continue;
            const std::string text = value[key];
            if (text.starts_with('@'))
                checkName(file, text.substr(1));
            else if (hasWords(text))
                fault(file, "\"" + text + "\" belongs in " + std::string(NAMED) + "FEATURE.tsv");
        }
        // Goes into every value, so nodes are found at any depth; plain values end the descent.
        for (const auto& part : value) checkNodes(file, part);
    }

    std::set<std::string> ids_;
    // The pointers lead into the Files given to checkWords, which must stay in place until
    // checkUse has run.
    std::map<std::string, const File*> names_;  ///< with the files in which they stand
    std::set<std::string> used_;
    std::set<std::string> beginnings_;  ///< of names that are put together
};

}  // namespace

Faults checkWords(const Files& files) {
    WordCheck check;
    // Needs a pass of its own: if a names table came first, readNames would report its names as
    // having no text.
    for (const File& file : files)
        if (file.path == TEXTS) check.readTexts(file);
    for (const File& file : files) {
        if (file.path == NAMES) check.readNames(file);
        if (file.path.starts_with(NAMED)) check.readFeature(file);
    }
    for (const File& file : files) {
        if (isCode(file)) check.checkCode(file);
        if (file.path.starts_with("res/View/")) check.checkLayout(file);
    }
    check.checkUse();
    return check.faults;
}

}  // namespace rules
