#pragma once

#include "app/config/campaign/Fortress_Yiji.h"
#include "app/extension/mvc/View.h"

namespace game::campaign {

/// A ruin in its area, with the stars won there. A tap leads in, or shows what that takes.
class RuinMarker : public View {
public:
    explicit RuinMarker(const Fortress_YijiRow& ruin);

    /// From the player's record as it is now.
    void refresh();
    engine::Node& button() const { return get("btn"); }

private:
    void enter();

    const Fortress_YijiRow& ruin_;
};

}  // namespace game::campaign
