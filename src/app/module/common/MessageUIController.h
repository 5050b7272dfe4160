#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// A message with one button; see GameManager::showMsg.
class MessageUIController : public Controller {
protected:
    void viewDidLoad() override;
    void init() override;

    /// Runs the callback and closes, unless the box already shows something new by then.
    void answer(bool confirmed);

private:
    int messages_ = 0;
};

}  // namespace game::common
