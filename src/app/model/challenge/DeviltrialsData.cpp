/*
 * Caches the state of the devil trials and answers questions about it. fetch serves the copy it
 * holds while that is fresh; once the copy is marked dirty or past its refresh time, or the caller
 * insists, it asks the server and replaces it.
 */
#include "app/model/challenge/DeviltrialsData.h"

#include <algorithm>

#include "app/config/challenge/BossRules.h"
#include "app/model/ResourceSync.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/parse/Take.h"
#include "net/Nets.h"
#include "proto/eden.pb.h"

namespace game {

DevilTrial::Damage DevilTrial::damageOf(int type) const {
    // Searched from the back, so of several entries for one type the last counts; without one, the
    // damage is zero.
    const auto last = std::find_if(devdamageinfos.rbegin(), devdamageinfos.rend(),
                                   [type](const Damage& each) { return each.type == type; });
    return last == devdamageinfos.rend() ? Damage{.type = type} : *last;
}

int DevilTrial::openOn(int weekday) const {
    // Weekday 1 is entry 0. With seven entries, weekdays 0 and 8 both give 0.
    const bool known = weekday >= 1 && weekday <= std::ssize(difficultyinfos);
    return known ? std::clamp(difficultyinfos[size_t(weekday - 1)].type, 0, TRIAL_DIFFICULTIES) : 0;
}

void DeviltrialsData::fetch(Callback done, bool force) {
    // A refresh time that isn't set doesn't age the copy.
    const LocalTime renewal = data.dtinfo.next_refresh_time;
    if (renewal && renewal <= ixo.time->nowtime()) dirty = true;  // another day, another devil
    if (!dirty && !force) {
        if (done) done(data);
        return;
    }
    nets.ask("devil.fetch", [this, done = std::move(done)](const pb::DevilTrialGetResp& resp) {
        data.dtinfo = parseDevilTrialInfo(resp.dtinfo());
        take(data.weekidx, resp.weekidx());
        // Cleared before the callback runs, so a fetch made inside it can be served from the copy.
        // Until then, further fetches ask the server again.
        dirty = false;
        if (done) done(data);
    });
}

void DeviltrialsData::syncDTinfo(const pb::DevilResetTimesResp& resp) {
    syncGeneral(resp.rsync());
    // Only the trial is replaced: weekidx and dirty stay, so a copy marked stale is still fetched
    // anew.
    data.dtinfo = parseDevilTrialInfo(resp.dtinfo());
}

}  // namespace game
