#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::influence {

/// Three sizes of donation; a tap gives one.
class InfDonateController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void select(int kind);
    void donate(int kind);
};

}  // namespace game::influence
