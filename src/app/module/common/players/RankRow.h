#pragma once

#include <string>

#include "app/extension/mvc/View.h"
#include "app/model/IconData.h"

namespace game::common {

struct RankLook {
    std::string medal = "View/Common/kit/medal_{1}.png";  ///< of places 1 to 3
    std::string font = "rank";                            ///< see ImageNumber
};

/// A place in a ranking, in the middle of a holder and never larger than it: a medal for the first
/// three, digits for the others, a dash for 0, which is no place. Made at the first call.
void rankIn(engine::Node& holder, int64_t rank, const RankLook& look = {});

/// The number, or "Unranked" for 0.
std::string placeText(int64_t rank);

/// One line of a ranking.
struct RankEntry {
    int64_t rank = 0;
    IconData head = {};
    int vip = 0;
    std::string name = {};
    std::string note = {};                 ///< below the name: a guild, a time
    std::string caption = {}, score = {};  ///< what is counted, and how much
    bool own = false;                      ///< the player's own line stands out
};
/// With the player's head, name and guild.
RankEntry rankEntry(int64_t rank, const RoleSnapshot& player);

/// The usual row of a ranking, 96 high, for a list that stretches its cells:
///
///     ranking_ = &listIn<RankEntry, RankRow>(view().get("list"), {.stretch = true});
///     ranking_->fill = &RankRow::fill;
class RankRow : public View {
public:
    explicit RankRow(engine::Size size = {}) : View("View/Common/RankRow.csb", size) {}

    void show(const RankEntry& entry);
    static void fill(RankRow& row, const RankEntry& entry, int /*index*/) { row.show(entry); }
};

}  // namespace game::common
