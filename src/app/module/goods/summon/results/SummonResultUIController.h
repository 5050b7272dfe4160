#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/common/figures/Slabs.h"
#include "app/module/goods/summon/Options.h"

namespace game::summon {

/// Turns over what a draw has brought, slab after slab, and offers the same draw again.
class SummonResultUIController : public Controller {
public:
    bool guideReady() const override { return Controller::guideReady() && revealed(); }
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void onEnter() override;
    void showPrice();
    /// Whether the reveal stops to show a card large.
    virtual bool showsCards() const { return false; }

private:
    void viewDidLoad() override;
    void init() override { setUp(arguments(SUMMON_RESULT)); }

    bool revealed() const { return view().get("control").visible(); }
    void setUp(ResultOptions result);
    std::string gainsLine() const;
    void showControls();
    void relaunch();

    ResultOptions result_;
    std::shared_ptr<common::Slabs> slabs_;
};

/// The same for the chests, whose cards are celebrated and whose prices may drop.
class SummonResultExUIController : public SummonResultUIController {
    void onEnter() override;
    bool showsCards() const override { return true; }
};

}  // namespace game::summon
