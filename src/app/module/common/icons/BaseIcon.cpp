/*
 * The common part of all icons: a picture in a frame, a button over it, and a tip. start() fills
 * the icon and binds its touches; setData() later only refills it, and the binding stays. refill()
 * lets sync() react to the record before syncIcon() decides on picture and visibility. A button
 * has one listener at a time, since each binding goes through listen(), which clears the one
 * before. A pressed tip lives in the UI layer rather than under the icon, so the icon must take it
 * down itself.
 */
#include "app/module/common/icons/BaseIcon.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/module/common/Options.h"
#include "app/module/common/tips/BaseTip.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

namespace game::common {

using namespace engine;

namespace {

constexpr int TIP_Z = 1000;  // above the layer's screens
constexpr double LIGHT_OPACITY = 0.3 * 255, LIGHT_FADE = 1;

/// The middle of a tip: right above its icon, or else right below, and whole on the screen.
Vec2 tipPlace(Rect icon, Size tip) {
    const Size screen = director().screen();
    const auto within = [](double at, double length, double room) {
        // The upper bound is applied last, so a tip too large for the screen keeps its top and
        // right edges in view and runs out at the bottom or left.
        return std::min(std::max(at, length / 2), room - length / 2);
    };
    // On a screen 640 high, a tip of 100 fits above an icon whose top is at 500, but not at 600,
    // where it goes below.
    const bool above = icon.top() + tip.height <= screen.height;
    const double y = above ? icon.top() + tip.height / 2 : icon.y - tip.height / 2;
    return {within(icon.centre().x, tip.width, screen.width), within(y, tip.height, screen.height)};
}

void showOther(Sprite& sprite, const std::string& picture, double scale) {
    // The new picture must be set first, since the size is a multiple of its natural size.
    sprite.setPicture(picture);
    sprite.forceSize({sprite.naturalSize().width * scale, sprite.naturalSize().height * scale});
    sprite.setVisible(true);
}

}  // namespace

void setGrayed(Node& picture, bool gray) {
    picture.setEffect(gray ? std::optional(Effect::Grey) : std::nullopt);
}

const std::string& gradeFrame(int grade) {
    static const std::string FRAMES[] = {
        "View/Common/frame/common_frame_normal.png", "View/Common/frame/common_frame_green.png",
        "View/Common/frame/common_frame_blue.png",   "View/Common/frame/common_frame_purple.png",
        "View/Common/frame/common_frame_orange.png", "View/Common/frame/common_frame_red.png",
        "View/Common/frame/common_frame_yellow.png"};
    // Grades outside 1 to 7 take the nearest frame: 0 the normal one, 9 the yellow one.
    return FRAMES[std::clamp(grade, 1, int(std::size(FRAMES))) - 1];
}

// The layout's sizes are noted before anything changes them, since refills return to them. Members
// are initialised in the order of their declaration, so picture_ and frame_ must be declared
// before the sizes read from them.
BaseIcon::BaseIcon(Kind kind, IconOptions options)
    : View(kind.layout),
      options_(std::move(options)),
      picture_(&get<Sprite>("content")),
      frame_(&get<Sprite>("bg")),
      button_(&get("btn")),
      pictureSize_(picture_->size()),
      frameSize_(frame_->size()) {
    if (options_.fallback.empty()) options_.fallback = kind.fallback;
    setAnchor(anchor::CENTER);
    button_->setSwallow(options_.swallow);
}

void BaseIcon::start() {
    refill();
    bindTouch();
}

// ---- what it shows -----------------------------------------------------------------------------

void BaseIcon::setData(IconData data) {
    options_.data = std::move(data);
    refill();
}

void BaseIcon::refill() {
    // Undoes the size of an earlier otherBg(). It comes before sync(), so a frame size set there
    // lasts, whereas syncIcon() resets the picture's size afterwards.
    frame_->forceSize(frameSize_);
    sync(record());
    syncIcon();
    if (!build.DEBUG) return;
    auto& name = get<Label>("debug");
    name.setText(record().id ? debugName() : record().name);
    name.setVisible(true);
}

void BaseIcon::syncIcon() {
    const bool empty = record().empty();
    picture_->forceSize(pictureSize_);
    picture_->setVisible(!empty);
    // An empty icon shows its frame only on request, and `hideBg` overrules that request; a filled
    // one asks showsBg().
    frame_->setVisible(empty ? options_.showBgIfNoData && !options_.hideBg : showsBg());
    if (record().id)
        showPicture(pictureFile());
    else
        picture_->setPicture(picture_->picture());  // a picture that still loads is dropped
}

void BaseIcon::showPicture(const std::string& file) {
    // A missing file leaves a warning and the fallback picture instead of a blank icon.
    if (!files::exists(file)) {
        logWarning("icon", "icon not found:" + file + ", use default:" + options_.fallback);
        picture_->setPicture(options_.fallback);
    } else if (platform::name() == "android") {
        picture_->loadPicture(file);
    } else {
        picture_->setPicture(file);
    }
}

std::string BaseIcon::pictureIn(std::string_view folder, int64_t id) {
    // The folder must end with its slash: "a/" and 7 give "a/7.png".
    return std::string(folder) + std::to_string(id) + ".png";
}

void BaseIcon::setFrame(const std::string& picture) { frame_->setPicture(picture); }

void BaseIcon::otherIcon(const std::string& picture, double scale) {
    showOther(*picture_, picture, scale);
}

void BaseIcon::otherBg(const std::string& picture, double scale) {
    showOther(*frame_, picture, scale);
}

BaseIcon& BaseIcon::select(bool selected) {
    get("panel.select").setVisible(selected);
    Node& light = get("panel.select.light");
    // Otherwise selecting an icon twice would run two pulses on the same light. One pulse takes
    // two seconds, up to 30 % opacity and back to none.
    light.stopActions();
    if (selected)
        light.run(act::forever(
            act::sequence(act::fadeTo(LIGHT_FADE, LIGHT_OPACITY), act::fadeTo(LIGHT_FADE, 0))));
    return *this;
}

void BaseIcon::setGray(bool gray) {
    gray_ = gray;
    setGrayed(*picture_, gray);
    setGrayed(*frame_, gray);
}

// ---- touches -----------------------------------------------------------------------------------

void BaseIcon::bindTouch() {
    // Only the first that applies is bound: buying, then the tip on a tap, then the tip while
    // pressed. If none does, the present listener stays.
    if (options_.onBuy)
        onClick([this] { showBuyOnScreen(); });
    else if (options_.enableTipOnScreen)
        onClick([this] { showTipOnScreen(); });
    else if (options_.enableTipOnIcon)
        onPress([this] { showTip(); }, [this] { hideTip(); });
}

void BaseIcon::setOnBuy(std::function<void(Controller&)> onBuy) {
    options_.onBuy = std::move(onBuy);
    bindTouch();
}

void BaseIcon::listen(bool listening) {
    // Once the old listener is gone, the end of a running press no longer arrives to take the tip
    // down.
    hideTip();
    clicks().unregist(*button_);
    button_->setVisible(listening);
}

// The callbacks hold the icon, since a screen may well remove the icon that was touched.
BaseIcon& BaseIcon::onClick(Call<BaseIcon&> clicked) {
    listen(bool(clicked));
    clicks().addClick(*button_, weakly(this, [this, clicked] { clicked(*this); }));
    return *this;
}

BaseIcon& BaseIcon::onPress(Call<> began, Call<> ended) {
    listen(began || ended);
    clicks().addTouch(*button_, weakly(this, [began, ended](TouchPhase phase, const Touch&) {
        if (phase == TouchPhase::Began) began();
        // A cancelled touch counts as an end, or the tip would stay up when the finger's touch is
        // taken away.
        if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) ended();
    }));
    return *this;
}

