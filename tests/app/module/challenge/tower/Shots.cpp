/*
 * Puts the tower's screens into chosen states, one for each shot. The TowerShot constructor enters
 * with a team and 48 starstones; a shot then edits the kept state or today's climb, and only
 * afterwards opens the entry or goes up, so the screen finds that state when it appears.
 */
#include "app/config/goods/ItemIds.h"
#include "app/module/challenge/tower/InTower.h"
#include "engine/debug/Fingers.h"
#include "shots/Shot.h"

namespace game::tower {
namespace {

using enum TowerRewardType;

struct TowerShot : InTower<Shot> {
    TowerShot() {
        tolerate("dial.level_");
        enterWithTeam();
        give(ITEM_STARSTONE_ID, 48);
    }
    void goToAltar() {
        pb::ClimbTower& climb = standAtAltar({ATTACK_10, SP_50, LIFE_35});
        for (const int64_t buff : {ATTACK_5, ATTACK_10, SP_50, LIFE_35}) climb.add_buffids(buff);
        // The cost rises before each call: the first hero gets 9200, the second 18200, the third
        // 27200. Empty slots hold 0 and neither take a wound nor raise the cost.
        double cost = 200;
        for (const int64_t hero : ixo.user->formation.pve.role_list)
            if (hero) wound(climb, hero, cost += 9000);
        goUp();
    }
    static void press(const char* button) { engine::fingers::press(button); }
};

}  // namespace

SHOT_F(TowerShot, TowerEntry, fresh) { openEntry(); }

SHOT_F(TowerShot, TowerEntry, locked) {
    kept().set_passed(1);
    openEntry();
    tap("level_3.btn");
    tap("level_4.btn");
}

SHOT_F(TowerShot, TowerSweepResult, second) {
    kept().set_passed(2);
    openEntry();
    tap("btn_sweep");
}

SHOT_F(TowerShot, Tower, monsters) {
    // A cost of -1 marks a hero who can't stand any more, not a loss of one point.
    wound(standBefore(7), LEADER, -1);
    goUp();
    press("btn_team");
}

SHOT_F(TowerShot, Tower, altar) {
    goToAltar();
    press("btn_buff");
}

SHOT_F(TowerShot, Tower, chest) {
    standBefore(6, TOWER_REWARD_BOX);
    goUp();
    press("btn_buff");
}

SHOT_F(TowerShot, Tower, top) {
    standBefore(10, TOWER_REWARD_PASS);
    goUp();
}

SHOT_F(TowerShot, TowerBuyBuff, one_taken) {
    goToAltar();
    tap("tray.reward");
    tap("seat_1.btn");
}

SHOT_F(TowerShot, TowerChooseChar, wounded) {
    goToAltar();
    tap("tray.reward");
    tap("seat_3.btn");
}

SHOT_F(TowerShot, TowerChooseChar, nobody) {
    open(TOWER_CHOOSE_CHAR, {.type = TowerBuffKind::BUFF_RELIVE});
}

SHOT_F(TowerShot, TowerBuyReward, opened) {
    standBefore(6, TOWER_REWARD_BOX);
    goUp();
    tap("tray.reward");
    // Back must close the gains that lie over the chest, not the chest screen itself.
    wait(3s);
    back();
}

SHOT_F(TowerShot, TowerFightResult, three_stars) {
    ixo.game->loadUI(TOWER_FIGHT_RESULT, {6, 3});
    wait(2s);
}

}  // namespace game::tower
