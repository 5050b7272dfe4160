#pragma once

#include "app/extension/mvc/View.h"

namespace game {
struct Stage_CatlabRow;
}

namespace game::eden {

/// One stage of the cat lab, with the pet that it is about.
class EdenLibFightCell : public View {
public:
    EdenLibFightCell() : View("View/EdenUI/EdenLibFightCell.csb") {}

    /// Null empties it.
    void setData(const Stage_CatlabRow* stage);
    const Stage_CatlabRow* stage() const { return stage_; }
    /// The player owns the pet.
    bool getHas() const;
    void setSelect(bool selected) { get("i_select").setVisible(selected); }

private:
    int64_t pet() const;
    void showPet();

    const Stage_CatlabRow* stage_ = nullptr;
};

}  // namespace game::eden
