#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What a team of one tier wins and loses against each of the six tiers.
struct Team_Fight_GoalRow {
    static constexpr const char* TABLE = "Team_Fight_Goal";
    int Rank = 0;
    std::vector<int> QT;
    std::vector<int> BY;
    std::vector<int> HJ;
    std::vector<int> BJ;
    std::vector<int> ZS;
    std::vector<int> WZ;
    template <class Columns>
    static void columns(Columns& c) {
        c("Rank", &Team_Fight_GoalRow::Rank)("QT", &Team_Fight_GoalRow::QT)(
            "BY", &Team_Fight_GoalRow::BY)("HJ", &Team_Fight_GoalRow::HJ)(
            "BJ", &Team_Fight_GoalRow::BJ)("ZS", &Team_Fight_GoalRow::ZS)("WZ",
                                                                          &Team_Fight_GoalRow::WZ);
    }
};

}  // namespace game
