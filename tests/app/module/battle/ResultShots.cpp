/*
 * Opens each battle result screen with made-up outcomes and waits, so that its look can be
 * captured at a chosen moment. Each shot first enters the game, then builds its outcome with the
 * helpers of Results, and last calls show(). The order matters because victory() and openSkillAt()
 * change the role or the tables that the screen then reads.
 */
#include "tests/app/module/battle/Results.h"
#include "tests/shots/Shot.h"

namespace game::battle {
namespace {

using combat::Winner;

struct Ended : Results<Shot> {
    // Options is deduced from the screen alone: type_identity_t keeps the second argument out of
    // deduction, so a shot can pass plain braces and they become that screen's own option type.
    template <class Options>
    void show(Screen<Options> screen, std::type_identity_t<Options> options, TimeSpan time = 2s) {
        open(screen, std::move(options));
        wait(time);
    }
    DmgResultOptions damage() {
        return {gains({{ITEM_COIN_ID, 25'000},
                       {ITEM_DIAMOND_ID, 5},
                       {PET_EXP_ID, 800},
                       {ITEM_CHIP_ALL, 2}}),
                1'234'567};
    }
};

SHOT_F(Ended, BattleExpResult, pets) {
    enterWithTeam();
    // Has to precede victory(), which trains the party and puts the resulting pets into the
    // response.
    server::setTotalLevel(*role().data().mutable_pet_list(0), 110);
    show(BATTLE_EXP_RESULT, {victory(5, 1, true)}, 0.9s);
}

SHOT_F(Ended, BattleExpResult, perfect) {
    enterWithTeam();
    show(BATTLE_EXP_RESULT, {victory(5)}, 3s);
}

SHOT_F(Ended, BattleExpResult, robbed) {
    enterWithTeam(120);
    show(BATTLE_EXP_RESULT, {victory(1)}, 5.6s);
}

SHOT_F(Ended, BattleExpResult, usual) {
    enterWithTeam();
    show(BATTLE_EXP_RESULT, {victory(3)}, 5.6s);
}

SHOT_F(Ended, BattleLevelUp, function) {
    enterAt(16);
    show(BATTLE_LEVEL_UP, {15, 16});
}

SHOT_F(Ended, BattleLevelUp, skill) {
    enterAt(12);
    // Moves the skill's opening to level 12, so that the step from 11 to 12 has a skill to show.
    openSkillAt(12);
    show(BATTLE_LEVEL_UP, {11, 12}, 0s);
}

SHOT_F(Ended, BattleLevelUp, reborn) {
    enterAt(135);
    show(BATTLE_LEVEL_UP, {134, 135});
}

SHOT_F(Ended, BattleFirstReward, mvp) {
    enter();
    show(BATTLE_FIRST_REWARD, {gains({{ITEM_DIAMOND_ID, 20}, {ITEM_CHIP_ALL, 2}}), true});
}

SHOT_F(Ended, BattleLose, plain) {
    enter();
    show(BATTLE_LOSE, {});
}

SHOT_F(Ended, BattleDmgResult, full) {
    enter();
    show(BATTLE_DMG_RESULT, damage());
}

SHOT_F(Ended, BattleWorldBossResult, empty) {
    enter();
    show(BATTLE_WORLD_BOSS_RESULT, {nullptr, 987.6});
}

SHOT_F(Ended, BattleGuildPveResult, full) {
    enter();
    show(BATTLE_GUILD_PVE_RESULT, damage());
}

SHOT_F(Ended, BattlePvpWin, ladder) {
    enterWithTeam();
    show(BATTLE_PVP_WIN, ladderFight(true, 0, 350));
}

SHOT_F(Ended, BattlePvpWin, replay) {
    enterWithTeam();
    // The own rank comes first: a lost fight of number 300 against number 100.
    PvpWinOptions replayed = ladderFight(false, 300, 100);
    replayed.type = BattleType::REPLAY;
    show(BATTLE_PVP_WIN, replayed);
}

SHOT_F(Ended, BattleGuildPvpResult, won) {
    enter();
    show(BATTLE_GUILD_PVP_RESULT, {warFight(Winner::SIDE_1)});
}

SHOT_F(Ended, BattleGuildPvpResult, lost) {
    enter();
    show(BATTLE_GUILD_PVP_RESULT, {warFight(Winner::SIDE_2)});
}

SHOT_F(Ended, BattleGuildPvpResult, draw) {
    enter();
    show(BATTLE_GUILD_PVP_RESULT, {warFight(Winner::TIME_OUT)});
}

SHOT_F(Ended, BattleGuildPvpResult, war) {
    enter();
    show(BATTLE_GUILD_PVP_RESULT, {.result = true, .info = {{12, 3, 45'678'900, 2, 5}}});
}

SHOT_F(Ended, BattleTalk, left) {
    enter();
    tolerate("bg");
    show(BATTLE_TALK,
         {.conversations = {{TalkOptions::LEFT, "Give the lanterns back, Tobias!"}},
          .leftCharactorName = "Ann",
          .rightCharactorName = "Tobias Tick"},
         4s);
}

}  // namespace
}  // namespace game::battle
