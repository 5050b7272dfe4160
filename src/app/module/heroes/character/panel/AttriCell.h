#pragma once

#include "app/extension/mvc/View.h"

namespace game::character {

struct HeroView;

/// A hero's aptitude and five chief attributes. A tap on one's own opens all the others.
class AttriCell : public View {
public:
    AttriCell();
    void updateUI(const HeroView& hero);
    /// As of the last update.
    int64_t getPow() const { return power_; }

private:
    int64_t power_ = 0;
};

}  // namespace game::character
