/*
 * Tests the records of the campaign and the tower directly, without screens or a server. The
 * fixtures fill the config tables and the user's data; the tests then feed in changes through the
 * sync methods, as a server message would, and read what the records derive from them: the next
 * stage, stars, chests, wounds, prices and errors. Tables and levels changed in the middle of a
 * test count at the next question. Listeners and counters have to be in place before the sync
 * whose events they are to catch.
 */
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/Difficult_tower.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/events/CampaignEvents.h"
#include "app/events/ChallengeEvents.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/TowerData.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "tests/app/NamedTexts.h"
#include "tests/app/model/Player.h"

using namespace game;
using enum TowerError;
using testing::ElementsAre;
using testing::IsEmpty;

// ---- The campaign

class Campaign : public Player {
protected:
    enum : int64_t { MEADOW = 101, HILL = 102, MINE = 201, RUIN = 900 };
    // Chapter 1 has MEADOW with stages 1 and 2 and HILL with stage 3; chapter 2 has MINE with
    // stage 4. Stage 1 is passed and is the one stage with a first reward, which is what makes a
    // chest for it. Ruin stage 92 names 91 as the stage before it.
    Campaign() {
        tables.put(std::vector<FortressRow>{{.ID = MEADOW}, {.ID = HILL}, {.ID = MINE}});
        std::vector<StageRow> stages(2);
        stages[0].Stage_ID = 1;
        stages[0].First_Reward = {{7, 1}};
        stages[1].Stage_ID = 2;
        tables.put(std::move(stages));
        std::vector<Stage_YijiRow> ruins(2);
        ruins[0].Stage_ID = 91;
        ruins[0].Belong_Fortress = RUIN;
        ruins[1].Stage_ID = 92;
        ruins[1].Front_Stage_ID = 91;
        tables.put(std::move(ruins));

        user.leader.level = 10;
        pve.chapters = {{70010001,
                         {{MEADOW, {{.id = 1, .pass_num = 2, .star = 3}, {.id = 2}}, {5}},
                          {HILL, {{.id = 3}}, {}}}},
                        {70020001, {{MINE, {{.id = 4}}, {}}}}};
    }

    void pass(int64_t stage) { pve.syncStage({.id = stage, .pass_num = 1, .star = 5}); }
    void needLevel(int64_t fortress, int level) {
        tables.put(std::vector<FortressRow>{{.ID = fortress, .ENTER_LEVEL = level}});
    }
    // Puts the answer in the order stage, fortress, chapter, level needed, with 0 when no level
    // holds the player back. {2, MEADOW, 1, 11} reads: stay at stage 2, the way on needs level 11.
    std::vector<int64_t> frontier() const {
        const PveData::Process at = pve.getCurrentProcess();
        return {at.stage, at.fortress, at.chapter, at.enterLevel.value_or(0)};
    }

    // Still read after user.reset(), so a reset has to empty this record in place.
    PveData& pve = user.pve;
};

TEST_F(Campaign, GoesOnToTheFirstStageThatIsOpen) {
    EXPECT_THAT(frontier(), ElementsAre(2, MEADOW, 1, 0));
    pass(2);
    EXPECT_THAT(frontier(), ElementsAre(3, HILL, 1, 0));
    // HILL now asks for 11 and the leader has 10. The answer falls back to the last stage passed
    // and names the level that is missing.
    needLevel(HILL, 11);
    EXPECT_THAT(frontier(), ElementsAre(2, MEADOW, 1, 11)) << "the leader is too young";
    user.leader.level = 11;
    pass(3);
    pass(4);
    EXPECT_THAT(frontier(), ElementsAre(4, MINE, 2, 0)) << "there is no more";
    // With the first fortress shut, at 12 against the leader's 11, there is no stage to fall back
    // to. The zeros still come with the level, which tells this apart from having no chapters at
    // all.
    needLevel(MEADOW, 12);
    EXPECT_THAT(frontier(), ElementsAre(0, 0, 0, 12));
    user.reset();
    EXPECT_THAT(frontier(), ElementsAre(0, 0, 0, 0));
}

