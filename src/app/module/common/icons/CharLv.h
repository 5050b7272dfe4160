#pragma once

#include "engine/text/Label.h"

namespace game::common {

/// The small level in the corner of a head.
class CharLv : public engine::Node {
public:
    CharLv();

    /// Counted on through rebirths: 135 shows as "Reborn Lv.35".
    void update(int level);

private:
    std::shared_ptr<engine::Label> label_;
};

}  // namespace game::common
