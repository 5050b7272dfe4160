#pragma once

#include <optional>
#include <string>

#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/model/challenge/BossFight.h"
#include "app/module/common/lists/CellList.h"

namespace game::challenge {

/// What the screens of the world boss and of a wedding's boss have in common, in the layout
/// "View/Pve/WorldBossUI": the boss with its life, the ranking that folds away, the fight button.
class BossScreen : public SubController {
public:
    /// With the picture of its title.
    explicit BossScreen(std::string title);
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    /// The fight button was tapped, grey or not.
    virtual void fight() = 0;

    /// The text tells the reward for the last blow.
    void showBoss(const WorldBoss& boss, TextName killText);
    void showStanding(const DamageRanking& ranking, int64_t ownDamage);
    /// The bar takes so many seconds to that life, or to a percentage if one is given.
    void showLife(const BossAttr& life, double seconds, std::optional<double> percent = {});

private:
    void expand(bool expanded);

    bool expanded_ = false;
    common::CellList<DamageRanking::Entry>* ranking_ = nullptr;
};

}  // namespace game::challenge
