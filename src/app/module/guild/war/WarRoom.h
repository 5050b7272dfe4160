#pragma once

#include "app/manager/SubController.h"

namespace game::guild {

/// The war room: the ways to defend and to attack, and the guild's hours.
class PvpUIController : public SubController {
public:
    PvpUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    void refresh();
    void defend();
    void attack();
};

}  // namespace game::guild
