#include "app/module/common/controls/Bright.h"

namespace game::common {

namespace {

/// Hangs on a button; a clone of the button doesn't get it.
struct BrightnessWatch {
    BrightnessWatch() = default;
    BrightnessWatch(const BrightnessWatch&) = delete;

    engine::TimerId timer;
};

}  // namespace

void brightWhile(engine::Node& button, std::function<bool()> possible) {
    BrightnessWatch* watch = button.attached<BrightnessWatch>();
    if (!watch) watch = &button.attach<BrightnessWatch>();
    button.stop(watch->timer);
    watch->timer = button.perFrame([&button, possible = std::move(possible)] {
        // Behind a hidden one the data may be missing; one that is switched off stays grey.
        if (button.shown()) button.setBright(button.enabled() && possible());
    });
}

}  // namespace game::common
