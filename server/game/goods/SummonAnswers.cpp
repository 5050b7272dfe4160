/*
 * Answers draws from the summon pools and sales in the score shops. A draw goes through stateOf,
 * which tidies the times of the free draws, is then paid for or taken free, and is counted before
 * anything is drawn, because drawOne chooses its lottery by the new count. Pools with a score shop
 * also give its item for each draw, and the shops sell their goods for that same item. Login
 * tidies the times too, and a new day renews the daily free draws.
 */
#include <algorithm>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/Jifen_Shop.h"
#include "app/model/goods/SummonData.h"
#include "proto/activity.pb.h"
#include "proto/server_summon.pb.h"
#include "proto/summon.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/goods/Draws.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using game::Jifen_ShopRow;
using game::SummonData;
using game::SummonKind;
using pb::Summon;
using Goods = std::vector<game::ItemCount>;

// Paid and free single draws count together towards these. They come from a lottery of their own,
// which is also told which draw it is.
constexpr int FIRST_DIAMOND_DRAWS = 5;

// ---- Draws

/// A number in the role's summon state; one that a pool doesn't keep stays 0.
struct Field {
    // FIELD sets both pointers and an empty Field neither, so reading and writing agree on whether
    // the pool keeps this number.
    int64_t (Summon::*read)() const = nullptr;
    void (Summon::*write)(int64_t) = nullptr;

    int64_t of(const Summon& state) const { return read ? (state.*read)() : 0; }
    void set(Summon& state, int64_t value) const {
        if (write) (state.*write)(value);
    }
};

