/*
 * Works out which pictures have yet to be made and the recipe for each. The constructor reads
 * texts and rules; orders() expands the rules without stars into names, with choices() for their
 * braces and fill() for the marks. Then addNamedElsewhere() collects names from layouts, code and
 * tables and fits them to the rules with stars. Files that exist in the first folder are dropped
 * at the end. Tables and joined columns are read when first needed and kept in tables_ and
 * columns_, which even const methods fill.
 */
#include "Book.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <functional>
#include <nlohmann/json.hpp>
#include <optional>
#include <stdexcept>

#include "Pictures.h"

namespace art {

namespace fs = std::filesystem;

namespace {

constexpr const char* DIGITS = "0123456789";
constexpr const char* LETTERS = "0123456789_ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

// A space is in neither DIGITS nor LETTERS, so no mark in a recipe can ask for this cell by name.
constexpr const char* KEY = " ";  // the cell that names its row

/// The word that stands here: all digits or all letters.
std::string wordAt(const std::string& text, size_t at) {
    // A word that starts with a digit ends at the first other character, so "$1_big" is the value
    // 1 followed by "_big". One that starts with a letter may hold digits, as "sky_03" does. Any
    // other character, or the end of the text, gives an empty word.
    const bool counted = at < text.size() && std::isdigit(static_cast<unsigned char>(text[at]));
    const size_t end = text.find_first_not_of(counted ? DIGITS : LETTERS, at);
    return at < text.size() ? text.substr(at, end - at) : "";
}

// The first line names the columns, and each line after it becomes a row, even an empty one. A
// short line leaves its last columns out of the row, so readers must expect missing cells; surplus
// cells are ignored. The first cell is kept twice, under its column and under KEY. A file that
// can't be opened gives no rows.
std::vector<Row> readTable(const fs::path& file) {
    std::ifstream stream(file);
    std::string line;
    std::getline(stream, line);
    const std::vector<std::string> columns = split(line, '\t');
    std::vector<Row> rows;
    while (std::getline(stream, line)) {
        const std::vector<std::string> cells = split(line, '\t');
        Row& row = rows.emplace_back();
        if (!cells.empty()) row[KEY] = cells[0];
        for (size_t i = 0; i < std::min(columns.size(), cells.size()); ++i)
            row[columns[i]] = cells[i];
    }
    return rows;
}

/// What the stars of the pattern stand for in the name, if it fits.
std::optional<std::vector<std::string>> match(std::string_view pattern, std::string_view name) {
    // Works through one star at a time and leaves the rest to a call of itself. Without a star the
    // two must be equal, and the list is empty, which is how callers tell a plain pattern from one
    // with stars.
    const size_t star = pattern.find('*');
    if (star == pattern.npos)
        return pattern == name ? std::optional(std::vector<std::string>()) : std::nullopt;
    // A name shorter than this beginning fails here as well, so the prefix can be removed below.
    if (name.substr(0, star) != pattern.substr(0, star)) return std::nullopt;
    pattern.remove_prefix(star + 1);
    name.remove_prefix(star);
    for (size_t taken = 0; taken <= name.size(); ++taken)
        if (auto rest = match(pattern, name.substr(taken))) {
            rest->insert(rest->begin(), std::string(name.substr(0, taken)));
            return rest;
        }
    return std::nullopt;
}

// Sifts out of any text what can be a finished path: it needs a slash and a known ending. Spaces,
// braces, percent signs and stars mean that it is a sentence or a template still to be filled in.
bool isArt(const std::string& text) {
    static const char* const KINDS[] = {".png", ".jpg", ".gaf", ".mp3"};
    return text.find('/') != text.npos && text.find_first_of(" {}%<>*") == text.npos &&
           std::any_of(std::begin(KINDS), std::end(KINDS),
                       [&](const char* kind) { return text.ends_with(kind); });
}

// Gives "WxH" in whole numbers of at least 1, so [96.7, 0] becomes "96x1". A size that is missing
// or malformed gives an empty text, for which addNamedElsewhere() has a default.
std::string sizeOf(const nlohmann::json& node) {
    const auto size = node.find("size");
    if (size == node.end() || !size->is_array() || size->size() != 2 || !(*size)[0].is_number() ||
        !(*size)[1].is_number())
        return "";
    return std::to_string(std::max(1, (*size)[0].get<int>())) + "x" +
           std::to_string(std::max(1, (*size)[1].get<int>()));
}

/// Names of art in a layout, with the size that its node gives.
void collect(const nlohmann::json& value, const std::string& size,
             std::map<std::string, std::string>& names) {
    if (value.is_string()) {
        // emplace keeps the size found first when a name turns up again.
        if (const std::string text = value; isArt(text)) names.emplace(text, size);
    } else if (value.is_structured()) {
        // An object sets the size for its strings and the lists in it, or clears it if it has
        // none; an outer object's size doesn't reach into an inner one. Lists pass on what they
        // were given.
        const std::string own = value.is_object() ? sizeOf(value) : size;
        for (const auto& inner : value) collect(inner, own, names);
    }
}

// Gathers the positions of the nodes whose name is a number, in the order of the layout and not of
// the numbers. A node named "3" at [120, 80] gives "120,80;", and its children are not searched.
std::string numberedPlaces(const nlohmann::json& node) {
    const std::string name = node.value("name", "");
    if (!name.empty() && name.find_first_not_of(DIGITS) == name.npos && node.contains("pos"))
        return node["pos"][0].dump() + "," + node["pos"][1].dump() + ";";
    std::string places;
    if (node.contains("children"))
        for (const auto& child : node["children"]) places += numberedPlaces(child);
    return places;
}

/// A "Horizon (part)" looks like the Horizon, and a Soufflé like a Souffle.
std::string plainName(std::string text) {
    // wordsOfSomebody() makes an underscore of each byte it doesn't know, so an accented letter
    // left in would become two of them in UTF-8.
    const std::pair<std::string_view, std::string_view> PLAIN[] = {{"é", "e"}, {"û", "u"}};
    for (const auto& [accented, plain] : PLAIN)
        for (size_t at = text.find(accented); at != text.npos; at = text.find(accented, at))
            text.replace(at, accented.size(), plain);
    return text.substr(0, text.find(" ("));
}

/// Names of art that stand between marks in a file: quotes in code, tabs in tables.
void collect(const fs::path& source, char mark, std::map<std::string, std::string>& names) {
    // The parts between marks and those outside them are tested alike; isArt() does the sorting
    // out. The size stays empty, and a size already found for the name is kept.
    std::ifstream stream(source);
    for (std::string line; std::getline(stream, line);)
        for (const std::string& part : split(line, mark))
            if (isArt(part)) names.emplace(part, "");
}

void eachFile(const fs::path& folder, const char* ending,
              const std::function<void(const fs::path&)>& visit) {
    // A missing folder counts as an empty one.
    if (!fs::exists(folder)) return;
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ending) files.push_back(entry.path());
    // Sorted, because the order of a directory isn't fixed and callers depend on order: the first
    // size found for a name is kept, and the first rule that fits wins.
    std::sort(files.begin(), files.end());
    for (const fs::path& file : files) visit(file);
}

}  // namespace

