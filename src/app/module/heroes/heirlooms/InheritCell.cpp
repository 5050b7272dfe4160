/*
 * Sets an heirloom's cell to its state: slot 3 shows icon_3.png, grey and locked while inactive. A
 * selected but inactive cell gets the cover without the ring.
 */
#include "app/module/heroes/heirlooms/InheritCell.h"

#include "app/module/common/icons/BaseIcon.h"
#include "engine/draw/Sprite.h"

namespace game::heirlooms {

void InheritCell::setData(int64_t slot, bool active, bool selected) {
    auto& icon = get<engine::Sprite>("icon");
    icon.setPicture("View/Inherit/icon_" + std::to_string(slot) + ".png");
    common::setGrayed(icon, !active);
    get("lock").setVisible(!active);
    get("cover").setVisible(selected);
    get("ring").setVisible(selected && active);
}

}  // namespace game::heirlooms
