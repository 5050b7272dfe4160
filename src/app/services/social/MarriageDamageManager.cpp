/*
 * Follows the life of the wedding boss. A fetch sets it from the server's figures, and each pushed
 * blow lowers it and is passed on as an event. When the player leaves, it is switched off and
 * emptied.
 */
#include "app/services/social/MarriageDamageManager.h"

#include "app/Service.h"
#include "app/events/LoginEvents.h"
#include "app/events/SocialEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/BossParsing.h"
#include "app/model/social/MarriageData.h"
#include "net/Nets.h"
#include "proto/marriage.pb.h"

namespace game {

const Service mddmgService{&Registry::mddmg};

MarriageDamageManager::MarriageDamageManager() : listeners_(*ixo.evt) {
    nets.addHandle("marriage.boss.notify",
                   [this](const pb::WedBFightNotify& notify) { onNotify(notify); });
    listeners_.add(PLAYER_LEFT, [this] {
        disable();
        sync({});
    });
}

void MarriageDamageManager::fetch(std::function<void(const BossAttr&)> done) {
    pb::WeddingBossAttrReq req;
    req.set_roomid(ixo.user->marriage.getCurrRoomId());
    nets.ask("marriage.boss.attri", req, [this, done](const pb::WeddingBossAttrResp& resp) {
        const BossAttr attr = parseWorldBossAttr(resp.boss_attr());
        // Before `done`, so that `enabled` turns true only when the life is already known.
        sync(attr);
        if (done) done(attr);
    });
}

void MarriageDamageManager::enable() {
    if (!enabled) fetch([this](const BossAttr&) { enabled = true; });
}

void MarriageDamageManager::onNotify(const pb::WedBFightNotify& notify) {
    if (!notify.has_data()) return;
    const BossBlow blow = parseWBRoleDamageInfo(notify.data().role_damage());
    // The life is lowered before the event goes out, so listeners read the value after the blow.
    // The death follows as a second event, after the blow that caused it.
    lose(blow.damage);
    ixo.evt->post(MARRIAGE_BOSS_DAMAGE, {blow});
    if (notify.data().is_dead() > 0) ixo.evt->post(MARRIAGE_BOSS_DEAD);
}

}  // namespace game
