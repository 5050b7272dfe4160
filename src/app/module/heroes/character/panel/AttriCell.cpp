/*
 * Shows a hero's grade and five attribute values in a small panel. The constructor writes the
 * captions once; updateUI then computes the attributes anew and fills in the numbers. Labels are
 * found by a name built from the attribute's number, so VALUES and the node names in the layout
 * have to agree.
 */
#include "app/module/heroes/character/panel/AttriCell.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/panel/HeroView.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr int VALUES[] = {Attrib::MAXHP, Attrib::PHYATT, Attrib::MAGATT, Attrib::PHYDEF,
                          Attrib::MAGDEF};

/// A leader's grade follows the stars, but for other players' leaders who were reborn.
QualificationsOptions gradeOf(const HeroView& hero, int natural) {
    const CharacterRecord& record = hero.record;
    const bool reborn = record.rebornLv() > 0;
    // When isLeader is false, a leader with rebornLv 0 still gets its stars, but one with rebornLv
    // 2 falls through and is graded by `natural`.
    if (hero.leader && (isLeader(record.id) || !reborn))
        return {.leader = true, .star = record.star, .reborn = reborn};
    // A natural value of 0, as when the attributes could not be computed, gives default options.
    return natural > 0 ? QualificationsOptions{.qua = natural} : QualificationsOptions{};
}

}  // namespace

AttriCell::AttriCell() : View("View/Character/AttriCell.csb") {
    const auto caption = [this](int attribute) {
        get<Label>("key_" + std::to_string(attribute))
            .setText(ixo.string(attributeTitle(*ixo.data, attribute)));
    };
    caption(Attrib::NATURAL);
    for (const int attribute : VALUES) caption(attribute);
    get("grade").add(make<QualificationsIcon>(QualificationsOptions{.anc = RIGHT_CENTER}));
}

void AttriCell::updateUI(const HeroView& hero) {
    const RoleAttrib attributes = hero.attributes();
    const AttrList& shown = attributes.attrib_list_show;
    // Kept so that getPow need not compute the attributes again.
    power_ = attributes.power;
    // Rounded to whole numbers, halves away from zero: 1250.5 is shown as 1251.
    for (const int attribute : VALUES)
        get<Label>("val_" + std::to_string(attribute))
            .setText(std::to_string(std::llround(shown[attribute])));
    childOf<QualificationsIcon>(get("grade"))->update(gradeOf(hero, int(shown[Attrib::NATURAL])));
    click("i_bg", [id = hero.ownId()] { ixo.game->openUI(CHARACTER_ATTRI, {.id = id}); });
    get("i_bg").setEnabled(hero.ismine());
}

}  // namespace game::character
