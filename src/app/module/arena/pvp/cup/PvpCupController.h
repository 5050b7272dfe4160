#pragma once

#include "app/manager/SubController.h"
#include "app/module/arena/pvp/cup/CupPage.h"
#include "app/module/common/controls/TabBar.h"

namespace game {
struct CupReplay;
}

namespace game::pvp {

class PvpCupFinalLayer;

/// The daily cup: signing up, the player's own fights with their rewards, and the finals. The hour
/// decides what each tab offers when it is first shown.
class PvpCupController : public SubController {
public:
    PvpCupController()
        : SubController({.title = "View/Common/txt/common_txt_pvp_cup.png",
                         .show_help = true,
                         .clean = true}) {}

    GuideButton getGuideButton(std::string_view /*name*/) override { return {}; }

private:
    enum Tab { NONE, FIGHTS, FINALS };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override { init(); }
    void onBtnHelpClick() override;

    /// Calls back unless the screen was closed or opened anew meanwhile.
    void askPage(CupPart part, std::function<void(const CupPage&)> got);
    void showTab(Tab tab);
    void showFights(const CupPage& page, bool lastCup);
    void showFinals(const CupPage& page);
    void showControls();
    void showTitle(const std::string& name);
    void dropLayers();

    void signUp();
    bool rewardsWait() const;
    void claimAll();
    void watch(const CupReplay& wanted);

    common::TabBar* tabs_ = nullptr;
    Tab tab_ = NONE;
    bool registered_ = false;
    int opening_ = 0;
    std::shared_ptr<View> fightLayer_;
    std::shared_ptr<PvpCupFinalLayer> finalLayer_;
};

}  // namespace game::pvp
