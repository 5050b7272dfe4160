/*
 * Works out, from the player's cached data and the config tables, which badges a widget deserves
 * at this moment. Nothing is stored here: every answer is computed anew and is an empty set when
 * nothing is due. An empty set counts as false, so wider checks use narrower ones as conditions.
 * The campaign goes from a chest to an area, a chapter and all chapters reached; the equipment
 * goes from one piece to a seat and to the whole wearer.
 */
#include "app/services/ReminderChecker.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/guild/GuildData.h"
#include "app/services/town/TaskManager.h"

namespace game::checker {

namespace {

BadgeSet when(bool due, Badge badge = Badge::POINT) { return due ? badge : BadgeSet(); }

// A threshold rather than a flag: any value below RUIN_ENTERED counts as not yet visited.
bool notEntered(const RuinRecord& ruin) { return ruin.is_enter < RUIN_ENTERED; }

// Asks the same rule that makes the chest shake, so the mark on a ruin and its chest can't
// disagree.
bool chestWaits(const RuinRecord& ruin, const Fortress_YijiRow& row) {
    return bool(checkRuinPhaseReward(ruin.reward_flag != 0, ruin.stars(), row.PHASE_REWARD.star));
}

// Each chest is held against the sum of all stages. With stages of 3, 2 and 3 stars the sum is 8,
// enough for a chest at 6 but not for one at 9.
bool chestWaits(const FortressRecord& area, const FortressRow& row) {
    int stars = 0;
    for (const StageRecord& stage : area.stages) stars += stage.star;
    return std::ranges::any_of(row.PHASE_REWARD, [&](const StarChest& chest) {
        return canOpenChest(chest, stars, area.phase_reward);
    });
}

/// Adds CHEST and RUIN, for an area that the player has reached.
void addBadgesOf(const FortressRow& row, BadgeSet& badges) {
    const PveData& pve = ixo.user->pve;
    const FortressRecord* area = pve.getArea(row.ID);
    // Without a record of the area its ruins aren't looked at either.
    if (!area) return;
    if (chestWaits(*area, row)) badges.add(Badge::CHEST);
    for (const int64_t id : row.Yiji) {
        const RuinRecord* ruin = pve.getRuin(id);
        // An unfound ruin adds nothing to its area, though checkRuin gives it LOCK.
        if (!ruin) continue;
        if (notEntered(*ruin)) badges.add(Badge::RUIN);
        if (chestWaits(*ruin, ixo.data->get<Fortress_YijiRow>(id))) badges.add(Badge::CHEST);
    }
}

// Empty seats are passed over before the call, because the check takes a reference to a real
// piece.
BadgeSet inAnySeat(const CharacterRecord& wearer, BadgeSet (*check)(const EquipRecord&)) {
    return when(std::ranges::any_of(wearer.equip_list,
                                    [check](const auto& equip) { return equip && check(*equip); }));
}

}  // namespace

// ---- The campaign

BadgeSet checkPhaseReward(const std::vector<int>& taken, int starGet, int starNeed) {
    return when(canOpenChest({.star = starNeed}, starGet, taken), Badge::SHAKE);
}

BadgeSet checkRuinPhaseReward(bool taken, int starGet, int starNeed) {
    // The threshold itself suffices: where 6 stars are needed, 6 shake the chest and 5 don't.
    return when(!taken && starGet >= starNeed, Badge::SHAKE);
}

BadgeSet checkRuin(const Fortress_YijiRow& ruin) {
    const RuinRecord* record = ixo.user->pve.getRuin(ruin.ID);
    return record ? when(notEntered(*record) || chestWaits(*record, ruin)) : Badge::LOCK;
}

BadgeSet checkFortress(const FortressRow& area) {
    BadgeSet badges;
    addBadgesOf(area, badges);
    // Whether CHEST or RUIN was found is dropped here; the area shows a plain point for either.
    return when(bool(badges));
}

BadgeSet checkChapter(int chapter) {
    BadgeSet badges;
    for (const FortressRow* area :
         ixo.data->all<FortressRow>().having<&FortressRow::Chapter>(chapter))
        addBadgesOf(*area, badges);
    const int64_t campsite = ixo.user->pve.getCampsite(chapter);
    // A campsite of 0 means that the chapter has none, so the tasks aren't asked about it.
    if (campsite && ixo.tasks->hasAcceptTask(campsite)) badges.add(Badge::TASK);
    return badges;
}

BadgeSet checkPve() {
    const int current = ixo.user->pve.getCurrentProcess().chapter;
    // Chapters count from 1, and the current one is included: at chapter 3 the loop sees 1, 2 and
    // 3, and stops at the first with any badge.
    for (int chapter = 1; chapter <= current; ++chapter)
        if (checkChapter(chapter)) return Badge::POINT;
    return {};
}

// ---- Equipment

BadgeSet checkEquipCouldChange(const CharacterRecord& wearer, Seat seat) {
    return when(ixo.user->equips.hasBetterEquipBelowLevel(wearer, seat));
}

BadgeSet checkEquipCouldStrengthen(const EquipRecord& equip) {
    const auto check = checkEquipStrengthenCondition(equip);
    // The condition may come back without a result, which counts as nothing due.
    return when(check && check->affordable);
}

BadgeSet checkEquipCouldUpgrade(const EquipRecord& equip) {
    const auto check = checkEquipUpgradeCondition(equip);
    return when(check && check->met);
}

BadgeSet checkEquipCouldInsertCard(const EquipRecord& equip) {
    const EquipRow* row = ixo.data->find<EquipRow>(equip.id);
    // A piece with 3 holes and 2 cards has room, but the badge also needs an unused card for its
    // seat. An id without a row gives no badge.
    return when(row && row->Hole > std::ssize(equip.cards) &&
                ixo.user->cards.hasUnusedCard(row->Seat));
}

BadgeSet checkEquip(const CharacterRecord& wearer, Seat seat) {
    BadgeSet badges;
    // Asked outside the test for a piece, as an empty seat can be filled too; the other three need
    // something worn.
    if (checkEquipCouldChange(wearer, seat)) badges.add(Badge::EXCHANGE);
    if (const auto& equip = wearer.equip_list[seat]) {
        if (checkEquipCouldUpgrade(*equip)) badges.add(Badge::POINT);
        if (checkEquipCouldStrengthen(*equip)) badges.add(Badge::ARROW);
        if (checkEquipCouldInsertCard(*equip)) badges.add(Badge::CARD);
    }
    return badges;
}

BadgeSet checkCharacterEquipCouldChange(const CharacterRecord& wearer) {
    return when(ixo.user->equips.hasBetterEquipBelowLevel(wearer));
}

// Looks at the star upgrade alone. A strengthening that can be paid, the ARROW of checkEquip,
// lights neither this nor checkCharacter.
BadgeSet checkEquipStrengthenTab(const CharacterRecord& wearer) {
    return inAnySeat(wearer, checkEquipCouldUpgrade);
}

BadgeSet checkEquipCardTab(const CharacterRecord& wearer) {
    return inAnySeat(wearer, checkEquipCouldInsertCard);
}

BadgeSet checkCharacter(const CharacterRecord& wearer) {
    return when(checkCharacterEquipCouldChange(wearer) || checkEquipStrengthenTab(wearer) ||
                checkEquipCardTab(wearer));
}

// ---- Rewards

BadgeSet checkDevilReward(bool waiting) { return when(waiting); }

BadgeSet checkContractReward() { return when(ixo.user->activity.contractWaits()); }

BadgeSet checkChechIn() { return when(ixo.user->activity.checkInWaits()); }

BadgeSet checkNewCheckIn() { return when(ixo.user->activity.newCheckInWaits()); }

// ---- The guild

BadgeSet checkGuildHasApplicants() {
    const auto& guild = ixo.user->guild.data;
    return when(guild && guild->joins_count > 0);
}

BadgeSet checkGuildPvpFighting() {
    return when(ixo.user->guild.isDefensing() || ixo.user->guild.isAttacking());
}

BadgeSet checkGuildHasWelfare() {
    const auto& welfare = ixo.user->guild.welfare;
    // All three must hold: the welfare is known, today's share isn't taken yet, and the flag is 2
    // or 3.
    return when(welfare && !ixo.user->role.group_data.today_gf_welfare_got &&
                (welfare->group_fight_flag == 2 || welfare->group_fight_flag == 3));
}

}  // namespace game::checker
