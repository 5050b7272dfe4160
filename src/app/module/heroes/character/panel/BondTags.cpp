/*
 * Turns a hero's bonds into tags and lists them, lit or grey. For the player's own hero the state
 * comes from the pets' data, for anybody else's from the fates in the record. The list and the
 * background share one tap handler, which does nothing while owner_ is 0.
 */
#include "app/module/heroes/character/panel/BondTags.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/heroes/BondRules.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/panel/HeroView.h"

namespace game::character {

using namespace engine;

namespace {

constexpr Color LIT{255, 247, 192}, GREY{191, 191, 191};

std::vector<FateTag> ownFates(int64_t character) {
    std::vector<FateTag> tags;
    // A bond is enabled when none of its states is false, so one without any states counts as
    // complete.
    for (const auto& [bond, state] : ixo.user->pets.getRelationshipState(character))
        tags.push_back({bond, std::count(state.begin(), state.end(), false) == 0});
    return tags;
}

/// The record's states belong to the table's bonds by their positions, not by their ids.
std::vector<FateTag> fatesOf(const CharacterRecord& record) {
    std::vector<FateTag> tags;
    for (const RelationshipRow* bond : bondsOf(*ixo.data, record.id)) tags.push_back({bond});
    // Hidden fates take no tag. With fates hidden, enabled and disabled in this order, the first
    // tag is lit and the second stays grey. Fates beyond the last tag are dropped, and tags
    // without a fate keep `enable` false.
    auto tag = tags.begin();
    for (const Fate& fate : record.fate_list.fates)
        if (bondKind(fate.id) != BondKind::HIDDEN && tag != tags.end())
            (tag++)->enable = fate.enable;
    return tags;
}

}  // namespace

void YFNode::setData(const FateTag& tag) {
    ex::set(get("name"), op().str(ixo.string(tag.bond->Name_ID)).strColor(tag.enable ? LIT : GREY));
    get("lit").setVisible(tag.enable);
}

YFUI::YFUI()
    : View("View/Common/yf/YFUI.csb"),
      tags_(common::listIn<FateTag, YFNode>(get("n_node"), {.columns = 2, .gap = 0, .empty = {}})) {
    // Reads owner_ at the time of the tap, so the handlers set here once serve whichever hero is
    // shown later.
    const auto explain = [this] {
        if (owner_) ixo.game->openUI(CHARACTER_ATTRI, {.id = owner_, .toBottom = true});
    };
    click("i_bg", explain);
    tags_.tapped = [explain](const FateTag&, int) { explain(); };
    tags_.fill = [](YFNode& node, const FateTag& tag, int) { node.setData(tag); };
}

void YFUI::updateUI(const HeroView& hero) {
    // Set before the tags are gathered, since it also decides which of the two sources is read.
    owner_ = hero.ismine() ? hero.ownId() : 0;
    tags_.show(owner_ ? ownFates(owner_) : fatesOf(hero.record));
    get("none").setVisible(tags_.items().empty());
}

std::string describeRaises(const RelationshipRow& bond) {
    std::string words;
    // The comma goes in front of every raise but the first; a bond without raises gives an empty
    // string.
    for (const BondRaise& raise : bond.Attribute_Raise) {
        if (!words.empty()) words += ",";
        words += ixo.string(attributeTitle(*ixo.data, raise.attribute)) +
                 ixo.text("character.plus_sign") + formatText("{1}", raise.value) +
                 (raise.kind == BondRaise::FLAT ? "" : "%");
    }
    return words;
}

}  // namespace game::character
