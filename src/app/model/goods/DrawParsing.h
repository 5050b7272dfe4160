/*
 * Declares the conversion of summon messages into game records, with the message classes only
 * forward-declared.
 */
#pragma once

#include "app/model/goods/Drawn.h"
#include "app/model/goods/SummonData.h"
#include "app/model/parse/Messages.h"

namespace pb {
class Drawn;
class Summon;
}  // namespace pb

namespace game {

SummonRecord parseSummon(const pb::Summon& message);
std::vector<Drawn> parseDrawn(const Messages<pb::Drawn>& reslist);

}  // namespace game
