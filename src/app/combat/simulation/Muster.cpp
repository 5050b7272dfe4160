/*
 * Fills a simulation with its units before the fight: heroes from a team or with ready attributes,
 * the stage's waves, units from events, helpers, and the friends of a cat run. Each unit gets its
 * guid from group and slot, is enlisted in the fight and gets a preview. Wounds from earlier
 * fights, tower buffs and the stage's adjustments are applied before that preview is made. The
 * order of calls matters: helpers look for places among the heroes, and a cat run needs its wave,
 * so both come after those units.
 */
#include "app/combat/simulation/Muster.h"

#include <algorithm>
#include <set>

#include "app/combat/Rows.h"
#include "app/combat/attributes/MonsterAttrib.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/combat/units/HeroUnit.h"
#include "app/combat/units/MonsterUnit.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

namespace {

/// The place in `Att_Aid` of the power that the monsters shall have together.
constexpr size_t POWER_TARGET = 8;

int guidInSlot(int group, int slot) {
    // Slots count from 1 to SLOTS. Anything else would give a guid that belongs to another place,
    // so it throws.
    if (slot < 1 || slot > SLOTS) throw CombatError("slot " + std::to_string(slot) + " not find");
    return guidOf(group, slot);
}

/// An attribute in the measure in which it is set: speed and critical force read otherwise.
double settable(const Unit& unit, int id) {
    return id == Attrib::ATTSPEED || id == Attrib::CRIFORCE ? unit.stored(id) : unit.get_attrib(id);
}

double changed(const Unit& unit, const Adjustment::Change& change) {
    const double old = unit.stored(change.attribute);
    switch (change.type) {
        case Adjustment::Kind::ADD:
            return old + change.value;
        case Adjustment::Kind::PERCENT:
            // The result replaces the old value and isn't added to it: 150 percent of 200 sets
            // 300, and 80 percent sets 160.
            return settable(unit, change.attribute) * change.value / 100;
        case Adjustment::Kind::SUBTRACT:
            return old - change.value;
        case Adjustment::Kind::SET:
            return change.value;
    }
    return old;
}

void set_ext_info(Unit& unit, const StageOptions& options) {
    const int side = unit.isOnSide1() ? Adjustment::SIDE_1 : Adjustment::ENEMIES;
    // From the general to the particular: a unit's own entry comes last, so its SET wins over one
    // for its side, while an ADD builds on what the earlier entries left.
    for (const int key : {int(Adjustment::EVERYBODY), side, unit.g_guid()}) {
        const auto found = options.adjustments.find(key);
        if (found == options.adjustments.end()) continue;
        const auto& [changes, hp, sp] = found->second;
        for (const Adjustment::Change& change : changes)
            unit.set_attrib(change.attribute, changed(unit, change));
        // HP and SP come after the attributes of the same entry. An entry without them leaves both
        // alone.
        if (hp) unit.setHP(*hp);
        if (sp) unit.setSP(*sp);
    }
}

// ---- Heroes

/// What all of the tower's buffs together do to one attribute.
struct TowerEffect {
    double addend = 0;
    // Starts at 1, so an effect without a share leaves the attribute as it is.
    double multiplier = 1;
};

std::map<int, TowerEffect> towerEffects(const Tables& tables, const std::vector<int64_t>& buffs) {
    std::map<int, TowerEffect> effects;
    for (const int64_t buff : buffs)
        for (const BuffEffect& row : rowOf<BuffRow>(tables, buff, "buff_id").Value_Eff) {
            effects[row.kind].addend += row.amount.flat;
            // Shares are in thousandths and add up instead of multiplying: 100 and 200 make 1.3,
            // not 1.32.
            effects[row.kind].multiplier += row.amount.share / 1000;
        }
    return effects;
}

void applyTowerEffect(Unit& unit, int kind, const TowerEffect& effect) {
    // The flat part isn't multiplied: 1000 with a multiplier of 1.3 and an addend of 50 becomes
    // 1350.
    const auto grown = [&](double value) { return value * effect.multiplier + effect.addend; };
    if (kind == BuffEffect::HEALING) {
        const double old = unit.maxHP();
        unit.set_attrib(Attrib::MAXHP, std::floor(grown(old)));
        // A living unit gains as much HP as its maximum has grown. One at 0 is left out, because
        // the gain would bring it back to life.
        if (unit.HP() > 0) unit.setHP(unit.HP() + unit.maxHP() - old);
    } else if (kind == Attrib::SP_INIT) {
        // Starting SP grows by a share of the maximum: a multiplier of 1.2 adds 200 to a unit with
        // a maximum of 1000. The addend has no part in this.
        unit.update_sp(unit.SP().max * (effect.multiplier - 1));
    } else {
        unit.set_attrib(kind, grown(settable(unit, kind)));
    }
}

void restoreHero(Unit& unit, const std::vector<Wounds>& saved) {
    // The first entry that fits is taken. An entry with the id LEADER fits whichever leader is in
    // the team, besides entries with his own id.
    const auto wounds = std::ranges::find_if(saved, [&](const Wounds& each) {
        return each.char_id == unit.id() ||
               (each.char_id == LEADER && unit.type() == UnitType::LEADER);
    });
    if (wounds == saved.end()) return;
    unit.setHP(wounds->leftOf(unit.maxHP()));
    if (!wounds->isDead()) unit.setSP(wounds->left_sp);
}

Unit& addHero(Simulation& fight, int guid, const RoleAttrib& role, int star) {
    if (fight.unit(guid)) throw CombatError("guid " + std::to_string(guid) + " pos exist");
    Unit& unit = fight.enlist(std::make_unique<HeroUnit>(fight.shared(), guid, role, star));
    // The leader of side 1 becomes the fight's master; a leader on the other side doesn't.
    if (unit.isOnSide1() && role.conf->AI_Type == AiType::LEADER) fight.setMaster(unit);
    return unit;
}

// ---- Monsters

const Wounds* woundsOf(const Unit& monster, const std::vector<Wounds>& saved) {
    // Saved places are guids less 100, so guid 205 is looked up as 105. An entry for EVERY_ENEMY
    // fits all monsters, and a monster_id of 0 fits whoever stands in the place. The first fitting
    // entry counts.
    const auto wounds = std::ranges::find_if(saved, [&](const Wounds& each) {
        return each.idx == Wounds::EVERY_ENEMY ||
               (each.idx == monster.g_guid() - 100 &&
                (each.monster_id == 0 || each.monster_id == monster.id()));
    });
    return wounds == saved.end() ? nullptr : &*wounds;
}

bool isBoss(const StageRow& stage, size_t wave, int slot) {
    return wave < stage.Boss.size() && std::ranges::count(stage.Boss[wave], slot) > 0;
}

/// Null for a monster that has fallen in an earlier fight.
MonsterUnit* addEnemy(Simulation& fight, std::unique_ptr<MonsterUnit> made, const StageRow& stage,
                      const StageOptions& options) {
    // The reference stays good when made is moved below, since only the ownership changes hands.
    MonsterUnit& monster = *made;
    if (const Wounds* wounds = woundsOf(monster, options.npc_save)) {
        // The monster is destroyed here without having been enlisted, so it gets no preview
        // either.
        if (wounds->isDead()) return nullptr;
        monster.setHP(wounds->leftOfEnemy(monster.maxHP()));
        monster.setSP(wounds->left_sp);
    }
    for (const auto& [id, ai] : stage.Ai)
        if (id == monster.id()) monster.check_ai.emplace(rowOf<AiRow>(fight.tables(), ai));
    fight.enlist(std::move(made));
    set_ext_info(monster, options);
    return &monster;
}

/// By how much the stage's monsters grow, if at all.
std::optional<double> powerRatio(const StageRow& stage, double total, double playersBest) {
    // A positive target is the power itself, a negative one a percentage of the players' best.
    // With a total of 4000, a target of 5000 gives 1.25; a target of -80 and a best of 10000 mean
    // 8000, which gives 2.
    const double target = stage.Att_Aid.size() > POWER_TARGET ? stage.Att_Aid[POWER_TARGET] : 0;
    if (target < 0 && playersBest <= 0)
        throw CombatError("stage " + std::to_string(stage.Stage_ID) + " needs max_power");
    // A positive target only ever strengthens the monsters, whereas a negative one can also weaken
    // them. A target of 0 changes nothing.
    if (total <= 0 || (target >= 0 && total >= target)) return {};
    return (target > 0 ? target : -target * playersBest / 100) / total;
}

/// One who isn't part of a wave, and is as strong as its row says.
Unit& addExtra(Simulation& fight, int guid, int64_t id, UnitType type) {
    Unit& unit = fight.enlist(std::make_unique<MonsterUnit>(
        fight.shared(), guid, get_monster_attrib(fight.tables(), id), type));
    // Helpers can act at once; units of events and of the cat run start frozen.
    unit.freeze = type != UnitType::SUPPORT;
    fight.addPreview(unit);
    return unit;
}

int placeForHelper(const Simulation& fight, const MonsterAtSlot& helper) {
    const int64_t character = rowOf<MonsterRow>(fight.tables(), helper.monster, "monster").C_ID;
    // A hero of the same character comes first, and then the guid returned is one in use.
    // Otherwise it is the helper's own slot, or the lowest free one if that is taken.
    for (const Unit* own : fight.group(PLAYERS_GROUP))
        if (own->id() == character) return own->g_guid();
    if (const int guid = guidInSlot(PLAYERS_GROUP, helper.slot); !fight.unit(guid)) return guid;
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (const int guid = guidOf(PLAYERS_GROUP, slot); !fight.unit(guid)) return guid;
    throw CombatError("yuanzhu pos error");
}

/// A place above 100 stands for so many more than 100 of the monster, and 0 for three.
std::vector<MonsterAtSlot> catsOf(const std::vector<MonsterAtSlot>& entries) {
    constexpr int COPIES = 100;
    std::vector<MonsterAtSlot> cats;
    for (const auto& [monster, place] : entries) {
        // Place 0 becomes 103, which means three copies in slots 1 to 3; 105 means five copies in
        // slots 1 to 5.
        const int slot = place == 0 ? COPIES + 3 : place;
        if (slot <= COPIES) {
            cats.push_back({monster, slot});
            continue;
        }
        // The copies fill the slots from 1 on, so they can't share the list with entries before
        // them. Entries after them are not read.
        if (!cats.empty()) throw CombatError("yuanzhu pos error");
        for (int copy = 1; copy <= slot - COPIES; ++copy) cats.push_back({monster, copy});
        break;
    }
    return cats;
}

}  // namespace

