#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

namespace engine {

namespace detail {
void loadLater(std::type_index kind, const std::string& name,
               std::function<std::shared_ptr<void>()> load,
               std::function<void(const std::shared_ptr<void>&)> done);
}

/// Loads an asset (a texture, a skeleton, a sound …) without holding up the game: all such loads
/// wait in one queue, on which the frame loop spends up to 8 ms a frame, and at least one load.
///
/// `done` is called once, in a later frame, with the asset or with null. Loads of the same kind and
/// name that overlap are joined: one load, one asset, each caller called in the order of asking.
/// What is loaded already is the caller's to know; the queue forgets an asset once it is delivered.
template <class Asset>
void loadLater(const std::string& name, std::function<std::shared_ptr<Asset>()> load,
               std::function<void(std::shared_ptr<Asset>)> done) {
    detail::loadLater(typeid(Asset), name, std::move(load),
                      [done = std::move(done)](const std::shared_ptr<void>& asset) {
                          done(std::static_pointer_cast<Asset>(asset));
                      });
}

}  // namespace engine
