/*
 * Puts a pet's figure on a node of a promotion once its files are cached, and opens the pet's own
 * screen.
 */
#include "app/module/activity/promotions/Showcase.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/components/figures/FigureCache.h"
#include "app/manager/GameManager.h"
#include "app/module/goods/summon/Options.h"

namespace game::activity {

void showPet(engine::Node& stand, const CharacterLook& look) {
    stand.removeChildren();
    if (!isCharacterResExist(look.id)) return;
    // A load that a newer call has overtaken finds its place gone.
    const auto place = engine::make<engine::Node>();
    stand.add(place);
    // The look is copied because the load may end after the caller's is gone; the node is only
    // referenced, and weakly guards that reference.
    const auto show = [&place = *place, look] {
        loadRole(look, Facing::RIGHT, place, {.autoFit = true, .autoClean = true});
    };
    cacheFigure(look.id, weakly(place.get(), show));
}

void openPetInfo(int64_t pet) { ixo.game->openUI(summon::SUMMON_PET_INFO, {.id = pet}); }

}  // namespace game::activity
