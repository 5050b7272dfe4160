/*
 * Hands the drops to the enemies at the start of a battle and turns each into a box when it falls.
 * The constructor first gives monsters the cells that bear their id, then shares out the rest
 * between bosses and others. The item ids wait in the monsters' own lists, so the handler keeps
 * nothing but the field.
 */
#include "app/module/battle/drops/BattleDropHandler.h"

#include "app/Registry.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"
#include "app/module/battle/drops/BattleBoxes.h"
#include "app/module/battle/fighters/BattleMonster.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace game::battle {

namespace {

using Cells = std::vector<const DropCell*>;
using Carriers = std::vector<BattleMonster*>;

void give(BattleMonster& carrier, const DropCell& cell) {
    for (const ItemCount& item : cell.items) carrier.drops.push_back(item.id);
}

/// Takes so many cells from the end of the list and deals them out in uneven shares: each carrier,
/// in any order, takes up to half of what is left, and the last one the rest.
void spread(Cells& cells, size_t count, Carriers carriers) {
    while (!carriers.empty()) {
        const auto carrier = carriers.begin() + engine::random(0, std::ssize(carriers) - 1);
        // With 7 cells left a carrier takes 0 to 4. The last one must take all of the count, or
        // cells would stay behind.
        size_t share = carriers.size() == 1 ? count : engine::random(0, int64_t(count + 1) / 2);
        for (count -= share; share > 0; --share, cells.pop_back()) give(**carrier, *cells.back());
        carriers.erase(carrier);
    }
}

/// Nothing for an item or a piece of equipment that the tables don't have.
std::optional<int> gradeOf(int64_t id) {
    const std::string digits = std::to_string(id);
    if (digits.starts_with("16")) {
        const auto* item = ixo.data->find<ItemRow>(id);
        return item ? std::optional(int(item->GRADE)) : std::nullopt;
    }
    if (digits.starts_with("17")) {
        const auto* equip = ixo.data->find<EquipRow>(id);
        return equip ? std::optional(int(equip->Quality)) : std::nullopt;
    }
    // Other ids have no grade to look up and count as the lowest.
    return 1;
}

// Coins go by their id, whatever their grade. Grades up to 2 give a plain box, 3 and 4 a fine one,
// 5 and above a rare one.
BoxKind boxOf(int64_t id, int grade) {
    if (id == ITEM_COIN_ID) return COIN_BOX;
    return grade < 3 ? PLAIN_BOX : grade < 5 ? FINE_BOX : RARE_BOX;
}

}  // namespace

BattleDropHandler::BattleDropHandler(Battlefield& field, std::span<const DropCell> drops,
                                     const MonCache& enemies)
    : field_(field) {
    Cells shared;
    std::map<int64_t, const DropCell*> byMonster;
    for (const DropCell& cell : drops)
        (cell.monster_id ? byMonster[cell.monster_id] : shared.emplace_back()) = &cell;

    Carriers bosses, others;
    for (const auto& [key, role] : enemies) {
        auto* monster = dynamic_cast<BattleMonster*>(role.get());
        if (!monster) continue;
        // The lookup adds a null entry for a monster without a cell of its own, which reads as no
        // drop.
        if (const DropCell* own = byMonster[monster->data().ID]) give(*monster, *own);
        (monster->data().isBoss ? bosses : others).push_back(monster);
    }

    if (bosses.size() > 2 || (bosses.size() == 1 && others.size() <= 2))
        spread(shared, shared.size(), bosses);
    else if (bosses.size() == 1)
        spread(shared, shared.size() * 7 / 10, bosses);
    spread(shared, shared.size(), others);
}

void BattleDropHandler::createDrop(const Drop& drop) const {
    if (const std::optional<int> grade = gradeOf(drop.id))
        engine::make<BattleTreasureBox>(field_, boxOf(drop.id, *grade), drop.carrier.position());
    else
        engine::logWarning("battle", "no drop:" + std::to_string(drop.id));
}

}  // namespace game::battle
