#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// A request stays without an answer: ask again, or give it up.
class RequestAlertUIController : public Controller {
    void viewDidLoad() override;
};

}  // namespace game::common
