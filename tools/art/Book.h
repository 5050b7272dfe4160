#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace art {

/// A file to make, and the words that say how.
struct Order {
    std::string name;    ///< below the resource folder
    std::string recipe;  ///< "170x64 button orange | icon star"
};

/// The rows of a static table as they are written, column by column.
using Row = std::map<std::string, std::string>;

/// What is to be drawn. Rules stand in the files of `res/art`, one a line: a pattern of names,
/// perhaps a size, and steps with their words. A line "[FOLDER]" goes before names that follow.
///
///     [View/Common/btn]
///     common_btn_{1..12}.png      170x64  button hue$1
///     [Icon/Item]
///     {Item.ID}.png               96x96   item "@NAME" $GRADE
///
/// "{a,b}" and "{1..9}" make a name each; so does "{Table.Column}" for every row, or only for the
/// rows with some value ("{Equip.ID:Seat=5}"), alone or first in a list, or any
/// ("{Skill.ID:ICON}"). A cell with a list stands for all that is in it. "*" stands for anything in
/// names that only layouts and code know. "$1" is what the first of these stood for, "$NAME" a cell
/// of the row, and
/// "@NAME" the text with the number in that cell, "$SKILLS>Skill.TIMES" the cells of all rows that
/// the cell speaks of; with "$SKILLS<Monster.BODY>Skill.TIMES" a row that has none borrows them
/// from the first monster whose BODY it is. A line "%meadow far=#A9D3C4 …" gives a name to words
/// that many recipes share: "hills %meadow", "{%seasons}.png", or "%sky_$1" for one of several;
/// "%@NAME" are the shared words that have the text's name, if any. "&View/Pve/PveUI" are the
/// positions of the nodes in that layout whose names are numbers.
class Book {
public:
    /// Resource folders, the most important one first.
    explicit Book(std::vector<std::filesystem::path> folders);

    /// Every file by its name, in order; those that lie ready in `res` are left out.
    std::vector<Order> orders() const;

private:
    struct Rule {
        std::string pattern, recipe;
    };
    using Values = std::map<std::string, std::string>;

    void readRules(const std::filesystem::path& file);
    const std::vector<Row>& table(const std::string& name) const;
    std::string textOf(const std::string& column, const Values& values) const;
    std::string sharedWords(const std::string& name, const Values& values) const;
    /// The shared words that are called like this name, or like what stands behind "of".
    std::string wordsOfSomebody(const std::string& name, const Values& values) const;
    /// The cells of another table ("Skill.TIMES") in the rows whose numbers stand in this cell.
    std::string cellsNamedBy(const std::string& cell, const std::string& place) const;
    /// Those that a column leads to, by a way like ">Skill.TIMES" or "<Monster.BODY>Skill.TIMES".
    std::string cellsBehind(const std::string& column, const std::string& way,
                            const Values& values) const;
    /// "x,y;x,y;…"
    std::string placesIn(const std::string& layout) const;
    std::string fill(const std::string& recipe, const Values& values) const;
    /// What the words between braces may stand for, with the rows that give it.
    std::vector<std::pair<std::string, Row>> choices(const std::string& choice) const;
    void expand(const Rule& rule, const std::string& done, size_t at, const Values& values,
                std::map<std::string, std::string>& orders) const;
    void addNamedElsewhere(std::map<std::string, std::string>& orders) const;

    std::vector<std::filesystem::path> folders_;
    std::vector<Rule> rules_;
    std::map<std::string, std::string> shared_;
    std::map<std::string, std::string> texts_;
    mutable std::map<std::string, std::vector<Row>> tables_;
    mutable std::map<std::string, Values> columns_;  ///< "Skill.TIMES": its cells by key
};

}  // namespace art
