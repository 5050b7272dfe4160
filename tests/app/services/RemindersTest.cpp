/*
 * Checks the functions that turn a player's records into sets of badges. The fixture enters at
 * level 60; a test then overwrites records in the user cache and calls the checks directly, with
 * no screen and no update in between. Some checks name what is waiting, such as checkChapter with
 * CHEST or RUIN, while others, such as checkPve and checkCharacter, sum it up as a POINT. Where
 * sets are compared they must match whole, so a badge too many fails as surely as a missing one.
 */
#include <google/protobuf/text_format.h>

#include "app/Play.h"
#include "app/config/Const.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/equip/Card.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/services/ReminderChecker.h"
#include "proto/activity.pb.h"

using namespace game;
using namespace game::checker;

namespace {

constexpr BadgeSet NONE, POINT{Badge::POINT};

// Builds a message from protobuf text. A mistake in the text fails the test but still returns a
// message, and an empty text gives one with nothing set.
template <class Message>
std::shared_ptr<Message> from(const std::string& text) {
    const auto message = std::make_shared<Message>();
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, message.get()));
    return message;
}

class Reminders : public Play {
protected:
    Reminders() { enterAt(60); }
    UserInfoCache& user = *ixo.user;
};

}  // namespace

TEST_F(Reminders, ChestsRuinsAndTasksShowOnTheirAreaAndChapter) {
    // Area 5 has chests at 4 and 9 stars and leads to ruin 9, which rewards 8 stars. Both rows are
    // put into the tables because the checks for a chapter look them up there.
    const Fortress_YijiRow ruin{.ID = 9, .PHASE_REWARD = {.star = 8}};
    const FortressRow area{.ID = 5,
                           .Chapter = 1,
                           .STAGE_LIST = {1, 2},
                           .PHASE_REWARD = {{.star = 4}, {.star = 9}},
                           .Yiji = {9}};
    ixo.data->put(std::vector{ruin});
    ixo.data->put(std::vector{area});
    user.tasks = {};
    user.pve.ruins.clear();
    user.pve.chapters = {
        {70010001, {{.id = 5, .stages = {{.id = 1, .pass_num = 1, .star = 3}, {.id = 2}}}}}};
    // The ruin has no record yet and so is locked, and the area's 3 stars are one short of its
    // first chest.
    EXPECT_EQ(checkRuin(ruin), Badge::LOCK);
    EXPECT_EQ(checkPve(), NONE);

    FortressRecord& progress = user.pve.chapters[0].fortresses[0];
    // The fourth star reaches the first chest. The ruin is announced but not yet entered, which
    // gives the chapter a second badge.
    progress.stages[0].star = 4;
    EXPECT_EQ(checkFortress(area), POINT);
    user.pve.ruins = {{.id = 9, .is_enter = RUIN_ANNOUNCED}};
    EXPECT_EQ(checkChapter(1), (BadgeSet{Badge::CHEST, Badge::RUIN}));
    EXPECT_EQ(checkPve(), POINT);

    // The chest at 4 is taken and the one at 9 is out of reach. In the ruin 5 + 3 = 8 stars earn
    // its reward, which the chapter shows as a chest and no longer as a ruin. With reward_flag set
    // nothing is left.
    progress.phase_reward = {4};
    user.pve.ruins = {
        {.id = 9, .is_enter = RUIN_ENTERED, .stage_list = {{.star = 5}, {.star = 3}}}};
    EXPECT_EQ(checkRuin(ruin), POINT);
    EXPECT_EQ(checkChapter(1), Badge::CHEST);
    user.pve.ruins[0].reward_flag = 1;
    EXPECT_EQ(checkFortress(area), NONE);

    // The task's camp lies in the first chapter, so the second stays without a badge.
    user.tasks.addNewAcceptTask({.guid = 1, .camp_id = 70010003});
    EXPECT_EQ(checkChapter(1), Badge::TASK);
    EXPECT_EQ(checkChapter(2), NONE);
    EXPECT_EQ(checkPhaseReward({}, 4, 4), Badge::SHAKE);
}

