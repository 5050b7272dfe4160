/*
 * Puts a flag picture named "follows" on a character icon's content; it starts hidden and must be
 * shown explicitly.
 */
#include "app/module/town/main/menu/MainFollowIcon.h"

#include "app/extension/Ex.h"

namespace game::town {

MainFollowIcon::MainFollowIcon(common::IconOptions options) : CharIcon(std::move(options)) {
    flag_ = ex::sprite(op().img("Main/info/maininfo_icon_petok.png").pos(80, 20).to(content()));
    flag_->setName("follows");
    flag_->setVisible(false);
}

}  // namespace game::town
