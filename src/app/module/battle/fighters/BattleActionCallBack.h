#pragma once

#include <string>

namespace game::battle {

class BattleBaseRole;

/// Turns what happens in the animation of a unit's figure into what its view does next.
class BattleActionCallBack {
public:
    static void attach(BattleBaseRole& role);

private:
    static void onComplete(BattleBaseRole& role);
    static void onEvent(BattleBaseRole& role, const std::string& name);
};

}  // namespace game::battle
