/*
 * Finds which set bonuses the worn equipment and its cards earn, and how far a given one has come.
 * Three independent checks look at the pieces' quality and stars, the levels of their cards and
 * the grades of their cards. Each builds a key for Equip_Master and gives 0 where no row matches.
 * Progress goes the other way and reads the demands back out of the digits of the suit's id.
 */
#include "app/config/goods/equip/EquipSets.h"

#include <algorithm>

#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/Equip_Master.h"

namespace game {

namespace {

constexpr int SEATS = 8;
constexpr int ALL_CARDS = 11;  // the holes of eight pieces

int64_t suitIfAny(const Tables& tables, int64_t suit) {
    return tables.find<Equip_MasterRow>(suit) ? suit : 0;
}

std::vector<WornCard> allCards(const std::vector<WornEquip>& worn) {
    std::vector<WornCard> cards;
    for (const WornEquip& piece : worn)
        cards.insert(cards.end(), piece.cards.begin(), piece.cards.end());
    return cards;
}

// The weakest piece decides: with seven pieces of quality 5 and star 4 and one of quality 4 and
// star 6, the key is made of quality 4 and star 4.
int64_t qualitySuit(const Tables& tables, const std::vector<WornEquip>& worn) {
    if (worn.size() < SEATS) return 0;
    int quality = 100, star = 100;
    for (const WornEquip& piece : worn) {
        quality = std::min(quality, tables.get<EquipRow>(piece.id).Quality);
        star = std::min(star, piece.star);
    }
    return suitIfAny(tables, Equip_MasterRow::keyOf(quality, star));
}

int64_t cardLevelSuit(const Tables& tables, const std::vector<WornEquip>& worn) {
    if (worn.size() < SEATS) return 0;
    int level = 100;
    for (const WornEquip& piece : worn) {
        // One empty hole rules the set out, however high the other cards are.
        if (int(piece.cards.size()) < tables.get<EquipRow>(piece.id).Hole) return 0;
        for (const WornCard& card : piece.cards) level = std::min(level, card.level);
    }
    return level > 0 ? suitIfAny(tables, Equip_MasterRow::keyOf(int(SuitKind::CARD_LEVEL), level))
                     : 0;
}

int64_t cardGradeSuit(const Tables& tables, const std::vector<WornEquip>& worn) {
    const std::vector<WornCard> cards = allCards(worn);
    // Grades 6 and 7 are tried only when all holes are filled.
    const int highest = cards.size() >= ALL_CARDS ? 7 : 5;
    for (int grade = highest; grade >= 5; --grade) {
        const auto fits = [&](const WornCard& card) { return card.grade >= grade; };
        // Higher grades come first, then larger counts, and the first row that exists wins. Better
        // cards count for lower grades too, so three of grade 5 and two of grade 6 try 505 down to
        // 501.
        for (int count = int(std::count_if(cards.begin(), cards.end(), fits)); count > 0; --count) {
            const int64_t suit =
                Equip_MasterRow::keyOf(int(SuitKind::CARD_GRADE), grade * 100 + count);
            if (tables.find<Equip_MasterRow>(suit)) return suit;
        }
    }
    return 0;
}

}  // namespace

std::array<int64_t, 3> activeSuits(const Tables& tables, const std::vector<WornEquip>& worn) {
    return {qualitySuit(tables, worn), cardLevelSuit(tables, worn), cardGradeSuit(tables, worn)};
}

int64_t getFirstEquipSuit(const Tables& tables, int slot) {
    const auto& rows = tables.all<Equip_MasterRow>();
    // Slots 2 and 3 match the second and third place of activeSuits; any other slot takes the
    // table's first row.
    const int kind = slot == 2   ? int(SuitKind::CARD_LEVEL)
                     : slot == 3 ? int(SuitKind::CARD_GRADE)
                                 : 0;
    const Equip_MasterRow* row =
        rows.first([&](const Equip_MasterRow& suit) { return kind == 0 || suit.Type == kind; });
    return row ? row->ID : 0;
}

SuitProgress getEquipSuitProgress(const Tables& tables, int64_t suit,
                                  const std::vector<WornEquip>& worn) {
    const auto* row = tables.find<Equip_MasterRow>(suit);
    if (!row) return {};
    // The last two digits hold the star, card level or number of cards asked for.
    const int asked = int(suit % 100);
    const std::vector<WornCard> cards = allCards(worn);
    if (row->Type == int(SuitKind::CARD_LEVEL)) {
        const auto fits = [&](const WornCard& card) { return card.level >= asked; };
        return {int(std::count_if(cards.begin(), cards.end(), fits)), ALL_CARDS};
    }
    if (row->Type == int(SuitKind::CARD_GRADE)) {
        // For 611 this is 6, with 11 cards asked for.
        const int grade = int(suit / 100 % 10);
        const auto fits = [&](const WornCard& card) { return card.grade >= grade; };
        return {int(std::count_if(cards.begin(), cards.end(), fits)), asked};
    }
    // For the remaining suits Type is itself the least quality, and a piece must meet both quality
    // and star to count.
    const auto fits = [&](const WornEquip& piece) {
        return piece.star >= asked && tables.get<EquipRow>(piece.id).Quality >= row->Type;
    };
    return {int(std::count_if(worn.begin(), worn.end(), fits)), SEATS};
}

}  // namespace game
