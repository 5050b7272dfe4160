#pragma once

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"

namespace game::equip {

class EquipUIController;

/// The content of one tab of the equipment screen. It shows what the screen has selected.
class EquipTab : public View {
public:
    EquipTab(EquipUIController& screen, const std::string& layout)
        : View(layout), screen_(screen) {}

    virtual void redraw() = 0;
    /// The screen was opened, or another hero or slot was tapped.
    virtual void selectionChanged() {}

protected:
    /// The message box of a step that can't be taken.
    static void explain(TextName text);

    EquipUIController& screen_;
};

}  // namespace game::equip
