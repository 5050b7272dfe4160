#pragma once

#include <cstdint>

#include "app/events/Channels.h"
#include "app/events/Event.h"
#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

/// What the things on the battlefield tell the battle scene, and the scene its listeners.
namespace game {

namespace combat {
struct ManualRequest;
}

// ---- From the scene

/// A round is decided.
inline constexpr Event<> BATTLE_RESULT_EVENT{"battle_result_event", channel::BATTLE};
/// The player or the story asks for a combo.
inline constexpr Event<> BATTLE_START_COMBO_EVENT{"battle_start_combo_event", channel::BATTLE};
/// The cut-scene of a combo is over.
inline constexpr Event<> BATTLE_END_COMBO_EVENT{"battle_end_combo_event", channel::BATTLE};

// ---- To the scene

inline constexpr Event<> BATTLE_SHAKE_EVENT{"battle_shake_event", channel::BATTLE};
// Nobody posts the next two.
inline constexpr Event<> BATTLE_PAUSE_EVENT{"battle_pause_event", channel::BATTLE};
inline constexpr Event<> BATTLE_RESUME_EVENT{"battle_resume_event", channel::BATTLE};

/// A moment in the animation of a combo.
enum class ComboCue { CAMERA = 1, IMAGE, ENEMY, END, LIGHT, POWER, DAMAGE };
inline constexpr Event<ComboCue> BATTLE_COMBO_EVENT{"battle_combo_event", channel::BATTLE};

/// Whether the buttons work: not while the leader's cast bar runs.
inline constexpr Event<bool> BATTLE_CHANGEBTN_EVENT{"battle_changebtn_event", channel::BATTLE};

/// The aim has been dragged, or the leader's skill goes on. The scene knows which skill it is.
struct SkillRequest {
    const combat::ManualRequest& request;
};
inline constexpr Event<SkillRequest> BATTLE_SKILL_EVENT{"battle_skill_event", channel::BATTLE};
/// The drag marker is gone.
inline constexpr Event<> BATTLE_DRAG_EVENT{"battle_drag_event", channel::BATTLE};

/// Five times in the course of a robber's skill. Nobody listens.
struct Robbery {
    int charge = 0;      ///< unused
    engine::Vec2 point;  ///< unused: on the screen
};
inline constexpr Event<Robbery> BATTLE_ROBBERS_EVENT{"battle_robbers_event", channel::BATTLE};

struct Drop {
    engine::Node& carrier;  ///< the unit that falls
    int64_t id = 0;
};
inline constexpr Event<Drop> BATTLE_DROP_EVENT{"battle_drop_event", channel::BATTLE};
/// A box of this kind has reached its counter.
inline constexpr Event<int> BATTLE_DROP_GET_EVENT{"battle_drop_get_event", channel::BATTLE};

/// The boss's life, in percent.
inline constexpr Event<double> BATTLE_BOSSHP_EVENT{"battle_bosshp_event", channel::BATTLE};

// Units of the player's side name themselves by their combo button, 0 for none.
inline constexpr Event<int> BATTLE_DEAD_EVENT{"battle_dead_event", channel::BATTLE};
struct UnitHp {
    int skillIndex = 0;
    double percent = 0;
};
inline constexpr Event<UnitHp> BATTLE_HP_EVENT{"battle_hp_event", channel::BATTLE};
struct UnitSilence {
    int skillIndex = 0;
    bool on = false;
};
inline constexpr Event<UnitSilence> BATTLE_SLIENT_EVENT{"battle_slient_event", channel::BATTLE};

}  // namespace game
