/*
 * Shows the shared controls in three pages. Two of them load a layout and then fill its named
 * nodes with tabs, a pager, a ranking, a notice, a countdown and a title, so the names used here
 * must exist in the layouts. The third places number, power, star and job widgets by hand. All go
 * through useGame before they build anything, either directly or in load.
 */
#include <numeric>

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/lists/PagedList.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/common/players/Rank.h"
#include "app/module/heroes/pet/UITab.h"
#include "tests/app/gallery/GameServices.h"
#include "tests/gallery/Gallery.h"

using namespace game;
using namespace game::common;
using pet::UITab;
using pet::UITabOptions;

namespace gallery {

namespace {

// Services are started before the view is made, so its parts can use them. The reference is good
// for as long as root keeps the view.
View& load(Node& root, const char* layout) {
    useGame();
    return *put(root, make<View>(layout), 0, 0);
}

// Everything follows from the rank, so a row filled again for the same rank looks the same. Rank 1
// gives level 103, qua 16 and a last argument of 10; from rank 3 on, max holds that argument at 0.
// The score divides by the rank, which must not be 0: rank 2 gives 493827.
void fillRow(View& row, int rank, int /*index*/) {
    rankIn(row.get("rank"), rank);
    playerHeadIn(row.get("head"), {.id = 10100000, .level = 110 - 7 * rank, .qua = 20 - 4 * rank},
                 std::max(15 - 5 * rank, 0));
    row.get<Label>("name").setText("Player " + std::to_string(rank));
    row.get<Label>("score").setText(formatn(987'654 / rank));
}

const Page LOOKS("looks", [](Node& root) {
    View& view = load(root, "Gallery/Looks.csb");
    TabBar& tabs =
        tabsIn(view.get("tabs"), {{"sideTabs", "With a dot", "Locked", "A rather long title"}});
    // Tabs count from 1, as the titles show: the dot goes to 2, "With a dot", and the lock to 3,
    // "Locked".
    tabs.select(1);
    tabs.setDot(2, true);
    tabs.setLocked(3, true);
    Pager(view, view.get("pager"), [](int) {}).show(1, 5);
});

const Page PIECES("pieces", [](Node& root) {
    View& view = load(root, "Gallery/Pieces.csb");
    TabBar& tabs = tabsIn(view.get("tabs"), {{"Power", "Level", "Pets", "Guilds"}});
    tabs.select(1);
    tabs.setDot(3, true);

    auto& ranking =
        pagedListIn<int>(view.get("list"), {.layout = "Gallery/Row.csb", .stretch = true});
    ranking.fill = fillRow;
    // Pages count from 1, and each has ten ranks: page 1 gives 1 to 10, page 3 gives 21 to 30. The
    // answer is delivered at once, within the call.
    ranking.fetch = [](int page, auto deliver) {
        std::vector<int> ranks(10);
        std::iota(ranks.begin(), ranks.end(), 10 * (page - 1) + 1);
        deliver(ranks, 5);
    };
    // Comes after fill and fetch are set, because loading needs both.
    ranking.restart();

    showEmptyNotice(view.get("empty"), true);
    // The end is counted from the game's own clock in ixo. Read as seconds, 100'000 is one day, 3
    // hours, 46 minutes and 40 seconds, enough for withDays to have a day to show.
    countDown(view.get("timer"),
              {.until = ixo.time->nowtime() + 100'000, .text = "Ends in {1}", .format = withDays});
    showTitleLight(view.get("light"), {.text = "Well done!"});
});

const Page NUMBERS("numbers", [](Node& root) {
    useGame();
    caption(root, "ImageNumber, ImageFont, VipIcon, LvLabel, LvlUI", 20, 630);
    double x = 20;
    for (const char* font : {"normal", "pow", "power", "rank", "lv_1", "lv_char", "vip", "heal"})
        x += put(root, make<ImageNumber>(NumberOptions{font, 1, ":1250", LEFT_CENTER}), x, 570)
                 ->width() +
             20;
    put(root, make<ImageFont>(ImageFontOptions{.num = "4096"}), 100, 500);
    put(root, make<VipIcon>(VipOptions{.level = 12}), 260, 500);
    put(root, make<LvLabel>(), 340, 500);
    put(root, make<LvLabel>(), 480, 500)->setNum("01:59:30");
    put(root, make<LvLabel>(), 700, 500)->setNum("2× · Lv.35");
    put(root, make<LvlUI>(LvlOptions{.lvl = 88}), 1000, 500);

    caption(root, "PowerIndicator, PowUI", 20, 450);
    put(root, make<PowerIndicator>(), 20, 400)->setPower(123456);
    put(root, make<PowUI>(PowValue{.pow = 123456}), 290, 400);
    put(root, make<PowUI>(PowValue{.pow = 4321}, PowLook{PowAlign::CENTERED, 10}), 640, 400);
    put(root,
        make<PowUI>(PowValue{.pow = 50, .icon = PowIcon::DIAMOND, .s = 0.5},
                    PowLook{PowAlign::CENTERED, 0, false}),
        820, 400);

    caption(root, "StarUI, QualificationsIcon, JobUI", 20, 350);
    put(root, make<StarUI>(StarOptions{.star = 3, .margin = 32, .horizontal = true}), 40, 295);
    x = 260;
    // Here x moves before it is used: the first icon stands at 324 and the sixth at 644.
    for (const int qua : {10, 13, 14, 15, 18, 20})
        put(root, make<QualificationsIcon>(QualificationsOptions{.qua = qua}), x += 64, 295);
    for (int job = 1; job <= 5; ++job) put(root, make<JobUI>(Job(job)), 700 + 44 * job, 295);

    caption(root, "UITab", 20, 250);
    put(root, make<UITab>(UITabOptions{.btn_title = {{"Tiers"}, {"Season"}, {"Fights"}}}), 20, 175);
    put(root, make<UITab>(UITabOptions{.title = {6, 1, 2, 3, 4, 5}, .index = 2, .style = 10}), 20,
        70);
});

}  // namespace

}  // namespace gallery
