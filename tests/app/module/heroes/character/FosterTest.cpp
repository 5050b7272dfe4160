/*
 * Plays the growth screens of the leader and the pets by taps, holds and drags, against a game
 * server whose answers the tests control. Results are checked in the client's records through
 * hero() and held(), in the texts and nodes on screen, and in the requests counted by
 * timesAsked(). Tests shape the role on the server at login and set goods afterwards with have()
 * and give(). The last group makes the server refuse, delay or drop replies; mend() must come
 * before a request that is meant to succeed again.
 */
#include <gmock/gmock.h>

#include "app/BuildConfig.h"
#include "app/StandIn.h"
#include "app/config/FunctionIds.h"
#include "app/config/goods/Item.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/town/TaskListData.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/quality/QualityJobCell.h"
#include "app/module/heroes/character/foster/skill/SkillMarks.h"
#include "app/module/town/task/Options.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/SkillManager.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/Touches.h"
#include "proto/growth.pb.h"
#include "server/game/GameServer.h"
#include "tests/app/module/common/ChangeRow.h"
#include "tests/app/module/heroes/character/Growing.h"
#include "tests/app/module/heroes/character/Heroes.h"

namespace game::character {

namespace {

using common::held;
using pet::PET_FOSTER;
using testing::ElementsAre;

class Foster : public Growing<> {
protected:
    // The flag lives outside the fixture, so a test that sets it would change the ones after it.
    // Resetting it in the destructor works even when an ASSERT leaves the test early.
    ~Foster() override { build.SKIP_BATTLE = false; }

    /// What a new login must bring back.
    static auto figures(int64_t id) {
        const CharacterRecord& h = hero(id);
        // The tuple stores copies, not references into the record, so figures taken before
        // enterAgain() stay comparable afterwards. Goods are included so that a cost is checked
        // along with the growth it paid for.
        return std::tuple(h.id, h.totalLv(), h.exp, h.star, h.evolve, h.skill_list, h.talent_list,
                          h.awakedata.list(), getPow(id), held(ITEM_COIN_ID), held(ITEM_DIAMOND_ID),
                          held(PET_EXP_ID), held(ITEM_TALENT_ID), held(getChipID(id)));
    }
    void expectKept(int64_t id) {
        // This login edits nothing on the server, so a difference means the client had shown a
        // gain or a cost the server did not have.
        const auto before = figures(id);
        enterAgain();
        EXPECT_EQ(figures(id), before);
    }
};

// ---- the road ----------------------------------------------------------------------------------

TEST_F(Foster, APetGoesThroughEveryKindOfGrowth) {
    enterAt(90, [](server::Role& role) { keepPets(role, {}); });
    give(petFragment(GIFTED), 2000);
    open(pet::PET);
    tap("cell_1");
    tap("p_close");
    back();
    enterAgain(server::enrich);
    Controller& screen = open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::LEVEL});
    int64_t power = getPow(GIFTED);
    // Compares with the power at the previous call, not at the start: exchange() stores the
    // present power and hands back the old one. A second call for the same step would therefore
    // give false.
    const auto grew = [&] { return std::exchange(power, getPow(GIFTED)) < getPow(GIFTED); };

    hold("lvl", 2.2s);
    // The pet starts at level 1 and the steps widen while the finger stays down: 1 becomes 2, 4, 8
    // and then 18 within the hold.
    EXPECT_EQ(hero(GIFTED).level, 1 + 1 + 2 + 4 + 10);
    EXPECT_EQ(text("t_level"), "Lv.18");
    EXPECT_TRUE(grew() && screen.guide().getGuideStatus(GuideStatus::PET_LEVEL_UP));

    tap("tab_1");
    tap("b_qua");
    tap("QualityLvlUp.closeButton");
    EXPECT_EQ(hero(GIFTED).evolve, 2);
    EXPECT_TRUE(grew());

    tap("tab_3");
    const int64_t combo = skill::getSkillList(GIFTED).front();
    tap("cell_1.btn_lvl");
    hold("cell_1.btn_lvl", 1.7s);
    EXPECT_EQ(skill::getSkill(combo, GIFTED)->level, 18);
    EXPECT_TRUE(tells("foster.skill_cannot_outgrow"));

