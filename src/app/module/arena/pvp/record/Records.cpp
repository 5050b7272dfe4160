/*
 * Turns a fight's message into a record with two sides, lp and rp, and reads such a record from
 * the view of either player.
 */
#include "app/module/arena/pvp/record/Records.h"

#include "app/model/parse/Take.h"
#include "proto/ladder.pb.h"

namespace game::pvp {

namespace {

// The ranks are passed in because the message keeps them beside its sides, not in them.
PvpData::FightRecord::Side parseSide(const pb::PvpFightRecord::Side& message, int64_t rank,
                                     int64_t currentRank) {
    PvpData::FightRecord::Side side;
    TAKE(side, message, username, nickname);
    TAKE(side, message.leader(), image, evolve);
    for (const pb::ZhenxingPet& pet : message.pet_list()) take(side.pets[pet.id()], pet.evolve());
    take(side.rank, rank);
    take(side.cur_rank, currentRank);
    return side;
}

}  // namespace

PvpData::FightRecord parseFightRecord(const pb::PvpFightRecord& message) {
    PvpData::FightRecord record;
    TAKE(record, message, rcd_guid, create_time, win, revenge_flag);
    record.lp = parseSide(message.lp(), message.rank_lp(), message.cur_rank_lp());
    record.rp = parseSide(message.rp(), message.rank_rp(), message.cur_rank_rp());
    return record;
}

Outcome outcomeOf(const PvpData::FightRecord& record, const std::string& username) {
    // Only lp can climb: from rank 120 against 80 he gains 40, from 80 against 120 nothing. The
    // same number, negated, is what rp loses when beaten.
    const int64_t climb = std::max<int64_t>(int64_t(record.lp.rank) - record.rp.rank, 0);
    if (record.lp.username == username) {
        const bool won = record.win != 2;
        return {record.lp, record.rp, won, won ? climb : 0};
    }
    // Any name but lp's is taken for rp's.
    const bool won = record.win != 1;
    return {record.rp, record.lp, won, won ? 0 : -climb};
}

}  // namespace game::pvp
