/*
 * Builds the leaderboards for guilds, team power, achievements and pets. Each function gathers and
 * orders everybody first, finds the asker's own place in that whole list, and then sends just the
 * page asked for. One request name serves them all: Ranking::answer is its handler, and each
 * Ranking object pairs a type of list with the function that fills it.
 */
#include "server/game/Answers.h"
#include "server/game/arena/Rankings.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"

namespace server {

namespace {

void rankGuilds(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    std::vector<pb::Group> all;
    for (const Guild* guild : allGuilds(asker.world)) all.push_back(describe(asker.world, *guild));
    // Highest power first; guilds of equal power stay in the order of allGuilds.
    std::ranges::stable_sort(all, std::greater(), &pb::Group::power);

    pb::GroupRank& ranking = *resp.mutable_group();
    const int64_t ownId = asker.data().group_data().groupid();
    if (const auto own = std::ranges::find(all, ownId, &pb::Group::groupid); own != all.end()) {
        // The place is taken from the whole list, so it is right even when the page shows others:
        // the fifth guild has index 4 and gets 5. Somebody without a guild on the list gets no
        // such fields.
        ranking.set_mygroup_rank(own - all.begin() + 1);
        ranking.set_mygroup_name(own->name());
        ranking.set_mygroup_power(own->power());
    }
    for (const pb::Group& guild : pageOf(all, req, resp)) {
        pb::Group& listed = *ranking.add_group_list() = guild;
        // Members and other data are dropped from the copy, as a list of guilds is sent without
        // them.
        listed.clear_role_list();
        listed.clear_other_data();
    }
}

void rankPower(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    // This takes the team that formationOf gives without a battle type, whereas the ladder
    // compares arena teams.
    const auto all =
        standingsBy(asker.world, [](const Role& role) { return formationOf(role).power(); });
    pb::RoleRank& ranking = *resp.mutable_rolepower();
    ranking.set_rank(placeOf(all, asker));
    for (const Standing& each : pageOf(all, req, resp))
        *ranking.add_role_list() = baseInfoOf(*each.role);
}

void rankAchievements(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    // Made-up players achieve nothing, so they get the points that would suit them.
    const auto all = standingsBy(asker.world, [](const Role& role) {
        const int64_t zeal = role.data().vip_info().vip_level();
        // A made-up player of level 40 with VIP level 3 gets 5 * (40 + 4 * 3) = 260 points.
        return role.madeUp() ? 5 * (role.level() + 4 * zeal) : role.data().achv_list().point();
    });
    pb::AchievementRank& ranking = *resp.mutable_achivement();
    ranking.set_rank(placeOf(all, asker));
    for (const Standing& each : pageOf(all, req, resp)) {
        pb::AchievementRank::Cell& cell = *ranking.add_list();
        *cell.mutable_role() = baseInfoOf(*each.role);
        cell.set_num(each.value);
    }
}

// Of equally strong pets the first one counts. A role without pets gets the empty default message,
// so callers can read a power and an id without checking.
const pb::Pet& strongestPet(const Role& role) {
    const auto& pets = role.data().pet_list();
    return pets.empty() ? pb::Pet::default_instance()
                        : *std::ranges::max_element(pets, {}, &pb::Pet::power);
}

void rankPets(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
    const auto all =
        standingsBy(asker.world, [](const Role& role) { return strongestPet(role).power(); });
    pb::PetRank& ranking = *resp.mutable_petrank();
    ranking.set_rank(placeOf(all, asker));
    // The asker's best pet is sent even if he isn't on the page.
    ranking.set_petid(strongestPet(asker).id());
    for (const Standing& each : pageOf(all, req, resp)) {
        pb::PetRank::Cell& cell = *ranking.add_list();
        *cell.mutable_role() = baseInfoOf(*each.role);
        *cell.mutable_pet() = strongestPet(*each.role);
    }
}

using game::RankingType;
const Ranking guilds{RankingType::GUILDS, rankGuilds}, power{RankingType::POWER, rankPower},
    achievements{RankingType::ACHIEVEMENTS, rankAchievements}, pets{RankingType::PETS, rankPets};

const Answers leaderboardAnswers{{"get.rank.list", Ranking::answer}};

}  // namespace

}  // namespace server