TEST_F(Campaign, CountsStarsAndChests) {
    pass(2);
    pass(3);
    // Stage 1 brings 3 stars, stages 2 and 3 bring 5 each, 13 together; stage 4 in chapter 2 isn't
    // passed yet.
    EXPECT_EQ(pve.getTotalStarCount(), 13);
    EXPECT_EQ(pve.getTotalStarCount(2), 0);
    EXPECT_EQ(pve.getTotalStarCount(1, HILL), 5);
    EXPECT_EQ(pve.passedTimes(1), 2);
    EXPECT_EQ(pve.getCampsite(2), 70020001);
    EXPECT_EQ(pve.getCampsite(3), 0);

    const int& stageChests = heard(PVE_STAGE_CHEST_SYNCED);
    const int& areaChests = heard(PVE_FORTRESS_CHEST_SYNCED);
    // The chest of stage 1 is still waiting, while HILL's stage has no first reward and so nothing
    // to take.
    EXPECT_TRUE(pve.hasUngetChest(1));
    EXPECT_FALSE(pve.hasUngetChest(1, HILL));
    pve.syncChestStatus(1, 0);
    EXPECT_FALSE(pve.hasUngetChest(1)) << "the other stages have no chest";
    // The id decides where a chest belongs: 1 was a stage, MEADOW is a fortress and gets 10 beside
    // the 5 it had. The unknown 77 is dropped without an event, so both counters stay at 1.
    pve.syncChestStatus(MEADOW, 10);
    pve.syncChestStatus(77, 10);
    EXPECT_THAT(pve.getChestInfo(MEADOW), ElementsAre(5, 10));
    EXPECT_THAT(pve.getChestInfo(77), IsEmpty());
    EXPECT_EQ(stageChests, 1);
    EXPECT_EQ(areaChests, 1);
}

TEST_F(Campaign, HasRuinsBesideItsRoad) {
    std::vector<std::pair<int, int>> stars;
    // Both events write into one list, so it shows which syncs were told and in what order.
    const auto note = [&](const StageSynced& stage) {
        stars.emplace_back(stage.from.star, stage.to.star);
    };
    events.listen(PVE_STAGE_SYNCED, note);
    events.listen(PVE_RUIN_STAGE_SYNCED, note);

    EXPECT_FALSE(pve.isRuinLevelAvailable(91));
    pve.addNewRuin({.id = RUIN, .stage_list = {{.id = 91}, {.id = 92}}});
    EXPECT_EQ(pve.newRuin(), pve.getRuin(RUIN));
    EXPECT_TRUE(pve.isRuinLevelAvailable(91));
    EXPECT_FALSE(pve.isRuinLevelAvailable(92));

    EXPECT_TRUE(pve.syncStage({.id = 91, .pass_num = 1, .star = 4}, true));
    // This change to a stage of the road is stored but not told: the list has no pair (3, 5), yet
    // the next sync starts from 5. That one also shows that fewer stars replace more. An unknown
    // stage changes nothing and returns false.
    EXPECT_TRUE(pve.syncStage({.id = 1, .star = 5}, true));
    EXPECT_TRUE(pve.syncStage({.id = 1, .star = 2}));
    EXPECT_FALSE(pve.syncStage({.id = 99}));
    EXPECT_THAT(stars, ElementsAre(std::pair(0, 4), std::pair(5, 2)));
    EXPECT_EQ(pve.getStarCount(91), 4);
    EXPECT_TRUE(pve.isRuinLevelAvailable(92));

    const int& rewards = heard(PVE_RUIN_REWARD);
    pve.setRuinRewardGot(RUIN);
    // No ruin has this id, so no second reward event follows.
    pve.setRuinRewardGot(RUIN + 1);
    EXPECT_TRUE(pve.isRuinRewardGot(RUIN));
    EXPECT_EQ(rewards, 1);
    // Once the ruin is marked as announced, newRuin has nothing left to show.
    EXPECT_TRUE(pve.syncRuin({.id = RUIN, .is_enter = RUIN_ANNOUNCED}));
    EXPECT_FALSE(pve.newRuin());
}

// ---- The tower

