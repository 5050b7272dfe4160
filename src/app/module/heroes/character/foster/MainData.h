#pragma once

#include <cstdint>

#include "app/extension/mvc/View.h"

namespace game::character {

/// The hero beside the quality, level, star and rebirth panels: name, figure, stars, power, level
/// and main attributes. Panels play their effects on "n_effect" and let gains rise from "n_tip".
class MainData : public View {
public:
    MainData();

    /// For one of the player's pets, or LEADER.
    void updateUI(int64_t rid);
    /// Of the experience bar.
    void setBarPercent(double percent);
    double getBarPercent() const;
    /// The bar as the record has it.
    void showExp(int64_t rid);

private:
    void showFigure(int64_t rid);
};

/// The one in a panel's node "n_maindata", made at the first call.
MainData& headerOf(View& panel);

}  // namespace game::character
