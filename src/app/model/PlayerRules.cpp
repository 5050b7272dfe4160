/*
 * Answers questions about the player's heroes, equipment and tasks by joining the state in
 * `ixo.user` with the tables in `ixo.data`, and changes neither. The leader is the special case:
 * he is kept apart from the pets and goes by LEADER as well as by his own character id, which is
 * why several lookups pass through isLeader or getBaseData. In the equipment checks an empty
 * result means that the question doesn't arise, while a filled one tells whether the step can be
 * taken and what it asks for.
 */
#include "app/model/PlayerRules.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/TalentRules.h"
#include "app/config/town/TaskTargets.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"

namespace game {

namespace {

// Plans the way from the present level to `wanted` with the zcoin at hand. Empty when the piece
// has no row or is at its highest level. A plan that stops short is still returned, with its first
// field false.
std::optional<StrengthenCheck> strengthenTo(const EquipRecord& equip, int wanted) {
    const EquipRow* row = ixo.data->find<EquipRow>(equip.id);
    if (!row || equip.level >= getEquipMaxLv(*ixo.data, equip.id, equip.star)) return {};
    const StrengthenPlan plan = strengthenPlan(*ixo.data, row->Quality, row->Seat, equip.star,
                                               equip.level, wanted, ixo.user->role.zcoin);
    return StrengthenCheck{plan.reached >= wanted, plan.cost, plan.reached};
}

bool isHeld(const ItemCount& item) { return ixo.user->items.getItemNum(item.id) >= item.count; }

}  // namespace

bool isPlayer(std::string_view username) { return username == ixo.user->role.username; }

bool isLeader(int64_t character) { return character == LEADER || character == ixo.user->leader.id; }

// Callers have to expect null for a character that the player doesn't have, as getPow and
// getTalent do.
const CharacterRecord* getBaseData(int64_t character) {
    return isLeader(character) ? &ixo.user->leader : ixo.user->pets.list.find(character);
}

const CharacterRow* getCharacterRow(int64_t character) {
    return ixo.data->find<CharacterRow>(character == LEADER ? ixo.user->leader.id : character);
}

int64_t getChipID(int64_t character) {
    return isLeader(character) ? ITEM_CHIP_LEADER : petFragment(character);
}

std::string getRoleName(int64_t character) {
    if (character == ixo.user->leader.id) return ixo.user->role.nickname;
    const CharacterRow* row = ixo.data->find<CharacterRow>(character);
    return row ? ixo.string(row->NAME_ID, "no name") : "no name";
}

std::string characterName(int64_t character) {
    const CharacterRow* row = getCharacterRow(character);
    return row ? ixo.string(row->NAME_ID) : "";
}

std::string callingName(Job job) { return ixo.text("common.calling_" + std::to_string(int(job))); }

// Goes by the total level, not by `level` alone. A pet's need depends on its Qualifications too,
// and a character without a row gets an empty ExpRow.
ExpRow getExpCfg(const CharacterRecord& character) {
    const int level = character.totalLv();
    if (character.id == ixo.user->leader.id) return getPlayerUpExp(*ixo.data, level);
    const CharacterRow* row = ixo.data->find<CharacterRow>(character.id);
    return row ? getPetUpExp(*ixo.data, level, row->Qualifications) : ExpRow{};
}

int64_t getPow(int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    return record ? ixo.calculator->calculate(*record).power : 0;
}

const Learned* getTalent(int64_t talent, int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    return record ? record->getTalentById(talent) : nullptr;
}

TalentPupil talentPupil(const CharacterRecord& character) {
    // An evolve of 0 is raised to 1, the lowest that a pupil is given.
    TalentPupil pupil{character.id, character.level, std::max(character.evolve, 1)};
    for (const Learned& talent : character.talent_list) pupil.learned[talent.id] = talent.level;
    return pupil;
}

std::optional<StrengthenCheck> checkEquipStrengthenCondition(const EquipRecord& equip) {
    return strengthenTo(equip, equip.level + 1);
}

// The check is met only when the zcoin lasts to the highest level. At level 5 of 10 the wanted
// level is 10, where the check for a single step wants 6.
std::optional<StrengthenCheck> checkEquipStrengthenAllCondition(const EquipRecord& equip) {
    return strengthenTo(equip, getEquipMaxLv(*ixo.data, equip.id, equip.star));
}

std::optional<UpgradeCheck> checkEquipUpgradeCondition(const EquipRecord& equip) {
    // A piece can gain a star only at the highest level of its present one. The strengthening
    // checks are empty at that level, so they and this one never both answer.
    if (equip.level != getEquipMaxLv(*ixo.data, equip.id, equip.star)) return {};
    const Equip_GrowRow* next = equipGrowth(*ixo.data, equip.id, equip.star + 1);
    // A filled result with default values tells a piece without a further star from one whose
    // level isn't high enough yet.
    if (!next) return UpgradeCheck{};
    const auto& materials = next->JingMaterial;
    // `all_of` is true for an empty list, so a row without materials has to be ruled out
    // separately.
    const bool met = ixo.user->leader.level >= next->Jing_Level && !materials.empty() &&
                     std::all_of(materials.begin(), materials.end(), isHeld);
    return UpgradeCheck{met, materials, next->Jing_Level};
}

int getMaxDestinyBlessLevel(const EquipRecord& equip) {
    const auto held = [](int64_t item) { return ixo.user->items.getItemNum(item); };
    // The overload gets the tables and a way to count items, so the player's stock is looked up
    // only through `held`.
    return getMaxDestinyBlessLevel(*ixo.data, equip.id, equip.bless_level, held);
}

std::vector<WornEquip> wornEquips(const EquipSlots& worn) {
    std::vector<WornEquip> pieces;
    for (const auto& equip : worn) {
        // Empty slots are left out, so a place in the result is no slot number.
        if (!equip) continue;
        WornEquip& piece = pieces.emplace_back(WornEquip{equip->id, equip->star});
        for (const int64_t guid : equip->cards)
            if (const CardRecord* card = ixo.user->cards.getCard(guid)) {
                // A card that the player doesn't have is skipped, but one without a row stays,
                // with grade 0.
                const CardRow* row = ixo.data->find<CardRow>(card->id);
                piece.cards.push_back({card->level, row ? row->Grade : 0});
            }
    }
    return pieces;
}

TaskRecord::Detail getTaskFullData(const TaskRecord& task) {
    // A task that carries its own detail is taken as it is, without the table.
    if (task.detail) return *task.detail;
    const TaskRow* row = ixo.data->find<TaskRow>(task.id);
    if (!row) return {};
    TaskRecord::Detail detail{
        .name = ixo.string(row->NAME_ID),
        .desc = ixo.string(row->STRING),
        .limit_time = row->TIME,
        .power = row->ZHANDOULI,
        .pic = std::to_string(row->PICTURE),
        .rewards = row->REWARD,
    };
    int index = 0;
    for (const TaskTarget& target : taskTargets(*row)) detail.targets.push_back({target, ++index});
    index = 0;
    for (const TaskNote* note : taskNotes(*row)) {
        // Notes that say nothing are counted too, so each keeps its place: when only the first and
        // the third say something, the keys are 1 and 3.
        ++index;
        if (note->des || note->info || note->string || note->desc || note->type ||
            !note->stage.empty())
            detail.target_froms[index] = *note;
    }
    return detail;
}

}  // namespace game