// Needs at least one folder. The first is the main one, with texts, rules and layouts; the others
// serve only as further places to look for tables. Of two texts with the same ID the later one
// stays.
Book::Book(std::vector<fs::path> folders) : folders_(std::move(folders)) {
    for (const Row& row : readTable(folders_[0] / "text/en.tsv"))
        if (const auto id = row.find("ID"), text = row.find("CONTENT");
            id != row.end() && text != row.end())
            texts_[id->second] = plainName(text->second);
    eachFile(folders_[0] / "art", ".rules", [this](const fs::path& file) { readRules(file); });
}

// A line is "[folder]", which goes before the names that follow it in this file, or a name and its
// recipe. Names that begin with a percent sign are shared words: they get no folder, hold for all
// the files, and may be given only once.
void Book::readRules(const fs::path& file) {
    std::ifstream stream(file);
    std::string folder;
    for (std::string line; std::getline(stream, line);) {
        if (line.empty() || line[0] == '#') continue;
        if (line[0] == '[') {
            folder = line.substr(1, line.find(']') - 1) + "/";
            continue;
        }
        const bool quoted = line[0] == '"';  // a name with a space in it
        // The search starts at 1 to pass over an opening quote. If the name never ends, end is
        // npos, no recipe is found either, and the line is reported.
        const size_t end = line.find(quoted ? '"' : ' ', 1);
        const size_t recipe = line.find_first_not_of(" \"", end);
        if (recipe == line.npos) throw std::runtime_error(file.string() + ": no recipe: " + line);
        // Quoted counts as 1 here and skips the opening quote: for "Big Ship.png" in quotes the
        // name starts at 1 and has end - 1 characters.
        const std::string name = line.substr(quoted, end - quoted), words = line.substr(recipe);
        if (name[0] != '%')
            rules_.push_back({folder + name, words});
        else if (!shared_.emplace(name.substr(1), words).second)
            throw std::runtime_error(file.string() + ": there is a " + name + " already");
    }
}

