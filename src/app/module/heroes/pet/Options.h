#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "app/config/heroes/Units.h"
#include "app/config/heroes/growth/Growth.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/heroes/HeroDetail.h"

/// The pets' screens.
namespace game::pet {

struct FosterOptions {
    enum Return { NOWHERE, TO_PANEL };

    int64_t rid = 0;  ///< the pet; 0 for the first of the list
    Growth tab = Growth::QUALITY;
    Return closeTp = NOWHERE;     ///< what opens on leaving
    Job curindex = Job::GENERAL;  ///< the panel's `index`
};
inline constexpr Screen<FosterOptions> PET_FOSTER{"PetFoster"};

/// How to get a pet that the player hasn't.
struct ChipGetOptions {
    int64_t rid = 0;
    bool showbar = false;  ///< how many of its chips are there already
};
inline constexpr Screen<ChipGetOptions> CHIP_GET{"ChipGet"};

struct PetListOptions {
    enum Purpose { LOOK, PICK };

    Purpose tp = LOOK;
    std::function<void(int64_t pet)> cb = {};  ///< with the one that was picked
    Job index = Job::GENERAL;                  ///< shows only these pets; GENERAL for all
    int64_t rid = 0;                           ///< a pet
    bool location = false;                     ///< scrolls to that pet
};
inline constexpr Screen<PetListOptions> PET{"Pet"};

struct PetPanelOptions {
    enum Return { NOWHERE, TO_LIST };

    std::optional<PetDetail> value = {};  ///< anybody's pet, only to look at; else one's own:
    int64_t id = 0;
    Return closeTp = NOWHERE;  ///< what opens on leaving
    Job index = Job::GENERAL;  ///< the list's `index`
};
inline constexpr Screen<PetPanelOptions> PET_PRO{"PetPro"};

struct NewPetOptions {
    int64_t rid = 0;
};
/// Celebrates a pet that has just joined.
inline constexpr Screen<NewPetOptions> PET_GET{"PetGet"};
/// The bonds that it completes.
inline constexpr Screen<NewPetOptions> PET_RELATION_SHIP{"PetRelationShip"};

}  // namespace game::pet
