/*
 * Works out on demand how much stamina has come back: one point for each full step of time, up to
 * the limit.
 */
#include "server/game/roles/Stamina.h"

#include <algorithm>

#include "app/config/heroes/growth/Stamina.h"
#include "server/game/Role.h"

namespace server {

pb::PhyPower recovered(const Role& role) {
    pb::PhyPower stamina = role.data().php();
    const int64_t since = std::min(stamina.last_recover_time(), role.now());  // a clock set back
    const int64_t missing = std::max<int64_t>(0, stamina.limit() - stamina.val());
    const int64_t steps = (role.now() - since) / game::STAMINA_STEP;
    stamina.set_val(stamina.val() + std::min(steps, missing));
    // With 10 of 20 points after 2.5 steps, 2 points return and the half step still counts; once
    // full, counting restarts from now.
    stamina.set_last_recover_time(missing > steps ? since + steps * game::STAMINA_STEP
                                                  : role.now());
    return stamina;
}

void recoverStamina(Role& role) { *role.data().mutable_php() = recovered(role); }

}  // namespace server
