/*
 * Turns the record of a fight into lines of text. printActions walks through rounds, frames and
 * actions, and for each action sets up a Commentator that std::visit calls with the action's kind.
 * printUnits makes a table from the record's previews, the same list in which the Commentator
 * looks up the units that an action names. Names come from the config tables, by way of text IDs.
 */
#include "tools/fight/Commentary.h"

#include <iomanip>

#include "app/config/battle/Monster.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"
#include "app/config/text/String.h"

namespace game::combat {

namespace {

// An ID without a row gives an empty text, which skill() takes as a sign to print the number
// alone.
std::string textOf(const Tables& tables, TextId id) {
    const StringRow* row = tables.find<StringRow>(id);
    return row ? row->CONTENT : "";
}

// The guid comes first, as several units of a fight may bear the same name. The unit's ID must
// have a row in the table for its type, since the result of find is used directly.
std::string nameOf(const Tables& tables, const Preview& unit) {
    const TextId name = isCharacter(unit.type) ? tables.find<CharacterRow>(unit.id)->NAME_ID
                                               : tables.find<MonsterRow>(unit.id)->NAME_ID;
    return std::to_string(unit.guid) + " " + textOf(tables, name);
}

// Cuts off the fraction, so 12.9 is told as 12.
std::string whole(double number) { return std::to_string(int64_t(number)); }

/// Prints the actions of one moment.
struct Commentator {
    std::ostream& out;
    const Tables& tables;
    const BattleRecord& record;
    double time;
    int guid;

    // The guid must be among the record's previews; the result of the search is used without a
    // check for the end.
    std::string unit(int named) const {
        return nameOf(tables, *std::ranges::find(record.preview, named, &Preview::guid));
    }
    std::string skill(int64_t id) const {
        const std::string name = textOf(tables, tables.find<SkillRow>(id)->Skill_Name);
        return std::to_string(id) + (name.empty() ? "" : " " + name);
    }
    void say(int who, const std::string& what) const {
        out << std::fixed << std::setprecision(2) << std::setw(7) << time << "  " << unit(who)
            << " " << what << '\n';
    }

    // The order of the tests matters: a negative value is healing, a tick is told before critical
    // hits are looked at, and only a value of 0 gets as far as shields and misses. So -120 gives
    // "is healed 120". The exclamation mark goes to CRITICAL and all types declared after it, so
    // the order of that enum counts.
    static std::string effectOf(const act::Hit& hit) {
        if (hit.value < 0) return "is healed " + whole(-hit.value);
        if (hit.value > 0 && hit.hit_type == HitType::TICK) return "suffers " + whole(hit.value);
        if (hit.value > 0)
            return "takes " + whole(hit.value) + (hit.hit_type >= HitType::CRITICAL ? "!" : "");
        if (hit.shield) return "is shielded";
        return hit.hit_type == HitType::MISS ? "dodges a hit" : "takes nothing";
    }
    void sayHit(int who, const act::Hit& hit) const {
        if (hit.hit_type == HitType::NO_DAMAGE) return;
        // A revival goes before the life left, so that a unit that comes back is not told as
        // fallen.
        const std::string after = hit.relive       ? "comes back with " + whole(*hit.relive)
                                  : hit.cur_hp > 0 ? whole(hit.cur_hp) + " left"
                                                   : "falls";
        say(who, effectOf(hit) + " from " + unit(hit.hitter_guid) + ", " + after);
    }

    /// Walking, turning and SP would drown the rest.
    void operator()(const auto&) const {}
    // An overload for an exact type is preferred to the generic one above. A new kind of action
    // therefore compiles and stays silent until it gets an overload here.
    void operator()(const act::Hit& hit) const { sayHit(guid, hit); }
    void operator()(const act::Sing&) const { say(guid, "begins to cast"); }
    void operator()(const act::AddBuff& buff) const {
        say(guid, "gets buff " + std::to_string(buff.buff_id));
    }
    void operator()(const act::Skill& cast) const {
        if (cast.action != Motion::ATTACK) say(guid, "uses " + skill(cast.skill_id));
    }
    void operator()(const act::Combo& combo) const {
        // combo_num counts from 0, so the first of a chain is told as number 1.
        say(guid, "performs the combo " + skill(combo.combo_skill_id) + ", number " +
                      std::to_string(combo.combo_num + 1) + " of its chain");
        // Each hit of a combo names its own victim, while guid is the one who performs it.
        for (const auto& [who, hit] : combo.hit_list) sayHit(who, hit);
    }
};

}  // namespace

void printActions(std::ostream& out, const Tables& tables, const BattleRecord& record, double dt) {
    for (int number = 0; const Round& round : record.rcd) {
        ++number;
        // A round without frames gets no heading but still counts, so the numbers match the places
        // in the record.
        if (!round.frame_list.empty()) out << "Round " << number << '\n';
        for (double time = 0; const Frame& frame : round.frame_list) {
            // Time starts anew in each round and is raised before the actions are told: with a dt
            // of 0.05 the first frame is at 0.05.
            time += dt;
            for (const Action& action : frame.action_list)
                std::visit(Commentator{out, tables, record, time, action.guid}, action.kind);
        }
    }
}

void printUnits(std::ostream& out, const Tables& tables, const BattleRecord& record) {
    const auto row = [&](const std::string& name, const std::array<std::string, 4>& cells) {
        out << std::left << std::setw(32) << name << std::right;
        for (const std::string& cell : cells) out << std::setw(11) << cell;
        out << '\n';
    };
    // The heading goes through the same function as the units, which keeps the columns in line.
    row("", {"power", "life", "left", "dealt"});
    for (const Preview& unit : record.preview)
        row(nameOf(tables, unit), {std::to_string(unit.power), whole(unit.max_hp),
                                   whole(unit.left_hp), whole(unit.hit_value)});
}

}  // namespace game::combat
