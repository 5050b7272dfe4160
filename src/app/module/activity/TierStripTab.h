#pragma once

#include <optional>
#include <string>

#include "app/config/table/Values.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/lists/CellList.h"

namespace pb {
class ActivityCell;
}

namespace game::activity {

using common::Claim;

/// A tab that is a strip of cards, one for each tier of a measure. Its layout has the styles
/// "timer" and "strip".
class TierStripTab : public ActivityTab {
public:
    void onEnter() override;

protected:
    using Row = const pb::ActivityCell*;  ///< in the activity's message, which the tab holds

    /// How a tier stands now.
    struct Tier {
        Claim claim = Claim::UNREACHED;
        int64_t target = 0;
        std::optional<int64_t> progress = {};  ///< none: the card shows no bar
    };
    struct Wording {
        TextName title;  ///< of a card, with a place for its target
        /// An unreached tier says so in words, in place of a dimmed button.
        bool unreachedInWords = false;
    };

    TierStripTab(const std::string& layout, const TabOptions& options, Wording wording);

    /// Once, in the constructor.
    template <class Rows>
    void setRows(const Rows& rows) {
        for (const pb::ActivityCell& row : rows) rows_.push_back(&row);
    }
    /// The strip stays where it is.
    void redraw() { strip_.redraw(); }

    virtual Tier tierOf(const pb::ActivityCell& row) const = 0;
    virtual void claim(const pb::ActivityCell& row) = 0;

private:
    /// Draws anew, with the first reward that waits in view.
    void updateRewards();
    void fillCard(View& card, const pb::ActivityCell& row);

    Wording wording_;
    std::vector<Row> rows_;
    common::CellList<Row>& strip_;
};

}  // namespace game::activity
