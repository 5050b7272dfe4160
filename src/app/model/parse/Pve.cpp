/*
 * Turns campaign, story, team and tower messages into records, working from the outside in:
 * chapters hold fortresses, fortresses and ruins hold stages, and each level calls the parser of
 * the next through parseEach. parseRelicListData, parseEventList and parseFormationList write into
 * ixo.user; the others return what they build and leave storing it to the caller.
 */
#include "app/model/parse/Pve.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "proto/pve.pb.h"

namespace game {

namespace {

std::vector<StageRecord> parseStageList(const Messages<pb::Stage>& list) {
    return parseEach(list, parseStage);
}

FortressRecord parseFortress(const pb::Fortress& message) {
    FortressRecord fortress;
    TAKE(fortress, message, id, phase_reward);
    fortress.stages = parseStageList(message.stage_list());
    return fortress;
}

}  // namespace

StageRecord parseStage(const pb::Stage& message) {
    StageRecord stage;
    TAKE(stage, message, id, pass_num, today_pass_num, today_reset_num, star, reward, isopen);
    return stage;
}

RuinRecord parseRelic(const pb::Relic& message) {
    RuinRecord ruin;
    TAKE(ruin, message, id, is_enter, reward_flag);
    ruin.stage_list = parseStageList(message.stage_list());
    return ruin;
}

std::vector<ChapterRecord> parseChapterList(const Messages<pb::Chapter>& list) {
    return parseEach(list, [](const pb::Chapter& message) {
        return ChapterRecord{message.campsite(), parseEach(message.fortress_list(), parseFortress)};
    });
}

void parseRelicListData(const pb::RelicList& message) {
    PveData& pve = ixo.user->pve;
    // The old ruins go even when the message is empty, and the limits then become 0.
    pve.ruins = parseEach(message.relics(), parseRelic);
    take(pve.ruinPassLimit, message.pass_limit());
    take(pve.ruinResetLimit, message.reset_limit());
}

void parseEventList(const pb::GameEventList& message) {
    std::vector<EventRecord> processes, completeds;
    // Each event lands in just one of the two lists by its is_comp, in the order sent. Both lists
    // are handed on below even when they are empty.
    for (const pb::GameEvent& sent : message.events()) {
        EventRecord event;
        TAKE(event, sent, id, main_id, sub_id, is_comp, create_time, finish_time);
        (event.is_comp ? completeds : processes).push_back(event);
    }
    ixo.user->events.syncProcessEvents(processes);
    ixo.user->events.syncCompletedEvents(completeds);
}

Formation parseFormation(const pb::Zhenxing& message) {
    Formation team;
    TAKE(team, message, role_list, power);
    take(team.first, message.first_flag());
    return team;
}

void parseFormationList(const pb::ZhenxingList& teams) {
    FormationData& formation = ixo.user->formation;
    // The team's type is left open because group_fight isn't a plain Formation: it can also be
    // unset.
    const auto read = [](auto& team, const pb::Zhenxing& message) {
        team = parseFormation(message);
    };
    // These nine are read without a presence test; one that isn't sent becomes a Formation with no
    // roles and no power.
    read(formation.pve, teams.pve());
    read(formation.climb_tower, teams.climbtower());
    read(formation.devil_trials, teams.deviltrial());
    read(formation.pvp, teams.pvp());
    read(formation.cat_coin, teams.eden_cat());
    read(formation.world_boss, teams.worldboss());
    read(formation.cat_exp, teams.eden_expcat());
    read(formation.cat_run, teams.eden_runcat());
    read(formation.cat_diamond, teams.eden_diacat());
    // Unset first, so that a message without this team leaves none, which differs from a team with
    // nobody in it.
    formation.group_fight.reset();
    if (teams.has_group_fight()) read(formation.group_fight, teams.group_fight());
}

TowerData::Data parseTowerData(const pb::ClimbTower& message) {
    TowerData::Data tower;
    tower.towers = parseEach(message.towers(), [](const pb::ClimbTower::Tower& sent) {
        TowerData::Tower state;
        TAKE(state, sent, passed);
        // The words cross over: what the message calls type is the record's level, and its
        // cur_level is the floor. The same holds for today_type and cur_level below.
        take(state.level, sent.type());
        take(state.lastFloor, sent.cur_level());
        return state;
    });
    take(tower.level, message.today_type());
    // The lowest floor is 1: a cur_level of 0 gives floor 1, and 7 stays 7.
    take(tower.floor, std::max<int64_t>(message.cur_level(), 1));
    take(tower.challengeTimes, message.challenge_times());
    TAKE(tower, message, xingleishi);
    take(tower.rankGuid, message.rank_guid());
    tower.selfCharsExt = parseTowerChars(message.mychars());
    tower.peerCharsExt = parseTowerChars(message.npc_chars());
    take(tower.buffs, message.buffids());
    tower.reward = parseTowerReward(message.reward());
    // sp stays unset when it isn't sent, which can so be told from a sent 0; emplace makes the
    // value that take then fills.
    if (message.has_sp()) take(tower.sp.emplace(), message.sp());
    return tower;
}

TowerReward parseTowerReward(const pb::TowerReward& message) {
    TowerReward reward;
    // A number outside these bounds leaves the type that TowerReward starts with. A kind added
    // after TOWER_REWARD_PASS needs a new upper bound here.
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

std::vector<TowerChar> parseTowerChars(const Messages<pb::TowerChar>& chars) {
    return parseEach(chars, [](const pb::TowerChar& sent) {
        TowerChar fighter;
        TAKE(fighter, sent, idx, char_id, cost_hp, left_sp);
        return fighter;
    });
}

}  // namespace game
