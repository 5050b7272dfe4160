#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "server/game/Role.h"

namespace game {
struct CharacterRow;
}

namespace server {

/// What one answer takes from a role and gives to it. Changes the role, writes the `rsync` from
/// which the client learns of it, and reports the deeds:
///
///     Trade trade(role, resp);
///     trade.take(game::ITEM_COIN_ID, price);
///     trade.give(row.REWARD);
class Trade {
public:
    Trade(Role& role, pb::ResourceSync& sync) : role_(role), sync_(sync) {}
    /// Into the `rsync` of a reply or push.
    template <class Message>
    Trade(Role& role, Message& message) : Trade(role, *message.mutable_rsync()) {}
    /// Where no client is to be told.
    explicit Trade(Role& role) : Trade(role, untold_) {}

    /// How much the role has of a currency or an item; of equipment and cards, how many `take`
    /// could take.
    int64_t has(int64_t id) const;

    /// Refuses when the role has less. Of equipment and cards it takes only such as lie unused in
    /// the bag and were never improved.
    void take(int64_t id, int64_t count);
    void take(const std::vector<game::ItemCount>& price);
    /// One from the bag; refuses when it isn't there. The cards in equipment come free.
    pb::Equip takeEquip(int64_t guid);
    pb::Card takeCard(int64_t guid);

    /// Anything that has an id. Experience raises the leader's level and VIP points the VIP level,
    /// each with its push; a job's chest is opened; a pet that the role has comes as fragments.
    void give(int64_t id, int64_t count = 1);
    void give(const std::vector<game::ItemCount>& reward);
    /// With the levels that it has; a new guid, unless it has one.
    void give(pb::Equip equip);
    void give(pb::Card card);
    /// A part of a mail's reward.
    void give(const pb::ResourceSync::Entry& gift);
    /// Tells the client what the pet in a place of the formation, from 1, has learned.
    void notePartyExp(int place, int64_t gain, int64_t now);

private:
    void givePet(const game::CharacterRow& character);
    void giveExp(int64_t exp);
    void raiseVip();
    /// The guids of what `take` could take of some equipment or card.
    std::vector<int64_t> sparePieces(int64_t id) const;
    /// Adds to what the role has of a currency or item, and gives the new total.
    int64_t add(int64_t id, int64_t more);
    void note(int64_t id, int64_t more, int64_t total);

    pb::ResourceSync untold_;
    Role& role_;
    pb::ResourceSync& sync_;
};

/// A bare item, piece of equipment or card.
template <class Thing>
Thing withId(int64_t id) {
    Thing thing;
    thing.set_id(id);
    return thing;
}

/// Whether an item is kept in the bag's list when it is given, unlike currencies with places of
/// their own, experience and chests that open at once.
bool staysInBag(int64_t item);

}  // namespace server
