/*
 * Tests a battle record against the config tables and against itself, and throws a BadRecord at
 * the first fault. The units come first: checkPreview makes sure that each guid is unique and fits
 * a slot, because the later tests look guids up in that list. Frames are then walked action by
 * action, and std::visit hands each action that belongs to a unit to the overload of ActionCheck
 * for its kind. Nothing is mended on the way: a record passes as it is or is refused whole.
 */
#include "app/combat/record/RecordCheck.h"

#include <algorithm>
#include <cmath>

#include "app/combat/record/Wire.h"
#include "app/config/TimeSpans.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Monster.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

namespace {

constexpr int BUTTONS = 3;
constexpr int LONGEST_ROUND = DAY;

// The number goes behind the text, so a skill 42 without a row reads "unknown skill 42".
void require(bool holds, const char* what, int64_t number) {
    if (!holds) throw BadRecord(what + (" " + std::to_string(number)));
}

void requireWithin(int number, int least, int greatest, const char* what) {
    require(number >= least && number <= greatest, what, number);
}

/// Also keeps the numbers within what can be turned into a whole number.
void requireNumbers(std::initializer_list<double> numbers, int guid) {
    // A NaN compares false with everything, so it is refused here along with the infinities.
    for (const double number : numbers)
        require(std::abs(number) < 1e15, "impossible number for unit", guid);
}

void requirePlace(std::initializer_list<double> coordinates, int guid) {
    for (const double coordinate : coordinates)
        require(std::abs(coordinate) < 1e6, "impossible place for unit", guid);
}

void requireSkill(const Tables& tables, int64_t id) {
    require(tables.find<SkillRow>(id), "unknown skill", id);
}

bool hasGroup(std::span<const Preview> preview, int group) {
    return std::ranges::any_of(preview, [&](auto& unit) { return groupOf(unit.guid) == group; });
}

// A monster needs two rows: its own, and that of the character which its C_ID names.
bool hasBody(const Tables& tables, const Preview& unit) {
    if (isCharacter(unit.type)) return tables.find<CharacterRow>(unit.id);
    const MonsterRow* monster = tables.find<MonsterRow>(unit.id);
    return monster && tables.find<CharacterRow>(monster->C_ID);
}

void checkUnit(const Tables& tables, const Preview& unit) {
    requireWithin(int(unit.type), int(UnitType::LEADER), int(UnitType::CAT_RUN),
                  "unknown unit type");
    // The slots of a CAT_RUN unit may go up to four times as high as those of the others.
    const int lastSlot = unit.type == UnitType::CAT_RUN ? 4 * SLOTS : SLOTS;
    const int group = groupOf(unit.guid), slot = slotOf(unit.guid);
    require(group >= PLAYERS_GROUP && group <= LAST_GROUP && slot >= 1 && slot <= lastSlot,
            "no place for unit", unit.guid);
    require(hasBody(tables, unit), "unknown character or monster", unit.id);

    requireNumbers({unit.max_hp, unit.comming_hp, unit.left_hp, unit.hit_value, unit.att_sp,
                    unit.mv_sp, unit.init_sp},
                   unit.guid);
    requirePlace({unit.att_range}, unit.guid);
    // requireNumbers lets negative numbers through, so these three get a lower bound of their own.
    require(unit.max_hp > 0 && unit.att_sp >= 0 && unit.mv_sp >= 0, "impossible number for unit",
            unit.guid);

    if (unit.combo) requireSkill(tables, unit.combo);
    for (const int64_t skill : unit.skill_list) requireSkill(tables, skill);
    for (const Preview::Skill& skill : unit.skill_list_new) {
        requireSkill(tables, skill.skill_id);
        requireNumbers({skill.cd_init, skill.cd_total}, unit.guid);
    }
}

/// Checks each kind of action of one unit.
struct ActionCheck {
    const Tables& tables;
    std::span<const Preview> preview;
    // Whose action it is; used only to name the unit in errors, also for the entries of a combo,
    // which have guids of their own.
    int guid;

    void unit(int named) const {
        require(std::ranges::find(preview, named, &Preview::guid) != preview.end(), "unknown unit",
                named);
    }
    template <class Kind>
    void entries(const std::vector<act::Combo::Entry<Kind>>& list) const {
        for (const auto& entry : list) {
            unit(entry.guid);
            (*this)(entry.what);
        }
    }

