/*
 * Checks scroll views, lists, pages and tables by moving a finger, stepping frames and reading
 * offsets. Heights count upwards, so a vertical view stands at its top when the offset is the
 * view's height less the content's, and at its bottom at 0. Most expected numbers follow from that
 * difference. Finger phases are written down as digits: 0 began, 1 moved, 2 ended, 3 cancelled.
 */
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/TableView.h"
#include "engine/ui/UiTest.h"

using namespace engine;

namespace {

// The name lets a test find an item again and tell its order.
NodePtr box(double width, double height, const std::string& name = {}) {
    const NodePtr node = make<Panel>(Size{width, height});
    node->setName(name);
    return node;
}

using ScrollTest = UiTest;
using TableTest = UiTest;

}  // namespace

TEST_F(ScrollTest, OffsetsRunFromTheTopToZero) {
    const auto view = make<ScrollView>(Direction::Vertical, Size{300, 370});
    root->add(view);
    int reports = 0;
    view->onScroll([&] { ++reports; });
    view->setInnerSize({300, 700});
    // 370 - 700 = -330.
    EXPECT_EQ(view->offset().y, -330);
    EXPECT_EQ(view->percent().y, 0);
    reports = 0;
    view->scrollToPercent({0, 100});
    EXPECT_EQ(view->offset().y, 0);
    view->scrollTo({0, -1000}, 0.5);
    director().step(30);
    EXPECT_EQ(view->offset().y, -330);
    // One report for the jump and one for each of the 30 frames that half a second takes. The
    // target of -1000 was held at -330.
    EXPECT_EQ(reports, 31);
    view->setInnerSize({100, 100});
    // The content is never smaller than the view, so 100 by 100 grows to the view's size.
    EXPECT_EQ(view->inner().size(), (Size{300, 370}));

    const auto map = make<ScrollView>(Direction::Both, Size{100, 100});
    map->add(box(300, 200));
    map->scrollToPercent({50, 50});
    // Half of each range: (100 - 300) / 2 = -100 and (100 - 200) / 2 = -50.
    EXPECT_EQ(map->offset(), (Vec2{-100, -50}));
}

TEST_F(ScrollTest, AButtonInAListClicksUntilTheFingerHasTravelled) {
    const auto list = make<ListView>(Direction::Vertical, Size{200, 300});
    for (int i = 0; i < 10; ++i) list->append(box(200, 100, "item" + std::to_string(i)));
    root->add(list);
    const NodePtr button = box(80, 80);
    list->find("item0")->add(button);
    button->setTouch(true);
    std::string heard;
    button->onTouch([&](TouchPhase phase, const Touch&) { heard += std::to_string(int(phase)); });
    list->onItem([&](Node& item, int index) { heard += item.name() + std::to_string(index); });

    // Ten points of travel still count as a click. The button takes it, so the item below hears
    // nothing.
    press({40, 250}, {40, 260});
    fingers::release();
    EXPECT_EQ(heard, "012");
    EXPECT_EQ(list->offset().y, -700);

    heard.clear();
    press({40, 250}, {51, 250});  // the list doesn't go sideways
    fingers::release();
    // Eleven points along the list's own direction make it a drag: the button is told 3,
    // cancelled, in place of 2.
    press({40, 250}, {40, 261});
    EXPECT_TRUE(list->dragging());
    fingers::release();
    EXPECT_EQ(heard, "012013");
    EXPECT_GT(list->offset().y, -700);
    // Lets the list come to rest before the next touch.
    director().step(300);

    heard.clear();
    list->scrollToStart();
    // At the top, 150 lies in the second hundred from above, which is item 1. What is heard is its
    // name "item1" and then its index 1.
    fingers::tap(Vec2{150, 150});
    EXPECT_EQ(heard, "item11");
}

