/*
 * Joins the fight's preview of a unit with the table rows behind its id into one flat row for the
 * battle views. The unit type picks a Character or a Monster row, a shared template copies the
 * columns, and the battle's own values are then written on top. isSelf is derived last, since it
 * reads the round and AI_Type set before it.
 */
#include "app/module/battle/fighters/UnitRow.h"

#include <stdexcept>

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"

namespace game::battle {

namespace {

template <class Row>
const Row& rowOf(int64_t id) {
    if (const Row* row = ixo.data->find<Row>(id)) return *row;
    throw std::runtime_error(std::string("no ") + Row::TABLE + std::to_string(id));
}

template <class Row>
UnitRow columnsOf(const Row& row, const CharacterRow& body) {
    UnitRow data;
    data.ID = row.ID;
    // A hero is its own body, so C_ID stays 0 and look() falls back to ID; monster 9001 with body
    // 12 gets C_ID 12.
    if (body.ID != row.ID) data.C_ID = body.ID;
    data.AI_Type = row.AI_Type;
    data.Att_Type = row.Att_Type;
    data.Zoom = row.Zoom;
    data.Combo_Zoom = row.Combo_Zoom;
    data.Bounding_Box = {body.Bounding_Box[0], body.Bounding_Box[1]};
    data.Ti_Type = row.Ti_Type;
    data.Move_SP = row.Move_SP;
    data.Star_Level = row.Star_Level;
    data.Combo_Skill = row.Combo_Skill.id;
    return data;
}

UnitRow columnsOf(const combat::Preview& unit) {
    if (combat::isCharacter(unit.type)) {
        const auto& character = rowOf<CharacterRow>(unit.id);
        return columnsOf(character, character);
    }
    // A monster needs two rows, its own and its body's, and either one missing throws.
    const auto& monster = rowOf<MonsterRow>(unit.id);
    return columnsOf(monster, rowOf<CharacterRow>(monster.C_ID));
}

}  // namespace

UnitRow unitRowOf(const combat::Preview& unit) {
    UnitRow data = columnsOf(unit);
    data.guid = unit.guid;
    data.stance = combat::slotOf(unit.guid);
    data.round = combat::groupOf(unit.guid);
    data.r_type = unit.type;
    // A max_hp of 0 becomes 1, so no view sees a unit whose greatest life is zero.
    data.HP = std::max(unit.max_hp, 1.0);
    data.comming_hp = unit.comming_hp;
    // Scaled down by 1000: 2000 becomes 2 seconds.
    data.Att_SP = unit.att_sp / 1000;
    data.Skill_List = unit.skill_list;
    data.equip_list = unit.equip_list;
    data.isSelf = data.round == combat::PLAYERS_GROUP && data.AI_Type == AiType::LEADER;
    return data;
}

}  // namespace game::battle
