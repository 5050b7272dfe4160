/*
 * Answers main.change.follow by replacing the pets that walk with a role's leader, once the whole
 * list has passed its checks.
 */
#include <algorithm>

#include "app/config/town/TownRules.h"
#include "proto/town.pb.h"
#include "server/game/Answers.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

pb::LeaderFollowSetResp setFollowers(Role& role, const pb::LeaderFollowSetReq& req) {
    const auto& pets = req.follow().pet_list();
    pb::Followers& follow = *role.data().mutable_leader()->mutable_follow();
    require(pets.size() <= game::MOST_FOLLOWERS, "That would be a parade.");
    for (const int64_t pet : pets) {
        require(std::ranges::count(pets, pet) == 1, "Nobody can follow you twice.");
        // A pet that follows already stays without a look at its stars; only a newcomer needs
        // FOLLOWER_STARS.
        const bool follows = std::ranges::count(follow.pet_list(), pet) > 0;
        require(follows || petOf(role, pet).star() >= game::FOLLOWER_STARS,
                "That one is too shy to walk with you yet.");
    }
    // Stored only after the loop, so a refusal over the last pet leaves the former list whole.
    pb::LeaderFollowSetResp resp;
    *resp.mutable_follow() = follow = req.follow();
    return resp;
}

const Answers townAnswers{{"main.change.follow", setFollowers}};

}  // namespace

}  // namespace server
