#pragma once

#include "app/model/influence/InfluenceRecords.h"
#include "proto/influence.pb.h"

namespace game {

/// Without the cleared stages, which the message doesn't hold.
WarRole parseWarRole(const pb::IFRole& message);
WarFaction parseWarFaction(const pb::IFFaction& message);
std::vector<ItemCount> parseWarBoxes(const google::protobuf::RepeatedPtrField<pb::IFBox>& boxes);
/// Only those that the tables know.
std::vector<WarMine> parseWarMines(const google::protobuf::RepeatedPtrField<pb::IFMine>& mines);
WarSnap parseWarSnap(const pb::IFSnap& message);
WarTarget parseWarTarget(const pb::IFGetTargetDetailResp::Detail& message);
WarRank parseWarRank(const pb::IFRankListResp::Entry& message);
WarFight parseWarFight(const pb::IFFightRecord& message);
WarEvent parseWarEvent(const pb::IFLogLine& message);

}  // namespace game
