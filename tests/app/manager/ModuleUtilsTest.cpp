#include "app/BuildConfig.h"
#include "app/StandIn.h"
#include "app/config/table/Tables.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/services/FakeStory.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/influence/InfluenceData.h"
#include "app/services/social/RoleLookUp.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

using namespace game;
using namespace testing;

namespace {

class Unlocks : public Play {
protected:
    static bool isOpen(int64_t function) { return ixo.module->checkOpen(function).open; }
};

constexpr Screen<> TOWER{"TestTower"}, BAG{"TestBag"};

}  // namespace

TEST_F(Unlocks, FollowTheLeadersLevelAndTheStory) {
    enter();
    // An id without a row counts as open and has an empty tip, so callers can ask about functions
    // that were never configured.
    for (const int64_t withoutRow : {0, 1054}) {
        EXPECT_TRUE(isOpen(withoutRow));
        EXPECT_EQ(ixo.module->checkOpen(withoutRow).tip, "");
    }
    EXPECT_TRUE(isOpen(MODULE_ID::role_changeSex));

    // The level needed counts as reached: 13 is one short, 14 opens the tower.
    ixo.user->leader.level = 13;
    EXPECT_FALSE(isOpen(MODULE_ID::pve_2_tower));
    ixo.user->leader.level = 14;
    EXPECT_TRUE(isOpen(MODULE_ID::pve_2_tower));

    EXPECT_FALSE(isOpen(MODULE_ID::smelt_melt));
    // The event is first in progress and then completed. The gate has to accept both, or finishing
    // the story would shut what beginning it had opened.
    ixo.user->events.syncProcessEvents({{.id = 270010004, .main_id = 27001}});
    EXPECT_TRUE(isOpen(MODULE_ID::smelt_melt)) << "a story that has begun is enough";
    ixo.user->events.completeEvent(270010004);
    EXPECT_TRUE(isOpen(MODULE_ID::smelt_melt));

    // EXPECT lets the test run on after a failure, so the line that turns the switch back on is
    // still reached.
    build.MODULE_SWITCH = false;
    EXPECT_TRUE(isOpen(MODULE_ID::role_reborn));
    build.MODULE_SWITCH = true;
}

TEST_F(Unlocks, NeedAllOfTheirConditions) {
    enter();
    ixo.user->pets.list.add({.id = 7, .level = 20});
    using Pet = UnlockCondition::Pet;
    using Role = UnlockCondition::Role;
    // Pet 7 at level 20 meets {7, 20} but not {7, 21}. A pet id or level of 0 is never met, and
    // {7, 1} with Role{2} fails although its pet half holds. A row with an empty condition stays
    // shut, unlike an id that has no row.
    const std::pair<UnlockCondition, bool> cases[] = {
        {{.pet = Pet{7, 20}}, true}, {{.pet = Pet{7, 21}}, false},
        {{.pet = Pet{8, 1}}, false}, {{.pet = Pet{7, 0}}, false},
        {{.pet = Pet{0, 1}}, false}, {{.pet = Pet{7, 1}, .role = Role{2}}, false},
        {{.role = Role{0}}, false},  {{}, false},
    };
    expectLogged("not found key 'pet.id'");
    for (const auto& [condition, open] : cases) {
        ixo.data->put(
            std::vector<FunctionRow>{{.ID = 1, .Lock_Tip = 100007750, .Condition = condition}});
        EXPECT_EQ(isOpen(1), open) << &condition - &cases[0].first;
    }
}

TEST_F(Unlocks, AreAllOpenForARoleThatHasGotFarEnough) {
    // Walks the loaded table instead of a list of ids, so a new row that level 90 doesn't open
    // fails here and prints its ID.
    enterAt(90);
    for (const FunctionRow& row : ixo.data->all<FunctionRow>())
        EXPECT_TRUE(isOpen(row.ID)) << row.ID;
}

TEST_F(Unlocks, WhatIsLockedSaysWhyAndDoesNothing) {
    enter();
    const GatedScreen tower(TOWER, MODULE_ID::pve_2_tower);
    EXPECT_EQ(ixo.game->openUI(TOWER), nullptr);
    // The refused openUI returns nullptr at once; the tip is looked for after some frames have
    // run.
    frames(10);
    EXPECT_TRUE(says(ixo.string(ixo.data->get<FunctionRow>(MODULE_ID::pve_2_tower).Lock_Tip)));

    int calls = 0;
    // The handler must not run while the function is locked. One call in total after both attempts
    // proves that the first was held back and the second went through once.
    EXPECT_FALSE(ixo.module->checkOpenWithHandler(MODULE_ID::pvp_cup, [&] { ++calls; }));
    ixo.user->leader.level = 25;
    EXPECT_TRUE(ixo.module->checkOpenWithHandler(MODULE_ID::pvp_cup, [&] { ++calls; }));
    EXPECT_EQ(calls, 1);
    EXPECT_NE(ixo.game->openUI(TOWER), nullptr);
}

