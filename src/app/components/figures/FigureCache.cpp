#include "app/components/figures/FigureCache.h"

#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/Folders.h"
#include "app/extension/AssetCache.h"

namespace game {

void cacheFigure(int64_t character, std::function<void()> loaded) {
    const std::string name =
        std::to_string(isCharacterResExist(character) ? character : CharacterSkeleton::STRANGER);
    ex::skeletonAssets().cacheAsync(SPINE_PATH + name + "/" + name,
                                    [loaded = std::move(loaded)](const auto&) { loaded(); });
}

}  // namespace game
