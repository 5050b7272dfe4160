/*
 * Checks when a reminder mark is shown, from the marks drawn on a widget to the rules that light
 * the menu's buttons. The fixture enters at level 20 and empties the bag and the purse, so that a
 * test adds just the records its rule looks at. Several rules answer from the records as they are,
 * so a change shows in the next getMenuFlag; for the others the tests call the matching update
 * first, such as updatePvpFlag or updateTaskFlag. The tests often stand one short of a limit and
 * then right on it.
 */
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/store/VIP.h"
#include "app/events/ActivityEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/goods/SummonData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MarriageData.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/task/Options.h"
#include "app/services/FakeStory.h"
#include "app/services/PointUtils.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/SkillManager.h"
#include "proto/activity.pb.h"
#include "proto/heroes.pb.h"

using namespace game;
using Mark = PointUtils::Mark;

namespace {

/// A player with an empty bag and purse.
class Dots : public Play {
protected:
    Dots() {
        enterAt(20);
        user.items.list.clear();
        user.equips.list.clear();
        user.cards.list.clear();
        user.pets.list.clear();
        player().zcoin = 0;
    }
    // Sets the count instead of adding to it: the old record goes first, so holding n and then n -
    // 1 leaves n - 1.
    void hold(int64_t item, int64_t count) {
        user.items.list.remove(item);
        user.items.list.add({item, count});
    }
    static bool lit(MenuDot button) { return ixo.point->getMenuFlag(button); }
    // A pet that takes more than one piece, so that one piece too few is still more than none.
    static const CharacterRow& somePet() {
        return *ixo.data->all<CharacterRow>().first(
            [](const CharacterRow& row) { return isPet(row) && row.PIECE > 1; });
    }

    // Declared before `leader`, which is taken from it: members are initialised in the order in
    // which they stand here.
    UserInfoCache& user = *ixo.user;
    LeaderData& leader = user.leader;
};

// One sign for each mark in the order of the children, '+' for a kind that begins with 'f' and '.'
// for the others, so a string shows number, order and kind at once.
std::string marksOn(const engine::Node& widget) {
    std::string kinds;
    for (const auto& child : widget.children()) kinds += child->kind()[0] == 'f' ? '+' : '.';
    return kinds;
}

}  // namespace

TEST_F(Dots, AWidgetHasOneMarkAtATime) {
    const auto widget = std::make_shared<engine::Node>();
    widget->setSize({80, 60});
    // The mark sits at the corner (80, 60) moved by the offset: 80 - 5 = 75 and 60 + 2 = 62. The
    // second call gives no offset, and must neither add a mark nor move the first.
    PointUtils::update(*widget, true, {-5, 2});
    PointUtils::update(*widget, true);
    ASSERT_EQ(marksOn(*widget), ".");
    EXPECT_EQ(widget->children()[0]->position(), (engine::Vec2{75, 62}));
    PointUtils::update(*widget, Mark::PLUS);
    EXPECT_EQ(marksOn(*widget), "+");

    // The plus that is there stays as it is, and the card adds a mark of its own, which makes
    // "+.".
    PointUtils::update2(*widget, {Badge::POINT, Badge::CARD}, true);
    EXPECT_EQ(marksOn(*widget), "+.") << "point and plus at once change neither";
    // Without the last argument the plus gives way to a point, and the arrow and the exchange
    // bring a mark each. The empty set then clears the widget.
    PointUtils::update2(*widget, {Badge::POINT, Badge::ARROW, Badge::EXCHANGE});
    EXPECT_EQ(marksOn(*widget), "...");
    PointUtils::update2(*widget, {});
    EXPECT_EQ(marksOn(*widget), "");
}

TEST_F(Dots, AnyNumberOfUpdatesIsAnnouncedOnce) {
    // Lets updates left over from the entry be announced before the counting starts.
    frames(2);
    int announced = 0, offers = 0;
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATE_POINT_DATA, [&] { ++announced; });
    listeners.add(UPDATE_MAIN_MENU_ACTIVITY, [&] { ++offers; });
    // Three updates in a row are gathered into one announcement in the frames that follow. A value
    // set later makes the second.
    ixo.point->updatePvpFlag();
    ixo.point->updateHallFlag();
    ixo.point->updateActivityFlag(true);
    frames(3);
    EXPECT_EQ(announced, 1);
    EXPECT_EQ(offers, 1);
    ixo.point->setValue(Dot::Task, true);
    frames(3);
    EXPECT_EQ(announced, 2);
    EXPECT_TRUE(lit(MenuDot::MenuTask));
}

TEST_F(Dots, GroupsFollowTheirRecordsAndTheRulesOfFeatures) {
    leader.level = 25;
    user.pvp.cupData = {{.is_win = true}};
    user.activity.pointList = {{208, 1}};
    // A rule that says yes for chat, in place before initData works out the flags.
    const DotRule whisper{Dot::Chat, [] { return true; }};
    ixo.point->initData();
    EXPECT_TRUE(lit(MenuDot::MenuPvp));
    EXPECT_TRUE(lit(MenuDot::MenuChat));
    EXPECT_TRUE(lit(MenuDot::MenuActive));
    EXPECT_TRUE(ixo.point->getActiveFlag(208));
    EXPECT_FALSE(ixo.point->getActiveFlag(209));

    user.pvp = {};
    ixo.point->updatePvpFlag();
    EXPECT_FALSE(lit(MenuDot::MenuPvp));
}

