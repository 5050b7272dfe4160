#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Node.h"

namespace game {

class View;

/// Buttons of a view of which one is selected, like the pages of a folder:
///
///     tabs_.addTabItem(view().get("btn_skill"), [this](bool on) { skillMark_->setVisible(on); });
///     tabs_.onTabChanged([this](int index) { showPage(index); });
///     tabs_.setSelectedIndex(arguments<FosterOptions>().tab, true);
///
/// Tabs are counted from 1; 0 stands for none.
class TabRow {
public:
    explicit TabRow(View& view) : view_(view) {}
    TabRow(const TabRow&) = delete;
    TabRow& operator=(const TabRow&) = delete;

    /// The callback gets whether it is selected now.
    void addTabItem(engine::Node& button, std::function<void(bool selected)> setSelected);
    /// Those behind it move up.
    void removeTabItem(int index);
    void removeTabItems();
    int count() const { return int(items_.size()); }

    void onTabChanged(std::function<void(int index)> changed) { changed_ = std::move(changed); }
    /// Asked before a tap selects a tab: a locked one says no.
    void shouldSelectTab(std::function<bool(int index)> allowed) { allowed_ = std::move(allowed); }
    int getSelectedIndex() const { return selected_; }
    /// An index that there isn't selects the first tab.
    void setSelectedIndex(int index, bool notify = false);

private:
    struct Item {
        engine::Node* button;
        int click;  ///< names the click on the button
        std::function<void(bool)> setSelected;
    };

    View& view_;
    std::vector<Item> items_;
    std::function<void(int)> changed_;
    std::function<bool(int)> allowed_;
    int selected_ = 0;
};

}  // namespace game
