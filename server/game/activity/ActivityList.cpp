/*
 * Answers which activities are running and builds the configuration the client receives for each.
 * activityList() asks runOf() about each row of the activity table, skips those with no run now,
 * and fills the rest through activityConf(), which picks a writer from WRITERS by kind. A writer
 * reads its tables through a Source and fills its own part of the ActivityConf. The other public
 * functions ask runOf() about a single kind. The state shared by all of them is the first day in
 * saved::ActivityCalendar, which the first question sets, so even a plain look-up may write to the
 * world.
 */
#include "server/game/activity/ActivityList.h"

#include <map>

#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/activity/Activity_Cai.h"
#include "app/config/activity/Activity_Carnival.h"
#include "app/config/activity/Activity_PaiMing_Reward.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/goods/equip/Equip_Exchange.h"
#include "proto/activity.pb.h"
#include "proto/server_activity.pb.h"
#include "server/game/World.h"

namespace server {

namespace {

using namespace game;
using Conf = pb::ActivityConf;
using Pairs = google::protobuf::RepeatedPtrField<pb::RewardCell>;

/// The activity whose configuration is being written.
struct Source {
    const Tables& tables;
    int64_t id;
    int month;

    // Most tables spell the column Activity_ID. Those that spell it otherwise, like the two
    // recharge tables, have to name it as the second argument.
    template <class Row, auto Column = &Row::Activity_ID>
    std::span<const Row* const> rows() const {
        return tables.all<Row>().template having<Column>(id);
    }
    /// `tables check` sees to it that every activity of the catalogue has its row.
    template <class Row>
    const Row& row() const {
        return tables.get<Row>(id);
    }
};

// A pair has no named fields, so the order carries the meaning: id first, then count. Three of
// item 5 become one cell holding 5, 3.
void put(Pairs* pairs, const std::vector<ItemCount>& goods) {
    for (const ItemCount& thing : goods) {
        pb::RewardCell& pair = *pairs->Add();
        pair.add_arcell(thing.id);
        pair.add_arcell(thing.count);
    }
}

// Appends and does not replace, so repeated calls on one field join their numbers. The flat lists
// below are built on that.
template <class Number>
void put(google::protobuf::RepeatedField<int64_t>* field, const std::vector<Number>& numbers) {
    field->Add(numbers.begin(), numbers.end());
}

/// A new step of an activity, with its reward.
template <class Cell>
Cell& withReward(Cell* cell, const std::vector<ItemCount>& reward) {
    // The cell comes back by reference, so callers can go on setting fields on the message that
    // already sits in the list.
    put(cell->mutable_arcreward(), reward);
    return *cell;
}

/// The two sign-ins take their rewards as flat lists.
pb::ActivityCell& withFlatReward(pb::ActivityCell* cell, const std::vector<ItemCount>& reward) {
    // Ids and counts follow each other in one list: the rewards {5, 3} and {7, 1} become 5, 3, 7,
    // 1, and the reader has to take them two at a time.
    for (const ItemCount& thing : reward)
        put(cell->mutable_reward(), std::vector{thing.id, thing.count});
    return *cell;
}

// ---- Rewards

void rechargeSums(const Source& from, Conf& conf) {
    // Two kinds share this writer, and the activity's id alone tells their rows apart. As the part
    // is created inside the loop, an activity without rows leaves it unset.
    for (const auto* row : from.rows<Con_ChongRow, &Con_ChongRow::ACTIVITY_ID>())
        withReward(conf.mutable_leiji_conf()->add_reward_desc(), row->REWARD).set_limit(row->LIMIT);
}

void singleRecharges(const Source& from, Conf& conf) {
    for (const auto* row : from.rows<Once_ChongRow, &Once_ChongRow::ACTIVITY_ID>()) {
        auto& cell = withReward(conf.mutable_meiri_danbi_conf()->add_reward_desc(), row->REWARD);
        cell.set_money(row->MONEY);
        cell.set_chance(row->CHANCE);
    }
}

void fortuneDraw(const Source& from, Conf& conf) {
    // The steps are read without regard to the activity's id, so every activity of this kind shows
    // the same ones. pray() walks the same rows: it takes Grade in diamonds and moves on to
    // Nex_Index.
    for (const Activity_CaiRow& row : from.tables.all<Activity_CaiRow>()) {
        pb::ActivityCell& cell = *conf.mutable_cai_shen_dao_conf()->add_level_desc();
        cell.set_index(row.Index);
        cell.set_grade(row.Grade);
        cell.set_nex_index(row.Nex_Index);
        // Each return becomes two numbers in a row, percent before weight. pray() draws from
        // RealGold and never rolls on Fake, which is just passed on to the client.
        for (const DrawReturn& real : row.RealGold)
            put(cell.mutable_realgold(), std::vector{real.percent, real.weight});
        for (const DrawReturn& fake : row.Fake)
            put(cell.mutable_fake(), std::vector{fake.percent, fake.weight});
    }
}

void ranking(const Source& from, Conf& conf) {
    for (const auto* row : from.rows<Activity_PaiMing_RewardRow>()) {
        auto& cell = withReward(conf.mutable_rank_conf()->add_apm_desc(), row->Reward);
        cell.set_rank_bottom(row->Rank_Bottom);
        cell.set_rank_top(row->Rank_Top);
    }
}

// Serves goals and carnivals alike, so any Row given here needs Reward, Index, TaskType and Para.
// The cell is returned for the fields that a carnival adds.
template <class Cell, class Row>
Cell& asGoal(Cell* cell, const Row& row) {
    withReward(cell, row.Reward).set_index(row.Index);
    cell->set_tasktype(row.TaskType);
    put(cell->mutable_para(), row.Para);
    return *cell;
}

template <class Row>
void goals(const Source& from, Conf& conf) {
    // The row type does no more than choose the table. All goal kinds end up in the same part of
    // the message, in the same form.
    for (const Row* row : from.rows<Row>())
        asGoal(conf.mutable_goal_actvys_conf()->add_gai_desc(), *row);
}

template <class Row>
void carnival(const Source& from, Conf& conf) {
    for (const Row* row : from.rows<Row>()) {
        auto& task = asGoal(conf.mutable_carnival_conf()->add_carnival_desc(), *row);
        task.set_tabtype(row->TabType);
        task.set_days(row->Days);
    }
}

void monthlySignIn(const Source& from, Conf& conf) {
    for (const auto* row : from.rows<Activity_QianRow>()) {
        // One activity holds rows for several months, and the month comes from the server's clock
        // by way of activityConf(). A month without rows leaves the sign-in part unset.
        if (row->Month != from.month) continue;
        auto& cell = withFlatReward(conf.mutable_qian_dao_conf()->add_qdc_desc(), {row->Reward});
        cell.set_times(row->Times);
        // A negative level in the table is sent as 0, so -1 and 0 look the same to the client.
        cell.set_vip_lv(std::max(0, row->VIP_LV));
    }
}

void sevenDays(const Source& from, Conf& conf) {
    for (const auto* row : from.rows<Activity_NewQianRow>())
        withFlatReward(conf.mutable_new_qian_dao_conf()->add_nqdc_desc(), row->Reward)
            .set_days(row->Day);
}

void cards(const Source& from, Conf& conf) {
    // The amounts are constants of the whole game and not rows of the activity, so the id in the
    // Source plays no part here.
    const Const& constants = from.tables.constants();
    conf.mutable_yue_ka_conf()->set_reward_diamond(constants.ACTIVITY_YUE_KA_REWARD_DIAMOND);
    conf.mutable_yue_ka_conf()->set_nianka_reward_diamond(
        constants.ACTIVITY_NIAN_KA_REWARD_DIAMOND);
}

void firstRecharge(const Source& from, Conf& conf) {
    put(conf.mutable_first_recharge_conf()->mutable_reward(), from.row<Activity_FPRow>().Reward);
}

void fund(const Source& from, Conf& conf) {
    // The client claims a payout by this Index. offerFund() copies Index and Level into the
    // player's state, while the diamonds are read from the table again when payOutFund() pays.
    for (const auto* row : from.rows<Activity_CatHandRow>()) {
        pb::ActivityCell& cell = *conf.mutable_cathand_conf()->add_cathand_desc();
        cell.set_index(row->Index);
        cell.set_level(row->Level);
        cell.set_diamond(row->Diamond);
    }
}

void online(const Source& from, Conf& conf) {
    Conf::Online& chain = *conf.mutable_online_reward_conf();
    chain.set_activity_id(from.id);
    // The chain carries the activity's id, but its steps come from the whole table and are the
    // same for any activity of this kind.
    for (const Activity_LoginRow& row : from.tables.all<Activity_LoginRow>()) {
        auto& cell = withReward(chain.add_onlinerewardcells(), row.REWARD);
        cell.set_index(row.INDEX);
        cell.set_time(row.TIME);
    }
}

void scoreRanking(const Source& from, Conf& conf) {
    Conf::ScoreRank& ranking = *conf.mutable_qjifen_conf();
    ranking.set_activity_id(from.id);
    // The same row gives summon() its pools.
    const Activity_QiangRow& settings = from.row<Activity_QiangRow>();
    Conf::ScoreRank::Hot& poster = *ranking.mutable_hotinfo();
    poster.set_hotpoint(settings.HotPoint);
    poster.set_stage(settings.Play_Stage);
    for (const ShownHero& hero : settings.Show_Hero) {
        poster.add_showhero(hero.id);
        // A zoom of 0 is left out, so the list has no fixed step: hero 7 without a zoom and hero 8
        // with a zoom of 120 give 7, 8, 120.
        if (hero.zoom) poster.add_showhero(hero.zoom);
    }
    // The rows must stay in the order that tiersOf() gives, since takeTiers() finds a tier by its
    // position, counted from 1, and not by Index.
    for (const auto* row : from.rows<Activity_Qiang_JifenRow>()) {
        auto& cell = withReward(ranking.add_reward_list(), row->Reward);
        cell.set_index(row->Index);
        cell.set_limit(row->Score);
    }
    // Bottom is the smaller number and both ends belong to the band, as prizeOf() reads these
    // rows: a band from 4 to 10 covers the 4th and the 10th place too.
    for (const auto* row : from.rows<Activity_Qiang_PaimingRow>()) {
        auto& cell = withReward(ranking.add_rank_reward(), row->Reward);
        cell.set_bottom(row->Rank_Bottom);
        cell.set_top(row->Rank_Top);
    }
}

void mascot(const Source& from, Conf& conf) {
    // What is shown comes from the first tier alone, so the activity needs at least one row here;
    // there is no front() of an empty list.
    const Activity_BeatPumoRow& tier = *from.rows<Activity_BeatPumoRow>().front();
    Conf::Mascot& fight = *conf.mutable_tibbo_musou_conf();
    fight.set_activity_id(from.id);
    fight.set_show_str(std::to_string(tier.Rule_Dsr));
    put(fight.mutable_show_rewards(), tier.Show_Reward);
}

// ---- Offers

void vipGifts(const Source& from, Conf& conf) {
    // buyGift() holds the player to VIP_Level and Times and charges Real_Price. Show_Price has no
    // effect on the purchase.
    for (const auto* row : from.rows<Activity_VipGiftRow>()) {
        auto& cell = withReward(conf.mutable_vipgift_conf()->add_vipgift_desc(), row->Reward);
        cell.set_index(row->Index);
        cell.set_vip_level(row->VIP_Level);
        cell.set_times(row->Times);
        cell.set_show_price(row->Show_Price);
        cell.set_real_price(row->Real_Price);
    }
}

void exchangeShop(const Source& from, Conf& conf) {
    Conf::ExchangeShop& shop = *conf.mutable_duishop_conf();
    shop.set_activity_id(from.id);
    put(shop.mutable_showitems(), from.row<Activity_DuiPoolRow>().Show_Item);
    for (const auto* row : from.rows<Activity_DuiShopRow>()) {
        // A shop entry hands out a single good, wrapped here as a list of one to fit withReward(),
        // while its price may be made up of several things.
        auto& cell = withReward(shop.add_duishop(), {row->Goods});
        cell.set_index(row->Index);
        cell.set_limit(row->Times);
        put(cell.mutable_price(), row->Price);
    }
}

void doubled(const Source& from, Conf& conf) {
    conf.mutable_double_reward_conf()->set_activity_id(from.id);
    // isDoubleReward() searches this same list, so what the client is told and what the server
    // doubles come from one row.
    put(conf.mutable_double_reward_conf()->mutable_double_types(),
        from.row<Activity_DoubleRow>().Type);
}

void discounts(const Source& from, Conf& conf) {
    conf.mutable_discount_conf()->set_activity_id(from.id);
    for (const SummonDiscount& discount : from.row<Activity_DiscountRow>().Discount) {
        Conf::Discount::Cell& cell = *conf.mutable_discount_conf()->add_discountcells();
        cell.set_type(discount.kind);
        cell.set_discount(discount.percent);
    }
}

void equipExchange(const Source& from, Conf& conf) {
    conf.mutable_equip_exchange_conf()->set_activity_id(from.id);
    // Offers are not tied to an activity: the whole table goes out, whichever activity of this
    // kind is running.
    for (const Equip_ExchangeRow& row : from.tables.all<Equip_ExchangeRow>()) {
        auto& offer = *conf.mutable_equip_exchange_conf()->add_equipexchanges();
        offer.set_id(row.ID);
        offer.set_red_equip(row.Red_Equip);
        offer.set_b_equip(row.B_Equip);
        for (const ItemCount& part : row.Item) {
            pb::Item& item = *offer.add_item_list();
            item.set_id(part.id);
            item.set_num(part.count);
        }
    }
}

// The two kinds differ in their table and in the part they fill, but both parts are of type
// Recharge. `part` is the member function that creates the right one, and a new Row needs Mult,
// Times and Product_ID to fit.
template <class Row, Conf::Recharge* (Conf::*part)()>
void multiplied(const Source& from, Conf& conf) {
    const Row& row = from.row<Row>();
    Conf::Recharge& offer = *(conf.*part)();
    offer.set_activity_id(from.id);
    offer.set_mult(row.Mult);
    offer.set_count(row.Times);
    put(offer.mutable_product_id(), row.Product_ID);
}

/// What gift boxes and bundles of mystery boxes have in common.
template <class Row>
Conf::CashShop::Cell& addPack(Conf::CashShop& shop, const Row& row) {
    // Sets just the fields that both shops share. The reward is left to the caller, as are the
    // limits of a gift box and the number of a mystery box.
    Conf::CashShop::Cell& cell = *shop.add_itemcell_list();
    cell.set_shop_item_id(row.ID);
    cell.set_sort(row.Sort);
    // The tables hold numbers for name and icon while the message takes strings, so they go out as
    // digits.
    cell.set_name(std::to_string(row.Name));
    cell.set_icon(std::to_string(row.Icon));
    cell.set_price(row.Price);
    cell.set_recharge_id(row.Recharge_ID);
    cell.set_vip_exp(row.Vip_Exp);
    return cell;
}

void cashShop(const Source& from, Conf& conf) {
    Conf::CashShop& shop = *conf.mutable_cashshop_conf();
    shop.set_activity_id(from.id);
    // Content lists ids of Cash_Shop, and each of them must have its row there, because the
    // pointer is followed at once.
    for (const int id : from.row<Activity_CashshopRow>().Content) {
        const Cash_ShopRow& row = *from.tables.find<Cash_ShopRow>(id);
        auto& cell = withReward(&addPack(shop, row), row.Reward);
        cell.set_buy_limit(row.Buy_Limit);
        cell.set_vip(row.Vip);
        cell.set_mark(row.Mark);
    }
}

void mysteryBoxes(const Source& from, Conf& conf) {
    Conf::CashShop& shop = *conf.mutable_mystboxshop_conf();
    const Activity_STRow& sale = from.row<Activity_STRow>();
    shop.set_activity_id(from.id);
    shop.set_picture(std::to_string(sale.Picture));
    shop.set_summontype(sale.summonType);
    shop.set_cid(sale.Cid);
    // The reward of a mystery box is a lottery and not a thing, so the lottery's id is sent in the
    // place where an item's id stands elsewhere.
    for (const auto* row : from.rows<Secret_TreasuryRow>())
        withReward(&addPack(shop, *row), {{row->Reward.lottery, row->Reward.count}})
            .set_num(row->Number);
}

/// By kind; the client reads the others' tables itself.
const std::map<int, void (*)(const Source&, Conf&)> WRITERS = {
    {activity_kind::DAILY_PAY, rechargeSums},
    {activity_kind::ALL_PAY, rechargeSums},
    {activity_kind::ONE_PAY, singleRecharges},
    {activity_kind::GOD_OF_WEALTH, fortuneDraw},
    {activity_kind::POWER_RANK, ranking},
    {activity_kind::RECHARGE_RANK, ranking},
    {activity_kind::POWER_GOALS, goals<Activity_GoalRow>},
    {activity_kind::CHECK_IN, monthlySignIn},
    {activity_kind::SEVEN_DAYS, sevenDays},
    {activity_kind::CONTRACTS, cards},
    {activity_kind::FIRST_PAY, firstRecharge},
    {activity_kind::CARNIVAL, carnival<Activity_CarnivalRow>},
    {activity_kind::FUND, fund},
    {activity_kind::VIP_GIFTS, vipGifts},
    {activity_kind::LEVEL_GOALS, goals<Activity_GoalRow>},
    {activity_kind::LOGIN_GOALS, goals<Activity_GoalRow>},
    {activity_kind::SCORE_RANK, scoreRanking},
    {activity_kind::MASCOT_SHOP, exchangeShop},
    {activity_kind::SPENDING_GOALS, goals<Activity_XiaoRow>},
    {activity_kind::TASKS, goals<Activity_EdenRow>},
    {activity_kind::SERIAL_CHARGE, goals<Activity_SerialChargeRow>},
    {activity_kind::DOUBLE_REWARD, doubled},
    {activity_kind::ONLINE, online},
    {activity_kind::SUMMON_DISCOUNT, discounts},
    {activity_kind::FESTIVAL_CARNIVAL, carnival<Activity_Festival_CarnivalRow>},
    {activity_kind::MASCOT, mascot},
    {activity_kind::EQUIP_EXCHANGE, equipExchange},
    {activity_kind::MULTIPLIED_IN_ALL,
     multiplied<Activity_MultChargeRow, &Conf::mutable_recharge_conf>},
    {activity_kind::MULTIPLIED_EACH,
     multiplied<Activity_AllMultRechargeRow, &Conf::mutable_all_recharge_conf>},
    {activity_kind::CASH_SHOP, cashShop},
    {activity_kind::MYSTERY_BOXES, mysteryBoxes},
};

/// In server times.
std::optional<Period> runOf(World& world, const ActivityRow& activity) {
    // Reads through a const world first, and asks for the writable state only when the first day
    // still has to be set.
    const saved::ActivityCalendar& calendar = std::as_const(world).state<saved::ActivityCalendar>();
    // The first question of all fixes the opening moment at now, and the next line saves it. Every
    // later run is reckoned from that moment, so changing it would move the whole calendar.
    const int64_t opened = calendar.has_opened() ? calendar.opened() : world.now();
    if (!calendar.has_opened()) world.state<saved::ActivityCalendar>().set_opened(opened);
    const int64_t zone = world.clock.timezone();
    // activityRun() is given local times, so both moments are shifted by the zone going in and its
    // answer is shifted back. With a zone of 3600, a run that starts at 90000 local time is
    // returned as starting at 86400.
    const auto run = activityRun(activity, opened + zone, world.now() + zone);
    if (!run) return {};
    return Period{run->start - zone, run->end - zone};
}

}  // namespace

// Rows are tried in table order and the first running one wins, so if two activities of a kind
// overlap, the later row is not seen here, though activityList() still lists both.
std::optional<ActivityRun> currentRun(World& world, int kind) {
    for (const ActivityRow& row : world.tables.all<ActivityRow>())
        if (activityKind(row.Activity_ID) == kind)
            if (const auto run = runOf(world, row)) return ActivityRun{row.Activity_ID, run->start};
    return {};
}

int64_t runningActivity(World& world, int kind) {
    // An empty ActivityRun has the id 0, which is how callers learn that nothing of the kind is
    // running.
    return currentRun(world, kind).value_or(ActivityRun()).id;
}

bool isDoubleReward(World& world, int type) {
    // With nothing running the id looked up is 0, so the table must have no row 0 for the answer
    // to be false.
    const auto* row = world.tables.find<game::Activity_DoubleRow>(
        runningActivity(world, activity_kind::DOUBLE_REWARD));
    return row && std::ranges::count(row->Type, type) > 0;
}

// A kind without a writer gives an empty message and no error. Whether the activity is running is
// not asked here.
pb::ActivityConf activityConf(World& world, int64_t activity) {
    Conf conf;
    if (const auto writer = WRITERS.find(activityKind(activity)); writer != WRITERS.end())
        writer->second({world.tables, activity, world.clock.calendar().month}, conf);
    return conf;
}

pb::ActivityList activityList(World& world) {
    pb::ActivityList list;
    for (const ActivityRow& row : world.tables.all<ActivityRow>()) {
        const std::optional<Period> run = runOf(world, row);
        // The run has to be settled first: an activity that is not running gets no entry at all,
        // not even an empty one.
        if (!run) continue;
        pb::Activity& activity = *list.add_activity_list();
        activity.set_id(row.Activity_ID);
        activity.set_start_time(run->start);
        activity.set_end_time(run->end);
        // A banner is sent as three strings whose order is fixed: picture, shown, target. The
        // casts give the three one common type, which a braced list in a loop needs.
        for (const ActivityBanner& banner : row.pic) {
            pb::Activity::Picture& picture = *activity.add_pic_list();
            for (const int64_t param :
                 {int64_t(banner.picture), banner.shown, int64_t(banner.target)})
                picture.add_params(std::to_string(param));
        }
        *activity.mutable_reward_config() = activityConf(world, row.Activity_ID);
    }
    return list;
}

}  // namespace server
