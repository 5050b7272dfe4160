#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/anim/FlipBookAsset.h"
#include "engine/anim/SkeletonAsset.h"

namespace game {

/// Keeps figures or flip-books loaded from one use to the next, until it is cleared. The engine
/// itself forgets an asset with the last node that shows it.
template <class Asset>
class AssetCache {
public:
    using Ptr = std::shared_ptr<Asset>;

    /// Loaded at once when it isn't there; null when it can't be read.
    Ptr cache(const std::string& file);
    /// Loads without holding up the game. One that is there is reported inside the call; loads of
    /// one file that overlap are one load.
    void cacheAsync(const std::string& file, std::function<void(Ptr)> done = {});
    void uncache(const std::string& file) { assets_.erase(file); }
    /// Forgets all that nobody else holds.
    void clear();

protected:
    std::map<std::string, Ptr> assets_;
};

/// Flip-books, by the name "X.gaf".
class GAFAssetCache : public AssetCache<engine::FlipBookAsset> {
public:
    /// The frames per second of all that show it and have no rate of their own.
    void setFPS(const std::string& file, double fps);  ///< unused
};

/// Figures, by the base name of their files.
using SkeletonAssetCache = AssetCache<engine::SkeletonAsset>;

namespace ex {

GAFAssetCache& gafAssets();
SkeletonAssetCache& skeletonAssets();

/// Most flip-books have a folder of their own: "Effect/View/Pve/huojian/huojian.gaf".
std::string flipBookFile(const std::string& folder, const std::string& name);
/// A flip-book whose file ends in "_Add.gaf" is drawn as light.
bool isLight(std::string file);

}  // namespace ex

}  // namespace game
