#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/files/LoadQueue.h"

namespace engine {

/// Makes a class an asset that everybody shares who names the same file: it stays loaded while
/// anybody holds its pointer. `Asset::read(name)` loads one, or answers null.
template <class Asset>
class SharedAsset {
public:
    using Ptr = std::shared_ptr<Asset>;

    /// The asset of this name, loaded at once if nobody holds it; null when it can't be read.
    static Ptr get(const std::string& name) {
        if (Ptr known = held()[name].lock()) return known;
        Ptr loaded = Asset::read(name);
        held()[name] = loaded;
        return loaded;
    }
    /// Loads without holding up the game. An asset that somebody holds is reported inside the call,
    /// any other in a later frame; one that can't be read as null.
    static void load(const std::string& name, std::function<void(Ptr)> done) {
        if (Ptr known = held()[name].lock()) return done(std::move(known));
        loadLater<Asset>(
            name, [name] { return get(name); }, std::move(done));
    }

private:
    static std::unordered_map<std::string, std::weak_ptr<Asset>>& held() {
        static std::unordered_map<std::string, std::weak_ptr<Asset>> assets;
        return assets;
    }
};

}  // namespace engine
