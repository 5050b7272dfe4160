#pragma once

#include <vector>

#include "app/extension/mvc/PopupBaseView.h"

namespace engine {
class PageView;
}

namespace game::activity {

/// The featured activities, a large banner on each page.
class ActivityTopPop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
    void closeSelf() override { popSelf(); }

    void addDots(int count);
    void turnTo(int page);
    /// Lights its dot, and hides the arrows that lead nowhere.
    void markPage(int page);

    engine::PageView* pages_ = nullptr;
    int page_ = 0;  ///< from 0
};

}  // namespace game::activity
