/*
 * Lays out numbered tabs in a scrolling list and leaves their selection to `row_`. The constructor
 * keeps each tab in `tabs_`, appends its view to `list_` and registers its button with the row,
 * which has it repainted as the selection changes. `select` scrolls to its tab through `mark` and
 * then calls `changed` itself. A hidden tab leaves the list but stays in `tabs_`, so numbers hold.
 */
#include "app/module/common/controls/TabBar.h"

#include <algorithm>

#include "app/extension/Ex.h"
#include "engine/ui/ListView.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double GAP = 6, SIDE_HEIGHT = 62, NARROWEST = 120, WIDEST = 176;
constexpr double FONT_SIZE = 22, TITLE_MARGIN = 12;

void showSelected(Button& button, bool selected) {
    button.setPicture(selected ? "View/Common/kit/tab_chosen.png" : "View/Common/kit/tab.png");
    button.title().setTextColor(selected ? WHITE : Color{226, 218, 244});
    button.title().setOutline(selected ? Color{154, 74, 30} : Color{58, 47, 82}, 2);
}

}  // namespace

TabBar::TabBar(Size box, TabBarOptions options)
    : View({}, box), changed_(std::move(options.changed)) {
    const bool side = box.height > 2 * SIDE_HEIGHT;
    const int count = int(options.titles.size());
    // From count * share + (count - 1) * GAP = width: four tabs in 500 points get 506 / 4 - 6 =
    // 120.5 each; eight would get 57.25, are held at 120 and scroll.
    const double share = (box.width + GAP) / std::max(count, 1) - GAP;
    const Size size = side ? Size{box.width, SIDE_HEIGHT}
                           : Size{std::clamp(share, NARROWEST, WIDEST), box.height};
    list_ = make<ListView>(side ? Direction::Vertical : Direction::Horizontal, box);
    list_->setGap(GAP);
    list_->setBounce(false);
    content().add(list_);
    for (int tab = 1; tab <= count; ++tab) {
        list_->append(tabs_.emplace_back(makeTab(tab, size)).view);
        setTitle(tab, options.titles[size_t(tab) - 1]);
    }
    row_.onTabChanged(changed_);
    row_.shouldSelectTab(std::move(options.allowed));
}

TabBar::Tab TabBar::makeTab(int number, Size size) {
    const auto view = make<View>("View/Common/Tab.csb", size);
    auto& button = view->get<Button>("button");
    button.setName("tab_" + std::to_string(number));
    showSelected(button, false);
    row_.addTabItem(button, [&button](bool selected) { showSelected(button, selected); });
    return {view, &button};
}

void TabBar::select(int tab) {
    mark(tab);
    if (changed_ && selected() != 0) changed_(selected());
}

void TabBar::mark(int tab) {
    row_.setSelectedIndex(tab);
    if (selected() == 0) return;
    const Rect place = at(selected()).view->boundingBox();
    const Vec2 offset = list_->offset();
    // Shifts no further than it must: with room 500, offset 0 and a tab from 504 to 624 it gives
    // -124, so the tab ends at 500.
    const auto inSight = [](double now, double from, double length, double room) {
        return std::min(std::max(now, -from), room - from - length);
    };
    list_->scrollTo({inSight(offset.x, place.x, place.width, width()),
                     inSight(offset.y, place.y, place.height, height())});
}

void TabBar::setTitle(int tab, const std::string& title) {
    auto& face = static_cast<Button&>(button(tab));
    // The full size comes back first, since a longer title may have shrunk it. With 96 points of
    // room, a title 128 wide gets floor(22 * 96 / 128) = 16.
    face.title().setFontSize(FONT_SIZE);
    face.setTitle(title);
    const double room = face.width() - 2 * TITLE_MARGIN;
    if (face.title().width() > room)
        face.title().setFontSize(std::floor(FONT_SIZE * room / face.title().width()));
}

void TabBar::setDot(int tab, bool dot) { at(tab).view->get("dot").setVisible(dot); }

void TabBar::setLocked(int tab, bool locked) { at(tab).view->get("lock").setVisible(locked); }

void TabBar::setShown(int tab, bool shown) {
    if (std::exchange(tabs_.at(size_t(tab) - 1).shown, shown) == shown) return;
    if (!shown) return at(tab).view->detach();
    // Hidden tabs aren't in the list, so the index is the number of shown tabs before this one:
    // with tab 2 hidden, tab 3 goes in at 1.
    const auto before = std::count_if(tabs_.begin(), tabs_.begin() + tab - 1,
                                      [](const Tab& other) { return other.shown; });
    list_->insert(int(before), at(tab).view);
}

Node& TabBar::button(int tab) const { return *at(tab).button; }

TabBar& tabsIn(Node& holder, TabBarOptions options) {
    holder.removeChildren();
    const auto bar = make<TabBar>(holder.size(), std::move(options));
    holder.add(bar);
    return *bar;
}

}  // namespace game::common
