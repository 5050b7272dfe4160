#pragma once

#include <vector>

#include "app/config/goods/equip/Card.h"
#include "app/extension/mvc/Controller.h"
#include "app/model/goods/CardListData.h"
#include "app/module/common/lists/CellList.h"

namespace game::equip {

/// "EquipCardSelect": the cards for one slot, and the fragments from which more can be made.
class CardSelectUIController : public Controller {
    void viewDidLoad() override;
    void init() override { reloadData(false); }
    void onEnter() override;

    /// Cards of one kind and level, or the fragments of a card.
    struct Entry {
        CardRecord card;       ///< a free one where there is one
        int64_t num = 0;       ///< cards or fragments
        int star = 0;          ///< the grade
        int64_t fragment = 0;  ///< the item; 0 for cards
        int frag = 0;          ///< so many fragments make the card
        bool complete() const { return fragment && num >= frag; }
    };

    /// Null for a card that doesn't fit the slot.
    const CardRow* fitting(int64_t card) const;
    void addCards(std::vector<Entry>& entries) const;
    void addFragments(std::vector<Entry>& entries) const;
    void reloadData(bool keepPlace);
    static void fill(View& cell, const Entry& entry);

    void tapped(const Entry& entry);
    void choose(int64_t card);

    common::CellList<Entry>* list_ = nullptr;
};

}  // namespace game::equip
