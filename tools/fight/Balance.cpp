/*
 * Plays campaign stages through Trials and weighs the share of wins, the length and the life left
 * against fixed bounds. printBalance and printTuning walk the same list of stages and share
 * levelOfComers, wonBelow and faultOf, so a stage is judged alike in both. The first only reports;
 * the second lets a Tuner look for better percentages of life and attack in its own copy of the
 * row. Each judgement costs whole series of fights, so the number of seeds decides both the
 * running time and how steady the verdicts are.
 */
#include "tools/fight/Balance.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <ostream>

#include "app/config/campaign/CampaignRules.h"

namespace game::combat {

namespace {

// The heading in printBalance spells out this 20 as text, so the two have to change together.
constexpr int LEVELS_BELOW = 20;

/// All stages after the tutorial's area, with their first-time variants and the ruins.
std::vector<const StageRow*> campaign(const Tables& tables) {
    // The first row of the fortress table stands for the tutorial, and a stage counts when its
    // fortress has a greater ID.
    const int64_t tutorial = tables.all<FortressRow>()[0].ID;
    // Holds pointers, not copies, so the tables' rows must stay in place while the list is in use.
    std::vector<const StageRow*> stages;
    for (const StageRow& stage : tables.all<StageRow>())
        if (stage.Belong_Fortress > tutorial) stages.push_back(&stage);
    for (const StageRow& stage : tables.all<Stage_YijiRow>()) stages.push_back(&stage);
    return stages;
}

/// The share of wins of teams that come far too early; 0 where nobody can.
double wonBelow(Trials& trials, const StageRow& stage, int seeds, int firstSeed = 1) {
    // Comers of level 20 would leave level 0 here, which gives 0 without a fight; comers of level
    // 21 are tried at level 1.
    const int level = levelOfComers(trials.tables(), stage.Stage_ID) - LEVELS_BELOW;
    return level < 1 ? 0 : trials.outcome(stage, level, seeds, firstSeed).won;
}

// Null means that the stage suits. The first fault found wins, and a share of exactly one half
// counts against the stage on both sides: as too hard for its own comers, as too easy for those
// below.
const char* faultOf(const Trials::Outcome& outcome, double below) {
    constexpr double MOST = 0.5, BADLY_HURT = 0.4, SHORTEST = 15, LONGEST = 70;
    if (outcome.won <= MOST || outcome.life < BADLY_HURT) return "too hard";
    if (below >= MOST) return "too easy";
    if (outcome.seconds < SHORTEST) return "too short";
    return outcome.seconds > LONGEST ? "too long" : nullptr;
}

/// Fits one stage: its life to the time that it shall take, its attack to how it shall end.
class Tuner {
public:
    Tuner(Trials& trials, const StageRow& stage, int seeds)
        : trials_(trials),
          stage_(stage),
          level_(levelOfComers(trials.tables(), stage.Stage_ID)),
          seeds_(seeds) {
        // The first levels are short and gentle.
        const double hardship = std::min(1.0, level_ / 30.0);
        // At level 15 hardship is 0.5, so a stage without a boss aims at 24 * 1.175 = 28.2 seconds
        // and 0.775 of the life left. From level 30 on the aims stay at 32.4 seconds and 0.7, or
        // 45.9 seconds and 0.6 with a boss.
        seconds_ = (stage.Boss_Image.boss ? 34 : 24) * (1 + 0.35 * hardship);
        lifeLeft_ = (stage.Boss_Image.boss ? 0.75 : 0.85) - 0.15 * hardship;
    }
    bool suits() { return !faultOf(outcome(), wonBelow(trials_, stage_, seeds_, FIRST_SEED)); }
    void fit() {
        // Life and attack act on each other: longer fights wear the team more, and a worn team
        // fights differently. So both are fitted twice, the second time with a narrower search for
        // the attack.
        fitLife();
        fitAttack(4, 5);
        fitLife();
        fitAttack(1.5, 4);
    }
    int life() const { return int(stage_.Att_Aid[LIFE]); }
    int attack() const { return int(stage_.Att_Aid[ATTACK]); }

private:
    enum Aid { LIFE, ATTACK, MAGIC_ATTACK };
    // wonBelow starts from seed 1 by default, as printBalance uses it, so the fitting has to name
    // its own start in each call.
    static constexpr int FIRST_SEED = 1001;

