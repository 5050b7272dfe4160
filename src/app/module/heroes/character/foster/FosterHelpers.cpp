/*
 * Free functions that fill nodes of a view with a hero's figures: rich text, progress bars, chips,
 * aptitude, power, attribute growth and looping or single effects. They keep no state of their
 * own; what they show is worked out from their arguments, the tables and the player's holdings at
 * each call, so callers must call again after a change.
 */
#include "app/module/heroes/character/foster/FosterHelpers.h"

#include <cmath>

#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/ui/RichText.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "engine/ui/Bar.h"

namespace game::character {

using namespace engine;
using namespace common;

void writeRich(Node& holder, const std::string& text, bool centred) {
    // Clears the holder first, so a repeated call replaces the text instead of laying a second one
    // over it. Anything else placed in the holder goes as well.
    holder.removeChildren();
    const auto rich = ex::text(op().str(text)
                                   .outline({1, {28, 22, 48}})
                                   .size(holder.width(), 0)
                                   .anchor(LEFT_TOP)
                                   .y(holder.height())
                                   .to(holder));
    if (centred) rich->setTextAlign(CENTER_TOP);
}

void showShare(Node& bar, int64_t has, int64_t needs) {
    // A need of zero or less counts as met and fills the bar. The node must be a Bar, or the cast
    // throws std::bad_cast.
    dynamic_cast<Bar&>(bar).setPercent(needs > 0 ? 100.0 * double(has) / double(needs) : 100);
}

void showChips(View& view, int64_t rid, int64_t needs) {
    // The second bar adds the general chips to the hero's own: with 30 own, 20 general and 80
    // needed, the bars stand at 37.5 and 62.5 and the text gets 50 and 80.
    const int64_t own = held(getChipID(rid)), all = own + held(ITEM_CHIP_ALL);
    showShare(view.get("bar_own"), own, needs);
    showShare(view.get("bar_all"), all, needs);
    write(view, "t_chips", ixo.text("common.number_of_chips_members_friends", all, needs));
}

void showAptitude(Node& holder, int64_t rid) {
    QualificationsOptions aptitude{.leader = isLeader(rid)};
    // The leader is marked by the flag alone; a hero without a row keeps the default aptitude.
    if (const CharacterRow* row = getCharacterRow(rid); row && !aptitude.leader)
        aptitude.qua = row->Qualifications;
    aptitudeIn(holder, aptitude);
}

void showPowerOf(Node& holder, const CharacterRecord& hero) {
    powerIn(holder, {.pow = ixo.calculator->calculate(hero).power}, {PowAlign::CENTERED, 6});
}

std::vector<AttrAmount> mainAttributes(const CharacterRecord& hero) {
    const AttrList all = ixo.calculator->calculate(hero).attrib_list_show;
    std::vector<AttrAmount> amounts;
    // This order is the order of the lines in showGrowth, whose line height allows for exactly
    // five.
    for (const int id :
         {Attrib::MAXHP, Attrib::PHYATT, Attrib::MAGATT, Attrib::PHYDEF, Attrib::MAGDEF})
        amounts.push_back({id, all[id]});
    return amounts;
}

void showGrowth(Node& holder, const CharacterRecord& now, const CharacterRecord& next) {
    const auto rounded = [](const CharacterRecord& hero) {
        std::vector<AttrAmount> amounts = mainAttributes(hero);
        // Both sides are rounded before they are compared, so the growth agrees with the whole
        // numbers: 100.4 and 100.6 become 100 and 101.
        for (AttrAmount& amount : amounts) amount.value = std::round(amount.value);
        return amounts;
    };
    showAttributes(holder, attributeLines(rounded(now), rounded(next)),
                   {.lineHeight = holder.height() / 5, .fontSize = 18});
}

std::string attributeTitleOf(int attribute) {
    return ixo.string(attributeTitle(*ixo.data, attribute), "");
}

// All files play on one sprite in the middle of the holder. The holder owns it, so the reference
// returned holds only until the holder is cleared, as by the next call here.
GAFSprite& playEffects(Node& holder, const std::vector<std::string>& files, bool loop) {
    holder.removeChildren();
    GAFSprite& sprite =
        ex::set(*make<GAFSprite>(), op().pos(holder.width() / 2, holder.height() / 2).to(holder));
    for (const std::string& file : files)
        sprite.createGAF({.url = EFFECT_PATH + file, .loop = loop, .origin = GAFOrigin::CENTER});
    return sprite;
}

void blink(Node& arrow) {
    constexpr double FADE = 0.8;
    // One cycle out and in takes 1.6 s and repeats until the arrow's actions are stopped.
    arrow.run(act::forever(act::sequence(act::fadeOut(FADE), act::fadeIn(FADE))));
}

}  // namespace game::character
