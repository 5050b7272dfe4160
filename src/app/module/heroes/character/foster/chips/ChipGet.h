#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/goods/ItemSources.h"
#include "app/module/common/lists/CellList.h"

namespace game {
struct CharacterRow;
}

namespace game::character {

/// Where the chips of a character come from, each place with the way there.
class ChipSources : public PopupBaseView {
protected:
    void viewDidLoad() override;
    /// Name, aptitude and sources.
    void showCharacter(const CharacterRow& character);

private:
    common::CellList<common::ItemSource>* sources_ = nullptr;
};

/// For a pet that the player hasn't yet: also who it is, and how many chips are there.
class ChipGet : public ChipSources {
    void init() override;
    void onEnter() override;
    void onExit() override;
    void showPet(bool progress);
    void showSkills(int64_t pet);
};

/// For a hero who needs more chips.
class ChipLessGet : public ChipSources {
    void init() override;
    void onExit() override;
};

}  // namespace game::character
