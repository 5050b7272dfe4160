/*
 * Reads from an activity's message which banner to show, and opens what a tap on it leads to. The
 * numbers come from a picture's parameters by their position. The action is looked up in a table
 * of functions that open a tab, a summoning view or the store. Summon discounts use a table of
 * their own, keyed by the type of the first discount.
 */
#include "app/module/activity/promotions/Banners.h"

#include <map>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/store/vip/Options.h"
#include "proto/activity.pb.h"

namespace game::activity {

namespace {

using namespace activity_kind;

// The values are positions in the parameters that the server sends, so their order mustn't change.
enum Param { PICTURE, SHOWCASE, ACTION };

/// 0 where the server has sent no number.
int64_t paramOf(const Activity& activity, int picture, Param param) {
    const auto& pictures = activity.message->pic_list();
    if (picture >= pictures.size() || param >= pictures[picture].params_size()) return 0;
    return numberIn(pictures[picture].params(param));
}

// A kind without a tab counts as over, and the player gets a tip instead of an empty frame.
void openTab(int kind, std::optional<int> focus = {}) {
    const auto tab = ixo.user->activity.tabOf(kind);
    if (!tab) return ixo.game->showTip(ixo.text("activity.is_over"));
    ixo.game->openUI(ACTIVITY_FRAME, {.index = tab, .focus = focus});
}

void openPetDraw() { ixo.game->openUI(summon::SUMMON, {SummonKind::Summon_Diamond}); }
void openCardDraw() { ixo.game->openUI(summon::SUMMON_EX, {summon::SummonExOptions::CARDS}); }
void openEquipDraw() { ixo.game->openUI(summon::SUMMON_EX, {summon::SummonExOptions::EQUIPMENT}); }

using Ways = std::map<int64_t, void (*)()>;

// The table holds plain function pointers, so its lambdas can't capture anything.
const Ways BY_ACTION{
    {1, [] { openTab(ALL_PAY); }},
    {2, [] { openTab(VIP_GIFTS, 9); }},
    {3, [] { openTab(SCORE_RANK); }},
    {4, [] { ixo.game->openUI(summon::SUMMON_SCORE_SHOP, {Jifen_ShopRow::EQUIPMENT}); }},
    {5, openCardDraw},
    {6, [] { openTab(MASCOT_SHOP); }},
    {7, [] { openTab(ONE_PAY); }},
    {8, openPetDraw},
    {9, [] { openTab(EQUIP_EXCHANGE); }},
    {10, [] { openTab(CARD_EXCHANGE); }},
    {11, [] { ixo.game->openUI(vip::VIP_PAY); }},
    {12, [] { openTab(LIMITED_EXCHANGE); }},
    {13, [] { openTab(MYSTERY_BOXES); }},
};
const Ways BY_DISCOUNT{{1, openPetDraw}, {2, openEquipDraw}, {3, openCardDraw},
                       {4, openPetDraw}, {5, openEquipDraw}, {6, openCardDraw}};

// A code without an entry does nothing, such as the 0 that paramOf() gives for a missing action.
void follow(const Ways& ways, int64_t code) {
    if (const auto way = ways.find(code); way != ways.end()) way->second();
}

}  // namespace

Banner bannerOf(const Activity& activity, Job job) {
    // The second picture takes both a second entry and a job above 1. Job 3 with a single picture
    // gets picture 0.
    const int picture = activity.message->pic_list_size() > 1 && int(job) > 1 ? 1 : 0;
    return {paramOf(activity, picture, PICTURE), paramOf(activity, picture, SHOWCASE)};
}

void followBanner(const Activity& activity) {
    // The end time itself already counts as over.
    if (ixo.time->nowtime() >= activity.endtime)
        return ixo.game->showTip(ixo.text("activity.is_over"));
    // The action is the first picture's, even for a job that sees the second.
    if (activity.kind() != SUMMON_DISCOUNT) return follow(BY_ACTION, paramOf(activity, 0, ACTION));
    const auto& discounts = activity.message->reward_config().discount_conf().discountcells();
    discounts.empty() ? openCardDraw() : follow(BY_DISCOUNT, discounts[0].type());
}

}  // namespace game::activity