TEST_F(Unlocks, AButtonThatOpensIsNewsOnceEvenIfTheMenuWasAway) {
    enter();
    const GatedScreen tower(TOWER, MODULE_ID::pve_2_tower), bag(BAG, MODULE_ID::pvp_cup);
    ModuleUtils& module = *ixo.module;
    // Registering twice, as a menu does that is loaded again, must neither double the entries nor
    // change their order.
    for (int load = 0; load < 2; ++load) {
        module.regist(TOWER);
        module.regist(BAG);
    }
    EXPECT_THAT(module.getOpens(), ElementsAre("TestTower", "TestBag"));
    EXPECT_FALSE(module.checkLock("NoSuchScreen"));

    // Level 30 opens both screens, but BAG is away when the news is gathered. Its opening is kept
    // until it registers again, and a further getNews finds nothing because telling uses the news
    // up.
    module.unregist(BAG);
    ixo.user->leader.level = 30;
    ixo.evt->post(UNLOCKS_STALE);
    EXPECT_THAT(module.getNews(), ElementsAre("TestTower"));
    module.regist(BAG);
    EXPECT_THAT(module.getNews(), ElementsAre("TestBag"));
    EXPECT_THAT(module.getNews(), IsEmpty());
}

using ModuleState = Play;

TEST_F(ModuleState, LastsUntilThePlayerLeaves) {
    enter();
    ModuleUtils& module = *ixo.module;
    module.setCacheData({.id = 7, .location = {0, 80}, .index = 3});
    // Clearing resets the id but leaves the index, so 3 is still there afterwards.
    module.clearCache();
    EXPECT_EQ(module.getCacheData().id, 0);
    EXPECT_EQ(module.getCacheData().index, 3);
    // A pet pushed twice keeps its first place: 7, 8, 7 becomes 7, 8.
    for (const int64_t pet : {7, 8, 7}) module.pushCacheTable(pet);
    EXPECT_THAT(module.getCacheTable(), ElementsAre(7, 8));
    module.setBattleReturn({BattleReturn::PET_FOSTER, 7});

    EXPECT_FALSE(ixo.influence->checkHasInInfluence());
    pb::LoginResp login;
    login.mutable_other_data()->mutable_if_state()->set_influence_world_id("10000101");
    // The influence id arrives with the LOGIN_DATA event, without a direct call to ixo.influence.
    ixo.evt->post(LOGIN_DATA, {login});
    EXPECT_EQ(ixo.influence->getInfluenceID(), "10000101");

    enterAgain();
    EXPECT_THAT(module.getCacheTable(), IsEmpty());
    EXPECT_EQ(module.getBattleReturn().tp, BattleReturn::NONE);
    EXPECT_FALSE(ixo.influence->checkHasInInfluence());
}

TEST_F(ModuleState, LevelsReadAcrossRebirths) {
    // A rebirth comes after each 100 levels, and the hundredth still belongs to the old round: 200
    // is one rebirth and level 100, 235 is two and level 35. A single rebirth is named without a
    // number.
    const std::tuple<int, LvStyle, const char*> cases[] = {
        {100, LvStyle::FULL, "Lv.100"},
        {60, LvStyle::PLAIN, "60"},
        {60, LvStyle::SHORT, "60"},
        {101, LvStyle::PLAIN, "Reborn Lv.1"},
        {200, LvStyle::SHORT, "Reborn Lv.100"},
        {235, LvStyle::FULL, "Reborn 2× Lv.35"},
        {235, LvStyle::SHORT, "Reborn 2× Lv.35"},
    };
    for (const auto& [level, style, text] : cases) EXPECT_EQ(getShowLv(level, style), text);
    // The level and the rebirth entries add up: 100 + 100 + 35 = 235, the same text as above.
    const CharacterRecord twice{.level = 100, .reincarnat_lev = {100, 35}};
    EXPECT_EQ(getShowLv(twice, LvStyle::SHORT), "Reborn 2× Lv.35");
}

TEST_F(ModuleState, AnotherPlayersLeaderAndPetAreShownWithWhatMakesTheirPower) {
    enter();
    const StandIn hero(character::CHARACTER);
    const StandIn pet(pet::PET_PRO);
    const server::Role& other = *server.population().front();
    const pb::Pet& first = other.data().pet_list(0);
    showRoleAttri({other.username(), "Otis"});
    showRoleAttri({.username = other.username(), .petid = first.id()});
    settle();

    const HeroDetail& leader = hero.openings.at(0).value.value();
    EXPECT_EQ(leader.nickname, "Otis");
    // The power worked out here from the received record must equal the one the server sent, or
    // players would see two different numbers.
    EXPECT_EQ(ixo.calculator->calc_role_attrib(leader.record, leader.account).power,
              other.data().leader().power());
    EXPECT_EQ(pet.openings.at(0).value->record.id, first.id());

    // An unknown name opens nothing, so the count stays at one.
    showRoleAttri({"nobody_0001"});
    settle();
    EXPECT_EQ(hero.openings.size(), 1u);
}

TEST_F(ModuleState, OnesOwnAreShownWithoutAsking) {
    enter();
    const StandIn hero(character::CHARACTER);
    const StandIn pet(pet::PET_PRO);
    const std::string me = player().username;
    ixo.user->pets.list.add({.id = 7});
    // The two requests for the leader, without a name and with the player's own, give one opening
    // together. Of the two for pets, just one opens a screen. Neither kind asks the server.
    showRoleAttri({});
    showRoleAttri({me});
    showRoleAttri({.username = me, .petid = 7});
    showRoleAttri({.username = me, .petid = 8});
    settle();
    ASSERT_EQ(hero.openings.size(), 1u);
    EXPECT_EQ(hero.openings[0].value->nickname, "Ann");
    EXPECT_EQ(pet.openings.size(), 1u);
    EXPECT_EQ(timesAsked("role.get.base") + timesAsked("role.get.pet"), 0);
}
