#pragma once

#include <vector>

#include "app/components/BadgeSet.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {
struct FortressRow;
struct Fortress_YijiRow;
}  // namespace game

/// Which badges a widget deserves right now: a red point, unless the condition says otherwise.
///
///     ReminderRender::of(ruinButton).check(checker::checkRuin(ruin));
///     if (checker::checkCharacter(pet)) …
namespace game::checker {

// ---- The campaign

/// Chests shake once the stars are won, until they are taken. Those of an area are named by their
/// stars.
BadgeSet checkPhaseReward(const std::vector<int>& taken, int starGet, int starNeed);
BadgeSet checkRuinPhaseReward(bool taken, int starGet, int starNeed);
/// LOCK before it is found; a point before the first visit, or while its chest waits.
BadgeSet checkRuin(const Fortress_YijiRow& ruin);
BadgeSet checkFortress(const FortressRow& area);
/// CHEST, RUIN (not yet entered) and TASK (on offer in its campsite).
BadgeSet checkChapter(int chapter);
/// Some chapter up to the current one has a badge.
BadgeSet checkPve();

// ---- Equipment of the leader or of a pet

/// The bag holds something better for a seat, empty or not.
BadgeSet checkEquipCouldChange(const CharacterRecord& wearer, Seat seat);
BadgeSet checkEquipCouldStrengthen(const EquipRecord& equip);
/// To the next star.
BadgeSet checkEquipCouldUpgrade(const EquipRecord& equip);
BadgeSet checkEquipCouldInsertCard(const EquipRecord& equip);
/// The four above, as EXCHANGE, ARROW, POINT and CARD.
BadgeSet checkEquip(const CharacterRecord& wearer, Seat seat);

// In any seat: a change, a star, a card, and any of the three.
BadgeSet checkCharacterEquipCouldChange(const CharacterRecord& wearer);
BadgeSet checkEquipStrengthenTab(const CharacterRecord& wearer);
BadgeSet checkEquipCardTab(const CharacterRecord& wearer);
BadgeSet checkCharacter(const CharacterRecord& wearer);

// ---- Rewards

BadgeSet checkDevilReward(bool waiting);
/// Today's diamonds of the month card or the year card.
BadgeSet checkContractReward();  ///< unused
/// The daily check-in, or its second helping for VIPs.
BadgeSet checkChechIn();  ///< unused
/// The seven days of a new player.
BadgeSet checkNewCheckIn();  ///< unused

// ---- The guild

BadgeSet checkGuildHasApplicants();
/// From half an hour before its defence, or while it attacks.
BadgeSet checkGuildPvpFighting();
BadgeSet checkGuildHasWelfare();

}  // namespace game::checker
