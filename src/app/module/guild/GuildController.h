#pragma once

#include "app/components/BadgeSet.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/manager/SubController.h"

namespace game::guild {

/// The guild's home: six buildings on its grounds, each the way into one of its features.
class GuildController : public SubController {
public:
    GuildController();

private:
    std::vector<std::string> preloadList() override;
    void viewDidLoad() override;
    void onEnter() override;
    void onLoginSuccess() override;
    void onBtnCloseClick() override;

    /// Null when the layout has none for this building.
    engine::Node* buttonOf(GuildBuilding building) const;
    void bindBuilding(const GuildBuildingInfo& building);
    void decorate();

    /// The guild anew, with its war and its kitchen, and the member's counts of the day.
    void fetch();
    void redraw();
    /// The pictures of the buildings.
    void refresh();
    void showNotice();
    void checkPoint(GuildBuilding building, BadgeSet badges);

    void editNotice();
    void onGuildBtnClick(const GuildBuildingInfo& building);
    void onLeave();
};

}  // namespace game::guild
