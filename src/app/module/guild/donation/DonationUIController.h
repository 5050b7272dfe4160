#pragma once

#include <map>

#include "app/config/guild/GuildBuildingRules.h"
#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"

namespace game::guild {

/// The guild's buildings, one on each tab, with the attributes that donations raise.
class DonationUIController : public SubController {
public:
    DonationUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    GuildBuilding building() const;
    void redraw();
    void showDonationsLeft();
    /// The building as it looks at a stage, reached or not.
    void preview(int stage);

    common::TabBar* tabs_ = nullptr;
    /// One for each tab, which so stays where it was scrolled to.
    std::map<GuildBuilding, common::CellList<const GuildAttribute*>*> lists_;
    int stage_ = 1;
};

}  // namespace game::guild
