#pragma once

#include "app/extension/mvc/View.h"

namespace game::heirlooms {

/// An heirloom in the list at the side.
class InheritCell : public View {
public:
    InheritCell() : View("View/Inherit/InheritCell.csb") {}
    void setData(int64_t slot, bool active, bool selected);
};

}  // namespace game::heirlooms
