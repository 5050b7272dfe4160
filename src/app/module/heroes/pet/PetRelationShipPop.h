#pragma once

#include "app/config/heroes/Relationship.h"
#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/lists/CellList.h"

namespace game::pet {

/// A complete bond: its members, and what it gives.
class PetRelationShipCell : public View {
public:
    PetRelationShipCell();
    void setData(const RelationshipRow& bond);
};

/// The bonds that a new pet has completed.
class PetRelationShipPop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    common::CellList<const RelationshipRow*, PetRelationShipCell>* list_ = nullptr;
};

}  // namespace game::pet
