/*
 * Declares the screen that puts a hatching show between a draw and its result, by overriding the
 * steps DrawScreen leaves open.
 */
#pragma once

#include "app/module/goods/summon/DrawScreen.h"
#include "app/module/goods/summon/Rounds.h"

namespace game::summon {

/// The eggs, from which pets hatch: one for coins, one for diamonds.
class SummonUIController : public DrawScreen {
public:
    SummonUIController()
        : DrawScreen("View/Common/txt/common_txt_summon.png", SummonKind::Summon_Orun) {}

private:
    void init() override;
    void onExit() override;

    std::shared_ptr<Carousel> makeCarousel(CarouselOptions options) override;
    std::string pictureOf(int64_t currency) const override;
    void poolChanged() override;
    bool allowsDraw() override;
    double playDraw(const ResultOptions& result) override;
    void resetDraw() override;

    void hatch(const ResultOptions& result);
    void zoomIn();

    // Set by makeCarousel() and kept by its own type, since play(), playCenter() and resetPlay()
    // belong to Round.
    std::shared_ptr<Round> round_;
};

}  // namespace game::summon
