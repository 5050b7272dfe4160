#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/PopupBaseView.h"

namespace game::activity {

/// The question before an exchange: what is given, and what is got for it. It stays open until the
/// server has agreed.
class ExchangePop : public PopupBaseView {
protected:
    void viewDidLoad() override;
    void closeSelf() override { popSelf(); }

    void showExchange(std::vector<ItemCount> priceOfOne, const ItemCount& goods);
    virtual void exchange() = 0;
};

class ActCardExchangePop : public ExchangePop {
    void init() override;
    void exchange() override;
};

class LimitExchangePopController : public ExchangePop {
    void init() override;
    void exchange() override;
};

/// What one of an exchange's goods costs; nothing for goods without a row.
std::vector<ItemCount> priceOfCard(int64_t card);
std::vector<ItemCount> priceOfPiece(int64_t item);

}  // namespace game::activity
