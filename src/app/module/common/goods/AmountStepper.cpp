/*
 * Keeps a number between 1 and most_ and changes it by four buttons. The buttons, setRange() and
 * the constructor end in setAmount(), which alone holds the range, writes the label and tells
 * onChange.
 */
#include "app/module/common/goods/AmountStepper.h"

#include <algorithm>

#include "app/module/common/controls/HoldToRepeat.h"
#include "app/module/common/icons/Icons.h"
#include "engine/text/Label.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double INTERVAL = 0.5, FIRST_AFTER = 0.2 + INTERVAL;
constexpr int SMALL_STEPS = 3, SMALL_STEP = 5, LARGE_STEP = 10;

}  // namespace

AmountStepper::AmountStepper(bool repeats) : View("View/Common/AmountStepper.csb") {
    setAnchor(anchor::CENTER);
    click("btn_min", [this] { setAmount(1); });
    click("btn_max", [this] { setAmount(most_); });
    bindStep("btn_minus", -1, repeats);
    bindStep("btn_plus", 1, repeats);
    setAmount(1);
}

void AmountStepper::bindStep(const char* button, int direction, bool repeats) {
    const auto go = [this, direction](int step) {
        // Held from 1, with the steps counted from 0, the sizes 1, 5, 5, 5, 10 give 2, 7, 12, 17,
        // 27, as far as most_ allows.
        const int size = step == 0 ? 1 : step <= SMALL_STEPS ? SMALL_STEP : LARGE_STEP;
        setAmount(amount_ + direction * size);
        return true;
    };
    if (!repeats) {
        click(button, [go] { go(0); });
        return;
    }
    const auto pause = [](int step) { return step == 1 ? FIRST_AFTER : INTERVAL; };
    holdToRepeat(*this, button, {.step = go, .pause = pause, .counts = true});
}

void AmountStepper::setRange(int64_t most, std::optional<int64_t> amount) {
    // At least 1, since std::clamp needs a lower bound that isn't above the upper one.
    most_ = std::max<int64_t>(most, 1);
    setAmount(amount.value_or(amount_));
}

void AmountStepper::setAmount(int64_t amount) {
    // amount_ is new before onChange runs, so a listener may read amount(). The label is written
    // even without a change, which the constructor needs for its first 1.
    const int64_t before = std::exchange(amount_, std::clamp<int64_t>(amount, 1, most_));
    get<Label>("amount").setText(std::to_string(amount_));
    if (amount_ != before) onChange(amount_);
}

AmountStepper& stepperIn(Node& holder, bool repeats) {
    const auto stepper = make<AmountStepper>(repeats);
    fitInto(holder, stepper);
    return *stepper;
}

}  // namespace game::common
