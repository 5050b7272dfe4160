#pragma once

#include <optional>
#include <vector>

#include "app/config/goods/Shop_Currency.h"
#include "app/manager/SubController.h"
#include "app/model/goods/Shop.h"

namespace game::common {

/// The shop of the arena, the tower, the guild, the group battle or the married: six goods for that
/// feature's currency, which change at set hours or for diamonds, and a keeper who talks.
class ShopUIController : public SubController {
public:
    ShopUIController() : SubController({.title = "View/Common/txt/common_txt_navi_shop.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onLoginSuccess() override { fetch(); }

    void fetch();
    /// Unless it is that of another shop, which the screen showed before.
    void take(int type, Shop shop);
    engine::Node& slot(size_t index) const;
    void redraw();
    void showGoods(engine::Node& slot, const ShopGoods* goods);
    void showHoldings();
    void tick();
    void updateTimer();

    void onBuyItem(const ShopGoods& offer, Controller& holder);
    /// Null when the goods have changed.
    ShopGoods* find(const ShopGoods& offer);
    void refresh();
    void sendRefresh();
    std::optional<int> calConsume() const;

    void showConversation(const std::vector<TextId>& lines);
    bool talking() const { return !view().get("talk").children().empty(); }

    Shop_CurrencyRow config_;
    std::optional<Shop> shop_;
    ShopGoods chosen_;      ///< whose tip was opened last
    bool awaited_ = false;  ///< new goods are asked for, now or in a moment
    int idle_ = 0;          ///< seconds
    engine::TimerId greeting_, refetch_;
};

}  // namespace game::common
