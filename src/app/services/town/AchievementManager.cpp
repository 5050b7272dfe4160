/*
 * Answers the hall's questions by joining the config tables with the user's cached records;
 * nothing here changes either. Achievements are looked up by type in two lists, those in process
 * and those completed, and an absent type reads as an empty list. The equipment functions gather
 * the pieces from the leader, the pets and the bag, and the album functions read through a lookup
 * that falls back to an empty album.
 */
#include "app/services/town/AchievementManager.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/town/AlbumRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "engine/files/Files.h"

namespace game::achi {

namespace {

std::span<const AchievementRow* const> rowsOf(AchievementType type) {
    return ixo.data->all<AchievementRow>().having<&AchievementRow::Ach_Type>(type);
}

// The span looks into the given lists and owns nothing, so it holds only as long as they stay
// unchanged.
std::span<const AchievementRecord> listOf(const AchievementListData::Lists& lists,
                                          AchievementType type) {
    const auto found = lists.find(type);
    if (found == lists.end()) return {};
    return found->second;
}

/// The sum of the targets; a rank puts a value in the place of the sum so far.
int64_t sumOf(const std::vector<AchievementRecord::Target>& targets, int64_t forRank) {
    int64_t sum = 0;
    for (const auto& target : targets) {
        const bool rank = target.type == "worldbossrank" || target.type == "pvprank" ||
                          target.type == "arenarank";
        // The order of the targets matters. With forRank 1, the targets 3, a rank and 4 bring the
        // sum to 3, then 1, then 5.
        sum = rank ? forRank : sum + target.tnum;
    }
    return sum;
}

EquipTab tabOf(Seat seat) {
    using enum EquipTab;
    // Indexed by the seat's number less one: seat 5 reads entry 4, WEAPON. A seat outside HEAD to
    // RING gives ALL, so its equipment shows up under no narrower tab.
    constexpr EquipTab BY_SEAT[] = {HEAD,   WING,     CLOTHING, CLOTHING,
                                    WEAPON, CLOTHING, JEWELS,   JEWELS};
    return seat >= Seat::HEAD && seat <= Seat::RING ? BY_SEAT[int(seat) - 1] : ALL;
}

// The pointers lead into the user's own records; use them before those lists change. Each wearer
// adds at most one piece, but the bag adds every spare with this id.
std::vector<const EquipRecord*> piecesOf(int64_t equip) {
    const UserInfoCache& user = *ixo.user;
    std::vector<const EquipRecord*> pieces;
    const auto addWorn = [&](const CharacterRecord& wearer) {
        if (const EquipRecord* worn = wearer.equip_list.findById(equip)) pieces.push_back(worn);
    };
    addWorn(user.leader);
    std::ranges::for_each(user.pets.list, addWorn);
    if (user.equips.hasEquipById(equip))
        for (const EquipRecord& spare : user.equips.list)
            if (spare.id == equip) pieces.push_back(&spare);
    return pieces;
}

const AchievementListData::Album& albumOf(AlbumKind kind) {
    // A shared empty album lets the callers read num and level without testing whether the player
    // has that kind.
    static const AchievementListData::Album EMPTY;
    const auto& albums = ixo.user->achi.card;
    const auto found = albums.find(kind);
    return found == albums.end() ? EMPTY : found->second;
}

}  // namespace

// ---- Achievements

std::vector<int64_t> getCfgDataByType(AchievementType type) {
    std::vector<int64_t> ids;
    for (const AchievementRow* row : rowsOf(type)) ids.push_back(row->ID);
    std::ranges::sort(ids);
    return ids;
}

int getCfgAchiTotal(AchievementType type) { return int(rowsOf(type).size()); }

std::vector<int64_t> getAchiList(AchievementType type) {
    const AchievementListData& own = ixo.user->achi;
    std::vector<int64_t> ids;
    // Two passes over the same list put the completed entries first and keep the list's own order
    // within each group.
    for (const bool completed : {true, false})
        for (const AchievementRecord& entry : listOf(own.processes, type))
            if (entry.is_completed == completed) ids.push_back(entry.id);
    for (const AchievementRecord& entry : listOf(own.completeds, type)) ids.push_back(entry.id);
    return ids;
}

std::vector<const AchievementRecord*> getAchiWithReward() {
    std::vector<const AchievementRecord*> waiting;
    // Completed entries stay in processes while their reward waits, so completeds needn't be
    // searched. The pointers lead into the cache.
    for (const auto& [type, entries] : ixo.user->achi.processes)
        for (const AchievementRecord& entry : entries)
            if (entry.is_completed && entry.reward_flag != 1) waiting.push_back(&entry);
    return waiting;
}

Progress getAchiProgress(int64_t id, AchievementType type) {
    // Marks a rank in the progress sum, where a real count isn't expected to be negative.
    constexpr int64_t A_RANK = -1;
    const AchievementRecord* entry = ixo.user->achi.getAchievement(id, type);
    if (!entry) return {};
    const int64_t progress = sumOf(entry->targeting, A_RANK);
    // With a rank, is_completed turns into 0 or 1 against a target of 1. Otherwise both are plain
    // sums, such as 3 of 5. An unknown entry has returned 0 of 0 above.
    return {progress == A_RANK ? entry->is_completed : progress, sumOf(entry->targets, 1)};
}

int getTotalAchi(AchievementType type) { return achievementPoints(*ixo.data, type); }

int getCurTotalAchi(AchievementType type) {
    int points = 0;
    // A completed record whose row is no longer in the table adds no points.
    for (const AchievementRecord& entry : listOf(ixo.user->achi.completeds, type))
        if (const auto* row = ixo.data->find<AchievementRow>(entry.id)) points += row->Ach_Point;
    return points;
}

int getCompleteTotalAchi() { return ixo.user->achi.score; }

std::string getIcon(int64_t id) {
    const AchievementRow* row = ixo.data->find<AchievementRow>(id);
    return row ? achievementIcon(*row) : "";
}

OpenConditions getAchiState(int64_t id) {
    return openConditions(*ixo.data, id, ixo.user->pve.getCurrentProcess().stage,
                          ixo.user->leader.level);
}

// ---- The collection of equipment

std::vector<int64_t> getEquipByType(EquipTab tab) {
    std::vector<int64_t> ids;
    // The tab is compared first, so the files are searched only for rows that belong to it.
    for (const EquipRow& row : ixo.data->all<EquipRow>())
        if ((tab == EquipTab::ALL || tab == tabOf(row.Seat)) &&
            engine::files::exists(ITEM_PATH + std::to_string(row.ID) + ".png"))
            ids.push_back(row.ID);
    std::ranges::sort(ids, std::greater());
    return ids;
}

std::optional<Seat> getEquipType(int64_t equip) {
    const EquipRow* row = ixo.data->find<EquipRow>(equip);
    return row ? std::optional(row->Seat) : std::nullopt;
}

bool checkHasEquip(int64_t equip) { return !piecesOf(equip).empty(); }

BestEquip getBestEquipInfo(int64_t equip) {
    BestEquip best;
    // Star and level are raised separately: pieces with star 3, level 10 and star 1, level 40 give
    // star 3, level 40. Without a piece both stay 0.
    for (const EquipRecord* piece : piecesOf(equip))
        best = {std::max(best.star, piece->star), std::max(best.level, piece->level)};
    return best;
}

NamedValue getEquipAttri(int64_t equip, int star, int level, int slot) {
    const auto attributes = getEquipAttributes(*ixo.data, equip, level, star);
    // Slot 3 reads index 2. A slot below 1 or past the last attribute gives an empty name and 0.
    if (slot < 1 || slot > std::ssize(attributes)) return {};
    const EquipAttribute& attribute = attributes[size_t(slot - 1)];
    return {ixo.string(attributeTitle(*ixo.data, attribute.id)), attribute.attri};
}

// ---- Albums

int getCardTotalByType(AlbumKind kind) { return albumOf(kind).num; }

int64_t getCardLvlByType(AlbumKind kind) {
    const HandbookRow* row = albumLevel(*ixo.data, kind, albumOf(kind).level);
    return row ? row->ID : 0;
}

}  // namespace game::achi
