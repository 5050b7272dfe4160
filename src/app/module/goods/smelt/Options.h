#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Screen.h"

/// The smelter.
namespace game::smelt {

struct SmeltOptions {
    struct Target {
        std::string name = "forge";  ///< the tab: "forge", "melt", "reborn" or "meltcard"
        int64_t id = 0;              ///< the equipment that the forge shows
    };
    Target target;
};
inline constexpr Screen<SmeltOptions> SMELT{"Smelt"};

// ---- The forge

/// All that can be forged.
struct EquipSelectOptions {
    std::function<void(int64_t equip)> cb = {};
};
inline constexpr Screen<EquipSelectOptions> SMELT_EQUIP_SELECT{"SmeltEquipSelect"};

/// The leader tries a piece on.
struct PreviewOptions {
    int64_t id = 0;
};
inline constexpr Screen<PreviewOptions> SMELT_EQUIP_PREVIEW{"SmeltEquipPreview"};

// ---- Melting and starting afresh

/// What would come back, at the rate that the player chooses.
struct GainOptions {
    std::vector<ItemCount> items;             ///< at the full rate
    std::function<void(int choice)> cb = {};  ///< from 1
};
/// Of melted equipment.
inline constexpr Screen<GainOptions> SMELT_GAIN{"SmeltGain"};
/// Of a pet.
inline constexpr Screen<GainOptions> SMELT_GAIN_EX{"SmeltGainEx"};

/// Up to which quality all pieces are selected.
struct QualityOptions {
    std::function<void(std::optional<int> quality)> cb = {};
};
inline constexpr Screen<QualityOptions> SMELT_EQUIP_QUA_SELECT{"SmeltEquipQuaSelect"};

/// Free cards of one kind and level.
struct CardStack {
    int64_t id = 0;
    int level = 0;
    std::vector<int64_t> guids = {};
};
struct MeltCardOptions {
    CardStack value;
    std::function<void()> reload = {};  ///< cards were melted, or the pop-up has closed
};
inline constexpr Screen<MeltCardOptions> SMELT_CARD{"SmeltCard"};

}  // namespace game::smelt
