#pragma once

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/mvc/Controller.h"
#include "engine/base/Log.h"

/// What the screens that show one pet or card have in common.
namespace game::summon {

/// Null for an unknown id, which is logged; the screen closes then.
template <class Row>
const Row* rowOrClose(Controller& screen, int64_t id) {
    if (const Row* row = ixo.data->find<Row>(id)) return row;
    engine::logWarning("summon", formatText("{1} has no row {2}", Row::TABLE, id));
    screen.nextFrame("close", [&screen] { screen.close(); });
    return nullptr;
}

/// Fills a view's nodes "name", "job", "aptitude" and "stars"; the stars have so many places at
/// least.
void showPetBadges(const View& view, const CharacterRow& pet, int places);

}  // namespace game::summon
