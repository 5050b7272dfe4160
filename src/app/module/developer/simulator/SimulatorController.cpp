/*
 * Shows one character as the arguments ask: a figure with a button for each action, or one of two
 * cards; other modes start a timing run. viewDidLoad picks the branch. The timing run builds one
 * figure at each tick of a timer, with its place kept in no_ and the sum in tm_, until the table
 * is used up.
 */
#include "app/module/developer/simulator/SimulatorController.h"

#include <cstdio>
#include <ctime>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/PetCardCell.h"
#include "engine/base/Log.h"
#include "engine/ui/CheckBox.h"

namespace game::simulator {

namespace {

using namespace engine;
using namespace action;

// Each entry is both an action and the name of a button in the layout, so a new entry needs a
// button of that name.
constexpr const char* ACTIONS[] = {IDLE,        ATTACK, DEAD,  MOVE,   RUN,    INJURED, INJUREING,
                                   ATTACK_IDLE, WIN,    COMBO, SKILL1, SKILL2, SKILL3,  EFFECT};
// The interval between two figures; it isn't part of the measured time.
constexpr double TIMING_STEP = 0.1;

void report(const std::string& what, double seconds) {
    char number[32];
    std::snprintf(number, sizeof number, "%.3f", seconds);
    logInfo("simulator", what + number);
}

}  // namespace

void SimulatorController::viewDidLoad() {
    const SimulatorDefine& define = arguments(SIMULATOR);
    if (!define.mode) return;
    Node& card = view().get("card");
    switch (*define.mode) {
        case SimulatorDefine::FIGURE:
            return showFigure(define);
        case SimulatorDefine::PET_CARD:
            card.add(make<common::PetCardCell>(
                common::PetCardOptions{.rid = define.id, .disableClick = true}));
            // The cards play no actions, so the node "ui" is hidden.
            return view().get("ui").setVisible(false);
        case SimulatorDefine::FULL_CARD:
            card.add(make<common::CharacterCard>(common::CharacterCardOptions{
                .id = define.id, .expand = common::CharacterCardOptions::WHOLE}));
            return view().get("ui").setVisible(false);
        default:
            // TIMING has no case of its own and lands here too. The id is kept so that performTest
            // can stop the timer.
            timing_ = every(TIMING_STEP, [this] { performTest(); });
    }
}

void SimulatorController::showFigure(const SimulatorDefine& define) {
    // figure_ is set before the buttons are bound, as their handlers use it without a test.
    figure_ = loadRole({.id = define.id}, Facing::RIGHT, view().get("actor"), {.showBase = true});
    figure_->skeleton()->setAvatar({define.weapon, define.wing, define.head});
    for (const char* name : ACTIONS) configAction(name);
}

void SimulatorController::configAction(const char* name) {
    view().get<Button>(name).setTitle(name);
    // Only the pointer is captured, which works because the names in ACTIONS have static storage.
    // The check box is read at the click, so changing it doesn't touch an action already started.
    view().click(name, [this, name] {
        figure_->setAction(name, {.loop = view().get<CheckBox>("loop").selected()});
    });
}

void SimulatorController::performTest() {
    const auto& characters = ixo.data->all<CharacterRow>();
    // The end is tested before the row is read, so an empty table stops at once. With 3
    // characters, three ticks build figures and the fourth reports the total.
    if (no_ == characters.size()) {
        stop(timing_);
        return report("perform test end totally time:", tm_);
    }
    const int64_t id = characters[no_++].ID;
    const std::clock_t start = std::clock();
    Node& actor = view().get("actor");
    // The former figure is removed after the clock has started, so clearing it counts towards the
    // time of the next one.
    actor.removeChildren();
    loadRole({.id = id}, Facing::RIGHT, actor, {.showBase = true});
    const double seconds = double(std::clock() - start) / CLOCKS_PER_SEC;
    tm_ += seconds;
    report("perform test id:" + std::to_string(id) + ", cost time:", seconds);
}

}  // namespace game::simulator
