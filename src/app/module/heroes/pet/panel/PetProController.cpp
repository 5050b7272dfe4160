/*
 * Shows one pet in a panel and lets the player leaf through the own ones with arrows or swipes.
 * `init` fixes the list and its order for as long as the panel is open; `neighbour` then answers
 * for both ways of paging and for whether an arrow shows. On leaving, the next screen is opened
 * before this one is popped, and it receives the pet now shown along with the job filter.
 */
#include "app/module/heroes/pet/panel/PetProController.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/pet/ViewedPets.h"
#include "app/services/social/ChatManager.h"
#include "engine/scene/Touches.h"

namespace game::pet {

using namespace engine;
using character::ownHero;

namespace {

constexpr double PAGE_PAUSE = 0.3, SWIPE = 100;
constexpr int PAGING = 1;  ///< tags the action that lasts while the arrows rest
constexpr std::pair<const char*, int> ARROWS[] = {{"i_preBtn", -1}, {"i_nextBtn", 1}};

}  // namespace

void PetProController::viewDidLoad() {
    HeroPanel::viewDidLoad();
    view().click("btn_py", [this] { openFoster(); });
    view().click("Button_4", [this] { showAttributes(); });
    view().click("b_share",
                 [this] { ixo.chat->share({.tp = ChatLink::PET, .id = hero().record.id}); });
    for (const auto& [arrow, step] : ARROWS) {
        view().click(arrow, [this, step = step] { pageBtnClick(step); });
        character::blink(view().get(arrow));
    }
    listenForSwipes();
}

void PetProController::init() {
    const PetPanelOptions& options = arguments(PET_PRO);
    list_.clear();
    backToList_ = !options.value && options.closeTp == PetPanelOptions::TO_LIST;
    // For a pet passed in by value the list stays empty, so `neighbour` finds nothing and both
    // arrows hide.
    if (options.value) return show(character::viewOf(*options.value));

    // The job filter is dropped if the list screen last noted another pet than the one asked for,
    // as that one needn't be among the filtered.
    const bool leftTheList = backToList_ && ixo.module->getCacheData().id != options.id;
    curindex_ = leftTheList ? Job::GENERAL : options.index;
    const PetListData& pets = ixo.user->pets;
    list_ = pets.sort(pets.getPetListByType(curindex_), PetListData::Order::FORMATION).pets;
    if (pets.checkInPetList(options.id)) return show(ownHero(options.id));
    if (!list_.empty()) return show(ownHero(list_.front()));
    // With no pet to show, closing waits until the next frame, when this opening is over.
    nextFrame("close", [this] { close(); });
}

void PetProController::onExit() { releaseViewedPets(); }

void PetProController::showButtons() {
    for (const char* button : {"Button_4", "b_share"})
        view().get(button).setVisible(hero().ismine());
    view().get("b_guild").setVisible(ixo.user->role.hasArtifact());
    for (const auto& [arrow, step] : ARROWS) view().get(arrow).setVisible(neighbour(step) != 0);
}

// ---- paging ------------------------------------------------------------------------------------

int64_t PetProController::neighbour(int step) const {
    const auto shown = std::ranges::find(list_, hero().record.id);
    // In {11, 12, 13} with 12 shown, step 1 gives place 2 and so 13; from 13 it gives place 3,
    // beyond the end, and so 0. The range is checked before `shown[step]` is read.
    const auto place = shown - list_.begin() + step;
    return shown == list_.end() || place < 0 || place >= std::ssize(list_) ? 0 : shown[step];
}

void PetProController::pageBtnClick(int step) {
    const int64_t next = neighbour(step);
    // While the tagged delay runs, further taps on the arrows are dropped.
    if (!next || runningTag(PAGING)) return;
    run(act::delay(PAGE_PAUSE), PAGING);
    // After paging, closing leads to the list, whatever the panel was opened with.
    backToList_ = true;
    noteViewedPet(next);
    show(ownHero(next));
}

void PetProController::listenForSwipes() {
    const auto stepOf = [](const Touch& touch) {
        // A finger going from x 300 to 180 has moved -120, which is a step forward; to the right
        // is a step back, and less than 100 is none.
        const double way = touch.position.x - touch.start.x;
        return std::abs(way) < SWIPE ? 0 : way > 0 ? -1 : 1;
    };
    // It lies above the view, so that a swipe may begin on the card without tapping it.
    ex::node(op().z(1).to(*this))
        ->setTouchListener({.began = [this](const Touch&) { return hero().ismine(); },
                            .moved =
                                [this, stepOf](const Touch& touch) {
                                    if (stepOf(touch)) touches::takeOver(touch.finger, view());
                                },
                            .ended =
                                [this, stepOf](const Touch& touch) {
                                    const int step = stepOf(touch);
                                    if (step && neighbour(step)) show(ownHero(neighbour(step)));
                                },
                            .swallow = false});
}

// ---- leaving -----------------------------------------------------------------------------------

void PetProController::openFoster() {
    // Holds the panel alive through the calls below. It is popped only if the other screen did
    // open, so a refusal leaves the player here.
    const auto self = shared(this);
    if (ixo.game->openUI(
            PET_FOSTER,
            {.rid = hero().record.id, .closeTp = FosterOptions::TO_PANEL, .curindex = curindex_}))
        popSelf(false);
}

void PetProController::onBtnCloseClick() {
    const auto self = shared(this);
    if (backToList_)
        ixo.game->openUI(PET, {.index = curindex_, .rid = hero().record.id, .location = true});
    popSelf(false);
}

}  // namespace game::pet
