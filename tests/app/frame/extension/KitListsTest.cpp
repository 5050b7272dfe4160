/*
 * Drives tables, tabs and a ring of sprites by simulated touches and stepped frames, then compares
 * what they show and which callbacks they called. The fixture puts a panel of 400 x 300 into the
 * scene, so touch points can be worked out from the sizes of rows, buttons and tabs, with y
 * growing upwards. A table pulls its data through the callbacks of its source: the count, a new
 * row, and the filling of a row by index. Tests change the count and then reload.
 */
#include "app/components/CoverRotater.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/TabNode.h"
#include "app/extension/ui/TableNode.h"
#include "app/frame/Frame.h"
#include "engine/debug/Fingers.h"
#include "engine/ui/Panel.h"

using namespace game;
using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class KitListsTest : public Frame {
protected:
    KitListsTest() { director().scene()->add(panel); }

    /// Rows with a number and a button.
    ex::TableSource numbers() {
        // The callbacks hold this and read count when they are called, so a test can change it
        // after the source was built or copied.
        return {
            .count = [this] { return count; },
            .size = {0, 50},
            .make =
                [this] {
                    ++made;
                    const auto row = ex::layout(op().size(400, 50));
                    ex::label(op().name("text").to(row));
                    // The row is captured as a bare pointer, because a shared one in the handler
                    // of its own button would make a circle of owners. The index is asked for at
                    // the tap, since a reused row stands for another index later.
                    ex::button(op().name("buy").size(80, 40).pos(300, 25).to(row).onClick(
                        [this, row = row.get()] { bought.push_back(list->indexOf(*row)); }));
                    return row;
                },
            .fill = [](Panel& row,
                       int i) { row.find<Label>("text")->setText("row " + std::to_string(i)); }};
    }
    /// What the row shows that lies under a point of the screen's middle axis.
    std::string shownAt(double y) {
        // Stays empty if no row lies under the point.
        std::string text;
        list->table().eachCell([&](Node& row, int) {
            if (row.containsScreenPoint({200, y})) text = row.find<Label>("text")->text();
        });
        return text;
    }

    const std::shared_ptr<Panel> panel = ex::layout(op().size(400, 300));
    // The buttons of numbers() look their row up in here, so a test has to store its table before
    // it taps one.
    std::shared_ptr<ex::TableNode> list;
    int count = 200, made = 0;
    std::vector<int> bought;
};

}  // namespace

TEST_F(KitListsTest, ATableFillsItsRowsAgainAndKeepsItsPlace) {
    list = ex::table(numbers(), op().to(panel));
    EXPECT_EQ(shownAt(299), "row 0");
    list->table().focus(100);
    EXPECT_EQ(shownAt(299), "row 100");
    // Six rows of 50 fill the height of 300. Fewer than 15 made after a jump to row 100 means that
    // rows are reused and filled again.
    EXPECT_LT(made, 15);

    count = 230;
    list->reloadData(true);
    EXPECT_EQ(shownAt(299), "row 100");
    // Row 100 is gone, so the list stops at its end: rows 44 to 49 fill the panel and the last one
    // touches the lower edge.
    count = 50;
    list->reloadData(true);
    EXPECT_EQ(shownAt(1), "row 49") << "as far as the list still goes";
    list->reloadData();
    EXPECT_EQ(shownAt(299), "row 0");

    list->table().focus(30);
    // Row 30 covers y 250 to 300, and its button sits 25 above the row's lower edge, at 275.
    fingers::tap(Vec2{300, 275});
    EXPECT_THAT(bought, ElementsAre(30));
    // Both ends lie on the button of row 31, which covers y 205 to 245, so it is the way of 12
    // that keeps this from being a tap.
    fingers::drag(Vec2{300, 225}, Vec2{300, 213});
    EXPECT_THAT(bought, ElementsAre(30)) << "a drag is no tap";
}

