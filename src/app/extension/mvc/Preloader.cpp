/*
 * Collects files in a set, loads them all at once and calls back when the last one is done. Each
 * load hands its asset to a State, which holds the assets and compares the number finished with
 * the number started. The loads know that State by weak pointers, so once the preloader is gone
 * their results are dropped and `done` isn't called.
 */
#include "app/extension/mvc/Preloader.h"

#include <algorithm>

#include "app/config/text/FormatText.h"
#include "engine/anim/FlipBookAsset.h"
#include "engine/anim/SkeletonAsset.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"

namespace game {

void Preloader::add(const std::string& file) {
    // Without a dot rfind gives npos, and npos + 1 is 0, so the whole name is the ending: "hero"
    // becomes a skeleton, which needs both "hero.json" and "hero.atlas".
    const std::string ending = file.substr(file.rfind('.') + 1);
    const bool picture = ending == "png" || ending == "jpg" || ending == "pvr" || ending == "ccz";
    const Kind kind = picture ? Kind::Picture : ending == "gaf" ? Kind::FlipBook : Kind::Skeleton;
    const bool exists = kind == Kind::Skeleton ? engine::files::exists(file + ".json") &&
                                                     engine::files::exists(file + ".atlas")
                                               : engine::files::exists(file);
    if (exists)
        files_.insert({kind, file});
    else
        engine::logInfo("screen", "[Preload]: file not exist:" + file);
}

// Unlike add, this takes the names as the layout gives them, without looking whether the files
// exist.
void Preloader::addLayout(const std::string& file) {
    const auto assets = engine::layouts::assets(file);
    for (const std::string& name : assets.pictures) files_.insert({Kind::Picture, name});
    for (const std::string& name : assets.flipBooks) files_.insert({Kind::FlipBook, name});
    for (const std::string& name : assets.skeletons) files_.insert({Kind::Skeleton, name});
}

void Preloader::start(std::function<void()> done) {
    const auto amount = [this](Kind kind) {
        return int(std::ranges::count(files_, kind, &File::kind));
    };
    engine::logInfo(
        "screen", formatText("[Preload] textures:{1}, gafs:{2}, spines:{3}", amount(Kind::Picture),
                             amount(Kind::FlipBook), amount(Kind::Skeleton)));
    if (files_.empty()) return done();
    // Count and callback have to be in place before the first load, since a load may finish inside
    // its call. With the count still 0, `finished` would go past it and `done` would never run.
    state_->count = count();
    state_->done = std::move(done);
    // Where all are loaded already, `done` may end this preloader in the last turn of the loop.
    const std::set<File> files = files_;
    for (const File& file : files)
        load(file, [weak = std::weak_ptr(state_)](std::shared_ptr<const void> asset) {
            // The lock also keeps the State alive through finish, even if `done` destroys the
            // preloader.
            if (const auto state = weak.lock()) state->finish(std::move(asset));
        });
}

void Preloader::load(const File& file, std::function<void(std::shared_ptr<const void>)> done) {
    switch (file.kind) {
        case Kind::Picture:
            return engine::pictures::load(
                file.name, [done](const engine::Picture& picture) { done(picture.texture); });
        case Kind::FlipBook:
            return engine::FlipBookAsset::load(file.name, done);
        case Kind::Skeleton:
            return engine::SkeletonAsset::load(file.name, done);
    }
}

void Preloader::State::finish(std::shared_ptr<const void> asset) {
    // An asset that is null is kept and counted too, so a failed load can't hold up the end.
    assets.push_back(std::move(asset));
    // The callback is taken out of the State before it runs, so it can't be called a second time.
    if (++finished == count) std::exchange(done, nullptr)();
}

}  // namespace game
