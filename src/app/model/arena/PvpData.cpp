/*
 * Keeps the player's arena state: the ladder's fights, ranks and points, and which rewards were
 * taken. Replies change it through the setters, and the check methods combine it with the reward
 * tables to tell whether something can be claimed. The wait between fights is derived from
 * `last_stamp` alone.
 */
#include "app/model/arena/PvpData.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"

namespace game {

void PvpData::setLadderData(LadderList list) {
    // A stamp ahead of the clock would make the wait longer than the full interval.
    list.last_stamp = std::min(list.last_stamp, ixo.time->nowtime());
    // Assigns only the LadderList part, so points, rewards and records stay.
    static_cast<LadderList&>(ladderData) = std::move(list);
}

int64_t PvpData::restLeft() const {
    return std::max<int64_t>(ladderData.last_stamp + FIGHT_INTERVEL - ixo.time->nowtime(), 0);
}

void PvpData::endRest() { ladderData.last_stamp = ixo.time->nowtime() - FIGHT_INTERVEL; }

void PvpData::addFight(bool revenge) {
    ++ladderData.total_times;
    if (revenge) return;
    ++ladderData.fight_num;
    ladderData.last_stamp = ixo.time->nowtime();
}

void PvpData::updateRankIndex(int rank) {
    ladderData.rank_idx = rank;
    ixo.evt->post(PVP_UPDATE_RANK);
}

void PvpData::updateLadderRank(int rank) {
    if (rank != 0) ladderData.top_rank = rank;
}

void PvpData::updateLadderScore(int64_t score) {
    // A fall from 50 to 30 clears the rewards taken; an equal or higher score keeps them.
    if (score < std::exchange(ladderData.score, score)) ladderData.score_reward.clear();
}

void PvpData::updateRankReward(int position) {
    std::vector<int>& taken = ladderData.top_rank_reward;
    // Taking position 3 first gives {0, 0, 1}. Positions start at 1, and at() throws for 0.
    if (position > int(taken.size())) taken.resize(position);
    taken.at(position - 1) = 1;
}

bool PvpData::tookRankReward(int position) const {
    const std::vector<int>& taken = ladderData.top_rank_reward;
    return position <= std::ssize(taken) && taken.at(position - 1) == 1;
}

void PvpData::updateCupReward(int64_t id) {
    for (CupEntry& fight : cupData)
        if (fight.id == id) fight.reward_flag = true;
}

bool PvpData::checkScoreReward() const {
    return ixo.data->all<PVP_ScoreRow>().first([&](const PVP_ScoreRow& reward) {
        return canClaimScore(reward, ladderData.score, ladderData.score_reward);
    });
}

bool PvpData::checkRankReward() const {
    const auto& rewards = ixo.data->all<PVP_RankRow>();
    for (size_t i = 0; i < rewards.size(); ++i)
        if (canClaimRank(rewards[i], ladderData.top_rank, tookRankReward(int(i) + 1))) return true;
    return false;
}

bool PvpData::checkCupRewards() const {
    return std::any_of(cupData.begin(), cupData.end(),
                       [](const CupEntry& fight) { return fight.is_win && !fight.reward_flag; });
}

}  // namespace game
