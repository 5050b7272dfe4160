/*
 * Caches the state of the trial: a fetch asks the server only while the copy is dirty or when
 * forced, and a reset's reply renews the trial info.
 */
#include "app/model/DeviltrialsData.h"

#include "app/model/ResourceSync.h"
#include "app/model/parse/Modes.h"
#include "app/model/parse/Take.h"
#include "net/Nets.h"
#include "proto/eden.pb.h"

namespace game {

void DeviltrialsData::fetch(Callback done, bool force) {
    // A copy that isn't dirty is handed over before fetch returns, without a request.
    if (!dirty && !force) {
        if (done) done(data);
        return;
    }
    nets.ask("devil.fetch", [this, done = std::move(done)](const pb::DevilTrialGetResp& resp) {
        data.dtinfo = parseDevilTrialInfo(resp.dtinfo());
        take(data.weekidx, resp.weekidx());
        dirty = false;
        if (done) done(data);
    });
}

void DeviltrialsData::syncDTinfo(const pb::DevilResetTimesResp& resp) {
    syncGeneral(resp.rsync());
    data.dtinfo = parseDevilTrialInfo(resp.dtinfo());
}

}  // namespace game
