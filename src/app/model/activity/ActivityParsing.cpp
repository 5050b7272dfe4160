/*
 * Moves the server's activity messages into the player's record: a list replaces `current` as a
 * whole, while states are merged part by part into one lasting `info`, made at first need.
 */
#include "app/model/activity/ActivityParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/parse/Take.h"
#include "proto/activity.pb.h"

namespace game {

void parseActivityList(const pb::ActivityList& list) {
    ixo.user->activity.current = parseEach(list.activity_list(), [](const pb::Activity& message) {
        Activity activity;
        activity.id = message.id();
        take(activity.starttime, message.start_time());
        take(activity.endtime, message.end_time());
        activity.message = std::make_shared<pb::Activity>(message);
        return activity;
    });
}

pb::ActivityState& editActivity() {
    auto& info = ixo.user->activity.info;
    if (!info) info = std::make_shared<pb::ActivityState>();
    return *info;
}

void parseActivity(const pb::ActivityState& state) {
    pb::ActivityState& info = editActivity();
    const google::protobuf::Reflection& parts = *state.GetReflection();
    std::vector<const google::protobuf::FieldDescriptor*> fields;
    parts.ListFields(state, &fields);
    // `MergeFrom` alone would append to repeated fields and keep old values inside the parts, so
    // each part that was sent is cleared first. `ListFields` names only the parts that are set, so
    // the others stay as they were.
    for (const auto* field : fields) parts.ClearField(&info, field);
    info.MergeFrom(state);
}

std::vector<ItemCount> parseRewards(const pb::ActivityCell& step) {
    // One entry in `arcreward` is enough for `reward` to be ignored.
    return step.arcreward().empty() ? parseRewards(step.reward()) : parseRewards(step.arcreward());
}

}  // namespace game
