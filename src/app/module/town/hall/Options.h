#pragma once

#include <cstdint>
#include <vector>

#include "app/config/town/Achievement.h"
#include "app/config/town/Handbook.h"
#include "app/extension/mvc/Screen.h"

/// The hall, with garden, achievements and collections.
namespace game::hall {

inline constexpr Screen<> HALL{"Hall"};

// ---- The garden

inline constexpr Screen<> GARDEN{"Garden"};

struct GardenChoiceOptions {
    std::vector<int64_t> data = {};  ///< the pets that are in the garden already
};
inline constexpr Screen<GardenChoiceOptions> GARDEN_PET_CHOSE{"GardenPetChose"};

struct GardenRemoveOptions {
    int64_t id = 0;  ///< a pet in the garden
};
inline constexpr Screen<GardenRemoveOptions> GARDEN_PET_REMOVE{"GardenPetRemove"};

// ---- Achievements

inline constexpr Screen<> ACHI_MAIN{"AchiMain"};

struct AchiListOptions {
    AchievementType tp = AchievementType::GROWTH;
};
inline constexpr Screen<AchiListOptions> ACHI_FOSTER{"AchiFoster"};
/// What the player's achievement level gives.
inline constexpr Screen<> ACHI_LVL{"AchiLvl"};

// ---- Albums

inline constexpr Screen<> CARD_MAIN{"CardMain"};

struct AlbumOptions {
    AlbumKind tp = AlbumKind::PETS;
};
inline constexpr Screen<AlbumOptions> CARD_PET{"CardPet"};
/// What the levels of both albums give.
inline constexpr Screen<> CARD_ATTRI{"CardAttri"};

struct CardPetDesOptions {
    int64_t rid = 0;  ///< a character
};
/// A pet's card with its name and description.
inline constexpr Screen<CardPetDesOptions> CARD_PET_DES{"CardPetDes"};

struct AlbumPieceOptions {
    int64_t id = 0;  ///< a row of Equip
    int tp = 0;      ///< its seat
    int lvl = 0;
    int star = 0;
};
/// A piece of equipment as its picture, or worn by a figure.
inline constexpr Screen<AlbumPieceOptions> ACHI_EQUIP_NORMAL{"AchiEquipNormal"};
inline constexpr Screen<AlbumPieceOptions> ACHI_EQUIP_SPINE{"AchiEquipSpine"};

}  // namespace game::hall
