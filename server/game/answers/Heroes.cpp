/*
 * Moves equipment between a role's bag and a hero's seats. A request names pieces by guid, and
 * each is handled in turn: a worn one comes off, one from the bag goes on. Removed pieces are also
 * listed in the reply.
 */
#include "server/game/Heroes.h"

#include <algorithm>

#include "app/config/Equip.h"
#include "proto/heroes.pb.h"
#include "server/game/Answers.h"
#include "server/game/Teams.h"

namespace server {

namespace {

/// A piece that is worn goes back to the bag; one from the bag takes the place of what is worn in
/// its seat.
void change(Role& role, int64_t guid, google::protobuf::RepeatedPtrField<pb::EquipPos>& seats,
            pb::EquipResp& resp) {
    auto& bag = *role.data().mutable_equip_list();
    const auto takeOff = [&](pb::EquipPos& seat) {
        *bag.Add() = *resp.add_old_equips() = seat.equip();
        seat.clear_equip();
    };
    // Seats are searched before the bag, so a guid named twice in a request is put on and then
    // taken off.
    for (pb::EquipPos& seat : seats)
        if (seat.has_equip() && seat.equip().guid() == guid) return takeOff(seat);

    const auto piece = std::ranges::find(bag, guid, &pb::Equip::guid);
    require(piece != bag.end(), "You don't have that.");
    const auto& row = rowOf<game::EquipRow>(role.tables(), piece->id());
    // The copy must be made before the erase, which ends the iterator's validity.
    const pb::Equip chosen = *piece;
    bag.erase(piece);
    pb::EquipPos& seat = *std::ranges::find(seats, int64_t(row.Seat), &pb::EquipPos::posi);
    if (seat.has_equip()) takeOff(seat);
    *seat.mutable_equip() = chosen;
}

pb::EquipResp changeEquip(Role& role, const pb::EquipReq& req) {
    pb::EquipResp resp;
    withHero(role, req.id(), [&](auto& hero) {
        for (const int64_t guid : req.guids()) change(role, guid, *hero.mutable_equip_list(), resp);
    });
    // Power depends on what is worn, so it is updated after the last change and before the hero is
    // put into the reply.
    updatePower(role);
    putHero(resp, role, req.id());
    return resp;
}

const Answers heroAnswers{
    {"equip.change", changeEquip},
};

}  // namespace

}  // namespace server
