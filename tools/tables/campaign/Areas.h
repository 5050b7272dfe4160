#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a designer decides about an area of the campaign. Its row in Fortress and its stages follow
/// from this and from its number: areas are counted from 1, over all chapters.
struct AreaPlan {
    static constexpr const char* TABLE = "Areas";
    int64_t ID = 0;
    int Stages = 0;
    int ENTER_LEVEL = 0;
    int Template = 0;  // its layout on the campaign map
    int Map = 0;       // its battlefield
    int64_t Ruin = 0;
    /// Who lives there and who waits at its end, for the stages that name no monsters of their own.
    std::vector<int64_t> Foes;
    int64_t Boss = 0;
    COLUMNS(AreaPlan, ID, Stages, ENTER_LEVEL, Template, Map, Ruin, Foes, Boss)

    int chapter() const { return int(ID / 10'000 % 1000); }
};

constexpr int64_t campaignStageId(int area, int stage) {
    return 50'000'000 + 10'000 * area + stage;
}
/// The name of an area; those of its stages follow it.
constexpr int64_t areaName(int area) { return 100'110'000 + 20 * area; }

}  // namespace game