const std::vector<Row>& Book::table(const std::string& name) const {
    // The entry is made before the search, so a table that no folder has is remembered as empty
    // and not looked for again. The first folder with the file wins outright; tables are not
    // merged.
    const auto [known, added] = tables_.try_emplace(name);
    if (!added) return known->second;
    for (const fs::path& folder : folders_)
        if (const fs::path file = folder / "config" / (name + ".tsv"); fs::exists(file)) {
            known->second = readTable(file);
            break;
        }
    return known->second;
}

std::string Book::textOf(const std::string& column, const Values& values) const {
    const auto cell = values.find(column);
    // A row without the column and an ID without a text both end in an empty string.
    const auto text = cell == values.end() ? texts_.end() : texts_.find(cell->second);
    return text == texts_.end() ? "" : text->second;
}

std::string Book::sharedWords(const std::string& name, const Values& values) const {
    auto words = shared_.find(name);
    if (words == shared_.end())  // "%sky_$1" finds "%sky_03" for the number 3
        words = shared_.find(name.substr(0, name.size() - 1) + '0' + name.back());
    if (words == shared_.end()) throw std::runtime_error("no shared words %" + name);
    // Shared words may hold marks themselves, filled with the values of whoever asked. They may
    // name other shared words but must not lead back to themselves, for nothing would end that.
    return fill(words->second, values);
}

std::string Book::wordsOfSomebody(const std::string& name, const Values& values) const {
    // Tries the whole name first and then what follows each " of ": "Knight of Dawn" looks for
    // "Knight_of_Dawn" and then for "Dawn". Unlike sharedWords(), it gives an empty text when
    // nothing is found.
    std::string known = name;
    for (char& letter : known)
        if (!std::strchr(LETTERS, letter)) letter = '_';
    if (shared_.contains(known)) return sharedWords(known, values);
    const size_t of = name.find(" of ");
    return of == name.npos ? "" : wordsOfSomebody(name.substr(of + 4), values);
}

std::string Book::cellsNamedBy(const std::string& cell, const std::string& place) const {
    // Place is "table.column". On first use the column is gathered by key, with a slash after each
    // cell, so rows that share a key are joined in the order of the table.
    const auto [known, isNew] = columns_.try_emplace(place);
    Values& byKey = known->second;
    if (isNew) {
        const size_t dot = place.find('.');
        const std::string column = place.substr(dot + 1);
        for (const Row& row : table(place.substr(0, dot)))
            if (row.contains(KEY) && row.contains(column))
                byKey[row.at(KEY)] += row.at(column) + "/";
    }
    std::string cells;
    // Each run of digits in the cell is a key, so "[12, 7]" looks up 12 and then 7. Brackets and
    // commas are passed over, and an unknown key adds nothing.
    for (size_t at = 0; (at = cell.find_first_of(DIGITS, at)) != cell.npos;) {
        const std::string key = wordAt(cell, at);
        at += key.size();
        cells += byKey[key];
    }
    std::erase(cells, ' ');
    return cells;
}

std::string Book::cellsBehind(const std::string& column, const std::string& way,
                              const Values& values) const {
    // The way is ">table.column", from the numbers in this row's cell to another table, or
    // "<back.owner>table.column", which first finds another row that points here.
    const size_t forth = way.find('>'), dot = way.find('.');
    const auto cellsOf = [&](const Row& row) {
        const auto cell = row.find(column);
        return cell == row.end() ? "" : cellsNamedBy(cell->second, way.substr(forth + 1));
    };
    // The row's own cell comes first even when there is a way back; the other table is searched
    // only if it gives nothing.
    std::string cells = cellsOf(values);
    if (forth == 0) return cells;
    // For "<back.owner>table.column" this goes through the table back, to rows whose owner is the
    // KEY of this row, and stops looking once one gives cells. Here at() throws if the row lacks
    // that column or the values have no KEY.
    for (const Row& row : table(way.substr(1, dot - 1)))
        if (cells.empty() && row.at(way.substr(dot + 1, forth - dot - 1)) == values.at(KEY))
            cells = cellsOf(row);
    return cells;
}

