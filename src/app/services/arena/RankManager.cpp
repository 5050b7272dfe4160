/*
 * Unpacks ranking replies from the server into the leaderboard kept for their type. `addRank`
 * picks the part of the reply that belongs to the type, and the type of that part picks the `add`
 * overload that reads it. Each overload first renews the player's own place and then appends the
 * rows, which are numbered by their position in the list. Up to ARENA a list grows with every
 * reply, so its pages must come in order and once each; the types after ARENA start anew with each
 * reply.
 */
#include "app/services/arena/RankManager.h"

#include "app/Service.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/rank.pb.h"

namespace game {

namespace {

const Service rankService{&Registry::rank};

/// The next place, for whoever follows.
RankList::Entry& append(RankList& list, RoleBaseInfo role = {}) {
    // The place is worked out before the row goes in: the first row gets 0 + 1 = 1, and a page
    // that follows 20 rows begins at 21. The returned reference holds only until the next append,
    // which may move the rows.
    list.group.push_back({std::move(role), int(list.group.size()) + 1});
    return list.group.back();
}

void takePlace(RankList& list, bool told, int64_t place) {
    // Reset first, so that a reply without the player's place leaves none, instead of the place
    // from an earlier reply.
    list.rank.reset();
    if (told) take(list.rank.emplace(), place);
}

void add(RankList& list, const pb::GroupRank& ranking) {
    takePlace(list, ranking.has_mygroup_rank(), ranking.mygroup_rank());
    list.name = ranking.mygroup_name();
    list.pow = ranking.mygroup_power();
    for (const pb::Group& sent : ranking.group_list()) {
        RankList::Guild& guild = append(list).guild;
        TAKE(guild, sent, icon, name, power, member, people_max, level);
        guild.master = sent.master().nickname();
    }
}

void add(RankList& list, const pb::RoleRank& ranking) {
    takePlace(list, ranking.has_rank(), ranking.rank());
    for (const pb::RoleBaseInfo& role : ranking.role_list()) append(list, parseRoleBaseInfo(role));
}

void add(RankList& list, const pb::StageStarRank& ranking) {
    takePlace(list, ranking.has_rank(), ranking.rank());
    // These rows bring a snapshot of the player, so the first part of the base info stays empty
    // and only the second is filled.
    for (const auto& cell : ranking.list())
        append(list, {{}, parseSnapData(cell.role())}).num = cell.star();
}

void add(RankList& list, const pb::AchievementRank& ranking) {
    takePlace(list, ranking.has_rank(), ranking.rank());
    for (const auto& cell : ranking.list())
        append(list, parseRoleBaseInfo(cell.role())).num = cell.num();
}

void add(RankList& list, const pb::PetRank& ranking) {
    takePlace(list, ranking.has_rank(), ranking.rank());
    TAKE(list, ranking, petid);
    for (const auto& cell : ranking.list())
        append(list, parseRoleBaseInfo(cell.role())).pet = parseCharacter(cell.pet());
}

void add(RankList& list, const pb::RechargeRank& ranking) {
    takePlace(list, ranking.has_rank(), ranking.rank());
    // Only the player's own sum is kept here; `num` stays 0 in the rows.
    list.count = ranking.recharge_count();
    for (const auto& cell : ranking.list()) append(list, parseRoleBaseInfo(cell.role()));
}

}  // namespace

void RankManager::addRank(RankingType type, const pb::RankResp& reply) {
    const auto addPart = [&](bool sent, const auto& part) {
        // Leaves before `lists_[type]` is touched, so a reply without the part neither clears the
        // list nor creates an empty one.
        if (!sent) return;
        RankList& list = lists_[type];
        // Relies on the order of the enumerators: a type placed after ARENA is replaced by each
        // reply, one before it is paged. Only the rows go; `total` is set separately and survives.
        if (type > RankingType::ARENA) list.group.clear();
        add(list, part);
    };
    switch (type) {
        case RankingType::GUILDS:
            return addPart(reply.has_group(), reply.group());
        case RankingType::POWER:
            return addPart(reply.has_rolepower(), reply.rolepower());
        case RankingType::STARS:
            return addPart(reply.has_stagestar(), reply.stagestar());
        case RankingType::ACHIEVEMENTS:
            return addPart(reply.has_achivement(), reply.achivement());
        case RankingType::PETS:
            return addPart(reply.has_petrank(), reply.petrank());
        case RankingType::ARENA:
            return addPart(reply.has_pvp(), reply.pvp());
        case RankingType::DEVIL_TRIALS:
            return;  // their screen keeps it
        case RankingType::ACTIVITY_POWER:
            return addPart(reply.has_rolepower_actvy(), reply.rolepower_actvy());
        case RankingType::ACTIVITY_RECHARGES:
            return addPart(reply.has_recharge_actvy(), reply.recharge_actvy());
    }
}

}  // namespace game
