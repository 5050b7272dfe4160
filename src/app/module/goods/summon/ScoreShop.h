#pragma once

#include <memory>

#include "app/manager/SubController.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/common/shop/PurchasePop.h"
#include "app/module/goods/summon/Options.h"

namespace pb {
class JiFenShopGetResp;
}

namespace game::summon {

/// Sells pets' chips, equipment or cards for the points that the draws of their pool give.
class SummonScoreShopController : public SubController {
public:
    SummonScoreShopController() : SubController({.clean = true}) {}

private:
    using Good = std::shared_ptr<ScoreGood>;

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }

    void fetch();
    void take(const pb::JiFenShopGetResp& resp);
    void redraw();
    void fillCell(View& cell, const ScoreGood& good);
    void updateTimer();
    void buy(int64_t idx);

    int type_ = 0;  ///< 0 for a shop that there isn't
    int64_t shopId_ = 0;
    int64_t currency_ = 0;
    std::optional<std::vector<Good>> goods_;  ///< none until the server has answered
    LocalTime expiry_;                        ///< of the first good to go
    engine::TimerId refetchMark_;
    common::CellList<Good>* list_ = nullptr;
};

/// Asks how many of a good to buy, and buys them.
class ScoreShopConfirmController : public common::PurchasePop {
    void init() override;
    void showCost(const std::vector<ItemCount>& total) override;
    void buy(int64_t count) override;
};

}  // namespace game::summon
