#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game {
struct CharacterRow;
}

namespace game::character {

/// What one star brings: growth per level, words of its own, and a change to a skill.
class StarDesPop : public PopupBaseView {
    void init() override;
    void showNatures(const CharacterRow& character, int star);
    void showSkill(int64_t character, int star);
};

/// One kind of awakening, and what its levels give together.
class AwakePop : public PopupBaseView {
    void init() override;
};

}  // namespace game::character
