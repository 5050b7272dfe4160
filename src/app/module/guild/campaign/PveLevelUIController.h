#pragma once

#include "app/config/campaign/Stage.h"
#include "app/extension/mvc/Controller.h"

namespace game::guild {

/// One stage of the guild's campaign: what it brings, how far it is worn down, and the way in.
class PveLevelUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void showStage();
    void refresh();
    void showFighter();
    void tick();
    void onBtnBattleClick();
    void onBtnResetClick();
    void buyFights();

    const Stage_ghRow* stage_ = nullptr;  ///< null for an unknown id
};

}  // namespace game::guild
