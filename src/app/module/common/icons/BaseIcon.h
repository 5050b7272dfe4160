#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "app/extension/Call.h"
#include "app/extension/mvc/View.h"
#include "app/model/goods/IconData.h"
#include "engine/draw/Sprite.h"

namespace game::common {

class BaseTip;

/// How an icon looks and what a finger does with it. Of several ways to touch it the last one here
/// counts.
struct IconOptions {
    IconData data = {};
    bool hideBg = false;          ///< without its frame and the effect of its grade
    bool showBgIfNoData = false;  ///< empty, it shows a slot
    std::string fallback = {};    ///< for a missing picture, in place of the kind's

    // Of item icons.
    bool showStars = false;
    bool showLevel = false;
    bool showZero = false;  ///< a count of 0
    int itemType = 0;       ///< the seat of equipment, 1 to 8, that the empty slot hints at

    // Of heroes and pets.
    bool showJob = true;
    bool hideQua = false;  ///< the plain frame

    bool enableTipOnIcon = false;    ///< its tip stands beside it while it is pressed
    bool enableTipOnScreen = false;  ///< a tap shows its tip in the screen "Tip"
    /// A tap shows its tip in the screen "Buy"; its button calls this, which closes that screen
    /// once the thing is bought.
    std::function<void(Controller& buy)> onBuy = {};
    bool showDrop = false;  ///< a tap on an item shows where to get it
    engine::Swallow swallow = engine::Swallow::Auto;
};

/// A framed picture of something, with marks and a tip. Its position is its centre. See Icons.h for
/// how screens make one.
class BaseIcon : public View {
public:
    /// The second half of construction, for `make`.
    void start();

    /// Shows something else; `{}` empties the icon.
    void setData(IconData data);
    /// The same for a record that has an `iconOf`, or an id.
    template <class Record>
    void setData(const Record& record) {
        setData(iconOf(record));
    }
    const IconData& record() const { return options_.data; }

    /// A frame with a pulsing light.
    BaseIcon& select(bool selected = true);
    BaseIcon& unselect() { return select(false); }  ///< unused
    virtual void setGray(bool gray);
    bool gray() const { return gray_; }

    // Each replaces what a finger did before; without callbacks the icon takes no touches.
    BaseIcon& onClick(Call<BaseIcon&> clicked);
    BaseIcon& onPress(Call<> began, Call<> ended);
    void setOnBuy(std::function<void(Controller& buy)> onBuy);

    void showTip();
    void hideTip();
    void showTipOnScreen();
    void showBuyOnScreen();

    /// Any picture in place of the icon's own, or of its frame, until the next `setData`.
    void otherIcon(const std::string& picture, double scale = 1);  ///< unused
    void otherBg(const std::string& picture, double scale = 1);

    engine::Sprite& picture() const { return *picture_; }
    engine::Sprite& frame() const { return *frame_; }
    /// What takes the touches: for tutorials, and for `clicks()` to bind more to.
    engine::Node& button() const { return *button_; }

    const char* kind() const override { return "icon"; }
    std::string describe() const override { return std::to_string(record().id); }

protected:
    /// What sets one kind of icon apart.
    struct Kind {
        const char* layout;
        const char* fallback = "View/Common/img/common_img_none.png";
    };
    BaseIcon(Kind kind, IconOptions options);

    const IconOptions& options() const { return options_; }
    bool showsBg() const { return !options_.hideBg && !record().hideBg; }
    void refill();
    /// In the size of the layout.
    void setFrame(const std::string& picture);
    static std::string pictureIn(std::string_view folder, int64_t id);

    /// Fills the marks, also of an empty record.
    virtual void sync(const IconData& data) = 0;
    /// Asked after `sync`, for a record with an id.
    virtual std::string pictureFile() const = 0;
    virtual std::string debugName() const = 0;
    /// Null for a kind without one.
    virtual std::shared_ptr<BaseTip> tip(std::function<void()> onBuy) const;
    virtual void bindTouch();

    void left() override;

private:
    void syncIcon();
    void showPicture(const std::string& file);
    void listen(bool listening);

    IconOptions options_;
    engine::Sprite *picture_, *frame_;
    engine::Node* button_;
    engine::Size pictureSize_, frameSize_;
    std::weak_ptr<engine::Node> tip_;
    bool gray_ = false;
};

/// Grey, or in its colours again.
void setGrayed(engine::Node& picture, bool gray);
/// The frame of a grade, from 1 white to 7 gold.
const std::string& gradeFrame(int grade);

}  // namespace game::common
