/*
 * Times a login from its serialized bytes to the player's records. `richLogin` builds a large
 * answer from the character table, which is serialized once before the loop; each round then
 * parses it into a new message and passes that to `readLogin`. The records live in local objects
 * that are reached through the registry `ixo`.
 */
#include <benchmark/benchmark.h>

#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/Language.h"
#include "app/events/EventManager.h"
#include "app/model/TimeData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/parse/Login.h"
#include "proto/login.pb.h"

using namespace game;

namespace {

/// A login of somebody who has played for a year.
pb::LoginResp richLogin(const Tables& tables) {
    constexpr int PIECES = 600, CARDS = 400, LETTERS = 100, SKILLS = 8, SEATS = 8;
    pb::LoginResp resp;
    pb::RoleData& role = *resp.mutable_role_data();
    // Serves worn pieces and those in the bag alike. It fills the message in place, as the parent
    // message owns its parts.
    const auto piece = [](pb::Equip& equip, int guid) {
        equip.set_guid(guid);
        equip.set_id(171200001);
        equip.mutable_data()->add_card_uids(guid);
    };
    for (const CharacterRow& row : tables.all<CharacterRow>()) {
        // Characters that are not shown are left out, so the table decides how many pets there
        // are.
        if (!row.Show) continue;
        pb::Pet& pet = *role.add_pet_list();
        pet.set_id(row.ID);
        for (int i = 1; i <= SKILLS; ++i) pet.add_skill_list()->set_id(i);
        for (int seat = 1; seat <= SEATS; ++seat) {
            pb::EquipPos& slot = *pet.add_equip_list();
            slot.set_posi(seat);
            piece(*slot.mutable_equip(), seat);
        }
    }
    role.mutable_pve()->add_chapter_list();
    for (int guid = 1; guid <= PIECES; ++guid) piece(*role.add_equip_list(), guid);
    for (int guid = 1; guid <= CARDS; ++guid) role.add_card_list()->set_guid(guid);
    for (int guid = 1; guid <= LETTERS; ++guid) {
        pb::Mail& mail = *role.mutable_mail_list()->add_mail();
        mail.set_ins_id(guid);
        mail.set_content("The lantern of Thistledown burns again, thanks to you.");
    }
    return resp;
}

/// From the bytes of the answer to filled records.
void LoginOfARichPlayer(benchmark::State& state) {
    useResources();
    Tables tables{gameTables()};
    Language language{tables};
    EventManager events;
    TimeData time;
    UserInfoCache user;
    // `readLogin` gets nothing but the message, so its targets have to be registered before the
    // first call.
    ixo.data = &tables, ixo.lan = &language, ixo.evt = &events, ixo.time = &time, ixo.user = &user;

    const std::string payload = richLogin(tables).SerializeAsString();
    for (auto _ : state) {
        pb::LoginResp resp;
        resp.ParseFromString(payload);
        // `user` is kept between the rounds: from the second one on, the records meet a player who
        // is already filled.
        readLogin(resp);
    }
    state.SetBytesProcessed(int64_t(state.iterations() * payload.size()));
    // Tells whether the answer really arrived in the records; with 0 the time would mean little.
    state.counters["pets"] = double(user.pets.list.size());
    // The registered objects are locals and end here.
    ixo = {};
}
BENCHMARK(LoginOfARichPlayer)->Unit(benchmark::kMicrosecond);

}  // namespace
