#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::marriage {

/// An invitation to the wedding of others; a yes leads into their church.
class InvitationController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void answer(bool yes);
};

}  // namespace game::marriage
