/*
 * Runs the screen on which the player's pets grow, with a list for choosing the pet and tabs for
 * the ways to grow. `init` settles on a pet, fills the list and shows the wished tab; a tap in the
 * list goes through `pick` to the same `showPet`. Whatever is drawn follows `rid_`, so that has to
 * be set before anything is shown.
 */
#include "app/module/heroes/pet/foster/FosterUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GainPetUtil.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/pet/ViewedPets.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/base/Weakly.h"

namespace game::pet {

using namespace engine;
using namespace common;

FosterUIController::FosterUIController()
    : FosterScreen({
          {Growth::QUALITY, MODULE_ID::pet_qua, "View/Common/txt/common_txt_navi_qua.png"},
          {Growth::LEVEL, MODULE_ID::pet_lvlup, "View/Common/txt/common_txt_navi_lvup.png"},
          {Growth::SKILL, MODULE_ID::pet_skill, "View/Common/txt/common_txt_navi_skill.png"},
          {Growth::STAR, MODULE_ID::pet_star, "View/Common/txt/common_txt_navi_star.png"},
          {Growth::TALENT, MODULE_ID::pet_talent, "View/Common/txt/common_txt_navi_talent.png"},
          {Growth::REBIRTH, MODULE_ID::role_reborn, ""},
      }) {}

void FosterUIController::viewDidLoad() {
    FosterScreen::viewDidLoad();
    // The base class has loaded the view by now; the callbacks read `rid_` when they run, so they
    // follow later picks.
    list_ = &listIn<int64_t>(view().get("n_tab"),
                             {.layout = "View/PetUI/Foster/PetCell.csb", .gap = 0, .empty = {}});
    list_->fill = [this](View& row, int64_t pet, int) { fillRow(row, pet); };
    list_->tapped = [this](int64_t pet, int) { pick(pet); };
}

void FosterUIController::init() {
    const FosterOptions& options = arguments(PET_FOSTER);
    const PetListData& owned = ixo.user->pets;
    const std::vector<int64_t> pets =
        owned.sort(owned.getPetListByType(Job::GENERAL), PetListData::Order::FORMATION).pets;
    // A pet the player doesn't own gives way to the first in formation order; without pets it is
    // 0, which brings up the notice below.
    rid_ = owned.checkInPetList(options.rid) ? options.rid : pets.empty() ? 0 : pets.front();
    list_->show(pets);
    if (const auto at = std::ranges::find(pets, rid_); at != pets.end())
        list_->scrollTo(int(at - pets.begin()));
    showEmptyNotice(view().get("n_container"), rid_ == 0, ixo.text("foster.no_pets"));
    showPet(options.tab);
}

void FosterUIController::onEnter() {
    FosterScreen::onEnter();
    ixo.evt->regist(this, REINCARNAT_SUCCESS, [this] {
        refresh();
        // The id is captured now, since the player may have picked another pet by the time the
        // mask calls back.
        showWhiteMask({.cb = weakly(this, [pet = rid_] {
                           ixo.game->openUI(character::REIN_SUCCESS_POP, {.id = pet});
                       })});
    });
}

void FosterUIController::onExit() {
    FosterScreen::onExit();
    releaseViewedPets();
}

void FosterUIController::onBtnCloseClick() {
    const FosterOptions& options = arguments(PET_FOSTER);
    // The panel opens on the pet picked last, not on the one this screen was opened with. It gets
    // the job filter back too, and TO_LIST, so that closing it leads on to the list.
    if (options.closeTp == FosterOptions::TO_PANEL)
        ixo.game->openUI(
            PET_PRO, {.id = rid_, .closeTp = PetPanelOptions::TO_LIST, .index = options.curindex});
    FosterScreen::onBtnCloseClick();
}

void FosterUIController::showFrame() {
    FosterScreen::showFrame();
    // Stars, dots and the selection mark are worked out in `fillRow`, so the rows have to be
    // filled again when the frame changes.
    list_->redraw();
}

void FosterUIController::fillRow(View& row, int64_t pet) const {
    // Without a record the icon falls back to one star, and a record with 0 stars shows one as
    // well.
    const CharacterRecord* record = getBaseData(pet);
    const IconData icon{.id = pet,
                        .star = record ? std::max(record->star, 1) : 1,
                        .inTeam = ixo.user->formation.checkInPveList(pet)};
    charIconIn(row.get("icon"), {.data = icon, .showJob = false}).select(pet == rid_);
    row.get("dot").setVisible(canGrow(pet));
}

void FosterUIController::pick(int64_t pet) {
    // Tapping the current pet again doesn't count as viewing another.
    if (pet != rid_) noteViewedPet(pet);
    rid_ = pet;
    showPet(tab());
}

void FosterUIController::showPet(Growth wished) {
    const CharacterRow* row = getCharacterRow(rid_);
    const bool rebirth = row && row->Qualifications >= REBIRTH_APTITUDE;
    // The tab is offered or withdrawn before one is shown. A player on REBIRTH who picks a pet
    // below the aptitude lands on the default tab; other tabs stay as they were.
    offerTab(Growth::REBIRTH, rebirth);
    showTab(wished == Growth::REBIRTH && !rebirth ? FosterOptions().tab : wished);
}

Controller::GuideButton FosterUIController::getGuideButton(std::string_view name) {
    constexpr std::pair<std::string_view, Growth> TABS[] = {{"qualityup_tab", Growth::QUALITY},
                                                            {"levelup_tab", Growth::LEVEL},
                                                            {"skillup_tab", Growth::SKILL},
                                                            {"starup_tab", Growth::STAR},
                                                            {"talent_tab", Growth::TALENT}};
    for (const auto& [tab, growth] : TABS)
        if (name == tab) return tabButton(growth);
    // This guide name differs from the button's own, unlike the next one; names unknown here go to
    // the base class.
    if (name == "starup") return panelButton("star_btn");
    if (name == "levelup_btn") return panelButton(name);
    return FosterScreen::getGuideButton(name);
}

}  // namespace game::pet
