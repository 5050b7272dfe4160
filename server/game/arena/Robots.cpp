/*
 * Builds ladder opponents on demand and converts between ladder ranks and levels. playerOrRobot
 * decides by the username alone: a robot's name goes to the Workshop, which builds the Role in a
 * separate World and keeps it for the next look, and other names go to the real world. The name is
 * thus the whole identity of a robot, and both kinds of name must match their canonical spelling
 * exactly.
 */
#include "server/game/arena/Robots.h"

#include <charconv>
#include <cmath>

#include "app/config/arena/LadderRules.h"
#include "app/config/text/String.h"
#include "proto/server_world.pb.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Population.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {

namespace {

constexpr std::string_view PLAIN = "robot.";
constexpr int LEVEL_AT_TOP = 100, LEVEL_AT_FOOT = 10, FOOT = 18'000;
constexpr size_t MOST_KEPT = 300;

/// Robots are grown like made-up players, in a world of their own that nobody saves.
class Workshop {
public:
    const Role& robot(World& world, const std::string& username) {
        if (const auto kept = built_.find(username); kept != built_.end()) return *kept->second;
        if (!bench_) {
            bench_ = std::make_unique<World>();
            bench_->tables = world.tables;
        }
        // The bench serves many requests, so its clock is set again before each build.
        bench_->clock = world.clock;
        const game::SprobotRow* special = game::robotOf(world.tables, username);
        Role& role = special ? build(*special) : build(homeOfRobot(username));
        role.data().set_username(username);
        // With 300 kept, the 301st build orders an empty workshop. The clearing waits in
        // world.after, because the caller may still hold references to robots that the old bench
        // owns.
        if (built_.size() >= MOST_KEPT)
            world.after(0, [](World& later) { later.live<Workshop>() = {}; });
        return *(built_[username] = &role);
    }

private:
    Role& build(int rank) {
        // The count of made-up players seeds the next one's dice.
        bench_->state<saved::WorldFacts>().set_made_up_players(1000 + rank);
        Role& role = bench_->addPlayer(plainRobotName(rank), levelOfRank(rank));
        const auto names = madeUpNames(bench_->tables);
        // The name depends on the rank alone: with 30 names, rank 10 takes number 70 % 30 = 10.
        role.data().set_nickname("Tin " + names.at(size_t(rank) * 7 % names.size())->Name);
        return role;
    }

    Role& build(const game::SprobotRow& row) {
        const game::Tables& tables = bench_->tables;
        Role& role =
            bench_->addRole(specialRobotName(row.ID),
                            rowOf<game::StringRow>(tables, row.STRING).CONTENT, row.LEAD, true);
        setLevel(role, row.LEVEL);
        std::vector<int64_t> pets = row.ROBOT_LIST;
        // Zeros are dropped, and the leader too, since he is no pet to be added; he comes back
        // into the list below, for the training.
        std::erase_if(pets, [](int64_t id) { return id == 0 || id == LEADER; });
        for (const int64_t pet : pets)
            if (!findPet(role, pet))
                *role.data().add_pet_list() = newPet(rowOf<game::CharacterRow>(tables, pet));
        lineUp(role, pets);
        eachHero(role, [&](auto& hero) { hero.set_star(row.STAR); });
        pets.push_back(LEADER);
        train(role, pets, 1);
        role.data().mutable_vip_info()->set_vip_level(row.VIP_LEVEL);
        return role;
    }

    std::unique_ptr<World> bench_;
    std::map<std::string, const Role*> built_;
};

}  // namespace

std::string plainRobotName(int rank) { return std::string(PLAIN) + std::to_string(rank); }

std::string specialRobotName(int id) { return "robot.sp_" + std::to_string(id) + "_"; }

int homeOfRobot(std::string_view username) {
    if (!username.starts_with(PLAIN)) return 0;
    int rank = 0;
    std::from_chars(username.data() + PLAIN.size(), username.data() + username.size(), rank);
    const bool exists = rank >= 1 && rank <= game::LAST_LADDER_RANK;
    // Writing the rank out again refuses other spellings: "robot.007" reads as 7, but 7 gives
    // "robot.7". A special name has no digits after the prefix, so its rank stays 0.
    return exists && username == plainRobotName(rank) ? rank : 0;
}

// Ranks grow exponentially as levels fall: level 100 gives 18000^0 = 1, level 55 gives 18000^0.5,
// about 134, and level 10 gives 18000.
int rankOfLevel(double level) {
    return int(
        std::lround(std::pow(FOOT, (LEVEL_AT_TOP - level) / (LEVEL_AT_TOP - LEVEL_AT_FOOT))));
}

// The inverse by logarithms, for ranks from 1: rank 134 is halfway down and gives 55. Ranks beyond
// 18000 stay at level 10.
int levelOfRank(int rank) {
    const double down = std::min(std::log(rank) / std::log(FOOT), 1.0);
    return int(std::lround(LEVEL_AT_TOP - down * (LEVEL_AT_TOP - LEVEL_AT_FOOT)));
}

const Role& playerOrRobot(World& world, const std::string& username) {
    const game::SprobotRow* special = game::robotOf(world.tables, username);
    if (homeOfRobot(username) || (special && username == specialRobotName(special->ID)))
        return world.live<Workshop>().robot(world, username);
    return world.role(username);
}

}  // namespace server
