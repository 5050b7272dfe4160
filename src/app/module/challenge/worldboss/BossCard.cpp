/*
 * Shows one character's card in a holder, rebuilding it only when the character changes.
 */
#include "app/module/challenge/worldboss/BossCard.h"

#include "app/module/common/figures/CharacterCard.h"

namespace game::challenge {

void showBossCard(engine::Node& holder, int64_t character) {
    const auto* shown = holder.find<common::CharacterCard>("card");
    // An empty holder gives null here and goes on to the rebuild.
    if (shown && shown->id() == character) return;
    holder.removeChildren();
    if (character) holder.add(common::wholeCard(character, Facing::LEFT));
}

}  // namespace game::challenge
