#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace game::common {

struct TitleLightOptions {
    /// Flip-books of its words, below EFFECT_PATH; one on "_Add.gaf" is drawn as light.
    std::vector<std::string> effects = {};
    std::string text = {};  ///< or plain words
};

/// The title of a celebration, in the middle of a holder: a ribbon that unfolds before rays, and
/// goes on shining. Each call plays it from the start.
///
///     showTitleLight(view().get("n_title"), {.effects = {"View/Awake/qianli.gaf"}});
void showTitleLight(engine::Node& holder, const TitleLightOptions& options);

}  // namespace game::common
