#include "app/module/common/LoadingUIController.h"

#include "app/Registry.h"
#include "app/config/Notice.h"
#include "app/config/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/CommonOptions.h"
#include "app/manager/IxoAudio.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Bar.h"
#include "engine/ui/LayoutRules.h"

namespace game::common {

namespace {

constexpr int PICTURES = 6;
constexpr double BAR_LENGTH = 612;
constexpr double HINT_TIME = 3, CLOSE_AFTER = 0.1;
constexpr int64_t DID_YOU_KNOW = 500038;

}  // namespace

void LoadingUIController::viewDidLoad() {
    const int given = arguments<LoadingOptions>().image_index;
    const int64_t picture = given > 0 ? given : engine::random(1, PICTURES);
    view().get<engine::Sprite>("bg").setPicture("View/Common/loadings/loading_scene_" +
                                                std::to_string(picture) + ".jpg");
    engine::layOut(view().content());
    showFigure();
    showHint();
    every(HINT_TIME, [this] { showHint(); });

    ixo.audio->unpreload();
    ixo.audio->addPreLoadCommon();
    updates_ = perFrame([this] { update(); });
    update();
}

void LoadingUIController::showFigure() {
    ex::skeleton(op().file("19010015")
                     .animation({.name = "animation", .loop = true})
                     .pos(0, 20)
                     .to(view().get("loading_point")));
}

void LoadingUIController::showHint() {
    const auto& hints = ixo.data->all<NoticeRow>();
    const auto& hint = hints[engine::random(0, int64_t(hints.size()) - 1)];
    view()
        .get<engine::Label>("loading.txt")
        .setText(ixo.string(DID_YOU_KNOW) + ixo.string(hint.NOTICE));
}

double LoadingUIController::percent() const {
    const auto source = arguments<LoadingOptions>().dataSource.lock();
    const Preloader* loading = source ? static_cast<Controller&>(*source).loading() : nullptr;
    if (!loading) return 100;
    return loading->count() > 0 ? 100.0 * loading->finished() / loading->count() : 0;
}

void LoadingUIController::update() {
    const double done = percent();
    view().get<engine::Bar>("loading.process").setPercent(done);
    view().get("loading_point").setX(done * BAR_LENGTH / 100);
    if (ixo.audio->preloadNext() || done < 100) return;
    stop(updates_);
    once(CLOSE_AFTER, [this] { close(); });
}

}  // namespace game::common
