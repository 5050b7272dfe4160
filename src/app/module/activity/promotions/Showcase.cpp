#include "app/module/activity/promotions/Showcase.h"

#include "app/Registry.h"
#include "app/components/Character.h"
#include "app/config/Folders.h"
#include "app/extension/utils/AssetCache.h"
#include "app/manager/GameManager.h"
#include "app/module/summon/Options.h"

namespace game::activity {

void showPet(engine::Node& stand, const CharacterLook& look) {
    stand.removeChildren();
    if (!isCharacterResExist(look.id)) return;
    // A load that a newer call has overtaken finds its place gone.
    const auto place = engine::make<engine::Node>();
    stand.add(place);
    const auto show = [&place = *place, look](const SkeletonAssetCache::Ptr&) {
        loadRole(look, -1, place, {.autoFit = true, .autoClean = true});
    };
    const std::string name = std::to_string(look.id);
    ex::skeletonAssets().cacheAsync(SPINE_PATH + name + "/" + name, weakly(place.get(), show));
}

void openPetInfo(int64_t pet) { ixo.game->openUI(summon::SUMMON_PET_INFO, {.id = pet}); }

}  // namespace game::activity
