/*
 * Shows a power number in two forms: on a plate whose middle part moves with the number's width,
 * or as an icon and a number placed by a PowLook. Both set the new text first and place things
 * afterwards, since the placing measures the number. The two functions that take a holder look for
 * a child of the type before they make one, so repeated calls update the same view.
 */
#include "app/module/common/icons/PowerIndicator.h"

#include "app/Registry.h"
#include "app/components/Marks.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/Options.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double NUMBER_BESIDE_MARK = 105;

Size sizeOf(PowIcon icon) { return icon == PowIcon::DIAMOND ? Size{50, 50} : Size{71, 29}; }

}  // namespace

PowerIndicator::PowerIndicator()
    : View("View/Common/PowerIndicator.csb"), power(component::createPow()) {
    get("power").add(power);
    setAnchor(LEFT_CENTER);
    setPower(0);
}

void PowerIndicator::setPower(int64_t number) {
    power->setText(std::to_string(number));
    // With "power" at 80, digits 120 wide and a view of 300, length is 200 and "middle" moves to
    // 50.
    const double length = get("power").position().x + power->width();
    get("middle").setPosition((width() - length) / 2, 0);
}

void showPower(Node& holder, int64_t power) {
    if (!childOf<PowerIndicator>(holder)) holder.add(make<PowerIndicator>());
    childOf<PowerIndicator>(holder)->setPower(power);
}

PowUI::PowUI(const PowValue& value, PowLook look) : View("View/Common/pow/PowUI.csb"), look_(look) {
    // Half of what a scale adds to the icon's width goes into the gap: a diamond at 1.5 adds 12.5.
    // Only the first value counts here; a later scale leaves the gap as it is.
    look_.gap += (value.s.value_or(1) - 1) * sizeOf(value.icon).width / 2;
    number_ = look.digits ? NodePtr(component::createPow()) : ex::label(op().fontSize(20));
    content().add(number_);
    get("i_mark").setVisible(look.align == PowAlign::WITH_MARK);
    click("i_mark", [this] { showAttributes(); });
    updateUI(value);
}

void PowUI::updateUI(const PowValue& value) {
    value_ = value;
    ex::set(*number_, op().str(value.tp == PowKind::GIVEN ? value.pow : getPow(value.rid)));
    auto& icon = get<Sprite>("i_fight");
    icon.setPicture(value.icon == PowIcon::DIAMOND ? "View/Common/img/common_img_diamond_50.png"
                                                   : "View/Common/txt/common_txt_power.png");
    icon.forceSize(sizeOf(value.icon));
    if (value.s) icon.setScale(*value.s);
    arrange();
}

void PowUI::arrange() {
    Node& icon = get("i_fight");
    if (look_.align == PowAlign::WITH_MARK) {
        ex::set(*number_, op().anchor(CENTER).pos(NUMBER_BESIDE_MARK, 0));
    } else if (look_.align == PowAlign::NUMBER_CENTERED) {
        ex::set(*number_, op().anchor(CENTER).pos(0, 0));
        ex::set(icon, op().anchor(RIGHT_CENTER).pos(-look_.gap - number_->width() / 2, 0));
    } else {
        const double before = icon.width() + look_.gap;
        // CENTERED with an icon 71 wide, a gap of 10 and a number of 119: before is 81, left is
        // -100, and the number begins at -19.
        const double left = look_.align == PowAlign::LEFT ? 0 : -(before + number_->width()) / 2;
        ex::set(icon, op().anchor(LEFT_CENTER).pos(left, 0));
        ex::set(*number_, op().anchor(LEFT_CENTER).pos(left + before, 0));
    }
}

void PowUI::showAttributes() const {
    if (value_.tp == PowKind::LEADER) ixo.game->openUI(character::CHARACTER_ATTRI);
    if (value_.tp == PowKind::PET) ixo.game->openUI(character::CHARACTER_ATTRI, {.id = value_.rid});
}

// `look` counts only when the PowUI is made; a later call changes the value alone.
PowUI& powerIn(Node& holder, const PowValue& value, PowLook look) {
    if (PowUI* shown = childOf<PowUI>(holder)) {
        shown->updateUI(value);
        return *shown;
    }
    return ex::set(*make<PowUI>(value, look),
                   op().pos(holder.width() / 2, holder.height() / 2).to(holder));
}

}  // namespace game::common
