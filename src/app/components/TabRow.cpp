/*
 * Keeps the buttons in a vector whose order gives each tab its number; taps and callers alike
 * change the selection through setSelectedIndex.
 */
#include "app/components/TabRow.h"

#include <algorithm>

#include "app/extension/mvc/View.h"

namespace game {

void TabRow::addTabItem(engine::Node& button, std::function<void(bool)> setSelected) {
    const int click = view_.clicks().addClick(button, [this, &button] {
        // The number is looked up at the tap, since a removal shifts the tabs behind it.
        const auto place = std::ranges::find(items_, &button, &Item::button);
        const int index = int(place - items_.begin()) + 1;
        if (index == selected_ || !allowed_ || allowed_(index)) setSelectedIndex(index, true);
    });
    items_.push_back({&button, click, std::move(setSelected)});
}

void TabRow::removeTabItem(int index) {
    if (index < 1 || index > count()) return;
    const auto place = items_.begin() + index - 1;
    view_.clicks().remove(*place->button, place->click);
    items_.erase(place);
    // Removing tab 2 while 3 is selected makes the selection 2; removing the selected tab leaves
    // 0, and no callback runs.
    if (index == selected_) selected_ = 0;
    if (index < selected_) --selected_;
}

void TabRow::removeTabItems() {
    while (count() > 0) removeTabItem(count());
}

void TabRow::setSelectedIndex(int index, bool notify) {
    if (items_.empty()) return;
    if (index < 1 || index > count()) index = 1;
    if (index == selected_) return;
    if (selected_ != 0) items_[size_t(selected_) - 1].setSelected(false);
    selected_ = index;
    items_[size_t(index) - 1].setSelected(true);
    if (notify && changed_) changed_(index);
}

}  // namespace game
