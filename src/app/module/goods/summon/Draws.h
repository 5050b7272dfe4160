#pragma once

#include <functional>
#include <string>

#include "app/module/goods/summon/Options.h"

namespace engine {
class Node;
}
namespace game {
class View;
}

/// What the summon screens and their result screens have in common.
namespace game::summon {

/// Whether the draw is free or can be paid; a player who is short is offered more.
bool checkDraw(SummonKind pool, bool single);
/// The callback runs once the records have changed.
void sendDraw(SummonKind pool, bool single, std::function<void(const ResultOptions&)> drawn);

/// The points that a pool gives, and their shop; none for a pool without.
std::optional<SummonScoreShop> scoreOf(SummonKind pool);
/// Fills or hides a view's node of the style "score": the player's points, and the way to the shop.
void showScorePanel(View& view, SummonKind pool);

/// The picture of coins or of diamonds.
std::string currencyPicture(int64_t currency);
/// Fills a node of the style "offer": the price, struck out where a lower one stands beside it.
void showOffer(engine::Node& line, const std::string& picture, const SummonOffer& offer);

}  // namespace game::summon
