/*
 * Finds the bonds of a character through the ids in its Character row and tells which of them are
 * complete. The kind of a bond is read from its id alone. Screens get a list without the hidden
 * bonds, while the check for a joining pet works on the full list, so hidden bonds can be
 * completed too.
 */
#include "app/config/heroes/BondRules.h"

#include <algorithm>

#include "app/config/heroes/Character.h"

namespace game {

namespace {

std::vector<const RelationshipRow*> allBondsOf(const Tables& tables, int64_t character) {
    std::vector<const RelationshipRow*> bonds;
    // An unknown character has no bonds, and ids without a Relationship row are skipped, so the
    // result holds no null.
    if (const CharacterRow* row = tables.find<CharacterRow>(character))
        for (const int64_t id : row->Relationship_ID)
            if (const RelationshipRow* bond = tables.find<RelationshipRow>(id))
                bonds.push_back(bond);
    return bonds;
}

}  // namespace

BondKind bondKind(int64_t bond) {
    // The last four digits only number the bonds of a kind: 56020013 / 10000 = 5602, a hidden one.
    switch (bond / 10000) {
        case 5601:
            return BondKind::COMPANIONS;
        case 5602:
            return BondKind::HIDDEN;
        default:
            return BondKind::EQUIPMENT;
    }
}

std::vector<const RelationshipRow*> bondsOf(const Tables& tables, int64_t character) {
    std::vector<const RelationshipRow*> bonds = allBondsOf(tables, character);
    std::erase_if(
        bonds, [](const RelationshipRow* bond) { return bondKind(bond->ID) == BondKind::HIDDEN; });
    return bonds;
}

bool isComplete(const RelationshipRow& bond, const Present& present) {
    // Without the first test a bond with no members would count as complete, because all_of is
    // true for an empty list.
    return !bond.ID_List.empty() && std::all_of(bond.ID_List.begin(), bond.ID_List.end(), present);
}

std::vector<const RelationshipRow*> bondsCompletedBy(const Tables& tables, int64_t pet,
                                                     int64_t leader, const Present& owned) {
    std::vector<const RelationshipRow*> complete;
    for (const RelationshipRow* bond : allBondsOf(tables, pet))
        if (isComplete(*bond, owned)) complete.push_back(bond);
    for (const RelationshipRow* bond : allBondsOf(tables, leader)) {
        const auto& members = bond->ID_List;
        // The leader's bonds that don't name this pet are left out, as its joining changes nothing
        // about them.
        const bool named = std::find(members.begin(), members.end(), pet) != members.end();
        if (named && isComplete(*bond, owned)) complete.push_back(bond);
    }
    return complete;
}

}  // namespace game