    tap("tab_5");
    tap("n_1.i_talent");
    tap("btn_ok");
    tap("btn_okall");
    EXPECT_EQ(lastAsked<pb::TalentLvUpReq>("talent.lvlup").talent_pos(), 111);
    EXPECT_FALSE(shows("btn_ok"));
    tap("TalentLvlup.closeButton");
    EXPECT_TRUE(shows("n_1.t_max"));

    tap("tab_4");
    // The ASSERT also guards the loop: a star-up that fails brings no power and ends the test,
    // where otherwise the stars would never reach MAX_STAR.
    while (hero(GIFTED).star < MAX_STAR) {
        tap("btn_star");
        tap("StarLvlUp.closeButton");
        ASSERT_TRUE(grew());
    }
    EXPECT_EQ(text("tab_4"), ixo.text("foster.awakening_tab"));
    // Full stars are not enough: the pet is still at level 18 and evolve 2, so no request goes
    // out. The login below gives it figures with which the same button works.
    tap("b_awake");
    EXPECT_EQ(timesAsked("awake.lvlup"), 0);
    expectKept(GIFTED);

    enterAgain([](server::Role& role) {
        shape(role, GIFTED, {.level = 70, .star = 7, .evolve = 11, .skills = 70, .talents = 150});
    });
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
    tap("b_awake");
    tap("AwakeSuccessPop.closeButton");
    have(petFragment(GIFTED), 42);
    tap("kind_3.b_lvl");
    hold("kind_2.b_lvl", 1.7s);
    // Entries follow the kind_N rows, counted from one: the single tap on kind_3 gives the 1, the
    // hold on kind_2 the 7.
    EXPECT_THAT(hero(GIFTED).awakedata.list(), ElementsAre(0, 7, 1, 0));
    EXPECT_FALSE(shows(CHIP_EXCHANGE_POP));
    expectKept(GIFTED);
}

TEST_F(Foster, TheLeaderChangesHisJobOnceItsTaskIsDone) {
    enterWith(LEADER, {.level = 90, .star = 2, .evolve = 7});
    const int64_t form = hero(LEADER).id;
    open(FOSTER, {.close_tp = FosterOptions::NOWHERE});
    for (int step = 0; step < 2; ++step) {
        tap("b_qua");
        tap("QualityLvlUp.closeButton");
    }
    EXPECT_EQ(lastAsked<pb::EvolveLvUpReq>("qua.lvlup").tag_guid(), 1);
    tap("b_job");
    EXPECT_TRUE(tells("common.not_finished_yet"));

    tap("cell_2.i_bg");
    EXPECT_EQ(node<Controller>("TaskTargetDetail").arguments(task::TASK_TARGET_DETAIL).targetIndex,
              2);
    picture("target");
    EXPECT_EQ(ixo.module->getBattleReturn().tp, BattleReturn::FOSTER);
    back();
    tap("cell_3.i_bg");
    tap("btn_star");
    tap("StarLvlUp.closeButton");
    EXPECT_EQ(checkImproveChangeJob(), JobTaskState::DONE);

    tap("tab_1");
    // The refused attempt comes first because the successful one uses up the task. It must show no
    // celebration and leave the button ready for a second try.
    refuse("change.job");
    tap("b_job");
    EXPECT_FALSE(shows(QUALITY_LVL_UP));
    tap("Message.btn_confirm");
    mend();
    const int64_t diamonds = held(ITEM_DIAMOND_ID);
    tap("b_job");
    tap("QualityLvlUp.closeButton");
    wait(2s);
    // A job change gives the leader the next character id, so his record is looked up by LEADER
    // and not by the id kept in form.
    EXPECT_EQ(hero(LEADER).id, form + 1);
    EXPECT_GT(held(ITEM_DIAMOND_ID), diamonds);
    EXPECT_TRUE(shows("b_qua"));
    EXPECT_FALSE(ixo.user->tasks.tasks.has(550990001));
    back();
    EXPECT_TRUE(shows(CHARACTER));
    expectKept(LEADER);
}