TEST_F(KitListsTest, RowsComeFromALayoutAndAreBoundAsTheyAreFilled) {
    const GameFiles own;
    own.put("View/KitRow.json", R"({"size": [380, 60], "children": [
        {"name": "buy", "type": "button", "size": [80, 40], "pos": [300, 30]}]})");
    list = ex::table({.count = [] { return 200; },
                      .size = {0, 60},
                      .make = [] { return ex::view(op().file("View/KitRow.csb")); },
                      .fill =
                          [this](View& row, int i) {
                              EXPECT_EQ(row.size(), (Size{380, 60}));
                              // Bound anew at each fill with that fill's index. It has to replace
                              // an earlier binding, or a reused row would still report its old
                              // index.
                              row.click("buy", [this, i] { bought.push_back(i); });
                          }},
                     op().to(panel));
    list->table().focus(70);
    frames(10);
    fingers::tap(Vec2{300, 270});
    EXPECT_THAT(bought, ElementsAre(70));
}

TEST_F(KitListsTest, ArrowsAndSliderTellHowMuchMoreThereIs) {
    ex::TableSource source = numbers();
    source.size = {252, 0};
    source.dir = Direction::Horizontal;
    source.arrow = "View/Common/btn/common_btn_arrow2.png";
    count = 10;
    list = ex::table(source, op().size(700, 300).to(panel));
    // The arrows are sprites directly under the list, the one for the way back first: "-x" means
    // that there is more ahead only.
    const auto arrows = [this] {
        std::string shown;
        for (const NodePtr& child : list->children())
            if (child->kind() == std::string("sprite")) shown += child->visible() ? "x" : "-";
        return shown;
    };
    EXPECT_EQ(arrows(), "-x");
    // Ten cells of 252 are 2520 wide and 700 are in view, which leaves a way of 1820. At -1700
    // there are 120 still to come, at -1764 (seven whole cells) 56.
    list->table().scrollTo({-1700, 0});
    EXPECT_EQ(arrows(), "xx");
    list->table().scrollTo({-1764, 0});
    EXPECT_EQ(arrows(), "x-");
    // Three cells are 756 wide, so 56 are hidden, as many as at -1764 above. Here the arrow ahead
    // is shown all the same, so the hidden width alone does not decide.
    count = 3;
    list->reloadData();
    EXPECT_EQ(arrows(), "-x") << "the last one is cut off";
    list->table().scrollTo({-10, 0});
    EXPECT_EQ(arrows(), "x-");
    count = 2;
    list->reloadData();
    EXPECT_EQ(arrows(), "--");
}

