#pragma once

#include <cstdint>

#include "app/config/heroes/growth/Growth.h"
#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News among the screens on which the leader and pets are shown and grow.
namespace game {

// ---- Panels and lists

/// The guild's artifacts or the heirlooms were left; looks and attributes may have changed.
inline constexpr Event<> ARTIFACTLISTUI_ONEXIT{"artifactlistui.onexit", channel::GLOBAL};

/// A pet was made from its chips.
struct MergedPet {
    int64_t rid = 0;
};
inline constexpr Event<MergedPet> MERGE_PET_RESP{"merge.pet.resp", channel::PET};

// ---- Growth

/// Somebody has grown: tabs, side list and red points of the foster screen are out of date.
inline constexpr Event<> CHANGE_FOSTER_LISTCELL{"change.foster.listcell", channel::FOSTER};
inline constexpr Event<> REINCARNAT_SUCCESS{"reincarnat.success", channel::FOSTER};
/// The effect of a job change is over.
inline constexpr Event<> QUA_CHANAGE_JOB_SUC{"qua.change.job.suc", channel::GLOBAL};

/// The leader's foster screen is to show another tab.
struct FosterTabChange {
    Growth tab = Growth::QUALITY;
};
inline constexpr Event<FosterTabChange> CHANGE_FOSTER_UITAB{"change.foster.uitab", channel::GLOBAL};

inline constexpr Event<> BUY_PET_EXP_RESP{"buy.pet.exp.resp", channel::LVLUP};
/// The talent pop-up has closed after a request.
inline constexpr Event<> TALENT_LVLUP_RESP{"talent.lvlup.resp", channel::TALENT};

struct AwakeningGain {
    int index = 1;  ///< the kind, 1 to 4
    int num = 1;    ///< levels won
};
inline constexpr Event<AwakeningGain> AFTER_AWAKE_LVLUP{"after.awake.lvlup", channel::AWAKE};

inline constexpr Event<> AFTER_CLOSE_CHIPEXCHANGE_POP{"after.close.chipexchange.pop",
                                                      channel::CHIP};
inline constexpr Event<> AFTER_CLOSE_CHIPLESSGET_POP{"after.close.chiplessget.pop", channel::CHIP};

/// The player may hold more chips of this pet than before.
struct ChipChange {
    int64_t rid = 0;
};
inline constexpr Event<ChipChange> UPDATE_CHIP_NUM{"update.chip.num", channel::PET};
/// The summon screen has closed, and may have brought chips.
inline constexpr Event<> UPDATE_CHIP_POP{"update.chip.pop", channel::PET};

}  // namespace game
