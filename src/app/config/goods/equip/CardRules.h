#pragma once

#include <optional>

#include "app/config/goods/equip/Card.h"
#include "app/config/table/Tables.h"

/// How cards grow: a card eats another one and takes over its levels.
namespace game {

int getCardMaxLv(const Tables& tables, const CardRow& card);

/// The level after eating a card.
int cardLevelAfter(const Tables& tables, const CardRow& card, int level, int eatenLevel);

/// What a card gives at a level. Screens round it: see below.
std::vector<AttrAmount> cardAttributes(const Tables& tables, const CardRow& card, int level);

/// One of a card's values as screens show it at a level; unchanged at a level without a factor.
int64_t cal_equip_card_attri(const Tables& tables, int level, double value);

/// The cards that a level takes; nothing beyond the last.
std::optional<int> getCardStrengthenCost(const Tables& tables, int level = 1);  ///< unused

}  // namespace game