TEST_F(KitListsTest, ATabOpensWhenItIsTappedAndAllowsIt) {
    std::vector<std::string> log;
    const auto note = [&](const std::string& what) {
        // The word is copied because the argument is gone when the handler runs; the log is
        // shared.
        return [&, what](const std::string& tab, Node&) { log.push_back(what + tab); };
    };
    const auto tabs = ex::tab(
        {.tabs = {"forge", "card", "fate"},
         .spaceForTab = [](const std::string&) { return 135; },
         .tabItemForTab = [](const std::string&, Size size) { return ex::layout(op().size(size)); },
         .tabContentForTab =
             [&](const std::string& tab, Size size) {
                 log.push_back("make " + tab);
                 return ex::layout(op().size(size));
             },
         .tabSize = 30,
         .onSelect = note("touch "),
         .onCancelSelected = note("no "),
         .shouldSelectTab = [](const std::string& tab, Node&) { return tab != "fate"; },
         .onConfirmSelected = [&](const std::string& tab, Node*) { log.push_back("open " + tab); }},
        op().size(450, 300).to(panel));
    const auto taken = [&] { return std::exchange(log, {}); };
    // The first tab is opened while the tabs are built: its content is made once, its opening is
    // told twice.
    EXPECT_THAT(taken(), ElementsAre("make forge", "open forge", "open forge"));
    EXPECT_EQ(tabs->getSelectedTabContent()->size(), (Size{450, 270}));

    const Vec2 forge{70, 285}, card{220, 285}, fate{365, 285};
    fingers::tap(forge);
    EXPECT_THAT(taken(), IsEmpty());
    fingers::tap(fate);
    EXPECT_THAT(taken(), ElementsAre("touch fate", "no fate"));
    // Six out and six back make a way of 12, although the finger ends where it began.
    fingers::press(card);
    fingers::move(card + Vec2{6, 0});
    fingers::move(card);
    fingers::release();
    EXPECT_THAT(taken(), ElementsAre("touch card", "no card")) << "the way back counts, too";
    fingers::tap(card);
    EXPECT_THAT(taken(), ElementsAre("touch card", "make card", "open card"));
    fingers::tap(forge);
    EXPECT_THAT(taken(), ElementsAre("touch forge", "open forge")) << "its content was kept";

    // The row of tabs now covers y 0 to 30. No "make card" is heard, so contents outlive a change
    // of style.
    tabs->setTabStyle(ex::TabStyle::BELOW);
    tabs->setSpacing(20);
    fingers::tap(Vec2{230, 15});
    EXPECT_THAT(taken(), ElementsAre("touch card", "open card"));

    // The open tab is removed, so another one takes over. With no tab left, the callback gets an
    // empty name.
    tabs->removeTab("card");
    EXPECT_THAT(taken(), ElementsAre("open forge"));
    tabs->removeAllTabs();
    EXPECT_THAT(taken(), ElementsAre("open "));
    EXPECT_EQ(tabs->getSelectedTabContent(), nullptr);
}

TEST_F(KitListsTest, ARingTurnsToTheNearestOpenItem) {
    std::vector<Node*> items;
    int taps = 0;
    const auto ring = ex::node(op().pos(200, 150).to(panel));
    for (int i = 0; i < 7; ++i)
        items.push_back(
            ex::sprite(op().size(80, 80).touchable(true).to(ring).onClick([&] { ++taps; })).get());
    std::vector<int> selected, turnedTo;
    // Declared after the vectors that its callbacks write to, so it is destroyed before them.
    CoverRotater rotater;
    rotater.setCoverParams({.touch_panel = panel.get(),
                            .center_items = items,
                            .h_radius = 150,
                            .open = [](int i) { return i != 1; },
                            .onSelected = [&](int i) { selected.push_back(i); },
                            .onRotateTo = [&](int i) { turnedTo.push_back(i); }});
    EXPECT_TRUE(rotater.inFront(0));
    // The front lies 100 below the ring's middle at (200, 150), which gives the screen point (200,
    // 50) used for the drags.
    EXPECT_NEAR(items[0]->position().y, -100, 1e-9);
    EXPECT_EQ(items[0]->scaleX(), 1);

    rotater.coverRotateTo(2);
    frames(33);
    EXPECT_FALSE(rotater.inFront(2));
    frames(1);
    EXPECT_TRUE(rotater.inFront(2));
    // Item 1 is reported as it passes the front, although it is closed: a closed item can be
    // passed but not rested on.
    EXPECT_THAT(selected, ElementsAre(0, 1, 2));

    const Vec2 front{200, 50};
    fingers::drag(front, front + Vec2{20, 0});
    EXPECT_TRUE(rotater.inFront(2)) << "too short";
    EXPECT_EQ(taps, 1);
    fingers::drag(front, front + Vec2{150, 0});
    EXPECT_EQ(taps, 1) << "a drag is no tap";
    frames(60);
    EXPECT_TRUE(rotater.inFront(2)) << "its neighbour is closed";
    // With false the ring jumps there at once, so no frames are needed before the check.
    rotater.coverRotateTo(6, false);
    EXPECT_TRUE(rotater.inFront(6));
    EXPECT_THAT(turnedTo, ElementsAre(2, 2, 6));
}
