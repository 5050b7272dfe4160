#pragma once

#include "server/game/Role.h"
#include "server/game/story/GuideOccasions.h"

/// A role's way through the tutorial. The client shows one guide at a time, the one it heard of
/// last.
namespace server {

/// Null for a guide that isn't under way.
pb::Guide* findGuide(Role& role, int64_t guide);
bool isGuideOver(const Role& role, int64_t guide);
/// Hands a guide out, once in a role's life, and only if it has a script.
void beginGuide(Role& role, int64_t guide);
/// Begins the guide that is due, unless the player is in the middle of a story or of another guide.
/// A weak one can be interrupted, and one that has nothing left to show is over.
void offerGuide(Role& role, Moment moment);
/// A battle may have begun it, which the server doesn't know. Its `Next` begins, or whatever else
/// is due; else the guide that it has interrupted is handed out again.
void endGuide(Role& role, int64_t guide);

}  // namespace server
