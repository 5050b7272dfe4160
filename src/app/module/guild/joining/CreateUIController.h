#pragma once

#include "app/manager/SubController.h"

namespace game::guild {

/// Founding a guild, with a name and a badge.
class CreateUIController : public SubController {
public:
    CreateUIController();

private:
    void viewDidLoad() override;
    void init() override;

    void onSelectBadage(int badge);
    void createGuild();

    int selectIcon_ = 0;
};

/// The choice of a badge.
class BadgeSelectUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::guild
