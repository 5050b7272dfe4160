#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::town {

/// Redeems gift codes, one after the other.
class CDKeyDialogController : public Controller {
private:
    void viewDidLoad() override;
    void exchange();
};

}  // namespace game::town
