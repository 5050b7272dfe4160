/*
 * Routes a ranking request to the function registered for its type, and sorts players by a value
 * to find their places; Ranking objects fill one shared map when they are constructed, and
 * answer() looks the type up there.
 */
#include "server/game/arena/Rankings.h"

#include <map>

namespace server {

namespace {

// A static inside the function is built on first use, so Ranking objects at namespace scope in
// other files can register in whatever order they are initialised.
std::map<int64_t, Ranking::Fill>& announced() {
    static std::map<int64_t, Ranking::Fill> fills;
    return fills;
}

}  // namespace

// For a type that is already registered, emplace keeps the first function.
Ranking::Ranking(game::RankingType type, Fill fill) { announced().emplace(int(type), fill); }

pb::RankResp Ranking::answer(const Role& asker, const pb::RankReq& req) {
    const auto found = announced().find(req.type());
    require(found != announced().end(), "There is no such ranking.");
    pb::RankResp resp;
    found->second(asker, req, resp);
    return resp;
}

std::vector<Standing> standingsBy(World& world, const std::function<int64_t(const Role&)>& value) {
    world.population();
    std::vector<Standing> standings;
    for (const Role* role : world.roles())
        if (const int64_t reached = value(*role); reached > 0) standings.push_back({role, reached});
    std::ranges::stable_sort(standings, std::greater(), &Standing::value);
    return standings;
}

// Compares addresses, so a robot, which is a Role of another world, gets 0.
int placeOf(const std::vector<Standing>& standings, const Role& role) {
    const auto found = std::ranges::find(standings, &role, &Standing::role);
    return found == standings.end() ? 0 : int(found - standings.begin()) + 1;
}

}  // namespace server
