/*
 * Draws one rung of the ladder from a level number, the level table and the player's hunt record.
 * The layout holds two mirrored halves, and a call to show picks one and fills only that.
 */
#include "app/module/challenge/hunting/HuntingCell.h"

#include "app/Registry.h"
#include "app/config/challenge/HuntingRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/HuntingData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "engine/text/Label.h"

namespace game::hunting {

using namespace engine;

void HuntingCell::show(int level, std::function<void()> onClick) {
    constexpr double NAME_ROOM = 180;
    const HuntingData& hunt = ixo.user->hunt;
    const Stage_LeyuanRow* row = huntingLevel(*ixo.data, level);
    const bool onTheLeft = level % 2 == 1;
    get("left").setVisible(row && onTheLeft);
    get("right").setVisible(row && !onTheLeft);
    // Both halves are hidden by now, so a level without a row leaves an empty cell.
    if (!row) return;

    const Node& half = get(onTheLeft ? "left" : "right");
    half.get("line").setVisible(level > 1);
    half.get("pass").setVisible(hunt.stageIsPassed(level));
    half.get<Label>("number").setText(ixo.text("hunting.level", level));
    common::write(half, "name", ixo.string(row->Stage_Name), NAME_ROOM);

    common::CharIcon& icon = common::charIconIn(
        half.get("icon"),
        {.data = iconOf(row->Boss_Image.character), .hideBg = true, .showJob = false});
    // With 3 as the current level, 4 is gray, 3 is selected, and 1 and 2 are neither.
    icon.setGray(level > hunt.getCurLevel());
    icon.select(level == hunt.getCurLevel());
    icon.onClick(std::move(onClick));
}

}  // namespace game::hunting
