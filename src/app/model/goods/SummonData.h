#pragma once

#include <optional>

#include "app/config/goods/Jifen_Shop.h"
#include "app/model/TimeData.h"

namespace pb {
class ActivityConf_Discount;
}

namespace game {

struct Activity;
class Tables;

enum class SummonKind {
    Summon_Orun = 1,  ///< for coins
    Summon_Diamond,
    Summon_SPECIAL,
    Summon_Card,
    Summon_Equip,
};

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

/// What one draw and ten draws have.
template <class T>
struct OneOrTen {
    T one{};
    T ten{};
    const T& of(bool single) const { return single ? one : ten; }
    bool operator==(const OneOrTen&) const = default;
};

/// The draws of pets, cards and equipment.
class SummonData {
public:
    static constexpr int SummonOrun1FreePreDayTimes = 5;

    std::optional<SummonRecord> data;  ///< none until the server has sent it

    void sync(const SummonRecord& record);
    /// Takes away the times that have come, as the server does, which says so only with its next
    /// reply.
    void freeDueDraws();

    struct Price {
        int64_t currency = 0;
        OneOrTen<int> count;
    };
    static Price getPrice(SummonKind kind);
    static OneOrTen<int> getExp(SummonKind kind);
    /// How the server calls a draw.
    static int getChouId(SummonKind kind, bool single);

    /// Draws also give points, and a shop takes them.
    struct ScoreShop {
        int64_t item = 0;  ///< the points
        Jifen_ShopRow::Shop type = {};
    };
    static std::optional<ScoreShop> getScoreShop(const Tables& tables, SummonKind kind);
    /// Whose points the shop of a type takes; none for an unknown type.
    static std::optional<SummonKind> getKindOfShop(int type);

    bool checkFree(SummonKind kind) const;
    /// There is a free draw today, but not yet.
    bool checkWaitFree(SummonKind kind) const;
    LocalTime getWaitFreeTime(SummonKind kind) const;
    /// Single draws before the tenth, which is better than the others.
    std::optional<int> getSpecialTimes(SummonKind kind) const;
    bool checkEggRedPoint() const;
    bool checkBoxRedPoint() const;

    /// Percent of the price to pay while an activity makes draws cheaper.
    using Discount = OneOrTen<std::optional<int>>;
    Discount getDiscount(SummonKind kind) const;
    static Discount getDiscountData(const pb::ActivityConf_Discount& activity, SummonKind kind);
    /// That activity; null while there is none.
    const Activity* getDiscountConfigValid() const;

    /// What one draw or ten cost.
    struct Offer {
        int64_t currency = 0;
        int64_t price = 0;
        std::optional<int64_t> discounted = {};
        bool free = false;
        int64_t cost() const { return free ? 0 : discounted.value_or(price); }
    };
    Offer getOffer(SummonKind kind, bool single) const;
    /// Only cards and equipment get cheaper.
    static Offer getPaidOffer(SummonKind kind, bool single, const Discount& discount);
};

}  // namespace game
