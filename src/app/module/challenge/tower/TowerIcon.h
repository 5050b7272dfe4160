#pragma once

#include "app/extension/mvc/View.h"
#include "app/model/challenge/TowerData.h"

namespace game::tower {

/// A fighter's head with the life that he has left.
class TowerIcon : public View {
public:
    TowerIcon() : View("View/Tower/TowerIcon.csb") {}
    void setData(const TowerFighter& fighter, bool monster);
};

/// A row of such icons in a holder.
class FighterRow {
public:
    /// Leaves the icons as they are when they show the same already.
    void show(engine::Node& holder, const std::vector<TowerFighter>& fighters, bool monsters);

private:
    std::vector<TowerFighter> shown_;
};

}  // namespace game::tower