TEST_F(Foster, AGapAmongTheTargetsOfItsTaskCountsForNothing) {
    TaskRow task{.ID = 5};
    // TAG_2 stays unset. The two rows are numbered 1 and 2, while the second still takes its
    // target and note from slot 3, so number is no index into the task's own fields.
    task.TAG_1 = {.type = "item"};
    task.TAG_3 = {.type = "star", .num = 3};
    task.NOTE_3.string = 7;
    const std::vector<JobTarget> rows = jobTargets(task);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[1].number, 2);
    EXPECT_EQ(rows[1].target, task.TAG_3);
    EXPECT_EQ(rows[1].note, task.NOTE_3.string);
}

TEST_F(Foster, TheLeaderIsRebornFirstAndThenAPet) {
    enterReadyForRebirth();
    const int64_t form = hero(LEADER).id, combo = skill::getSkillList(LEADER).front();
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::REBIRTH});
    EXPECT_FALSE(hasDot("b_reincarnat"));
    tap("b_reincarnat");
    EXPECT_TRUE(tells("foster.leader_reborn_first"));
    back();

    const auto powerBefore = [] {
        until([] { return shows("ReinSuccessPop.n_pre_p"); });
        return node("ReinSuccessPop.n_pre_p").children().at(0)->describe();
    };
    // Taken before the rebirth, since getPow() gives the new power afterwards while the popup has
    // to show the old one.
    std::string power = std::to_string(getPow(LEADER));
    open(FOSTER, {.tab = Growth::REBIRTH, .close_tp = FosterOptions::NOWHERE});
    EXPECT_TRUE(hasDot("b_reincarnat"));
    tap("b_reincarnat");
    EXPECT_EQ(powerBefore(), power);
    tap("ReinSuccessPop.closeButton");
    EXPECT_EQ(std::pair(hero(LEADER).id, hero(LEADER).totalLv()), std::pair(form + 1, 101));
    // combo was read before the rebirth, so the skill must still be found under that id. Level 80
    // is its limit here, hence the refusal on the next tap.
    EXPECT_EQ(skill::getSkill(combo, LEADER)->level, 80);
    tap("cell_1.btn_lvl");
    EXPECT_TRUE(tells("foster.skill_cannot_outgrow"));
    back();
    expectKept(LEADER);

    enterAgain([](server::Role& role) { server::setLevel(role, 110); });
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::LEVEL});
    EXPECT_TRUE(shows("highest_level") && !shows("lvl"));
    tap("tab_6");
    EXPECT_TRUE(hasDot("b_reincarnat"));
    power = std::to_string(getPow(GIFTED));
    tap("b_reincarnat");
    EXPECT_EQ(powerBefore(), power);
    tap("ReinSuccessPop.closeButton");
    tap("tab_2");
    hold("lvl", 1.2s);
    tap("tab_6");
    hold("cell_2.btn_lvl", 0.7s);
    EXPECT_EQ(skill::getSkill(skill::getReincarnatSkillList(GIFTED)[1], GIFTED)->level, 4);
    expectKept(GIFTED);
}

// ---- the screens -------------------------------------------------------------------------------

TEST_F(Foster, ALockedTabCanBeOpenedOnButNotTapped) {
    enter();
    // The options may name a tab that is still locked, but a tap on a locked one only gives the
    // module's tip and leaves the open tab in place. On the leader's screen tab_2 is skills; a pet
    // has its level tab there, so the later tab numbers differ by one.
    open(FOSTER, {.tab = Growth::REBIRTH});
    tap("tab_2");
    EXPECT_TRUE(says(ixo.module->checkOpen(MODULE_ID::role_skill).tip));
    EXPECT_TRUE(shows("b_reincarnat"));
}

