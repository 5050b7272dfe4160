/*
 * Brings battles of several kinds to a moment worth a picture. Each shot logs a player in, starts
 * one fight through the shared fixture and ends with the scene in the state to be shown, mostly
 * after a short wait.
 */
#include "app/combat/StoryHooks.h"
#include "app/config/text/TextNames.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "tests/app/module/battle/Fights.h"
#include "tests/shots/Shot.h"

namespace game::battle {
namespace {

struct Field : Fights<Shot> {
    Field() { tolerate("ground"); }
};

SHOT_F(Field, Battle, stage) {
    enterWithTeam(60);
    fight(BattleType::PVE, {.stage = ixo.user->pve.getCurrentProcess().stage});
    wait(5s);
}

SHOT_F(Field, Battle, alone) {
    enter();
    fight(BattleType::DREAM, {.stage = EASY_STAGE});
}

SHOT_F(Field, Battle, replay) {
    enterWithTeam();
    replay(BattleType::REPLAY, duel());
    ixo.evt->post(GUILD_FIGHT_NOTIFY, {ixo.string(400634)});
    wait(2s);
}

SHOT_F(Field, Battle, coinGate) {
    enterWithTeam(60);
    fightCats(BattleType::CAT_COIN, CatType::COIN);
    combat::Fight& core = scene().core_fight();
    const std::vector<RolePtr> party = scene().roleList().getComboList();
    // The blow falls on the fifth of the combo list before the combo starts, so a dead and a
    // silenced hero are both in view once fighting goes on.
    combat::StoryHooks(*core.simulation()).dead(party.at(4)->data().stance);
    party.at(3)->setSlient(true);
    core.set_sp();
    core.do_combo(*party.at(0)->logic(), false);
    core.init_sp_to_ctrl();
    ASSERT_TRUE(until(isFighting));
    wait(0.7s);
}

SHOT_F(Field, Battle, catRun) {
    enterWithTeam(60);
    fightCats(BattleType::CAT_RUN, CatType::RUN);
    wait(4s);
}

SHOT_F(Field, Battle, group) {
    enterWithTeam(60);
    joinGroup();
    ASSERT_TRUE(until(isFighting));
    pb::RoomUpdateNotify call;
    call.mutable_msg()->set_msg(textId(*ixo.data, "groupbattle.calling_1_says_1"));
    call.mutable_msg()->set_pos(scene().battle_pos(0)->stance);
    // A single companion with status 0 counts as still loading, which keeps the waiting notice up
    // beside the call.
    pb::P2pBattleUpdateNotify players;
    players.add_loading_list()->set_status(0);
    push("groupbattle.p2pupdate", players);
    push("groupbattle.update", call);
    wait(0.2s);
}

}  // namespace
}  // namespace game::battle
