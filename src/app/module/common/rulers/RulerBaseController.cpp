/*
 * Builds a rule pop-up as a list of rows, mostly cloned from hidden templates. After viewDidLoad
 * has wired the view, init empties the list, lets createRuler fill it through the push methods,
 * and fits the window to the rows. The order counts: fitWindow adds up the heights of the rows, so
 * a row needs its final size before then.
 */
#include "app/module/common/rulers/RulerBaseController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "engine/layout/LayoutRules.h"
#include "engine/ui/ListView.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double LINE_GAP = 10, NUMBER_GAP = 5, ABOVE_PARAGRAPH = 11;
constexpr double LOWEST_LIST = 180, HIGHEST_LIST = 470;
constexpr double FIRST_ICON = 130, ICON_STEP = 80;

/// A width of 0 doesn't wrap it.
ex::Ptr<ex::RichLabelText> richText(const std::string& text, double width, double spacing) {
    return ex::richLabel(
        op().str(text).fontSize(20).space(spacing).icon_gap(0).icon_width(30).size(width, 0));
}

}  // namespace

void RulerBaseController::viewDidLoad() {
    // Just the parent is hidden, so a clone of one of its children shows in the list.
    view().get("TempNode").setVisible(false);
    view().click("closeButton", [this] { popSelf(true); });
    view().get<ListView>("listView").onScroll([this] { showMore(); });
}

void RulerBaseController::init() {
    auto& list = view().get<ListView>("listView");
    list.clear();
    createRuler();
    fitWindow();
    list.scrollToStart();
    // Nobody has to have scrolled yet, so the hint is brought up to date by hand.
    showMore();
}

void RulerBaseController::fitWindow() {
    auto& list = view().get<ListView>("listView");
    double needed = 0;
    for (const Node* row : list.items()) needed += row->height();
    // Rows of 400 in all and a list of 300 give 416 - 300 = 116 more; rows of 100 give 180 - 300 =
    // -120. The three boxes change by the same amount, which keeps the margins between them.
    const double more = std::clamp(needed + 16, LOWEST_LIST, HIGHEST_LIST) - list.height();
    for (const char* name : {"listView", "well", "window"}) {
        Node& box = view().get(name);
        box.setSize({box.width(), box.height() + more});
    }
    layOut(view().content());
}

void RulerBaseController::showMore() {
    view().get("more").setVisible(view().get<ListView>("listView").offset().y < -20);
}

void RulerBaseController::setTitle(const std::string& title) {
    view().get<Label>("titleText").setText(title);
}

NodePtr RulerBaseController::newRow(const std::string& kind) const {
    return view().get("TempNode." + kind).clone();
}

void RulerBaseController::pushItem(const NodePtr& row) {
    view().get<ListView>("listView").append(row);
}

void RulerBaseController::pushTextHeader(const std::string& text) {
    const NodePtr row = newRow("TextHeader");
    auto& label = row->get<Label>("headerText");
    label.setText(text);
    // A label 120 wide at x 250 puts the lines at 180 and 320, so its text must be set first.
    row->get("left_line").setX(label.position().x - label.width() / 2 - LINE_GAP);
    row->get("right_line").setX(label.position().x + label.width() / 2 + LINE_GAP);
    pushItem(row);
}

void RulerBaseController::pushSpaceLine(double height) {
    const NodePtr row = newRow("SpaceLine");
    row->setSize({row->width(), height});
    pushItem(row);
}

void RulerBaseController::parseIDString(const std::string& text) {
    int number = 0;
    // At the last piece `end` is npos: substr stops at the end of the text, and `from` wraps to 0
    // unread as the loop ends. An empty text still gives one numbered line.
    for (size_t from = 0, end = 0; end != text.npos; from = end + 1) {
        end = text.find('\n', from);
        pushIDTextLine(++number, text.substr(from, end - from));
    }
}

void RulerBaseController::pushIDTextLine(int number, const std::string& text) {
    const NodePtr row = newRow("IDTextLine");
    auto& label = row->get<Label>("IDText");
    label.setText(std::to_string(number) + ".");
    // Measured after setText, so that a wider number pushes the text further in and narrows its
    // wrapping width.
    const double indent = label.width() + NUMBER_GAP;
    const auto words = richText(text, row->width() - indent, 10);
    ex::set(*words, op().anchor(LEFT_BOTTOM).pos(indent, 0).to(row));
    row->setSize({row->width(), std::max(words->height(), label.height()) + ABOVE_PARAGRAPH});
    // With a text 60 high and a number of 24, the row is 71 high and the number stands at 36,
    // beside the first line of the text.
    label.setY(row->height() - ABOVE_PARAGRAPH - label.height());
    pushItem(row);
}

void RulerBaseController::pushTextLine(const std::string& text, bool centered) {
    // Keeps a text that opens the list off its upper edge.
    if (view().get<ListView>("listView").items().empty()) pushSpaceLine(ABOVE_PARAGRAPH);
    const NodePtr row = newRow("TextLine");
    // Centred text isn't wrapped, so a long one needs line breaks of its own.
    const auto words = richText(text, centered ? 0 : row->width(), 5);
    ex::set(*words, op().anchor(centered ? CENTER_BOTTOM : LEFT_BOTTOM)
                        .pos(centered ? row->width() / 2 : 0, 0)
                        .to(row));
    row->setSize({row->width(), words->height()});
    pushItem(row);
}

void RulerBaseController::pushRankLine(const std::vector<ItemCount>& items,
                                       const std::string& label, size_t columns) {
    const NodePtr row = newRow("RankLine");
    Node& center = row->get("center");
    center.get<Label>("labText").setText(label);
    double x = FIRST_ICON;
    for (const ItemCount& item : items) {
        createItemIcon({.data = iconOf(item), .enableTipOnScreen = true},
                       op().scale(0.8).pos(x, 40).to(center));
        x += ICON_STEP;
    }
    // Sized by `columns` and not by the row's own items, so that rows can share a width: 3 columns
    // give 130 + 240 = 370. Pass at least the count of the longest row.
    center.setSize({FIRST_ICON + ICON_STEP * double(columns), center.height()});
    pushItem(row);
}

void RulerBaseController::pushCoin(int64_t itemId) {
    const auto row = make<View>("View/ActivityUI/tibboshop/RuleItemDesc.csb");
    const ItemConfig item = getItemConfig(*ixo.data, itemId);
    itemIconIn(row->get("icon"), {.data = iconOf(itemId)});
    row->get<Label>("name").setText(itemName(itemId));
    row->get<Label>("num").setText(std::to_string(held(itemId)));
    // An id without a config gets an empty description.
    row->get<Label>("desc").setText(item ? ixo.string(item.description()) : "");
    pushItem(row);
}

}  // namespace game::common
