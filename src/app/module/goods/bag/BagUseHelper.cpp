/*
 * Decides what using a bag entry means and opens the matching screen or dialog; only the dialog
 * for an amount leads to a request from here. use asks in a fixed order: card, item row, weapon
 * chest, function and at last kind, and the first answer ends it. Consumables without a function
 * find their screen by id in ROADS.
 */
#include "app/module/goods/bag/BagUseHelper.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/activity/Options.h"
#include "app/module/goods/bag/BagEntries.h"
#include "app/module/goods/bag/BagRequests.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/marriage/Options.h"

namespace game::bag {

namespace {

// A pet of 0 means that the caller has no certain one in mind.
void toPets(Growth growth, int64_t pet = 0) {
    ixo.game->openUI(pet::PET_FOSTER, {.rid = pet, .tab = growth});
}
void toLeader(Growth growth) {
    ixo.game->openUI(character::FOSTER,
                     {.tab = growth, .close_tp = character::FosterOptions::NOWHERE});
}
// It is the leader's equipment that opens, whoever might wear the thing; an empty tab names none.
void toEquipment(const char* tab) {
    ixo.game->openUI(equip::EQUIP, {.selectChar = ixo.user->leader.id, .selectTab = tab});
}
void toSmelter(const char* tab, int64_t equip = 0) {
    ixo.game->openUI(smelt::SMELT, {.target = {tab, equip}});
}

/// Where consumables are spent; all others raise a pet's level.
const struct Road {
    std::vector<Range> items;
    // A plain function pointer, so the lambdas in the table can't capture anything.
    void (*go)();
} ROADS[] = {
    {{{164010009, 164010021}, {164010076, 164010111}}, [] { toPets(Growth::QUALITY); }},
    {{{163010007, 163010008}}, [] { toEquipment(""); }},
    {{{163010025, 163010028}}, [] { toSmelter("reborn"); }},
    {{{162010029}, {163010030}, {164010031, 164010033}}, [] { toSmelter("forge"); }},
    {{{164010069}, {165010070}, {167100017, 167100018}, {167100064, 167100065}},
     [] { ixo.game->openUI(activity::ACTIVITY_FRAME); }},
    {{{162010064}, {163010065}, {164010066}, {165010067}, {166010068}},
     [] { toEquipment("strengthen"); }},
    {{{163010072}, {164010073}, {165010074}, {166010075}}, [] { toEquipment("strengthen"); }},
    {{{164010046}, {164010052}}, [] { toEquipment("destiny"); }},
    {{{ITEM_CHIP_ALL}}, [] { toPets(Growth::STAR); }},
    {{{ITEM_INHERIT_ID}}, [] { ixo.game->openUI(heirlooms::INHERIT); }},
    {{{164010047}}, [] { toLeader(Growth::REBIRTH); }},
    {{{167100052, 167100054}, {167100063}}, [] { ixo.game->openUI(marriage::MARRIAGE_RING_BUY); }},
    {{{164010034, 164010045}, {164010048, 164010051}, {164010053, 164010056}}, [] {}},
};

void spendConsumable(int64_t item) {
    // The first road that holds the id wins, so order matters if ranges ever overlap. The last
    // road does nothing on purpose of its empty function: 164010050 lies between 164010048 and
    // 164010051, stops there and doesn't reach the pets' level page below.
    for (const Road& road : ROADS)
        if (std::ranges::any_of(road.items, [item](Range ids) { return ids.holds(item); }))
            return road.go();
    toPets(Growth::LEVEL);
}

void spendPetFragment(const ItemRow& fragment) {
    // The leader's fragment is tested first, as it leads to the leader's own page and needs no
    // search among the pets.
    if (fragment.ID == ITEM_CHIP_LEADER) return toLeader(Growth::STAR);
    // C_ID is looked up as a pet's id. If the player has that pet, its star page opens; otherwise
    // the general pet screen does.
    if (ixo.user->pets.getPet(fragment.C_ID)) return toPets(Growth::STAR, fragment.C_ID);
    ixo.game->openUI(pet::PET);
}

void useFunction(const ItemRow& item, const BagEntry& entry) {
    const auto* box = ixo.data->find<Show_BoxRow>(item.ID);
    if (item.FUNCTION.code == ItemFunction::PICK_ONE)
        ixo.game->openUI(ITEM_SELECTOR, {.itemData = entry, .use = true});
    else if (item.FUNCTION.code == ItemFunction::LEVEL_BOX && box && !box->Open_List.empty())
        ixo.game->openUI(BAG_USE_SELECTOR, {entry});
    else
        ixo.game->openUI(BAG_SALE_ADJUST, {.itemData = entry,
                                           .cb =
                                               [](const BagEntry& part) {
                                                   // The part carries the amount set in the dialog,
                                                   // which may be less than the whole entry.
                                                   useItem({part.id, part.num});
                                               },
                                           .type = SaleAdjustOptions::USE});
}

bool leaderHasJob() {
    const auto* leader = ixo.data->find<CharacterRow>(ixo.user->leader.id);
    // A leader without a row counts as having no job.
    return leader && leader->Job_Type != Job::GENERAL;
}

}  // namespace

void use(const BagEntry& entry) {
    const ItemConfig config = configOf(entry);
    if (config.card) return toEquipment("card");
    // Things with neither a card row nor an item row end here without effect; for equipment the
    // bag hides the use button anyway.
    if (!config.item) return;
    const ItemRow& item = *config.item;
    // This must come before the function is looked at, or a chest that has one would open without
    // a job.
    if (isWeaponChest(item.ID) && !leaderHasJob())
        return ixo.game->showTip(ixo.text("bag.choose_calling_first"));
    // A function outranks the kind, so the switch sees only items without one.
    if (item.FUNCTION.code != ItemFunction::NONE) return useFunction(item, entry);

    switch (item.KIND) {
        case ItemKind::CONSUMABLE:
            return spendConsumable(item.ID);
        case ItemKind::PET_FRAGMENT:
            return spendPetFragment(item);
        case ItemKind::EQUIP_FRAGMENT:
            // C_ID goes along as the piece of equipment that the forge tab is opened for.
            return toSmelter("forge", item.C_ID);
        case ItemKind::PET_CALL:
            ixo.game->openUI(pet::PET);
            return;
        case ItemKind::CARD_FRAGMENT:
            // The whole entry is passed on, so the merge screen knows the count as well as the id.
            ixo.game->openUI(BAG_FRAG_MERGE, {entry});
            return;
        default:
            return;
    }
}

}  // namespace game::bag