TEST_F(Foster, TheSideListPicksThePetAndClosingLeadsBackToItsPanel) {
    enterAt(90, [](server::Role& role) {
        *role.data().add_pet_list() = server::newPet(role.tables().get<CharacterRow>(BEST));
    });
    open(PET_FOSTER, {.rid = BEST,
                      .tab = Growth::REBIRTH,
                      .closeTp = pet::FosterOptions::TO_PANEL,
                      .curindex = Job::THIEF});
    EXPECT_TRUE(shows("b_reincarnat"));
    // The pet picked here has no rebirth tab, so the screen falls back to quality instead of
    // staying on a tab that is missing.
    tap("n_tab.cell_1");
    EXPECT_FALSE(shows("tab_6"));
    EXPECT_TRUE(shows("b_qua"));
    back();
    const pet::PetPanelOptions& panel = node<Controller>("PetPro").arguments(pet::PET_PRO);
    EXPECT_TRUE(panel.id != BEST && getBaseData(panel.id));
    EXPECT_EQ(panel.index, Job::THIEF);
}

TEST_F(Foster, TutorialsFindTheirButtons) {
    enterRich();
    const struct {
        bool leader;
        Growth tab;
        const char *name, *button;
    } CASES[] = {
        {true, Growth::QUALITY, "quality_up", "b_qua"},
        {true, Growth::QUALITY, "starup_tab", "tab_3"},
        {true, Growth::SKILL, "skill_pos_1", "btn_lvl"},
        {true, Growth::STAR, "star_btn", "btn_star"},
        {true, Growth::TALENT, "talent_pos_1", "i_talent"},
        {true, Growth::TALENT, "close", "btn_close"},
        {false, Growth::QUALITY, "skillup_tab", "tab_3"},
        {false, Growth::LEVEL, "levelup_btn", "lvl"},
        {false, Growth::STAR, "starup", "btn_star"},
    };
    for (const auto& each : CASES) {
        Controller& screen =
            each.leader ? open(FOSTER, {.tab = each.tab}) : open(PET_FOSTER, {.tab = each.tab});
        const engine::Node* button = screen.getGuideButton(each.name).button;
        // A missing or hidden button becomes an empty name, so the case fails with its guide name
        // instead of reading through a null pointer.
        EXPECT_EQ(button && button->shown() ? button->name() : "", each.button) << each.name;
    }
}

// ---- what is short -----------------------------------------------------------------------------

TEST_F(Foster, QualityTellsOfMaterialsThenOfTheLevelThenOfCoins) {
    enterWith(PLAIN, {.level = 1, .evolve = 6});
    const EvolveRow& step = *evolveStep(*ixo.data, Grower::PET, Job::WARRIOR, 10, 6);
    // Coins, a material and the level are all short at once. Each message below appears only when
    // the shortage before it has been removed, which is how the order is checked.
    have(ITEM_COIN_ID, 0);
    have(step.Material[2].id, 0);
    open(PET_FOSTER, {.rid = PLAIN});
    tap("b_qua");
    EXPECT_TRUE(tells("common.too_few_materials"));
    tap("material_2.icon");
    EXPECT_EQ(ixo.module->getBattleReturn().rid, PLAIN);
    back();
    give(step.Material[2].id, 999);
    frames(1);
    EXPECT_TRUE(says("999/" + std::to_string(step.Material[2].count)));
    tap("b_qua");
    EXPECT_TRUE(tells("foster.level_too_low"));
    tap("tab_2");
    hold("lvl", 3.2s);
    tap("tab_1");
    tap("b_qua");
    EXPECT_TRUE(shows(common::DIAMOND_AFFIRM));
    EXPECT_EQ(timesAsked("qua.lvlup"), 0);
}

