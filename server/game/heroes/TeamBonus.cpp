/*
 * Replaces one source's share of the team bonus on a copy inside the notification, adds up the
 * total afresh and stores the copy back in the role.
 */
#include "server/game/heroes/TeamBonus.h"

#include "app/model/heroes/AttrBonus.h"
#include "app/model/heroes/HeroParsing.h"
#include "server/game/heroes/Formations.h"

namespace server {

namespace {

pb::Attributes sumOf(const std::vector<game::AttrAmount>& amounts, pb::Attributes sum = {}) {
    for (const game::AttrAmount& amount : amounts)
        if (amount.value != 0) game::addAttribute(sum, amount);
    return sum;
}

}  // namespace

void setTeamBonus(Role& role, BonusSource source, const std::vector<game::AttrAmount>& amounts) {
    pb::BonusNotify notify;
    pb::TeamAttrBonus& bonus = *notify.mutable_bonus() = role.data().attr_bonus();
    pb::Attributes& given = *(bonus.*source)()->mutable_value();
    const pb::Attributes wanted = sumOf(amounts);
    // An unchanged share ends here, without a message or a new power.
    if (given.SerializeAsString() == wanted.SerializeAsString()) return;
    given = wanted;

    // Summed from all four parts, so repeated changes can't make it drift.
    pb::Attributes total;
    for (const pb::AttrBonus* part :
         {&bonus.achv(), &bonus.collect_pet(), &bonus.collect_equip(), &bonus.other()})
        total = sumOf(game::parseAttrBonus(*part).value, total);
    *bonus.mutable_total()->mutable_value() = total;

    *role.data().mutable_attr_bonus() = bonus;
    role.tell("bouns.notify", notify);
    // Gets only the role, so the new bonus must be stored by now.
    updatePower(role);
}

}  // namespace server
