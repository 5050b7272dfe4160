#pragma once

namespace game {

/// How the leader and the pets grow. Each way is a tab of their foster screens; the leader's level
/// rises by itself.
enum class Growth { QUALITY, LEVEL, SKILL, STAR, TALENT, REBIRTH };

}  // namespace game
