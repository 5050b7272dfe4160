/*
 * Checks typed names by code points and draws random ones from the Name table. Persons and guild
 * halves share one search, draw(), which narrows the rows by kind and then by a column given as a
 * member pointer, so that Sex and Pos need no loops of their own. objectionTo() turns the verdict
 * of validateNameString() into a text for the player.
 */
#include "app/config/heroes/NameRules.h"

#include <algorithm>

#include "app/config/heroes/Name.h"
#include "engine/base/Random.h"
#include "engine/base/Utf8.h"

namespace game {

namespace {

bool fitsName(char32_t code) {
    return (code >= '0' && code <= '9') || (code >= 'A' && code <= 'Z') ||
           (code >= 'a' && code <= 'z') || (code >= 0x0E00 && code <= 0x0E7F);
}

/// One of the rows of a kind that have a value in a column.
std::string draw(const Tables& tables, NameKind kind, int NameRow::*column, int value) {
    std::vector<const NameRow*> rows;
    for (const NameRow* row : tables.all<NameRow>().having<&NameRow::Type>(kind))
        if (row->*column == value) rows.push_back(row);
    // The roll starts at 1, so one is taken off to get an index; without rows nothing is rolled.
    return rows.empty() ? "" : rows[size_t(engine::random(1, int64_t(rows.size())) - 1)]->Name;
}

}  // namespace

NameCheck validateNameString(std::string_view name) {
    constexpr size_t LONGEST = 12;
    // Decoding first makes the limit count code points, not bytes: twelve Thai letters take 36
    // bytes in UTF-8 and still pass.
    const std::u32string codes = engine::utf8to32(name);
    if (codes.empty() || codes.size() > LONGEST) return NameCheck::BAD_LENGTH;
    return std::ranges::all_of(codes, fitsName) ? NameCheck::VALID : NameCheck::BAD_CHARACTER;
}

TextName objectionTo(std::string_view name, TextName badLength, TextName badCharacters) {
    const NameCheck check = validateNameString(name);
    if (check == NameCheck::VALID) return {};
    return check == NameCheck::BAD_LENGTH ? badLength : badCharacters;
}

std::string randomMale(const Tables& tables) {
    return draw(tables, NameKind::PERSON, &NameRow::Sex, sexNumber(Sex::MAN));
}

std::string randomFemale(const Tables& tables) {
    return draw(tables, NameKind::PERSON, &NameRow::Sex, sexNumber(Sex::WOMAN));
}

std::string randomName(const Tables& tables, Sex sex) {
    return sex == Sex::WOMAN ? randomFemale(tables) : randomMale(tables);
}

std::string randomGuild(const Tables& tables) {
    const std::string first = draw(tables, NameKind::GUILD, &NameRow::Pos, 1);
    const std::string second = draw(tables, NameKind::GUILD, &NameRow::Pos, 2);
    // Half a name is no name: if either draw finds nothing, the other is dropped.
    return first.empty() || second.empty() ? "" : first + second;
}

}  // namespace game