void set_player_info(Simulation& fight, const Team& team, int side, const StageOptions& options) {
    const std::map<int, TowerEffect> tower = towerEffects(fight.tables(), options.buffs);
    for (const auto& [slot, role, account] : team.role_list) {
        Unit& unit = addHero(
            fight, guidInSlot(side, slot),
            calc_role_attrib(fight.tables(), role, account ? *account : team.account), role.star);
        // The order counts: the tower's effects work on the wounded hero and don't revive a fallen
        // one, and the adjustments have the last word. The preview then shows the outcome.
        restoreHero(unit, options.mychars);
        for (const auto& [kind, effect] : tower) applyTowerEffect(unit, kind, effect);
        set_ext_info(unit, options);
        fight.addPreview(unit);
    }
}

void create_role_list_by_attrib_list(Simulation& fight, std::span<const ReadyHero> heroes,
                                     int side) {
    for (const ReadyHero& hero : heroes) {
        RoleAttrib role{.conf = &rowOf<CharacterRow>(fight.tables(), hero.id),
                        .equips = hero.equips,
                        .cur_skill_list = hero.skill_list};
        AttrList& list = role.attrib_list;
        // The values come in ten-thousandths: 12500 is set as 1.25.
        for (const auto& [id, value] : hero.attrib_list) list.set_attrib(id, value / 10000);

        const Unit& unit = addHero(fight, guidInSlot(side, slotOf(hero.guid)), role, hero.star);
        // A leader also fills the SP pool of his side, with his own starting value, maximum and
        // recovery.
        if (role.conf->AI_Type == AiType::LEADER)
            fight.pool(side) = {.cur = list[Attrib::SP_INIT],
                                .max = unit.get_attrib(Attrib::SP),
                                .recover = list[Attrib::SP_RECOVER]};
        fight.addPreview(unit);
    }
}

