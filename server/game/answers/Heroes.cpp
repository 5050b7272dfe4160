#include <algorithm>

#include "app/config/Equip.h"
#include "proto/heroes.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/World.h"

namespace server {

namespace {

constexpr int64_t LEADER = 1;  ///< where a pet could stand

pb::LeaderClassChangeResp changeJob(Session& session, const pb::LeaderClassChangeReq& req) {
    const auto* character = session.server.tables.find<game::CharacterRow>(req.class_id());
    if (!character || character->AI_Type != game::AiType::HERO)
        throw Refused{"Nobody can become that."};
    pb::Leader& leader = *session.role().data.mutable_leader();
    become(leader, *character);
    pb::LeaderClassChangeResp resp;
    *resp.mutable_leader() = leader;
    return resp;
}

/// A piece that is worn goes back to the bag; one from the bag takes the place of what is worn in
/// its seat.
void change(Session& session, int64_t guid, google::protobuf::RepeatedPtrField<pb::EquipPos>& seats,
            pb::EquipResp& resp) {
    auto& bag = *session.role().data.mutable_equip_list();
    const auto takeOff = [&](pb::EquipPos& seat) {
        *bag.Add() = *resp.add_old_equips() = seat.equip();
        seat.clear_equip();
    };
    for (pb::EquipPos& seat : seats)
        if (seat.has_equip() && seat.equip().guid() == guid) return takeOff(seat);

    const auto piece = std::ranges::find(bag, guid, &pb::Equip::guid);
    const auto* row =
        piece == bag.end() ? nullptr : session.server.tables.find<game::EquipRow>(piece->id());
    if (!row) throw Refused{"You don't have that."};
    const pb::Equip chosen = *piece;
    bag.erase(piece);
    pb::EquipPos& seat = *std::ranges::find(seats, int64_t(row->Seat), &pb::EquipPos::posi);
    if (seat.has_equip()) takeOff(seat);
    *seat.mutable_equip() = chosen;
}

pb::EquipResp changeEquip(Session& session, const pb::EquipReq& req) {
    pb::RoleData& role = session.role().data;
    pb::EquipResp resp;
    if (req.id() == LEADER) {
        for (const int64_t guid : req.guids())
            change(session, guid, *role.mutable_leader()->mutable_equip_list(), resp);
        *resp.mutable_leader() = role.leader();
        return resp;
    }
    auto& pets = *role.mutable_pet_list();
    const auto pet = std::ranges::find(pets, req.id(), &pb::Pet::id);
    if (pet == pets.end()) throw Refused{"You don't have this companion."};
    for (const int64_t guid : req.guids()) change(session, guid, *pet->mutable_equip_list(), resp);
    *resp.mutable_pet() = *pet;
    return resp;
}

const Answers heroAnswers{
    {"change.job", changeJob},
    {"equip.change", changeEquip},
};

}  // namespace

}  // namespace server
