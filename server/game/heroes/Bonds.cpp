/*
 * Builds the list of a hero's bonds: for each bond that the tables give the hero, which of its
 * factors are present, whether it is complete, and the sum of what the complete ones add. The
 * gains of the feed level go into that same sum at the end. Leader and pet share one template,
 * which reads the role and changes nothing in it.
 */
#include "server/game/heroes/Bonds.h"

#include <algorithm>

#include "app/config/heroes/BondRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/model/heroes/HeroParsing.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

template <class Hero>
void addFeeding(const Role& role, const Hero& hero, pb::FateList& bonds) {
    // A hero that was never fed adds nothing, and the bonus stays unset if no bond has filled it.
    if (hero.feed().level() == 0) return;
    const int curve = rowOf<game::CharacterRow>(role.tables(), hero.id()).Feed_Type;
    const auto step = game::getFeedData(role.tables(), curve, int(hero.feed().level()));
    for (const game::AttrAmount& gain : step.attributes())
        game::addAttribute(*bonds.mutable_attr_bonus()->mutable_value(), gain);
}

template <class Hero>
pb::FateList describeBonds(const Role& role, const Hero& hero) {
    // A factor may be the hero itself, a pet of the role or a piece that this very hero wears, so
    // one id is tried against all three.
    const auto present = [&](int64_t id) {
        const auto isWorn = [id](const pb::EquipPos& seat) { return seat.equip().id() == id; };
        return id == hero.id() || findPet(role, id) ||
               std::ranges::any_of(hero.equip_list(), isWorn);
    };
    pb::FateList list;
    list.set_id(hero.id());
    for (const game::RelationshipRow* bond : game::bondsOf(role.tables(), hero.id())) {
        pb::Fate& fate = *list.add_fates();
        fate.set_id(bond->ID);
        fate.set_enable(game::isComplete(*bond, present));
        for (const int64_t factor : bond->ID_List)
            if (present(factor)) fate.add_factor_list(factor);
        // An incomplete bond still lists the factors that are there; it just adds no attributes.
        if (!fate.enable()) continue;
        pb::AttrBonus& bonus = *list.mutable_attr_bonus();
        for (const game::BondRaise& raise : bond->Attribute_Raise)
            game::addAttribute(raise.kind == game::BondRaise::PERCENT ? *bonus.mutable_perct()
                                                                      : *bonus.mutable_value(),
                               {raise.attribute, raise.value});
    }
    addFeeding(role, hero, list);
    return list;
}

}  // namespace

pb::FateList bondsOf(const Role& role, const pb::Leader& hero) { return describeBonds(role, hero); }
pb::FateList bondsOf(const Role& role, const pb::Pet& hero) { return describeBonds(role, hero); }

}  // namespace server
