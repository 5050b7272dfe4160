#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/challenge/TowerData.h"
#include "app/module/common/lists/CellList.h"

namespace game::tower {

/// A fighter whom a buff could help, with his life or his SP.
class TowerItem : public View {
public:
    TowerItem() : View("View/Tower/TowerItem.csb") {}
    void syncData(const TowerFighter& fighter, TowerBuffKind type);
};

/// Asks who shall get a buff that is for one fighter.
class TowerChooseChar : public Controller {
    void viewDidLoad() override;
    void init() override;

    common::CellList<TowerFighter, TowerItem>* list_ = nullptr;
};

}  // namespace game::tower
