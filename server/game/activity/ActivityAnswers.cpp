/*
 * Answers what activities the world has and how a role stands in them, and puts the list into the
 * login reply.
 */
#include "proto/activity.pb.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

const Answers activityAnswers{
    {"activity.get.list",
     [](Session& session) {
         pb::ActivityListResp resp;
         *resp.mutable_activity_list() = activityList(session.world);
         return resp;
     }},
    {"activity.info",
     [](Role& role, const pb::GetActivityReq&) {
         pb::GetActivityResp resp;
         *resp.mutable_activity() = activityState(role);
         return resp;
     }},
};

const Hooks activityHooks{OnLogin{[](Role& role, pb::LoginResp& resp) {
    // Called for its effect on the role and not for its result: it begins the counts of a new run
    // before the client asks.
    activityState(role);
    *resp.mutable_activity_list() = activityList(role.world);
}}};

}  // namespace

}  // namespace server
