#pragma once

#include "app/extension/mvc/GuideCalls.h"
#include "app/module/goods/summon/DrawScreen.h"
#include "app/module/goods/summon/Rounds.h"

namespace game::summon {

/// The chests: one holds cards, the other equipment. Activities make them cheaper.
class SummonExUIController : public DrawScreen, public GuideCalls {
public:
    SummonExUIController()
        : DrawScreen("View/Common/txt/common_txt_summon_ex.png", SummonKind::Summon_Card) {}

    void changeEggIndex(int index) { round_->moveEggsByIndex(index); }
    void guideCall(std::string_view func, std::span<const int64_t> args) override;

private:
    void viewDidLoad() override;
    void init() override;

    std::shared_ptr<Carousel> makeCarousel(CarouselOptions options) override;
    std::string pictureOf(int64_t currency) const override;
    void poolChanged() override { showNews(); }
    double playDraw(const ResultOptions& result) override;
    void resetDraw() override { round_->resetPlay(); }

    /// The discount, and the badge of the card pool.
    void showNews();

    std::shared_ptr<RoundEx> round_;
    std::optional<int> discount_;  ///< that was shown last
};

}  // namespace game::summon
