/*
 * Limits what viewed pets leave in the asset caches: once ten ids are kept, the next call empties
 * the caches and the list before it adds its own.
 */
#include "app/module/pet/ViewedPets.h"

#include "app/Registry.h"
#include "app/extension/utils/AssetCache.h"
#include "app/services/ModuleUtils.h"
#include "engine/draw/Pictures.h"

namespace game::pet {

constexpr size_t MOST_KEPT = 10;

void noteViewedPet(int64_t rid) {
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
