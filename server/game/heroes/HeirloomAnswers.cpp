/*
 * Wakes a role's heirlooms and enchants them in two stages. enchant pays for up to ten
 * enchantments, rolls them on a copy and keeps only the differences as a pending result. A later
 * inherit.save adds those differences to the heirloom or drops them, and the pending result is
 * gone either way. Heirloom values change for good only in awaken and decide, so these are the
 * places that call updatePower. The day's use is counted in each heirloom and cleared by the
 * new-day hook.
 */
#include <algorithm>
#include <span>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/HeirloomRules.h"
#include "engine/base/Random.h"
#include "proto/inherit.pb.h"
#include "proto/server_inherit.pb.h"
#include "server/game/Answers.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using game::Inherit_UpgradeRow;
using game::InheritRow;

constexpr int POWERS = 5, BATCH = 10;

auto& heirloomsOf(Role& role) { return *role.data().mutable_inherit_list()->mutable_inherit(); }

pb::Heirloom& heirloomOf(Role& role, int64_t id) {
    const auto found = std::ranges::find(heirloomsOf(role), id, &pb::Heirloom::id);
    require(found != heirloomsOf(role).end(), "That heirloom still sleeps.");
    return *found;
}

// ---- The day's counts

void noteEndOfPeriod(Role& role) {
    role.data().mutable_inherit_list()->set_reset_time(role.world.clock.today(DAY));
}

void renewCounts(Role& role) {
    for (pb::Heirloom& heirloom : heirloomsOf(role)) {
        heirloom.clear_count_1();
        heirloom.clear_count_10();
    }
}

pb::InheritInfoResp list(Role& role) {
    // Comes before the copy, so that the reply carries the fresh reset time.
    noteEndOfPeriod(role);
    pb::InheritInfoResp resp;
    *resp.mutable_inherit_list() = role.data().inherit_list();
    return resp;
}

// ---- Awakening

game::HeirloomStanding standingOf(const Role& role) {
    const pb::RoleData& data = role.data();
    game::HeirloomStanding standing{.rolelevel = int(data.leader().level()),
                                    .star = int(data.leader().star()),
                                    .pvprank = int(data.pvp().top_rank()),
                                    .parklv = int(data.eden_hunt().cur_level())};
    // One entry per pet, in the order of the pet list; a pet whose id has no character row makes
    // the whole request refuse.
    for (const pb::Pet& pet : data.pet_list())
        standing.aptitudes.push_back(
            rowOf<game::CharacterRow>(role.tables(), pet.id()).Qualifications);
    return standing;
}

pb::InheritAwakeResp awaken(Role& role, const pb::InheritAwakeReq& req) {
    const auto& row = rowOf<InheritRow>(role.tables(), req.id());
    // Both checks come before the payment, so a refused request costs no diamonds.
    require(!std::ranges::count(heirloomsOf(role), req.id(), &pb::Heirloom::id),
            "That heirloom is awake already.");
    require(!std::ranges::count(game::heirloomConditions(row, standingOf(role)), false),
            "That heirloom isn't ready to wake.");
    pb::InheritAwakeResp resp;
    if (row.Diamond) Trade(role, resp).take(game::ITEM_DIAMOND_ID, row.Diamond);
    pb::Heirloom& heirloom = *heirloomsOf(role).Add();
    heirloom.set_id(row.ID);
    // enchantOnce reads and writes values 0 to 4 by index, so the row's Begin must list at least
    // POWERS numbers.
    heirloom.mutable_value()->Assign(row.Begin.begin(), row.Begin.end());
    *resp.mutable_inherit() = heirloom;
    updatePower(role);
    return resp;
}

// ---- Enchanting

/// How many of the values one enchantment touches.
int rollCount(const Inherit_UpgradeRow& way) {
    // Walks down the table by subtracting each percentage. With 50% for 2 values and 30% for 3, a
    // roll of 60 leaves 10, then -20, which gives 3. A roll of 85 gets past both and touches 1.
    // The cap at POWERS keeps the span in enchantOnce within its array.
    int roll = rollDice(100);
    for (const game::CountChance& chance : way.Effect_Num)
        if ((roll -= chance.percent) < 0) return std::min(chance.count, POWERS);
    return 1;
}

