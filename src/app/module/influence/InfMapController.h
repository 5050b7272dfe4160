#pragma once

#include "app/model/influence/InfluenceRecords.h"
#include "app/module/influence/InfSubController.h"

namespace game::influence {

/// A place on the map, with the base of a player or empty.
class InfMapCell : public View {
public:
    InfMapCell() : View("View/Influence/mapCell.csb") {}

    void setData(const WarSnap* player);
};

/// The war's map with its bases and mines, from which all its other screens open.
class InfMapController : public InfSubController {
public:
    InfMapController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void tick() override;

    void showBases();
    void showMines();
    void showFieldMines();
    void showWorldMines();
    void showLog();
    void showDot();
};

}  // namespace game::influence
