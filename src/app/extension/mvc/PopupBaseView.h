#pragma once

#include "app/extension/mvc/Controller.h"

namespace game {

/// A pop-up: it grows out of a darkened screen, and its control "closeButton" closes it.
class PopupBaseView : public Controller {
protected:
    virtual void closeSelf() { popSelf(false); }
    /// A tap beside everything that takes taps closes the pop-up as well, or does what is given.
    void setBlankCloseCtrl(std::function<void()> tapped = {});  ///< unused

    void adjust(ScreenOptions& options) override;
    std::shared_ptr<View> makeView() override;
};

}  // namespace game
