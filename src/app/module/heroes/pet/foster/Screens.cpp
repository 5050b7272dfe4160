/*
 * Describes the full-screen page on which pets grow, so that opening PET_FOSTER makes a
 * FosterUIController with its layout.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/pet/foster/FosterUIController.h"

namespace game::pet {

namespace {

const Screens screens{
    {.name = PET_FOSTER,
     .path = "app.module.pet.foster.FosterUIController",
     .layout = "View/PetUI/Foster/FosterUI.csb",
     .fullScreen = true,
     .make = screen<FosterUIController>},
};

}  // namespace

}  // namespace game::pet
