/*
 * Gathers what each game mode asks as a list of feats, then has teams of different levels try
 * them. The add functions turn table rows into feats, each with either a damage to reach or fights
 * to win. printModes finds the level that masters a feat, plays it once more at that level and has
 * faultOf compare the two with the level that opens it. The first feat of each mode is also tried
 * on the day the mode opens, so the feats of one mode must stand together in the list.
 */
#include "tools/fight/Modes.h"

#include <cmath>
#include <iomanip>
#include <ostream>
#include <utility>

#include "app/combat/attributes/MonsterAttrib.h"
#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/FunctionIds.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "tools/fight/Feats.h"

namespace game::combat {

namespace {

using Feats = std::vector<Feat>;

void addTower(const Tables& tables, Feats& feats) {
    for (int difficulty = 1; const auto* row = towerRow(tables, difficulty); ++difficulty) {
        // The first opens with the tower, and the last ones with the one before.
        const auto* below = towerRow(tables, difficulty - 1);
        // Only a level above that of the difficulty before counts as a lock of its own: conditions
        // of 40, 60 and 60 give 60 to the second and 0 to the third.
        const int opens = below && below->Condition < row->Condition ? row->Condition : 0;
        // One feat per difficulty, with all its floors as stages, so a team climbs them in one go
        // and keeps its wounds.
        feats.push_back({"tower", BattleType::CLIMB_TOWER, {}, opens});
        for (int floor = 1; floor <= towerFloors(*row); ++floor)
            feats.back().stages.push_back(towerStage(tables, difficulty, floor));
    }
}

void addTrials(const Tables& tables, Feats& feats) {
    constexpr int64_t MONDAY = 50'970'001;
    for (int difficulty = 1; !trialLadder(tables, difficulty).empty(); ++difficulty)
        for (int day = 0; day < 7; ++day) {
            // Each difficulty has its seven days in a block of ten IDs: the second difficulty on
            // day 3, a Thursday, is 50'970'014.
            const int64_t stage = MONDAY + 10 * (difficulty - 1) + day;
            const int opens = tables.get<StageRow>(stage).Open_Con.level;
            // The last rung of the ladder is the goal, so mastery means the highest reward. The
            // loop's condition makes sure that there is a rung.
            const double top = double(trialLadder(tables, difficulty).back()->DAMAGE);
            feats.push_back({"trials", BattleType::DEVIL_TRIALS, {stage}, opens, top});
        }
}

void addEden(const Tables& tables, Feats& feats) {
    // In the order of the gates' Type, which starts at 1: type 3 gives CAT_RUN.
    constexpr BattleType BY_CAT[] = {BattleType::CAT_COIN, BattleType::CAT_EXP, BattleType::CAT_RUN,
                                     BattleType::CAT_DIAMOND};
    for (const EdenRow& gate : tables.all<EdenRow>()) {
        // The first gate's counter has to last until the others open.
        const bool first = difficultyOfGate(gate.Eden_ID) == 1;
        const int opens = first ? 0 : tables.get<StageRow>(gate.Stage_ID).Open_Con.level.value;
        const double full = double(fullCatDamage(tables, gate.Eden_ID));
        feats.push_back({"eden", BY_CAT[int(gate.Type) - 1], {gate.Stage_ID}, opens, full});
    }
}

/// The best chests are for players who have gone beyond the first hundred levels, so a boss counts
/// as mastered with a lesser one.
void addBosses(const Tables& tables, Feats& feats) {
    constexpr int64_t WORLD_BOSS = 50'940'001, MASCOT = 50'910'017, WEDDING = 50'910'018;
    // Positions counted from 0, so these are the fourth and the second entry. at() throws when a
    // boss has fewer.
    constexpr size_t MIDDLING = 3, SECOND = 1;
    constexpr double MASCOTS_SECOND_GIFT = 3'000'000;
    // The world bosses have consecutive IDs; the first gap ends the loop.
    for (int64_t stage = WORLD_BOSS; tables.find<StageRow>(stage); ++stage) {
        const double chest = double(getWorldBossDamageData(tables, stage).at(MIDDLING).damage.from);
        feats.push_back({"world boss", BattleType::WORLD_BOSS, {stage}, 0, chest});
    }
    const double chest = double(getMarriageBossDamageData(tables, WEDDING).at(SECOND).damage.from);
    feats.push_back({"wedding", BattleType::MARRIAGE_BOSS, {WEDDING}, 0, chest});
    feats.push_back({"mascot", BattleType::PUMO_ACT, {MASCOT}, 0, MASCOTS_SECOND_GIFT});
    // No damage is given here, so these battles have to be won.
    for (const Team_WarRow& battle : tables.all<Team_WarRow>())
        feats.push_back({"group", BattleType::FORM_TEAM, {battle.Stage_ID}, battle.Level});
}

/// A guild wears a stage down in so many fights.
void addGuild(const Tables& tables, Feats& feats) {
    constexpr double FIGHTS = 60;
    for (const Stage_ghRow& stage : tables.all<Stage_ghRow>()) {
        // Adds up the greatest life of all monsters in all waves, with the stage's own
        // percentages. An ID of 0 is an empty place. A total of 6,000,000 asks for 100,000 damage
        // in one fight.
        double life = 0;
        for (const auto& wave : stage.Monster_List)
            for (const int64_t id : wave)
                if (id)
                    life +=
                        get_monster_attrib(tables, id, stage.Att_Aid).attrib_list[Attrib::MAXHP];
        feats.push_back({"guild", BattleType::GUILD_PVE, {stage.Stage_ID}, 0, life / FIGHTS});
    }
}

template <class Row>
void addAll(const Tables& tables, Feats& feats, const char* mode, BattleType type) {
    // Leaves opens and damage at 0: the stage has to be won, and only the mode's first stage is
    // held against an opening level, by way of openingOf.
    for (const Row& stage : tables.all<Row>()) feats.push_back({mode, type, {stage.Stage_ID}});
}

Feats allFeats(const Tables& tables) {
    Feats feats;
    // The order here is the order of the printed lines.
    for (const auto add : {addTower, addTrials, addEden, addBosses, addGuild}) add(tables, feats);
    addAll<Stage_LeyuanRow>(tables, feats, "hunting", BattleType::HUNTING);
    addAll<Stage_InfluenceRow>(tables, feats, "mines", BattleType::INFLUENCE_PVE);
    // Not done with addAll, as masteredAt starts its search for this type at the level in opens.
    for (const Stage_CatlabRow& stage : tables.all<Stage_CatlabRow>())
        feats.push_back({"cat lab",
                         BattleType::CAT_FRAGMENT,
                         {stage.Stage_ID},
                         tables.constants().CAT_LAB_OPEN_LEVEL});
    return feats;
}

/// The level that opens a mode whose fights have to be won; 0 for the others.
int openingOf(const Tables& tables, std::string_view mode) {
    using namespace MODULE_ID;
    // The names must match those given to the feats above. A mode that is missing here gets 0, and
    // welcomes lets it pass without a fight.
    constexpr std::pair<std::string_view, int64_t> FUNCTIONS[] = {{"tower", pve_2_tower},
                                                                  {"group", pve_2_defend},
                                                                  {"hunting", pve_2_hunting},
                                                                  {"mines", role_inf}};
    for (const auto& [name, function] : FUNCTIONS)
        if (name == mode) return tables.get<FunctionRow>(function).Condition->role->lvl;
    return 0;
}

/// Whoever comes on the day that a mode opens has something to win there.
bool welcomes(Trials& trials, const Feat& first, int seeds) {
    constexpr double GOOD_START = 0.3;  // three of the tower's ten floors
    const int level = openingOf(trials.tables(), first.mode);
    return level == 0 || attempt(trials, first, level, seeds).reached >= GOOD_START;
}

// For a feat that opens at 40, mastery from 30 to 60 is fine, 29 is too easy and 61 too hard. With
// opens at 0 neither bound applies, which leaves the feats that are out of reach and those won
// almost unhurt. Life left says nothing where damage is the goal, so it is not looked at there.
const char* faultOf(const Feat& feat, int masteredAt, const Attempt& then) {
    constexpr int EARLY = 10, LATE = 20;  // teams grow in leaps, with each star and quality step
    constexpr double UNHURT = 0.9;
    if (masteredAt > CHARACTER_MAX_LEVEL) return "out of reach";
    if (feat.opens && masteredAt > feat.opens + LATE) return "too hard";
    const bool harmless = !feat.damage && then.life > UNHURT;
    return harmless || masteredAt < feat.opens - EARLY ? "too easy" : nullptr;
}

}  // namespace

int printModes(std::ostream& out, Trials& trials, int seeds) {
    const auto cell = [&](int width, double value) {
        out << std::setw(width) << std::lround(value);
    };
    const Feats feats = allFeats(trials.tables());
    int faults = 0;
    std::string_view mode;
    out << "      mode      stage  opens  % reached then  mastered at  seconds  % life left\n";
    for (const Feat& feat : feats) {
        const int level = masteredAt(trials, feat, seeds);
        // The level may be one above the highest, at which no team can be tried, so the highest
        // stands in. The column still prints the greater number.
        const Attempt then = attempt(trials, feat, std::min(level, CHARACTER_MAX_LEVEL), seeds);
        out << std::setw(10) << feat.mode << std::setw(11) << feat.stages.back();
        cell(7, feat.opens);
        // Prints 0 where no opening level is known. Feats with a damage can show more than 100, as
        // the share is not capped.
        cell(16, feat.opens ? 100 * attempt(trials, feat, feat.opens, seeds).reached : 0);
        cell(13, level);
        cell(9, then.seconds);
        cell(13, 100 * then.life);
        const char* fault = faultOf(feat, level, then);
        // exchange stores the present mode and gives back the one before, so this is true only for
        // the first feat of a mode, and only then are the extra fights played. Its verdict
        // replaces that of faultOf, so a line counts as one fault at most.
        if (std::exchange(mode, feat.mode) != feat.mode && !welcomes(trials, feat, seeds))
            fault = "too hard on its first day";
        if (fault) {
            out << "  " << fault;
            ++faults;
        }
        out << '\n';
    }
    out << faults << " of " << feats.size() << " don't suit their players\n";
    return faults;
}

}  // namespace game::combat
