/*
 * Advertises the reward of one VIP level and leads the player to it. The milestone decides the
 * content, which is filled in once: with stars, there are gifts and one fixed pet, and without
 * them the pets that a chest offers. updateState() runs on entering, on money and VIP events and
 * after a login. It switches between the way to the store and the way to the level's page, and
 * closes the pop-up once the reward is claimed.
 */
#include "app/module/activity/promotions/MilestonePop.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/goods/Item.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/promotions/Showcase.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/store/vip/Options.h"
#include "engine/text/Label.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr int64_t FIRST_PET = 10050007, CHOICE_OF_PETS = 167100001;

// Levels 5 and 7 have lists of their own, and any other level gets the one for 9.
const std::vector<ShowcaseGift>& giftsOf(int level) {
    const Const& constants = ixo.data->constants();
    if (level == 5) return constants.Activity_Guide_VIP5;
    return level == 7 ? constants.Activity_Guide_VIP7 : constants.Activity_Guide_VIP9;
}

/// Whose fragments the chest holds.
std::vector<int64_t> petsIn(int64_t chest) {
    std::vector<int64_t> pets;
    // A content counts if its item row names a character in C_ID, and others are passed over. The
    // chest's order becomes the order on the stands.
    for (const ItemCount& content : ixo.data->get<ItemRow>(chest).FUNCTION.contents)
        if (const auto* item = ixo.data->find<ItemRow>(content.id); item && item->C_ID)
            pets.push_back(item->C_ID);
    return pets;
}

}  // namespace

void MilestonePop::viewDidLoad() {
    view().click("payButton", [] { ixo.game->openUI(vip::VIP_PAY); });
    view().click("vipButton", [this] { ixo.game->openUI(vip::VIP_INFO, {milestone_.level}); });
    view().get<Label>("title").setText(ixo.text("promotion.milestone", milestone_.level));
    // A layout without this node simply shows no stars.
    if (Node* stars = view().find("starNode"))
        stars->add(make<common::StarUI>(common::StarOptions{
            .star = milestone_.stars, .margin = 32, .horizontal = true, .backing = false}));
}

void MilestonePop::init() {
    if (milestone_.stars) showGifts();
    showPets(milestone_.stars ? std::vector{FIRST_PET} : petsIn(CHOICE_OF_PETS));
}

void MilestonePop::onEnter() {
    // The server tells of the diamonds first, and then of the level that came with them.
    for (const Event<>& event : {UPDATE_MONEY, UPDATE_VIP, UPDATE_VIP_REWARD})
        ixo.evt->regist(this, event, [this] { updateState(); });
    // The events tell of later changes only, so the present state is read here. If the reward has
    // been claimed already, the pop-up closes at once.
    updateState();
}

void MilestonePop::showGifts() {
    const CharacterRow* leader = getCharacterRow(ixo.user->leader.id);
    // Without a leader the gifts are still shown, as those for the GENERAL job.
    const Job job = leader ? leader->Job_Type : Job::GENERAL;
    const std::vector<ShowcaseGift>& gifts = giftsOf(milestone_.level);
    // The layout sets the number of rounds, and the loop ends at the first slot that is missing.
    // With 4 slots and 3 gifts, "slot_4" is hidden; with 2 slots, the third gift isn't shown.
    for (size_t i = 0; Node* slot = view().find("slot_" + std::to_string(i + 1)); ++i) {
        slot->setVisible(i < gifts.size());
        if (!slot->visible()) continue;
        const ItemCount gift = shownItem(*ixo.data, {gifts[i].id, gifts[i].count}, job);
        common::itemIconIn(slot->get("gift"), {.data = iconOf(gift), .enableTipOnScreen = true});
        slot->get<Label>("caption").setText(ixo.text("promotion.at_vip", gifts[i].caption));
    }
}

void MilestonePop::showPets(const std::vector<int64_t>& pets) {
    for (size_t i = 0; Node* stand = view().find("pet_" + std::to_string(i + 1)); ++i) {
        // An id without a character row hides its stand, and later pets don't move up. If the
        // second of three is unknown, stands 1 and 3 are filled.
        const CharacterRow* pet = i < pets.size() ? getCharacterRow(pets[i]) : nullptr;
        stand->setVisible(pet);
        if (!pet) continue;
        showPet(stand->get("petNode"), {.id = pet->ID});
        stand->get<Label>("petName").setText(ixo.string(pet->NAME_ID));
        // The click keeps a pointer to the table's row, so the row has to outlive this pop-up.
        view().clicks().setClick(stand->get("petButton"), [pet] { openPetInfo(pet->ID); });
    }
}

void MilestonePop::updateState() {
    const RoleData& role = ixo.user->role;
    const bool reached = role.vip_level >= milestone_.level;
    // Whether the reward is claimed goes by the id in the opening arguments, not by the
    // milestone's level.
    const bool claimed = std::ranges::count(role.vip_reward_flags, arguments(ACTIVITY_FIRST_B).id);
    // For a milestone at level 7, a player at 6 sees the pay button, and one at 7 the button to
    // the level's page until the reward is claimed.
    view().get("payButton").setVisible(!reached);
    view().get("vipButton").setVisible(reached && !claimed);
    if (reached && claimed) close();
}

}  // namespace game::activity