// Pairs a getter with its setter by the protobuf naming: FIELD(orun1_num) holds &Summon::orun1_num
// and &Summon::set_orun1_num.
#define FIELD(name) \
    Field { &Summon::name, &Summon::set_##name }
/// By SummonKind, from 1.
const struct Pool {
    // When the next free draw is due; 0 means that there is nothing to wait for.
    Field nextFree = {};
    Field paid = {};  ///< single draws, like the next
    // Single draws taken for free, kept apart from the paid ones; draw() adds the two up.
    Field free = {};
} POOLS[] = {
    {FIELD(next_orun_time), FIELD(orun1_num), FIELD(orun_free_num)},
    {FIELD(next_diamond_time), FIELD(diamond1_num), FIELD(diamond1_free_num)},
    {},
    {FIELD(next_card1_time), FIELD(card1_num), FIELD(card1_free_num)},
    {FIELD(next_equip1_time)},
};
#undef FIELD

/// The client takes a draw for free once its time is gone from the state.
Summon& stateOf(Role& role) {
    Summon& state = *role.data().mutable_summon();
    // The kind is counted along with the rows, so their order has to follow SummonKind.
    for (int kind = 1; const Pool& pool : POOLS) {
        // It lies farther ahead when the clock has been set back.
        const int64_t latest = role.now() + game::freeDrawPause(SummonKind(kind++));
        // With now at 1000 and a pause of 300, a stored 5000 is cut to 1300, while a stored 900 is
        // past and becomes 0 below.
        const int64_t next = std::min(pool.nextFree.of(state), latest);
        pool.nextFree.set(state, next > role.now() ? next : 0);
    }
    return state;
}

void takeFreeDraw(Role& role, SummonKind kind, Summon& state) {
    // Kinds count from 1 and the array from 0, so kind 4 lies in row 3.
    const Pool& pool = POOLS[int(kind) - 1];
    const int64_t pause = game::freeDrawPause(kind);
    // Needs a state that has been through stateOf, which turns past times into 0. A pool that
    // keeps no time reads 0 as well, so the pause has to be tested too.
    require(pause > 0 && pool.nextFree.of(state) == 0, "The free draw isn't ready yet.");
    pool.nextFree.set(state, role.now() + pause);
    // Only this kind has a daily limit; for the others the pause alone holds back the next free
    // draw.
    if (kind != SummonKind::Summon_Orun) return;
    require(state.today_orun_free_num() < game::SummonOrun1FreePreDayTimes,
            "There are no more free draws today.");
    state.set_today_orun_free_num(state.today_orun_free_num() + 1);
}

game::ItemCount priceOf(Role& role, SummonKind kind, bool single) {
    // When no discount activity is running, this stays as it was built and is passed on all the
    // same.
    game::DrawDiscount discount;
    if (const int64_t activity = runningActivity(role.world, game::activity_kind::SUMMON_DISCOUNT))
        discount =
            SummonData::getDiscountData(activityConf(role.world, activity).discount_conf(), kind);
    const game::SummonOffer offer = game::getPaidOffer(kind, single, discount);
    return {offer.currency, offer.cost()};
}

/// Nine plain draws and a sure prize, which may lie anywhere among them.
Goods drawTen(const Role& role, SummonKind kind) {
    Goods drawn = game::drawLottery(role.tables(), game::summonLottery(int(kind), true), rollDice);
    // The sure prize comes last out of the lottery. A roll of 3 among ten swaps places 9 and 3,
    // and a roll of 9 leaves it where it is.
    std::swap(drawn.back(), drawn[size_t(rollDice(int(drawn.size())))]);
    return drawn;
}

game::ItemCount drawSurePrize(const Role& role, SummonKind kind) {
    // Runs the same lottery as drawTen and keeps only the last thing, which is the sure prize; the
    // rest is dropped.
    return game::drawLottery(role.tables(), game::summonLottery(int(kind), true), rollDice).back();
}

/// The very first draw is the tutorial's, which promises a new friend.
game::ItemCount drawFirst(const Role& role, SummonKind kind) {
    constexpr int TRIES = 2000;  // enough for the rarest pet, if it is the only new one
    game::ItemCount drawn = drawSurePrize(role, kind);
    // Stops at the first prize that isn't among the role's pets. If the tries run out, the last
    // prize is given although the role has it.
    for (int i = 0; i < TRIES && findPet(role, drawn.id); ++i) drawn = drawSurePrize(role, kind);
    return drawn;
}

/// `nth` is 0 in a pool that doesn't count.
Goods drawOne(const Role& role, SummonKind kind, int64_t nth) {
    const game::Tables& tables = role.tables();
    // This has to come first: the diamond pool's opening draws, its very first included, must not
    // reach the tests below.
    if (kind == SummonKind::Summon_Diamond && nth <= FIRST_DIAMOND_DRAWS)
        return game::drawLottery(tables, game::FIRST_SUMMONS_LOTTERY, rollDice, int(nth));
    if (nth == 1) return {drawFirst(role, kind)};
    // The rule wants the draws made before this one: on the tenth draw it is asked with 9. Pools
    // that don't count have nth 0 and must not get here, or they would ask with -1.
    if (nth > 0 && game::drawsToSurePrize(nth - 1) == 0) return {drawSurePrize(role, kind)};
    return game::drawLottery(tables, game::summonLottery(int(kind)), rollDice);
}

pb::SummonResp draw(Role& role, const pb::SummonReq& req) {
    require(req.type() >= 1 && req.type() <= 2 * std::ssize(POOLS), "There is no such draw.");
    // Types come in pairs, an odd one for a single draw and the even one after it for ten: 7 and 8
    // both give kind 4, with 7 the single. Five pools thus make the types 1 to 10.
    const auto kind = SummonKind((req.type() + 1) / 2);
    const bool single = req.type() % 2 == 1, free = req.is_free() == 1;
    require(single || !free, "Ten draws are never free.");
    const Pool& pool = POOLS[int(kind) - 1];
    Summon& state = stateOf(role);

    pb::SummonResp resp;
    Trade trade(role, resp);
    free ? takeFreeDraw(role, kind, state) : trade.take({priceOf(role, kind, single)});
    const Field& counter = free ? pool.free : pool.paid;
    // Draws of ten aren't counted, so they bring the sure prize of single draws no nearer. The
    // count has to rise before the state is copied into the answer and before nth is read.
    if (single) counter.set(state, counter.of(state) + 1);
    *resp.mutable_summon_update() = state;

    // This draw is already in the sum: with 3 paid and 2 free ones after counting, it is the
    // fifth. A draw of ten doesn't use nth.
    const int64_t nth = pool.paid.of(state) + pool.free.of(state), draws = single ? 1 : 10;
    for (const game::ItemCount& thing : single ? drawOne(role, kind, nth) : drawTen(role, kind))
        *resp.add_reslist() = giveDrawn(role, trade, thing);
    trade.give(game::PET_EXP_ID, game::getExp(kind).of(single));
    // One score item for each draw, so ten at once give 10; a kind without a score shop gives
    // none.
    if (const auto score = game::getScoreShop(role.tables(), kind)) trade.give(score->item, draws);
    report(role, {Deed::SUMMON, 0, draws});
    return resp;
}

void renewFreeDraws(Role& role) {
    // The check keeps mutable_summon from creating a state for a role that has none. Only the
    // daily count is cleared, and a running pause goes on.
    if (role.data().has_summon()) role.data().mutable_summon()->clear_today_orun_free_num();
}

// ---- Score shops

/// Of a time as yyyymmddhhmm.
int64_t momentOf(const Clock& clock, int64_t time) {
    // Cuts two digits out of the number: if it ends in 1830, unit 100 leaves 18 and unit 1 leaves
    // 30. The year has four digits, so it is divided off without a remainder.
    const auto digits = [time](int64_t unit) { return int(time / unit % 100); };
    return clock.at({.year = int(time / 100'000'000),
                     .month = digits(1'000'000),
                     .day = digits(10'000),
                     .hour = digits(100),
                     .minute = digits(1)});
}

int64_t endOf(const Clock& clock, const Jifen_ShopRow& row) {
    // The closing minute still belongs to the sale: one that ends at 18:30 runs until just before
    // 18:31.
    return momentOf(clock, row.Date.to) + MINUTE;
}

bool isOnSale(const Role& role, const Jifen_ShopRow& row, int64_t shop) {
    const Clock& clock = role.world.clock;
    // The dates are read only for timed rows; other rows are on sale in their shop at any time.
    return row.Shop_ID == shop &&
           (row.Flag != Jifen_ShopRow::TIMED ||
            (momentOf(clock, row.Date.from) <= role.now() && role.now() < endOf(clock, row)));
}

int64_t currencyOf(const Role& role, int64_t shop) {
    // Clamping comes before the cast to int, so that a huge id can't wrap round to a real shop:
    // 4294967297 becomes 100, not 1.
    const auto kind = game::getKindOfShop(int(std::clamp<int64_t>(shop, 0, 100)));
    require(kind.has_value(), "There is no such shop.");
    // Read without a test, so each kind that getKindOfShop returns must have a score shop in the
    // tables.
    return game::getScoreShop(role.tables(), *kind)->item;
}

pb::JiFenShopGetResp listGoods(const Role& role, const pb::JiFenShopGetReq& req) {
    // Called only to refuse an unknown shop; the currency itself isn't needed here.
    currencyOf(role, req.shop_id());
    const Clock& clock = role.world.clock;
    const auto& bought = role.state<saved::ScoreShops>().bought();
    pb::JiFenShopGetResp resp;
    resp.mutable_shop()->set_shop_id(req.shop_id());
    for (const Jifen_ShopRow& row : role.tables().all<Jifen_ShopRow>()) {
        if (!isOnSale(role, row, req.shop_id())) continue;
        pb::JiFenShop::Good& good = *resp.mutable_shop()->add_shop_items();
        good.set_idx(row.Index);
        good.mutable_item()->set_id(row.Item);
        good.mutable_item()->set_num(row.Number);
        good.set_price(row.Price);
        good.set_buy_limit(row.Buy_Limit);
        good.set_flag(row.Flag);
        // Purchases are recorded by buy() only for goods with a limit, so goods without one carry
        // no count.
        if (bought.contains(row.Index)) good.set_buy_times(bought.at(row.Index));
        if (row.Flag == Jifen_ShopRow::TIMED) good.set_expire_time(endOf(clock, row));
    }
    return resp;
}

pb::JiFenShopBuyResp buy(Role& role, const pb::JiFenShopBuyReq& req) {
    // Bounds the products further down: at a price of 50, the largest purchase costs 50,000,000.
    constexpr int64_t MOST = 1'000'000;
    const auto* row = role.tables().find<Jifen_ShopRow>(req.idx());
    // The row has to belong to the shop that was named, because that shop decides which currency
    // is taken.
    require(row && isOnSale(role, *row, req.shop_id()), "That is no longer for sale.");
    require(req.num() > 0 && req.num() <= MOST, "Say how many to buy.");
    if (row->Buy_Limit > 0) {
        int64_t& bought = (*role.state<saved::ScoreShops>().mutable_bought())[row->Index];
        // The sum is compared, not the request alone: with a limit of 5 and 3 bought before, 2
        // more pass and 3 more are refused. A row not bought before starts from 0.
        require((bought += req.num()) <= row->Buy_Limit, "There aren't that many left.");
    }
    pb::JiFenShopBuyResp resp;
    Trade trade(role, resp);
    trade.take(currencyOf(role, req.shop_id()), row->Price * req.num());
    trade.give(row->Item, row->Number * req.num());
    return resp;
}

const Answers summonAnswers{
    {"summon.chou", draw},
    {"summon.shop.get", listGoods},
    {"summon.shop.buy", buy},
};

const Hooks summonHooks{
    OnLogin{[](Role& role, pb::LoginResp&) { stateOf(role); }},
    OnNewDay{renewFreeDraws},
};

}  // namespace

}  // namespace server
