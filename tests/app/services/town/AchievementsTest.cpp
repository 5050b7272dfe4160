/*
 * Exercises what the town shows for achievements, collected equipment, red points, chat and
 * equipment suits. Tests on Achievements fill the player's cache and the tables by hand and
 * compare what the services compute. Tests on InTown change the running game and watch the screen
 * or the flags, with a bare sprite for the town menu and a switch that says whether it is on top.
 * Rows put by a test replace the shipped table, so shipped rows have to be used before that.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/town/Handbook.h"
#include "app/extension/Ex.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MailListData.h"
#include "app/services/FakeStory.h"
#include "app/services/PointUtils.h"
#include "app/services/goods/EquipSuitManager.h"
#include "app/services/social/ChatManager.h"
#include "app/services/town/AchievementManager.h"
#include "engine/scene/Director.h"
#include "proto/activity.pb.h"
#include "proto/task.pb.h"

using namespace game;
using namespace testing;

namespace {

constexpr AchievementType ARENA = AchievementType::ARENA;

class Achievements : public Play {
protected:
    UserInfoCache& user = *ixo.user;
};

/// The player stands in a town that is nothing but its menu.
class InTown : public FakeStory {
protected:
    InTown() {
        menu = ex::sprite(op().img("Backgrounds/Main/70020001/2.png")
                              .anchor(LEFT_BOTTOM)
                              .to(*engine::director().scene()));
        // Both answers are read at the moment of the call: the lambda looks up menu again and
        // ReturnPointee reads onTop, so a test can change either while the town runs.
        ON_CALL(teller, townMenu).WillByDefault([this] { return menu.get(); });
        ON_CALL(teller, isMenuOnTop).WillByDefault(ReturnPointee(&onTop));
    }
    static const AchievementRow& row(size_t n, AchievementType type = AchievementType::GROWTH) {
        return *ixo.data->all<AchievementRow>().having<&AchievementRow::Ach_Type>(type)[n];
    }
    void complete(const AchievementRow& row) {
        pb::AchvCompleteNotify notify;
        pb::Achievement& achievement = *notify.add_achv();
        achievement.set_id(row.ID);
        achievement.set_type(int(row.Ach_Type));
        achievement.set_is_completed(1);
        push("ach.complete.notify", notify);
    }
    static bool tellsOf(const AchievementRow& row) { return says(ixo.string(row.Ach_Name)); }

    engine::NodePtr menu;
    bool onTop = true;
};

}  // namespace

TEST_F(Achievements, AreListedWithWaitingRewardsFirst) {
    ixo.data->put(std::vector<AchievementRow>{{.ID = 4, .Ach_Type = ARENA, .Ach_Point = 5},
                                              {.ID = 1, .Ach_Type = ARENA, .Ach_Point = 20}});
    user.achi.processes[ARENA] = {
        {.id = 2, .targets = {{.tnum = 5}, {.tnum = 3}}, .targeting = {{.tnum = 2}, {.tnum = 1}}},
        {.id = 3,
         .is_completed = true,
         .targets = {{"pvprank", 1, 0, 50}},
         .targeting = {{"pvprank", 1, 0, 7}}}};
    user.achi.completeds[ARENA] = {{.id = 1}};
    // 3 has a reward waiting, 2 is under way and 1 is finished, though 2 is stored before 3.
    EXPECT_THAT(achi::getAchiList(ARENA), ElementsAre(3, 2, 1));
    EXPECT_THAT(achi::getAchiList(AchievementType::LIFE), IsEmpty());
    EXPECT_THAT(achi::getCfgDataByType(ARENA), ElementsAre(1, 4));
    EXPECT_EQ(achi::getTotalAchi(ARENA), 25);
    EXPECT_EQ(achi::getCurTotalAchi(ARENA), 20);
    EXPECT_EQ(achi::getAchiWithReward().size(), 1u) << "though the types before it have no list";

    // Several targets are added up: 2 + 1 of 5 + 3. A rank can't be, since a lower one is better,
    // so 7 against 50 shows as 1 of 1 or 0 of 1 by is_completed.
    EXPECT_EQ(achi::getAchiProgress(2, ARENA), (achi::Progress{3, 8}));
    EXPECT_EQ(achi::getAchiProgress(3, ARENA), (achi::Progress{1, 1}));
    // Index 1 is still id 3, because listing leaves the stored order alone.
    user.achi.processes[ARENA][1].is_completed = false;
    EXPECT_EQ(achi::getAchiProgress(3, ARENA), (achi::Progress{0, 1}));
    EXPECT_EQ(achi::getAchiProgress(9, ARENA), achi::Progress{});
}

TEST_F(Achievements, TheCollectionKnowsEquipmentWhereverItIs) {
    const std::vector<int64_t> clothing = achi::getEquipByType(achi::EquipTab::CLOTHING);
    EXPECT_TRUE(std::ranges::is_sorted(clothing, std::greater()));
    std::set<Seat> seats;
    for (const int64_t id : clothing) seats.insert(*achi::getEquipType(id));
    EXPECT_THAT(seats, ElementsAre(Seat::CLOTHES, Seat::CLOAK, Seat::SHOES));

    const int64_t id = clothing.at(0);
    EXPECT_FALSE(achi::checkHasEquip(id));
    CharacterRecord pet{.id = 7};
    pet.equip_list[*achi::getEquipType(id)] = EquipRecord{.id = id, .level = 9, .star = 1};
    user.pets.list.add(pet);
    EXPECT_TRUE(achi::checkHasEquip(id));
    user.equips.list.add({.guid = 1, .id = id, .level = 2, .star = 3});
    // Star and level are the best of each, even from different pieces: 3 stars from the bag, level
    // 9 from the pet's.
    EXPECT_EQ(achi::getBestEquipInfo(id), (achi::BestEquip{3, 9}));
    EXPECT_GT(achi::getEquipAttri(id, 0, 5, 1).value, achi::getEquipAttri(id, 0, 0, 1).value);
    EXPECT_THAT(achi::getEquipAttri(id, 99, 0, 1), FieldsAre("", 0));

    user.achi.card[AlbumKind::PETS] = {.level = 2, .num = 11};
    EXPECT_EQ(achi::getCardTotalByType(AlbumKind::PETS), 11);
    EXPECT_EQ(achi::getCardTotalByType(AlbumKind(3)), 0);
    // The level comes back as the ID of a handbook row, not as the 2 itself.
    EXPECT_EQ(ixo.data->get<HandbookRow>(achi::getCardLvlByType(AlbumKind::PETS)).Level, 2);

    // Comes last, because it replaces the equipment table that the lines above rely on.
    ixo.data->put(std::vector<EquipRow>{{.ID = 404}});
    EXPECT_THAT(achi::getEquipByType(achi::EquipTab::ALL), IsEmpty()) << "it has no icon";
}

TEST_F(InTown, BannersFollowEachOther) {
    enterAt(20);
    // Three completions arrive together, but their banners take turns; the third must still be
    // waiting at 0.8 s.
    complete(row(0));
    complete(row(0, AchievementType::CONDITION));
    complete(row(1, ARENA));
    wait(0.8s);
    picture("banner");
    EXPECT_TRUE(tellsOf(row(0)));
    EXPECT_FALSE(tellsOf(row(1, ARENA)));
    EXPECT_TRUE(ixo.point->getAchiFlag(row(0).ID));
    EXPECT_TRUE(until([] { return tellsOf(row(1, ARENA)); }, 240));
    EXPECT_TRUE(until([] { return !shows("bar"); }, 240));
}

TEST_F(InTown, ABannerWaitsForScreensStoriesAndTheNextLogin) {
    enterAt(20);
    // The banner stays owed across a login. It comes up neither under another screen nor while a
    // story runs, but once both are over.
    onTop = false;
    complete(row(0));
    enterAgain();
    wait(0.5s);
    EXPECT_FALSE(tellsOf(row(0)));

    onTop = true;
    begin(990010001);
    ixo.user->mail.recordSound();
    wait(0.5s);
    EXPECT_FALSE(tellsOf(row(0)));
    EXPECT_TRUE(ixo.user->mail.sound);
    ixo.user->events.completeEvent(990010001);
    wait(0.5s);
    EXPECT_TRUE(tellsOf(row(0)));
    EXPECT_FALSE(ixo.user->mail.sound);

    complete(row(1));
    menu->remove();
    menu = ex::node(op().to(*engine::director().scene()));
    wait(0.5s);
    EXPECT_TRUE(tellsOf(row(1))) << "a town that goes takes only its own banner along";
}

TEST_F(InTown, NoBannerIsOwedFromBeforeTheHallOpened) {
    enter();
    // The completion has to come before the event: what was finished earlier isn't brought up when
    // the event begins.
    complete(row(0));
    begin(260010001, {.Target = 70160001});
    wait(0.5s);
    EXPECT_FALSE(tellsOf(row(0)));
}

TEST_F(InTown, RedPointsCatchUpWhenTheMenuIsBack) {
    enter();
    ixo.user->activity.info = std::make_shared<pb::ActivityState>();
    auto& draws = *ixo.user->activity.info->mutable_cai_shen_dao();
    draws.set_activity_id(2040001);
    draws.set_level(1);
    onTop = false;
    give(ITEM_DIAMOND_ID, 100'000);
    frames(3);
    // The diamonds came behind another screen, so the flag may not rise until the menu is back.
    // 204 is the activity's id 2040001 without its last four digits.
    EXPECT_FALSE(ixo.point->getActiveFlag(204));
    onTop = true;
    frames(3);
    EXPECT_TRUE(ixo.point->getActiveFlag(204));
}

TEST_F(InTown, TheChatsPauseEndsAwayFromTownToo) {
    onTop = false;
    ixo.chat->sendTimeLimit.start();
    // 4.9 s and 5.1 s frame a pause of 5 s, which must run down although the menu isn't on top.
    wait(4.9s);
    EXPECT_TRUE(ixo.chat->sendTimeLimit.running());
    wait(0.2s);
    EXPECT_FALSE(ixo.chat->sendTimeLimit.running());
}

TEST_F(InTown, ASuitIsAnnouncedOnceWhenItsLastPieceIsPutOn) {
    enterRich();
    const LeaderData& leader = ixo.user->leader;
    requests::equip(ixo.user->equips.getBestEquips(leader), LEADER, {});
    settle();
    wait(0.5s);
    picture("suit");
    const int64_t suit = ixo.suit->checkCharacterSuit(leader.id, false)->at(0);
    EXPECT_TRUE(says(ixo.string(ixo.data->get<Equip_MasterRow>(suit).Note)));

    wait(2s);
    // With true the suit is worked out again and remembered; with false the last answer comes
    // back, so an emptied equip_list still shows the suit until the next check with true. Checking
    // an unchanged suit again announces nothing, and an unknown character gives no list.
    ixo.suit->checkCharacterSuit(leader.id, true);
    ixo.user->leader.equip_list = {};
    EXPECT_EQ(ixo.suit->checkCharacterSuit(LEADER, false)->at(0), suit) << "as it was last seen";
    EXPECT_EQ(ixo.suit->checkCharacterSuit(LEADER, true)->at(0), 0);
    wait(0.5s);
    EXPECT_FALSE(shows("suitBanner"));
    EXPECT_FALSE(ixo.suit->checkCharacterSuit(404, true));
}

TEST_F(InTown, SuitsComeInTurnWithWhatTheWearerCanUse) {
    ixo.data->put(std::vector<Equip_MasterRow>{
        {.ID = 1, .Note = 300206, .Add_Attri = {{Attrib::PHYATT, 11}, {Attrib::MAGATT, 22}}},
        {.ID = 2, .Note = 300207}});
    const CharacterRow& mage = *ixo.data->all<CharacterRow>().first(
        [](const CharacterRow& row) { return isMagical(row.Att_Type); });
    ixo.suit->showActiveQueue({1, 2}, {.id = mage.ID});
    wait(1.2s);
    // The wearer attacks with magic, so the suit's magic attack is told and its physical one left
    // out.
    EXPECT_TRUE(says("+22"));
    EXPECT_FALSE(says("+11"));
    EXPECT_FALSE(tells("common.quality_green"));
    // The second suit has its turn between 1.2 s and 1.8 s.
    wait(0.6s);
    EXPECT_TRUE(tells("common.quality_green"));
}

TEST_F(Achievements, ShownAttributesAreWholeNumbers) {
    // 325 + 10 * 8.87 = 413.7, rounded to 414; a half goes up.
    EXPECT_EQ(cal_equip_attri(325, 10, 8.87), 414);
    EXPECT_EQ(cal_equip_attri(1.5, 0, 0), 2);
    EXPECT_EQ(cal_equip_attri(1.49, 0, 0), 1);
    // Level 1 gives 1.6 times the value and level 2 gives 2.08 times; 21 leaves it alone, as level
    // 0 does.
    const std::tuple<int, double, int64_t> cards[] = {
        {0, 100, 100}, {1, 100, 160}, {2, 100, 208}, {3, 50, 123}, {21, 100, 100}};
    for (const auto& [level, value, shown] : cards)
        EXPECT_EQ(cal_equip_card_attri(*ixo.data, level, value), shown);
}
