/*
 * Lists the bonds that one pet completes, a cell for each, with its name, its raises and its
 * members' icons. `viewDidLoad` makes the list and tells it how to fill a cell; `init` needs that
 * list and hands it the bonds. The list holds pointers, so the rows must outlive it.
 */
#include "app/module/heroes/pet/PetRelationShipPop.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/heroes/BondRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/panel/BondTags.h"
#include "app/module/heroes/pet/Options.h"

namespace game::pet {

using namespace common;

constexpr size_t MEMBERS = 6;
constexpr double RAISES_ROOM = 380;

PetRelationShipCell::PetRelationShipCell() : View("View/PetUI/PetRelationShipCell.csb") {
    GAFSprite::show(get("n_gaf"), {.url = EFFECT_PATH + std::string("View/PetExp/jihuo_Add.gaf"),
                                   .origin = GAFOrigin::CENTER});
}

void PetRelationShipCell::setData(const RelationshipRow& bond) {
    get<engine::Label>("name").setText(ixo.string(bond.Name_ID));
    write(*this, "attri", character::describeRaises(bond), RAISES_ROOM);
    const size_t count = bond.ID_List.size();
    // The layout numbers its nodes from 1, the ids count from 0. With three members, n_1 to n_3
    // show, and so do s_1 and s_2 between them; a seventh id would get no icon. Visibility is set
    // both ways, so a cell can be filled again.
    for (size_t k = 1; k <= MEMBERS; ++k) {
        Node& holder = ex::set(get("n_" + std::to_string(k)), op().visible(k <= count));
        if (k <= count) charIconIn(holder, {.data = {bond.ID_List[k - 1]}, .hideQua = true});
        if (k < MEMBERS) get("s_" + std::to_string(k)).setVisible(k < count);
    }
}

void PetRelationShipPop::viewDidLoad() {
    list_ = &listIn<const RelationshipRow*, PetRelationShipCell>(view().get("listview"));
    list_->fill = [](PetRelationShipCell& cell, const RelationshipRow* bond, int) {
        cell.setData(*bond);
    };
}

void PetRelationShipPop::init() {
    const auto owned = [](int64_t pet) { return ixo.user->pets.checkInPetList(pet); };
    list_->show(
        bondsCompletedBy(*ixo.data, arguments(PET_RELATION_SHIP).rid, ixo.user->leader.id, owned));
}

}  // namespace game::pet
