#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/extension/mvc/View.h"
#include "app/model/goods/IconData.h"

namespace game::ex {
class RichText;
}

namespace game::common {

struct TipContent {
    IconData data;
    std::function<void()> onBuy = {};  ///< with it the tip has a price and a button
};

/// The card that tells of what an icon shows. It is as high as its text needs, and its position is
/// its centre. Icons make their own; a screen can too:
///
///     ixo.game->loadUI(TIP, {make<ItemTip>(TipContent{{.id = id}})});
class BaseTip : public View {
public:
    /// The second half of construction, for `make`.
    void start() { setData(data_); }
    void setData(IconData data);

    void setName(const std::string& name);
    void setType(const std::string& kind);
    /// In the notation of ex::RichText.
    void setDescription(const std::string& text);

    // Of the buy area, if there is one.
    void setCount(int64_t count);
    void setPrice(int64_t price);
    void setCurrency(int64_t item);

    const char* kind() const override { return "tip"; }

protected:
    /// `margin` is the part of its height that isn't the description.
    BaseTip(const char* layout, double margin, TipContent content);

    /// Fills the picture and the texts.
    virtual void sync(const IconData& data) = 0;

    /// Words in the size and colour of descriptions.
    static std::string described(const std::string& words);
    /// A text that hangs down from a holder, in place of the one before.
    static ex::RichText& textIn(engine::Node& holder, const std::string& text, double width = 330);
    double descriptionHeight() const { return descriptionHeight_; }
    /// Takes the height of description and margin, and so much more for what stands between them.
    void fit(double more = 0);

    static constexpr engine::Color BROWN{144, 129, 106};

private:
    void addBuyArea(std::function<void()> onBuy);
    bool canBuy() const;

    IconData data_;
    double margin_;
    double descriptionHeight_ = 0;
    std::shared_ptr<View> buyArea_;
};

}  // namespace game::common
