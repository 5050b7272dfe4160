#pragma once

#include "app/extension/mvc/View.h"
#include "app/model/arena/PvpData.h"

namespace game::pvp {

/// The card of somebody on the ladder; its button is "btn_fight".
class PvpLadderCell : public View {
public:
    PvpLadderCell() : View("View/PvpUI/PvpLadderElement.csb") {}

    void setData(const PvpData::Target& target);
};

}  // namespace game::pvp
