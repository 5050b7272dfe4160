/*
 * Shows a level as a small outlined text in one label, which `update` moves, fills and then
 * shrinks.
 */
#include "app/module/common/icons/CharLv.h"

#include "app/config/heroes/growth/ExpRules.h"
#include "app/extension/Ex.h"
#include "app/module/common/icons/Icons.h"
#include "app/services/heroes/LevelTexts.h"

namespace game::common {

CharLv::CharLv()
    : label_(ex::label(
          op().fontSize(14).outline({.size = 2, .color = engine::BLACK}).anchor(LEFT_CENTER))) {
    add(label_);
}

void CharLv::update(int level) {
    constexpr double ROOM = 60;
    label_->setPosition(-3, rebirthsAt(level) > 0 ? 14 : 8);
    label_->setText(getShowLv(level, LvStyle::SHORT));
    // The shrinking comes after the text is set, since it depends on how wide the new text is.
    shrinkTo(*label_, ROOM);
}

}  // namespace game::common
