#include "proto/social.pb.h"
#include "server/game/Answers.h"

namespace server {

namespace {

const Answers friendAnswers{
    // Everybody begins alone.
    {"get.friendlist", [](Session&, const pb::FriendListReq&) { return pb::FriendListResp(); }},
};

}  // namespace

}  // namespace server