void set_player_by_stage(Simulation& fight, const StageRow& stage, const StageOptions& options) {
    std::vector<MonsterUnit*> enemies;
    double power = 0;
    for (size_t wave = 0; wave < stage.Monster_List.size(); ++wave)
        for (int slot = 1; slot <= std::ssize(stage.Monster_List[wave]); ++slot) {
            const int64_t id = stage.Monster_List[wave][size_t(slot - 1)];
            // An empty place still counts, so the monsters behind it keep their slots.
            if (id <= 0) continue;
            const MonsterAttrib monster = get_monster_attrib(fight.tables(), id, stage.Att_Aid);
            // Counted before addEnemy, so a monster that fell in an earlier fight is part of the
            // total too.
            power += monster.power;
            auto made = std::make_unique<MonsterUnit>(
                fight.shared(), guidInSlot(int(wave) + 2, slot), monster,
                isBoss(stage, wave, slot) ? UnitType::BOSS : UnitType::MONSTER);
            if (auto* enemy = addEnemy(fight, std::move(made), stage, options))
                enemies.push_back(enemy);
        }

    // The ratio needs the power of all waves, which is why the monsters are scaled in a second
    // pass.
    const std::optional<double> ratio = powerRatio(stage, power, options.max_power);
    for (MonsterUnit* enemy : enemies) {
        // The preview keeps the power that the monster had before it was scaled.
        Preview& preview = fight.addPreview(*enemy);
        if (ratio) enemy->fix_attrib(*ratio);
        // Read again after the scaling, so the preview shows the HP with which the monster really
        // fights.
        preview.max_hp = enemy->maxHP();
        preview.comming_hp = preview.left_hp = enemy->HP();
    }
}

