#pragma once

#include <functional>

#include "app/model/ResourceSync.h"

namespace game {

/// Shows what a reply has given, if there is anything to show:
///
///     showRewards(syncGeneral(resp.rsync()));
///
/// `seen` is called when the player has confirmed them; unused.
void showRewards(const ResourceSummary& summary, std::function<void()> seen = {});

}  // namespace game
