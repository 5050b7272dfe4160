#pragma once

#include <cstdint>
#include <functional>

namespace game {
struct TalentPlace;
}

/// The requests by which the leader and pets grow. The reply goes into the records whatever has
/// become of the screen, then the callback runs. A refusal is shown and calls nothing; a request is
/// dropped while another of its kind waits.
namespace game::character {

using Answered = std::function<void()>;

void askQuality(int64_t rid, Answered done);
/// The leader takes his next form, which ends the task that stood before it.
void askJobChange(int64_t task, Answered done);
void askLevels(int64_t pet, int64_t exp, Answered done);
void askPetExp(int64_t exp, Answered done);
void askStar(int64_t rid, Answered done);
/// Kind 0 is the awakening itself.
void askAwakening(int64_t rid, int kind, int levels, Answered done);
/// Turns universal chips into the hero's own.
void askChips(int64_t rid, int64_t count, Answered done);
void askSkill(int64_t rid, int64_t skill, int levels, Answered done);
/// One level, or with `all` as many as can be paid.
void askTalent(int64_t rid, int64_t talent, const TalentPlace& place, bool all, Answered done);
void askRebirth(int64_t rid, Answered done);

}  // namespace game::character
