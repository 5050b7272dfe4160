#include "proto/competition.pb.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"

namespace server {

namespace {

/// This server holds no seasons yet.
pb::TeamFightGetResp getInfo(const Role&) {
    pb::TeamFightGetResp resp;
    resp.set_is_close(1);
    return resp;
}

const Answers competitionAnswers{{"competition.get.info", getInfo}};

}  // namespace

}  // namespace server
