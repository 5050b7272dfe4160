#pragma once

#include <string>
#include <vector>

#include "app/Registry.h"
#include "app/config/table/Values.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/common/controls/Labels.h"

namespace game::common {
class GAFSprite;
}

/// Small things that the growth panels and their pop-ups all show.
namespace game::character {

using common::write;

/// A string for `ex::text` in place of what the holder had: wrapped at its width, from its top.
void writeRich(engine::Node& holder, const std::string& text, bool centred = false);
/// Fills a bar; full when nothing is needed.
void showShare(engine::Node& bar, int64_t has, int64_t needs);
/// The bars "bar_own" and "bar_all" and the label "t_chips": own and universal chips against a
/// price.
void showChips(View& view, int64_t rid, int64_t needs);
void showAptitude(engine::Node& holder, int64_t rid);
/// A given power, in the middle of a holder.
void showPowerOf(engine::Node& holder, const CharacterRecord& hero);

/// Life, attack and defence of either kind, as screens show them.
std::vector<AttrAmount> mainAttributes(const CharacterRecord& hero);
/// The same, with what a step would make of them.
void showGrowth(engine::Node& holder, const CharacterRecord& now, const CharacterRecord& next);
/// The long name.
std::string attributeTitleOf(int attribute);

/// Flip-books below EFFECT_PATH around the middle of a holder, in place of what it had.
common::GAFSprite& playEffects(engine::Node& holder, const std::vector<std::string>& files,
                               bool loop = false);
/// For ever.
void blink(engine::Node& arrow);

}  // namespace game::character
