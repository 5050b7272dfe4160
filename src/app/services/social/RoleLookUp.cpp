/*
 * Opens the character or pet panel for a player given by username. showRoleAttri decides where the
 * data comes from: the user's own leader and pets are read from the local records and shown at
 * once, while another player's are requested by name, and the panel opens only when the reply
 * arrives. Both paths end in the same show helpers, which take a detail built from the record, its
 * account and the nickname.
 */
#include "app/services/social/RoleLookUp.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/AccountParsing.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "net/Nets.h"
#include "proto/lookup.pb.h"

namespace game {

namespace {

void show(HeroDetail hero) { ixo.game->openUI(character::CHARACTER, {.value = std::move(hero)}); }
void show(PetDetail pet) { ixo.game->openUI(pet::PET_PRO, {.value = std::move(pet)}); }

void showOwn(int64_t petid) {
    const std::string& nickname = ixo.user->role.nickname;
    // A pet id that getBaseData doesn't find opens no panel.
    if (!petid)
        show(HeroDetail{ixo.user->leader, playerAccount(), nickname});
    else if (const CharacterRecord* pet = getBaseData(petid))
        show(PetDetail{*pet, playerAccount(), nickname});
}

void askLeader(const RoleLookUp& whom) {
    pb::GetRoleBaseReq req;
    req.set_username(whom.username);
    // The lambda copies whom, because the reply can arrive after the caller's object is gone.
    nets.ask("role.get.base", req, [whom](const pb::GetRoleBaseResp& resp) {
        if (!resp.has_leader()) return;
        const Account account = parseAccount(resp);
        // Without a guild in the account, parseLeader gets a default RoleGuild.
        const RoleGuild guild = account.group.value_or(RoleGuild{});
        show(HeroDetail{parseLeader(resp.leader(), guild), account, whom.nickname});
    });
}

void askPet(const RoleLookUp& whom) {
    pb::GetRolePetReq req;
    req.set_username(whom.username);
    req.set_petid(whom.petid);
    nets.ask("role.get.pet", req, [whom](const pb::GetRolePetResp& resp) {
        if (resp.has_pet())
            show(PetDetail{parsePet(resp.pet()), parseAccount(resp), whom.nickname});
    });
}

}  // namespace

void showRoleAttri(const RoleLookUp& whom) {
    if (whom.username.empty()) return;
    if (isPlayer(whom.username)) return showOwn(whom.petid);
    whom.petid ? askPet(whom) : askLeader(whom);
}

}  // namespace game