TEST_F(Dots, OfTasksAndSummonsStayOffWhileTheirScreenIsLocked) {
    // All of them are locked by one function, which opens at level 25. The chat is locked too, so
    // that its dot at level 24 shows that its lock isn't asked about.
    const GatedScreen tasks(task::TASK, MODULE_ID::pvp_cup),
        eggs(summon::SUMMON, MODULE_ID::pvp_cup), boxes(summon::SUMMON_EX, MODULE_ID::pvp_cup),
        talk(chat::CHAT, MODULE_ID::pvp_cup);
    // A finished task is a reason to light the button, so at level 24 the lock alone keeps it
    // dark.
    user.tasks.assign({{.guid = 1, .is_completed = true}}, {});
    const DotRule whisper{Dot::Chat, [] { return true; }};
    ixo.point->updateChatFlag();
    for (const int level : {24, 25}) {
        leader.level = level;
        // The summons and the task flag are worked out after the level has been set, because the
        // answer depends on it.
        user.summon.sync({});
        ixo.point->updateTaskFlag();
        for (const MenuDot button : {MenuDot::MenuTask, MenuDot::MenuSummon, MenuDot::MenuSummonEx})
            EXPECT_EQ(lit(button), level == 25) << int(button);
        EXPECT_TRUE(lit(MenuDot::MenuChat)) << "others don't ask for a lock";
    }
}

TEST_F(Dots, TheWarCallsForAsLongAsOneCanJoin) {
    EXPECT_FALSE(lit(MenuDot::MenuPvp));
    skipTo("2026-05-11 09:00");  // a Monday
    ixo.point->updatePvpFlag();
    EXPECT_TRUE(lit(MenuDot::MenuPvp));
    // Still the same Monday, but too late to join.
    skipTo("23:00:00");
    ixo.point->updatePvpFlag();
    EXPECT_FALSE(lit(MenuDot::MenuPvp));
}

TEST_F(Dots, TheChurchCallsForTheFirstVisitAndForGifts) {
    MarriageData& marriage = user.marriage;
    // With an empty record the first visit is still to come, and that is reason enough.
    marriage.data = {};
    EXPECT_TRUE(lit(MenuDot::MenuHall));
    marriage.data.init_flag = 1;
    marriage.data.gifts = {MarriageRecord::TAKEN};
    EXPECT_FALSE(marriage.checkRedPoint());
    // One waiting gift among those already taken is enough.
    marriage.data.gifts = {MarriageRecord::TAKEN, MarriageRecord::WAITS};
    EXPECT_TRUE(marriage.checkRedPoint());
}

TEST_F(Dots, VipsAboveTheThirdLevelHaveADailyGift) {
    const int64_t today = TimeData::dayId(ixo.time->nowtime());
    // Level, day of the last claim, and whether a gift is due. Level 3 gets none though nothing
    // was claimed. At level 4 yesterday's claim makes the gift due again, while today's doesn't.
    const std::tuple<int, int64_t, bool> cases[] = {
        {3, 0, false}, {4, 0, true}, {4, today - 1, true}, {4, today, false}};
    for (const auto& [level, claimed, due] : cases) {
        player().vip_level = level;
        player().vip_exp_day = claimed;
        EXPECT_EQ(lit(MenuDot::MenuVip), due) << level << " " << claimed;
    }
}

TEST_F(Dots, TheFirstRechargeAndThenEachVipRewardWait) {
    // Replaces the state from the entry, so the first recharge starts with no status.
    user.activity.info = std::make_shared<pb::ActivityState>();
    EXPECT_FALSE(lit(MenuDot::ActivityFirst));
    user.activity.info->mutable_first_recharge()->set_status(1);
    EXPECT_TRUE(lit(MenuDot::ActivityFirst));
    // Status 2 gives no light of its own any more. The score now reaches the fifth level, whose
    // reward lights the button until 5 is among the flags.
    user.activity.info->mutable_first_recharge()->set_status(2);
    player().vip_score = ixo.data->get<VIP_rewardRow>(5).RECHARGE;
    EXPECT_TRUE(lit(MenuDot::ActivityFirst));
    player().vip_reward_flags = {5};
    EXPECT_FALSE(lit(MenuDot::ActivityFirst));
}

TEST_F(Dots, AStarTakesChipsAndCoins) {
    EXPECT_FALSE(lit(MenuDot::MenuChar));
    leader.star = 6;
    // The price comes from the tables, so the checks stay on its edge whatever it is: one coin
    // short fails, the exact sum passes, and one chip short fails again.
    const StarCost cost = starCost(*ixo.data, getCharacterRow(LEADER)->Qualifications, 6);
    hold(ITEM_CHIP_LEADER, cost.chips);
    player().zcoin = cost.coins - 1;
    EXPECT_FALSE(checkImproveStarUp(LEADER));
    player().zcoin = cost.coins;
    EXPECT_TRUE(checkImproveStarUp(LEADER));
    EXPECT_TRUE(lit(MenuDot::MenuChar));
    user.events = {};
    EXPECT_TRUE(lit(MenuDot::MenuChar)) << "also before the story lets stars rise";
    hold(ITEM_CHIP_LEADER, cost.chips - 1);
    EXPECT_FALSE(checkImproveStarUp(LEADER));
}

