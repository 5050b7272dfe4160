/*
 * Lays out a bar of tabs beside an area for their contents, and turns touches and calls into one
 * selected key. Touches arrive at a node in front of everything: a press makes a tab pending, and
 * its release either passes it to select or cancels it. Every change of the selection goes through
 * select, which hides the last content, shows the new one and then tells the source. An empty
 * string stands for no tab in both the selected and the pending key, so no tab may have an empty
 * key.
 */
#include "app/extension/ui/TabNode.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Director.h"

namespace game::ex {

using namespace engine;

namespace {

constexpr double CANCEL_DISTANCE = 10;
constexpr int MASK_Z = 10'000;

}  // namespace

std::shared_ptr<TabNode> tab(TabSource source, const Op& options) {
    const std::vector<std::string> tabs = source.tabs;
    const auto node = make<TabNode>(std::move(source));
    options.apply(*node);
    if (node->size() == Size())
        node->setSize(node->parent() ? node->parent()->size() : director().screen());
    // Only now that the size is settled, since addTab makes the items, and for the first tab its
    // content, in the size they keep.
    for (const std::string& tab : tabs) node->addTab(tab);
    return node;
}

TabNode::TabNode(TabSource source)
    : source_(std::move(source)),
      bar_(std::make_shared<ScrollView>(Direction::None)),
      content_(std::make_shared<Node>()) {
    add(content_);
    add(bar_);
    bar_->setClip(source_.clippingTabs);
    const auto mask = std::make_shared<Node>();  // in front of whatever the items are
    // The touches aren't swallowed, so a drag that begins on a tab can still scroll the bar
    // beneath.
    mask->setTouchListener({.began = [this](const Touch& touch) { return press(touch); },
                            .moved = [this](const Touch& touch) { move(touch); },
                            .ended = [this](const Touch& touch) { release(touch); },
                            .cancelled = [this](const Touch&) { cancel(); },
                            .swallow = false});
    add(mask, MASK_Z);
}

void TabNode::resized() {
    const double thick = source_.tabSize, w = width(), h = height();
    // With a height of 600 and tabs 44 thick, 556 is left for the content. y grows upwards, so
    // ABOVE puts the bar at 556 and the content at 0, while BELOW puts them at 0 and 44.
    const double inwards = horizontal() ? h - thick : w - thick;
    const bool far = source_.style == TabStyle::ABOVE || source_.style == TabStyle::RIGHT;
    const Vec2 across = horizontal() ? Vec2{0, 1} : Vec2{1, 0};
    bar_->setSize(horizontal() ? Size{w, thick} : Size{thick, h});
    bar_->setPosition(across * (far ? inwards : 0));
    content_->setSize(horizontal() ? Size{w, inwards} : Size{inwards, h});
    content_->setPosition(across * (far ? 0 : thick));
    placeTabs();
}

void TabNode::setTabStyle(TabStyle style) {
    source_.style = style;
    resized();
}

void TabNode::setTabSize(double thickness) {
    source_.tabSize = thickness;
    resized();
}

void TabNode::setSpacing(double gap) {
    source_.spacing = gap;
    placeTabs();
}

/// One after the other, from the left or from the top.
void TabNode::placeTabs() {
    double end = source_.margin;
    std::vector<double> middles;
    for (const Tab& tab : tabs_) {
        const double space = source_.spaceForTab(tab.key);
        middles.push_back(end + space / 2);
        end += space + source_.spacing;
    }
    // The gap after the last tab is taken off again. With a margin of 5, a spacing of 10 and two
    // tabs of 100, the middles are 55 and 165 and the end is 215.
    if (!tabs_.empty()) end -= source_.spacing;
    const double room = horizontal() ? width() : height();
    const Direction along = horizontal() ? Direction::Horizontal : Direction::Vertical;
    bar_->setInnerSize(horizontal() ? Size{end, source_.tabSize} : Size{source_.tabSize, end});
    bar_->setDirection(end > room ? along : Direction::None);
    for (size_t i = 0; i < tabs_.size(); ++i) {
        Node& item = *tabs_[i].item;
        item.setAnchor(anchor::CENTER);
        // Vertical tabs count down from the top: of the bar where they fit, else of the longer
        // inner part.
        item.setPosition(horizontal()
                             ? Vec2{middles[i], source_.tabSize / 2}
                             : Vec2{source_.tabSize / 2, std::max(room, end) - middles[i]});
    }
}

// ---- the tabs ----------------------------------------------------------------------------------

TabNode::Tab* TabNode::find(const std::string& key) {
    // The pointer holds only until a tab is added or removed, because tabs_ is a vector.
    const auto found = std::ranges::find(tabs_, key, &Tab::key);
    return found == tabs_.end() ? nullptr : &*found;
}

void TabNode::addTab(const std::string& key) {
    if (find(key)) return logWarning("tabs", "[TabNode]: tab already exist.");
    const double space = source_.spaceForTab(key);
    const Size size = horizontal() ? Size{space, source_.tabSize} : Size{source_.tabSize, space};
    tabs_.push_back({key, source_.tabItemForTab(key, size)});
    bar_->add(tabs_.back().item);
    placeTabs();
    if (!selected_.empty()) return;
    select(key);
    if (source_.onConfirmSelected) source_.onConfirmSelected(key, getTabItemForTab(key));
}

void TabNode::removeTab(const std::string& key) {
    Tab* const tab = find(key);
    if (!tab) return logWarning("tabs", "[TabNode]: tab not exist.");
    // While the tab is still there, so that onCancelSelected can be given its item.
    if (key == pending_) cancel();
    const bool wasSelected = key == selected_;
    dropContent(*tab);
    tab->item->remove();
    tabs_.erase(tabs_.begin() + (tab - tabs_.data()));
    placeTabs();
    // selected_ still names the removed tab here; select finds nothing to hide under it and moves
    // on to the first tab, or to none.
    if (wasSelected) select(tabs_.empty() ? "" : tabs_.front().key);
}

void TabNode::removeAllTabs() {
    if (!selected_.empty()) select("");
    pending_.clear();
    for (Tab& tab : tabs_) {
        dropContent(tab);
        tab.item->remove();
    }
    tabs_.clear();
}

void TabNode::select(const std::string& key, bool destroy) {
    Tab* const tab = find(key);
    if (key == selected_ || (!tab && !key.empty()))
        return logWarning("tabs", "[TabNode]: tab already selected or not exist.");
    if (Tab* const last = find(selected_)) {
        if (destroy) dropContent(*last);
        if (last->content) last->content->setVisible(false);
    }
    selected_ = key;
    if (tab) showContent(*tab);
    if (source_.onConfirmSelected)
        source_.onConfirmSelected(selected_, tab ? tab->item.get() : nullptr);
}

void TabNode::enableTab(const std::string& key, bool enabled) {
    Tab* const tab = find(key);
    if (!tab) return logWarning("tabs", "[TabNode] enable tab failed, tab not exist.");
    if (std::exchange(tab->enabled, enabled) != enabled && source_.onTabEnable)
        source_.onTabEnable(*tab->item, enabled);
}

Node* TabNode::getTabItemForTab(const std::string& key) {
    Tab* const tab = find(key);
    return tab ? tab->item.get() : nullptr;
}

// ---- their contents ----------------------------------------------------------------------------

void TabNode::showContent(Tab& tab) {
    // A source that returns null is asked again the next time the tab is shown.
    if (!tab.content && source_.tabContentForTab) {
        tab.content = source_.tabContentForTab(tab.key, content_->size());
        if (tab.content) content_->add(tab.content);
    }
    if (tab.content) tab.content->setVisible(true);
}

void TabNode::dropContent(Tab& tab) {
    if (const NodePtr content = std::exchange(tab.content, nullptr)) content->remove();
}

void TabNode::reloadTab(const std::string& key) {
    Tab* const tab = find(key);
    if (!tab) return;
    dropContent(*tab);
    showContent(*tab);
}

void TabNode::cleanCache() {
    for (Tab& tab : tabs_)
        if (tab.key != selected_) dropContent(tab);
}

Node* TabNode::getSelectedTabContent() {
    Tab* const tab = find(selected_);
    return tab ? tab->content.get() : nullptr;
}

// ---- the finger --------------------------------------------------------------------------------

bool TabNode::press(const Touch& touch) {
    if (!bar_->showsPoint(touch.position)) return false;
    // Tabs that are off can be pressed too: onSelect is called, and release then cancels.
    const auto pressed = std::ranges::find_if(tabs_, [&](const Tab& tab) {
        return tab.key != selected_ && tab.item->containsScreenPoint(touch.position);
    });
    if (pressed == tabs_.end()) return false;
    pending_ = pressed->key;
    moved_ = 0;
    if (source_.onSelect) source_.onSelect(pending_, *pressed->item);
    return true;
}

void TabNode::move(const Touch& touch) {
    // The whole path counts, not the distance from where it began: 6 points to the right and 6
    // back make 12, which cancels.
    moved_ += touch.delta().length();
    if (moved_ > CANCEL_DISTANCE) cancel();
}

void TabNode::release(const Touch& touch) {
    Tab* const tab = find(pending_);
    if (!tab) return;
    // The source is asked last, and only about a tab that is on and still under the finger.
    const bool selects =
        tab->enabled && tab->item->containsScreenPoint(touch.position) &&
        (!source_.shouldSelectTab || source_.shouldSelectTab(tab->key, *tab->item));
    if (!selects) return cancel();
    // pending_ is empty before select calls the source, so nothing done there can cancel this
    // press as well.
    select(std::exchange(pending_, {}));
}

void TabNode::cancel() {
    // Taken out first, which makes a second cancel, as from further moves, do nothing.
    const std::string key = std::exchange(pending_, {});
    if (Tab* const tab = find(key); tab && source_.onCancelSelected)
        source_.onCancelSelected(key, *tab->item);
}

}  // namespace game::ex
