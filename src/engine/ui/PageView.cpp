/*
 * Turns pages of the view's own size by scrolling to whole multiples of its length. scrollToPage
 * sets target_ and starts the move; page_ follows in offsetChanged once the content has arrived,
 * and that is where the turn is reported. While the two are equal, nothing is reported.
 */
#include "engine/ui/PageView.h"

#include "engine/base/Errors.h"
#include "engine/layout/LayoutRules.h"

namespace engine {

PageView::PageView(Direction direction, Size size) : ScrollView(direction, size) {
    setDirection(direction);
}

void PageView::setDirection(Direction direction) {
    layoutRules(inner()).place =
        direction == Direction::Vertical ? LayoutRules::Place::Column : LayoutRules::Place::Row;
    ScrollView::setDirection(direction);
}

void PageView::removePage(int index) {
    if (index >= 0 && index < pageCount()) inner().children()[size_t(index)]->remove();
}

double PageView::position() const {
    const double length = column() ? height() : width();
    // Vertical offsets start at leastOffset().y: with a view 300 high and an inner part of 900,
    // offset -300 is 300 past -600, thus page 1.
    const double way = column() ? offset().y - leastOffset().y : -offset().x;
    return length > 0 ? way / length : 0;
}

void PageView::scrollToPage(int index, double seconds) {
    target_ = std::clamp(index, 0, std::max(0, pageCount() - 1));
    const Vec2 way{target_ * width(), target_ * height()};
    scrollTo(column() ? Vec2{0, leastOffset().y + way.y} : Vec2{-way.x, 0}, seconds);
}

void PageView::released(Vec2 /*speed*/) {
    const double length = column() ? height() : width(), way = (position() - page_) * length;
    const double enough = threshold_ > 0 ? threshold_ : length / 2;
    // At most one page a drag, whatever the speed: with length 300 and threshold 0, a way of 160
    // turns and one of 140 slides back.
    scrollToPage(page_ + (way > enough) - (way < -enough));
}

void PageView::offsetChanged() {
    ScrollView::offsetChanged();
    if (dragging() || page_ == target_ || std::abs(position() - target_) > 1e-6) return;
    page_ = target_;
    callBack(turned_, page_);
}

void PageView::resized() {
    for (const NodePtr& page : inner().children()) page->forceSize(size());
    ScrollView::resized();
    // Goes back to page_ at once, which also calls off a turn still gliding.
    scrollToPage(page_, 0);
}

void PageView::itemAdded(Node& page) {
    layoutRules(page).width = layoutRules(page).height = {};
    page.forceSize(size());
    ScrollView::itemAdded(page);
}

void PageView::itemRemoved(Node& page) {
    ScrollView::itemRemoved(page);
    page_ = target_ = std::min(page_, std::max(0, pageCount() - 1));
    scrollToPage(page_, 0);
}

}  // namespace engine
