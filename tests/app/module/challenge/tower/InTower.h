/*
 * Puts a climb of the tower on the server in a chosen state and then opens its screens. kept() is
 * the server's side and record() the client's; the helpers change only the former, so they belong
 * before openEntry or goUp.
 */
#pragma once

#include "app/config/challenge/TowerRules.h"
#include "app/module/challenge/Challenges.h"
#include "app/module/challenge/tower/Options.h"
#include "proto/server_challenge.pb.h"

namespace game::tower {

constexpr int64_t ATTACK_5 = 36016001, ATTACK_10 = 36016002, SP_50 = 36020001, LIFE_35 = 36022001;

/// What tests and shots of the tower share.
template <class Base>
class InTower : public challenge::InHub<Base> {
protected:
    saved::Tower& kept() { return this->role().template state<saved::Tower>(); }
    static TowerData& record() { return ixo.user->tower; }

    /// On the server: the first tower is today's, and this floor is the next to fight.
    pb::ClimbTower& standBefore(int floor, TowerRewardType waiting = {}) {
        pb::ClimbTower& climb = *kept().mutable_today();
        climb.set_today_type(1);
        climb.set_cur_level(floor);
        climb.mutable_reward()->set_type(int(waiting));
        return climb;
    }
    pb::ClimbTower& standAtAltar(std::initializer_list<int64_t> offers) {
        // An altar is a waiting reward of buffs, here before floor 5, with one entry for each
        // offer in the given order.
        pb::ClimbTower& climb = standBefore(5, TowerRewardType::TOWER_REWARD_BUFF);
        for (const int64_t buff : offers)
            climb.mutable_reward()->add_rewardbuffs()->set_buffid(buff);
        return climb;
    }
    // Adds an entry on each call, so call it once for a hero.
    static void wound(pb::ClimbTower& climb, int64_t hero, double cost) {
        pb::TowerChar& state = *climb.add_mychars();
        state.set_char_id(hero);
        state.set_cost_hp(cost);
    }

    void openEntry() {
        this->open(TOWER_ENTRY);
        this->settle();
        this->frames(10);
    }
    void goUp() {
        openEntry();
        this->tap("btn_fight");
    }
};

}  // namespace game::tower
