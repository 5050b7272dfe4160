#pragma once

#include <functional>

#include "app/module/goods/smelt/tabs/SmeltTab.h"

namespace game::common {
class ItemIcon;
}

namespace game::smelt {

/// Makes a piece of equipment from its materials.
class Forge : public SmeltTab {
public:
    /// The callback hears of each tap on the icon.
    explicit Forge(std::function<void()> iconTapped);

    /// A row of Equip, or 0 for none.
    void choose(int64_t equip);
    common::ItemIcon& icon() const { return *icon_; }

private:
    void refresh();
    void forge();

    common::ItemIcon* icon_;
    int64_t id_ = 0;
};

}  // namespace game::smelt