TEST_F(Foster, AFightForAMaterialLeadsBackToTheHeroWhoNeedsIt) {
    enterWith(LEADER, {.level = 30, .evolve = 6});
    ixo.user->formation.ignoreNotify = true;
    build.SKIP_BATTLE = true;
    const auto fightForMaterial = [] {
        tap("material_1.icon");
        tap("btn");
        tap("btn_battle");
        tap("btn_start_battle");
        tap("btn_complete");
        // The trip is over only when the team screen and the loading scene are both gone; looking
        // for the next screen earlier could find one about to be replaced.
        until([] { return !shows("Team") && !ixo.game->checkUIExist(common::SCENE_LOADING); });
    };
    open(PET_FOSTER, {.rid = PLAIN});
    fightForMaterial();
    ASSERT_TRUE(until([] { return shows(PET_FOSTER); }));
    EXPECT_EQ(node<Controller>("PetFoster").arguments(PET_FOSTER).rid, PLAIN);
    back();

    open(FOSTER);
    fightForMaterial();
    EXPECT_TRUE(until([] { return shows(FOSTER); }));
    back();
    // Closing the screen has to clear the way back, or a later fight would lead here again.
    EXPECT_EQ(ixo.module->getBattleReturn().tp, BattleReturn::NONE);
}

TEST_F(Foster, AScrollThatBeginsOnASkillsButtonBuysNothing) {
    enterWith(GIFTED, {.level = 30});
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::SKILL});
    // Moved by 150 vertically, the touch is a scroll and buys nothing; moved sideways by 300 it
    // still counts as a press. timesAsked() adds up, so the 1 comes from the second drag alone.
    drag("cell_1.btn_lvl", {0, 150});
    EXPECT_EQ(timesAsked("skill.lvlup"), 0);
    drag("cell_1.btn_lvl", {-300, 0});
    EXPECT_EQ(timesAsked("skill.lvlup"), 1);
}

TEST_F(Foster, AnEmptyPoolIsFilledForDiamonds) {
    enterRich();
    // One point of experience is too little for a level, and ten diamonds pay for one filling but
    // not two: the pool goes from 1 to 3001, then the second purchase asks for diamonds. No level
    // request may go out meanwhile.
    have(PET_EXP_ID, 1);
    have(ITEM_DIAMOND_ID, 10);
    open(PET_FOSTER, {.rid = PLAIN, .tab = Growth::LEVEL});
    tap("lvl");
    tap("btn1");
    EXPECT_EQ(text("total"), "3001");
    tap("btn1");
    EXPECT_TRUE(shows(common::DIAMOND_AFFIRM));
    EXPECT_EQ(std::pair(timesAsked("pet.buy.exp"), timesAsked("pet.lvlup")), std::pair(1, 0));
}

TEST_F(Foster, UniversalChipsAreExchangedOrFillTheGap) {
    enterWith(GIFTED, {.star = 6});
    const int price = starCost(*ixo.data, 18, 6).chips;
    // Thirty fragments are missing, and 29 universal chips cannot cover them.
    have(petFragment(GIFTED), price - 30);
    have(ITEM_CHIP_ALL, 29);
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
    tap("btn_star");
    tap("b_star");
    EXPECT_TRUE(tells("foster.too_few_sparks"));

    // Now 37 chips are held. The exchange turns 10 of them into fragments, which leaves 27 chips
    // and a gap of 20; the star fills that gap from the chips, so 0 fragments and 7 chips remain.
    give(ITEM_CHIP_ALL, 8);
    tap("b_2");
    tap("b_ok");
    EXPECT_TRUE(shows("ShowReward"));
    wait(2s);
    back();
    tap("b_star");
    EXPECT_TRUE(tells("foster.ask_sparks_for_star", 20));
    tap("b_ok");
    tap("StarLvlUp.closeButton");
    EXPECT_EQ(std::pair(held(petFragment(GIFTED)), held(ITEM_CHIP_ALL)),
              std::pair(int64_t(0), int64_t(7)));
    tap("ChipExchangePop.b_awake");
    EXPECT_TRUE(tells("common.not_open_yet") && shows("conditions"));

    enterAgain([](server::Role& role) { shape(role, GIFTED, {.star = 7, .awake = true}); });
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
    // The touch is split into its two halves because the popup has to open on the press itself,
    // before the finger is lifted.
    const engine::Vec2 button = node("kind_4.b_lvl").screenRect().centre();
    engine::touches::began(0, button);
    EXPECT_TRUE(shows(CHIP_EXCHANGE_POP)) << "while the finger is still down";
    engine::touches::ended(0, button);
    wait(1s);
    tap("ChipExchangePop.b_awake");
    tap("b_ok");
    tap("ChipExchangePop.closeButton");
    EXPECT_EQ(text("kind_4.t_level"), ixo.text("common.level_number", 1));
    // Seven chips and no fragments were left, so this first level was paid with five chips.
    EXPECT_EQ(held(ITEM_CHIP_ALL), 2);
}

