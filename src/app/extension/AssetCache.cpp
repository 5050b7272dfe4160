/*
 * Holds shared pointers to loaded assets by file name, so that an asset outlives the nodes showing
 * it. Loading at once and loading in the background fill the same map, and clearing it spares
 * whatever somebody else still shares. The game reaches one cache for each kind of asset, made on
 * first use.
 */
#include "app/extension/AssetCache.h"

#include <algorithm>
#include <cctype>
#include <type_traits>

#include "app/config/Folders.h"
#include "engine/base/Log.h"

namespace game {

template <class Asset>
typename AssetCache<Asset>::Ptr AssetCache<Asset>::cache(const std::string& file) {
    if (const auto known = assets_.find(file); known != assets_.end()) return known->second;
    Ptr asset = Asset::get(file);
    // A failed load isn't kept, so the next call tries the file again.
    if (asset) assets_[file] = asset;
    return asset;
}

template <class Asset>
void AssetCache<Asset>::cacheAsync(const std::string& file, std::function<void(Ptr)> done) {
    // The callback holds `this`, so the cache has to outlive a load that is under way.
    Asset::load(file, [this, file, done = std::move(done)](Ptr asset) {
        if (asset) assets_[file] = asset;
        if (done) done(std::move(asset));
    });
}

template <class Asset>
void AssetCache<Asset>::clear() {
    const std::string kind =
        std::is_same_v<Asset, engine::FlipBookAsset> ? " gaf asset cache" : " skeleton asset cache";
    std::erase_if(assets_, [&](const auto& entry) {
        const auto& [file, asset] = entry;
        // A count of 1 is the map's own pointer; with one more holder it is 2, and the entry
        // stays.
        const long holders = asset.use_count();
        if (holders == 1)
            engine::logInfo("assets", "clearing" + kind + " : " + file);
        else
            engine::logInfo("assets",
                            "sticking" + kind + ": " + file + " rc=" + std::to_string(holders));
        return holders == 1;
    });
}

// The template bodies stand in this file alone, so other files link to these two kinds.
template class AssetCache<engine::FlipBookAsset>;
template class AssetCache<engine::SkeletonAsset>;

void GAFAssetCache::setFPS(const std::string& file, double fps) {
    if (const auto known = assets_.find(file); known != assets_.end()) known->second->fps = fps;
}

GAFAssetCache& ex::gafAssets() {
    static GAFAssetCache cache;
    return cache;
}

SkeletonAssetCache& ex::skeletonAssets() {
    static SkeletonAssetCache cache;
    return cache;
}

std::string ex::flipBookFile(const std::string& folder, const std::string& name) {
    return EFFECT_PATH + folder + "/" + name + "/" + name + ".gaf";
}

bool ex::isLight(std::string file) {
    std::ranges::transform(file, file.begin(), [](unsigned char c) { return std::tolower(c); });
    return file.ends_with("_add.gaf");
}

}  // namespace game
