#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/extension/mvc/Screen.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipRecord.h"

namespace game {
class Controller;
}

/// The equipment screens.
namespace game::equip {

struct EquipOptions {
    enum Return { NOWHERE, TO_LEADER, TO_PET };

    int64_t selectChar = 0;                ///< whose equipment; 0 leaves the choice to the player
    std::optional<Seat> selectEquip = {};  ///< the slot to choose
    std::string selectTab;                 ///< "strengthen", "card" or "destiny"
    Return tp = NOWHERE;                   ///< whose panel opens on leaving
    Job index = Job::GENERAL;              ///< that of the pet's panel
};
inline constexpr Screen<EquipOptions> EQUIP{"Equip"};

struct SuitOptions {
    int64_t id = 0;  ///< the character whose suits are shown
};
inline constexpr Screen<SuitOptions> EQUIP_SUIT{"EquipSuit"};

// ---- Pickers. They stay open after a choice: whoever has opened them closes them.

/// The pieces in the bag for a slot.
struct SelectOptions {
    std::optional<Seat> equipPos = {};
    std::optional<Job> jobType = {};
    int64_t charId = 0;  ///< destiny weapons of others aren't listed; 0 lists all
    std::function<void(Controller& picker, const EquipRecord& piece)> onSelect = {};
    std::function<void()> turnBack = {};  ///< after a fight for the recommended piece
};
inline constexpr Screen<SelectOptions> EQUIP_SELECT{"EquipSelect"};

struct CardChoice {
    int64_t card = 0;    ///< its guid
    int64_t piece = 0;   ///< the guid of the piece that holds it; 0 for a free card
    int64_t wearer = 0;  ///< of that piece, LEADER or a pet; 0 when it lies in the bag
};
struct CardSelectOptions {
    std::optional<Seat> seat = {};
    EquipRecord except = {};  ///< its own cards aren't listed
    /// Without a choice when the player leaves; then the picker closes by itself.
    std::function<void(Controller& picker, std::optional<CardChoice> choice)> onSelect = {};
};
inline constexpr Screen<CardSelectOptions> EQUIP_CARD_SELECT{"EquipCardSelect"};

// ---- Questions and results

/// Offers diamonds in place of the missing materials of a star.
struct AlertOptions {
    std::vector<ItemCount> items;
    std::function<void()> onConfirm = {};  ///< only when the player can pay
};
inline constexpr Screen<AlertOptions> EQUIP_ALERT{"EquipAlert"};

struct UpgradeResultOptions {
    EquipRecord data;  ///< before its new star
};
inline constexpr Screen<UpgradeResultOptions> EQUIP_UPGRADE_RESULT{"EquipUpgradeResult"};

/// What feeding will make of a card. It doesn't close by itself.
struct CardUpgradeOptions {
    CardRecord fm, to;
    std::function<void(bool confirmed, Controller& preview)> onReturn = {};
};
inline constexpr Screen<CardUpgradeOptions> EQUIP_CARD_UPGRADE_RESULT{"EquipCardUpgradeResult"};

struct DestinyResultOptions {
    EquipRecord data;              ///< before the blessing
    std::optional<int> tolv = {};  ///< absent: one level more
};
inline constexpr Screen<DestinyResultOptions> EQUIP_DESTINY_RESULT{"EquipDestinyResult"};

}  // namespace game::equip