std::string Book::placesIn(const std::string& layout) const {
    // Layouts come from the first folder only and are named without their ending. One that is
    // missing or broken throws, since its places can't be guessed.
    std::ifstream file(folders_[0] / (layout + ".json"));
    if (!file) throw std::runtime_error("no layout " + layout);
    return numberedPlaces(nlohmann::json::parse(file));
}

std::string Book::fill(const std::string& recipe, const Values& values) const {
    std::string filled;
    for (size_t at = 0; at < recipe.size();) {
        // At the end of the recipe, recipe[at] below reads the closing null that std::string
        // provides, so a mark in last place needs no test of its own.
        const char mark = recipe[at++];
        if (mark == '&') {
            const size_t end = std::min(recipe.size(), recipe.find(' ', at));
            // The layout's name is filled first, so it may depend on values, and it runs up to the
            // next space.
            filled += placesIn(fill(recipe.substr(at, end - at), values));
            at = end;
            continue;
        }
        const bool byText = mark == '%' && recipe[at] == '@';
        const std::string word = wordAt(recipe, at + byText);
        // A mark with no word after it is ordinary text, so "100% " keeps its percent sign.
        if (word.empty() || (mark != '$' && mark != '@' && mark != '%')) {
            filled += mark;
            continue;
        }
        at += word.size() + byText;
        std::string value;
        if (byText) {
            value = wordsOfSomebody(textOf(word, values), values);
        } else if (mark == '%') {
            // A "$" right after the word belongs to the name: "%sky_$1" with 3 for $1 asks
            // sharedWords() for "sky_3".
            const std::string ending = recipe[at] == '$' ? '$' + wordAt(recipe, at + 1) : "";
            at += ending.size();
            value = sharedWords(word + fill(ending, values), values);
        } else if (mark == '@') {
            value = textOf(word, values);
        } else if (recipe[at] == '>' || recipe[at] == '<') {
            const size_t end = std::min(recipe.size(), recipe.find(' ', at));
            value = cellsBehind(word, recipe.substr(at, end - at), values);
            at = end;
        } else if (const auto cell = values.find(word); cell != values.end()) {
            // A column that the values lack leaves the text empty and raises no error.
            value = cell->second;
        }
        // Cells and texts lose their double quotes and bars here. Shared words are recipe text
        // themselves, so theirs stay.
        if (mark != '%') {
            std::replace(value.begin(), value.end(), '"', '\'');
            std::replace(value.begin(), value.end(), '|', '/');
        }
        filled += value;
    }
    return filled;
}

std::vector<std::pair<std::string, Row>> Book::choices(const std::string& choice) const {
    std::vector<std::pair<std::string, Row>> all;
    // Three forms are told apart by their dots: "08..11" is a range, "a,b" a list, "table.column"
    // a table. So an item of a list can't contain a dot.
    const size_t dots = choice.find(".."), dot = choice.find('.');
    if (dots != choice.npos) {
        for (int i = std::stoi(choice); i <= std::stoi(choice.substr(dots + 2)); ++i) {
            const std::string number = std::to_string(i);  // as many digits as the first has
            // The place of the dots is the width of the first number: "08..11" gives 08, 09, 10,
            // 11, and "8..11" gives 8, 9, 10, 11.
            all.emplace_back(std::string(dots - std::min(dots, number.size()), '0') + number,
                             Row());
        }
        return all;
    }
    if (dot == choice.npos) {
        for (const std::string& value : split(choice, ',')) all.emplace_back(value, Row());
        return all;
    }
    // A cell with "0" counts as empty, just like one that is missing.
    const auto given = [](const Row& row, const std::string& column) {
        const auto cell = row.find(column);
        return cell == row.end() || cell->second == "0" ? "" : cell->second;
    };
    // A condition may follow: ":other" wants that cell to be filled, ":other=3" wants it to be 3
    // or a list that starts with it, so "[3,5]" passes and "[5,3]" doesn't.
    const size_t colon = choice.find(':'), equals = choice.find('=');
    for (const Row& row : table(choice.substr(0, dot))) {
        const std::string value = given(row, choice.substr(dot + 1, colon - dot - 1));
        if (value.empty()) continue;
        if (colon != choice.npos) {
            const std::string other = given(row, choice.substr(colon + 1, equals - colon - 1));
            const std::string wanted = equals == choice.npos ? "" : choice.substr(equals + 1);
            if (equals == choice.npos ? other.empty()
                                      : other != wanted && !other.starts_with("[" + wanted + ","))
                continue;
        }
        if (value[0] != '[' && value[0] != '{') {
            all.emplace_back(value, row);
            continue;
        }
        // A cell with a list gives one choice for each whole number or non-empty string in it, all
        // with the same row. Broken text gives none, as the parser is told not to throw.
        for (const auto& one : nlohmann::json::parse(value, nullptr, false))
            if (one.is_number_integer() || (one.is_string() && one != ""))
                all.emplace_back(one.is_string() ? one.get<std::string>() : one.dump(), row);
    }
    return all;
}

