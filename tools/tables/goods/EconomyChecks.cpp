/*
 * Checks the tables of shops, achievements, VIP levels, letters and paid products: ids have to
 * exist, lists that belong together have to match in length, and percents have to add up. Each
 * group holds a lambda that goes through the rows of a Check and reports what doesn't hold. Some
 * groups call rule functions such as vipReward, openConditions or storeProducts, and so test the
 * tables by what those functions find in them.
 */
#include <set>
#include <utility>

#include "app/config/campaign/Fortress_Yiji.h"
#include "app/config/campaign/RuinRules.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/Jifen_Shop.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/social/MailTemp.h"
#include "app/config/store/DailyPurchases.h"
#include "app/config/store/RechargeRules.h"
#include "app/config/store/Spshop.h"
#include "app/config/store/VipRules.h"
#include "app/config/town/Ach_Project.h"
#include "app/config/town/Achievement.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

const CheckGroup shopChecks([](Check& check) {
    for (const Jifen_ShopRow& row : check.rows<Jifen_ShopRow>()) {
        const auto at = check.at(row);
        at.refers<ItemRow, EquipRow, CardRow>("Item", row.Item);
        // Comparing two bools asks for both or neither: TIMED goods whose window has no length
        // fail, and so do other goods that have a window.
        at.holds((row.Flag == Jifen_ShopRow::TIMED) == (row.Date.from < row.Date.to), "Date",
                 "timed goods have a window, and only they");
    }
    for (const Spshop_GoodRow& row : check.rows<Spshop_GoodRow>()) {
        const size_t tiers = row.Type == Spshop_GoodRow::THREE_TIERS ? 3 : 1;
        check.at(row).holds(row.Limit.size() == tiers && row.Reward.size() == tiers, "Limit",
                            "a sum and a reward for each tier");
    }
    for (const Spshop_RuleRow& row : check.rows<Spshop_RuleRow>()) {
        // Starts anew for each rule, since the percents share out the goods of one rule and not of
        // the table.
        int percents = 0;
        for (const Weighted& good : row.Good) {
            check.at(row).refers<Spshop_GoodRow>("Good", good.id);
            percents += good.weight;
        }
        check.at(row).holds(percents == 100, "Good", "the percents don't add up to 100");
    }
});

const CheckGroup achievementChecks([](Check& check) {
    for (const AchievementRow& row : check.rows<AchievementRow>()) {
        const auto at = check.at(row);
        at.holds(!row.Para.empty(), "Para", "nothing to achieve");
        // An icon can name an achievement, a character or a piece of equipment, and each part is
        // looked up in a table of its own.
        at.refers<AchievementRow>("Icon", row.Icon.ach);
        at.refers<CharacterRow>("Icon", row.Icon.char_);
        at.refers<EquipRow>("Icon", row.Icon.equ);
        if (row.Ach_Type == AchievementType::CONDITION)
            at.holds(row.Note.size() == row.Para.size(), "Note", "a line for each condition");
        // The id of a target is taken for a stage only when the type says so; ids of other types
        // aren't looked up here.
        for (const TaskTarget& target : row.Para)
            if (target.type == "stage") at.refers<StageRow>("Para", target.id);
    }
    // Asked with zeros, because the point isn't whether the condition is met but whether it yields
    // a line at all.
    for (const Fortress_YijiRow& ruin : check.rows<Fortress_YijiRow>())
        check.at(ruin).holds(!openConditions(check.tables, ruin.Open_Condition, 0, 0).lines.empty(),
                             "Open_Condition", "no such condition");
});

const CheckGroup vipChecks([](Check& check) {
    // Gathers the scores of all levels in the first loop, so that the loop over VIP_reward can
    // test the other direction. That loop has to stay after this one, or it would find no score.
    std::set<int> thresholds;
    for (const VIPRow& row : check.rows<VIPRow>()) {
        const auto at = check.at(row);
        at.holds(!row.RECHARGE.empty(), "RECHARGE", "no score reaches this level");
        for (const int score : row.RECHARGE) {
            thresholds.insert(score);
            at.holds(score == 0 || vipReward(check.tables, score), "RECHARGE",
                     "no reward for " + std::to_string(score));
        }
        // Buy_Money has one row for each purchase, so its number of rows is the highest number of
        // purchases that has a price.
        at.holds(row.BUYCOIN_TIMES <= int(check.rows<Buy_MoneyRow>().size()), "BUYCOIN_TIMES",
                 "more than Buy_Money has prices for");
    }
    // Holds Times of the row before; exchange returns the old value for the comparison and stores
    // the new one. From 0, the values 1, 2, 5 pass, while 1, 2, 2 fails at the third row.
    int purchase = 0;
    for (const Buy_StaminaRow& row : check.rows<Buy_StaminaRow>())
        check.at(row).holds(row.Times > std::exchange(purchase, row.Times), "Times",
                            "not after the row before");
    for (const VIP_rewardRow& row : check.rows<VIP_rewardRow>()) {
        check.at(row).holds(thresholds.contains(row.RECHARGE), "RECHARGE", "no level has it");
        check.at(row).holds(row.REWARDLIST.size() <= 6, "REWARDLIST", "the box holds six");
    }
    for (const Shop_CurrencyRow& row : check.rows<Shop_CurrencyRow>())
        check.at(row).refers<ItemRow>("Currency", std::array{row.Currency, row.Refresh_Currency});
});

/// The server fills the places of a letter in the order in which they stand.
bool placesStandInOrder(const std::string& text) {
    // Text with {1} and then {2} passes, and so does text without a brace. {2} before {1}, a
    // repeated {1} or any other use of an opening brace fails. Three characters are compared, so a
    // tenth place doesn't pass either.
    int expected = 1;
    for (size_t at = text.find('{'); at != std::string::npos; at = text.find('{', at + 1))
        if (text.compare(at, 3, "{" + std::to_string(expected++) + "}") != 0) return false;
    return true;
}

const CheckGroup mailChecks([](Check& check) {
    // An id for which no text is found is passed over here. A fault in CONTENT1 is reported under
    // CONTENT as well.
    for (const MailTempRow& row : check.rows<MailTempRow>())
        for (const TextId id : {row.CONTENT, row.CONTENT1})
            if (const StringRow* text = check.rows<StringRow>().find(id))
                check.at(row).holds(placesStandInOrder(text->CONTENT), "CONTENT",
                                    "places out of order");
});

const CheckGroup productChecks([](Check& check) {
    for (const RechargeRow& row : check.rows<RechargeRow>()) {
        const auto at = check.at(row);
        at.refers<RechargeRow>("PreRe", row.PreRe);
        at.refers<RechargeRow>("NextRe", row.NextRe);
        at.holds(diamondsOf(row) > 0, "Scale", "no diamonds");
    }
    for (const StoreSystem system : {StoreSystem::ANDROID, StoreSystem::IOS}) {
        // Answers 0 for whatever product is asked about, so the places are counted for a player
        // who has bought nothing yet.
        const auto bought = [](int64_t) { return 0; };
        if (storeProducts(check.tables, system, bought).size() > 9)
            check.fault("Recharge_THA", "all", "Type", "the store has nine places");
        // Both cards are wanted on each of the two systems, so a card that is sold on just one of
        // them is a fault.
        for (const auto card : {RechargeRow::MONTH, RechargeRow::YEAR})
            if (!cardProduct(check.tables, card, system))
                check.fault("Recharge_THA", "all", "Yue", "a card is missing");
    }
});

}  // namespace
