/*
 * Finds the first monster in a stage's first list, grows it by the stage's `Att_Aid`, and gives
 * its id and full life without the fraction; a missing stage or empty list gives zeros.
 */
#include "app/combat/attributes/StageBoss.h"

#include "app/combat/attributes/MonsterAttrib.h"
#include "app/config/campaign/Stage.h"
#include "app/config/heroes/Attribute.h"

namespace game::combat {

StageBoss bossOf(const Tables& tables, int64_t stage) {
    const StageRow* row = tables.find<StageRow>(stage);
    if (!row || row->Monster_List.empty() || row->Monster_List[0].empty()) return {};
    const int64_t monster = row->Monster_List[0][0];
    const MonsterAttrib grown = get_monster_attrib(tables, monster, row->Att_Aid);
    return {monster, int64_t(grown.attrib_list[Attrib::MAXHP])};
}

}  // namespace game::combat
