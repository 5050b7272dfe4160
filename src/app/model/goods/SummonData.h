#pragma once

#include <optional>

#include "app/config/goods/SummonRules.h"
#include "app/model/TimeData.h"

namespace pb {
class ActivityConf_Discount;
}

namespace game {

struct Activity;

/// What is special about a thing that was drawn.
enum class SummonExtra {
    Summon_EXTRA_NONE,
    Summon_EXTRA_EXCHANGE,  ///< fragments in place of a pet that the player has already
    Summon_EXTRA_PET,
};

/// What the server remembers of the player's draws.
struct SummonRecord {
    int today_orun_free_num = 0;
    ServerTime next_orun_time;  ///< of the next free draw
    // The same; the server takes the time away when the draw is free.
    ServerTime next_diamond_time;
    ServerTime next_card1_time;
    ServerTime next_equip1_time;
    // Single draws, paid and free.
    int orun1_num = 0;
    int orun_free_num = 0;
    int diamond1_num = 0;
    int diamond1_free_num = 0;
    int card1_num = 0;
    int card1_free_num = 0;
};

/// The player's draws of pets, cards and equipment: which are free now, and which cheaper.
class SummonData {
public:
    std::optional<SummonRecord> data;  ///< none until the server has sent it

    void sync(const SummonRecord& record);
    /// Takes away the times that have come, as the server does, which says so only with its next
    /// reply.
    void freeDueDraws();

    bool checkFree(SummonKind kind) const;
    /// There is a free draw today, but not yet.
    bool checkWaitFree(SummonKind kind) const;
    LocalTime getWaitFreeTime(SummonKind kind) const;
    /// Single draws before the tenth, which is better than the others.
    std::optional<int> getSpecialTimes(SummonKind kind) const;
    bool checkEggRedPoint() const;
    bool checkBoxRedPoint() const;

    DrawDiscount getDiscount(SummonKind kind) const;
    static DrawDiscount getDiscountData(const pb::ActivityConf_Discount& activity, SummonKind kind);
    /// The activity that makes draws cheaper; null while there is none.
    const Activity* getDiscountConfigValid() const;

    SummonOffer getOffer(SummonKind kind, bool single) const;
};

}  // namespace game