// ---- tips --------------------------------------------------------------------------------------

std::shared_ptr<BaseTip> BaseIcon::tip(std::function<void()>) const { return nullptr; }

void BaseIcon::showTip() {
    // tip_ is a weak pointer: while the last tip is still alive, no second one is put over it.
    if (record().empty() || !tip_.expired()) return;
    const NodePtr shown = tip({});
    if (!shown) return;
    // The place is that of the tip's middle, so a tip has to be anchored at its centre.
    shown->setPosition(tipPlace(screenRect(), shown->size()));
    ixo.layers->uiLayer->add(shown, TIP_Z);
    tip_ = shown;
}

void BaseIcon::hideTip() {
    // tip_ is cleared before the tip goes, so a further call finds nothing to remove.
    if (const NodePtr shown = std::exchange(tip_, {}).lock()) shown->remove();
}

void BaseIcon::showTipOnScreen() {
    if (!record().empty()) ixo.game->loadUI(TIP, {tip({})});
}

void BaseIcon::showBuyOnScreen() {
    if (record().empty()) return;
    // The dialog keeps the callback: a list may drop this icon while it is open.
    const auto holder = std::make_shared<std::weak_ptr<Node>>();
    // The tip needs this callback before its screen exists, so the screen is looked up through
    // `holder` at the time of buying. The pointer is weak so that the callback doesn't keep its
    // own screen alive; once the screen is gone, buying does nothing.
    const auto buy = [holder, onBuy = options_.onBuy] {
        if (const NodePtr screen = holder->lock(); screen && onBuy)
            onBuy(static_cast<Controller&>(*screen));
    };
    // Only now is there a screen to hand to the callback; if none opened, `holder` stays empty.
    if (Controller* screen = ixo.game->openUI(BUY, {tip(buy)})) *holder = screen->weak_from_this();
}

void BaseIcon::left() {
    // The UI layer would go on showing the tip after its icon has left the scene.
    hideTip();
    View::left();
}

}  // namespace game::common