class TowerTest : public Player {
protected:
    enum : int64_t { HERO = 11010001, CAT = 10050001, OWL = 10050002, SLIME = 500, SPEAR = 8 };
    /// Pets are worth 100 points of life, monsters 50.
    struct Calculator : AttribCalculator {
        // The fraction shows that life is cut to whole points: 100.7 gives 100, and 70 after a
        // loss of 30.
        RoleAttrib calc_role_attrib(const CharacterRecord&, const Account&) const override {
            return {.attrib_list = {{Attrib::MAXHP, 100.7}}};
        }
        MonsterAttrib mcalculate(int64_t, std::span<const double>) const override {
            return {.attrib_list = {{Attrib::MAXHP, 50}}};
        }
    };

    TowerTest() {
        ixo.calculator = &calculator;
        // The leader is 12, enough for the conditions 5 and 10 but not for 20.
        tables.put(
            std::vector<Difficult_towerRow>{{.ID = 590000001, .Condition = 5, .Floor = "10F"},
                                            {.ID = 590000002, .Condition = 10, .Floor = "15F"},
                                            {.ID = 590000003, .Condition = 20, .Floor = "20F"}});
        std::vector<CharacterRow> characters(3);
        for (int i = 0; i < 3; ++i) characters[i].ID = std::array{HERO, CAT, OWL}[i];
        tables.put(std::move(characters));
        tables.put(std::vector<MonsterRow>{{.ID = SLIME}});
        StageRow stage;
        stage.Stage_ID = 50980029;
        stage.Boss_Image = {.character = 7, .scale = 150};
        // Three waves, one of them empty. A 0 leaves its place free but still counts, so the
        // monsters stand at wave 1 place 2, wave 3 place 1 and wave 3 place 3.
        stage.Monster_List = {{0, SLIME}, {}, {SLIME, 0, SLIME}};
        tables.put(std::vector{stage});

        user.leader.id = HERO;
        user.leader.level = 12;
        for (const int64_t id : {CAT, OWL}) {
            CharacterRecord pet;
            pet.id = id;
            user.pets.list.add(pet);
        }
        tower.data.towers = {{.passed = false, .lastFloor = 4}, {}, {}};
        tower.data.challengeTimes = 1;
    }

    Calculator calculator;
    TowerData& tower = user.tower;
};

TEST_F(TowerTest, OpensStepByStep) {
    EXPECT_EQ(tower.checkCanFight(1), TOWER_ERR_OK);
    EXPECT_EQ(tower.checkCanSweep(1), TOWER_ERR_UNPASSED);
    EXPECT_EQ(tower.checkCanSweep(2), TOWER_ERR_UNPASSED_PREV);
    EXPECT_EQ(tower.getMaxLevel(), 1);
    tower.data.towers[0].passed = true;
    EXPECT_EQ(tower.checkCanSweep(1), TOWER_ERR_OK);
    EXPECT_EQ(tower.checkCanFight(2), TOWER_ERR_OK);
    // Level 2 isn't passed either, but the leader's level is what gets reported.
    EXPECT_EQ(tower.checkCanFight(3), TOWER_ERR_LEVEL);
    EXPECT_EQ(tower.getMaxLevel(), 2);
    tower.selectedLevel = 2;
    EXPECT_EQ(tower.checkCanFight(1), TOWER_ERR_SELECTED);
    tower.data.challengeTimes = 0;
    // Having no tries left goes before the other reasons: level 3 is also too high for the leader
    // and isn't the selected one.
    EXPECT_EQ(tower.checkCanFight(3), TOWER_ERR_NO_TIMES);

    tower.skipType = TowerFight::TOWER_FIGHT_SKIP;
    user.reset();
    EXPECT_EQ(user.tower.skipType, TowerFight::TOWER_FIGHT_NULL);
}