TEST_F(Dots, WithAllStarsOnlyTheAwakeningCounts) {
    leader.star = 7;
    // Seven stars leave none to buy, so the check turns to what the awakening needs: level,
    // evolve, both talents and the skills.
    leader.level = 70;
    leader.evolve = 11;
    leader.talent_list = {{1, 100}, {2, 50}};
    leader.skill_list.clear();
    for (const int64_t id : skill::getSkillList(LEADER)) leader.skill_list.push_back({id, 70});
    EXPECT_TRUE(checkImproveStarUp(LEADER));
    // Lowers one value at a time and puts it back, so a failure belongs to that value alone; a
    // second talent of 49 is already too low. The pointers reach into the lists, which therefore
    // must not grow or shrink during the loop.
    for (int* each : {&leader.level, &leader.evolve, &leader.talent_list[1].level,
                      &leader.skill_list.back().level}) {
        --*each;
        EXPECT_FALSE(checkImproveStarUp(LEADER));
        ++*each;
    }

    // One branch has a level to go at 199, one is full at 200, and two are closed at -1. Five
    // chips make the step possible; with lijx_lv at 200 as well nothing is left to raise.
    leader.awakedata = {199, 200, -1, -1, true};
    EXPECT_FALSE(checkImproveAwake(leader));
    hold(ITEM_CHIP_LEADER, 5);
    EXPECT_TRUE(checkImproveAwake(leader));
    leader.awakedata.lijx_lv = 200;
    EXPECT_FALSE(checkImproveAwake(leader)) << "a closed branch can't rise";

    const CharacterRow& best = *ixo.data->all<CharacterRow>().first(
        [](const CharacterRow& row) { return isPet(row) && row.Qualifications == 20; });
    hold(getChipID(best.ID), 5);
    // A pet uses chips of its own kind. One branch at 199 is enough to light it, and with all four
    // at 200 it goes dark.
    CharacterRecord pet{.id = best.ID, .star = 7, .awakedata = {200, 200, 200, 199, true}};
    EXPECT_TRUE(checkImproveAwake(pet));
    pet.awakedata.jingbz_lv = 200;
    EXPECT_FALSE(checkImproveAwake(pet)) << "levels above 200 light nothing";
}

TEST_F(Dots, AJobTaskLightsOnlyWhenItIsDone) {
    EXPECT_EQ(checkImproveChangeJob(), JobTaskState::NONE);
    // From here he has a job task to do, but an unfinished one lights nothing.
    leader.evolve = 9;
    EXPECT_EQ(checkImproveChangeJob(), JobTaskState::UNDONE);
    EXPECT_FALSE(lit(MenuDot::MenuChar));
    // The id is looked up for the same job and evolve, so that the finished record is the one the
    // check asks for.
    user.tasks.assign({{.id = jobTask(*ixo.data, Job::WARRIOR, 9, 1), .is_completed = true}}, {});
    EXPECT_TRUE(lit(MenuDot::MenuChar));
}

TEST_F(Dots, OnlyTheFirstRebirthIsAnnounced) {
    // High enough for every need but the items, as the check passes once these are given.
    leader.level = leader.star = leader.evolve = 100;
    leader.talent_list = {{1, 10'000}};
    EXPECT_FALSE(checkIsReincarnat());
    for (const RebirthNeed& need : ixo.data->constants().REINCARNAT_LIMIT)
        if (need.kind == RebirthNeed::ITEM) give(need.value, need.count);
    EXPECT_TRUE(checkIsReincarnat());
    // All needs are still met; the rebirth already on record is what silences the check.
    leader.reincarnat_lev = {1};
    EXPECT_FALSE(checkIsReincarnat());
}

TEST_F(Dots, PetsLightWhenOneCanBeMadeOrOneOfTheTeamCanGrow) {
    const CharacterRow& row = somePet();
    // One piece short of making the pet. No other chips are in the bag, so no other pet can light
    // the button.
    hold(getChipID(row.ID), row.PIECE - 1);
    EXPECT_FALSE(lit(MenuDot::MenuPet));
    hold(getChipID(row.ID), 10'000);
    EXPECT_TRUE(lit(MenuDot::MenuPet));

    // Once he owns the pet, its chips no longer count towards making it. It could grow now, but
    // that lights the button only when the pet is in the team.
    user.pets.list.add({.id = row.ID, .level = 1, .star = 1, .evolve = 1});
    player().zcoin = 10'000'000;
    user.formation.pve.role_list = {LEADER};
    EXPECT_FALSE(lit(MenuDot::MenuPet));
    user.formation.pve.role_list = {LEADER, row.ID};
    EXPECT_TRUE(lit(MenuDot::MenuPet));
}
