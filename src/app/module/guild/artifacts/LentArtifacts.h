#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/RoleData.h"
#include "app/module/common/lists/CellList.h"

namespace pb {
class GroupArtifactEquipResp;
}

namespace game::guild {

/// The artifacts that the guild has lent to the player, and who wears each.
class ArtifactListUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onExit() override;

    void redraw();
    void fill(View& cell, const GuildArtifact& artifact);
    void chooseWearer(const GuildArtifact& artifact);
    /// LEADER, a pet, or 0 for nobody.
    void equip(int64_t guid, int64_t wearer);
    void onEquipped(const pb::GroupArtifactEquipResp& resp);
    void toggleLook(int64_t guid);

    common::CellList<GuildArtifact>* list_ = nullptr;
};

/// Tells the player of a new loan.
class ArtifactReceiveUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    /// Tells the server that the player has seen it. Calls back also after a refusal.
    void check(std::function<void()> answered);
};

}  // namespace game::guild
