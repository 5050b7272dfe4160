#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/heroes/character/foster/Options.h"

namespace game::character {

/// For a hero whose own chips are short: turns universal chips into his, or lets them fill the gap
/// of the next star or level of awakening.
class ChipExchangePop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
    void onExit() override;

    int64_t rid() const { return arguments(CHIP_EXCHANGE_POP).rid; }
    /// In chips, of the level of awakening or else of the next star.
    int cost() const;
    /// How many universal chips that would take.
    int64_t gap() const;

    void exchange(int64_t most);
    void raiseStar();
    void awaken();
    /// Does it at once with the hero's own chips, or after a question with universal ones.
    void pay(ChipFirmOptions::Purpose purpose, std::function<void()> send);
    /// The callback of a request: fills the pop-up again and does `then`, or tells the panel when
    /// the pop-up has closed meanwhile.
    std::function<void()> whenAnswered(std::function<void()> then = [] {});

    bool used_ = false;  ///< the panel behind may be out of date
};

/// The question before universal chips are spent.
class ChipExchangeFirmPop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::character
