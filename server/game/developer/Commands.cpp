/*
 * Splits a line of chat at its first equals sign into a command and its values, and gives the role
 * experience or goods through a Trade on the caller's sync. Whatever can't be read or found is
 * refused with a message before anything is given.
 */
#include "server/game/developer/Commands.h"

#include <algorithm>
#include <charconv>

#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

int64_t numberOf(std::string_view text) {
    constexpr int64_t MOST = 2'000'000'000;
    while (text.starts_with(' ')) text.remove_prefix(1);
    // Must start at 0: from_chars leaves it alone when there are no digits or too many, and the
    // check for more than 0 then refuses them.
    int64_t number = 0;
    const char* const end = text.data() + text.size();
    // The number must reach to the end of the text, so "12x" and "7 " are refused.
    const bool whole = std::from_chars(text.data(), end, number).ptr == end;
    require(whole && number > 0 && number <= MOST, "That is no number that I can use.");
    return number;
}

void addItem(const game::Tables& tables, std::string_view values, Trade& trade) {
    constexpr int64_t MOST_PIECES = 99;
    const size_t comma = values.find(',');
    const int64_t id = numberOf(values.substr(0, comma));
    // "7" gives one piece and "7, 3" gives three, as numberOf skips blanks in front.
    const int64_t count = comma == values.npos ? 1 : numberOf(values.substr(comma + 1));
    const auto pets = allPets(tables);
    const bool item = tables.find<game::ItemRow>(id);
    require(item || tables.find<game::EquipRow>(id) || tables.find<game::CardRow>(id) ||
                std::ranges::count(pets, id, &game::CharacterRow::ID),
            "There is no such thing.");
    // Only plain items may exceed MOST_PIECES; equipment, cards and pets may not.
    require(item || count <= MOST_PIECES, "Nobody could carry so many.");
    trade.give(id, count);
}

}  // namespace

void runCommand(Role& role, std::string_view words, pb::ResourceSync& sync) {
    Trade trade(role, sync);
    const size_t equals = words.find('=');
    const std::string_view name = words.substr(0, equals);
    require(equals != words.npos && (name == "//addexp" || name == "//additem"),
            "There is no such command.");
    const std::string_view values = words.substr(equals + 1);
    if (name == "//additem") return addItem(role.tables(), values, trade);
    trade.give(game::ROLE_EXP_ID, numberOf(values));
}

}  // namespace server
