/*
 * Slides two black bars in from above and below the screen, and out again. show and hide both end
 * in slide, which remembers the direction in shown_ and ignores a repeated one.
 */
#include "app/module/story/talks/BlackBanner.h"

#include "engine/base/Errors.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double HEIGHT = 60, BAR_SLIDE = 0.5;

// On a screen 640 high the upper bar rests at 640 and shows at 580; the lower one goes from -60 to
// 0.
Vec2 upperPlace(bool in) { return {0, director().screen().height - (in ? HEIGHT : 0)}; }
Vec2 lowerPlace(bool in) { return {0, in ? 0 : -HEIGHT}; }

}  // namespace

BlackBanner::BlackBanner() {
    setName("BlackBanner");
    for (NodePtr* bar : {&upper_, &lower_})
        add(*bar = std::make_shared<ColorLayer>(BLACK, Size{director().screen().width, HEIGHT}));
    upper_->setPosition(upperPlace(false));
    lower_->setPosition(lowerPlace(false));
}

void BlackBanner::slide(bool in, std::function<void()> done) {
    if (std::exchange(shown_, in) == in) return;
    // Turning round midway drops the running slide with its callback, and the bars start again
    // from the far end.
    upper_->stopActions();
    lower_->stopActions();
    upper_->setPosition(upperPlace(!in));
    lower_->setPosition(lowerPlace(!in));
    upper_->run(act::moveTo(BAR_SLIDE, upperPlace(in)));
    // Both bars take equally long, so the lower one alone carries the callback and it is called
    // once.
    lower_->run(act::sequence(act::moveTo(BAR_SLIDE, lowerPlace(in)),
                              act::call([done = std::move(done)] { callBack(done); })));
}

}  // namespace game::story
