/*
 * Loads a scene's files and sounds behind a cover, then calls back. viewDidLoad() must have made
 * the cover before startQueue() is called, which starts load() at once or hands it to the
 * campsite's setup. From then on update() runs each frame until the files are finished and
 * preloadNext() returns false. The caller's own steps only move the bar; the callback doesn't wait
 * for them.
 */
#include "app/module/common/SceneLoadingController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/common/Options.h"

namespace game::common {

namespace {

constexpr int ABOVE_ALL = 10'000;
constexpr double SCENE_BAR = 610;

}  // namespace

void SceneLoadingController::adjust(ScreenOptions& options) { options.zorder = ABOVE_ALL; }

void SceneLoadingController::viewDidLoad() {
    using namespace engine;
    cover_.emplace(view(), SCENE_BAR);
    view()
        .get("loading.process")
        .run(act::forever(act::sequence(act::fadeTo(1, 0.7 * 255), act::fadeTo(1, 255))));
    ixo.trigger->removeBlack();
}

void SceneLoadingController::startQueue(std::function<void()> loaded) {
    loaded_ = std::move(loaded);
    if (arguments(SCENE_LOADING).request_camp)
        ixo.trigger->initCampsite(ixo.user->role.campsite,
                                  engine::weakly(this, [this] { load(); }));
    else
        load();
}

void SceneLoadingController::load() {
    const auto& options = arguments(SCENE_LOADING);
    if (options.audiopreload == SoundPlan::TOWN) {
        ixo.audio->unpreload();
        ixo.audio->addPreLoadCommon();
    } else if (options.audiopreload == SoundPlan::BATTLE) {
        ixo.audio->unpreloadCommon();
        ixo.audio->addPreLoadBattle();
    }
    for (const std::string& file : options.images) files_.add(file);
    files_.start([] {});
    updates_ = perFrame([this] { update(); });
}

void SceneLoadingController::update() {
    showPercent();
    if (ixo.audio->preloadNext() || files_.finished() < files_.count()) return;
    stop(updates_);
    // Moved into a local first, so it runs once and outlives its own call even if this controller
    // goes.
    if (const auto loaded = std::exchange(loaded_, nullptr)) loaded();
}

void SceneLoadingController::onOtherComplete() {
    ++others_;
    showPercent();
}

void SceneLoadingController::showPercent() {
    const auto& options = arguments(SCENE_LOADING);
    const int listed = int(options.images.size()), all = listed + options.otherCount;
    // With 10 files listed, 8 counted, 3 finished and 1 of 2 other steps taken, this is 10 - 5 + 1
    // = 6 of 12, or 50 percent.
    const int done = listed - (files_.count() - files_.finished()) + others_;  // missing ones too
    cover_->setPercent(all ? std::floor(100.0 * done / all) : 100);
}

}  // namespace game::common
