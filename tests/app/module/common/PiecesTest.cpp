/*
 * Builds small interface widgets on an otherwise blank screen and checks what a player would see
 * or trigger. The fixture enters the game and opens that screen for each test, and its helpers put
 * boxes, buttons and widgets into the content of the same view, where taps and lookups find them
 * by name. Lists of pages get no data by themselves: each request is noted in a vector and its
 * reply callback is kept, so a test decides when, how often and whether to answer. The remaining
 * tests send requests to the test server or build icons directly and compare sizes, positions and
 * visible children.
 */
#include "app/Play.h"
#include "app/StandIn.h"
#include "app/config/goods/ItemIds.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/controls/HoldToRepeat.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/lists/PagedList.h"
#include "app/module/common/players/Rank.h"
#include "app/module/heroes/character/Options.h"
#include "proto/money.pb.h"

using namespace engine;
using namespace game;
using namespace game::common;
using testing::ElementsAre;

namespace {

constexpr Screen<> BLANK{"TestBlank"};
const Screens blankScreen{{.name = BLANK, .path = "test.Blank", .make = screen<Controller>}};

class Pieces : public Play {
protected:
    void SetUp() override {
        enter();
        view_ = &open(BLANK).view();
    }
    Node& box(double width, double height) {
        return *ex::node(op().size(width, height).pos(100, 100).to(view_->content()));
    }
    Button& button(const char* name, double x = 900) {
        return *ex::button2(op().name(name).pos(x, 50).to(view_->content()));
    }
    template <class Widget>
    Widget& put(const std::shared_ptr<Widget>& widget) {
        return ex::set(*widget, op().pos(400, 300).to(view_->content()));
    }
    /// It is asked for pages into `asked_`.
    PagedList<int>& numbers() {
        // The box height matters to the paging test: two cells leave room in it, so the list asks
        // for another page unprompted, while nine cells do not.
        auto& list = pagedListIn<int>(
            box(700, 400), {.layout = "View/Common/DropDetailCell.csb", .stretch = true});
        list.fill = [](View&, int, int) {};
        // Nothing is answered here. The newest callback replaces the one before it, so a test that
        // wants to answer an outdated request has to copy deliver_ before the next request is
        // made.
        list.fetch = [this](int page, auto deliver) {
            asked_.push_back(page);
            deliver_ = deliver;
        };
        return list;
    }

    /// One page at a time.
    PagedList<int>& numbersWithPager() {
        button("previous", 700);
        button("next");
        put(ex::label(op().name("page")));
        auto& list = numbers();
        // The two buttons and the label are already in the content when the list is tied to them.
        // From then on the list shows a single page and moves when a button is tapped.
        list.turnWith(*view_, view_->content());
        return list;
    }

    View* view_ = nullptr;
    std::vector<int> asked_;
    PagedList<int>::Deliver deliver_;
};

}  // namespace

