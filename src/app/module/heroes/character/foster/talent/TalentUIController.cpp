/*
 * Shows a hero's talents as pages of nine slots in a page view. fill matches the number of pages
 * to the hero, fills them all and updates points, hero info and arrows; turning a page fills that
 * page again. pages_ holds the views in the order of the book, and the two must grow and shrink
 * together. A tap on a talent opens its popup, and the TALENT_LVLUP_RESP it posts leads back to
 * fill while the panel is shown. Pages count from 0 in the book and from 1 in fillPage.
 */
#include "app/module/heroes/character/foster/talent/TalentUIController.h"

#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/growth/TalentRules.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/character/panel/BaseInfoUI.h"
#include "engine/ui/PageView.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr int CELLS = 3, TALENTS = 9;

// Grays a talent until it is learned. A learned one shows its level below the maximum and the
// t_max mark at it, never both.
void fillSlot(Node& slot, const TalentRow& talent, int level, TalentState state) {
    const bool learned = state == TalentState::LEARNED,
               atTop = learned && level >= talent.Max_Level;
    auto& image = slot.get<Sprite>("i_talent");
    image.setPicture(getImagePath(*ixo.data, talent.Talent_ID));
    image.forceSize({80, 80});
    setGrayed(image, !learned);
    slot.get("i_level").setVisible(learned);
    ex::set(
        slot.get<Label>("t_level"),
        op().str(ixo.text("common.number_of", level, talent.Max_Level)).visible(learned && !atTop));
    slot.get("t_max").setVisible(atTop);

    Node& glow = slot.get("n_effect");
    // Slots are filled again and again, so the old effect goes first or they would pile up. The
    // new one plays only when the talent is learned or open and checkTalent finds no obstacle to
    // the next level.
    glow.removeChildren();
    if ((learned || state == TalentState::OPEN) &&
        checkTalent(talent, level, held) == TalentStop::NONE)
        playEffects(glow, {"View/Talent/tianfu_Add.gaf"}, true);
}

}  // namespace

TalentUIController::TalentUIController(Controller& host)
    : GrowthPanel("View/Common/Foster/TalentUI.csb", host), book_(get<PageView>("n_pv")) {
    get("n_base").add(make<FosterBaseUI>());
    // No bounds check is needed for a tap, because showArrows hides the arrow at its end of the
    // book.
    click("i_preBtn", [this] { book_.scrollToPage(book_.page() - 1); });
    click("i_nextBtn", [this] { book_.scrollToPage(book_.page() + 1); });
    click("b_rule", [] { ixo.game->openUI(TALENT_RULER); });
    for (const char* arrow : {"i_preBtn", "i_nextBtn"}) blink(get(arrow));
    // A turn can be reported for a page that pages_ doesn't hold, hence the size check before
    // filling.
    book_.onTurned([this](int page) {
        showArrows();
        if (shown() && page < std::ssize(pages_)) fillPage(page + 1);
    });
    onEntered([this] {
        ixo.evt->regist(this, TALENT_LVLUP_RESP, [this] {
            if (shown()) fill();
        });
    });
}

void TalentUIController::fill() {
    const int count = talentPages(*ixo.data, hero().id);
    // Leaves a page that is about to be removed before the loop below takes it away. With a count
    // of 0 there is no page to go to.
    if (book_.page() >= count && count > 0) book_.scrollToPage(count - 1, 0);
    while (std::ssize(pages_) > count) {
        // After pop_back the new size is the index of the page just dropped: from three pages,
        // size 2 removes page 2 of the book.
        pages_.pop_back();
        book_.removePage(int(pages_.size()));
    }
    while (std::ssize(pages_) < count) {
        const auto page = make<View>("View/Common/Foster/TalentCell.csb");
        page->setName("page_" + std::to_string(pages_.size() + 1));
        book_.addPage(page);
        pages_.push_back(page.get());
    }
    for (int page = 1; page <= count; ++page) fillPage(page);

    write(*this, "t_num", held(ITEM_TALENT_ID));
    childOf<FosterBaseUI>(get("n_base"))->updateUI(rid());
    get("s_word").setVisible(count == 0);
    showArrows();
}

void TalentUIController::hidden() {
    // The panel starts at the first page when it is next shown.
    if (book_.page() > 0) book_.scrollToPage(0, 0);
}

// With three pages, page 0 shows just the next arrow, page 1 both and page 2 just the previous
// one. Without pages both are hidden and the text is empty.
void TalentUIController::showArrows() {
    const int page = book_.page(), count = int(pages_.size());
    get("i_preBtn").setVisible(page > 0 && count > 0);
    get("i_nextBtn").setVisible(page + 1 < count);
    write(*this, "t_page", count > 0 ? ixo.text("foster.page", page + 1, count) : "");
}

void TalentUIController::fillPage(int page) {
    View& view = *pages_[size_t(page) - 1];
    const TalentPupil pupil = talentPupil(hero());
    for (int k = 1; k <= TALENTS; ++k) {
        // Turns the slot number into a place on a grid three wide: slot 5 becomes 2 and 2, slot 9
        // becomes 3 and 3. The page is at least 1, so the popup takes this place as given and
        // doesn't look it up.
        const TalentPlace place{page, (k - 1) / CELLS + 1, (k - 1) % CELLS + 1};
        const TalentView state = getTalentState(*ixo.data, pupil, place);
        const TalentRow* talent = ixo.data->find<TalentRow>(state.id);
        Node& slot = view.get("n_" + std::to_string(k));
        slot.setVisible(talent);
        // Some slots may have no arrow in the layout, so it is searched for rather than required.
        // An arrow without a talent is hidden along with its slot.
        if (Node* arrow = view.find("sel_" + std::to_string(k)))
            arrow->setVisible(talent && checkJTShow(*ixo.data, pupil, place));
        if (!talent) continue;
        fillSlot(slot, *talent, pupil.levelOf(state.id), state.openTp);
        // The id and place are captured by value, since the loop's own variables are gone at the
        // tap. No state is passed, so the popup works out a fresh one.
        view.clicks().setClick(slot.get("i_talent"), [this, id = state.id, place] {
            ixo.game->openUI(TALENT_LVLUP, {.rid = rid(), .id = id, .place = place});
        });
    }
}

// Points at slot 4 of the first page, the start of the second row, whichever page is open. Before
// fill has made a page there is no button to give.
Controller::GuideButton TalentUIController::getGuideButton(std::string_view name) {
    if (name != "talent_pos_1" || pages_.empty()) return {};
    return {pages_.front(), &pages_.front()->get("n_4").get("i_talent")};
}

}  // namespace game::character
