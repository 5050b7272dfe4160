#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::hall {

/// The player's achievement level, and what it adds to all heroes.
class AchiLvlPop : public PopupBaseView {
    void init() override;
};

}  // namespace game::hall