void Book::expand(const Rule& rule, const std::string& done, size_t at, const Values& values,
                  std::map<std::string, std::string>& orders) const {
    // Handles one brace and calls itself for what follows; done is the finished part of the name.
    // With no brace left the name is complete, and emplace lets the first rule that made it keep
    // it.
    const size_t open = rule.pattern.find('{', at);
    const std::string before = done + fill(rule.pattern.substr(at, open - at), values);
    if (open == rule.pattern.npos) {
        orders.emplace(before, fill(rule.recipe, values));
        return;
    }
    const size_t close = rule.pattern.find('}', open);
    // Braces are counted from 1, so in "{unit.ID}_{1..3}.png" the recipe has the unit as $1 and
    // the number as $2.
    const std::string number = std::to_string(
        std::count(rule.pattern.begin(), rule.pattern.begin() + long(open) + 1, '{'));
    const std::string choice = rule.pattern.substr(open + 1, close - open - 1);
    // The choice is filled too, so a later brace can depend on what an earlier one picked.
    for (const auto& [value, row] : choices(fill(choice, values))) {
        Values more = values;
        // insert doesn't replace, so when two rows share a column, KEY included, the row chosen
        // first keeps it. The numbered value is assigned and wins over a column of that name.
        more.insert(row.begin(), row.end());
        more[number] = value;
        expand(rule, before + value, close + 1, more, orders);
    }
}

void Book::addNamedElsewhere(std::map<std::string, std::string>& orders) const {
    std::map<std::string, std::string> names;
    // Layouts are read first because only they give sizes, and the first entry for a name is kept.
    eachFile(folders_[0] / "View", ".json", [&](const fs::path& file) {
        collect(nlohmann::json::parse(std::ifstream(file), nullptr, false), "", names);
    });
    eachFile(folders_[0] / "../src/app", ".cpp",
             [&](const fs::path& file) { collect(file, '"', names); });
    eachFile(folders_[0] / "config", ".tsv",
             [&](const fs::path& file) { collect(file, '\t', names); });
    for (const auto& [written, size] : names) {
        std::string name = written;
        if (name.starts_with("res/")) name.erase(0, 4);
        const std::string top = name.substr(0, name.find('/') + 1);
        // If some rule begins with the name's top folder, the name is complete as it stands.
        // Otherwise it is relative: "res/ui/box.png" becomes "View/ui/box.png" when no rule starts
        // with "ui/".
        const bool whole = std::any_of(rules_.begin(), rules_.end(), [&](const Rule& rule) {
            return rule.pattern.starts_with(top);
        });
        if (name.ends_with(".gaf") && top != "Effect/")  // code adds these folders itself
            name = "Effect/" + name;
        else if (!whole)
            name = "View/" + name;
        // Names from the rules without stars keep their recipe.
        if (orders.contains(name)) continue;
        for (const Rule& rule : rules_) {
            const auto stars = match(rule.pattern, name);
            // An empty list means a rule without stars that equals the name. The first rule with
            // stars that fits is used, so special patterns must come before general ones; a name
            // that fits none is left out.
            if (!stars || stars->empty()) continue;
            // The recipe finds the size as $size, and what the stars stood for as $1, $2 and so
            // on.
            Values values = {{"size", size.empty() ? "96x96" : size}};
            for (size_t i = 0; i < stars->size(); ++i) values[std::to_string(i + 1)] = (*stars)[i];
            orders[name] = fill(rule.recipe, values);
            break;
        }
    }
}

std::vector<Order> Book::orders() const {
    std::map<std::string, std::string> found;
    // Rules with stars can't name anything by themselves and wait for addNamedElsewhere(), which
    // must come second because it passes over names already found.
    for (const Rule& rule : rules_)
        if (rule.pattern.find('*') == rule.pattern.npos) expand(rule, "", 0, {}, found);
    addNamedElsewhere(found);
    std::vector<Order> orders;
    for (const auto& [name, recipe] : found)
        if (!fs::exists(folders_[0] / name)) orders.push_back({name, recipe});
    return orders;
}

}  // namespace art
