/*
 * Builds equipment on the server's role and offers a fixture that enters the game wearing it. A
 * short description of a piece is turned into a full equip message, which goes either into the bag
 * or onto a hero's seat. Both happen in the role change during entry, so the client starts with
 * the result.
 */
#pragma once

#include "app/Play.h"
#include "app/config/Function.h"
#include "app/config/FunctionIds.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/equip/Options.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/app/module/common/ChangeRow.h"

namespace game::equip {

constexpr int64_t PLAIN_HAT = 171000001, BLUE_HAT = 171400004, PURPLE_HAT = 171200002,
                  PURPLE_CLOAK = 174300003, RED_SWORD = 175510005, DESTINY_SWORD = 175610001;
constexpr int64_t RED_CARD = 180010004, ORANGE_CARD = 180010011, GOLD_CARD = 180010001;
constexpr int64_t BLESS_THREAD = 164010052, BLESS_KNOT = 164010046, WHETSTONE = 163010007;
/// A warrior who has a destiny weapon.
constexpr int64_t BRISTLE = 10090002;

struct Piece {
    int64_t id = 0;
    int level = 0, star = 0, bless = 0;
    std::vector<int64_t> cards = {};  ///< kinds
};

// Returns the new card's guid, which is how a piece of equipment refers to it. A used card counts
// as set into something and stays out of the bag's list.
inline int64_t addCard(server::Role& role, int64_t id, int level = 0, bool used = false) {
    pb::Card& card = *role.data().add_card_list() = server::withId<pb::Card>(id);
    card.set_guid(role.world.nextGuid());
    card.set_level(level);
    card.set_used(used);
    return card.guid();
}

// Changes the role as well as returning a piece: each card kind is added to the role's own cards,
// marked as used, and the piece keeps just the guids. Calling it twice therefore makes two
// separate pieces with separate cards.
inline pb::Equip made(server::Role& role, const Piece& piece) {
    auto equip = server::withId<pb::Equip>(piece.id);
    equip.set_guid(role.world.nextGuid());
    pb::Equip::Data& data = *equip.mutable_data();
    data.set_level(piece.level);
    data.set_star(piece.star);
    data.set_bless_level(piece.bless);
    for (const int64_t card : piece.cards) data.add_card_uids(addCard(role, card, 0, true));
    return equip;
}

inline void pack(server::Role& role, const Piece& piece) {
    *role.data().add_equip_list() = made(role, piece);
}

/// A pet that the role hasn't got joins first.
inline void dress(server::Role& role, int64_t id, const Piece& piece) {
    if (id != LEADER && !server::findPet(role, id)) server::Trade(role).give(id);
    // Seats count from 1 and the hero's list from 0, so a piece for seat 1 goes into entry 0. The
    // entry must already exist, and whatever was worn there is replaced.
    const int seat = int(role.tables().get<EquipRow>(piece.id).Seat);
    server::withHero(role, id, [&](auto& hero) {
        *hero.mutable_equip_list(seat - 1)->mutable_equip() = made(role, piece);
    });
    // Comes last, so that the role's power takes the new piece into account.
    server::updatePower(role);
}

/// A warrior of level 60 with what a test puts on him.
template <class Base = Play>
class Dressed : public Base {
protected:
    void enterWearing(const Piece& piece, const LocalGame::RoleChange& more = {}) {
        // The piece is put on first, so the caller's change can still alter it.
        this->enterAt(60, [&](server::Role& role) {
            dress(role, LEADER, piece);
            if (more) more(role);
        });
    }
    /// The equipment screen on a slot of the leader.
    Controller& openOn(Seat seat, const char* tab = "") {
        Controller& screen =
            this->open(EQUIP, {.selectChar = LEADER, .selectEquip = seat, .selectTab = tab});
        this->wait(0.5s);
        return screen;
    }
    /// On the client, until a level far above 60.
    static void lock(int64_t function) {
        // Taken as a copy before the table is changed, then given to the other function, which
        // from then on opens under the same condition as role_reborn.
        const auto condition = ixo.data->get<FunctionRow>(MODULE_ID::role_reborn).Condition;
        changeRow<FunctionRow>(function, [&](FunctionRow& row) { row.Condition = condition; });
    }
    static int64_t idIn(const std::string& holder) {
        return common::childOf<common::BaseIcon>(Base::node(holder))->record().id;
    }
    // The slot must be filled, as its value is taken without a check.
    static const EquipRecord& worn(Seat seat, int64_t hero = LEADER) {
        return getBaseData(hero)->equip_list[seat].value();
    }
};

}  // namespace game::equip
