/*
 * Finds the music's name in the row of a campsite or stage, with a fixed piece for id 1225 and an
 * empty name for an unknown id.
 */
#include "app/config/Music.h"

#include "app/config/campaign/Stage.h"
#include "app/config/town/Camp.h"

namespace game {

namespace {

constexpr int64_t CHRISTMAS = 1225;  ///< as a campsite or a stage
constexpr const char* CHRISTMAS_MUSIC = "White Christmas";

}  // namespace

std::string musicOfCampsite(const Tables& tables, int64_t campsite) {
    // Tested before the lookup, so a row with this id is not consulted.
    if (campsite == CHRISTMAS) return CHRISTMAS_MUSIC;
    const auto* camp = tables.find<CampRow>(campsite);
    return camp ? camp->BGM : "";
}

std::string musicOfStage(const Tables& tables, int64_t stage) {
    if (stage == CHRISTMAS) return CHRISTMAS_MUSIC;
    // A campaign row wins even if its BGM is empty; ruins are searched only for ids that Stage
    // lacks.
    if (const auto* row = tables.find<StageRow>(stage)) return row->BGM;
    const auto* ruin = tables.find<Stage_YijiRow>(stage);
    return ruin ? ruin->BGM : "";
}

}  // namespace game
