/*
 * Turns the server's tower messages into the records that TowerData holds. parseTowerData() fills
 * a whole state and hands the wounds and the reward to the two functions below it, which can also
 * parse those parts on their own. A new value is built on each call, and nothing is stored here.
 */
#include "app/model/challenge/TowerParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "proto/pve.pb.h"

namespace game {

TowerData::Data parseTowerData(const pb::ClimbTower& message) {
    TowerData::Data tower;
    tower.towers = parseEach(message.towers(), [](const pb::ClimbTower::Tower& sent) {
        TowerData::Tower state;
        TAKE(state, sent, passed);
        take(state.level, sent.type());
        take(state.lastFloor, sent.cur_level());
        return state;
    });
    take(tower.level, message.today_type());
    // Floors count from 1, so a sent 0 becomes 1 while 7 stays 7.
    take(tower.floor, std::max<int64_t>(message.cur_level(), 1));
    take(tower.challengeTimes, message.challenge_times());
    TAKE(tower, message, xingleishi);
    take(tower.rankGuid, message.rank_guid());
    tower.selfCharsExt = parseTowerChars(message.mychars());
    tower.peerCharsExt = parseTowerChars(message.npc_chars());
    take(tower.buffs, message.buffids());
    tower.reward = parseTowerReward(message.reward());
    // Without this check a message that carries no sp would look the same as one that says 0.
    if (message.has_sp()) take(tower.sp.emplace(), message.sp());
    return tower;
}

TowerReward parseTowerReward(const pb::TowerReward& message) {
    TowerReward reward;
    // A type outside the enum leaves TOWER_REWARD_NULL, which isStageFloor() reads as waiting
    // monsters. The bound is the last enumerator, so it must move if one is added after it.
    if (message.type() >= 0 && message.type() <= int(TowerRewardType::TOWER_REWARD_PASS))
        reward.type = TowerRewardType(message.type());
    reward.buffs = parseEach(message.rewardbuffs(), [](const pb::TowerReward::Buff& sent) {
        TowerReward::Buff buff;
        TAKE(buff, sent, got);
        take(buff.id, sent.buffid());
        return buff;
    });
    return reward;
}

std::vector<Wounds> parseTowerChars(const Messages<pb::TowerChar>& chars) {
    return parseEach(chars, [](const pb::TowerChar& sent) {
        Wounds wounds;
        TAKE(wounds, sent, idx, char_id, cost_hp, left_sp);
        return wounds;
    });
}

}  // namespace game
