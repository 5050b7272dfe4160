/*
 * Collects the flip books named by the login background's layout and caches them in sequence, then
 * calls done.
 */
#include "app/module/login/LoginService.h"

#include <deque>
#include <memory>
#include <string>

#include "app/Service.h"
#include "app/extension/AssetCache.h"
#include "engine/layout/Layouts.h"

namespace game {

namespace {

// Takes one file off the queue and calls itself from the load's callback with the rest. The
// callback ignores its argument, and an empty queue calls done at once.
void cacheNext(std::deque<std::string> files, std::function<void()> done) {
    if (files.empty()) return done();
    const std::string file = files.front();
    files.pop_front();
    ex::gafAssets().cacheAsync(
        file, [files = std::move(files), done = std::move(done)](auto) { cacheNext(files, done); });
}

}  // namespace

void LoginService::cacheLoginAssets(std::function<void()> done) {
    const auto films = engine::layouts::assets("View/LoginUI/LoginBackgroundUI.csb").flipBooks;
    cacheNext({films.begin(), films.end()}, std::move(done));
}

const Service loginService{&Registry::loginService};

}  // namespace game
