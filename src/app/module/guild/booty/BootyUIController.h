#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

enum class BootyKind { ALL, EQUIP, MATERIAL, COMSUME };

struct BootyEntry {
    int64_t id = 0;
    int num = 0;  ///< in store
    int quality = 0;
};
/// What the open stages of the campaign drop: the finest first, then the most plentiful.
std::vector<BootyEntry> bootyEntries(BootyKind kind);

/// The guild's store of booty, in whose queues the members wait.
class BootyUIController : public SubController {
public:
    BootyUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    void fetchBooty();
    void chooseKind(std::optional<BootyKind> kind);
    void select(int index);
    /// Null for none.
    const BootyEntry* selected() const;

    void redraw(BootyKind kind);
    void fill(View& cell, const BootyEntry& entry, int index);
    void showDetail();
    void showFacts(int64_t item);

    common::CellList<BootyEntry>* list_ = nullptr;
    std::optional<BootyKind> kind_;
    int selected_ = -1;  ///< a place in the list
};

}  // namespace game::guild
