/*
 * Decides whether a reply's gains get the reward screen, a tip or nothing.
 */
#include "app/manager/ShowRewards.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/story/Options.h"

namespace game {

void showRewards(const ResourceSummary& summary, std::function<void()> seen) {
    constexpr size_t MOST = 50;  // kinds of things that the screen can take
    const ResourceChange& gets = summary.gets;
    // With 49 kinds the screen still opens, with 50 there is just the tip. `seen` isn't called
    // then, nor when there is nothing to show.
    if (gets.items.size() >= MOST) return ixo.game->showTip(ixo.text("common.too_many_rewards"));
    if (summary.lists.empty() && !gets.zcoin && !gets.diamond && !gets.petexp && !gets.roleexp)
        return;
    ixo.game->openUI(story::SHOW_REWARD, {summary, std::move(seen)});
}

}  // namespace game
