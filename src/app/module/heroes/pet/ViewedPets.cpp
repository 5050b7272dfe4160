/*
 * Counts the pets viewed and empties the asset caches when the count is full.
 */
#include "app/module/heroes/pet/ViewedPets.h"

#include "app/Registry.h"
#include "app/extension/AssetCache.h"
#include "app/manager/ModuleUtils.h"
#include "engine/draw/Pictures.h"

namespace game::pet {

void noteViewedPet(int64_t rid) {
    constexpr size_t MOST_KEPT = 10;
    // Checked before adding: with ten noted, the next one starts again at one.
    if (ixo.module->getCacheTable().size() >= MOST_KEPT) releaseViewedPets();
    ixo.module->pushCacheTable(rid);
}

void releaseViewedPets() {
    ex::gafAssets().clear();
    ex::skeletonAssets().clear();
    engine::pictures::purge();
    ixo.module->clearCacheTable();
}

}  // namespace game::pet
