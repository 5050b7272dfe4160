/*
 * Holds one page at a time, the conditions before a rebirth or the skills after it, and hands the
 * hero on to it at each fill.
 */
#include "app/module/heroes/character/foster/rebirth/ReincarnatUIController.h"

#include "app/model/heroes/CharacterRecord.h"
#include "app/module/heroes/character/foster/rebirth/PrepareView.h"
#include "app/module/heroes/character/foster/rebirth/SkillView.h"
#include "engine/base/Weakly.h"

namespace game::character {

void ReincarnatUIController::fill() {
    const bool reborn = hero().rebornLv() > 0;
    // A missing page has to count as a change: reborn_ starts false and would otherwise match a
    // hero not yet reborn.
    if (std::exchange(reborn_, reborn) != reborn || !page_) {
        if (page_) page_->remove();
        if (reborn)
            page_ = engine::make<SkillView>(host());
        else
            page_ = engine::make<PrepareView>(host());
        add(page_);
    }
    page_->init(rid());
}

}  // namespace game::character