TEST_F(Foster, APlainPetEndsAtItsLastStar) {
    // These figures are at or above those with which GIFTED awakens in the first test, so it is
    // the pet itself that ends at seven stars, not a condition still unmet.
    enterWith(PLAIN, {.level = 80, .star = 7, .evolve = 12, .skills = 80, .talents = 150});
    EXPECT_FALSE(checkImproveStarUp(PLAIN));
    open(PET_FOSTER, {.rid = PLAIN, .tab = Growth::STAR});
    EXPECT_EQ(text("t_chips"), ixo.text("foster.at_maximum"));
    tap("btn_star");
    EXPECT_TRUE(tells("foster.all_stars_lit"));
}

TEST_F(Foster, ChipsComeFromStagesThatWerePassed) {
    enterAt(30);
    const int64_t passed = 50010001, ahead = ixo.user->pve.getCurrentProcess().stage;
    changeRow<ItemRow>(petFragment(GIFTED), [&](ItemRow& chip) {
        // The stage still ahead is put first, so cell_1 must refuse and cell_2 must lead to the
        // fight.
        chip.GET = {.stage = {ahead, passed}};
    });
    open(pet::CHIP_GET, {GIFTED});
    EXPECT_FALSE(shows("ChipGet.bar"));
    tap("cell_1.bg");
    EXPECT_TRUE(tells("common.cannot_go_there_yet") && shows("cell_1.close"));
    give(petFragment(GIFTED), 3);
    ixo.evt->post(BATTLE_SWEEP_SUCCESS);
    EXPECT_EQ(text("t_chips"), "3/80");
    tap("cell_2.bg");
    EXPECT_TRUE(shows("btn_battle"));
}

TEST_F(Foster, TalentPagesTurnAndBeginAtTheFirstAgain) {
    enterRich();
    open(FOSTER, {.tab = Growth::TALENT});
    EXPECT_FALSE(shows("i_preBtn"));
    // Two turns reach the last page, so there are three. Its first talent can be looked at but not
    // learned, as the pages before it are unfinished.
    tap("i_nextBtn");
    tap("i_nextBtn");
    EXPECT_FALSE(shows("i_nextBtn"));
    tap("n_1.i_talent");
    EXPECT_TRUE(tells("foster.talent_needs_page") && !shows("btn_ok"));
    back();
    tap("tab_1");
    tap("tab_4");
    EXPECT_FALSE(shows("i_preBtn"));
    have(ITEM_TALENT_ID, 0);
    tap("n_4.i_talent");
    tap("btn_ok");
    EXPECT_TRUE(tells("foster.too_few_talent_points"));
}

TEST_F(Foster, ACompactRowOfMarksShowsOnlyWithAMark) {
    enterRich();
    for (const int64_t id : skill::getSkillList(GIFTED)) {
        const auto row = engine::make<SkillMarkCell>(SkillMarkOptions{.compact = true, .id = id});
        EXPECT_EQ(row->checkShowView(),
                  !skill::getSkillMark(id, skill::MarkKind::INFLICTS).empty());
        EXPECT_EQ(row->visible(), row->checkShowView());
    }
}

// ---- a server in trouble -----------------------------------------------------------------------