TEST_F(ScrollTest, FlingsSlowDownAndPullsReturn) {
    const auto view = make<ScrollView>(Direction::Vertical, Size{300, 300});
    root->add(view);
    view->setInnerSize({300, 5000});
    press({100, 50}, {100, 150}, 10);  // 10 points a frame
    const double released = view->offset().y;
    fingers::release();
    // The release carries on with the finger's last speed, 10 points a frame; each later frame
    // moves 5% less, so 9.5 comes next.
    EXPECT_NEAR(view->offset().y - released, 10, 1e-6);
    director().step();
    EXPECT_NEAR(view->offset().y - released, 10 + 9.5, 1e-6);
    director().step(120);
    const double rested = view->offset().y;
    // 10 + 9.5 + 9.025 and so on nears 200. The formula gives 190, without the first 10, and the
    // tolerance covers that step or a tail that is cut off.
    EXPECT_NEAR(rested - released, 10 * (1 - 0.05) / 0.05, 10);
    director().step(60);
    EXPECT_EQ(view->offset().y, rested);

    view->scrollToStart();
    press({100, 250}, {100, 150}, 1);  // past the top: half the way
    // The top is at 300 - 5000 = -4700. A pull of 100 beyond it moves the content only 50.
    EXPECT_EQ(view->offset().y, -4700 - 50);
    // The finger rests before it lets go, so what follows is the return and no fling.
    director().step(6);
    fingers::release();
    director().step(15);
    EXPECT_EQ(view->offset().y, -4700);
    view->setBounce(false);
    press({100, 250}, {100, 150});
    EXPECT_EQ(view->offset().y, -4700);
}

TEST_F(ScrollTest, TheInnermostThatAllowsTheDirectionDrags) {
    const auto pages = make<PageView>(Direction::Horizontal, Size{200, 200});
    const auto list = make<ListView>();
    pages->addPage(list);
    pages->addPage(box(1, 1));
    pages->addPage(box(1, 1));
    for (int i = 0; i < 5; ++i) list->append(box(200, 100));
    root->add(pages);
    // A page is given the size of its view, though the list was made without one.
    EXPECT_EQ(list->size(), (Size{200, 200}));
    std::vector<int> turns;
    pages->onTurned([&](int page) { turns.push_back(page); });

    press({100, 100}, {100, 150});
    EXPECT_TRUE(list->dragging());
    EXPECT_FALSE(pages->dragging());
    fingers::release();
    // Sideways the list doesn't scroll, so the pages around it take the finger and follow it by
    // the full 70 points.
    press({190, 100}, {120, 100});
    EXPECT_FALSE(list->dragging());
    EXPECT_EQ(pages->offset().x, -70);
    fingers::release();
    director().step(60);
    EXPECT_EQ(pages->page(), 0);  // less than half a page
    // 110 of 200 points is more than half, so the release goes on to the next page.
    press({190, 100}, {80, 100});
    fingers::release();
    director().step(60);
    EXPECT_EQ(pages->page(), 1);
    pages->scrollToPage(2, 0);
    // Only real changes are told: the drag that fell back to page 0 isn't among them.
    EXPECT_EQ(turns, (std::vector{1, 2}));
    pages->removePage(2);
    // With the page it stood on gone, the view falls back to the last one left.
    EXPECT_EQ(pages->page(), 1);
}

TEST_F(ScrollTest, ListsKeepTheirOrderThroughInsertsAndClones) {
    const auto list = make<ListView>(Direction::Vertical, Size{100, 100});
    list->setGap(10);
    list->append(box(100, 40, "a"));
    list->append(box(100, 60, "c"));
    list->insert(1, box(100, 50, "b"));
    // 40 + 50 + 60 and two gaps of 10. Positions are lower edges: "a" at 170 - 40 = 130, "b" at
    // 130 - 10 - 50 = 70.
    EXPECT_EQ(list->inner().height(), 170);
    EXPECT_EQ(list->find("a")->position().y, 130);
    EXPECT_EQ(list->find("b")->position().y, 70);
    const auto twin = std::static_pointer_cast<ListView>(list->clone());
    twin->removeItem(0);
    EXPECT_EQ(twin->items().front()->name(), "b");
    // 170 less the 40 of "a" and one gap. The clone has its own items, so the first list keeps
    // three.
    EXPECT_EQ(twin->inner().height(), 120);
    EXPECT_EQ(list->items().size(), 3u);

    list->setTemplate(list->find("a")->shared_from_this());
    list->setCount(3, [](Node& item, int index) { item.setName(std::to_string(index)); });
    // Three copies of the 40 high template and two gaps; the earlier items are gone.
    EXPECT_EQ(list->inner().height(), 140);
    const NodePtr guest = box(100, 50, "guest");
    root->add(guest);
    root->add(list);
    // A node moved in from elsewhere counts as an item: 140 + 10 + 50 = 200. Removing it through
    // the node itself takes it out of the items too.
    guest->reparent(*list);
    EXPECT_EQ(list->inner().height(), 200);
    guest->remove();
    EXPECT_EQ(list->items().back()->name(), "2");
}

