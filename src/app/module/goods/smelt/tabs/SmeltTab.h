#pragma once

#include "app/extension/mvc/View.h"

namespace game::smelt {

/// One tab of the smelter.
class SmeltTab : public View {
public:
    using View::View;

    /// It comes to the front, also when the smelter opens on it.
    virtual void onActive() {}
};

}  // namespace game::smelt
