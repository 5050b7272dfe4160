#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/components/TabRow.h"
#include "app/extension/mvc/View.h"

namespace engine {
class ListView;
}

namespace game::common {

struct TabBarOptions {
    std::vector<std::string> titles;
    /// A tap has selected another tab.
    std::function<void(int tab)> changed = {};
    /// Asked before that; who says no tells the player why.
    std::function<bool(int tab)> allowed = {};
};

/// The tabs of a screen, with dots and locks, counted from 1. They stand below one another in a box
/// that has room for that, else side by side, and scroll when they are too many.
///
///     tabs_ = &tabsIn(view().get("tabs"), {.titles = {ixo.text("bag.all"), ixo.text("bag.cards")},
///                                          .changed = [this](int tab) { showPage(tab); }});
///     tabs_->select(arguments(REWARDS).index);
class TabBar : public View {
public:
    TabBar(engine::Size box, TabBarOptions options);

    /// Calls back, also when it is selected already. A tab that there isn't is the first.
    void select(int tab);
    /// The same without calling back.
    void mark(int tab);
    /// 0 before the first `select`.
    int selected() const { return row_.getSelectedIndex(); }

    void setTitle(int tab, const std::string& title);
    void setDot(int tab, bool dot);
    /// Only the sign: see `allowed`.
    void setLocked(int tab, bool locked);
    /// The others close up and keep their numbers.
    void setShown(int tab, bool shown);

    /// For tutorials. It is named "tab_1", "tab_2" …
    engine::Node& button(int tab) const;

    const char* kind() const override { return "tab bar"; }

private:
    struct Tab {
        std::shared_ptr<View> view;
        engine::Node* button;
        bool shown = true;
    };
    Tab makeTab(int number, engine::Size size);
    const Tab& at(int tab) const { return tabs_.at(size_t(tab) - 1); }

    std::function<void(int)> changed_;
    std::shared_ptr<engine::ListView> list_;
    std::vector<Tab> tabs_;
    TabRow row_{*this};
};

/// A new bar that fills a holder, in place of an earlier one.
TabBar& tabsIn(engine::Node& holder, TabBarOptions options);

}  // namespace game::common
