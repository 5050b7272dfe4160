/*
 * Wraps a scrolling table that gets its rows through cell, and adds pulsing arrows and a slider
 * that follow its movement. The constructor makes these parts without placing them; resized does
 * that and hands the source to the table. Each scroll runs through scrolled, which updates arrows
 * and slider before the screen is told. They reckon with way and wholeWay, which count from the
 * start of the list in either direction.
 */
#include "app/extension/ui/TableNode.h"

#include <cmath>
#include <stdexcept>

#include "app/extension/Ex.h"

namespace game::ex {

using namespace engine;

namespace {

constexpr double PULSE = 0.5, PULSE_SIDEWAYS = 0.3, SLIDER_FADE = 0.5, SLIDER_STAYS = 1;
enum Tag { SLIDER_COMES = 1, SLIDER_GOES };

}  // namespace

std::shared_ptr<TableNode> table(TableSource source, const Op& options) {
    const auto node = make<TableNode>(std::move(source));
    options.apply(*node);
    if (node->size() == Size() && node->parent()) node->setSize(node->parent()->size());
    if (node->size() == Size())
        throw std::logic_error("size and datasource is required to create table node.");
    return node;
}

TableNode::TableNode(TableSource source) : source_(std::move(source)) {
    const auto table = std::make_shared<TableView>(source_.dir);
    table_ = table.get();
    add(table);
    table->onTapped(source_.touched);
    if (!source_.arrow.empty()) makeArrows();
    if (!source_.slider.empty()) makeSlider();
    table->onScroll([this] { scrolled(); });
}

NodePtr TableNode::cell(int index) {
    // A used row still holds what it last showed, so fill has to set everything in which rows
    // differ.
    NodePtr row = table_->dequeue();
    if (!row) row = source_.make();
    source_.fill(*row, index);
    return row;
}

Size TableNode::sizeOf(int index) const {
    const Size size = source_.size(index);
    return {size.width > 0 ? size.width : width(), size.height > 0 ? size.height : height()};
}

void TableNode::resized() {
    table_->setSize(size());
    // After setSize, and again on every resize, because sizeOf depends on the list's own size.
    table_->setSource({.count = source_.count,
                       .size = [this](int index) { return sizeOf(index); },
                       .cell = [this](int index) { return cell(index); }});
    if (arrows_[0]) placeArrows();
    if (slider_) placeSlider();
}

void TableNode::reloadData(bool keepPlace) {
    const double before = way();
    table_->reload();
    if (!keepPlace) return;
    const Vec2 start = table_->offset();
    // Kept is the distance from the start. A vertical list at -450 with its least offset at -600
    // has gone 150; if new rows make that least offset -700, it returns to -550.
    table_->scrollTo(vertical() ? Vec2{start.x, start.y + before} : Vec2{-before, start.y});
}

int TableNode::indexOf(const Node& row) const {
    int found = -1;
    table_->eachCell([&](Node& cell, int index) {
        if (&cell == &row) found = index;
    });
    return found;
}

double TableNode::way() const {
    return vertical() ? table_->offset().y - table_->leastOffset().y : -table_->offset().x;
}

double TableNode::wholeWay() const {
    const Vec2 range = table_->greatestOffset() - table_->leastOffset();
    return vertical() ? range.y : range.x;
}

void TableNode::scrolled() {
    if (arrows_[0]) showArrows();
    if (slider_) placeSlider();
    if (slider_ && way() != std::exchange(shownWay_, way())) showSlider();
    source_.scrolled();
}

// ---- arrows ------------------------------------------------------------------------------------

void TableNode::makeArrows() {
    const double usual = vertical() ? PULSE : PULSE_SIDEWAYS;
    const double pulse = source_.pulse > 0 ? source_.pulse : usual;
    for (auto& arrow : arrows_) {
        arrow = sprite(op().img(source_.arrow).visible(false));
        add(arrow);
        arrow->run(act::forever(act::sequence(act::fadeTo(pulse, 0), act::fadeTo(pulse, 255))));
    }
    // The image points up or right, so the one turned round is the lower in vertical lists and the
    // left in horizontal ones.
    arrows_[vertical() ? 1 : 0]->setRotation(180);
}

void TableNode::placeArrows() {
    const double out = arrows_[0]->height() / 2, across = width() / 2, up = height() / 2;
    arrows_[0]->setPosition(vertical() ? Vec2{across, height() + out} : Vec2{0, up});
    arrows_[1]->setPosition(vertical() ? Vec2{across, -out} : Vec2{width(), up});
}

void TableNode::showArrows() {
    const bool atStart = way() <= 0;
    // Sideways, a last row of which a part shows already is no reason to scroll any further.
    const bool exact = vertical() || source_.pulse > 0 || !table_->count();
    const double row = exact ? 0 : sizeOf(0).width;
    // With rows of 100 in a width of 250, three rows would need 300, so slack is 50: five rows can
    // scroll 250, and the end arrow goes at 200. The first row's width stands for all.
    const double slack = row > 0 ? std::ceil(width() / row) * row - width() : 0;
    arrows_[0]->setVisible(!atStart && wholeWay() > 0);
    arrows_[1]->setVisible(atStart ? wholeWay() > 0 : way() < wholeWay() - slack);
}

// ---- the slider --------------------------------------------------------------------------------

void TableNode::makeSlider() {
    sliderBg_ = sprite(op().img(source_.sliderBg).scale9Enabled(true));
    slider_ = sprite(op().img(source_.slider).scale9Enabled(true).opacity(0));
    add(sliderBg_);
    add(slider_);
}

void TableNode::placeSlider() {
    const double breadth = std::max(slider_->naturalSize().width, sliderBg_->naturalSize().width);
    sliderBg_->forceSize({0, height()});
    sliderBg_->setPosition(width() - breadth / 2, height() / 2);

    // Pulled past an end, the list presses the slider together there.
    const double whole = wholeWay(), inside = std::clamp(way(), 0.0, whole);
    // A pull of 50 past the end shortens a slider of 60 to 51; from 100 on it stays at 42.
    const double past = std::min(std::abs(way() - inside), 100.0);
    const double length = slider_->naturalSize().height * (1 - 0.3 * past / 100);
    const double fromTop = whole > 0 ? inside / whole : 0;
    slider_->forceSize({0, length});
    // The position is the middle: in a height of 400 a slider of 60 goes from 370 at the start to
    // 30 at the end.
    slider_->setPosition(sliderBg_->position().x,
                         height() - length / 2 - (height() - length) * fromTop);
}

void TableNode::showSlider() {
    // A fade that is under way isn't begun again, or steady scrolling would keep it from ending.
    if (slider_->opacity() < 255 && !slider_->runningTag(SLIDER_COMES))
        slider_->run(act::fadeIn(SLIDER_FADE).ease("sineOut"), SLIDER_COMES);
    // Each move puts the fading out off again, so it begins a second after the last one.
    slider_->stopTag(SLIDER_GOES);
    slider_->run(act::sequence(act::delay(SLIDER_STAYS), act::fadeOut(SLIDER_FADE).ease("sineIn")),
                 SLIDER_GOES);
}

}  // namespace game::ex
