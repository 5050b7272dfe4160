#pragma once

#include <vector>

#include "app/config/Character.h"
#include "app/config/Tables.h"
#include "app/config/Values.h"

namespace pb {
class ResourceSync;
class RoleData;
}  // namespace pb

namespace server {

/// What one answer takes from a role and gives to it. Changes the role, and writes the `rsync` from
/// which the client learns of it:
///
///     Trade trade(session.server.tables, role.data, *resp.mutable_rsync());
///     trade.take(game::ITEM_COIN_ID, price);
///     trade.give(FISH, 3);
class Trade {
public:
    Trade(const game::Tables& tables, pb::RoleData& role, pb::ResourceSync& sync)
        : tables_(tables), role_(role), sync_(sync) {}

    /// How much the role has of a thing, a currency or a counter.
    int64_t has(int64_t id) const;
    /// Throws Refused when the role has less.
    void take(int64_t id, int64_t count);
    void take(const std::vector<game::ItemCount>& price);
    /// Anything that has an id. A pet that the role has already comes as its fragments.
    void give(int64_t id, int64_t count = 1);
    void give(const std::vector<game::ItemCount>& reward);

private:
    void givePet(const game::CharacterRow& character);
    /// Adds to what the role has of an id, and gives what it has then.
    int64_t change(int64_t id, int64_t more) const;

    const game::Tables& tables_;
    pb::RoleData& role_;
    pb::ResourceSync& sync_;
};

}  // namespace server
