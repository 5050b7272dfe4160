#include "proto/pvp.pb.h"
#include "server/game/Answers.h"

namespace server {

namespace {

const Answers arenaAnswers{
    // Nobody has fought for the cup yet.
    {"pvp.getCupData", [](Session&, const pb::ArenaPageReq&) { return pb::ArenaPageResp(); }},
};

}  // namespace

}  // namespace server
