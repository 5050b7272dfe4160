/*
 * Answers whether a guide step may start, may be skipped or has its equipment, from the current
 * page, the leader, the battle and the bag. check() goes from place to readiness: a wrong page or
 * place gives ELSEWHERE, and only then do level, animation and status choose between ON_PAGE and
 * READY.
 */
#include "app/manager/triggers/guides/UIChecker.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/mvc/Controller.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/LeaderData.h"

namespace game::triggers {

namespace {

constexpr std::pair<std::optional<int64_t> EquipCondition::*, Seat> SEATS[] = {
    {&EquipCondition::equip_wing, Seat::WING},         {&EquipCondition::equip_head, Seat::HEAD},
    {&EquipCondition::equip_clothes, Seat::CLOTHES},   {&EquipCondition::equip_cloak, Seat::CLOAK},
    {&EquipCondition::equip_weapon, Seat::WEAPON},     {&EquipCondition::equip_shoes, Seat::SHOES},
    {&EquipCondition::equip_necklace, Seat::NECKLACE}, {&EquipCondition::equip_ring, Seat::RING}};

bool checkBagEquip(Seat seat, int64_t equip) {
    // An id of 0 names no item: one piece for this seat, counted for the leader's job, is enough.
    if (equip) return ixo.user->equips.hasEquipById(equip);
    const Job job = ixo.data->get<CharacterRow>(ixo.user->leader.id).Job_Type;
    return ixo.user->equips.getEquipCount(seat, job) > 0;
}

bool hasRaised(Controller& page, int status) {
    // Status 0 asks for nothing. The `true` leaves the status raised, so that a check which fails
    // for another reason doesn't use it up.
    return !status || page.guide().getGuideStatus(GuideStatus(status), true);
}

}  // namespace

UIChecker::Answer UIChecker::check() const {
    if (!step_.C_Trigger) return Answer::READY;
    const EventCondition& start = *step_.C_Trigger;
    if (!start.enterui || start.enterui != manager_.current_page_id() || !isInPlace(start))
        return Answer::ELSEWHERE;
    Controller* page = GuideHelper::subForId(start.enterui);
    // With Level 10 the step still starts at leader level 10, but no longer at 11; Level 0 sets no
    // limit.
    const bool outgrown = step_.Level && step_.Level < ixo.user->leader.level;
    const bool ready = !outgrown && page && page->guideReady() && !page->animating() &&
                       hasRaised(*page, start.status);
    return ready ? Answer::READY : Answer::ON_PAGE;
}

bool UIChecker::isInPlace(const EventCondition& start) const {
    town::Scene* town = manager_.town.scene();
    if (start.main && !(town && town->menu() && !town->camping())) return false;
    if (!start.battle) return true;
    // Without a battle scene the stage counts as 0. In a battle the step may name the stage itself
    // or the one that usualStage() gives for it.
    const int64_t stage = manager_.battle.scene() ? manager_.battle.stageid() : 0;
    return stage == start.battle || usualStage(stage) == start.battle;
}

bool UIChecker::checkSkip() const {
    return std::ranges::any_of(step_.Auto, [this](const auto& skip) { return holds(skip); });
}

bool UIChecker::holds(const SkipCondition& skip) const {
    if (skip.ui) {
        Controller* page = GuideHelper::subForId(skip.ui);
        return page && page->inScene() && hasRaised(*page, skip.status);
    }
    const BattleStage& battle = manager_.battle;
    // With a battle_num of 3 this holds at 2 units, but not at 3. While the battle state is NONE
    // it doesn't hold, however few units there are.
    return battle.scene() && battle.battlestate() != BattleStage::State::NONE &&
           battle.scene()->unitCount() < skip.battle_num;
}

bool UIChecker::is_condition() const {
    for (const auto& [wanted, seat] : SEATS)
        if (const auto& equip = step_.CONDITIONS.*wanted) return checkBagEquip(seat, *equip);
    return true;
}

}  // namespace game::triggers
