/*
 * Resets a pet and returns what was spent on it. The player picks a pet, showGain checks that it
 * can start over and opens the choice of rates, and startAfresh checks the price and sends the
 * request. Only the pet's guid is kept between these steps; the record is looked up anew each
 * time, so a pet that has left the list counts as none.
 */
#include "app/module/goods/smelt/tabs/Reborn.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/MeltingRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/heroes/FreshStart.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/text/Label.h"
#include "proto/smelt.pb.h"

namespace game::smelt {

using namespace engine;
using namespace common;

namespace {

constexpr double BADGE_GAP = 22;

}  // namespace

Reborn::Reborn() : SmeltTab("View/SmeltUI/Reborn.csb") {
    get("nod_job").add(make<JobUI>(Job::GENERAL));
    // One button stands for the empty state and is hidden once a pet is shown; both open the same
    // picker.
    for (const char* button : {"btn_choose_1", "btn_choose_2"})
        click(button, [this] {
            ixo.game->openUI(pet::PET, {.tp = pet::PetListOptions::PICK,
                                        .cb = weakly(this, [this](int64_t pet) { choose(pet); })});
        });
    click("btn_reborn", [this] { showGain(); });
}

void Reborn::choose(int64_t pet) {
    pet_ = pet;
    refresh();
}

void Reborn::refresh() {
    const CharacterRecord* pet = ixo.user->pets.list.find(pet_);
    get("nod_role").removeChildren();
    get("title").setVisible(pet);
    get("btn_choose_2").setVisible(!pet);
    // The old figure is already removed by now, so an empty choice leaves none behind.
    if (!pet) return;
    const auto& row = ixo.data->get<CharacterRow>(pet->id);
    auto& name = get<Label>("lab_name");
    // The text must be set before the box is measured for the badge: a name that begins at x 100
    // puts the badge at 78.
    name.setText(ixo.string(row.NAME_ID) + qua::getCQua(pet->evolve));
    name.setTextColor(qua::getColorRGB(pet->evolve));
    childOf<JobUI>(get("nod_job"))->updateUI(row.Job_Type);
    get("nod_job").setX(name.boundingBox().x - BADGE_GAP);
    loadRole(lookOf(*pet), Facing::LEFT, get("nod_role"), {.autoFit = true});
}

// The order matters: a missing pet is ruled out before its record is read. An empty result also
// assures showGain that the pet can be found.
TextName Reborn::obstacle() const {
    const CharacterRecord* pet = ixo.user->pets.list.find(pet_);
    if (!pet) return "smelt.choose_companion_first";
    if (freshStartReturn(*ixo.data, *pet).empty()) return "smelt.nothing_to_give_back";
    return pet->rebornLv() > 0 ? TextName("smelt.reborn_cannot_start_over") : TextName();
}

void Reborn::showGain() {
    if (const TextName why = obstacle()) return ixo.game->showTip(ixo.text(why));
    // The guid is captured as the pop-up opens. A reconnection resets pet_ to 0 through onActive,
    // yet the choice must still apply to the pet whose return was shown.
    const auto chosen = [this, id = pet_](int choice) { startAfresh(id, choice); };
    ixo.game->openUI(SMELT_GAIN_EX, {freshStartReturn(*ixo.data, *ixo.user->pets.list.find(pet_)),
                                     weakly(this, chosen)});
}

void Reborn::startAfresh(int64_t pet, int choice) {
    // The price is checked here because the SmeltGainEx pop-up accepts every choice. Choice 1
    // reads rate 0 and is sent as cost type 0.
    if (!checkPrice({ITEM_DIAMOND_ID, FRESH_START_RATES.at(size_t(choice) - 1).diamonds})) return;
    pb::PetRecoverReq req;
    req.set_tag_guid(pet);
    req.set_cost_type(choice - 1);
    sendRequest("smelt.reborn", req, {.rewards = true},
                [self = shared(this), pet](const pb::PetRecoverResp& resp) {
                    // Or else a reply without the pet would leave its pieces in two places.
                    if (auto* old = ixo.user->pets.getPetDataById(pet)) old->equip_list = {};
                    // Comes after the old record is emptied, so the pet from the reply has the
                    // last word on what it wears.
                    if (resp.has_pet()) ixo.user->pets.syncPet(parsePet(resp.pet()));
                    for (const EquipRecord& piece : parseEquipList(resp.old_equips()))
                        ixo.user->equips.addEquip(piece);
                    // Redraws whichever pet is chosen now, which may no longer be the one in the
                    // request.
                    self->refresh();
                    ixo.game->showTip(ixo.text("smelt.fresh_start"));
                });
}

}  // namespace game::smelt
