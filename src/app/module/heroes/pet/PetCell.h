#pragma once

#include "app/extension/mvc/View.h"

namespace game {
struct CharacterRow;
}

namespace game::pet {

/// One pet in the list: its power, or how many of its chips are there.
class PetCell : public View {
public:
    enum class State { OWNED, COMPOSABLE, MISSING };

    PetCell() : View("View/PetUI/PetCell.csb") {}
    void setData(int64_t rid);
    int64_t rid() const { return rid_; }
    State state() const { return state_; }

private:
    void showChips(const CharacterRow& row);

    int64_t rid_ = 0;
    State state_ = State::MISSING;
};

}  // namespace game::pet
