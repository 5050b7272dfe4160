/*
 * Looks for retired words in the texts of the game. The words, and the places where each may still
 * stand, come from the table in LIST; if that isn't among the files, there are no faults. Texts
 * are then cut out of tables, rules and server code and searched in lower case. Keys, exceptions
 * and texts are views into the files' contents, which must outlive them.
 */
#include <algorithm>
#include <cctype>

#include "Rules.h"

namespace rules {

namespace {

constexpr std::string_view LIST = "res/text/NAMES.md";

using Parts = std::vector<std::string_view>;

// Gives at least one part, and keeps empty ones, so that columns hold their index: "a||b" has
// three.
Parts split(std::string_view text, std::string_view separator) {
    Parts parts;
    for (size_t end = text.find(separator); end != text.npos; end = text.find(separator)) {
        parts.push_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.push_back(text);
    return parts;
}

std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return lower;
}

struct Retired {
    std::string word;
    Parts exceptions;  ///< the keys of the texts that may hold it
};

/// Of the rows "| name | short | not, nor | but in |".
std::vector<Retired> retiredWords(std::string_view list) {
    // A row begins with "|", so cell 0 is empty and the columns count from 1.
    constexpr size_t WORDS = 3, EXCEPTIONS = 4;
    std::vector<Retired> retired;
    for (const std::string_view line : linesOf(list)) {
        const Parts cells = split(line, "|");
        if (line.starts_with("|--")) retired.clear();  // so far only the columns' names
        if (cells.size() <= EXCEPTIONS) continue;
        for (std::string_view word : split(cells[WORDS], ",")) {
            // A cell of "-" or blanks becomes empty here and is left out below. The minimum is for
            // npos, which would cut too much.
            word.remove_prefix(std::min(word.find_first_not_of(" -"), word.size()));
            word = word.substr(0, word.find_last_not_of(' ') + 1);
            if (!word.empty()) retired.push_back({lowerCase(word), split(cells[EXCEPTIONS], " ")});
        }
    }
    return retired;
}

// Finds whole words only, where anything but a letter is a border: "gem" is in "gem2" but not in
// "gems".
bool holds(std::string_view text, std::string_view word) {
    const auto isLetter = [&](size_t at) {
        return at < text.size() && std::isalpha(static_cast<unsigned char>(text[at]));
    };
    // At place 0, at - 1 wraps round to the largest number, which isLetter() takes as past the end
    // and so as a border. The search goes on after a miss, since the word may stand alone further
    // on.
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if (!isLetter(at - 1) && !isLetter(at + word.size())) return true;
    return false;
}

struct Text {
    std::string_view key;  ///< where it has none, its file
    std::string_view words;
};

/// The rows of a text table; in code and art rules, what stands in quotes.
std::vector<Text> textsOf(const File& file) {
    std::vector<Text> texts;
    for (const std::string_view line : linesOf(file.text)) {
        const bool row = file.path.ends_with(".tsv");
        const Parts parts = split(line, row ? "\t" : "\"");
        // Parts with odd numbers lie between quotes: f("x y", "z") has them at 1 and 3. In a table
        // the same step takes every second column, beginning after the key.
        for (size_t i = 1; i < parts.size(); i += 2)
            // A single word in code is a name, not a text.
            if (!isCode(file) || parts[i].find(' ') != line.npos)
                texts.push_back({row ? parts[0] : file.path, parts[i]});
    }
    return texts;
}

}  // namespace

Faults checkNames(const Files& files) {
    std::vector<Retired> retired;
    for (const File& file : files)
        if (file.path == LIST) retired = retiredWords(file.text);

    Faults faults;
    for (const File& file : files) {
        // Only English tables are searched, as the words in the list are compared letter by
        // letter.
        const bool shown = file.path.starts_with("res/text/en") || file.path.ends_with(".rules") ||
                           (isCode(file) && file.path.starts_with("server/game/"));
        if (!shown) continue;
        for (const auto& [key, words] : textsOf(file)) {
            const std::string text = lowerCase(words);
            // A text gets one fault for each retired word that it holds, unless its key is among
            // that word's exceptions.
            for (const auto& [word, exceptions] : retired)
                if (holds(text, word) && !std::ranges::count(exceptions, key))
                    faults.push_back(file.path + ": \"" + std::string(words) + "\" says " + word +
                                     "; see " + std::string(LIST));
        }
    }
    return faults;
}

}  // namespace rules
