/*
 * Presents a list of activities as pages to leaf through. init() reads the list from the opening
 * arguments, and builds a page and a dot for each activity. Arrows and dots go through turnTo(),
 * while the page view reports its own turns through onTurned. Both ways end in markPage(), which
 * keeps the page number, the dots and the arrows in step. A tap on a banner opens what it
 * advertises.
 */
#include "app/module/activity/promotions/ActivityTopPop.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/goods/ItemRules.h"
#include "app/extension/Ex.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/promotions/Banners.h"
#include "app/module/activity/promotions/Showcase.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "engine/files/Files.h"
#include "engine/ui/PageView.h"

namespace game::activity {

using namespace engine;

namespace {

const std::string FOLDER = "View/ActivityUI/top/";

/// The server may know of banners that this client hasn't got yet.
std::string pictureOf(int64_t banner) {
    const std::string file = FOLDER + "banner_" + std::to_string(banner) + ".png";
    return files::exists(file) ? file : FOLDER + "banner_100.png";
}

// The id is tried as an item first and then as a character whose files are present. If it is
// neither, the page keeps its banner without a showcase.
void addShowcase(View& page, int64_t id) {
    constexpr int64_t HAT = 171500032, WINGS = 172500025, MODEL_OF_WINGS = 14000002;
    if (ixo.data->find<ItemRow>(id)) {
        common::itemIconIn(page.get("itemNode"), {.data = iconOf(id), .enableTipOnScreen = true});
    } else if (getCharacterRow(id) && isCharacterResExist(id)) {
        // This one id has its own node and wears wings, while other pets stand on "petNode"
        // without them. The hat goes on both, and a click to the pet's info is set just for the
        // others.
        const bool model = id == MODEL_OF_WINGS;
        showPet(page.get(model ? "modelNode" : "petNode"),
                {.id = id, .wing = model ? WINGS : 0, .head = HAT});
        page.get("petButton").setVisible(true);
        if (!model) page.click("petButton", [id] { openPetInfo(id); });
    }
}

std::shared_ptr<View> makePage(const Activity& activity, Job job) {
    constexpr int64_t CALM[] = {110, 113, 902}, ONLY_A_NOTICE = 902;
    const Banner banner = bannerOf(activity, job);
    const auto page = make<View>(FOLDER + "Banner.csb");
    page->get<Sprite>("banner").setPicture(pictureOf(banner.picture));
    // Pictures 110, 113 and 902 do without sparkles. 902 also hides "go", though a tap on its
    // banner is still followed.
    page->get("sparkles").setVisible(!std::ranges::count(CALM, banner.picture));
    page->get("go").setVisible(banner.picture != ONLY_A_NOTICE);
    // The click holds its own copy of the activity and so doesn't depend on the list that init()
    // went through.
    page->click("banner", [activity] { followBanner(activity); });
    addShowcase(*page, banner.showcase);
    return page;
}

}  // namespace

void ActivityTopPop::viewDidLoad() {
    pages_ = &view().get<PageView>("pages");
    pages_->onTurned([this](int page) { markPage(page); });
    view().click("prevButton", [this] { turnTo(page_ - 1); });
    view().click("nextButton", [this] { turnTo(page_ + 1); });
    view().play("blink", true);
}

// Pages and dots of an earlier run are removed before new ones are added, so a second run doesn't
// double them. Without a leader, the pages are made for the GENERAL job.
void ActivityTopPop::init() {
    const std::vector<Activity>& list = arguments(ACTIVITY_TOP).list;
    const CharacterRow* leader = getCharacterRow(ixo.user->leader.id);
    while (pages_->pageCount() > 0) pages_->removePage(0);
    for (const Activity& activity : list)
        pages_->addPage(makePage(activity, leader ? leader->Job_Type : Job::GENERAL));
    common::showEmptyNotice(view().get("frame"), list.empty());
    addDots(int(list.size()));
    // This has to come last, since it reads the page count and the dots that were just added.
    markPage(0);
}

void ActivityTopPop::addDots(int count) {
    constexpr double GAP = 20;
    Node& row = view().get("dotNode");
    row.removeChildren();
    for (int i = 0; i < count; ++i) {
        const auto dot = ex::button(op().imgNormal(FOLDER + "4.png")
                                        .imgDisable(FOLDER + "3.png")
                                        .name("dot_" + std::to_string(i + 1))
                                        .to(row));
        // Centres the row on 0. With a dot width of 10, a step is 30: three dots stand at -30, 0
        // and 30, and two at -15 and 15. Dividing by 2.0 keeps that half step.
        dot->setX((i - (count - 1) / 2.0) * (dot->width() + GAP));
        view().clicks().setClick(*dot, [this, i] { turnTo(i); });
    }
}

void ActivityTopPop::turnTo(int page) {
    pages_->scrollToPage(page);
    // Marks the page without waiting for onTurned. A second call for the same page changes
    // nothing.
    markPage(page);
}

void ActivityTopPop::markPage(int page) {
    page_ = page;
    const auto& dots = view().get("dotNode").children();
    // Gray stands for the current page here, and the other dots are set back.
    for (size_t i = 0; i < dots.size(); ++i) ex::gray(*dots[i], int(i) == page);
    view().get("prevButton").setVisible(page > 0);
    // Of 3 pages, the last is number 2, and 2 + 1 < 3 fails, so the arrow goes. Without pages both
    // arrows are hidden.
    view().get("nextButton").setVisible(page + 1 < pages_->pageCount());
}

}  // namespace game::activity
