/*
 * Opens the album screens from three buttons; pets and equipment share CARD_PET and differ in the
 * kind passed. Viewed pets are released before the attributes open and again on leaving.
 */
#include "app/module/town/hall/albums/CardMainController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/heroes/pet/ViewedPets.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/albums/Albums.h"

namespace game::hall {

void CardMainController::viewDidLoad() {
    view().click("b_pet", [] { ixo.game->openUI(CARD_PET, {.tp = AlbumKind::PETS}); });
    view().click("b_equip", [] { ixo.game->openUI(CARD_PET, {.tp = AlbumKind::EQUIPMENT}); });
    view().click("b_attri", [] {
        pet::releaseViewedPets();
        ixo.game->openUI(CARD_ATTRI);
    });
}

void CardMainController::onExit() { pet::releaseViewedPets(); }

}  // namespace game::hall
