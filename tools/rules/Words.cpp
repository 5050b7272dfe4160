#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>
#include <set>

#include "Rules.h"

namespace rules {

namespace {

constexpr std::string_view NUMBERED = "res/text/en.tsv", NAMED = "res/text/en/";

/// Two letters in a row, or a Chinese, Japanese or Korean sign; numbers and symbols are no words.
bool hasWords(std::string_view text) {
    const auto letters = [](unsigned char a, unsigned char b) {
        return (std::isalpha(a) && std::isalpha(b)) || (a >= 0xE3 && a <= 0xED);
    };
    return std::ranges::adjacent_find(text, letters) != text.end();
}

/// The string literals of a call's first argument: one, or those that a condition chooses from.
std::vector<std::string> literalsOf(std::string_view arguments) {
    std::vector<std::string> literals;
    int depth = 0;
    for (size_t at = 0; at < arguments.size() && depth >= 0; ++at) {
        const char sign = arguments[at];
        if (depth == 0 && sign == ',') break;
        if (depth == 0 && sign == '+') return {};  // a key that is put together
        depth += (sign == '(' || sign == '[') - (sign == ')' || sign == ']');
        if (sign != '"') continue;
        const std::string literal = quotedIn(arguments.substr(at));
        at += literal.size() + 1;
        const bool compared = arguments.substr(at + 1).starts_with(" ?");
        if (depth == 0 && !compared) literals.push_back(literal);
    }
    return literals;
}

class WordCheck {
public:
    void readKeys(const File& file) {
        const bool named = file.path != NUMBERED;
        const std::string feature =
            named ? file.path.substr(NAMED.size(), file.path.rfind('.') + 1 - NAMED.size()) : "";
        for (const std::string_view line : linesOf(file.text)) {
            const std::string key(line.substr(0, line.find('\t')));
            if (!keys_.insert(key).second) fault(file, key + " stands twice");
            if (!key.starts_with(feature)) fault(file, key + " doesn't begin with " + feature);
            if (named && line.size() <= key.size() + 1) fault(file, key + " has no tab and text");
        }
    }

    void checkCode(const File& file) {
        const std::string code = codeOf(file);
        for (const std::string_view arguments : after("ixo.text(", code))
            for (const std::string& key : literalsOf(arguments)) checkKey(file, key);
    }

    void checkLayout(const File& file) {
        const auto layout = nlohmann::json::parse(file.text, nullptr, false, true);
        if (layout.is_discarded()) fault(file, "is no JSON");
        checkNodes(file, layout);
    }

    Faults faults;

private:
    void fault(const File& file, const std::string& what) {
        faults.push_back(file.path + ": " + what);
    }

    /// In the copies of a repeated node, "#" becomes a number.
    void checkKey(const File& file, const std::string& key) {
        const size_t number = key.find('#');
        const auto next = keys_.lower_bound(key.substr(0, number));
        const bool known =
            next != keys_.end() &&
            (number == key.npos ? *next == key : next->starts_with(key.substr(0, number)));
        if (!known) fault(file, "no text has the key " + key);
    }

    void checkNodes(const File& file, const nlohmann::json& value) {
        if (!value.is_structured()) return;
        for (const char* key : {"text", "placeholder"}) {
            if (!value.contains(key) || !value[key].is_string()) continue;
            const std::string text = value[key];
            if (text.starts_with('@'))
                checkKey(file, text.substr(1));
            else if (hasWords(text))
                fault(file, "\"" + text + "\" belongs in " + std::string(NAMED) + "FEATURE.tsv");
        }
        for (const auto& part : value) checkNodes(file, part);
    }

    std::set<std::string> keys_;
};

}  // namespace

Faults checkWords(const Files& files) {
    WordCheck check;
    for (const File& file : files)
        if (file.path == NUMBERED || file.path.starts_with(NAMED)) check.readKeys(file);
    for (const File& file : files) {
        if (isCode(file)) check.checkCode(file);
        if (file.path.starts_with("res/View/")) check.checkLayout(file);
    }
    return check.faults;
}

}  // namespace rules
