/*
 * Runs the garden screen, with one GardenPet in cell_ for each pet shown. Entering registers the
 * listeners and then fetches; the reply goes through showPets, which sets known_, drops those who
 * left and hands the list to placePets. Each frame moves the pets, and about every ten seconds
 * some of them get a turn to talk. Rewards claimed and pets added come back as events, which also
 * end in placePets.
 */
#include "app/module/town/hall/garden/GardenMainController.h"

#include <algorithm>
#include <set>

#include "app/Registry.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/garden/GardenPet.h"
#include "app/services/PointUtils.h"
#include "engine/base/Random.h"

namespace game::hall {

using namespace engine;

namespace {

int64_t idOf(const std::shared_ptr<GardenPet>& pet) { return pet->val.id; }

}  // namespace

void GardenMainController::adjust(ScreenOptions& options) {
    options.viewTransition = ViewTransition::OPACITY;
}

void GardenMainController::viewDidLoad() {
    fitMeadow();
    view().click("b_get", [this] { claimAll(); });
    view().click("b_pet", [this] { choosePets(); });
    perFrame([this](double seconds) { update(seconds); });
}

/// On a narrow screen the pets grow smaller, so that all stay in sight.
void GardenMainController::fitMeadow() {
    // The scale never exceeds 1. A meadow 1000 wide in a view of 800 gets 0.8 and x 0; in a view
    // of 1200 it keeps its size and is centred at x 100.
    Node& meadow = view().get("move");
    const double scale = std::min(1.0, view().width() / meadow.width());
    meadow.setScale(scale);
    meadow.setX((view().width() - meadow.width() * scale) / 2);
}

void GardenMainController::onEnter() {
    for (const auto& event : {ADD_GARDEN_PET, GET_REWARD_GARDEN_PET})
        ixo.evt->regist(this, event, [this](const GardenPets& pets) {
            // An event may name only some of the pets, so it can't stand in for the first full
            // list; until that has come, the whole garden is fetched.
            known_ ? placePets(pets.list) : fetch();
        });
    ixo.evt->regist(this, REMOVE_GARDEN_PET,
                    [this](const GardenLeaver& pet) { removePet(pet.id); });
    showMarks();
    fetch();
}

void GardenMainController::onBtnHelpClick() { ixo.game->openUI(common::ON_HOOK_RULER); }

void GardenMainController::onBtnCloseClick() {
    if (popSelf(false)) ixo.game->openUI(HALL);
}

// ---- who is here -------------------------------------------------------------------------------

void GardenMainController::fetch() {
    sendRequest("get.garden.info", {}, {}, [self = shared(this)](const pb::BarGetResp& resp) {
        self->showPets(parseGardenPets(resp.bar_info().bar_pets()));
    });
}

void GardenMainController::showPets(const std::vector<GardenEntry>& pets) {
    known_ = true;
    // Loops over a copy, because removePet erases from cell_ and would invalidate the iterators of
    // a loop over it.
    for (const auto& pet : std::vector(cell_))
        if (!std::ranges::count(pets, idOf(pet), &GardenEntry::id)) removePet(idOf(pet));
    placePets(pets);
}

// A pet already here only gets its new entry and keeps its place and stroll. Pets missing from the
// list stay, which is why showPets removes them beforehand.
void GardenMainController::placePets(const std::vector<GardenEntry>& pets) {
    for (const GardenEntry& entry : pets) {
        const auto here = std::ranges::find(cell_, entry.id, idOf);
        if (here != cell_.end())
            (*here)->val = entry;
        else
            view().get("move").add(cell_.emplace_back(make<GardenPet>(entry)));
    }
    showMarks();
}

// An id that isn't shown changes nothing.
void GardenMainController::removePet(int64_t id) {
    const auto pet = std::ranges::find(cell_, id, idOf);
    if (pet == cell_.end()) return;
    (*pet)->remove();
    cell_.erase(pet);
    showMarks();
}

void GardenMainController::showMarks() {
    PointUtils::update(view().get("b_pet"), ixo.garden->hasPetFree());
    // Before the first reply an empty cell_ says nothing about the garden, so the sign for an
    // empty one waits for known_.
    view().get("empty").setVisible(known_ && cell_.empty());
}

// ---- life in the garden ------------------------------------------------------------------------

void GardenMainController::update(double seconds) {
    constexpr double BETWEEN_TALKS = 10;
    for (const auto& pet : cell_) pet->update(seconds);
    // The time goes on growing while the garden is empty, so a first pet may get its turn in the
    // frame after it arrives.
    sinceTalk_ += seconds;
    if (sinceTalk_ >= BETWEEN_TALKS && !cell_.empty()) talkTurn();
}

// Needs at least one pet, which update checks, since the indices drawn run from 0 to size - 1. The
// set drops repeats: draws of 3, 0 and 3 give two pets a turn.
void GardenMainController::talkTurn() {
    constexpr int MOST_DRAWS = 5;
    sinceTalk_ = 0;
    std::set<size_t> drawn;
    for (int64_t draws = random(1, MOST_DRAWS); draws > 0; --draws)
        drawn.insert(size_t(random(0, std::ssize(cell_) - 1)));
    // One speaks at a time: as they stroll about, their bubbles would cover one another.
    for (const size_t pet : drawn)
        cell_[pet]->showTalk(std::ranges::any_of(cell_, &GardenPet::speaks));
}

void GardenMainController::claimAll() {
    // Without this, an unknown garden would be reported as having nothing due.
    if (!known_) return;
    if (std::ranges::none_of(cell_, &GardenPet::hasReward))
        return ixo.game->showTip(ixo.text("hall.garden_nothing_due"));
    claimGardenReward(0);
}

void GardenMainController::choosePets() {
    GardenChoiceOptions choice;
    for (const auto& pet : cell_) choice.data.push_back(idOf(pet));
    // cell_ is still empty before the first reply, so the manager's list names the pets to leave
    // out of the choice.
    if (!known_)
        for (const GardenEntry& entry : ixo.garden->list) choice.data.push_back(entry.id);
    ixo.game->openUI(GARDEN_PET_CHOSE, std::move(choice));
}

}  // namespace game::hall
