/*
 * Applies the costs and gains of a server reply to the player's records and sums them up for the
 * screens. `syncGeneral` runs the cost entries through a `Sync`, then the gains, and both fill one
 * summary. An item's id decides its way: experience is tested first, then the table of counters,
 * and what is left goes to the bag. A counter is set to the total that the server reports, not
 * worked out from the amount; the amount goes into the summary. Sorting the list and posting
 * RED_POINTS_STALE come last.
 */
#include "app/model/ResourceSync.h"

#include "app/config/goods/ItemIds.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/parse/Take.h"
#include "proto/sync.pb.h"

namespace game {

namespace {

/// Something that has a number of its own in the player's records, not a place in the bag.
struct Counter {
    int64_t id;
    // Takes the new total, not the difference.
    void (*set)(int64_t now, const SyncOptions& options);
    // Null where the summary has no field for it; the counter is set all the same.
    int64_t ResourceChange::*amount = nullptr;
    // Without a value, a gain stays out of the list.
    std::optional<ShowItemType> shown;
    bool SyncOptions::*ignored = nullptr;  ///< the option that leaves it out of the list of gains
};

// Changes a copy, so that the limit, purchases and times stay as they are, and hands it to
// `upPhypower`, which posts the event with the delay from the options.
void setStamina(int64_t now, const SyncOptions& options) {
    RoleData& role = ixo.user->role;
    PhyPower power = role.phypower;
    take(power.val, now);
    role.upPhypower(power, options.phy_delay);
}

// Without an artifact store the total is dropped, though the summary still has the amount.
void setGuildPoints(int64_t now, const SyncOptions&) {
    if (auto& store = ixo.user->guild.artifact) store->artifact_val = now;
}

// Writes the field directly and posts no event, unlike the counters that go through
// `RoleData::up`.
template <int64_t RoleData::*Field>
void setRole(int64_t now, const SyncOptions&) {
    ixo.user->role.*Field = now;
}

// With the default options, a gain of 500 coins sets gets.zcoin to 500 and the player's coins to
// the reported total, but adds no line to the list, because `ignore_orun` is true. Stamina does
// get its line, as `ignore_phypower` is false.
const Counter COUNTERS[] = {
    {ITEM_COIN_ID, [](int64_t now, auto&) { ixo.user->role.up({.zcoin = now}); },
     &ResourceChange::zcoin, ShowItemType::ZCOIN, &SyncOptions::ignore_orun},
    {ITEM_DIAMOND_ID, [](int64_t now, auto&) { ixo.user->role.up({.diamond = now}); },
     &ResourceChange::diamond, ShowItemType::DIAMOND},
    {ITEM_PHYPOWER_ID, setStamina, &ResourceChange::phypower, ShowItemType::PHYPOWER,
     &SyncOptions::ignore_phypower},
    {PET_EXP_ID, setRole<&RoleData::pet_exp_pool>, &ResourceChange::petexp, ShowItemType::ITEM,
     &SyncOptions::ignore_petexp},
    {ITEM_TALENT_ID, setRole<&RoleData::talent_val>, nullptr, ShowItemType::ITEM},
    {ITEM_VIP_SCORE_ID, [](int64_t now, auto&) { ixo.user->role.up({.vip_score = now}); }, nullptr,
     ShowItemType::ITEM},
    {ITEM_PVPSCORE_ID, [](int64_t now, auto&) { ixo.user->pvp.updateLadderScore(now); }},
    {ITEM_PVPBADGE_ID, [](int64_t now, auto&) { ixo.user->pvp.updateLadderBadge(now); }, nullptr,
     ShowItemType::ITEM},
    {ITEM_CONTRIBUTION_ID, [](int64_t now, auto&) { ixo.user->role.group_data.contribution = now; },
     nullptr, ShowItemType::ITEM},
    {ITEM_GUILD_DKP, setGuildPoints, &ResourceChange::dkp},
};

const Counter* findCounter(int64_t id) {
    for (const Counter& counter : COUNTERS)
        if (counter.id == id) return &counter;
    return nullptr;
}

// True for ROLE_EXP_ID to ROLE_EXP_ID + 9, provided that the constant ends in 0; the last digit is
// then the slot in `summary.exp`.
bool isExperience(int64_t id) { return id - id % 10 == ROLE_EXP_ID; }

/// Applies one sync record, entry by entry.
class Sync {
public:
    // Keeps a reference, so the options must outlive this object.
    explicit Sync(const SyncOptions& options) : options_(options) {}

