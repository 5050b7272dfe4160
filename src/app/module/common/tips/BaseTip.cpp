/*
 * Lays out a tip card around a description of varying height, with a buy area below if the content
 * brings a callback. The constructor only stores the data; start then passes it to setData,
 * because the virtual sync can't reach the subclass during construction. A new description is
 * measured and leads to fit, which sizes the card.
 */
#include "app/module/common/tips/BaseTip.h"

#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

using namespace engine;

namespace {

constexpr Color GOLD{255, 212, 94};
constexpr double BUY_AREA_HEIGHT = 76, TEXT_PAD = 8, NAME_ROOM = 236, CURRENCY_SCALE = 0.3;

}  // namespace

BaseTip::BaseTip(const char* layout, double margin, TipContent content)
    : View(layout), data_(std::move(content.data)), margin_(margin) {
    setAnchor(anchor::CENTER);
    if (content.onBuy) addBuyArea(std::move(content.onBuy));
}

void BaseTip::addBuyArea(std::function<void()> onBuy) {
    buyArea_ = make<View>("View/Common/tips/BuyArea.csb", Size{width(), BUY_AREA_HEIGHT});
    buyArea_->click("buy", std::move(onBuy));
    // The price is written again when holdings change, as its colour depends on them.
    watchHoldings(*buyArea_, [this] { setPrice(data_.cost); });
    add(buyArea_);
    // The area counts as margin, so fit makes room for it without knowing of it.
    margin_ += BUY_AREA_HEIGHT;
    content().setTouch(true);  // a tap that just misses the button doesn't close the dialog
}

// Without a currency nothing has to be paid, so the price keeps its normal colour.
bool BaseTip::canBuy() const { return !data_.currency || canPay({data_.currency, data_.cost}); }

// Takes a copy, which lets start pass data_ itself.
void BaseTip::setData(IconData data) {
    data_ = std::move(data);
    sync(data_);
    setCount(data_.num.value_or(1));
    setPrice(data_.cost);
    setCurrency(data_.currency);
}

void BaseTip::setName(const std::string& name) { write(*this, "name", name, NAME_ROOM); }

void BaseTip::setType(const std::string& kind) { get<Label>("item_type").setText(kind); }

std::string BaseTip::described(const std::string& words) {
    return ex::RichText::TXT(words, BROWN, 20);
}

ex::RichText& BaseTip::textIn(Node& holder, const std::string& text, double width) {
    // A holder keeps one text; without this, a second call would draw over the first.
    if (auto* former = childOf<ex::RichText>(holder)) former->remove();
    return *ex::text(op().size(width, 0).space(5).anchor(LEFT_TOP).str(text).to(holder));
}

void BaseTip::setDescription(const std::string& text) {
    descriptionHeight_ = textIn(get("des.txt"), text).height();
    fit();
}

void BaseTip::fit(double more) {
    if (Node* ground = find("des"))
        ground->setSize({ground->width(), descriptionHeight_ + more + 2 * TEXT_PAD});
    // A description of 60 with a margin of 100 gives 160, or 236 with the buy area.
    content().setSize({width(), descriptionHeight_ + margin_ + more});
    setSize(content().size());
}

void BaseTip::setCount(int64_t count) {
    // Without a buy area this does nothing, like the two setters below, so setData can call all
    // three for any tip.
    if (buyArea_) buyArea_->get<Label>("count").setText(std::to_string(count));
}

void BaseTip::setPrice(int64_t price) {
    if (!buyArea_) return;
    auto& label = buyArea_->get<Label>("price");
    label.setText(std::to_string(price));
    label.setTextColor(canBuy() ? GOLD : SHORT);
}

void BaseTip::setCurrency(int64_t item) {
    if (!buyArea_ || !item) return;
    ex::set(buyArea_->get<Sprite>("currency"),
            op().img(itemPicture(item)).scale(CURRENCY_SCALE).visible(true));
}

}  // namespace game::common
