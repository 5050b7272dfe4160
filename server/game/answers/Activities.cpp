/*
 * Answers two requests about activities: one with an empty list, the other with a copy of the
 * activity state saved in the role's data.
 */
#include "proto/activity.pb.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"

namespace server {

namespace {

const Answers activityAnswers{
    {"activity.get.list",
     [](Session&) {
         pb::ActivityListResp resp;
         // Touching the field marks it as present, though empty.
         resp.mutable_activity_list();
         return resp;
     }},
    {"activity.info",
     [](const Role& role, const pb::GetActivityReq&) {
         pb::GetActivityResp resp;
         *resp.mutable_activity() = role.data().activity();
         return resp;
     }},
};

}  // namespace

}  // namespace server
