/*
 * Moves goods into and out of one role and writes down the moves for the client. A plain amount
 * goes through `add`, which changes a currency or the bag, and then `note`, which merges it into
 * the cost and gain lists. Equipment, cards and pets are single objects with entries of their own.
 * Gifts may lead to further gifts, as chests, repeated pets and new levels do, and all of them
 * come back through `give`. Finished moves are reported as deeds, and refusals are thrown, leaving
 * it to the rollback to restore what was changed before.
 */
#include "server/game/Trade.h"

#include <algorithm>
#include <utility>

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/store/VIP.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Allowances.h"
#include "server/game/roles/Stamina.h"

namespace server {

namespace {

using Entries = google::protobuf::RepeatedPtrField<pb::ResourceSync::Entry>;

constexpr const char* TOO_LITTLE = "You don't have enough for this.";

// Recovers first, because `has` counts the recovered stamina and the amount must be added to that
// same value.
void addStamina(Role& role, int64_t more) {
    recoverStamina(role);
    pb::PhyPower& stamina = *role.data().mutable_php();
    stamina.set_val(stamina.val() + more);
}

// Expands to two lambdas with a comma between them, the `has` and the `add` of a Currency. Nothing
// stops the value from falling below zero; `take` checks that beforehand.
#define KEPT_IN(part, field)                                                              \
    [](const Role& role) { return int64_t(role.data().part().field()); },                 \
        [](Role& role, int64_t more) {                                                    \
            role.data().mutable_##part()->set_##field(role.data().part().field() + more); \
        }
const Hooks currencies{
    Currency{game::ITEM_COIN_ID, KEPT_IN(wealth, z)},
    Currency{game::ITEM_DIAMOND_ID, KEPT_IN(wealth, diamond)},
    Currency{game::ITEM_PHYPOWER_ID, [](const Role& role) { return recovered(role).val(); },
             addStamina},
    Currency{game::ITEM_TALENT_ID, KEPT_IN(other_data, talent_val)},
    Currency{game::PET_EXP_ID, KEPT_IN(other_data, pet_exp_pool)},
    Currency{game::ITEM_VIP_SCORE_ID, KEPT_IN(vip_info, vip_score)},
    Currency{game::ITEM_PVPSCORE_ID, KEPT_IN(pvp, score)},
    Currency{game::ITEM_PVPBADGE_ID, KEPT_IN(pvp, badge)},
    Currency{game::ITEM_CONTRIBUTION_ID, KEPT_IN(group_data, contribution)},
};
#undef KEPT_IN

// The first match wins, and registration order across source files isn't fixed, so no two features
// may claim the same id.
const Currency* findCurrency(int64_t id) {
    for (const Currency* currency : Hooks::all<Currency>())
        if (currency->id == id) return currency;
    return nullptr;
}

bool isLeaderExp(int64_t id) { return id == game::ROLE_EXP_ID || id == game::ITEM_EXP_ID; }

/// The party's experience is only shown after a fight: pets grow from their pool.
bool isPartyExp(int64_t id) { return id > game::ROLE_EXP_ID && id < game::ROLE_EXP_ID + 10; }

bool isPiece(const game::Tables& tables, int64_t id) {
    const game::ItemConfig config = game::getItemConfig(tables, id);
    return config.equip || config.card;
}

// The caller must have checked that enough is there before passing a negative amount.
void addToBag(pb::RoleData& role, int64_t id, int64_t more) {
    auto& items = *role.mutable_item_list();
    auto item = std::ranges::find(items, id, &pb::Item::id);
    if (item == items.end()) {
        items.Add()->set_id(id);
        // Adding may move the list's storage, so the old iterator can't be used any more.
        item = items.end() - 1;
    }
    item->set_num(item->num() + more);
    // An entry never stays at zero: taking 5 from 5 removes it.
    if (item->num() == 0) items.erase(item);
}

// Finds a piece by its own guid, not by its kind, and refuses when the role doesn't have it.
template <class Piece>
Piece takeOut(google::protobuf::RepeatedPtrField<Piece>& bag, int64_t guid) {
    const auto found = std::ranges::find(bag, guid, &Piece::guid);
    require(found != bag.end(), "You don't have that.");
    Piece piece = std::move(*found);
    bag.erase(found);
    return piece;
}

/// Removes the entry of an id from a list, and gives its amount.
int64_t withdraw(Entries& entries, int64_t id) {
    // An entry for equipment, a card or a pet has no item and reads as id 0, so a real id passes
    // over it.
    const auto entry =
        std::ranges::find(entries, id, [](const auto& each) { return each.item().item().id(); });
    if (entry == entries.end()) return 0;
    const int64_t count = entry->item().item().num();
    entries.erase(entry);
    return count;
}

void enter(Entries& entries, int64_t id, int64_t count, int64_t total) {
    // An amount that was netted away completely leaves no entry.
    if (count == 0) return;
    pb::ResourceSync::Amount& amount = *entries.Add()->mutable_item();
    amount.mutable_item()->set_id(id);
    amount.mutable_item()->set_num(count);
    amount.set_cur_value(total);
}

void tellLevelUp(const Role& role, int before) {
    const pb::RoleData& data = role.data();
    pb::LeaderLevelUpNotify notify;
    *notify.mutable_reincarnat_lev() = data.leader().reincarnat_lev();
    // `before` is a total level, while the client is shown levels counted from the last rebirth.
    notify.set_before_level(game::levelSinceRebirth(before));
    notify.set_level(game::levelSinceRebirth(role.level()));
    notify.set_exp(data.leader().exp());
    notify.set_php(data.php().val());
    if (data.has_chat_data()) {
        notify.set_perday_chat_times(data.chat_data().perday_chat_times());
        notify.set_perday_max_chat_times(data.chat_data().perday_max_chat_times());
    }
    role.tell("leader.lvlup.notify", notify);
}

void tellVipLevelUp(const Role& role, int64_t before) {
    const pb::RoleData& data = role.data();
    pb::VIPLevelUpNotify notify;
    // Sends how many levels were gained; the new level itself is in `vip_info`.
    notify.set_levels(data.vip_info().vip_level() - before);
    notify.mutable_rsync()->set_php_max_times(data.php().max_buy_times());
    notify.mutable_rsync()->set_orun_max_times(data.orun_touch().max_times());
    notify.mutable_rsync()->set_relic_max_times(data.pve().relic_list().reset_limit());
    *notify.mutable_vip_info() = data.vip_info();
    role.tell("vip.levelup.notify", notify);
}

}  // namespace

// Excluded are ids that are kept elsewhere, or that `give` turns into something else at once.
bool staysInBag(int64_t item) {
    return !findCurrency(item) && !isLeaderExp(item) && !isPartyExp(item) &&
           !game::isJobChest(item) && item != game::ITEM_COIN_ID_PERCENT;
}

// Gives the new total for `note`. An id that is neither a currency nor kept in the bag changes
// nothing.
int64_t Trade::add(int64_t id, int64_t more) {
    if (const Currency* currency = findCurrency(id))
        currency->add(role_, more);
    else if (staysInBag(id))
        addToBag(role_.data(), id, more);
    return has(id);
}

/// The client shows only the last entry of an id, so each list gets one. It applies all costs
/// first, setting the total, and then adds the gains; so a cost's total is that before the gain,
/// and what was taken out of this very gain is left out of both.
void Trade::note(int64_t id, int64_t more, int64_t total) {
    // Earlier entries are withdrawn and their counts added, so one merged entry can be written
    // back. A negative `more` counts only as taken, a positive one only as given.
    const int64_t taken = withdraw(*sync_.mutable_cost_list(), id) + std::max<int64_t>(-more, 0);
    const int64_t given = withdraw(*sync_.mutable_get_list(), id) + std::max<int64_t>(more, 0);
    // If less is left than was given, the difference came out of the gain. Say the role had 2, was
    // given 5 and paid 4, leaving 3: 5 - 3 = 2 are netted. The cost is then 2 with a total of 0,
    // and the gain 3 with a total of 3.
    const int64_t netted = std::clamp<int64_t>(given - total, 0, std::min(taken, given));
    enter(*sync_.mutable_cost_list(), id, taken - netted, total - given + netted);
    enter(*sync_.mutable_get_list(), id, given - netted, total);
}

// Places run from 1 to 9, matching `isPartyExp`; place 0 would be the leader's own id.
void Trade::notePartyExp(int place, int64_t gain, int64_t now) {
    enter(*sync_.mutable_get_list(), game::ROLE_EXP_ID + place, gain, now);
}

// ---- Taking

std::vector<int64_t> Trade::sparePieces(int64_t id) const {
    const pb::RoleData& data = std::as_const(role_).data();
    std::vector<int64_t> guids;
    // Only untouched equipment is spare: no level, star or blessing, and zeros in all card slots.
    // A price can thus never swallow a piece that the player has improved.
    for (const pb::Equip& equip : data.equip_list()) {
        const pb::Equip::Data& grown = equip.data();
        if (equip.id() == id && !grown.level() && !grown.star() && !grown.bless_level() &&
            std::ranges::all_of(grown.card_uids(), std::logical_not()))
            guids.push_back(equip.guid());
    }
    for (const pb::Card& card : data.card_list())
        if (card.id() == id && !card.level() && !card.used()) guids.push_back(card.guid());
    return guids;
}

int64_t Trade::has(int64_t id) const {
    const Role& role = role_;
    // Pieces in use or improved don't count, so `has` agrees with what `take` can remove.
    if (isPiece(role.tables(), id)) return int64_t(sparePieces(id).size());
    if (const Currency* currency = findCurrency(id)) return currency->has(role);
    const auto& items = role.data().item_list();
    const auto item = std::ranges::find(items, id, &pb::Item::id);
    return item == items.end() ? 0 : item->num();
}

void Trade::take(int64_t id, int64_t count) {
    // A negative count has to be refused, or taking it would add to the role.
    require(count >= 0 && has(id) >= count, TOO_LITTLE);
    if (count == 0) return;
    if (!isPiece(role_.tables(), id)) {
        // `add` runs first, as an argument, so the total noted is the one after the payment.
        note(id, -count, add(id, -count));
        return report(role_, {Deed::SPENT, id, count});
    }
    std::vector<int64_t> guids = sparePieces(id);
    // This only ever shortens the list, because `has` counted the same spare pieces above.
    guids.resize(size_t(count));
    // The guids were gathered beforehand, since each step erases from the list they came from.
    for (const int64_t guid : guids) {
        if (role_.tables().find<game::EquipRow>(id))
            takeEquip(guid);
        else
            takeCard(guid);
    }
}

// Each part is checked against what the earlier ones left: with 5 of an item, a price of 3 and 3
// more is refused at the second.
void Trade::take(const std::vector<game::ItemCount>& price) {
    for (const game::ItemCount& part : price) take(part.id, part.count);
}

// Takes exactly this piece, however improved it is; being spare is checked only in `take`. Cards
// set in it stay with the role and become free again.
pb::Equip Trade::takeEquip(int64_t guid) {
    pb::Equip equip = takeOut(*role_.data().mutable_equip_list(), guid);
    for (pb::Card& card : *role_.data().mutable_card_list())
        if (std::ranges::count(equip.data().card_uids(), card.guid())) card.set_used(0);
    *sync_.add_cost_list()->mutable_equip() = equip;
    report(role_, {Deed::SPENT, equip.id()});
    return equip;
}

pb::Card Trade::takeCard(int64_t guid) {
    pb::Card card = takeOut(*role_.data().mutable_card_list(), guid);
    // The card is already out of the list here; the refusal relies on the rollback to put it back.
    require(!card.used(), "That card is in use.");
    *sync_.add_cost_list()->mutable_card() = card;
    report(role_, {Deed::SPENT, card.id()});
    return card;
}

// ---- Giving

void Trade::give(int64_t id, int64_t count) {
    constexpr int64_t MOST_PIECES = 10'000;
    const game::Tables& tables = role_.tables();
    require(count >= 0, "That many can't be.");
    // Nothing is noted or reported for an empty gift.
    if (count == 0 || id == 0) return;
    if (isLeaderExp(id)) return giveExp(count);
    // Pays coins per level: a count of 100 at level 30 gives 3000. This is the level stored with
    // the leader, not the total of `Role::level()`.
    if (id == game::ITEM_COIN_ID_PERCENT)
        return give(game::ITEM_COIN_ID, count * role_.data().leader().level());

    const game::ItemConfig config = game::getItemConfig(tables, id);
    const auto* character = tables.find<game::CharacterRow>(id);
    const auto* chest = tables.find<game::Job_baoxiangRow>(id);
    if (!config.equip && !config.card && !character && !chest) {
        note(id, count, add(id, count));
        // The score must be in place by now, as `raiseVip` compares it with the table.
        if (id == game::ITEM_VIP_SCORE_ID) raiseVip();
        return report(role_, {Deed::GAINED, id, count});
    }
    // The limit holds for things handled one by one, since each runs through the loop below; plain
    // amounts have returned already.
    require(count <= MOST_PIECES, "That many can't be.");
    for (; count > 0; --count) {
        // A chest never reaches the bag: it is opened on the spot, with content chosen by the
        // leader's job.
        if (chest) {
            const auto& leader = rowOf<game::CharacterRow>(tables, role_.data().leader().id());
            give(game::chestContent(*chest, leader.Job_Type));
        } else if (character) {
            // Of two equal pets in one gift, the first joins and the second becomes fragments.
            givePet(*character);
        } else if (config.equip) {
            give(withId<pb::Equip>(id));
        } else {
            give(withId<pb::Card>(id));
        }
    }
}

void Trade::give(const std::vector<game::ItemCount>& reward) {
    for (const game::ItemCount& part : reward) give(part.id, part.count);
}

void Trade::give(pb::Equip equip) {
    // A guid of zero marks a new piece. One that already has a guid, such as a piece from
    // `takeEquip`, keeps it.
    if (!equip.guid()) equip.set_guid(role_.world.nextGuid());
    *sync_.add_get_list()->mutable_equip() = *role_.data().add_equip_list() = equip;
    report(role_, {Deed::GAINED, equip.id()});
}

void Trade::give(pb::Card card) {
    if (!card.guid()) card.set_guid(role_.world.nextGuid());
    *sync_.add_get_list()->mutable_card() = *role_.data().add_card_list() = card;
    report(role_, {Deed::GAINED, card.id()});
}

void Trade::give(const pb::ResourceSync::Entry& gift) {
    if (gift.has_item()) give(gift.item().item().id(), gift.item().item().num());
    if (gift.has_equip()) give(gift.equip());
    if (gift.has_card()) give(gift.card());
    // Only the pet's id is used; its other values are ignored and a new pet is made from the
    // table.
    if (gift.has_pet()) give(gift.pet().id());
}

void Trade::givePet(const game::CharacterRow& character) {
    require(character.AI_Type == game::AiType::FIGHTER, "That is no companion.");
    // A role has each pet once, so a repeated one is paid out in fragments.
    if (findPet(role_, character.ID))
        return give(game::petFragment(character.ID), character.REWARD_PIECE);
    // Refers to the pet in the role's list, so the entry copied below shows it as `updatePower`
    // leaves it.
    const pb::Pet& pet = *role_.data().add_pet_list() = newPet(character);
    updatePower(role_);
    *sync_.add_get_list()->mutable_pet() = pet;
    report(role_, {Deed::PET_JOINED, character.ID});
}

void Trade::giveExp(int64_t exp) {
    const game::Tables& tables = role_.tables();
    pb::Leader& leader = *role_.data().mutable_leader();
    const int before = role_.level();
    const auto [after, taken] = game::takePlayerExp(tables, {before, leader.exp()}, exp);
    leader.set_exp(after.exp);
    // After a level up the total may be smaller than the gain, say 20 after 500. Nothing is netted
    // even so, as no experience was taken.
    note(game::ROLE_EXP_ID, taken, leader.exp());
    if (after.level == before) return;

    int64_t stamina = 0;
    // Each level that is left pays its stamina: going from 10 to 12 adds the rows of 10 and 11.
    for (int level = before; level < after.level; ++level)
        stamina += game::getTpData(tables, level).Re_Stamina;
    // Comes before `setTotalLevel`, so stamina is recovered while the leader still has the old
    // level.
    give(game::ITEM_PHYPOWER_ID, stamina);
    setTotalLevel(leader, after.level);
    updateAllowances(role_);
    // The push is built when `atEnd` runs it, and so shows the final values. It captures the role
    // and not the trade, which may be gone by then.
    role_.world.atEnd("level of " + role_.username(),
                      [&role = role_, before] { tellLevelUp(role, before); });
    updatePower(role_);
    report(role_, {Deed::LEADER_LEVEL, leader.id(), after.level - before, after.level});
}

void Trade::raiseVip() {
    pb::VipInfo& vip = *role_.data().mutable_vip_info();
    const int64_t before = vip.vip_level();
    // Climbs one level at a time and uses up no score. With thresholds of 10, 100 and 500, a score
    // of 120 leads from level 0 to 2. A missing row or an empty RECHARGE ends the climb.
    while (const auto* next = role_.tables().find<game::VIPRow>(vip.vip_level() + 1)) {
        if (next->RECHARGE.empty() || next->RECHARGE.front() > vip.vip_score()) break;
        vip.set_vip_level(next->VIPLV);
    }
    if (vip.vip_level() == before) return;

    updateAllowances(role_);
    role_.world.atEnd("VIP level of " + role_.username(),
                      [&role = role_, before] { tellVipLevelUp(role, before); });
}

}  // namespace server
