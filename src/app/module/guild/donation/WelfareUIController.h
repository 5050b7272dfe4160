#pragma once

#include "app/manager/SubController.h"

namespace game::guild {

/// The guild's kitchen, where each member gets a share once the day's defence is over.
class WelfareUIController : public SubController {
public:
    WelfareUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    void fetch();
    void redraw();
    void showFigure(const std::string& side, int level, int members, bool reduced);
    void claim();
};

}  // namespace game::guild
