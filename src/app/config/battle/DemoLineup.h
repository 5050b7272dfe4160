#pragma once

#include <array>
#include <vector>

#include "app/config/heroes/Units.h"
#include "app/config/table/Tables.h"

namespace game {

/// A hero or pet of the demo battle, who is made from tables instead of a player's records.
struct DemoRole {
    int idx = 0;  ///< place in the formation
    int64_t id = 0;
    int level = 1;
    int star = 1;
    int evolve = 1;
    int skillLevel = 1;                 ///< of all skills
    std::array<int, 3> talentLevels{};  ///< of all talents of a page
    std::vector<Learned> skill_list, talent_list;
};

/// The built-in line-up with which fights are tried out without a server.
struct DemoLineup {
    std::vector<DemoRole> left;
    int64_t stage = 0;  ///< whose monsters stand on the right; 0: the right team does
    std::vector<DemoRole> right;
};
DemoLineup demoLineup();
/// Teaches each role that fights its skills and talents.
void complete(const Tables& tables, DemoLineup& lineup);

}  // namespace game
