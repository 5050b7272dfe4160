/*
 * Shows one album, of pets or equipment, by tab and page, with a sheet that turns between pages.
 * init() builds the page node for the album's kind and fetches the records; the reply then fills
 * the count and the current tab. Choosing a tab or turning a page first clears what is shown, and
 * showPage() draws the new state, after the animation in the case of a turn.
 */
#include "app/module/town/hall/albums/CardPetController.h"

#include "app/Registry.h"
#include "app/config/town/Handbook.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/heroes/pet/ViewedPets.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/albums/AlbumPage.h"
#include "app/services/town/AchievementManager.h"
#include "engine/draw/PageTurn.h"
#include "engine/draw/Pictures.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

std::vector<std::string> tabsOf(AlbumKind kind) {
    if (kind == AlbumKind::EQUIPMENT)
        return {ixo.text("hall.all"),   ixo.text("hall.weapons"),  ixo.text("hall.hats"),
                ixo.text("hall.wings"), ixo.text("hall.clothing"), ixo.text("hall.jewels")};
    std::vector<std::string> titles{ixo.text("hall.all")};
    // Walks the enum from WARRIOR to ARCHER, so the titles follow the Job values that
    // PetPageNode::listOf() gets from the tab number.
    for (int calling = int(Job::WARRIOR); calling <= int(Job::ARCHER); ++calling)
        titles.push_back(callingName(Job(calling)));
    return titles;
}

}  // namespace

AlbumKind CardPetController::album() const { return arguments(CARD_PET).tp; }

void CardPetController::viewDidLoad() {
    Node& holder = view().get("n_turn");
    sheet_ = make<PageTurn>(pictures::find("View/Hall/hall_page_bg.png"), holder.size());
    sheet_->setAnchor({});
    holder.add(sheet_);
    view().click("b_previous", [this] { turn(-1); });
    view().click("b_next", [this] { turn(1); });
}

void CardPetController::init() {
    const bool pets = album() == AlbumKind::PETS;
    setTitle(pets ? "View/Common/txt/common_txt_navi_achievement_pet_card.png"
                  : "View/Common/txt/common_txt_navi_achievement_equip_card.png");
    tabsIn(view().get("tabs"),
           {.titles = tabsOf(album()), .changed = [this](int tab) { selectTab(tab - 1); }})
        .mark(1);
    // The page node depends on the kind of album, so one left from an earlier init() is replaced.
    // This has to precede clearPage(), which uses page_.
    if (page_) page_->remove();
    page_ = pets ? std::shared_ptr<AlbumPage>(make<PetPageNode>()) : make<EquipPageNode>();
    view().get("n_page").add(page_);
    write(view(), "t_count", "");
    write(view(), "t_page", "");
    clearPage();
    tab_ = 0;
    fetch();
}

void CardPetController::onExit() { pet::releaseViewedPets(); }

void CardPetController::fetch() {
    fetchAlbums(album(), weakly(this, [this] {
                    showCount();
                    // tab_ is read when the reply arrives, so a tab chosen in the meantime is
                    // kept. Its list starts again at page 1.
                    selectTab(tab_);
                }));
}

void CardPetController::showCount() {
    const bool pets = album() == AlbumKind::PETS;
    const int found = achi::getCardTotalByType(album());
    const HandbookRow* next = nextAlbumLevel(album());
    write(view(), "t_count",
          next ? ixo.text(pets ? "hall.companions_to_next_level" : "hall.equipment_to_next_level",
                          found, next->Next_Num - found)
               : ixo.text(pets ? "hall.all_companions_found" : "hall.all_equipment_found", found));
}

void CardPetController::selectTab(int tab) {
    clearPage();
    tab_ = tab;
    list_ = page_->listOf(tab);
    pageNumber_ = 1;
    showPage();
}

// The page number isn't checked here: the range is kept by showPage(), which hides the arrow at
// either end. Forwards, the sheet starts flat and turns away; backwards, it starts turned and
// comes back. The new cards appear when it is done.
void CardPetController::turn(int step) {
    clearPage();
    pageNumber_ += step;
    sheet_->setVisible(true);
    sheet_->setTurned(step > 0 ? 0 : 1);
    const auto turned = [this] { showPage(); };
    step > 0 ? sheet_->turnAway(turned) : sheet_->turnBack(turned);
}

void CardPetController::clearPage() {
    // A turn still under way is stopped first, since its end would call showPage(). The arrows are
    // hidden too, so they can't start another turn before the page is drawn.
    sheet_->stopActions();
    sheet_->setVisible(false);
    for (const char* arrow : {"b_previous", "b_next"}) view().get(arrow).setVisible(false);
    page_->clear();
    constexpr double DRAWN = 0.1;  // what is on the screen can't be released yet
    view().once(DRAWN, pet::releaseViewedPets);
}

void CardPetController::showPage() {
    // Rounds up: 13 pets at 6 to a page make 3 pages. An empty list makes 0, which hides both
    // arrows and leaves the page text empty.
    const int pages = (int(list_.size()) + page_->perPage() - 1) / page_->perPage();
    sheet_->setVisible(false);
    view().get("b_previous").setVisible(pageNumber_ > 1);
    view().get("b_next").setVisible(pageNumber_ < pages);
    write(view(), "t_page", pages > 0 ? ixo.text("common.number_of", pageNumber_, pages) : "");
    page_->show(list_, pageNumber_);
}

}  // namespace game::hall
