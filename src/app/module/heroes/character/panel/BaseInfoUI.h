#pragma once

#include <cstdint>

#include "app/extension/mvc/View.h"
#include "engine/text/Label.h"

namespace game {
struct CharacterRecord;
}

/// Lines that say who one of the player's heroes is. A `rid` is a pet, or LEADER.
namespace game::character {

/// Job badge, level and name on one line, which begins at the position.
class BaseInfoUI : public engine::Node {
public:
    BaseInfoUI();

    void updateUI(int64_t rid);
    /// To the end of the name.
    double getLength() const;
};

/// The strip above the skills and the talents: name line, stars and power.
class FosterBaseUI : public View {
public:
    FosterBaseUI();

    void updateUI(int64_t rid);
};

/// The colour of a quality, with a black outline.
void setQualityColor(engine::Label& label, int quality);
/// "Mabel+2", in the colour of the quality.
void showQualityName(engine::Label& label, const CharacterRecord& hero);

}  // namespace game::character
