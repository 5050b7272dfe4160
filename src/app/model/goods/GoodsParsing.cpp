/*
 * Turns goods messages into the model's own records. Equipment takes the longest way: the list and
 * the slots both go through parseEquip, which turns away unusable pieces, copies the fields and
 * has cut() bring them into range. Rewards come as flat pairs of numbers, and the overload for
 * cells hands each cell to the one for pairs.
 */
#include "app/model/goods/GoodsParsing.h"

#include "app/config/goods/equip/EquipRules.h"
#include "app/model/parse/Take.h"
#include "proto/common.pb.h"
#include "proto/goods.pb.h"

namespace game {

ItemData parseItem(const pb::Item& message) { return {.id = message.id(), .num = message.num()}; }

CardRecord parseCard(const pb::Card& message) {
    CardRecord card;
    TAKE(card, message, guid, id, level);
    card.used = message.used() != 0;
    return card;
}

/// To what the piece can reach: the tables end there. The local server reads its own records here,
/// without a registry.
static void cut(EquipRecord& equip) {
    if (!ixo.data) return;
    // The star comes first, since the highest level below is looked up by the star as already cut.
    equip.star = std::clamp(equip.star, 0, getEquipMaxStar(*ixo.data, equip.id));
    equip.bless_level = std::clamp(equip.bless_level, 0, DESTINY_MAX_BLESS);
    equip.level = std::max(equip.level, 0);
    // A highest level of 0 sets no limit, so the level then stays as sent.
    if (const int highest = getEquipMaxLv(*ixo.data, equip.id, equip.star))
        equip.level = std::min(equip.level, highest);
}

std::optional<EquipRecord> parseEquip(const pb::Equip& message) {
    if (message.id() <= 0 || message.guid() <= 0) return {};
    EquipRecord equip;
    TAKE(equip, message, guid, id);
    TAKE(equip, message.data(), level, star, bless_level);
    cut(equip);
    take(equip.cards, message.data().card_uids());
    return equip;
}

std::vector<EquipRecord> parseEquipList(const Messages<pb::Equip>& list) {
    std::vector<EquipRecord> equips;
    for (const pb::Equip& message : list)
        if (auto equip = parseEquip(message)) equips.push_back(std::move(*equip));
    return equips;
}

EquipSlots parseEquipPosList(const Messages<pb::EquipPos>& slots) {
    EquipSlots worn;
    // Positions outside 1 to COUNT are skipped. A piece that parseEquip turns away leaves its seat
    // empty, and a later entry for the same seat replaces the earlier.
    for (const pb::EquipPos& slot : slots)
        if (slot.posi() >= 1 && slot.posi() <= EquipSlots::COUNT)
            worn[Seat(slot.posi())] = parseEquip(slot.equip());
    return worn;
}

std::vector<ItemCount> parseRewards(const Numbers& pairs) {
    std::vector<ItemCount> rewards;
    // A last number without a partner is dropped: 5, 10, 7 gives ten of item 5 and nothing for the
    // 7.
    for (int i = 0; i + 1 < pairs.size(); i += 2) rewards.push_back({pairs[i], pairs[i + 1]});
    return rewards;
}

std::vector<ItemCount> parseRewards(const Messages<pb::RewardCell>& cells) {
    std::vector<ItemCount> rewards;
    // Pairs are read within a cell, so an odd number in one can't shift those of the next.
    for (const pb::RewardCell& cell : cells)
        for (const ItemCount& reward : parseRewards(cell.arcell())) rewards.push_back(reward);
    return rewards;
}

}  // namespace game
