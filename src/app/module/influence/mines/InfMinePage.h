#pragma once

#include <span>

#include "app/config/campaign/Stage.h"
#include "app/extension/mvc/View.h"

namespace game::influence {

/// Five stages of the player's own mine; the next one can be fought.
class InfMinePage : public View {
public:
    static constexpr size_t STAGES = 5;

    InfMinePage(std::span<const Stage_InfluenceRow* const> stages, int64_t next);
};

}  // namespace game::influence
