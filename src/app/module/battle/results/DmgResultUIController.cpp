/*
 * Shows the damage of a finished fight, books what it has earned and unlocks the way out once the
 * banner has played. viewDidLoad drives it all: showGains syncs the resources and lays out the
 * amounts, then playWorldBossEffect runs the banner and clears the lock that holds back the exit
 * button. The Look given by the subclass decides which amounts appear and how far the banner is
 * moved.
 */
#include "app/module/battle/results/DmgResultUIController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/text/DigitStrip.h"
#include "engine/text/Label.h"

namespace game::battle {

using namespace engine;

void DmgResultUIController::viewDidLoad() {
    initEffect({.show_star = false, .over = true});
    effect().setY(-look_.bannerDown);
    view().exit("btn_complete", [this] {
        if (lock) return;
        // A level-up that is still pending is dropped here, before the caller hears that the
        // screen is done.
        ixo.user->leader.clearLevelUpData();
        if (const auto told = arguments(BATTLE_DMG_RESULT).onComplete) told();
    });
    showGains();
    Node& damage = ex::set(view().get("damage"),
                           op().str(std::to_string(int64_t(arguments(BATTLE_DMG_RESULT).damage))));
    Node& dealt = view().get("dealt");
    // Half the difference in width keeps the words and the number centred together, so the text
    // has to be set first. With words 100 wide and a number 160 wide, the pair moves 30 to the
    // left.
    dealt.setX(dealt.position().x + (view().get("words").width() - damage.width()) / 2);
    playWorldBossEffect();
}

void DmgResultUIController::showGains() {
    const auto& rsync = arguments(BATTLE_DMG_RESULT).rsync;
    Node& amounts = view().get("amounts");
    amounts.setVisible(rsync != nullptr);
    // Without a reward message nothing is synced, and the damage moves to half the height of the
    // panel.
    if (!rsync) return view().get("dealt").setY(view().get("ui").height() / 2);
    const ResourceSummary synced = syncGeneral(*rsync, {.ignore_petexp = !look_.petExp});
    common::rewardsIn(view().get("items"), iconsOf(synced.lists), {.scale = 0.9});

    // Those that aren't shown stand last, and the others move to the middle.
    const auto show = [&](const char* name, bool shown, int64_t amount) {
        Label& label = amounts.get<Label>(name);
        label.setText(std::to_string(amount));
        label.parent()->setVisible(shown);
        // Each hidden amount moves the row by a sixth of its width, half of one of three equal
        // columns. If the row is 300 wide and two are hidden, it moves by 100 and the first column
        // stands in the middle.
        if (!shown) amounts.setX(amounts.position().x + amounts.width() / 6);
    };
    show("lab_coin", true, synced.gets.zcoin);
    show("lab_diamond", look_.diamonds, synced.gets.diamond);
    show("lab_dkp", look_.guildPoints, synced.gets.dkp);
}

void DmgResultUIController::playWorldBossEffect() {
    constexpr int STARS = 5;
    constexpr double PANEL_AFTER = 0.5;
    playEffect(STARS, [this] {
        after(PANEL_AFTER, [this] {
            view().get("step").setVisible(true);
            lock = false;
        });
    });
}

}  // namespace game::battle
