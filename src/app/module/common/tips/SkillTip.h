#pragma once

#include "app/module/common/tips/BaseTip.h"

namespace game {
struct SkillRow;
}

namespace game::common {

/// What a skill does at its level in the hands of the character `rid`, and what stars will add.
class SkillTip : public BaseTip {
public:
    explicit SkillTip(TipContent content);

private:
    void sync(const IconData& data) override;
    void showUnlock(int opensAt, bool learned);
    void showStarEffects(const SkillRow* skill, int stars);
};

/// A skill's description with its values at a level, for `ex::text`.
std::string skillDescription(int64_t skill, int64_t character, int level, engine::Color color,
                             double size = 20);

}  // namespace game::common
