/*
 * Sends the steps by which heroes grow and tells the caller when they are done. All but the job
 * change go through one template, which writes the leader or pet from the reply into the player's
 * records before the callback runs, so a panel that refills there reads the new state. Stars and
 * rebirth post an event in between, and its listeners see the new records too.
 */
#include "app/module/heroes/character/foster/GrowthRequests.h"

#include "app/Registry.h"
#include "app/config/heroes/growth/TalentRules.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/town/TaskListData.h"
#include "proto/growth.pb.h"

namespace game::character {

namespace {

// The `requires` checks let one template serve replies with a leader, a pet, both or neither; a
// reply type without the field simply skips that step.
template <class Response>
void grow(std::string_view keyword, RequestMessage request, Answered done, bool rewards = true) {
    sendRequest(keyword, request, {.rewards = rewards}, [done](const Response& resp) {
        if constexpr (requires { resp.has_leader(); })
            if (resp.has_leader()) syncLeader(resp.leader());
        if constexpr (requires { resp.has_pet(); })
            if (resp.has_pet()) ixo.user->pets.syncPet(parsePet(resp.pet()));
        done();
    });
}

/// Some requests name the leader by 1, others by 0.
int64_t tagOf(int64_t rid, int64_t leader) { return isLeader(rid) ? leader : rid; }

}  // namespace

void askQuality(int64_t rid, Answered done) {
    pb::EvolveLvUpReq req;
    req.set_tag_guid(tagOf(rid, 1));
    grow<pb::EvolveLvUpResp>("qua.lvlup", req, std::move(done));
}

void askJobChange(int64_t task, Answered done) {
    // A call dropped here never runs `done`.
    if (nets.socket.waits("change.job")) return;
    // The next form has the next id, and the result pop-ups count back by one in the same way. The
    // task is removed before the event, so dots worked out on it no longer see the task.
    requests::changeJob(ixo.user->leader.id + 1, true, [task, done] {
        ixo.user->tasks.remove(task);
        ixo.evt->post(RED_POINTS_STALE);
        done();
    });
}

void askLevels(int64_t pet, int64_t exp, Answered done) {
    pb::PetLevelUpReq req;
    req.set_tag_guid(pet);
    req.set_use_exp(exp);
    grow<pb::PetLevelUpResp>("pet.lvlup", req, std::move(done));
}

void askPetExp(int64_t exp, Answered done) {
    pb::PetExpBuyReq req;
    req.set_exp(exp);
    grow<pb::PetExpBuyResp>("pet.buy.exp", req, std::move(done), false);
}

void askStar(int64_t rid, Answered done) {
    const auto lit = [done] {
        ixo.evt->post(GROW_LEADER_UPSTAR);
        done();
    };
    // The leader's message has nothing to fill in, while a pet is named by its id; askRebirth()
    // splits the same way.
    if (isLeader(rid)) return grow<pb::LeaderStarUpResp>("role.starup", {}, lit);
    pb::PetStarUpReq req;
    req.set_tag_guid(rid);
    grow<pb::PetStarUpResp>("pet.starup", req, lit);
}

void askAwakening(int64_t rid, int kind, int levels, Answered done) {
    pb::AwakeReq req;
    req.set_tag_guid(tagOf(rid, 1));
    req.set_type(kind);
    // The awakening itself, kind 0, is sent without a number, so `levels` is ignored there.
    if (kind > 0) req.set_num(levels);
    grow<pb::AwakeResp>("awake.lvlup", req, std::move(done));
}

void askChips(int64_t rid, int64_t count, Answered done) {
    pb::OMNChipExchangeReq req;
    req.set_target_item_id(getChipID(rid));
    req.set_num(count);
    grow<pb::OMNChipExchangeResp>("exchange.allchip", req, std::move(done));
}

void askSkill(int64_t rid, int64_t skill, int levels, Answered done) {
    pb::SkillLevelUpReq req;
    // The leader goes as 0 here and for talents, but as 1 for quality and awakening. Pets go by
    // their own id in each case.
    req.set_tag_guid(tagOf(rid, 0));
    req.set_skill_id(skill);
    req.set_level(levels);
    grow<pb::SkillLevelUpResp>("skill.lvlup", req, std::move(done));
}

void askTalent(int64_t rid, int64_t talent, const TalentPlace& place, bool all, Answered done) {
    pb::TalentLvUpReq req;
    req.set_tag_guid(tagOf(rid, 0));
    req.set_once_lvup(all);
    req.set_talent_pos(place.page * 100 + place.line * 10 + place.cell);
    req.set_talent_id(talent);
    grow<pb::TalentLvUpResp>("talent.lvlup", req, std::move(done), false);
}

void askRebirth(int64_t rid, Answered done) {
    const auto reborn = [done] {
        ixo.evt->post(CHANGE_JOB_SUCCESS, {.assist = true});
        done();
    };
    if (isLeader(rid))
        return grow<pb::LeaderReincarnatResp>("reincarnat.get", pb::LeaderReincarnatReq(), reborn);
    pb::PetReincarnatReq req;
    req.set_type(1);
    req.set_id(rid);
    grow<pb::PetReincarnatResp>("reincarnat.pet.get", req, reborn);
}

}  // namespace game::character
