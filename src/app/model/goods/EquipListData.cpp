/*
 * Keeps the equipment in the bag and finds what would suit a character better than what he wears.
 * choice() sorts the bag by seat once for each revision of the list; advise() runs better() over
 * those lists and remembers the answer for each character. getBestEquips() and two of the
 * hasBetterEquipBelowLevel() overloads only read that answer, while the one for a Place walks the
 * bag itself. The const queries therefore write to the mutable caches, and the references they
 * pass around show a cache that a later call may refill.
 */
#include "app/model/goods/EquipListData.h"

#include <algorithm>
#include <tuple>

#include "app/Registry.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"

namespace game {

namespace {

/// What counts most in the choice of equipment: a piece made for the character, then its quality.
auto fineness(const EquipRow& row) { return std::pair(row.Destiny_C, row.Quality); }

}  // namespace

void EquipListData::addEquip(const EquipRecord& equip) {
    if (list.add(equip)) ixo.evt->post(BAG_ITEM_CHANGED);
}

void EquipListData::costEquip(int64_t guid) {
    if (list.remove(guid)) ixo.evt->post(BAG_ITEM_CHANGED);
}

bool EquipListData::syncEquip(const EquipRecord& equip) {
    EquipRecord* known = list.edit(equip.guid);
    if (!known) return false;
    // The swap comes before the event, so listeners find the new piece in the list and get the old
    // one from the event.
    const EquipRecord old = std::exchange(*known, equip);
    ixo.evt->post(GROW_EQUIP_SYNCED, {old, equip});
    return true;
}

int EquipListData::getEquipNum(int64_t id) const {
    const auto& byId = choice().byId;
    const auto found = byId.find(id);
    return found == byId.end() ? 0 : found->second;
}

const EquipRecord* EquipListData::getEquipFromEquipedCard(int64_t card) const {
    for (const EquipRecord& equip : list)
        if (equip.holds(card)) return &equip;
    return nullptr;
}

int EquipListData::getEquipCount(std::optional<Seat> seat, std::optional<Job> job) const {
    // A job narrows the count for weapons or when no seat is given. For HEAD and some job, all
    // head pieces count.
    const bool jobMatters = job && (!seat || seat == Seat::WEAPON);
    // The plain size includes pieces without an Equip row, which the filtered count below leaves
    // out.
    if (!seat && !jobMatters) return int(list.size());
    return int(std::count_if(list.begin(), list.end(), [&](const EquipRecord& equip) {
        const EquipRow* row = ixo.data->find<EquipRow>(equip.id);
        return row && (!seat || row->Seat == seat) && (!jobMatters || row->Job == job);
    }));
}

const EquipRecord* EquipListData::getDestinyEquipForCharacter(int64_t character) const {
    const CharacterRow* row = ixo.data->find<CharacterRow>(character);
    // A Destiny of 0 means that there is no such piece, so the bag isn't searched.
    if (!row || !row->Destiny) return nullptr;
    for (const EquipRecord& equip : list)
        if (equip.id == row->Destiny) return &equip;
    return nullptr;
}

const EquipListData::Choice& EquipListData::choice() const {
    if (choice_.revision == list.revision()) return choice_;
    choice_ = {.revision = list.revision()};
    for (const EquipRecord& equip : list) {
        ++choice_.byId[equip.id];
        // Only pieces with a row become candidates, so the sort and better() can use the row
        // without a test. Seats count from 1 and the array from 0.
        if (const EquipRow* row = ixo.data->find<EquipRow>(equip.id))
            choice_.seats[int(row->Seat) - 1].push_back(
                {equip.guid, equip.id, equip.star, equip.level, row});
    }
    // better() relies on this descending order to stop early. Pieces of equal fineness stay in the
    // order of the list.
    for (auto& seat : choice_.seats)
        std::stable_sort(seat.begin(), seat.end(), [](const Candidate& a, const Candidate& b) {
            return fineness(*a.row) > fineness(*b.row);
        });
    return choice_;
}

const EquipListData::Seats& EquipListData::advise(const CharacterRecord& wearer) const {
    Seats worn;
    for (int seat = 0; seat < EquipSlots::COUNT; ++seat)
        if (const auto& equip = wearer.equip_list[Seat(seat + 1)])
            worn[seat] = {equip->guid, equip->id, equip->star, equip->level};

    Advice& advice = advices_[wearer.id];
    // The answer depends on the bag, the wearer's level and the worn pieces, so a change in one of
    // them makes it stale. Rows aren't compared, as they aren't looked up for the worn pieces
    // here.
    const bool holds = advice.revision == list.revision() && advice.level == wearer.level &&
                       std::equal(worn.begin(), worn.end(), advice.worn.begin(),
                                  [](const auto& a, const auto& b) { return a.isSame(b); });
    if (!holds) {
        // All seats start without advice, and that stays so for a character without a row; this is
        // remembered as well.
        advice = {list.revision(), wearer.level, worn, {}};
        if (const CharacterRow* character = ixo.data->find<CharacterRow>(wearer.id))
            for (int seat = 0; seat < EquipSlots::COUNT; ++seat)
                advice.better[seat] =
                    better(worn[seat], choice().seats[seat], *character, wearer.level);
    }
    return advice.better;
}

EquipListData::Candidate EquipListData::better(Candidate worn, const std::vector<Candidate>& bag,
                                               const CharacterRow& wearer, int level) {
    // Tuples compare from the left: with equal Destiny_C, quality 5 at star 0 beats quality 4 at
    // star 3. Recommendation, star and level decide in turn only between pieces of equal fineness.
    const auto merit = [&](const Candidate& piece) {
        return std::tuple(fineness(*piece.row),
                          recommendPriority(*piece.row, wearer.Equip_Recommend), piece.star,
                          piece.level);
    };
    worn.row = ixo.data->find<EquipRow>(worn.id);
    Candidate best;
    // With no known worn piece the mark to beat is all zeros, and the first wearable candidate is
    // taken even if it only equals that.
    auto toBeat = worn.row ? merit(worn) : decltype(merit(worn)){};
    for (const Candidate& piece : bag) {
        // The bag is sorted by fineness, so everything after this piece falls short too. Equal
        // fineness goes on, since the rest of the merit may still win.
        if (fineness(*piece.row) < std::get<0>(toBeat)) break;
        // A piece with a Destiny_C is passed over unless it is the wearer's own Destiny.
        const bool forAnother = piece.row->Destiny_C && piece.id != wearer.Destiny;
        if (forAnother || !canWear(*piece.row, wearer.Job_Type, level)) continue;
        const auto worth = merit(piece);
        // Of equals the worn piece stays, and else the one with the higher id counts.
        const bool wins = worth > toBeat || (!worn.row && !best.guid) ||
                          (best.guid && worth == toBeat && piece.id > best.id);
        if (!wins) continue;
        best = piece;
        // From here on candidates must beat this piece instead of the worn one.
        toBeat = worth;
    }
    return best;
}

std::vector<int64_t> EquipListData::getBestEquips(const CharacterRecord& wearer) const {
    std::vector<int64_t> guids;
    for (const Candidate& better : advise(wearer))
        if (better.guid) guids.push_back(better.guid);
    return guids;
}

bool EquipListData::hasBetterEquipBelowLevel(const CharacterRecord& wearer, Seat seat) const {
    // The guid serves as the answer: 0 stands for no better piece.
    return advise(wearer)[int(seat) - 1].guid;
}

bool EquipListData::hasBetterEquipBelowLevel(const CharacterRecord& wearer) const {
    const Seats& better = advise(wearer);
    return std::any_of(better.begin(), better.end(),
                       [](const Candidate& piece) { return piece.guid; });
}

// Equal quality is not better: against a worn 3 it takes a 4, and with no known worn piece
// anything above 0 will do. A worn piece with a row overrides the seat and job of the place.
// Without a seat the job is ignored, unlike in getEquipCount().
bool EquipListData::hasBetterEquipBelowLevel(const Place& place) const {
    const EquipRow* worn = place.worn ? ixo.data->find<EquipRow>(place.worn->id) : nullptr;
    const std::optional<Seat> seat = worn ? worn->Seat : place.seat;
    const std::optional<Job> job = worn ? worn->Job : place.job;
    return std::any_of(list.begin(), list.end(), [&](const EquipRecord& equip) {
        const EquipRow* row = ixo.data->find<EquipRow>(equip.id);
        return row && (!seat || row->Seat == seat) &&
               (seat != Seat::WEAPON || !job || row->Job == job) &&
               row->Quality > (worn ? worn->Quality : 0) &&
               (!place.level || row->Equip_Level <= *place.level);
    });
}

}  // namespace game
