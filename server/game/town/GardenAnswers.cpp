/*
 * Lets a role place its pets in a garden, where each finds a gift after a random wait, and hands
 * the gifts over on request. The residents are kept in the role's bar_info, each with the time
 * from which its gift can be taken. That time is drawn when a pet is added and again whenever its
 * gift is taken, so no timer runs: takeGifts just compares it with the present.
 */
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/goods/DropRules.h"
#include "server/game/Answers.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using Resident = pb::Garden::Pet;

auto& residents(Role& role) { return *role.data().mutable_bar_info()->mutable_bar_pets(); }

// The iterator holds only until the list is next added to or erased from, so the callers look a
// pet up anew for each id.
auto findResident(Role& role, int64_t pet) {
    return std::ranges::find(residents(role), pet, &Resident::pet_id);
}

void lookForGift(const Role& role, Resident& pet) {
    const game::Const& constants = role.tables().constants();
    pet.set_next_reward_time(
        role.now() + engine::random(constants.BAR_REWARD_TIME_MIN, constants.BAR_REWARD_TIME_MAX));
}

/// The higher a pet's aptitude, the better what it finds.
int64_t lotteryOf(const game::Tables& tables, int64_t pet) {
    // An aptitude of 14 leads to the first lottery, 15 to 17 to the second, and 18 or more to the
    // third.
    constexpr int FINE = 15, RARE = 18;
    const game::Const& constants = tables.constants();
    const int aptitude = rowOf<game::CharacterRow>(tables, pet).Qualifications;
    if (aptitude >= RARE) return constants.BAR_QUALITY_3_LOTTERY_ID;
    return aptitude >= FINE ? constants.BAR_QUALITY_2_LOTTERY_ID
                            : constants.BAR_QUALITY_1_LOTTERY_ID;
}

pb::BarGetResp garden(const Role& role) {
    pb::BarGetResp resp;
    *resp.mutable_bar_info() = role.data().bar_info();
    return resp;
}

pb::BarAddPetResp addPets(Role& role, const pb::BarAddPetReq& req) {
    require(req.pet_ids_size() > 0, "Say who is to go there.");
    pb::BarAddPetResp resp;
    for (const int64_t id : req.pet_ids()) {
        require(findPet(role, id), "You have no such companion.");
        // Each pet is added before the next id is checked, so one that is named twice is refused
        // the second time. The limit below counts those just added in the same way.
        require(findResident(role, id) == residents(role).end(), "That one is there already.");
        require(residents(role).size() < role.tables().constants().BAR_MAX_PET_COUNT,
                "The garden is full.");
        Resident& pet = *residents(role).Add();
        pet.set_pet_id(id);
        lookForGift(role, pet);
        *resp.add_add_bar_pets() = pet;
    }
    return resp;
}

pb::BarRemovePetResp removePets(Role& role, const pb::BarRemovePetReq& req) {
    for (const int64_t id : req.pet_ids()) {
        const auto pet = findResident(role, id);
        require(pet != residents(role).end(), "That one isn't in the garden.");
        // The waiting time goes with the entry: a gift not yet taken is lost, and a pet that comes
        // back waits anew.
        residents(role).erase(pet);
    }
    return {};
}

pb::BarGetRewardResp takeGifts(Role& role, const pb::BarGetRewardReq& req) {
    std::vector<int64_t> lotteries;
    for (Resident& pet : residents(role)) {
        // Without a pet id all residents are asked. One whose time is exactly now is ready.
        if (pet.next_reward_time() > role.now() || (req.pet_id() && req.pet_id() != pet.pet_id()))
            continue;
        // One gift for each pet, however long it has been ready, because the next wait is counted
        // from now.
        lotteries.push_back(lotteryOf(role.tables(), pet.pet_id()));
        lookForGift(role, pet);
    }
    // Also reached when the pet asked for isn't in the garden.
    require(!lotteries.empty(), "Nothing to collect yet.");
    pb::BarGetRewardResp resp;
    Trade(role, resp).give(game::drawLotteries(role.tables(), lotteries, rollDice));
    *resp.mutable_bar_pets() = residents(role);
    return resp;
}

const Answers gardenAnswers{{"get.garden.info", garden},
                            {"add.garden.pet", addPets},
                            {"remove.garden.pet", removePets},
                            {"get.garden.reward", takeGifts}};
// An empty garden is sent too, or the client would keep that of the role played before.
const Hooks gardenHooks{
    OnLogin{[](Role& role, pb::LoginResp&) { role.data().mutable_bar_info(); }}};

}  // namespace

}  // namespace server
