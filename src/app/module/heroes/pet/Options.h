#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "app/config/heroes/growth/Growth.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/heroes/HeroDetail.h"

/// The pets' screens.
namespace game::pet {

struct FosterOptions {
    int64_t rid = 0;  ///< the pet; 0 for the first of the list
    Growth tab = Growth::QUALITY;
    int closeTp = 0;   ///< 1: closing it opens the pet's panel again
    int curindex = 0;  ///< at this page
};
inline constexpr Screen<FosterOptions> PET_FOSTER{"PetFoster"};

/// How to get a pet that the player hasn't.
struct ChipGetOptions {
    int64_t rid = 0;
    bool showbar = false;  ///< how many of its chips are there already
};
inline constexpr Screen<ChipGetOptions> CHIP_GET{"ChipGet"};

struct PetListOptions {
    int tp = 0;                                ///< 1 lets the player pick a pet
    std::function<void(int64_t pet)> cb = {};  ///< with the one that was picked
    int index = 0;                             ///< shows only this Job_Type; 0 for all
    int64_t rid = 0;                           ///< a pet
    int location = 0;                          ///< 1 scrolls to that pet
};
inline constexpr Screen<PetListOptions> PET{"Pet"};

struct PetPanelOptions {
    std::optional<PetDetail> value = {};  ///< anybody's pet, only to look at; else one's own:
    int64_t id = 0;
    int closeTp = 0;  ///< 1: closing it opens the list of pets again
    int index = 0;    ///< the list's Job_Type; 0 for all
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
