/*
 * Builds the shared part of a loading screen in the constructor; after that its owner only reports
 * progress through setPercent(). The view is kept by reference and its timer captures this object,
 * so the cover must stay at one address for as long as that timer runs.
 */
#include "app/module/common/LoadingCover.h"

#include "app/Registry.h"
#include "app/config/login/Notice.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "engine/base/Random.h"
#include "engine/layout/LayoutRules.h"
#include "engine/ui/Bar.h"

namespace game::common {

namespace {

constexpr int PICTURES = 6;
constexpr double HINT_TIME = 3;

}  // namespace

LoadingCover::LoadingCover(View& view, double way, int picture) : view_(view), way_(way) {
    // A number above 0 is used as it is, without a check against PICTURES.
    const int64_t number = picture > 0 ? picture : engine::random(1, PICTURES);
    view.get<engine::Sprite>("bg").setPicture("View/Common/loadings/loading_scene_" +
                                              std::to_string(number) + ".jpg");
    engine::layOut(view.content());
    ex::skeleton(op().file("19010015")
                     .animation({.name = "animation", .loop = true})
                     .scaleX(-1)  // it runs to the right
                     .pos(0, 20)
                     .to(view.get("loading_point")));
    showHint();
    view.every(HINT_TIME, [this] { showHint(); });
    setPercent(0);
}

void LoadingCover::setPercent(double percent) {
    view_.get<engine::Bar>("loading.process").setPercent(percent);
    // With a way of 612, 50 percent puts the runner at x = 306.
    view_.get("loading_point").setX(percent * way_ / 100);
}

void LoadingCover::showHint() {
    const auto& hints = ixo.data->all<NoticeRow>();
    // Nothing remembers the last hint, so the same one may follow itself.
    const auto& hint = hints[engine::random(0, int64_t(hints.size()) - 1)];
    view_.get<engine::Label>("loading.txt")
        .setText(ixo.text("common.did_you_know") + ixo.string(hint.NOTICE));
}

}  // namespace game::common
