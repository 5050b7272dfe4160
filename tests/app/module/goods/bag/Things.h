/*
 * Gives bag tests and shots a common stock of item ids and a mixin of helpers over their base
 * class. Entering replaces the role's bag on the server side, and the other helpers work on the
 * open bag screen through its cell list.
 */
#pragma once

#include <algorithm>

#include "app/Play.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/goods/bag/BagEntries.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"
#include "tests/app/module/goods/equip/Dressed.h"

namespace game::bag {

constexpr int64_t ORE = 164010021, DUST = 167010403, ERRAND = 161040001, PURSE = 164010028,
                  VALUABLE = 164010039, CRATE = 163010063, SCROLL_CHEST = 164010402,
                  WEAPON_CHEST = 164010060, SPARK_CHEST = 167100001, HAT = 171500013,
                  WINGS = 172500025, CARD = 180010003, CARD_PIECE = 168010003;

using equip::addCard, equip::pack;

inline void emptyBag(server::Role& role) {
    role.data().clear_item_list();
    role.data().clear_equip_list();
    role.data().clear_card_list();
}

/// Verbs for tests and shots of the bag.
template <class Base>
class WithBag : public Base {
protected:
    // The order matters: the bag is emptied, then filled, and the caller's change comes last, so
    // what it adds survives.
    void enterWith(const std::vector<ItemCount>& things, int level = 30,
                   const LocalGame::RoleChange& more = {}) {
        this->enterAt(level, [&](server::Role& role) {
            emptyBag(role);
            server::Trade(role).give(things);
            if (more) more(role);
        });
    }
    // Needs the bag to be open; the cast throws if the node's first child is another kind of list.
    static common::CellList<BagEntry>& list() {
        return dynamic_cast<common::CellList<BagEntry>&>(
            *Base::node("Bag.list").children().front());
    }
    static void choose(int64_t id) {
        const auto& entries = list().items();
        // Finds the first pile with this id, which must be in the current tab. Cells are named
        // from 1, so index 0 is cell_1, and one that is out of view is scrolled in before the tap.
        const int index = int(std::ranges::find(entries, id, &BagEntry::id) - entries.begin());
        if (!list().cellAt(index)) list().scrollTo(index);
        Base::tap("Bag.cell_" + std::to_string(index + 1));
    }
    /// Opens the bag and presses "Use" for a thing.
    static void useFromBag(int64_t id) {
        Base::open(BAG);
        choose(id);
        Base::tap("btn_use");
    }
};

}  // namespace game::bag
