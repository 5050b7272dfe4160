/*
 * Turns the server's messages about bosses into the plain structs of the model. TAKE copies fields
 * by the name they share, while nested and repeated ones have parsers of their own. The two
 * rankings go through one template.
 */
#include "app/model/challenge/BossParsing.h"

#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/eden.pb.h"
#include "proto/rank.pb.h"

namespace game {

namespace {

// A message type fits when it has list(), rank() and a nested Cell with role() and damage().
template <class Message>
DamageRanking parseDamageRanking(const Message& message) {
    DamageRanking ranking;
    // DamageRanking::count searches this list by halves, so the entries have to arrive with the
    // greatest damage first; nothing is sorted here.
    ranking.list = parseEach(message.list(), [](const typename Message::Cell& cell) {
        return DamageRanking::Entry{parseRoleBaseInfo(cell.role()), cell.damage()};
    });
    take(ranking.rank, message.rank());
    return ranking;
}

}  // namespace

BossAttr parseWorldBossAttr(const pb::BossAttr& attr) {
    return {attr.boss_curhp(), attr.boss_maxhp()};
}

WorldBoss parseWorldBossInfo(const pb::WorldBoss& message) {
    WorldBoss boss{.boss_attr = parseWorldBossAttr(message.boss_attr())};
    TAKE(boss, message, boss_stage_id, boss_id, begin_time, end_time, boss_guid, next_refresh_time);
    return boss;
}

RoleWorldBoss parseRoleWBInfo(const pb::RoleWorldBoss& message) {
    RoleWorldBoss own{.total_damage = message.total_damage()};
    TAKE(own, message, challenge_times, max_challenge_times, rank_guid, last_refresh_time);
    return own;
}

BossBlow parseWBRoleDamageInfo(const pb::BossBlow& message) {
    BossBlow blow;
    TAKE(blow, message, username, nickname, vip, image, level, damage, time);
    return blow;
}

DamageRanking parseWorldBossRankInfo(const pb::DamageRank& ranking) {
    return parseDamageRanking(ranking);
}

DamageRanking parseDevilTrialRankInfo(const pb::DevilTrialRank& ranking) {
    return parseDamageRanking(ranking);
}

}  // namespace game