/// One enchantment. Values that are full already are touched last.
void enchantOnce(const InheritRow& row, const Inherit_UpgradeRow& way, pb::Heirloom& heirloom) {
    std::array<int, POWERS> order{0, 1, 2, 3, 4};
    // Shuffles the indexes; the stable partition then moves the full values to the back without
    // disturbing the random order within either group.
    for (int i = POWERS - 1; i > 0; --i) std::swap(order[i], order[rollDice(i + 1)]);
    std::stable_partition(order.begin(), order.end(),
                          [&](int i) { return heirloom.value(i) < row.Quality[i]; });

    auto [fallsLeft, risesOwed] = way.Limit;
    for (const int i : std::span(order).first(size_t(rollCount(way)))) {
        const int roll = rollDice(100);
        // The first risesOwed values rise whatever the roll. After that, chances of 60 and 30 mean
        // that a roll of 20 rises, 70 falls and 95 changes nothing. fallsLeft is only used up when
        // the roll really lands on a fall, because the conditions before it short-circuit.
        const bool rises = risesOwed-- > 0 || roll < way.C_Chance[0];
        if (!rises && (roll >= way.C_Chance[0] + way.C_Chance[1] || fallsLeft-- <= 0)) continue;
        const auto [least, most] = rises ? way.Up_Range : way.Low_Range;
        // The step is in thousandths of the maximum and at least 1: a maximum of 2000 with 15
        // drawn gives 30, while 50 with 15 would round down to 0 and gives 1.
        const int64_t step =
            std::max<int64_t>(1, row.Quality[i] * engine::random(least, most) / 1000);
        const int64_t value = heirloom.value(i) + (rises ? step : -step);
        heirloom.set_value(i, std::clamp<int64_t>(value, 0, row.Quality[i]));
    }
}

void countEnchantment(const Role& role, pb::Heirloom& heirloom, int64_t times) {
    // A batch is one use of its own limit, however many enchantments it holds: seven at once add 1
    // to count_10 and nothing to count_1.
    const bool batch = times > 1;
    const game::EnchantLimit& limit = role.tables().constants().INHERIT_LIMIT;
    require(batch ? heirloom.count_10() < limit.ten : heirloom.count_1() < limit.one,
            "That heirloom has been enchanted often enough for today.");
    batch ? heirloom.set_count_10(heirloom.count_10() + 1)
          : heirloom.set_count_1(heirloom.count_1() + 1);
}

pb::InheritAddResp enchant(Role& role, const pb::InheritAddReq& req) {
    const auto& row = rowOf<InheritRow>(role.tables(), req.id());
    const bool batch = req.mult() == 2;
    require(req.type_id() >= 1 && req.type_id() <= std::ssize(row.Upgrade) && req.count() >= 1 &&
                req.count() <= (batch ? BATCH : 1),
            "It can't be enchanted that way.");
    const auto& way = rowOf<Inherit_UpgradeRow>(role.tables(), row.Upgrade[req.type_id() - 1]);
    pb::Heirloom& heirloom = heirloomOf(role, row.ID);
    countEnchantment(role, heirloom, req.count());

    pb::InheritAddResp resp;
    Trade trade(role, resp);
    // A copy inside the reply. The rounds below build on each other there, while the role's
    // heirloom keeps its old values for the subtraction.
    pb::Heirloom& changes = *resp.mutable_inherit() = heirloom;
    for (int64_t time = 0; time < req.count(); ++time) {
        trade.take(way.ITEM);
        enchantOnce(row, way, changes);
    }
    // Turns results into differences: 100 that became 130 is sent and kept as 30. A new result
    // replaces one that was still waiting for this heirloom.
    for (int i = 0; i < POWERS; ++i) changes.set_value(i, changes.value(i) - heirloom.value(i));
    (*role.state<saved::Enchantments>().mutable_pending())[row.ID] = changes;
    return resp;
}

/// Without a pending result nothing changes, so a request that is sent again does no harm.
pb::InheritSaveResp decide(Role& role, const pb::InheritSaveReq& req) {
    pb::Heirloom& heirloom = heirloomOf(role, req.id());
    auto& pending = *role.state<saved::Enchantments>().mutable_pending();
    if (req.save() && pending.contains(req.id())) {
        // The sum stays between 0 and the maximum, since the heirloom's values can't have changed
        // after the differences were taken.
        for (int i = 0; i < POWERS; ++i)
            heirloom.set_value(i, heirloom.value(i) + pending.at(req.id()).value(i));
        updatePower(role);
    }
    pending.erase(req.id());
    pb::InheritSaveResp resp;
    *resp.mutable_inherit() = heirloom;
    return resp;
}

const Answers heirloomAnswers{
    {"inherit.get", list},
    {"inherit.awake", awaken},
    {"inherit.add", enchant},
    {"inherit.save", decide},
};

const Hooks heirloomHooks{OnLogin{[](Role& role, pb::LoginResp&) { noteEndOfPeriod(role); }},
                          OnNewDay{renewCounts}};

}  // namespace

}  // namespace server
