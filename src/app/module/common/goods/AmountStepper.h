#pragma once

#include "app/extension/Call.h"
#include "app/extension/mvc/View.h"

namespace game::common {

/// How many to use, sell or buy, from 1 to a maximum; 420 x 56 around its position. A tap on plus
/// or minus is a step of 1; held, they go on by 5 and then by 10, if it `repeats`.
///
///     stepper_ = &stepperIn(view().get("stepper"));
///     stepper_->onChange = [this](int64_t amount) { showPrice(amount); };
///     stepper_->setRange(held(id), 1);
class AmountStepper : public View {
public:
    explicit AmountStepper(bool repeats = true);

    /// Without an amount the present one stays, as far as it fits.
    void setRange(int64_t most, std::optional<int64_t> amount = {});
    void setAmount(int64_t amount);
    int64_t amount() const { return amount_; }
    int64_t most() const { return most_; }

    /// Told of every change, by the player or by the code.
    Call<int64_t> onChange;

    const char* kind() const override { return "stepper"; }

private:
    void bindStep(const char* button, int direction, bool repeats);

    int64_t amount_ = 1, most_ = 1;
};

/// A new one in the middle of a holder.
AmountStepper& stepperIn(engine::Node& holder, bool repeats = true);

}  // namespace game::common
