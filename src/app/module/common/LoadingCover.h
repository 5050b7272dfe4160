#pragma once

#include "app/extension/mvc/View.h"

namespace game::common {

/// What all loading screens show: a picture of the isles, a bar on which somebody runs along, and
/// hints, one after the other.
class LoadingCover {
public:
    /// In a view of LoadingUI. The runner's way is so long; picture 0 stands for any.
    LoadingCover(View& view, double way, int picture = 0);

    void setPercent(double percent);

private:
    void showHint();

    View& view_;
    double way_;
};

}  // namespace game::common