    Trials::Outcome outcome() { return trials_.outcome(stage_, level_, seeds_, FIRST_SEED); }
    // At least 1 percent, as fitLife multiplies the present value and could not get away from 0.
    static double whole(double percent) { return std::max(1.0, std::round(percent)); }
    void setAttack(double percent) {
        stage_.Att_Aid[ATTACK] = stage_.Att_Aid[MAGIC_ATTACK] = whole(percent);
    }

    void fitLife() {
        // Takes the time as proportional to life: 100 percent that last 20 seconds become 140
        // where 28 are wanted. That is only roughly true, so a second round corrects the first
        // with new fights.
        for (int round = 0; round < 2; ++round)
            stage_.Att_Aid[LIFE] = whole(life() * seconds_ / outcome().seconds);
    }

    /// Hard enough: the team is worn as it should be and early comers lose, or it begins to lose.
    bool isHardEnough() {
        // These limits are stricter than those of faultOf, which leaves room for other luck. The
        // fights of the early comers are the last condition, so they are played only when the own
        // team wins often enough and is worn enough.
        constexpr double SURE = 0.8, RARE = 0.2;
        const Trials::Outcome own = outcome();
        return own.won < SURE ||
               (own.life < lifeLeft_ && wonBelow(trials_, stage_, seeds_, FIRST_SEED) <= RARE);
    }

    /// A bisection within so many times the present attack.
    void fitAttack(double reach, int steps) {
        // Percentages work as factors, so the middle is the geometric one: a present attack of 100
        // with a reach of 4 gives 25 to 400 and tries 100 first, then 50 or 200. Five steps shrink
        // that range to a factor of about 1.09. It relies on a stage getting harder as its attack
        // grows.
        double low = attack() / reach, high = attack() * reach;
        for (int step = 0; step < steps; ++step) {
            const double middle = std::sqrt(low * high);
            setAttack(middle);
            (isHardEnough() ? high : low) = middle;
        }
        // The last value tried is now one end of the range, so the middle of what remains is set.
        setAttack(std::sqrt(low * high));
    }

    Trials& trials_;
    StageRow stage_;
    int level_, seeds_;
    double seconds_ = 0, lifeLeft_ = 0;
};

}  // namespace

int levelOfComers(const Tables& tables, int64_t stage) {
    constexpr double AHEAD = 3, UNTIL = 8, NO_MORE = 14;
    const double level = levelOfStage(tables, stage);
    // Adds 3 levels up to level 8, fewer after that and none from 14 on, then cuts off the
    // fraction: 11 becomes 12.5 and so 12.
    return int(level + AHEAD * std::clamp((NO_MORE - level) / (NO_MORE - UNTIL), 0.0, 1.0));
}

int printBalance(std::ostream& out, Trials& trials, int seeds) {
    const auto cell = [&](int width, double value) {
        // Rounds for the eye only. A share of 0.504 is printed as 50 and still passes the bound of
        // one half, as faultOf gets the exact number.
        out << std::setw(width) << std::lround(value);
    };
    const std::vector<const StageRow*> stages = campaign(trials.tables());
    int faults = 0;
    out << "    stage  level    power  % won  seconds  % life left  % won 20 levels below\n";
    for (const StageRow* stage : stages) {
        const Trials::Outcome own =
            trials.outcome(*stage, levelOfComers(trials.tables(), stage->Stage_ID), seeds);
        const double below = wonBelow(trials, *stage, seeds);
        out << std::setw(9) << stage->Stage_ID;
        cell(7, levelOfComers(trials.tables(), stage->Stage_ID));
        cell(9, own.power);
        cell(7, own.won * 100);
        cell(9, own.seconds);
        cell(13, own.life * 100);
        cell(23, below * 100);
        if (const char* fault = faultOf(own, below)) {
            out << "  " << fault;
            ++faults;
        }
        out << '\n';
    }
    out << faults << " of " << stages.size() << " stages don't suit their level\n";
    return faults;
}

void printTuning(std::ostream& out, Trials& trials, int seeds) {
    out << "Stage_ID\tLife\tAttack\n";
    for (const StageRow* stage : campaign(trials.tables())) {
        Tuner tuner(trials, *stage, seeds);
        // A stage that suits keeps its present percentages, so running this again on fitted tables
        // changes little.
        if (!tuner.suits()) tuner.fit();
        out << stage->Stage_ID << '\t' << tuner.life() << '\t' << tuner.attack() << '\n';
    }
}

}  // namespace game::combat
