#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

struct CardRecord;
struct CharacterRecord;
struct EquipRecord;
struct ItemData;
struct PlayerBrief;
struct RewardEntry;
struct RoleSnapshot;

/// What an icon and its tip show. Each kind of icon reads the fields that it knows; a mark whose
/// field is absent isn't shown.
struct IconData {
    int64_t id = 0;
    std::optional<int64_t> num = {};
    std::optional<int> level = {};  ///< of a hero or pet: counted on through rebirths
    std::optional<int> star = {};

    // Of heroes and pets.
    std::optional<int> qua = {};  ///< the step of quality; absent: that of the player's own
    bool inTeam = false;
    bool chose = false;
    int64_t rid = 0;  ///< the character whose skill it is

    // Of goods.
    std::optional<int> quality = {};  ///< in place of the table's grade
    int64_t guid = 0;
    std::optional<int> bless_level = {};
    int64_t cost = 0;      ///< the price in a shop
    int64_t currency = 0;  ///< and the item in which it is paid

    std::string name = {};
    bool hideBg = false;

    /// Nothing to show: an empty slot.
    bool empty() const { return id == 0 && name.empty(); }
    bool operator==(const IconData&) const = default;
};

/// The icon of a record, with all the marks that the record has.
IconData iconOf(const ItemCount& item);
IconData iconOf(const ItemData& item);
IconData iconOf(const RewardEntry& reward);
IconData iconOf(const EquipRecord& equip);
IconData iconOf(const CardRecord& card);
IconData iconOf(const CharacterRecord& character);
IconData iconOf(const RoleSnapshot& player);
IconData iconOf(const PlayerBrief& player);
inline IconData iconOf(IconData data) { return data; }
inline IconData iconOf(int64_t id) { return {.id = id}; }

/// Another player's head in the colour of his quality, without level and stars.
template <class Player>
IconData headOf(const Player& player) {
    return {.id = player.image, .qua = player.evolve};
}

/// The icons of a list of records or ids.
template <class Records>
std::vector<IconData> iconsOf(const Records& records) {
    std::vector<IconData> icons;
    for (const auto& record : records) icons.push_back(iconOf(record));
    return icons;
}

}  // namespace game
