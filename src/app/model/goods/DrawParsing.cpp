/*
 * Copies summon messages into game records: the counters and times of the summons, and the list of
 * what was drawn.
 */
#include "app/model/goods/DrawParsing.h"

#include "app/model/parse/Take.h"
#include "proto/drawn.pb.h"
#include "proto/summon.pb.h"

namespace game {

SummonRecord parseSummon(const pb::Summon& message) {
    SummonRecord summon;
    TAKE(summon, message, today_orun_free_num, next_orun_time, next_diamond_time, next_card1_time,
         next_equip1_time, orun1_num, orun_free_num, diamond1_num, diamond1_free_num, card1_num,
         card1_free_num);
    return summon;
}

std::vector<Drawn> parseDrawn(const Messages<pb::Drawn>& reslist) {
    std::vector<Drawn> results;
    // Results keep the order of the message, one for each entry, with the item's id and number
    // paired beside its flag.
    for (const pb::Drawn& each : reslist)
        results.push_back({{each.item().id(), each.item().num()}, SummonExtra(each.flag())});
    return results;
}

}  // namespace game
