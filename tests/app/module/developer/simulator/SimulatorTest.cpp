/*
 * Checks the simulator by looking at the figure under its actor node: which action the skeleton
 * plays after a button, and which character stands there during the timing run.
 */
#include "app/Play.h"
#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/developer/simulator/Options.h"

namespace game::simulator {
namespace {

class Simulator : public Play {
protected:
    static Character& figure() { return *common::childOf<Character>(node("actor")); }
};

TEST_F(Simulator, EachButtonPlaysItsAction) {
    enter();
    open(SIMULATOR);
    for (const char* name : {action::ATTACK, action::INJURED, action::COMBO}) {
        tap(std::string("Simulator.") + name);
        EXPECT_EQ(figure().skeleton()->action(), name);
    }
}

TEST_F(Simulator, TheTimingRunBuildsTenCharactersASecond) {
    enter();
    open(SIMULATOR, {.mode = 9});
    const auto isShown = [](size_t place) {
        return figure().data().id == ixo.data->all<CharacterRow>()[place].ID;
    };
    ASSERT_TRUE(until([&] { return isShown(5); }));
    // At ten a second, 1.03 s covers ten steps, from place 5 to place 15; the extra 0.03 s keeps
    // the check off the very edge of a step.
    wait(1.03s);
    EXPECT_TRUE(isShown(15));
}

}  // namespace
}  // namespace game::simulator
