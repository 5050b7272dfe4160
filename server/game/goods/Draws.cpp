/*
 * Hands a drawn thing to the trade and builds the reply, in which a pet that the role already had
 * appears as its fragments.
 */
#include "server/game/goods/Draws.h"

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/model/goods/SummonData.h"
#include "server/game/heroes/Heroes.h"

namespace server {

pb::Drawn giveDrawn(Role& role, Trade& trade, const game::ItemCount& thing) {
    const auto* pet = role.tables().find<game::CharacterRow>(thing.id);
    // Must be asked before the pet is given, or a new one would look owned already.
    const bool owned = pet && findPet(role, pet->ID);
    trade.give(thing.id, thing.count);

    pb::Drawn drawn;
    // With a REWARD_PIECE of 20, a second copy is shown as 20 fragments.
    drawn.mutable_item()->set_id(owned ? game::petFragment(pet->ID) : thing.id);
    drawn.mutable_item()->set_num(owned ? pet->REWARD_PIECE : thing.count);
    if (pet)
        drawn.set_flag(int(owned ? game::SummonExtra::Summon_EXTRA_EXCHANGE
                                 : game::SummonExtra::Summon_EXTRA_PET));
    return drawn;
}

}  // namespace server
