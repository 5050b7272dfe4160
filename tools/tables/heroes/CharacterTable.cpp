// Character: the leaders as they are written, pets by their job and aptitude, and plain bodies.
#include <cmath>

#include "app/config/heroes/Character.h"
#include "app/config/table/TableReader.h"
#include "tools/tables/Rows.h"

using namespace game;

namespace {

// The maker at the end copies these rows whole, without figure(), so a leader's row has to spell
// out what pets and bodies are given there, such as CN_DES, LIMIT_SP and the sounds.
struct LeaderPlan : CharacterRow {
    static constexpr const char* TABLE = "Leaders";
};

/// What a designer decides about a pet. Its description is the text after its name.
struct PetPlan : CharacterRow {
    static constexpr const char* TABLE = "Pets";
    // Like Nor_Skill and Combo_Skill below, this hides a member of the same name in CharacterRow.
    // Copying a plan to a CharacterRow drops it, so figure() takes the voice as an argument of its
    // own and giveSkills() reads the plan.
    std::string Voice;  // how the names of its sounds begin
    double Height = 0;  // as it is drawn, before Zoom: bars and bubbles stand above it
    int64_t Nor_Skill = 0;
    std::vector<int64_t> Skills;
    int64_t Combo_Skill = 0;
    std::array<int64_t, 4> Passives{};
    COLUMNS(PetPlan, ID, CN_NAME, Voice, NAME_ID, Job_Type, Att_Type, Att_Dis, Move_SP,
            Qualifications, Star_Level, Zoom, Ti_Type, Height, Sort, Nor_Skill, Skills, Combo_Skill,
            Passives, Destiny, Relationship_ID)
};

/// The look of a monster or of somebody in town.
struct BodyPlan : CharacterRow {
    static constexpr const char* TABLE = "Bodies";
    std::string Voice;  // bosses have one
    COLUMNS(BodyPlan, ID, CN_NAME, NAME_ID, AI_Type, Job_Type, Att_Type, Att_Dis, Att_SP, Move_SP,
            Zoom, Combo_Zoom, Bounding_Box, Ti_Type, Voice)
};

// The order is that of Nature_Base, Nature_Grow and Additional_Grow and of the array in
// giveAttributes(), so a change here moves values to other attributes.
enum Nature { STR, AGI, VIT, INT, DEX, LUK };
// Indexes into Second_AD_Base and Second_AD_Grow, where the two defences take places 3 and 4.
enum Second { PHYDEF = 3, MAGDEF };

/// A pet of aptitude 13 at level 1; vitality is a multiple of the mage's, defence counts for each
/// point of aptitude.
struct Calling {
    Nature strongest;
    double strength, vitality, luck, physicalDefence, magicalDefence, attackSpeed;
    std::array<double, 10> resistances;
    std::vector<int> gear;
};
// The defences are fourteenths, so they come out whole for aptitude 14: a warrior's 165 / 14 times
// 14 is 165. A job without an entry makes at() throw in pet().
const std::map<Job, Calling> CALLINGS = {
    {Job::WARRIOR,
     {STR,
      4.25,
      1.75,
      2,
      165 / 14.,
      121 / 14.,
      1800,
      {0, 10, 10, 5, 5, 10, 0, 10, 5, 0},
      {1, 2, 3}}},
    {Job::MAGE,
     {INT, 6, 1, 3, 77 / 14., 132 / 14., 1500, {5, 0, 0, 5, 10, 5, 10, 0, 5, 0}, {3, 1, 2}}},
    {Job::THIEF,
     {AGI,
      5.5,
      1.1875,
      5,
      99 / 14.,
      99 / 14.,
      2700,
      {10, 5, 5, 10, 5, 0, 5, 5, 10, 10},
      {2, 1, 3}}},
    {Job::MINISTER,
     {INT,
      4,
      1.1875,
      2.5,
      99 / 14.,
      143 / 14.,
      1500,
      {10, 10, 5, 10, 5, 5, 15, 0, 5, 0},
      {3, 1, 2}}},
    {Job::ARCHER,
     {DEX, 5.5, 1.025, 4, 88 / 14., 88 / 14., 2300, {5, 5, 5, 5, 5, 5, 5, 5, 15, 5}, {2, 1, 3}}}};

// Strength is a factor on Calling::strength, 1 at aptitude 13. Vitality is the amount that
// Calling::vitality multiplies: a warrior of aptitude 13 gets 1.75 * 11 = 19.25, a mage 11.
struct Aptitude {
    double strength, vitality;
    std::array<double, 6> starRise;
    int feeding, background;
};
// The keys are the values of APTITUDES in Growth.h; a pet of some other aptitude makes at() throw
// in pet().
const std::map<int, Aptitude> GROWTHS = {{10, {0.85, 9.2, {20, 20, 20, 20, 25, 25}, 1, 1}},
                                         {13, {1, 11, {15, 15, 15, 15, 20, 20}, 1, 2}},
                                         {14, {1.12, 12.4, {15, 15, 15, 15, 20, 20}, 1, 3}},
                                         {15, {1.25, 14, {15, 15, 15, 15, 20, 20}, 2, 4}},
                                         {16, {1.4, 15.4, {15, 15, 15, 20, 20, 20}, 2, 5}},
                                         {18, {1.58, 17.6, {15, 15, 20, 20, 20, 25}, 3, 5}},
                                         {20, {1.8, 20.4, {20, 20, 20, 20, 25, 25}, 3, 6}}};

/// Attributes are stored times 10000, and to two decimals.
double stored(double value) { return 100 * std::nearbyint(100 * value); }

// Reads Att_Type, Job_Type and Qualifications from the row, so figure() must have copied them from
// the plan first. A physical warrior of aptitude 13 has strength 4.25, stored as 42500, and grows
// by 0.3825, which is rounded to 0.38 and stored as 3800.
void giveAttributes(CharacterRow& pet, const Calling& calling, const Aptitude& aptitude) {
    constexpr double PER_LEVEL = 0.09, PER_THREE_LEVELS = 0.05;
    const Nature strongest = isMagical(pet.Att_Type) ? INT : calling.strongest;
    // In the order of Nature. The 0 for vitality only holds its place, and the strongest attribute
    // is replaced as well, so an archer who fights with magic keeps the plain 2.2 in DEX.
    std::array<double, 6> nature = {2, 2.2, 0, 2, 2.2, calling.luck};
    nature[strongest] = calling.strength * aptitude.strength;
    nature[VIT] = calling.vitality * aptitude.vitality;
    for (size_t i = 0; i < nature.size(); ++i) {
        pet.Nature_Base[i] = stored(nature[i]);
        pet.Nature_Grow[i] = stored(nature[i] * PER_LEVEL);
    }
    // Replaces the luck growth that the loop has just written, so it must come after it. It
    // depends on aptitude alone: 18 gives 0.25 + 0.3 = 0.55, stored as 5500.
    pet.Nature_Grow[LUK] = stored(0.25 + pet.Qualifications / 60.0);
    for (const Nature i : {strongest, VIT})
        pet.Additional_Grow[i] = stored(nature[i] * PER_THREE_LEVELS);
    for (const auto& [i, defence] :
         {std::pair{PHYDEF, calling.physicalDefence}, {MAGDEF, calling.magicalDefence}}) {
        // A warrior of aptitude 14 starts with 165 physical defence and grows by a tenth of that,
        // 16.5.
        pet.Second_AD_Base[i] = stored(defence * pet.Qualifications);
        pet.Second_AD_Grow[i] = stored(defence * pet.Qualifications / 10);
    }
    pet.Att_SP = calling.attackSpeed;
    pet.K_Base = calling.resistances;
    pet.Star_Rise = aptitude.starRise;
    // Thieves and archers who fight with magic evolve as mages do.
    const Job evolvesAs = strongest == calling.strongest ? pet.Job_Type : Job::MAGE;
    // Job and aptitude are packed into the id: job number 2 with aptitude 13 gives 70002013.
    // characterChecks looks it up among the QualityRows.
    pet.QUALITY_ID = 70'000'000 + 1000 * int(evolvesAs) + pet.Qualifications;
}

void giveSkills(CharacterRow& pet, const PetPlan& plan) {
    constexpr int64_t BODY = 23060001, STRENGTH = 23060002, THOUGHT = 23060003, CALM = 23060004,
                      FORTUNE = 23060005, KEPT_ARMOUR = 120021137, KEPT_BLADE = 120021138,
                      BRIGHT_IDEAS = 23050103;
    constexpr size_t STARS = 7;
    // An id of 0 is wrapped like any other, so a passive left at 0 in the plan becomes an entry
    // with id 0.
    const auto passive = [](int64_t id) { return std::vector<SkillEntry>{{id, "", 100}}; };
    pet.Nor_Skill = {plan.Nor_Skill, "attack"};
    pet.Combo_Skill = {plan.Combo_Skill, "combo"};
    for (int slot = 1; const int64_t id : plan.Skills) {
        // The last number falls by ten a slot: 40, 30, 20, 10, then 0 for a fifth skill.
        pet.Skill_List.push_back({id, "skill" + std::to_string(slot), 50 - 10 * slot});
        ++slot;
    }
    pet.Passive_Skill_1 = passive(plan.Passives[0]);
    pet.Passive_Skill_2 = passive(plan.Passives[1]);
    pet.Passive_Skill_3 = passive(plan.Passives[2]);
    pet.Passive_Skill_4 = passive(plan.Passives[3]);
    pet.Reincarnat_Skill_1 = passive(BODY);
    // Both strengthen either kind of attack.
    const bool thinks = isMagical(pet.Att_Type) || plan.Passives[0] == BRIGHT_IDEAS;
    pet.Reincarnat_Skill_2 = passive(thinks ? THOUGHT : STRENGTH);
    pet.Reincarnat_Skill_3 = passive(CALM);
    pet.Reincarnat_Skill_4 = passive(FORTUNE);
    // Each of the seven stars gets both talents; characterChecks accepts only talents that raise
    // equipment here.
    pet.Star_Talent.assign(STARS, {KEPT_ARMOUR, KEPT_BLADE});
}

/// What all pets and bodies have in common.
CharacterRow figure(CharacterRow row, const std::string& voice) {
    constexpr size_t ATTACK = 0, SKILL1 = 5;
    row.CN_DES = row.NAME_ID + 1;
    row.LIMIT_SP = 1000;
    row.RECOVER_SP = 10;
    row.Action_Eff[ATTACK] = row.Action_Eff[SKILL1] = {1, 0};
    // A voice of "cat" gives cat_nor1, cat_nor2, cat_combo1 and cat_combo2; an empty one adds no
    // sounds.
    if (!voice.empty())
        for (const char* sound : {"nor1", "nor2", "combo1", "combo2"})
            row.Voice[sound] = voice + '_' + sound;
    return row;
}

// figure() comes before the two give functions because it turns the plan into the row that they
// read and fill in.
CharacterRow pet(const PetPlan& plan) {
    constexpr double WIDTHS[] = {60, 75, 95, 110};    // by Ti_Type
    constexpr int SPARKS[] = {10, 50, 80, 120, 180};  // by star
    constexpr int RARE = 18;                          // aptitude
    const Calling& calling = CALLINGS.at(plan.Job_Type);
    const Aptitude& aptitude = GROWTHS.at(plan.Qualifications);
    CharacterRow row = figure(plan, plan.Voice);
    giveAttributes(row, calling, aptitude);
    giveSkills(row, plan);
    row.AI_Type = AiType::FIGHTER;
    row.Combo_Zoom = row.Zoom + 500;
    // Ti_Type counts from 1 and has to be 1 to 4 to stay within WIDTHS.
    row.Bounding_Box = {WIDTHS[row.Ti_Type - 1], plan.Height};
    row.Offset = {0, 20};
    row.Strike_Voice = "ef_hit5";
    row.Feed_Type = aptitude.feeding;
    row.Feed_Item = {162010121, 163010122, 164010123, 165010124};
    row.Equip_Recommend = calling.gear;
    // Star_Level has to be 1 to 5. Three stars give a PIECE of 80 and, by the next line, a
    // REWARD_PIECE of 40.
    row.PIECE = SPARKS[row.Star_Level - 1];
    row.REWARD_PIECE = row.PIECE / 2;
    // Show is what makes companionChecks and characterChecks hold a row to the rules for pets and
    // not pass it over as a mere body.
    row.Show = row.Handbook = true;
    row.robotrandom = row.Qualifications < RARE;
    row.background_colour = aptitude.background;
    return row;
}

// AI_Type, Bounding_Box and Combo_Zoom stay as the plan has them, while pet() works them out.
CharacterRow body(const BodyPlan& plan) {
    CharacterRow row = figure(plan, plan.Voice);
    row.Star_Level = row.background_colour = 1;
    row.Offset = {0, 60};
    return row;
}

// Copying into CharacterRow leaves the plans' own columns behind, so three kinds of plan fit one
// table: leaders first, then pets, then bodies.
const Maker characters("Character", [](const Tables& tables) {
    const Table<LeaderPlan>& leaders = tables.all<LeaderPlan>();
    std::vector<CharacterRow> rows(leaders.begin(), leaders.end());
    for (const PetPlan& plan : tables.all<PetPlan>()) rows.push_back(pet(plan));
    for (const BodyPlan& plan : tables.all<BodyPlan>()) rows.push_back(body(plan));
    return tableOf(rows);
});

}  // namespace
