#pragma once

#include <optional>

#include "app/components/figures/BattleEffectFactory.h"
#include "app/config/Facing.h"
#include "app/config/battle/Buff.h"

namespace game::battle {

class BattleBaseRole;

/// What a buff shows on its carrier. It switches the carrier's control state on when it comes, and
/// off when it goes as the last of its type.
class BattleBuff : public engine::Node {
public:
    BattleBuff(const BuffRow& data, BattleBaseRole& owner, bool visible);
    void start();

    const BuffRow& data() const { return data_; }
    /// A start effect that came while it was hidden plays when it is shown.
    void switchVisible(bool visible);
    std::optional<engine::Color> checkBuffColor() const {
        return visible() ? color_ : std::nullopt;
    }
    /// It goes in the next frame.
    void dispose();

    const char* kind() const override { return "buff"; }
    std::string describe() const override { return std::to_string(data_.Buff_ID); }

private:
    void show(const BuffRow& source);
    void switchState(bool on);

    const BuffRow& data_;
    BattleBaseRole& owner_;
    Facing flip_;
    std::optional<engine::Color> color_;
    std::optional<EffectSpec> effectDelay_;
};

}  // namespace game::battle
