/*
 * Turns each drawn entry of a message into an item with its number and the flag as a SummonExtra,
 * in the order sent.
 */
#pragma once

#include <vector>

#include "app/model/goods/Drawn.h"
#include "proto/drawn.pb.h"

namespace game {

inline std::vector<Drawn> parseDrawn(const google::protobuf::RepeatedPtrField<pb::Drawn>& reslist) {
    std::vector<Drawn> results;
    for (const pb::Drawn& each : reslist)
        results.push_back({{each.item().id(), each.item().num()}, SummonExtra(each.flag())});
    return results;
}

}  // namespace game
