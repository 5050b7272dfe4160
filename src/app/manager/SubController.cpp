/*
 * Lays a navigation bar over a screen and keeps its amounts current. makeView builds the bar from
 * the Navigation options, binds its buttons and then listens for changes of money, stamina and
 * leader. The transitions slide the bar in and out, and naviShown_ records when it has arrived,
 * which guideReady waits for. Most methods use bar_ unchecked, so they need makeView to have run.
 */
#include "app/manager/SubController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/CurrencyBar.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

namespace game {

namespace {

using namespace engine;

constexpr double SLIDE = 0.25;
constexpr double STAMINA_ROOM = 72;
// Where the bar waits out of sight: 60 above its place, which is the origin.
constexpr Vec2 HIDDEN{0, 60};

}  // namespace

SubController::SubController(Navigation navigation)
    : navigation_(std::move(navigation)), changes_(*ixo.evt) {}

// ---- the bar -----------------------------------------------------------------------------------

std::shared_ptr<View> SubController::makeView() {
    bar_ = std::make_shared<View>("View/Common/Navigate.csb",
                                  options().size.value_or(director().screen()));
    bar_->get("bg").setVisible(navigation_.show_bg);
    bar_->get("info").setVisible(navigation_.show_money);
    bar_->get("help").setVisible(navigation_.show_help);
    bool anyIcon = false;
    for (size_t i = 0; i < navigation_.show_ext.size(); ++i) {
        const std::string& picture = navigation_.show_ext[i];
        // The nodes count from 1: show_ext[0] belongs to "ext_1". An empty picture hides its icon,
        // and the shared "ext" node shows if at least one icon does.
        Node& icon = bar_->get("ext_" + std::to_string(i + 1));
        icon.setVisible(!picture.empty());
        if (picture.empty()) continue;
        icon.get<Sprite>("extImage").setPicture(picture);
        anyIcon = true;
    }
    bar_->get("ext").setVisible(anyIcon);
    setTitle(navigation_.title);
    bindButtons();
    add(bar_, 1);

    // The handlers write into bar_, so they are added once it exists. They hear just later
    // changes; the two calls below fill in the first values.
    changes_.add(UPDATE_MONEY, [this] { updateAsset(); });
    changes_.add(UPDATE_PHY_POWER, [this] { updateTp(); });
    // A new leader level can change the stamina limit, so the label is renewed for it too.
    changes_.add(UPDATE_LEADER, [this] { updateTp(); });
    updateAsset();
    updateTp();
    return Controller::makeView();
}

void SubController::bindButtons() {
    const auto close = [this] { onBtnCloseClick(); };
    navigation_.exit ? bar_->exit("btn_close", close) : bar_->click("btn_close", close);
    bar_->click("help", [this] { onBtnHelpClick(); });
    bindCurrencyBar(*bar_);
}

void SubController::setTitle(const std::string& picture) {
    // Without a picture the title, the help button and the money stay where the layout has them.
    if (picture.empty()) return;
    Sprite& title = bar_->get<Sprite>("img_title");
    Node& help = bar_->get("help");
    title.setPicture(picture);
    // With a title at x 100 that is 80 wide, help goes to 185. If help is shown and 40 wide, the
    // money goes to 185 + 20 + 20 = 225, otherwise it takes 185 itself.
    double x = title.position().x + title.width() + 5;
    help.setX(x);
    if (navigation_.show_help) x += help.width() / 2 + 20;
    bar_->get("info").setX(x);
}

void SubController::setInfo(int item, bool shown) {
    // Item 2 touches "info2" alone; a number outside 1 to 3 matches all three.
    for (int i = 1; i <= 3; ++i)
        if (item == i || item < 1 || item > 3)
            bar_->get("info" + std::to_string(i)).setVisible(shown);
}

void SubController::updateAsset() {
    const RoleData& role = ixo.user->role;
    bar_->get<Label>("goldTxt").setText(formatNumber(role.zcoin));
    bar_->get<Label>("diamondTxt").setText(formatNumber(role.diamond));
}

void SubController::updateTp() {
    const PhyPower& power = ixo.user->role.phypower;
    auto& label = bar_->get<Label>("powerTxt");
    label.setText(std::to_string(power.val) + "/" + std::to_string(power.limit));
    // Shrinks a long text but never enlarges a short one: a width of 96 gives 72 / 96 = 0.75, a
    // width of 50 stays at 1.
    label.setScale(std::min(1.0, STAMINA_ROOM / label.width()));
}

// ---- coming and going --------------------------------------------------------------------------

void SubController::willTransiteIn() { showNavi(SLIDE); }

void SubController::willTransiteOut() {
    // Cleared before the slide, so that guideReady is false from its first moment.
    naviShown_ = false;
    hideNavi(SLIDE);
}

void SubController::showNavi(double seconds) {
    // A hiding slide may still be under way; its last step would hide the bar that is being shown.
    bar_->stopActions();
    bar_->setVisible(true);
    // Zero or less puts the bar in place at once. Otherwise the flag stays false until the slide's
    // last step sets it.
    naviShown_ = seconds <= 0;
    bar_->setPosition(naviShown_ ? Vec2() : HIDDEN);
    if (naviShown_) return;
    bar_->run(act::sequence(act::moveTo(seconds, {}).ease("sineOut"),
                            act::call([this] { naviShown_ = true; })));
}

void SubController::hideNavi(double seconds) {
    bar_->stopActions();
    if (seconds <= 0) return bar_->setVisible(false);
    bar_->run(act::sequence(act::moveTo(seconds, HIDDEN).ease("sineIn"), act::hide()));
}

SubController::GuideButton SubController::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {bar_.get(), &bar_->get("btn_close")};
}

}  // namespace game
