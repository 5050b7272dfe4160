#pragma once

#include "app/extension/mvc/View.h"
#include "app/services/arena/RankManager.h"

namespace game::rank {

/// The card of one place, for every kind of leaderboard.
class RankCell : public View {
public:
    RankCell() : View("View/Rank/RankCell.csb") {}

    void show(RankingType type, const RankList::Entry& entry);
    /// What a tap on that card opens; for achievements nothing.
    static void open(RankingType type, const RankList::Entry& entry);

private:
    void showPet(const RankList::Entry& entry);
    void showGuild(const RankList::Guild& guild);
    void showPower(int64_t power);
    void showCount(const std::string& caption, int64_t count);
    /// Shows a node that only some kinds have.
    engine::Node& part(std::string_view name);
};

/// In the middle of a holder, on grey places.
void starsIn(engine::Node& holder, int stars);

}  // namespace game::rank
