/*
 * Reports the current phase of the influence war and when it ends.
 */
#include "app/config/InfluenceWeek.h"
#include "proto/influence.pb.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"

namespace server {

namespace {

pb::IFGetResp getWar(const Role& role, const pb::IFGetReq&) {
    const int64_t timezone = role.world.clock.timezone();
    // Phases are reckoned in local time, so the offset is added here and taken off the end again:
    // with 3600, a local end of 10000 is sent as 6400.
    const game::WarPhase phase = game::warPhaseAt(role.now() + timezone);
    pb::IFGetResp resp;
    resp.set_status(int(phase.status));
    resp.set_end_time(phase.end - timezone);
    return resp;
}

const Answers influenceAnswers{{"influence.get", getWar}};

}  // namespace

}  // namespace server
