#pragma once

#include <optional>
#include <vector>

#include "app/model/goods/EquipRecord.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/goods/smelt/tabs/SmeltTab.h"

namespace game::smelt {

/// Melts equipment from the bag into coins and materials.
class Melt : public SmeltTab {
public:
    Melt();

    void onActive() override { reload(); }

private:
    void reload();
    void toggle(int64_t guid);
    void selectUpTo(std::optional<int> quality);
    void showSelection();

    /// In the list's order.
    std::vector<EquipRecord> selectedPieces() const;
    void confirm();
    void showGain();
    void melt(int choice);

    common::CellList<EquipRecord>* list_;
    std::vector<int64_t> selection_;  ///< guids, in the order of the taps
};

/// Melts red cards into dust.
class MeltCard : public SmeltTab {
public:
    MeltCard();

    void onActive() override { reload(); }

private:
    void reload();

    common::CellList<CardStack>* list_;
    std::optional<int> chosen_;
};

}  // namespace game::smelt
