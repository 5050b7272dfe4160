#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Values.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipRecord.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/parse/Messages.h"

namespace pb {
class Card;
class Equip;
class EquipPos;
class Item;
class RewardCell;
}  // namespace pb

namespace game {

ItemData parseItem(const pb::Item& message);
CardRecord parseCard(const pb::Card& message);
/// Nothing for a piece without an id or a guid.
std::optional<EquipRecord> parseEquip(const pb::Equip& message);
std::vector<EquipRecord> parseEquipList(const Messages<pb::Equip>& list);
EquipSlots parseEquipPosList(const Messages<pb::EquipPos>& slots);

/// Rewards and prices, which messages write as pairs of an id and a number: all in one list, or
/// each in a cell.
std::vector<ItemCount> parseRewards(const Numbers& pairs);
std::vector<ItemCount> parseRewards(const Messages<pb::RewardCell>& cells);

}  // namespace game