    // One entry may carry several kinds at once, hence separate tests and no else.
    void cost(const pb::ResourceSync::Entry& entry) {
        ResourceChange& costs = summary.costs;
        if (entry.has_item()) costItem(entry.item());
        if (const auto equip = parseEquip(entry.equip())) {
            costs.equips.push_back(*equip);
            ixo.user->equips.costEquip(equip->guid);
        }
        if (entry.has_card()) {
            costs.cards.push_back(parseCard(entry.card()));
            ixo.user->cards.costCard(entry.card().guid());
        }
        // Goes into the summary alone; the pet list isn't touched here.
        if (entry.has_pet()) costs.pets.push_back(parsePet(entry.pet()));
    }

    void gain(const pb::ResourceSync::Entry& entry) {
        if (entry.has_item()) gainItem(entry.item());
        if (const auto equip = parseEquip(entry.equip())) gainEquip(*equip);
        if (entry.has_card()) gainCard(parseCard(entry.card()));
        if (entry.has_pet()) gainPet(parsePet(entry.pet()));
    }

    ResourceSummary summary;

private:
    void costItem(const pb::ResourceSync::Amount& change) {
        const ItemData item = parseItem(change.item());
        const int64_t left = change.cur_value();
        const Counter* counter = findCounter(item.id);
        if (isExperience(item.id)) {
            summary.exp[item.id % 10] = -item.num;
        } else if (counter && item.id != ITEM_VIP_SCORE_ID) {  // nobody loses his VIP points
            if (counter->amount) summary.costs.*counter->amount = item.num;
            counter->set(left, options_);
        } else {
            summary.costs.items.push_back(item);
            ixo.user->items.costItem(item, left);
        }
    }

    void gainItem(const pb::ResourceSync::Amount& change) {
        ItemData item = parseItem(change.item());
        const int64_t now = change.cur_value();
        if (isExperience(item.id)) {
            gainExperience(item, now);
        } else if (const Counter* counter = findCounter(item.id)) {
            if (counter->amount) summary.gets.*counter->amount = item.num;
            counter->set(now, options_);
            if (counter->shown && !(counter->ignored && options_.*counter->ignored))
                summary.lists.push_back({item.id, item.num, *counter->shown});
        } else {
            take(item.flag, change.flag());
            summary.gets.items.push_back(item);
            summary.lists.push_back({item.id, item.num});
            ixo.user->items.addItem(item);
        }
    }

    // A gain of 120 at ROLE_EXP_ID fills exp[0] and `roleexp` and raises the leader; 80 at
    // ROLE_EXP_ID + 2 fills exp[2] and ends there. The list shows the leader's share under
    // ITEM_EXP_ID.
    void gainExperience(const ItemData& item, int64_t now) {
        summary.exp[item.id % 10] = item.num;
        if (item.id != ROLE_EXP_ID) return;
        summary.gets.roleexp = item.num;
        ixo.user->leader.up(now);
        if (!options_.ignore_roleexp) summary.lists.push_back({ITEM_EXP_ID, item.num});
    }

    void gainEquip(const EquipRecord& equip) {
        summary.gets.equips.push_back(equip);
        summary.lists.push_back({equip.id, 1, ShowItemType::EQUIP, equip.guid, equip.level});
        ixo.user->equips.addEquip(equip);
    }

    void gainCard(const CardRecord& card) {
        summary.gets.cards.push_back(card);
        summary.lists.push_back({card.id, 1, ShowItemType::CARD, card.guid, card.level});
        ixo.user->cards.addCard(card);
    }

    void gainPet(const CharacterRecord& pet) {
        summary.gets.pets.push_back(pet);
        // The 0 stands where equipment and cards have their guid.
        summary.lists.push_back({pet.id, 1, ShowItemType::PET, 0, pet.level, pet.star});
        ixo.user->pets.addPet(pet);
        ixo.evt->post(GROW_PET_ADD);
    }

    const SyncOptions& options_;
};

}  // namespace

ResourceSummary syncGeneral(const pb::ResourceSync& message, const SyncOptions& options) {
    Sync sync(options);
    for (const auto& entry : message.cost_list()) sync.cost(entry);
    for (const auto& entry : message.get_list()) sync.gain(entry);
    sortItems(sync.summary.lists);
    ixo.evt->post(RED_POINTS_STALE);
    // A member isn't moved out by a plain return, so without std::move the whole summary would be
    // copied.
    return std::move(sync.summary);
}

}  // namespace game
