#pragma once

#include <memory>

#include "app/extension/mvc/View.h"

namespace game::common {
class GAFSprite;
}

namespace game::town {

class MenuUIController;

/// The parcel of stamina that drifts over the town by day, for whoever taps it.
class PowerGiftUI : public View {
public:
    /// What it gives flies into that menu.
    explicit PowerGiftUI(std::weak_ptr<MenuUIController> menu);

    /// Shows it, if one is due.
    void checkShow();
    /// The town is left.
    void clearGift();

private:
    void showGift();
    void hideGift();
    void drift(double seconds);
    void claim();
    void claimed(int64_t stamina);
    void setActive(bool active);

    std::weak_ptr<MenuUIController> menu_;
    std::shared_ptr<common::GAFSprite> gift_;
    engine::Vec2 velocity_{60, -60};  ///< points a second
    engine::TimerId drifting_;
};

}  // namespace game::town