TEST_F(Reminders, ASeatShowsWhatCanBeDoneThere) {
    LeaderData& leader = user.leader;
    const CardRow& card = ixo.data->all<CardRow>()[0];
    // Looks for a piece with one hole that a warrior of level 60 can wear and the card fits. The
    // card goes into the bag within the search because hasUnusedCard looks there, and it stays for
    // the CARD badge further down.
    const EquipRow& row = *ixo.data->all<EquipRow>().first([&](const EquipRow& each) {
        user.cards.list.assign({{.guid = 1, .id = card.ID}});
        return each.Hole == 1 && canWear(each, Job::WARRIOR, 60) && !each.Destiny_C &&
               user.cards.hasUnusedCard(each.Seat);
    });
    leader.equip_list = {};
    user.equips.list.assign({{.guid = 2, .id = row.ID}});
    // The seat is empty and a fitting piece lies in the bag, so it can be put on. Nothing is worn,
    // so there is nothing to strengthen.
    EXPECT_EQ(checkEquip(leader, row.Seat), Badge::EXCHANGE);
    EXPECT_EQ(checkCharacter(leader), POINT);
    EXPECT_EQ(checkEquipStrengthenTab(leader), NONE);

    user.equips.list.clear();
    // The piece is worn now: the coins allow strengthening, and the free hole can take the card.
    // Filling that hole leaves the arrow alone.
    EquipRecord& worn = leader.equip_list[row.Seat].emplace(EquipRecord{.guid = 2, .id = row.ID});
    player().zcoin = 1'000'000;
    EXPECT_EQ(checkEquip(leader, row.Seat), (BadgeSet{Badge::ARROW, Badge::CARD}));
    EXPECT_EQ(checkEquipCardTab(leader), POINT);
    worn.cards = {3};
    EXPECT_EQ(checkCharacter(leader), NONE) << "strengthening alone is no reason";

    // At its highest level the piece can't be strengthened, so the arrow goes and the materials
    // for the upgrade decide. value() throws if this piece has no upgrade.
    worn.level = getEquipMaxLv(*ixo.data, row.ID);
    const UpgradeCheck needs = checkEquipUpgradeCondition(worn).value();
    for (const ItemCount& material : needs.materials) give(material.id, material.count);
    EXPECT_EQ(checkEquip(leader, row.Seat), POINT);
    EXPECT_EQ(checkCharacter(leader), POINT);
}

TEST_F(Reminders, DailyRewardsWaitUntilTheyAreTaken) {
    // Three days, of which the second asks for VIP level 2 and the third for 3. With status 1 the
    // results below follow the day before day_idx: 3 leads to the second day, which a player at
    // level 2 may have, 4 to the third, which he may not, and 5 to a fourth that doesn't exist.
    user.activity.current = {{.id = 2080001, .message = from<pb::Activity>(R"(reward_config {
        qian_dao_conf { qdc_desc {} qdc_desc { vip_lv: 2 } qdc_desc { vip_lv: 3 } } })")}};
    player().vip_level = 2;
    // Of two new check-in days one is taken and one waits; with all seven taken, a day_count of 9
    // adds nothing. For the contract, today_status settles the one with expired_day_id, but not
    // the one marked by nianka_is_valid.
    const std::tuple<BadgeSet (*)(), const char*, bool> cases[] = {
        {checkChechIn, "", false},
        {checkChechIn, "qian_dao { status: 0 }", true},
        {checkChechIn, "qian_dao { status: 1 day_idx: 2 }", true},
        {checkChechIn, "qian_dao { status: 1 day_idx: 3 }", true},
        {checkChechIn, "qian_dao { status: 1 day_idx: 4 }", false},
        {checkChechIn, "qian_dao { status: 1 day_idx: 5 }", false},
        {checkChechIn, "qian_dao { status: 2 day_idx: 2 }", false},
        {checkNewCheckIn, "new_qian_dao { day_count: 2 got_reward_days: 2 }", true},
        {checkNewCheckIn, "new_qian_dao { day_count: 9 got_reward_days: [1,2,3,4,5,6,7] }", false},
        {checkContractReward, "", false},
        {checkContractReward, "yue_ka { expired_day_id: 9 }", true},
        {checkContractReward, "yue_ka { expired_day_id: 9 today_status: 1 }", false},
        {checkContractReward, "yue_ka { nianka_is_valid: 1 today_status: 1 }", true},
    };
    for (const auto& [check, state, due] : cases) {
        user.activity.info = from<pb::ActivityState>(state);
        EXPECT_EQ(bool(check()), due) << state;
    }
}

TEST_F(Reminders, TheGuildCallsForApplicantsWelfareAndWar) {
    GuildData& guild = user.guild;
    // Without a guild all three checks must cope with missing records and stay silent.
    EXPECT_FALSE(checkGuildHasApplicants() || checkGuildHasWelfare() || checkGuildPvpFighting());
    guild.data.emplace().joins_count = 1;
    guild.welfare = GuildWelfare{.group_fight_flag = 3};
    EXPECT_TRUE(checkGuildHasApplicants() && checkGuildHasWelfare());
    // The welfare is still there, but he has had his for today.
    player().group_data.today_gf_welfare_got = true;
    EXPECT_EQ(checkGuildHasWelfare(), NONE);

    const TimeOfDay slot = ixo.data->constants().GH_PVP_OPENTIME.at(1);
    const LocalTime begin = TimeData::at({2026, 5, 6, slot.hour, slot.min, slot.sec});
    // The defence names its fight by number counted from 1, so 2 is the slot at index 1. The
    // attack is known by its time in the history.
    const GuildWar defence{.today_fight_idx = 2},
        attack{.fightHistory = {{.groupid = 4, .deftime = begin}}};
    // Seconds from the start of the fight. The defender is called from half an hour before it, the
    // attacker from the start, and for both the call ends at 1800, which no longer counts.
    for (const int since : {-1801, -1800, 0, 1799, 1800}) {
        ixo.time->set(ixo.time->toServer(begin + since));
        guild.pvp = defence;
        EXPECT_EQ(bool(checkGuildPvpFighting()), since >= -1800 && since < 1800) << since;
        guild.pvp = attack;
        EXPECT_EQ(bool(checkGuildPvpFighting()), since >= 0 && since < 1800) << since;
    }
}
