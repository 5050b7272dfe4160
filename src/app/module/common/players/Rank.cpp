/*
 * Draws a rank as a medal, digits or a dash by creating all three marks once and showing the one
 * that fits; placeText gives the rank as text.
 */
#include "app/module/common/players/Rank.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/module/common/icons/Numbers.h"

namespace game::common {

using namespace engine;

namespace {

constexpr int MEDALS = 3;

// Scales down, never up: a mark of 120 by 80 in a holder of 60 by 60 gets min(1, 0.5, 0.75) = 0.5.
// A holder without a size leaves the scale alone.
void shrinkInto(const Node& holder, Node& mark) {
    if (holder.width() <= 0 || holder.height() <= 0) return;
    mark.setScale(std::min({1.0, holder.width() / mark.width(), holder.height() / mark.height()}));
}

}  // namespace

void rankIn(Node& holder, int64_t rank, const RankLook& look) {
    if (!holder.find("medal")) {
        const ex::Op middle = op().pos(holder.width() / 2, holder.height() / 2).to(holder);
        ex::sprite(middle.with(op().name("medal")));
        ex::set(*make<ImageNumber>(NumberOptions{.font = look.font}),
                middle.with(op().name("place")));
        ex::label(middle.with(op().name("unranked").str("–").fontSize(30).anchor(CENTER)));
    }
    auto& medal = holder.get<Sprite>("medal");
    auto& place = holder.get<ImageNumber>("place");
    medal.setVisible(rank >= 1 && rank <= MEDALS);
    place.setVisible(rank > MEDALS);
    holder.get("unranked").setVisible(rank < 1);
    if (medal.visible() && medal.setPicture(formatText(look.medal, rank)))
        shrinkInto(holder, medal);
    if (!place.visible()) return;
    // The digits come first, because the fit depends on the width they give the mark.
    place.setNum(rank);
    shrinkInto(holder, place);
}

std::string placeText(int64_t rank) {
    return rank > 0 ? std::to_string(rank) : ixo.text("common.not_ranked");
}

}  // namespace game::common
