/*
 * Shows the rules and prizes of the fight against the mascot and leads to the team screen for it.
 * Rules and prizes come from the activity's configuration and are set once, while the fights left
 * are read from the shared activity record on entering and again on each tap.
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/heroes/team/Options.h"
#include "proto/activity.pb.h"

namespace game::activity {

using namespace engine;

namespace {

const pb::ActivityState::Mascot& mascotToday() { return ixo.user->activity.state().tibbo_musou(); }

int64_t challengesLeft() {
    // Held at 0 from below: 3 allowed and 1 fought leaves 2, while 3 allowed and 4 fought leaves 0
    // and not -1, which fight() would let through.
    return std::max<int64_t>(mascotToday().max_challenge_times() - mascotToday().challenge_times(),
                             0);
}

void fight() {
    if (challengesLeft() == 0) return ixo.game->showTip(ixo.text("activity.no_fights_left"));
    // The battle is of the mascot's type, but the formation asked for is the PVE one.
    ixo.game->openUI(team::TEAM, {.type = BattleType::PUMO_ACT,
                                  .args = {.stage = MASCOT_STAGE, .formation = BattleType::PVE}});
}

/// The way into the fight against the mascot, with its rules and prizes.
class PumoFightController : public ActivityTab {
public:
    explicit PumoFightController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/ActivityPumoUI.csb", options) {
        const pb::ActivityConf::Mascot& mascot = conf().tibbo_musou_conf();
        // A number of 0 means no rules are named, and the label keeps the layout's text.
        if (const int64_t rules = numberIn(mascot.show_str()))
            get<Label>("explain").setText(ixo.string(rules));
        common::rewardsIn(
            get("bg1"), iconsOf(mascot.show_rewards()),
            {.scale = 0.9, .align = anchor::LEFT_CENTER, .icon = {.enableTipOnIcon = true}});
        click("fightBtn", fight);
    }

    void onEnter() override {
        get<Label>("fight_num")
            .setText(ixo.text("common.left_today_of", challengesLeft(),
                              mascotToday().max_challenge_times()));
    }
};

const TabKind pumoFight{activity_kind::MASCOT, tab<PumoFightController>};

}  // namespace

}  // namespace game::activity
