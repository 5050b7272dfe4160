#pragma once

#include <optional>
#include <span>

#include "app/config/goods/MeltingRules.h"
#include "app/config/table/Values.h"
#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/heroes/FreshStart.h"
#include "app/module/goods/smelt/Options.h"

namespace game::common {
class AmountStepper;
}

namespace game::smelt {

/// What would come back, at each of the rates among which the player chooses.
class GainChoice : public Controller {
protected:
    GainChoice(TextName title, std::span<const ReturnRate> rates) : title_(title), rates_(rates) {}
    void viewDidLoad() override;
    void init() override { tick(1); }
    /// Asked before the choice is handed on; the pop-up stays when it says no.
    virtual bool accepts(const ReturnRate& /*rate*/) const { return true; }

private:
    void tick(int choice);
    void confirm();

    TextName title_;
    std::span<const ReturnRate> rates_;
    int choice_ = 1;
};

/// "SmeltGain": of melted equipment.
class SmeltGainUIController : public GainChoice {
public:
    SmeltGainUIController() : GainChoice("smelt.melting_title", MELT_RATES) {}

protected:
    bool accepts(const ReturnRate& rate) const override;
};

/// "SmeltGainEx": of a pet. Its opener looks at the price.
class SmeltGainExUIController : public GainChoice {
public:
    SmeltGainExUIController() : GainChoice("smelt.rebirth_title", FRESH_START_RATES) {}
};

/// "SmeltEquipQuaSelect": up to which quality all pieces are selected.
class SmeltEquipQuaSelectUIController : public Controller {
protected:
    void viewDidLoad() override;
    void init() override { tick({}); }

private:
    void tick(std::optional<int> quality);

    std::optional<int> quality_;
};

/// "SmeltCard": how many cards of a stack are melted.
class SmeltCardController : public PopupBaseView {
protected:
    void viewDidLoad() override;
    void init() override;
    void onLoginSuccess() override { showStack(); }
    void willTransiteOut() override;

private:
    /// Of the cards that are left; without any it closes.
    void showStack();
    void updateSelected();
    void melt();

    CardStack stack_;
    common::AmountStepper* stepper_ = nullptr;
};

}  // namespace game::smelt
