/*
 * Turns a character's id into a skeleton file and has the asset cache load it asynchronously.
 */
#include "app/components/figures/FigureCache.h"

#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/Folders.h"
#include "app/extension/AssetCache.h"

namespace game {

void cacheFigure(int64_t character, std::function<void()> loaded) {
    // Someone without resources gets the figure that CharacterSkeleton falls back to as well.
    const int64_t shown = isCharacterResExist(character) ? character : CharacterSkeleton::STRANGER;
    ex::skeletonAssets().cacheAsync(figureFile(SPINE_PATH, shown),
                                    [loaded = std::move(loaded)](const auto&) { loaded(); });
}

}  // namespace game
