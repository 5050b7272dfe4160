#pragma once

#include "app/extension/mvc/View.h"

namespace game::common {

/// What all loading screens show: a picture of the isles, a bar on which somebody runs along, and
/// hints, one after the other.
class LoadingCover {
public:
    /// In a view of LoadingUI; picture 0 stands for any.
    LoadingCover(View& view, int picture);

    void setPercent(double percent);

private:
    void showHint();

    View& view_;
};

}  // namespace game::common
