#pragma once

#include "app/manager/SubController.h"

namespace pb {
class GroupArtifactLvupResp;
}

namespace game::guild {

/// The guild's three artifacts, which its officers forge, strengthen and lend.
class ArtifactUIController : public SubController {
public:
    ArtifactUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    engine::Node& cell(int slot) const;
    void select(int slot);
    void redraw();
    void showSlot(int slot);
    void showBottom();

    void onBtnLvUpClick();
    void levelUp(int slot);
    void onLevelUp(int slot, const pb::GroupArtifactLvupResp& resp);
    void playLevelUpEffect(int slot);
    /// For a new star, until the player taps.
    void playUpgradeEffect(int slot);
    void allot() const;

    int selected_ = 0;        ///< none before the artifacts are known
    bool animating_ = false;  ///< the slots wait for the end of an effect
};

}  // namespace game::guild
