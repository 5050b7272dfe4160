#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/goods/Item.h"

namespace game {
struct StageRow;
}

namespace game::common {

/// One place where something can be obtained.
struct ItemSource {
    enum Kind { STAGE_YIJI, STAGE, FUNCTION, STRING, UNKNOWN };
    Kind type;
    int64_t source;  ///< the id of the stage, function or text
    bool available = true;
    std::string title = {};
    std::string description = {};
};

/// "Area-Stage" in "Chapter 3"; open as far as the player has come on the map.
ItemSource stageSource(const StageRow& stage);
/// Kinds that the client doesn't know, ruins, stages of the campaign, features, then places that
/// are only words.
std::vector<ItemSource> searchSources(const Sources& sources);

/// Opens the place's screen, or says that it is locked. `wanted` is what the player collects there.
void goToSource(const ItemSource& source, std::optional<ItemCount> wanted = {});

}  // namespace game::common