TEST_F(TableTest, MakesOnlyTheCellsThatShow) {
    const auto table = make<TableView>(Direction::Vertical, Size{300, 400});
    root->add(table);
    int rows = 10, made = 0, scrolls = 0;
    table->onScroll([&] { ++scrolls; });
    // Asks for a used cell first, so `made` counts only the cells that had to be built anew.
    const auto cellFor = [&](int index) {
        NodePtr cell = table->dequeue();
        if (!cell) {
            ++made;
            cell = box(300, 100);
        }
        cell->setName("row" + std::to_string(index));
        return cell;
    };
    table->setSource({.count = [&] { return rows; },
                      .size =
                          [](int) {
                              return Size{300, 100};
                          },
                      .cell = cellFor});
    EXPECT_EQ(scrolls, 1);
    EXPECT_EQ(table->offset().y, -600);
    // 400 / 100 = 4 rows show at the top.
    EXPECT_EQ(made, 4);
    EXPECT_EQ(table->cell(0)->screenRect(), (Rect{0, 300, 300, 100}));
    table->scrollToEnd();
    EXPECT_EQ(table->offset().y, 0);
    EXPECT_EQ(table->cell(9)->screenRect(), (Rect{0, 0, 300, 100}));
    // At the end rows 6 to 9 show, so row 5 has no cell.
    EXPECT_EQ(table->cell(5), nullptr);
    scrolls = 0;
    table->reload();
    EXPECT_EQ(table->offset().y, -600);
    EXPECT_EQ(scrolls, 1);
    // Steps of 7 leave rows cut at both edges, where five show at once. Passing all ten rows again
    // and again must still reuse cells.
    for (int y = -600; y < 0; y += 7) table->scrollTo({0, double(y)});
    EXPECT_LE(made, 8);

    rows = 2;
    table->reload();
    // Two rows fill 200 of 400. Both limits are 400 - 200 = 200, which holds the rows at the top
    // with nowhere to scroll.
    EXPECT_EQ(table->leastOffset().y, 200);
    EXPECT_EQ(table->greatestOffset().y, 200);
    EXPECT_EQ(table->cell(0)->screenRect(), (Rect{0, 300, 300, 100}));
    rows = 0;
    table->reload();
    EXPECT_EQ(table->cell(0), nullptr);
}

TEST_F(TableTest, RoomAtItsEndsScrollsWithTheRows) {
    const auto table = make<TableView>(Direction::Horizontal, Size{400, 100});
    root->add(table);
    table->setInset(50);
    const auto sizeOf = [](int) { return Size{100, 100}; };
    table->setSource(
        {.count = [] { return 5; }, .size = sizeOf, .cell = [](int) { return box(100, 100); }});
    EXPECT_EQ(table->cell(0)->screenRect().x, 50);
    table->focus(1);
    // Focus brings a cell to where the first one starts, behind the inset.
    EXPECT_EQ(table->cell(1)->screenRect().x, 50);
    table->scrollToEnd();
    // 400 - 50: the inset holds at the far end as well.
    EXPECT_EQ(table->cell(4)->screenRect().right(), 350);
}

TEST_F(TableTest, TellsWhatHappensToItsCells) {
    const auto table = make<TableView>(Direction::Horizontal, Size{250, 100});
    root->add(table);
    std::string heard;
    const auto say = [&](const char* what) {
        // `what` is copied because it ends with the outer call, while `heard` lives as long as the
        // test.
        return [&heard, what](Node&, int index) { heard += what + std::to_string(index) + " "; };
    };
    table->onPressed(say("press"));
    table->onReleased(say("release"));
    table->onTapped(say("tap"));
    table->onRecycled(say("recycle"));
    // Cell 0 is 50 wide and the others 100, so a finger at 100 is on cell 1, which runs from 50 to
    // 150.
    table->setSource({.count = [] { return 10; },
                      .size =
                          [](int i) {
                              return Size{i ? 100.0 : 50.0, 100};
                          },
                      .cell = [](int) { return box(100, 100); }});
    fingers::tap(Vec2{100, 50});
    EXPECT_EQ(heard, "press1 release1 tap1 ");
    heard.clear();
    press({100, 50}, {40, 50});
    fingers::release();
    // The drag of 60 pushes cell 0 out of view, and a drag ends without a tap.
    EXPECT_EQ(heard, "press1 release1 recycle0 ");
    director().step(200);
    heard.clear();
    table->reload();
    fingers::press(Vec2{100, 50});
    table->redraw(1);  // a tap outlives it
    fingers::release();
    // Only the end is compared, since the reload may recycle cells first.
    EXPECT_TRUE(heard.ends_with("press1 recycle1 release1 tap1 ")) << heard;
}
