#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::competition {

/// Founds a team, for a name and diamonds.
class CreateCompetitionPop : public PopupBaseView {
private:
    void viewDidLoad() override;
    void init() override;
    void create();
};

}  // namespace game::competition
