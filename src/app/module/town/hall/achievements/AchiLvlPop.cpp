/*
 * Shows the player's achievement level in digits and lists the attributes from that level's table
 * row in two columns.
 */
#include "app/module/town/hall/achievements/AchiLvlPop.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Ach_Project.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/AchievementListData.h"
#include "app/module/common/goods/AttributeLines.h"
#include "engine/text/DigitStrip.h"

namespace game::hall {

void AchiLvlPop::init() {
    const int level = ixo.user->achi.level;
    view().get<engine::DigitStrip>("n_level").setText(std::to_string(level));

    const Ach_ProjectRow* found = ixo.data->find<Ach_ProjectRow>(level);
    // A level without a row falls back to a default row, so the lines are still listed.
    const Ach_ProjectRow row = found ? *found : Ach_ProjectRow();
    std::vector<common::AttributeLine> lines{{ixo.text("hall.hp"), std::to_string(row.HP)}};
    // The caption's number comes from the lines already added. The HP line is there first, so Patk
    // gets goods.attribute_2 and Dodge goods.attribute_8; reordering the values would mismatch
    // them.
    for (const int value : {row.Patk, row.Matk, row.Pdef, row.Mdef, row.Hit, row.Crit, row.Dodge})
        lines.push_back({ixo.text("goods.attribute_" + std::to_string(lines.size() + 1)),
                         std::to_string(value)});
    common::showAttributes(view().get("n_attri"), lines, {.columns = 2, .lineHeight = 38});
}

}  // namespace game::hall
