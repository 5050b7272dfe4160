/*
 * Fills the column ZHANDOULI of the tasks' table anew. For each row, the targets of the task lead
 * to fights, the fights to the level that wins them reliably, and that level to the average power
 * of its teams; the most demanding target decides. The whole new text is gathered in memory and
 * written over the file at the end, so an exception on the way leaves the old table untouched.
 */
#include "tools/fight/Errands.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <stdexcept>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/town/Task.h"
#include "app/config/town/TaskTargets.h"
#include "tools/fight/Feats.h"

namespace game::combat {

namespace {

constexpr const char* TASKS = "res/config/Task.tsv";

/// The easiest fight that serves; none where a defeat counts as well, or nobody has to fight.
Feat fightFor(const Tables& tables, const TaskTarget& target, const TaskNote& note) {
    if (target.type == "actower") {
        Feat climb{"", BattleType::CLIMB_TOWER, {}};
        // A target of 3 means floors 1 to 3 in one go, with the wounds carried along.
        for (int floor = 1; floor <= target.num; ++floor)
            climb.stages.push_back(towerStage(tables, 1, floor));
        return climb;
    }
    if (target.type == "acteamboss")
        return {"", BattleType::FORM_TEAM, {tables.all<Team_WarRow>()[0].Stage_ID}};

    std::vector<int64_t> stages = note.stage;
    // The second fortress, as the first is the tutorial's.
    if (target.type == "acstagenum") stages = tables.all<FortressRow>()[1].STAGE_LIST;
    if (target.type == "acrelic") stages = tables.all<Fortress_YijiRow>()[0].STAGE_LIST;
    std::ranges::sort(stages, {}, [&](int64_t stage) { return levelOfStage(tables, stage); });
    // Keeps only the stage of the lowest level. An empty list has to stay empty, as resize would
    // put a stage 0 into it.
    if (!stages.empty()) stages.resize(1);
    return {"", BattleType::PVE, stages};
}

/// Two digits are enough.
int64_t rounded(double power) {
    // For 12345 the unit is 1000, which gives 12000. The power must be above 0, as its logarithm
    // is taken.
    const double unit = std::pow(10, std::floor(std::log10(power)) - 1);
    return std::llround(std::round(power / unit) * unit);
}

class Suggestions {
public:
    Suggestions(Trials& trials, int seeds) : trials_(trials), seeds_(seeds) {}

    int64_t of(const TaskRow& task) {
        // Targets and notes are paired by position, so a task may have four targets at most.
        const TaskNote* notes[] = {&task.NOTE_1, &task.NOTE_2, &task.NOTE_3, &task.NOTE_4};
        int64_t most = 0;
        size_t n = 0;
        for (const TaskTarget& target : taskTargets(task))
            most = std::max(most, of(fightFor(trials_.tables(), target, *notes[n++])));
        return most;
    }

private:
    int64_t of(const Feat& fight) {
        constexpr double SURELY = 0.85;
        if (fight.stages.empty()) return 0;
        // Finding a level takes many fights, so tasks that lead to the same stages share one
        // result. The list of stages alone is the key.
        const auto [known, isNew] = powers_.try_emplace(fight.stages);
        if (isNew) {
            // masteredAt gives one more than the highest level when no level will do; then the
            // power at the highest level is suggested.
            const int level =
                std::min(masteredAt(trials_, fight, seeds_, SURELY), CHARACTER_MAX_LEVEL);
            known->second = rounded(attempt(trials_, fight, level, seeds_).power);
        }
        return known->second;
    }

    Trials& trials_;
    const int seeds_;
    std::map<std::vector<int64_t>, int64_t> powers_;
};

std::vector<std::string> cellsOf(const std::string& line) {
    std::vector<std::string> cells(1);
    // Each tab opens a new cell, so empty ones survive, also at the end of a line. The cast to
    // void gives both branches the same type.
    for (const char c : line) c == '\t' ? void(cells.emplace_back()) : cells.back().push_back(c);
    return cells;
}

}  // namespace

void suggestPowers(Trials& trials, int seeds) {
    std::ifstream file(TASKS);
    std::string line, text;
    if (!std::getline(file, line)) throw std::runtime_error(std::string("no ") + TASKS);
    const std::vector<std::string> columns = cellsOf(line);
    // Without that heading this is the number of columns, and at() below throws for a row that has
    // no more cells than the heading.
    const auto column = size_t(std::ranges::find(columns, "ZHANDOULI") - columns.begin());
    text = line + '\n';
    for (Suggestions suggestions(trials, seeds); std::getline(file, line); text += '\n') {
        std::vector<std::string> cells = cellsOf(line);
        // The first cell is the task's ID and has to be a number, so a blank line ends the run
        // with an exception.
        cells.at(column) =
            std::to_string(suggestions.of(trials.tables().get<TaskRow>(std::stoll(cells.front()))));
        for (size_t i = 0; i < cells.size(); ++i) text += (i ? "\t" : "") + cells[i];
    }
    // Opening the file empties it, so this has to come after the last line is read.
    std::ofstream(TASKS) << text;
}

}  // namespace game::combat
