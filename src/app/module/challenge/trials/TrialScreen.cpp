/*
 * Shared behaviour of the devil trials' screens: it fetches the state and hands it to the show()
 * of the derived screen. Opening, a new day and a fresh login all lead through fetch(), so show()
 * must cope with being called repeatedly.
 */
#include "app/module/challenge/trials/TrialScreen.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/challenge/BossRules.h"
#include "app/events/ClockEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/rulers/Options.h"
#include "engine/base/Weakly.h"

namespace game::challenge {

namespace {

// Overrides only the title and the help button; the caller's other navigation flags pass through.
SubController::Navigation ofTheTrials(SubController::Navigation navigation) {
    navigation.title = TRIALS_TITLE;
    navigation.show_help = true;
    return navigation;
}

}  // namespace

TrialScreen::TrialScreen(Navigation navigation)
    : SubController(ofTheTrials(std::move(navigation))) {}

void TrialScreen::fetch() {
    ixo.user->devil.fetch(engine::weakly(this, [this](const DeviltrialsData::Data& data) {
        // The clamp keeps show()'s promise of a valid weekday: an index of 0 becomes 1, and one
        // past TRIAL_DAYS becomes TRIAL_DAYS.
        show(data.dtinfo, std::clamp(data.weekidx, 1, TRIAL_DAYS));
    }));
}

void TrialScreen::onEnter() {
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { fetch(); });
}

void TrialScreen::onLoginSuccess() {
    // Marked before the fetch, so that the fetch already sees the data as outdated.
    ixo.user->devil.markAsDirty();
    fetch();
}

void TrialScreen::onBtnHelpClick() { ixo.game->openUI(common::DEVIL_TRIALS_RULER); }

std::string difficultyName(int difficulty) {
    return ixo.text("trials.difficulty_" + std::to_string(difficulty));
}

std::string difficultyIcon(int difficulty) {
    return "View/EdenUI/gate/diffs/diff_icon_" + std::to_string(difficulty) + ".png";
}

}  // namespace game::challenge
