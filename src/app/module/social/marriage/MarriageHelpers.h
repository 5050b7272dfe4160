#pragma once

#include <functional>
#include <string>

#include "app/components/figures/CharacterLook.h"
#include "app/config/Facing.h"
#include "app/config/social/Marriage_Jiezhi.h"
#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/model/parse/Messages.h"
#include "app/model/social/MarriageData.h"

namespace pb {
class WeddingGifts;
}

/// What the marriage screens share.
namespace game::marriage {

/// The player's.
MarriageData& record();
/// Replaces the guests' gifts of the church, if the player is still in one.
void syncDiamondList(const Messages<pb::WeddingGifts>& list);

/// Calls back when the church that the player is in closes, as long as the owner is in the scene.
void onChurchClosed(engine::Node& owner, std::function<void()> closed);

/// "2026/05/16 14:00:00"
std::string deadlineText(LocalTime time);
/// Markup of a diamond and an amount.
std::string diamonds(int64_t amount);
/// A line of markup that stands by its holder's anchor; made at the first call.
void richIn(engine::Node& holder, std::string markup, double fontSize = 22);

/// A picture of which there is one for each kind of marriage, "card_{1}.png"; the first for a kind
/// that there isn't.
std::string pictureOfKind(std::string_view pattern, int kind);
/// A ring's picture and sparkle, in a node of the style "ring".
void showRing(engine::Node& holder, const Marriage_JiezhiRow& ring);
void showFigure(engine::Node& holder, const CharacterLook& look, Facing facing);
/// The player and the partner face each other in the nodes "boy" and "girl".
void showCouple(const View& view);

}  // namespace game::marriage
