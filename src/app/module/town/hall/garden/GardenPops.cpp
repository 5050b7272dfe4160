/*
 * Holds two popups, one for choosing pets to add to the garden and one for confirming that a pet
 * leaves. Both take their pets from the arguments they were opened with, send a request and, on
 * its reply, post an event that the manager and the garden screen listen to, and then close. In
 * the choice, picks_ is what the player changes: toggle edits it, and showPicks brings the grid
 * and the number of free places in line with it.
 */
#include "app/module/town/hall/garden/GardenPops.h"

#include <algorithm>
#include <tuple>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/garden/GardenManager.h"
#include "engine/text/DigitStrip.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

int starOf(int64_t pet) {
    const CharacterRecord* own = getBaseData(pet);
    return own ? own->star : 0;
}

/// The best first: by aptitude, stars and id.
std::vector<int64_t> petsOutside(const std::vector<int64_t>& garden) {
    std::vector<int64_t> pets;
    for (const CharacterRecord& pet : ixo.user->pets.list)
        if (!std::ranges::count(garden, pet.id)) pets.push_back(pet.id);
    // Tuples compare from left to right, so stars count only between equal aptitudes, and the id
    // settles what is left, giving a fixed order: (5, 3, 20) comes before (5, 2, 90). A pet
    // without a table row has aptitude 0.
    std::ranges::sort(pets, std::greater(), [](int64_t pet) {
        const CharacterRow* row = ixo.data->find<CharacterRow>(pet);
        return std::tuple(row ? row->Qualifications : 0, starOf(pet), pet);
    });
    return pets;
}

}  // namespace

// ---- the choice --------------------------------------------------------------------------------

void GardenPetChosePop::viewDidLoad() {
    constexpr int PER_ROW = 7;
    grid_ = &listIn<int64_t>(view().get("n_tb"), {.layout = "View/Hall/Garden/ChoiceCell.csb",
                                                  .columns = PER_ROW,
                                                  .gap = 0,
                                                  .empty = ixo.text("hall.nobody_to_choose")});
    // Looks into picks_ whenever a cell is filled, so a redraw is enough to move the marks after a
    // change.
    grid_->fill = [this](View& cell, int64_t pet, int) {
        const bool picked = std::ranges::count(picks_, pet);
        charIconIn(cell.get("icon"), {.data = {.id = pet, .star = starOf(pet), .chose = picked}});
    };
    grid_->tapped = [this](int64_t pet, int) { toggle(pet); };
    view().click("b_ok", [this] { send(); });
}

void GardenPetChosePop::init() {
    // Drops the picks of an earlier showing before the grid and the count are built from them.
    picks_.clear();
    grid_->show(petsOutside(arguments(GARDEN_PET_CHOSE).data));
    showPicks();
}

// Counts both the pets already in the garden and those picked: with a limit of 10, 6 inside and 3
// picks leave 1. The result stays at 0 if the two together exceed the limit.
int GardenPetChosePop::placesLeft() const {
    const size_t taken = arguments(GARDEN_PET_CHOSE).data.size() + picks_.size();
    return std::max(0, ixo.data->constants().BAR_MAX_PET_COUNT - int(taken));
}

void GardenPetChosePop::toggle(int64_t pet) {
    // erase returns how many it removed, so a picked pet is unpicked here and 0 means that it is
    // new. Only adding is checked against the free places; unpicking works with none left.
    if (!std::erase(picks_, pet)) {
        if (placesLeft() == 0) return ixo.game->showTip(ixo.text("hall.garden_is_full"));
        picks_.push_back(pet);
    }
    showPicks();
}

void GardenPetChosePop::showPicks() {
    grid_->redraw();
    view().get<DigitStrip>("n_num").setText(std::to_string(placesLeft()));
}

void GardenPetChosePop::send() {
    // With nothing picked there is nothing to ask of the server, so the button just closes the
    // popup.
    if (picks_.empty()) return closeSelf();
    pb::BarAddPetReq req;
    req.mutable_pet_ids()->Add(picks_.begin(), picks_.end());
    sendRequest("add.garden.pet", req, {.button = &view().get("b_ok")},
                [self = shared(this)](const pb::BarAddPetResp& resp) {
                    // Posted only on the reply, because the entries with their gift times come
                    // from the server.
                    ixo.evt->post(ADD_GARDEN_PET, {parseGardenPets(resp.add_bar_pets())});
                    self->close();
                });
}

// ---- the farewell ------------------------------------------------------------------------------

void GardenPetRemovePop::viewDidLoad() {
    view().click("b_ok", [this] { send(); });
}

void GardenPetRemovePop::init() {
    const int64_t pet = arguments(GARDEN_PET_REMOVE).id;
    // Lets the button send again when the popup is shown anew.
    sent_ = false;
    write(view(), "n_rich", ixo.text("hall.garden_ask_call_out", getRoleName(pet)));
    charIconIn(view().get("icon"), {.data = {.id = pet, .star = starOf(pet)}});
}

void GardenPetRemovePop::send() {
    const int64_t pet = arguments(GARDEN_PET_REMOVE).id;
    // Sets the flag and tests its old value in one go, so a second tap sends nothing. For id 0 the
    // test stops before the flag is touched.
    if (!pet || std::exchange(sent_, true)) return;
    pb::BarRemovePetReq req;
    req.add_pet_ids(pet);
    // The id is captured by value, so the event names the pet that the request was for, whatever
    // the arguments hold by then.
    sendRequest("remove.garden.pet", req, {},
                [self = shared(this), pet](const pb::BarRemovePetResp&) {
                    ixo.evt->post(REMOVE_GARDEN_PET, {pet});
                    self->close();
                });
}

}  // namespace game::hall
