#pragma once

#include "app/manager/SubController.h"

namespace game::marriage {

/// The daily blessings of a couple, and what they have added to both leaders so far.
class ZhufuController : public SubController {
public:
    ZhufuController() : SubController({.title = "View/Common/txt/common_txt_navi_blessing.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { redraw(); }

    void redraw();
    /// Redraws with hearts, and the totals flash.
    void celebrate();
    void bless();
};

}  // namespace game::marriage
