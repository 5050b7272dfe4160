/*
 * Keeps items in a row or a column inside the scrolling inner node and leaves their placing to the
 * layout rules. The order lives in a number in each item's rules, so items() sorts the children
 * first, and insert, removeItem and the tap report take their indices from that sorted list.
 * setCount replaces the whole content with clones of the template.
 */
#include "engine/ui/ListView.h"

#include "engine/base/Errors.h"
#include "engine/layout/LayoutRules.h"

namespace engine {

ListView::ListView(Direction direction, Size size) : ScrollView(direction, size) {
    // During the base constructor a virtual call stays in the base, so this second call is what
    // sets the place rule.
    setDirection(direction);
}

ListView::ListView(const ListView& other)
    : ScrollView(other), template_(other.template_ ? other.template_->clone() : nullptr) {}

void ListView::setDirection(Direction direction) {
    layoutRules(inner()).place =
        direction == Direction::Horizontal ? LayoutRules::Place::Row : LayoutRules::Place::Column;
    ScrollView::setDirection(direction);
}

std::vector<Node*> ListView::items() const {
    std::vector<Node*> items;
    for (const NodePtr& item : inner().children()) items.push_back(item.get());
    sortRow(items);
    return items;
}

void ListView::number(const std::vector<Node*>& items) {
    for (int i = 0; i < int(items.size()); ++i) layoutRules(*items[size_t(i)]).order = i;
}

void ListView::insert(int index, const NodePtr& item) {
    std::vector<Node*> items = this->items();
    items.insert(items.begin() + std::clamp(index, 0, int(items.size())), item.get());
    // Numbers are given before add(), whose layout then finds them: X put at 1 between A and B
    // gives A 0, X 1, B 2.
    number(items);
    add(item);
}

void ListView::removeItem(int index) {
    const std::vector<Node*> items = this->items();
    if (index >= 0 && index < int(items.size())) items[size_t(index)]->remove();
}

void ListView::setGap(double gap) {
    layoutRules(inner()).gap = {gap, gap};
    layOut(*this);
}

void ListView::setTemplate(const NodePtr& item) {
    template_ = item;
    item->remove();
}

void ListView::setCount(int count, const std::function<void(Node&, int)>& fill) {
    {
        // Holds layout back while items come and go; the scope must end before the layOut below.
        const LayoutPause pause;
        clear();
        for (int i = 0; template_ && i < count; ++i) {
            const NodePtr item = template_->clone();
            if (fill) fill(*item, i);
            append(item);
        }
    }
    layOut(*this);
}

void ListView::itemTouched(Node& item, ItemEvent event) {
    if (event != ItemEvent::Tapped || !tapped_) return;
    const std::vector<Node*> items = this->items();
    const auto place = std::find(items.begin(), items.end(), &item);
    if (place != items.end()) callBack(tapped_, item, int(place - items.begin()));
}

}  // namespace engine
