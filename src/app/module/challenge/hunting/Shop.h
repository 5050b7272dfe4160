#pragma once

#include "app/manager/SubController.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/common/shop/PurchasePop.h"

namespace game::hunting {

/// The hunting lodge, which sells goods for what the ladder pays.
class ShopController : public SubController {
public:
    ShopController();

private:
    void viewDidLoad() override;
    void init() override;

    common::CellList<Goods>* goods_ = nullptr;
};

/// How many of one of its goods to buy.
class ShopConfirmController : public common::PurchasePop {
    void init() override;
    void showCost(const std::vector<ItemCount>& total) override;
    void buy(int64_t count) override;

    const Goods& goods() const { return *arguments(HUNTING_SHOP_CONFIRM).goodsData; }
};

}  // namespace game::hunting