void set_other_role_by_event(Simulation& fight, const StageRow& stage, const BattleEvents& events,
                             int64_t first) {
    std::set<int64_t> seen;
    // Follows the chain of events until an id is 0, has no event or comes up again. With 5 leading
    // to 7 and 7 back to 5, each is handled once.
    for (int64_t id = first; id != 0 && seen.insert(id).second;) {
        const std::optional<BattleEvent> event = events(id);
        if (!event) break;
        const std::string name = "zevent " + std::to_string(id);
        for (const auto& [position, monster] : event->b_add_unit) {
            const bool hasWave =
                event->round >= 1 && event->round <= std::ssize(stage.Monster_List);
            // Positions up to SLOTS do without a wave. A higher one needs a round for which the
            // stage has a wave.
            if (position < 1 || (position > SLOTS && !hasWave))
                throw CombatError(name + " role_list not find");
            const int guid = guidAt(position, event->round);
            if (fight.unit(guid)) throw CombatError(name + " pos exist");
            addExtra(fight, guid, monster, UnitType::EVENT);
        }
        id = event->Follow;
    }
}

void set_yuanzhu_by_stage(Simulation& fight, const StageRow& stage) {
    for (const std::vector<MonsterAtSlot>& helpers : stage.Yuanzhu_List)
        for (const MonsterAtSlot& helper : helpers)
            addExtra(fight, placeForHelper(fight, helper), helper.monster, UnitType::SUPPORT);
}

void set_catrun_monster(Simulation& fight, const StageRow& stage) {
    constexpr int WAVE = PLAYERS_GROUP + 1;
    Unit* cat = nullptr;
    for (Unit* runner : fight.group(WAVE)) {
        // The unit in the last slot doesn't run. The others are sent to the goal, where an arrival
        // wins the fight for side 2, and the last of them counts as the cat.
        if (runner->slot() >= SLOTS) continue;
        runner->targeting.sendTo(CatRun::GOAL, [&fight] { fight.forceWin(Winner::SIDE_2); });
        cat = runner;
    }
    // The reinforcements have a fixed number of phases, so a longer list would be written past the
    // end of the array.
    if (!cat || stage.Yuanzhu_List.size() > CatRun::PHASES)
        throw CombatError("stage " + std::to_string(stage.Stage_ID) + " is no cat run");

    std::array<std::vector<Unit*>, CatRun::PHASES> reinforcements;
    for (size_t phase = 0; phase < stage.Yuanzhu_List.size(); ++phase)
        for (const auto& [monster, slot] : catsOf(stage.Yuanzhu_List[phase])) {
            // Each phase has a block of SLOTS guids behind the wave's own: slot 4 is moved by
            // SLOTS in the first phase and by twice that in the second, so equal slots don't
            // collide.
            const int guid = guidInSlot(WAVE, slot) + int(phase + 1) * SLOTS;
            if (fight.unit(guid)) throw CombatError("yuanzhu pos error");
            reinforcements[phase].push_back(&addExtra(fight, guid, monster, UnitType::CAT_RUN));
        }
    fight.startCatRun({*cat, std::move(reinforcements)});
}

}  // namespace game::combat
