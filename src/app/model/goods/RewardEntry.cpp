/*
 * Builds lists of rewards for display and puts them in order. itemToList opens job chests for the
 * leader's job, makes an entry of each result and by default passes the list to sortItems. That
 * gives each entry a key from the tables and sorts by the keys in descending order.
 */
#include "app/model/goods/RewardEntry.h"

#include <algorithm>
#include <tuple>

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"

namespace game {

namespace {

// The values are ranks: a greater one comes earlier among things of equal quality, so the order of
// the names matters.
enum Order { PLAIN, CARD_DEBRIS, CARD, EQUIP_DEBRIS, EQUIP, PET_DEBRIS, PET };

Order orderOf(ItemKind kind) {
    switch (kind) {
        case ItemKind::PET_FRAGMENT:
            return PET_DEBRIS;
        case ItemKind::EQUIP_FRAGMENT:
            return EQUIP_DEBRIS;
        case ItemKind::CARD_FRAGMENT:
            return CARD_DEBRIS;
        default:
            return PLAIN;
    }
}

/// Quality, kind and seat, and the id to tell equal ones apart.
using SortKey = std::tuple<int, int, int, int64_t>;

SortKey sortKey(const RewardEntry& entry) {
    // A pet's star stands where other things have their quality: a pet of 4 stars comes before a
    // piece of quality 4, but after one of quality 5.
    if (entry.type == ShowItemType::PET) return {entry.star, PET, 0, entry.id};
    const ItemConfig config = getItemConfig(*ixo.data, entry.id);
    if (config.equip) return {config.equip->Quality, EQUIP, int(config.equip->Seat), entry.id};
    if (config.card) return {config.card->Grade, CARD, 0, entry.id};
    if (config.item) return {config.item->GRADE, orderOf(config.item->KIND), 0, entry.id};
    // An id that no table knows gets the lowest quality and rank.
    return {0, PLAIN, 0, entry.id};
}

}  // namespace

void sortItems(std::vector<RewardEntry>& rewards) {
    // The keys are made once for each entry, so the sort needn't look into the tables at each
    // comparison.
    std::vector<std::pair<SortKey, RewardEntry>> keyed;
    for (const RewardEntry& reward : rewards) keyed.emplace_back(sortKey(reward), reward);
    // Keys alone are compared; entries with equal keys keep the order in which they came.
    std::stable_sort(keyed.begin(), keyed.end(),
                     [](const auto& a, const auto& b) { return a.first > b.first; });
    std::transform(keyed.begin(), keyed.end(), rewards.begin(),
                   [](const auto& entry) { return entry.second; });
}

std::vector<RewardEntry> itemToList(const std::vector<ItemCount>& rewards, bool sorted) {
    const CharacterRow* leader = ixo.data->find<CharacterRow>(ixo.user->leader.id);
    // Without a row for the leader, chests are opened as for the GENERAL job.
    const Job job = leader ? leader->Job_Type : Job::GENERAL;
    std::vector<RewardEntry> list;
    for (const ItemCount& reward : openJobChests(*ixo.data, rewards, job))
        list.push_back({.id = reward.id, .num = reward.count});
    if (sorted) sortItems(list);
    return list;
}

}  // namespace game
