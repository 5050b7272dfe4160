#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::summon {

/// The white flash in which something new appears; see `showWhiteMask`.
class SummonMask : public Controller {
    void init() override;
};

}  // namespace game::summon