TEST_F(TowerTest, WoundsStayFromFloorToFloor) {
    // Without a level and a floor there is no stage to describe, which is an error of the caller
    // and not an empty answer.
    EXPECT_THROW(tower.getStageInfo(), std::logic_error);
    tower.data.level = 3;
    tower.data.floor = 4;
    // An idx is the wave times 100 plus the place, so 102, 301 and 303 are the three monsters. The
    // first lost all 50 points but isn't marked dead and keeps 1. The second has no entry and is
    // whole. A cost of -1 means dead and gives 0.
    tower.data.peerCharsExt = {{.idx = 102, .cost_hp = 50}, {.idx = 303, .cost_hp = -1}};
    const TowerData::Floor floor = tower.getStageInfo();
    EXPECT_EQ(floor.bossZoom, 1.5);
    ASSERT_EQ(floor.monsters.size(), 3u);
    EXPECT_EQ(floor.monsters[0].left_hp, 1) << "alive";
    EXPECT_EQ(floor.monsters[1].left_hp, 50);
    EXPECT_EQ(floor.monsters[2].left_hp, 0);

    // The leader comes first whatever the order of the list, and the LEADER mark is resolved to
    // the hero's own row. OWL has no wound on record and keeps full life.
    user.formation.climb_tower.role_list = {OWL, LEADER};
    tower.data.selfCharsExt = {{.char_id = LEADER, .cost_hp = 30, .left_sp = 9}};
    EXPECT_EQ(tower.getSelfChars().size(), 3u);
    const auto team = tower.getTeamChars();
    ASSERT_EQ(team.size(), 2u);
    EXPECT_EQ(team[0].id, LEADER);
    EXPECT_EQ(team[0].C_ID, HERO);
    EXPECT_EQ(team[0].left_hp, 70);
    EXPECT_EQ(team[0].left_sp, 9);
    EXPECT_EQ(team[1].left_hp, 100);
}

TEST_F(TowerTest, SellsBuffs) {
    tables.put(std::vector<Tower_buffRow>{
        {.BUFF_ID = SPEAR, .Cost = 3, .Value_Eff = {{TowerBuffKind::BUFF_ATK, {0, 10}}}}});
    // The number in the key is the kind of buff, not the id of its row: SPEAR is row 8 but reads
    // its name from buff_1.
    putTexts(tables,
             {{"tower.buff_1", "Attack"}, {"tower.buff_8", "Life"}, {"tower.raised_by", "up"}});
    const int& payments = heard(TOWER_UPDATE_XINLEISHI);
    EXPECT_THROW(tower.gotRewardBuff(1), std::logic_error);
    tower.sync({.level = 0,
                .reward = TowerReward{TowerRewardType::TOWER_REWARD_BUFF, {{.id = SPEAR}}},
                .xingleishi = 7});
    EXPECT_EQ(payments, 1);
    EXPECT_FALSE(tower.isStageFloor());
    // While a reward is still open the floor to come is 3; once it is cleared, 4.
    EXPECT_EQ(tower.getWillFloor(1), 3);
    // Buffs are counted from 1, so 2 is already past the end and 1 marks the first in the list.
    EXPECT_THROW(tower.gotRewardBuff(2), std::out_of_range);
    tower.gotRewardBuff(1);
    EXPECT_TRUE(tower.data.reward.buffs[0].got);
    // This sync says nothing about xingleishi, so no second payment is told.
    tower.sync({.reward = TowerReward()});
    EXPECT_EQ(tower.getWillFloor(1), 4);
    EXPECT_EQ(payments, 1);

    std::vector<TowerBuff> buffs = tower.getSelfBuffs();
    ASSERT_EQ(buffs.size(), 1u);
    TowerBuff& spear = buffs[0];
    EXPECT_EQ(spear.cost, 3);
    // A fixed amount can't join a percentage, even of the same kind. Two percentages add up: 10 +
    // 5 = 15.
    EXPECT_FALSE(spear.merge({.type = spear.type, .value = 5}));
    EXPECT_TRUE(spear.merge({.type = spear.type, .valueP = 5}));
    EXPECT_EQ(spear.getDescription(), "Attack+15%");
    EXPECT_EQ(spear.getBuffString(), "Attack up 15%");
    // This kind is counted and not raised, so the middle word is left out and the blanks on both
    // sides of it remain.
    const TowerBuff life{.type = TowerBuffKind::BUFF_RELIVE, .value = 2};
    EXPECT_EQ(life.getBuffString(), "Life  2");
    EXPECT_THROW(TowerBuff::load(1), std::out_of_range);
}
