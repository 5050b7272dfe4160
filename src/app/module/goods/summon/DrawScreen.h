#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/goods/summon/Carousel.h"
#include "app/module/goods/summon/Options.h"

namespace game::summon {

/// A screen that draws from the pool in front of its carousel, once or ten times.
class DrawScreen : public SubController {
public:
    bool guideReady() const override { return SubController::guideReady() && !chouing_; }
    GuideButton getGuideButton(std::string_view name) override;

protected:
    /// The carousel's first item stands for `firstPool`, the second for the one after it.
    DrawScreen(const char* title, SummonKind firstPool)
        : SubController({.title = title, .exit = true}),
          firstPool_(firstPool),
          selected_(firstPool) {}

    void viewDidLoad() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override { redraw(); }
    void onBtnCloseClick() override;

    SummonKind selected() const { return selected_; }
    bool chouing() const { return chouing_; }
    /// The draw buttons and the score panel.
    void redraw();

    virtual std::shared_ptr<Carousel> makeCarousel(CarouselOptions options) = 0;
    virtual std::string pictureOf(int64_t currency) const = 0;
    virtual void poolChanged() = 0;
    /// A draw button was pressed; false stops the draw.
    virtual bool allowsDraw() { return true; }
    /// Leads to the result screen; the screen is busy for the seconds that it answers.
    virtual double playDraw(const ResultOptions& result) = 0;
    /// Those seconds are over, or the screen has closed.
    virtual void resetDraw() = 0;

private:
    void onSelected(int index);
    void showBlock(engine::Node& block, bool single);
    void showWait();
    void onChou(bool single);
    void drawn(const ResultOptions& result);
    void endDraw();

    SummonKind firstPool_, selected_;
    Carousel* carousel_ = nullptr;
    bool chouing_ = false;
};

}  // namespace game::summon
