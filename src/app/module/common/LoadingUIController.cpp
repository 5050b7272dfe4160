/*
 * Polls the covered screen's preloader once a frame, and closes shortly after the pictures are
 * complete and preloadNext() returns false.
 */
#include "app/module/common/LoadingUIController.h"

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/module/common/Options.h"

namespace game::common {

namespace {

constexpr double CLOSE_AFTER = 0.1, LOADING_BAR = 612;

}  // namespace

void LoadingUIController::viewDidLoad() {
    cover_.emplace(view(), LOADING_BAR, arguments(LOADING).image_index);
    ixo.audio->unpreload();
    ixo.audio->addPreLoadCommon();
    updates_ = perFrame([this] { update(); });
    update();
}

double LoadingUIController::percent() const {
    const auto source = arguments(LOADING).dataSource.lock();
    const Preloader* loading = source ? static_cast<Controller&>(*source).loading() : nullptr;
    // A source that is gone or has no preloader counts as complete, so the cover doesn't wait for
    // it.
    if (!loading) return 100;
    return loading->count() > 0 ? 100.0 * loading->finished() / loading->count() : 0;
}

void LoadingUIController::update() {
    const double done = percent();
    cover_->setPercent(done);
    // preloadNext() stands first so that it runs in each frame, not only once the pictures are
    // done.
    if (ixo.audio->preloadNext() || done < 100) return;
    stop(updates_);
    once(CLOSE_AFTER, [this] { close(); });
}

}  // namespace game::common