TEST_F(Pieces, ACountdownEndsOnceAndGivesWayToTheNext) {
    Label& label = put(ex::label());
    int ended = 0;
    countDown(label, {.until = ixo.time->nowtime() + 1, .ended = [&] { ended += 100; }});
    // A second countdown on the same label replaces the first. If the first still ran, its
    // callback would add 100 and the final count of 1 would fail.
    countDown(label,
              {.until = ixo.time->nowtime() + 3, .text = "in %s", .over = "now", .ended = [&] {
                   ++ended;
               }});
    EXPECT_EQ(label.text(), "in 00:00:03");
    wait(1s);
    EXPECT_EQ(label.text(), "in 00:00:02");
    wait(5s);
    EXPECT_EQ(label.text(), "now");
    EXPECT_EQ(ended, 1);

    // An end time that has already passed shows zeros at once, but the callback runs in a later
    // frame, which is why the zeros can still be read after the call. The callback may start a new
    // countdown on its own label. Hours are not wrapped into days: 90,000 seconds / 3,600 = 25
    // hours.
    countDown(label,
              {.until = {}, .ended = [&] { countDown(label, {ixo.time->nowtime() + 90'000}); }});
    EXPECT_EQ(label.text(), "00:00:00");
    frames();
    EXPECT_EQ(label.text(), "25:00:00");
}

TEST_F(Pieces, AHeldButtonRepeatsUntilItsStepSaysNoOrItLeaves) {
    Button& up = button("up");
    std::vector<int> steps;
    std::function<bool(int)> then = [](int step) { return step < 3; };
    // A plain tap reports step 0, while holding counts from 1 and starts again at 1 with the next
    // hold. The value -1 marks the end of a press. The short hold is ended by release after step
    // 2; the long one ends when step 3 returns false, since 3 < 3 does not hold.
    holdToRepeat(*view_, "up",
                 {.step = [&](int step) { return steps.push_back(step), then(step); },
                  .finished = [&] { steps.push_back(-1); }});
    tap("up");
    hold("up", 1.2s);
    hold("up", 3s);
    EXPECT_THAT(steps, ElementsAre(0, -1, 1, 2, -1, 1, 2, 3, -1));

    steps.clear();
    // The step removes its own button and still returns true. Repeating must stop anyway, and
    // finished must still run once, hence 1 followed by -1.
    then = [&](int) { return up.remove(), true; };
    hold("up", 2s);
    EXPECT_THAT(steps, ElementsAre(1, -1));
}

TEST_F(Pieces, AFingerThatSlidesOffAHeldButtonTapsUnlessItCounts) {
    for (const bool counts : {false, true}) {
        int taps = 0;
        button("up");
        holdToRepeat(*view_, "up", {.step = [&](int) { return ++taps; }, .counts = counts});
        drag("up", {-300, 0});
        // Sliding 300 to the left before letting go still makes one step when counts is false, and
        // none when it is true.
        EXPECT_EQ(taps, !counts);
        // The next round adds another button called "up", so the old one has to go for the name to
        // be unambiguous.
        node("up").remove();
    }
}

TEST_F(Pieces, TabsKeepTheirNumbersAndMayRefuse) {
    std::vector<int> changes;
    TabBar& tabs = tabsIn(box(176, 140), {.titles = {"a", "b", "c", "d", "e"},
                                          .changed = [&](int tab) { changes.push_back(tab); },
                                          .allowed = [](int tab) { return tab != 2; }});
    // The box is too small to be taken for granted as showing five tabs, so selecting the last one
    // must also bring it into view. Selecting from code reports the change just as a tap does,
    // which puts the 5 at the front of the changes.
    tabs.select(5);
    EXPECT_TRUE(tabs.screenRect().contains(tabs.button(5).toScreen({80, 30})));
    tabs.setShown(3, false);
    EXPECT_FALSE(shows("tab_3"));
    // Tab 2 is refused by allowed and the second tap on tab 4 changes nothing, so four taps add
    // just 4 and 1. Hiding tab 3 does not renumber tab 4.
    for (const char* tab : {"tab_2", "tab_4", "tab_4", "tab_1"}) tap(tab);
    tabs.setShown(3, true);
    tap("tab_3");
    EXPECT_THAT(changes, ElementsAre(5, 4, 1, 3));
    // A tab that is shown again returns to its old place above tab 4, not to the end.
    EXPECT_GT(tabs.button(3).screenRect().y, tabs.button(4).screenRect().y);
}

TEST_F(Pieces, AListReusesItsCellsAndTellsWhichWasTapped) {
    auto& list = listIn<int>(
        box(600, 200), {.layout = "View/Common/Tab.csb", .columns = 3, .empty = "No numbers."});
    std::set<View*> cells;
    std::vector<int> tapped;
    // The set keeps one entry per distinct cell, however often a cell is filled again, so its size
    // tells how many were created for the 1,000 items. Touch is turned off on the inner button so
    // that the tap goes to the cell.
    list.fill = [&](View& cell, int, int) {
        cells.insert(&cell);
        cell.get("button").setTouch(false);
    };
    list.tapped = [&](int item, int) {
        tapped.push_back(item);
        // Emptying the list from within its own tap callback has to work, although the tapped cell
        // belongs to that list.
        list.show({});
    };
    // The text for an empty list waits for the first show, so a list that has not been given data
    // yet does not claim to have none.
    EXPECT_FALSE(says("No numbers."));
    std::vector<int> items(1000);
    std::iota(items.begin(), items.end(), 1);
    list.show(items);
    list.scrollTo(999);
    list.update(items);
    EXPECT_LE(cells.size(), 15u);
    // With three columns, 1,000 items fill 333 rows and leave one item for the last. The two
    // places beside it must stay hidden, even though reused cells may stand there.
    EXPECT_FALSE(shows("cell_1001"));
    wait(0.2s);
    tap("cell_998");
    EXPECT_THAT(tapped, ElementsAre(998));
    EXPECT_TRUE(says("No numbers."));
}

TEST_F(Pieces, APagedListGrowsAtItsEndAndOutlivesALostPage) {
    auto& list = numbers();
    list.restart();
    // Kept from the first request so that it can be answered after the restart. Its page {99} must
    // be dropped, and its total of 1 must not stop the list from asking for page 2.
    const auto stale = deliver_;
    list.restart();
    stale({99}, 1);
    deliver_({1, 2}, 3);
    frames(2);
    deliver_({3, 4, 5, 6, 7, 8, 9}, 3);
    frames(2);
    EXPECT_THAT(asked_, ElementsAre(1, 1, 2));

    // Index 8 is the last of the nine items, and reaching the end is what asks for page 3.
    list.scrollTo(8, 0.5);
    wait(3s);
    // Dropping the callback unanswered plays a lost page. The list must not wait for it for ever:
    // the next drag asks for page 3 again. Once that has arrived as page 3 of 3, a longer drag
    // asks for nothing more.
    deliver_ = {};
    EXPECT_THAT(asked_, ElementsAre(1, 1, 2, 3));
    drag(list, {0, 30});
    deliver_({10}, 3);
    drag(list, {0, 200});
    EXPECT_THAT(asked_, ElementsAre(1, 1, 2, 3, 3));
}

TEST_F(Pieces, APagerAsksForEachPageOnce) {
    auto& list = numbersWithPager();
    list.restart();
    deliver_({1, 2}, 2);
    EXPECT_FALSE(node("previous").enabled());
    tap("next");
    // The label still names page 1, because the page turns when its items arrive and not when the
    // button is tapped.
    EXPECT_EQ(text("page"), "1/2");
    tap("next");
    deliver_({3}, 2);
    EXPECT_FALSE(node("next").enabled());
    tap("previous");
    tap("next");
    // Page 2 is back without another delivery, so its items were remembered. Page 1 was not asked
    // for again either, as the requests show.
    EXPECT_THAT(list.items(), ElementsAre(3));
    EXPECT_THAT(asked_, ElementsAre(1, 2, 2));
    // Items given directly count as a single page, whatever total the server named before.
    list.showOnly({7});
    EXPECT_EQ(text("page"), "1/1");
}

TEST_F(Pieces, APageWhoseItemsHaveGoneGivesWayToTheLastThatIsLeft) {
    auto& list = numbersWithPager();
    list.restart();
    deliver_({1, 2}, 2);
    tap("next");
    deliver_({3}, 2);
    list.refresh();
    // Page 2 is now empty and one page is left, so the list falls back to page 1 and shows its
    // remembered items without a new delivery.
    deliver_({}, 1);
    EXPECT_EQ(text("page"), "1/1");
    EXPECT_THAT(list.items(), ElementsAre(1, 2));

    // With this off, an empty result counts as no page, giving 0/0 instead of 1/1. Refreshing from
    // there must still work, as the delivery of {4} shows.
    list.emptyHasPage = false;
    list.refresh();
    deliver_({}, 0);
    EXPECT_EQ(text("page"), "0/0");
    EXPECT_TRUE(list.items().empty());
    list.refresh();
    deliver_({4}, 1);
    EXPECT_EQ(text("page"), "1/1");
}

TEST_F(Pieces, ARequestAppliesItsSyncAndGivesItsButtonBackHoweverItEnds) {
    give(ITEM_DIAMOND_ID, 500);
    Button& buy = button("buy");
    std::vector<std::string> heard;
    const auto send = [&] {
        return sendRequest("buy.zcoin", pb::OrunTouchReq(),
                           {.button = &buy, .failed = [&](int64_t) { heard.push_back("failed"); }},
                           [&](const pb::OrunTouchResp&, const ResourceSummary& summary) {
                               heard.push_back(summary.gets.zcoin > 0 ? "coins" : "nothing");
                           });
    };
    EXPECT_TRUE(send());
    // The first request is still under way and has disabled the button, so a second one is not
    // sent and the call returns false.
    EXPECT_FALSE(send());
    EXPECT_FALSE(buy.enabled());
    settle();
    EXPECT_TRUE(buy.enabled());

    refuse("buy.zcoin");
    send();
    settle();
    EXPECT_TRUE(buy.enabled());
    EXPECT_TRUE(says("Not now."));

    mend();
    // Here no reply comes at all, and the button must come back after the wait. Of the two
    // requests that go wrong, exactly one calls failed, so code that must run after both cannot
    // rely on that callback.
    neverAnswer("buy.zcoin");
    send();
    wait(11s);
    nets.socket.skipQueue();
    frames();
    EXPECT_TRUE(buy.enabled());
    EXPECT_THAT(heard, ElementsAre("coins", "failed"));
}

TEST_F(Pieces, RefusalsAreToldByTheirTable) {
    // The entry for code 2 has a title as well, which makes it a dialog; entries without one
    // appear briefly as plain text. Code -1 is not listed and falls to OTHER_CODES, and an empty
    // table falls back to a general text.
    const Refusals table{{1, "shop.cannot_afford"},
                         {2, "shop.already_bought", "common.sorry_title"},
                         {OTHER_CODES, "shop.is_unpacking"}};
    tellRefusal(2, table);
    EXPECT_TRUE(until([] { return shows("Message") && tells("shop.already_bought"); }));
    const std::tuple<int, Refusals, TextName> toasts[] = {{1, table, "shop.cannot_afford"},
                                                          {-1, table, "shop.is_unpacking"},
                                                          {5, {}, "common.did_not_work"}};
    for (const auto& [code, texts, told] : toasts) {
        tellRefusal(code, texts);
        wait(0.5s);
        EXPECT_TRUE(tells(told)) << code;
    }
}

TEST_F(Pieces, APlaceIsAMedalDigitsOrADash) {
    Node& holder = box(76, 72);
    for (const auto& [rank, shown] : {std::pair{3, "medal"}, {123'456, "place"}, {0, "unranked"}}) {
        // The same holder is used for each rank, so marks left by the previous call must be hidden
        // again.
        rankIn(holder, rank);
        for (const NodePtr& mark : holder.children()) {
            EXPECT_EQ(mark->visible(), mark->name() == shown) << rank;
            // A visible mark is scaled to fit the holder's width of 76, with 0.01 allowed for
            // rounding. That matters for the six digits of 123,456.
            EXPECT_LE(mark->width() * mark->scaleX(), mark->visible() ? 76.01 : 999);
        }
    }
}

TEST_F(Pieces, NumbersStandByTheirAnchors) {
    auto& number = put(make<ImageNumber>(NumberOptions{"pow", 2, "12", LEFT_BOTTOM}));
    EXPECT_EQ(number.size(), (Size{56, 42}));
    // The image sits at the middle of the number's own size, 56 / 2 and 42 / 2, although the
    // number is anchored at its lower left.
    EXPECT_EQ(number.children()[0]->children()[0]->position(), (Vec2{28, 21}));
    expectLogged("image font not found=>none");
    make<ImageNumber>(NumberOptions{"none"})->setNum(5, true);
    EXPECT_EQ(make<LvlUI>(LvlOptions{88})->width(), 54 / 2 + 10 + 20);

    auto& power = put(make<PowUI>(PowValue{.pow = 1234}, PowLook{PowAlign::CENTERED, 10}));
    EXPECT_EQ(power.get("i_fight").position().x, -68.5);
    EXPECT_EQ(power.content().children().back()->position().x, 12.5);
    EXPECT_FALSE(shows("i_mark"));
}

TEST_F(Pieces, ThePowerOfAPetLeadsToItsAttributes) {
    // Takes the place of the attributes screen and records each opening with its arguments, so it
    // has to exist before the tap.
    const StandIn attributes(character::CHARACTER_ATTRI);
    EXPECT_EQ(put(make<PowUI>(PowValue{.tp = PowKind::PET, .rid = 77})).describe(), "0");
    wait(0.2s);
    tap("i_mark");
    EXPECT_EQ(attributes.openings.at(0).id, 77);
}

TEST_F(Pieces, BadgesShowStarsAptitudeAndJob) {
    const auto shown = [](const Node& widget) {
        return std::ranges::count_if(widget.children(), &Node::visible);
    };
    const auto stars = make<StarUI>(StarOptions{.star = 3, .margin = 30});
    // Seven places are visible whatever the count, plus one star for each earned. A count of 9 is
    // capped at 7.
    EXPECT_EQ(shown(*stars), 7 + 3);
    // Stars run downwards from zero, one margin apart: index 3 stands at 3 * 30 below the first.
    EXPECT_EQ(stars->children()[3]->position(), (Vec2{0, -90}));
    stars->updateUI(9);
    EXPECT_EQ(shown(*stars), 7 + 7);

    // For a leader the stars pick the grade: 3 stars give 13, while 6 and 7 both give 18. A grade
    // of 15 given outright stays 15 with one star.
    const std::pair<QualificationsOptions, int> grades[] = {
        {{}, 10},
        {{.leader = true, .star = 3}, 13},
        {{.leader = true, .star = 6}, 18},
        {{.leader = true, .star = 7}, 18},
        {{.leader = true, .qua = 15, .star = 1}, 15}};
    for (const auto& [options, grade] : grades)
        EXPECT_THAT(make<QualificationsIcon>(options)->children()[0]->describe(),
                    testing::HasSubstr("qua_" + std::to_string(grade)));

    const auto job = make<JobUI>(Job(2));
    EXPECT_EQ(shown(*job), 1);
    job->updateUI(Job(0));
    EXPECT_EQ(shown(*job), 0);
}