    /// The others hold nothing that could be wrong: an end of what never began is passed over.
    void operator()(const auto&) const {}
    // This and the plain overloads below win over the generic one above. A new kind with ids or
    // numbers in it would pass untested until it gets an overload too.
    void operator()(const act::Target& target) const { unit(target.target); }
    void operator()(const act::Sing& sing) const { requireNumbers({sing.time}, guid); }
    void operator()(const act::SpUpdate& sp) const { requireNumbers({sp.cur}, guid); }
    void operator()(const act::Sync& sync) const { requirePlace({sync.x}, guid); }
    void operator()(const act::Flip& flip) const {
        const bool known = flip.flip == Facing::LEFT || flip.flip == Facing::RIGHT;
        require(known, "unknown facing", signOf(flip.flip));
    }
    void operator()(const act::Flash& flash) const {
        if (flash.flip) (*this)(act::Flip{*flash.flip});
        requirePlace({flash.x, flash.y}, guid);
    }
    void operator()(const act::Skill& skill) const {
        requireSkill(tables, skill.skill_id);
        requireWithin(skill.skill_idx, 0, BUTTONS, "unknown skill button");
        for (const int tag : skill.tags) unit(tag);
        if (skill.point) requirePlace({skill.point->x, skill.point->y}, guid);
    }
    void operator()(const act::Hit& hit) const {
        if (hit.skill_id) requireSkill(tables, hit.skill_id);
        unit(hit.hitter_guid);
        // A critical combo that used up 3 marks has 10 + 3 = 13, so the range must reach beyond
        // CRITICAL.
        requireWithin(hit.hit_type, HitType::NO_DAMAGE, 99, "unknown kind of hit");
        requireWithin(hit.shield, 0, 3, "unknown kind of shield");
        requireNumbers({hit.value, hit.cur_hp, hit.relive.value_or(0)}, guid);
    }
    void operator()(const act::Fly& fly) const {
        requireSkill(tables, fly.skill_id);
        unit(fly.tag);
    }
    void operator()(const act::Zone& zone) const {
        requireSkill(tables, zone.skill_id);
        requirePlace({zone.x, zone.y}, guid);
    }
    void operator()(const act::AddBuff& buff) const {
        require(tables.find<BuffRow>(buff.buff_id), "unknown buff", buff.buff_id);
    }
    void operator()(const act::Combo& combo) const {
        requireSkill(tables, combo.combo_skill_id);
        requireWithin(combo.combo_num, 0, 6, "impossible chain of combos");
        entries(combo.hit_list);
        entries(combo.buff_list);
        entries(combo.remove_buff);
    }
};

}  // namespace

// Parsing checks nothing, so the record mustn't be used before checkRecord has let it through.
BattleRecord receiveRecord(const Tables& tables, const pb::BattleRecord& rcd) {
    BattleRecord record = parsePvpRCD(rcd);
    checkRecord(tables, record);
    return record;
}

void checkRecord(const Tables& tables, const BattleRecord& record) {
    checkPreview(tables, record.preview);
    // The range leaves out NONE, so a record whose winner is still open is refused.
    requireWithin(int(record.result.winner), int(Winner::SIDE_1), int(Winner::TIME_OUT),
                  "unknown winner");
    requireNumbers({record.result.hit[0], record.result.hit[1]}, 0);
    // Round 1 needs units of group 2, round 2 units of group 3. A round without frames needs none,
    // but it still counts, so that the later ones keep their numbers.
    for (int round = 1; const Round& fought : record.rcd) {
        require(fought.frame_list.empty() || hasGroup(record.preview, round + 1),
                "no enemies in round", round);
        for (const Frame& frame : fought.frame_list) checkFrame(tables, record.preview, frame);
        ++round;
    }
}

void checkPreview(const Tables& tables, std::span<const Preview> preview) {
    for (const Preview& unit : preview) {
        checkUnit(tables, unit);
        // find gives the first unit with this guid. With the guids 5, 7, 5 the third unit finds
        // the first one instead of itself, and is refused.
        require(&*std::ranges::find(preview, unit.guid, &Preview::guid) == &unit, "twice the unit",
                unit.guid);
    }
    const auto players =
        std::ranges::count(preview, PLAYERS_GROUP, [](auto& unit) { return groupOf(unit.guid); });
    require(players > 0, "nobody on side", 1);
    // Side 2 is every unit outside the players' group, so it is empty when all units were counted
    // as players. An empty preview has already failed on side 1.
    require(players < std::ssize(preview), "nobody on side", 2);
}

void checkFrame(const Tables& tables, std::span<const Preview> preview, const Frame& frame) {
    for (const Action& action : frame.action_list) {
        require(action.guid >= -LONGEST_ROUND, "impossible time", action.guid);
        // A guid of 0 or below names no unit, so beyond the limit on the time there is nothing to
        // look up.
        if (action.guid <= 0) continue;
        const ActionCheck check{tables, preview, action.guid};
        check.unit(action.guid);
        std::visit(check, action.kind);
    }
}

}  // namespace game::combat
