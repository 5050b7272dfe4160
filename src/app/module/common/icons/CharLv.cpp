#include "app/module/common/icons/CharLv.h"

#include "app/Registry.h"
#include "app/config/ExpRules.h"
#include "app/extension/Ex.h"

namespace game::common {

CharLv::CharLv()
    : label_(ex::label(
          op().fontSize(14).outline({.size = 2, .color = engine::BLACK}).anchor(LEFT_CENTER))) {
    add(label_);
}

void CharLv::update(int level) {
    const int rebirths = rebirthsAt(level), since = levelSinceRebirth(level);
    label_->setPosition(-3, rebirths > 0 ? 14 : 8);
    label_->setText(rebirths == 0   ? std::to_string(level)
                    : rebirths == 1 ? formatText(ixo.string(300374), since)
                                    : formatText(ixo.string(300375), rebirths, since));
}

}  // namespace game::common
