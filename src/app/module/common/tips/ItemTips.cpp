/*
 * Builds the tips for goods. createItemTip() looks up the config of an id and picks the tip class,
 * whose sync() then fills the layout from the icon data. The helpers turn config rows into texts
 * and attribute lines. EquipTip sets its description before the destiny text, which is placed by
 * the description's height. ChestTip keeps its things in contents_, which the table reads through
 * callbacks, so a change has to be followed by reloadData().
 */
#include "app/module/common/tips/ItemTips.h"

#include "app/Registry.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/extension/ui/TableNode.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Log.h"

namespace game::common {

using namespace engine;

namespace {

constexpr int ATTRIBUTE_ROWS = 4, CHEST_COLUMNS = 3;
constexpr double ATTRIBUTE_ROOM = 150, DESTINY_GAP = 40, DESTINY_TITLE_GAP = 34;

bool isKind(const ItemConfig& config, ItemKind kind) {
    return config.item && config.item->KIND == kind;
}

/// Of a piece that the player has, as it is now.
std::vector<EquipAttribute> attributesOfPiece(const IconData& piece) {
    // A guid found among the player's equipment wins: id, level and star come from that record,
    // and those in the icon data are ignored.
    if (const EquipRecord* owned = ixo.user->equips.getEquip(piece.guid))
        return getEquipAttributes(*ixo.data, owned->id, owned->level, owned->star);
    // Without a record the icon data describes the piece, and a level, star or bless level that it
    // lacks counts as 0.
    return getEquipAttributes(*ixo.data, piece.id, piece.level.value_or(0), piece.star.value_or(0),
                              piece.bless_level.value_or(0));
}

/// "30", "12.5%" or "30+12.5%".
std::string amountText(double flat, double percent) {
    // A part that is zero or less is left out, so two zeros give an empty string.
    std::string text = flat > 0 ? formatText("{1}", flat) : "";
    if (percent > 0) text += (text.empty() ? "" : "+") + formatText("%.1f%%", percent);
    return text;
}

/// A line for each skill; the first is active from bless level 0 on, the second from 1 …
std::string destinyText(const EquipRow& equip, std::optional<int> bless, Color inactive) {
    std::string text;
    // The index is also the bless level a skill needs, so a skill without a row is skipped but
    // still counted. At bless level 1 the skills at index 0 and 1 are active and the one at index
    // 2 is not.
    for (int i = 0; i < std::ssize(equip.Destiny_Skill); ++i) {
        const auto* skill = ixo.data->find<SkillRow>(equip.Destiny_Skill[i].id);
        if (!skill) continue;
        const bool active = bless && i <= *bless;
        // Without a bless level no skill is active, yet the text still gets its values, as at
        // level 0.
        const std::vector<std::string> gains = blessedGains(*ixo.data, *skill, bless.value_or(0));
        const std::vector<TextValue> values(gains.begin(), gains.end());
        const std::string line = (text.empty() ? "" : "\n") + ixo.string(skill->Skill_Name) + ":" +
                                 formatText(ixo.string(skill->Destiny_Dsr, ""), std::span(values)) +
                                 " " +
                                 ixo.text(active ? "goods.bond_active" : "goods.bond_inactive");
        text += ex::RichText::TXT(line, active ? Color{0, 255, 0} : inactive, 15);
    }
    return text;
}

}  // namespace

std::string itemDescription(int64_t id) {
    const TextId text = getItemConfig(*ixo.data, id).description();
    return text ? ixo.string(text) : "";
}

std::string wearLevelText(const EquipRow& equip, TextName ending) {
    return std::to_string(equip.Equip_Level) + ixo.text(ending);
}

// Reads the first buff of the skill alone; without one, or without a row for it, the list is
// empty. Each effect grows evenly with the bless level, and shares count in tenths of a percent. A
// flat 20 growing by 5 and a share of 100 growing by 10 are 30 and 120 at bless level 2, which
// gives "30+12.0%".
std::vector<std::string> blessedGains(const Tables& tables, const SkillRow& skill, int bless) {
    std::vector<std::string> gains;
    const auto* buff =
        skill.Buff_ID2.empty() ? nullptr : tables.find<BuffRow>(skill.Buff_ID2.front().id);
    if (!buff) return gains;
    for (const BuffEffect& effect : buff->Value_Eff)
        gains.push_back(amountText(effect.amount.flat + buff->Grow_Para.flat * bless,
                                   (effect.amount.share + buff->Grow_Para.share * bless) / 10));
    return gains;
}

std::vector<AttributeLine> itemAttributes(const IconData& data, int cardLevel) {
    const ItemConfig config = getItemConfig(*ixo.data, data.id);
    if (config.equip) return attributeLines(attributesOfPiece(data));
    // C_ID of a fragment is the id of the whole piece, which is looked up here without a level or
    // star.
    if (isKind(config, ItemKind::EQUIP_FRAGMENT))
        return attributeLines(getEquipAttributes(*ixo.data, config.item->C_ID));
    const CardRow* card = isKind(config, ItemKind::CARD_FRAGMENT)
                              ? ixo.data->find<CardRow>(config.item->C_ID)
                              : config.card;
    // Neither equipment, a card nor a fragment of them, or a card fragment whose card has no row:
    // there is nothing to list.
    if (!card) return {};
    return attributeLines(cardAttributes(*ixo.data, *card, cardLevel));
}

std::shared_ptr<BaseTip> createItemTip(TipContent content) {
    const ItemConfig config = getItemConfig(*ixo.data, content.data.id);
    // Tested first, so a thing that lets the player pick one gets the chest tip even if a later
    // test would fit it too.
    if (config.item && config.item->FUNCTION.code == ItemFunction::PICK_ONE)
        return make<ChestTip>(std::move(content));
    if (config.equip || config.card || isKind(config, ItemKind::EQUIP_FRAGMENT) ||
        isKind(config, ItemKind::CARD_FRAGMENT))
        return make<EquipTip>(std::move(content));
    return make<ItemTip>(std::move(content));
}

// ---- an item -----------------------------------------------------------------------------------

ItemTip::ItemTip(TipContent content)
    : BaseTip("View/Common/ItemTip.csb", 150, std::move(content)) {}

void ItemTip::sync(const IconData& data) {
    itemIconIn(get("icon"), {data});
    setName(itemName(data.id));
    setType(ixo.text("goods.item_word"));
    setDescription(described(itemDescription(data.id)));
    get("lab").setVisible(data.id != ROLE_EXP_ID);
    get<Label>("lab.has").setText(std::to_string(held(data.id)));
}

// ---- equipment and cards -----------------------------------------------------------------------

EquipTip::EquipTip(TipContent content)
    : BaseTip("View/Common/EquipTip.csb", 200, std::move(content)) {}

void EquipTip::sync(const IconData& data) {
    const ItemConfig config = getItemConfig(*ixo.data, data.id);
    itemIconIn(get("icon"), {data});
    setName(itemName(data.id));
    // Fragments have neither an equip nor a card row here, so they are called items although they
    // share this tip.
    setType(ixo.text(config.equip  ? "goods.equipment_word"
                     : config.card ? "goods.card_word"
                                   : "goods.item_word"));
    get<Label>("require").setText(config.equip ? wearLevelText(*config.equip)
                                               : ixo.text("goods.how_many_owned", held(data.id)));
    setDescription(described(itemDescription(data.id)));
    showAttributes(itemAttributes(data));
    showDestiny(config.equip, data.bless_level);
}

void EquipTip::showAttributes(const std::vector<AttributeLine>& attributes) {
    std::vector<LabelRoom> names;
    // The layout has a fixed set of rows: attributes past the fourth are not shown, and rows
    // without an attribute are hidden and emptied.
    for (int i = 0; i < ATTRIBUTE_ROWS; ++i) {
        auto& name = get<Label>("att_" + std::to_string(i + 1));
        auto& value = get<Label>("val_" + std::to_string(i + 1));
        const bool there = i < std::ssize(attributes);
        ex::set(name, op().visible(there).str(there ? attributes[i].name : ""));
        ex::set(value, op().visible(there).str(there ? attributes[i].now : ""));
        // Name and value share the room of a row, so the value's text must be set before its width
        // is read. A value 40 wide leaves 150 - 40 = 110 for the name.
        names.push_back({&name, ATTRIBUTE_ROOM - value.width()});
    }
    // Done after the loop, because the names are shrunk together and need the room of every row.
    shrinkAlike(names);
}

void EquipTip::showDestiny(const EquipRow* equip, std::optional<int> bless) {
    Node& holder = get("des.txt_bless");
    holder.setVisible(equip && equip->Destiny_C > 0);
    // Also keeps the code below from using a null equip, as cards and fragments pass one.
    if (!holder.visible()) return;
    ex::RichText& text = textIn(holder, destinyText(*equip, bless, BROWN));
    // Offsets run downwards from the holder: below a description 60 high the title sits at -94 and
    // the text at -100.
    text.setY(-descriptionHeight() - DESTINY_GAP);
    holder.get("destiny_txt").setY(-descriptionHeight() - DESTINY_TITLE_GAP);
    fit(text.height() + DESTINY_GAP);
}

// ---- a chest of choice -------------------------------------------------------------------------

ChestTip::ChestTip(TipContent content)
    : BaseTip("View/Common/ChestTip.csb", 270, std::move(content)) {
    fit();
    Node& holder = get("list");
    // The last row may be partly filled, so the count is rounded up: 4 things make (4 + 2) / 3 = 2
    // rows, and none make 0. The callbacks read contents_ when they are called, not when the table
    // is made. The table must exist before sync(), which reloads it.
    list_ = ex::table(
        {.count = [this] { return int(contents_.size() + CHEST_COLUMNS - 1) / CHEST_COLUMNS; },
         .size = {0, 85},
         .make = [] { return make<View>("View/Common/ItemSelector_Item.csb"); },
         .fill = [this](View& row, int index) { fillRow(row, index); },
         .arrow = "View/Common/img/common_img_arrow.png"},
        op().size(417, 174).anchor(CENTER).pos(holder.width() / 2, holder.height() / 2).to(holder));
}

void ChestTip::sync(const IconData& data) {
    const auto* row = ixo.data->find<ItemRow>(data.id);
    const bool choice = row && row->FUNCTION.code == ItemFunction::PICK_ONE;
    if (!choice) logWarning("tip", "function data not found");
    // For anything but a chest of choice the list is emptied, so no contents of an earlier thing
    // stay on show.
    contents_ = choice ? row->FUNCTION.contents : std::vector<ItemCount>();
    list_->reloadData();
}

void ChestTip::fillRow(View& row, int index) const {
    for (int column = 0; column < CHEST_COLUMNS; ++column) {
        // Row 1, column 2 is place 5 and goes to slot "i3". With 4 things, row 1 shows "i1" alone;
        // the hidden slots are never filled, which keeps the index within contents_.
        const size_t place = index * CHEST_COLUMNS + column;
        Node& slot = row.get("i" + std::to_string(column + 1));
        slot.setVisible(place < contents_.size());
        if (slot.visible())
            itemIconIn(slot.get("icon"),
                       {.data = iconOf(contents_[place]), .enableTipOnIcon = true});
    }
}

}  // namespace game::common