TEST_F(Foster, AfterARefusalTheButtonWorksAndThePanelFollowsTheMoney) {
    enterWith(GIFTED, {.level = 30});
    const struct {
        Growth tab;
        const char *keyword, *button;
    } CASES[] = {{Growth::QUALITY, "qua.lvlup", "b_qua"},
                 {Growth::LEVEL, "pet.lvlup", "lvl"},
                 {Growth::SKILL, "skill.lvlup", "cell_1.btn_lvl"},
                 {Growth::STAR, "pet.starup", "btn_star"}};
    for (const auto& each : CASES) {
        open(PET_FOSTER, {.rid = GIFTED, .tab = each.tab});
        const auto before = figures(GIFTED);
        refuse(each.keyword);
        // The refusal stays in force for both tries, so a count of 2 shows that the button was
        // released after the first. STAR has to stand last in the table: the checks after the loop
        // read t_chips from its open screen.
        for (int times = 0; times < 2; ++times) {
            tap(each.button);
            tap("Message.btn_confirm");
        }
        EXPECT_EQ(timesAsked(each.keyword), 2) << each.keyword;
        EXPECT_EQ(figures(GIFTED), before) << each.keyword;
    }
    have(petFragment(GIFTED), 3);
    have(ITEM_CHIP_ALL, 0);
    give(ITEM_COIN_ID, 1);
    EXPECT_THAT(text("t_chips"), testing::StartsWith("3/"));
}

TEST_F(Foster, ARefusalEndsTheHold) {
    enterRich();
    for (const auto& [tab, keyword, button] : {std::tuple{Growth::LEVEL, "pet.lvlup", "lvl"},
                                               {Growth::SKILL, "skill.lvlup", "cell_1.btn_lvl"}}) {
        open(PET_FOSTER, {.rid = GIFTED, .tab = tab});
        refuse(keyword);
        // A hold repeats its request while the finger is down. One request in 4.2 seconds shows
        // that the refusal stopped it, not the release.
        hold(button, 4.2s);
        EXPECT_EQ(timesAsked(keyword), 1);
        tap("Message.btn_confirm");
        mend();
        hold(button, 1.2s);
        EXPECT_GT(timesAsked(keyword), 1);
        back();
    }
}

TEST_F(Foster, ALateReplyIsAskedForOnceAndReachesTheRecordsOfAClosedScreen) {
    enterRich();
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
    delay("pet.starup", 3s);
    const engine::Vec2 button = node("btn_star").screenRect().centre();
    tapAt(button);
    // This tap falls within the three seconds of waiting and must send nothing.
    tapAt(button);
    ixo.game->closeUI(PET_FOSTER);
    // Longer than the delay, so the reply arrives with the screen already closed. It must still
    // reach the record, yet bring up no popup.
    wait(4s);
    EXPECT_EQ(std::pair(timesAsked("pet.starup"), hero(GIFTED).star), std::pair(1, 4));
    EXPECT_FALSE(shows(STAR_LVL_UP));
}

TEST_F(Foster, ALevelWhoseReplyWasLostIsThereAfterTheReconnection) {
    enterRich();
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::LEVEL});
    ixo.center->checkAutoConnect = true;
    // The server carries out the raise and only its reply is lost, so the client learns of level 2
    // through the reconnection. mend() comes before the cut so that the new connection gets its
    // answers.
    neverAnswer("pet.lvlup");
    tap("lvl");
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    wait(1s);
    const int level = hero(GIFTED).level;
    EXPECT_EQ(level, 2);
    EXPECT_EQ(text("t_level"), ixo.text("common.level_full", level));
    tap("lvl");
    EXPECT_EQ(hero(GIFTED).level, level + 1);
}

TEST_F(Foster, AReplyWithoutTheHeroCelebratesNothing) {
    enterRich();
    // The answer is well formed but names a pet other than GIFTED. Two requests from two taps show
    // that the button was released all the same.
    server.answerWith({{"pet.starup", +[](server::Role&, const pb::PetStarUpReq&) {
                            pb::PetStarUpResp resp;
                            resp.mutable_pet()->set_id(12345);
                            return resp;
                        }}});
    open(PET_FOSTER, {.rid = GIFTED, .tab = Growth::STAR});
    tap("btn_star");
    tap("btn_star");
    EXPECT_EQ(timesAsked("pet.starup"), 2);
    EXPECT_FALSE(shows(STAR_LVL_UP));
}

}  // namespace

}  // namespace game::character
