/*
 * Follows the world boss's life: `fetch` sets it from the server's answer, and each pushed blow
 * then lowers it. Entering takes two requests in a row, first the life and then the entry, before
 * the caller is told. `wanted_` is what the player wants and `enabled` what the server has
 * confirmed; they differ while an entry is under way.
 */
#include "app/services/challenge/WBDamageManager.h"

#include "app/Service.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/LoginEvents.h"
#include "app/model/challenge/BossParsing.h"
#include "engine/base/Log.h"
#include "net/Nets.h"
#include "proto/challenge.pb.h"

namespace game {

namespace {

constexpr size_t MOST_DAMAGES = 1000;

const Service wbDamageManager{&Registry::wbdmg};

}  // namespace

WBDamageManager::WBDamageManager() : listeners_(*ixo.evt) {
    nets.addHandle("worldboss.notify", [this](const pb::WBFightNotify& push) { onNotify(push); });
    // The server forgets who is entered when the connection ends.
    listeners_.add(LOGIN_DATA, [this] { enabled = false; });
    listeners_.add(PLAYER_LEFT, [this] {
        enabled = wanted_ = false;
        sync({});
        damages.clear();
    });
}

void WBDamageManager::fetch(std::function<void(const BossAttr&)> done) {
    nets.ask("worldboss.attri", [this, done = std::move(done)](const pb::WorldBosstAttrResp& resp) {
        const BossAttr attr = parseWorldBossAttr(resp.boss_attr());
        sync(attr);
        done(attr);
    });
}

void WBDamageManager::enable(std::function<void()> entered) {
    wanted_ = true;
    if (!enabled) fetch([this, entered = std::move(entered)](const BossAttr&) { enter(entered); });
}

void WBDamageManager::enter(std::function<void()> entered) {
    nets.ask("worldboss.enter",
             [this, entered = std::move(entered)](const pb::WorldBosstEnterResp&) {
                 enabled = true;
                 // Blows from an earlier entry don't belong to this one.
                 damages.clear();
                 engine::logInfo("worldboss", "[WBDMG]: start receiving WBDamage data.");
                 // If `disable` was called while the request was under way, it found `enabled`
                 // false and sent nothing. The leave is made up for here, which works only because
                 // `enabled` is already true.
                 wanted_ ? entered() : disable();
             });
}

/// Out at once, whatever the server says: entering twice does no harm, believing to be in does.
void WBDamageManager::disable() {
    wanted_ = false;
    // Sends a leave only after a confirmed entry, so repeated calls send nothing more.
    if (!std::exchange(enabled, false)) return;
    nets.ask("worldboss.leave", [](const pb::WorldBosstLeaveResp&) {
        engine::logInfo("worldboss", "[WBDMG]: stop receiving WBDamage data.");
    });
}

void WBDamageManager::onNotify(const pb::WBFightNotify& notify) {
    if (notify.has_role_damage()) {
        const BossBlow blow = parseWBRoleDamageInfo(notify.role_damage());
        // Drops the oldest blow at the limit, so the list never exceeds 1000.
        if (damages.size() == MOST_DAMAGES) damages.pop_front();
        damages.push_back(blow);
        // The life is lowered before the event goes out, so listeners already find the new value.
        lose(blow.damage);
        ixo.evt->post(WORLDBOSS_DAMAGE, {blow});
    }
    // Stands outside the branch above, as a push may report the death without a blow. With both,
    // the blow is posted first.
    if (notify.is_dead() > 0) ixo.evt->post(WORLDBOSS_DEAD);
}

}  // namespace game
