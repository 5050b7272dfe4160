#pragma once

namespace pb {
class GameEventList;
}  // namespace pb

namespace game {

/// Story events go on or are over.
void parseEventList(const pb::GameEventList& message);

}  // namespace game
