/*
 * Sets up small fights for tests and reads back what happened in them. The constructor fills the
 * tables with plain rows, which a test changes before it enters units with monster or hero and
 * steps the fight with run. Units belong to the current fight, so restart comes before they are
 * entered. Random draws come from rolls, or from fixed defaults when none are loaded. Blows and
 * buffs dealt outside a step are collected in between_, while the queries by guid look up recorded
 * actions.
 */
#include "app/combat/Sparring.h"

#include <sstream>

#include "app/config/battle/Raise_Eff.h"
#include "app/config/heroes/growth/Quality.h"

namespace game::combat {

namespace {

// With 1000 life and an attack of 100, a plain skill of 100 percent takes a tenth of the life. The
// range of 5000 covers the whole field, so units strike from where they stand.
AttrList attributes(const std::vector<AttrAmount>& changes) {
    AttrList list = {{Attrib::MAXHP, 1000},
                     {Attrib::PHYATT, 100},
                     {Attrib::ATTRANGE, 5000},
                     {Attrib::MOVESPEED, 80}};
    for (const auto& [id, value] : changes) list.set_attrib(id, value);
    return list;
}

}  // namespace

// A move without a height keeps the old one.
void Witness::doMove(double x, std::optional<double> y, bool) { place = {x, y.value_or(place.y)}; }

void Witness::say(const std::string& what, std::optional<double> number) {
    std::ostringstream line;
    // Ids arrive here as doubles. With the default of six digits 22010010 would be written in
    // exponent form and match no expected text.
    line.precision(9);
    line << what;
    if (number) line << ' ' << *number;
    seen.push_back(line.str());
}

Sparring::Sparring() {
    // Every skill starts out alike: 100 percent damage, one hit after 0.5 s, a motion of 1 s and a
    // hold of 0.25 s. A test then states only what differs.
    std::vector<SkillRow> skills;
    for (const int64_t id :
         std::initializer_list<int64_t>{A, B, C, NORMAL, COMBO, COMBO + 4'000'000, 22010010,
                                        24030001, 24040001, 26010002, 26010005})
        skills.push_back({.Skill_ID = id,
                          .Dam_Type = {DamageKind::PHYSICAL, 0, 100},
                          .Skill_Value = {100},
                          .Skill_Cost = {.sp = 1000},
                          .Action_Ani = {{50, 50}, {25}}});
    tables.put(std::move(skills));

    std::vector<BuffRow> buffs;
    for (int id = 1; id <= 9; ++id)
        buffs.push_back({.Buff_ID = id, .Sub_Type = {id}, .Time_Eff = {.amount = 5}});
    tables.put(std::move(buffs));
    tables.put<Raise_EffRow>({{1, 3}, {6, 150}});
    tables.put<AiRow>({{1, AiRow::TIME, {{1, 4}}}});

    // The greatest SP equal the price of a skill row, so a full bar pays for exactly one combo.
    nextHero = {.ID = LEADER_ROW,
                .AI_Type = AiType::LEADER,
                .Att_Type = AttackKind::PHYSICAL_FREE,
                .Att_Dis = 5000,
                .LIMIT_SP = 1000,
                .Second_AD_Base = {1000e4, 100e4},
                .Nor_Skill = {NORMAL, "attack"},
                .Combo_Skill = {COMBO, "combo"},
                .Bounding_Box = {40, 100}};
    CharacterRow pet = nextHero;
    pet.ID = PET_ROW;
    pet.AI_Type = AiType::FIGHTER;
    // The table gets copies, so a later change to nextHero reaches the heroes entered afterwards
    // but not these rows.
    tables.put<CharacterRow>({nextHero, pet});
    tables.put<QualityRow>({{}});

    nextMonster = {.ID = MONSTER,
                   .C_ID = PET_ROW,
                   .Att_Type = AttackKind::PHYSICAL_FREE,
                   .Move_SP = 80,
                   .HP = 1000,
                   .Physics_At = 100,
                   .LIMIT_SP = 1000};
    MonsterRow other = nextMonster;
    ++other.ID;
    other.C_ID = LEADER_ROW;
    tables.put<MonsterRow>({nextMonster, other});
    restart();
}

// The skill deals no damage and gives its own unit the buff with the same id, so a test can tell
// from the buff that the trigger worked.
SkillRow& Sparring::passive(int64_t id, SkillExt trigger) {
    SkillRow& made = skill(id);
    made.Skill_Type = SkillType::PASSIVE;
    made.Ext_Type = trigger;
    made.Dam_Type = {};
    made.Skill_Range = {SkillRange::FRIENDS, SkillRange::SELF};
    made.Buff_ID = {{id}};
    // Each renewal of such a buff is recorded.
    buff(id, BuffType::ATTRIBUTES, {{Attrib::MAGDEF}});
    return made;
}

BuffRow& Sparring::buff(int64_t id, BuffType type, std::vector<BuffEffect> effects) {
    BuffRow& made = row<BuffRow>(id);
    made.Buff_Type = type;
    made.Value_Eff = std::move(effects);
    return made;
}

FightContext Sparring::context() {
    const auto roll = [this](int64_t least, int64_t greatest) {
        draws.emplace_back(least, greatest);
        // With nothing loaded, a draw from 1 to 1000 gives the middle and any other its least
        // value, which picks the first of several choices. Loaded values are handed out in order
        // whatever range is asked for.
        if (rolls.empty()) return least == 1 && greatest == 1000 ? 500 : least;
        const int64_t loaded = rolls.front();
        rolls.pop_front();
        return loaded;
    };
    return {.tables = tables,
            .dice = Dice(roll),
            .dt = STEP,
            .ctrl = &screen,
            .base_speed = 1,
            .keepFrames = true};
}

// References to units of the old fight end here. Changed rows and loaded rolls are kept for the
// next one.
void Sparring::restart(Mode mode) {
    fight = std::make_unique<Simulation>(context(), mode);
    between_.clear();
    screen.seen.clear();
}

Unit& Sparring::enter(std::unique_ptr<Unit> unit) {
    Unit& entered = fight->enlist(std::move(unit));
    fight->addPreview(entered);
    // The first enemy opens round 1. Later ones do not open another, so a unit such as 301 waits
    // for its own round.
    if (!entered.isOnSide1() && fight->round() == 0) fight->next_round();
    fight->takeSnapshots();
    return entered;
}

Unit& Sparring::monster(int guid, std::vector<int64_t> skills, std::vector<AttrAmount> changes) {
    // The unit's attributes point to this copy, so it has to outlive the call. A monster has just
    // the attacks named here, and one without any stands still as a target.
    MonsterRow& conf = monsters_.emplace_back(nextMonster);
    for (const int64_t id : skills) {
        if (id == NORMAL)
            conf.Nor_Skill = {id, "attack"};
        else if (id == COMBO)
            conf.Combo_Skill = {id, "combo"};
        else
            conf.Skill_List.push_back({id, "skill1", 100});
    }
    const UnitType type = groupOf(guid) == PLAYERS_GROUP ? UnitType::SUPPORT : UnitType::MONSTER;
    return enter(std::make_unique<MonsterUnit>(fight->shared(), guid,
                                               MonsterAttrib{attributes(changes), &conf}, type));
}

Unit& Sparring::hero(int guid, std::vector<int64_t> skills, std::vector<AttrAmount> changes) {
    CharacterRow& conf = heroes_.emplace_back(nextHero);
    RoleAttrib role{.attrib_list = attributes(changes), .conf = &conf};
    for (const int64_t id : skills) {
        role.cur_skill_list.push_back({id, 1});
        // The hero's row already has the normal attack and the combo, but they can be used only if
        // the list above names them too. The order of the ids is also that of the buttons.
        if (id != NORMAL && id != COMBO) conf.Skill_List.push_back({id, "skill1", 100});
    }
    Unit& made = enter(std::make_unique<HeroUnit>(fight->shared(), guid, role, 1));
    if (made.isOnSide1() && made.type() == UnitType::LEADER) fight->setMaster(made);
    return made;
}

Winner Sparring::run(double seconds) {
    fight->run();
    // Steps are taken until the time is covered, so 0 takes none and a part of a step counts as a
    // whole one. A decision ends the run early.
    for (double time = 0; time < seconds; time += fight->get_real_dt())
        if (const Winner winner = fight->do_frame(); winner != Winner::NONE) return winner;
    return Winner::NONE;
}

Actions Sparring::between() { return Actions(between_); }

act::Hit Sparring::strike(Unit& from, int64_t id, Target target, HitContext context, int level) {
    // The unit takes over the skill, which therefore stays alive after this call.
    Skill& used = from.keep(std::make_unique<Skill>(from, SkillEntry{id}, level));
    used.normal = id == NORMAL;
    // A list of its own keeps earlier hits out of the search below, which also skips hits by other
    // skills or on other units.
    std::vector<Action> actions;
    hit(used, target, Actions(actions), context);
    between_.insert(between_.end(), actions.begin(), actions.end());
    for (const Action& action : actions)
        if (const auto* told = std::get_if<act::Hit>(&action.kind);
            told && action.guid == target.data->g_guid() && told->skill_id == id)
            return *told;
    ADD_FAILURE() << "no hit was recorded";
    return {};
}

act::Hit Sparring::hurt(Unit& from, Unit& to, double value, int type) {
    // There is no skill behind this blow, so the given value and type go straight to the target.
    Blow blow{from, nullptr, {value, type}};
    to.attacked(blow, between());
    return blow.hit;
}

// Without a giver the unit gives the buff to itself.
void Sparring::give(Unit& to, int64_t id, Unit* from, double chance) {
    to.buffs.do_buff(BuffMeta(tables, {id, chance}, 1), from ? *from : to, nullptr, between(),
                     false);
}

std::vector<double> Sparring::damageTo(int guid) {
    std::vector<double> values;
    for (const act::Hit& told : recorded<act::Hit>(guid)) values.push_back(told.value);
    return values;
}

// Combos and the follow skills of a channel are recorded differently and do not appear here.
std::vector<int64_t> Sparring::skillsOf(int guid) {
    std::vector<int64_t> ids;
    for (const act::Skill& cast : recorded<act::Skill>(guid)) ids.push_back(cast.skill_id);
    return ids;
}

}  // namespace game::combat
