#pragma once

#include "app/manager/SubController.h"
#include "app/module/arena/pvp/Options.h"

namespace game::pvp {

/// The arena's square, from which the player reaches ladder, cup, competition and influence war.
class PvpUIController : public SubController {
public:
    PvpUIController() : SubController({.title = "View/Common/txt/common_txt_pvp1.png"}) {}

    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;

    /// Without a function of its own an entry says itself whether it is unlocked.
    void bindEntry(std::string_view name, int64_t functionId, std::function<void()> open,
                   bool (*isUnlocked)() = nullptr);
    void checkOpen(const PvpOptions& wanted);
    void openLadderUI();
    void openCupUI(const PvpOptions& wanted);
    void openInf();
    void updatePoint();
};

}  // namespace game::pvp
