/*
 * Builds a fixed line-up for a fight without a server and fills in what its roles know. demoLineup
 * gives only ids and levels; complete must follow, as it looks up each fighting role's character
 * and talent lines and adds them to the role's lists.
 */
#include "app/config/battle/DemoLineup.h"

#include <algorithm>
#include <stdexcept>

#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/TalentRules.h"

namespace game {

namespace {

// An id of 0 stands for no skill. A known id keeps its first level, so completing a role twice
// adds nothing.
void learn(std::vector<Learned>& list, int64_t id, int level) {
    const bool known = std::any_of(list.begin(), list.end(), [&](auto& at) { return at.id == id; });
    if (id != 0 && !known) list.push_back({id, level});
}

void complete(const Tables& tables, DemoRole& role) {
    const CharacterRow* row = tables.find<CharacterRow>(role.id);
    if (!row) throw std::runtime_error("demo line-up: no character " + std::to_string(role.id));
    const auto learnAll = [&](const std::vector<SkillEntry>& skills) {
        for (const SkillEntry& skill : skills) learn(role.skill_list, skill.id, role.skillLevel);
    };
    learnAll({row->Nor_Skill});
    learnAll(row->Skill_List);
    learnAll({row->Combo_Skill});
    learnAll(row->Passive_Skill_1);
    learnAll(row->Passive_Skill_2);
    learnAll(row->Passive_Skill_3);
    learnAll(row->Passive_Skill_4);

    const std::vector<TalentLine>& lines = getTalentList(tables, role.id);
    for (size_t line = 0; line < lines.size() && line / 3 < role.talentLevels.size(); ++line)
        if (const int level = role.talentLevels[line / 3])
            for (const TalentCell& cell : lines[line]) learn(role.talent_list, cell.talent, level);
}

}  // namespace

DemoLineup demoLineup() {
    const auto role = [](int idx, int64_t id) {
        return DemoRole{.idx = idx,
                        .id = id,
                        .level = 30,
                        .star = 5,
                        .evolve = 1,
                        .skillLevel = 10,
                        .talentLevels = {10, 0, 10}};
    };
    const std::vector<DemoRole> team = {role(1, 11100000), role(2, 10050011)};
    // As the stage isn't 0, its monsters fight on the right; the right team counts only once stage
    // is set to 0.
    return {.left = team, .stage = 50020003, .right = team};
}

void complete(const Tables& tables, DemoLineup& lineup) {
    for (DemoRole& role : lineup.left) complete(tables, role);
    // With a stage the right team doesn't fight, so its lists stay as they are and its ids aren't
    // checked.
    if (lineup.stage == 0)
        for (DemoRole& role : lineup.right) complete(tables, role);
}

}  // namespace game
