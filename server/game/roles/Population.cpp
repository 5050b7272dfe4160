// The world's made-up players.
#include "server/game/roles/Population.h"

#include <algorithm>
#include <random>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/TeamRules.h"
#include "app/config/store/VIP.h"
#include "proto/server_world.pb.h"
#include "server/game/Trade.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {

namespace {

constexpr int POPULATION = 100, LOWEST_LEVEL = 10;
constexpr int JOBS = 5, SPARE_PETS = 2;

/// Dice of their own: the same players come about in every world, and the game's random numbers
/// are the same with them as without.
class Dice {
public:
    explicit Dice(int64_t seed) : engine_(uint32_t(seed)) {}

    // The limit must not be 0, so draw needs a pile with something in it.
    int below(size_t limit) { return int(engine_() % limit); }
    /// Takes one out.
    template <class Thing>
    Thing draw(std::vector<Thing>& pile) {
        // Swapping with the last makes removal cheap but changes the order of the pile, on which
        // later draws depend.
        std::swap(pile[size_t(below(pile.size()))], pile.back());
        Thing drawn = pile.back();
        pile.pop_back();
        return drawn;
    }

private:
    std::mt19937 engine_;
};

/// A name of the table tells whom the pictures should show; any other leaves it to the dice.
game::Sex sexFor(const game::Tables& tables, const std::string& nickname, Dice& dice) {
    const auto* name = tables.all<game::NameRow>().first(
        [&](const game::NameRow& row) { return row.Name == nickname; });
    const bool male = name ? name->Sex == sexNumber(game::Sex::MAN) : dice.below(2) == 1;
    return male ? game::Sex::MAN : game::Sex::WOMAN;
}

void gatherTeam(Role& role, double effort, Dice& dice) {
    const int places = game::openPlaces(role.tables(), role.level()).open;
    // The team grows by one every four levels and leaves one open place out if there are two or
    // more: level 10 gives 3, and level 30 with 6 open places gives 5 instead of 8.
    const size_t members = size_t(std::clamp(1 + role.level() / 4, 1, std::max(places - 1, 1)));
    std::vector<const game::CharacterRow*> strangers = allPets(role.tables());
    std::vector<int64_t> team;
    // The first ones drawn form the team and up to two more are merely owned. Drawing takes a pet
    // out of the pile, so nobody is in the team twice.
    for (size_t i = 0; i < members + SPARE_PETS && !strangers.empty(); ++i) {
        const game::CharacterRow& pet = *dice.draw(strangers);
        if (!findPet(role, pet.ID)) *role.data().add_pet_list() = newPet(pet);
        if (i < members) team.push_back(pet.ID);
    }
    role.data().mutable_leader()->mutable_follow()->add_pet_list(team.at(0));
    lineUp(role, team);
    // The leader joins the list only after lineUp, so that he is trained but not lined up as a
    // pet.
    team.push_back(LEADER);
    train(role, team, effort);
}

/// The eager ones have paid, too.
void addPast(Role& role, double effort, Dice& dice) {
    // The square keeps high VIP levels for the most eager: at level 40 an effort of 0.8 gives 0.64
    // * 40 / 8 = 3.2, so 3, while 0.4 gives 0.
    const auto* vip = role.tables().find<game::VIPRow>(int(effort * effort * role.level() / 8));
    if (vip && !vip->RECHARGE.empty())
        Trade(role).give(game::ITEM_VIP_SCORE_ID, vip->RECHARGE.front());
    pb::ExtInfo& info = *role.data().mutable_ext_info();
    info.set_login_days(role.level() + 2);
    info.set_create_stamp(role.now() - info.login_days() * DAY);
    // Three in four were last here within 6 hours, the others within 2 days.
    info.set_last_login_stamp(role.now() - dice.below(dice.below(4) ? 6 * HOUR : 2 * DAY));
}

void populate(World& world) {
    std::vector<const game::NameRow*> names = madeUpNames(world.tables);
    Dice dice(0);
    for (int made = 0; made < POPULATION && !names.empty();) {
        const std::string& name = dice.draw(names)->Name;
        // A name already in use is skipped without counting, so fewer than 100 players come about
        // if the names run out.
        if (world.findNickname(name)) continue;
        const int levels = game::CHARACTER_MAX_LEVEL - LOWEST_LEVEL;
        // Spreads the levels evenly from the lowest for the first to the highest for the last.
        // With a top level of 100, the 50th gets 10 + 90 * 49 / 99 = 54. Multiplying before
        // dividing keeps the steps from being rounded to 0.
        world.addPlayer(name, LOWEST_LEVEL + levels * made++ / (POPULATION - 1));
    }
}

}  // namespace

std::vector<const game::NameRow*> madeUpNames(const game::Tables& tables) {
    // The names are drawn anew from a robot's rank each time: with another number all of them would
    // be called differently.
    constexpr size_t MOST = 227;
    std::vector<const game::NameRow*> names;
    for (const game::NameRow& row : tables.all<game::NameRow>())
        if (row.Type == game::NameKind::PERSON && names.size() < MOST) names.push_back(&row);
    return names;
}

Role& World::addPlayer(const std::string& nickname, int level) {
    require(!findNickname(nickname), "NICKNAME_EXIST");
    // The running number gives the username, seeds the dice and picks the job: number 7 gets job 1
    // + 7 % 5 = 3. It moves on past usernames that are taken.
    saved::WorldFacts& facts = state<saved::WorldFacts>();
    std::string username;
    do {
        facts.set_made_up_players(facts.made_up_players() + 1);
        username = usernameOf("islander" + std::to_string(facts.made_up_players()), 1);
    } while (findRole(username));

    // All later traits come from this one sequence, so an added, removed or reordered roll changes
    // the players that follow from it.
    Dice dice(facts.made_up_players());
    const int64_t novice = leaderId(game::Job::GENERAL, sexFor(tables, nickname, dice));
    Role& role = addRole(username, nickname, novice, true);
    // Has to come before gatherTeam and addPast, which go by the level.
    raise(role, level, game::Job(1 + facts.made_up_players() % JOBS));
    const double effort = dice.below(101) / 100.0;
    gatherTeam(role, effort, dice);
    addPast(role, effort, dice);
    return role;
}

std::vector<Role*> World::population() {
    if (!std::as_const(*this).state<saved::WorldFacts>().populated()) {
        // Set before populate runs, so that a call coming back here meanwhile wouldn't start it
        // again.
        state<saved::WorldFacts>().set_populated(true);
        populate(*this);
    }
    allGuilds(*this);  // which they found at the first look
    std::vector<Role*> players = roles();
    // Real players are left out; the rest are returned strongest first, and equals keep the order
    // of roles.
    std::erase_if(players, [](const Role* role) { return !role->madeUp(); });
    std::ranges::stable_sort(players, std::greater(),
                             [](const Role* role) { return formationOf(*role).power(); });
    return players;
}

}  // namespace server
