#pragma once

#include <functional>

#include "app/config/goods/equip/Equip.h"
#include "app/extension/mvc/View.h"

namespace game::character {

struct HeroView;

/// One seat of a hero's equipment, with the badges of what can be done there.
class EquipGridUI : public View {
public:
    /// `chosen` hears taps on one's own seat, once equipment can be improved.
    EquipGridUI(Seat pos, std::function<void()> chosen);
    void updateUI(const HeroView& hero);

private:
    void showFrame(int quality);
    void showBadges(const HeroView& hero);

    Seat pos_;
};

}  // namespace game::character
