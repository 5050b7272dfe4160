/*
 * Runs a strip of reward cards whose state comes from the derived tab. That tab hands over its
 * rows once through `setRows`; each draw then asks `tierOf` for the current state, and a tap on a
 * card's button goes to `claim`. Entering the tab and each activity notice redraw the strip and
 * bring the first waiting reward into view.
 */
#include "app/module/activity/TierStripTab.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/goods/RewardEntry.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/ui/Bar.h"

namespace game::activity {

using namespace engine;

TierStripTab::TierStripTab(const std::string& layout, const TabOptions& options, Wording wording)
    : ActivityTab(layout, options),
      wording_(wording),
      strip_(common::listIn<Row>(get("centerNode"), sideways("View/ActivityUI/TierCard.csb"))) {
    strip_.fill = [this](View& card, Row row, int) { fillCard(card, *row); };
}

void TierStripTab::onEnter() {
    countDownToEnd("tipText", "activity.rewards_end_in");
    updateRewards();
    ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] { updateRewards(); });
}

void TierStripTab::updateRewards() {
    strip_.update(rows_);
    const auto first =
        std::ranges::find(rows_, Claim::WAITS, [this](Row row) { return tierOf(*row).claim; });
    // With nothing to claim, the strip is not scrolled.
    if (first == rows_.end()) return;
    constexpr int IN_VIEW = 3;
    // Of 8 tiers the last start is 5, so a reward waiting at index 7 scrolls to 5 and still leaves
    // three cards in view.
    const int last = std::max(int(rows_.size()) - IN_VIEW, 1);
    strip_.scrollTo(std::min(int(first - rows_.begin()), last));
}

void TierStripTab::fillCard(View& card, const pb::ActivityCell& row) {
    const Tier tier = tierOf(row);
    card.get<Label>("titleText").setText(ixo.text(wording_.title, tier.target));
    card.get("lit").setVisible(tier.claim == Claim::WAITS);
    constexpr size_t MOST_REWARDS = 6;
    std::vector<IconData> rewards = iconsOf(itemToList(parseRewards(row)));
    // Six rewards fill two lines of three; further ones are left out.
    rewards.resize(std::min(rewards.size(), MOST_REWARDS));
    common::rewardsIn(card.get("itemPanel"), std::move(rewards),
                      {.columns = 3, .scale = 2.0 / 3, .gap = 8});

    Bar& bar = card.get<Bar>("numimage");
    bar.setVisible(tier.progress.has_value());
    if (tier.progress) {
        // A target of zero is taken as 1 here to avoid dividing by zero.
        bar.setPercent(100.0 * double(*tier.progress) / double(std::max<int64_t>(tier.target, 1)));
        card.get<Label>("curText").setText(formatText("{1}/{2}", *tier.progress, tier.target));
    }

    // Exactly one of the text and the two buttons shows: the text for an unreached tier if the
    // wording asks for it, `gotButton` for a taken one, `getButton` otherwise.
    const bool inWords = tier.claim == Claim::UNREACHED && wording_.unreachedInWords;
    card.get("notText").setVisible(inWords);
    card.get("gotButton").setVisible(tier.claim == Claim::TAKEN);
    card.get("getButton").setVisible(tier.claim != Claim::TAKEN && !inWords);
    showClaim(card.get<Button>("getButton"), tier.claim);
    // The reference outlives this call because it points into the activity's message, not at a
    // local copy.
    card.click("getButton", [this, &row] { claim(row); });
}

}  // namespace game::activity
