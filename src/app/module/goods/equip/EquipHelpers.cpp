/*
 * Turns pieces and cards into names and attribute lines and writes them into labels that are found
 * by name below a given node. The texts come from the tables and the record's level, star and
 * blessing; the writers then shrink them to the room the caller allows. showPieceCell() puts these
 * steps together for a whole cell.
 */
#include "app/module/goods/equip/EquipHelpers.h"

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/config/text/FormatText.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/ItemTips.h"
#include "engine/text/Label.h"

namespace game::equip {

using namespace engine;
using namespace common;

std::string pieceName(int64_t id, int star) {
    // A star without a title gives the bare item name, with no space before it.
    const TextId title = getEquipTitle(*ixo.data, id, star);
    return (title ? ixo.string(title) + " " : "") + itemName(id);
}

void writeName(const Node& parent, const std::string& name, int quality, double room) {
    auto& label = parent.get<Label>("lab_name");
    // The text goes in before the shrinking, which has to fit the new words.
    label.setText(name);
    label.setTextColor(qualityColor(quality));
    shrinkTo(label, room);
}

void writeName(const Node& parent, const EquipRecord& piece, double room) {
    writeName(parent, pieceName(piece.id, piece.star), getItemConfig(*ixo.data, piece.id).quality(),
              room);
}

void writeName(const Node& parent, const CardRecord& card, double room) {
    // A card at level 0 shows no number; at level 3 its name ends in "+3".
    writeName(parent, itemName(card.id) + (card.level > 0 ? "+" + std::to_string(card.level) : ""),
              getItemConfig(*ixo.data, card.id).quality(), room);
}

std::vector<std::string> attributeTexts(const EquipRecord& piece, const std::string& colon) {
    std::vector<std::string> lines;
    for (const AttributeLine& line : attributeLines(
             getEquipAttributes(*ixo.data, piece.id, piece.level, piece.star, piece.bless_level)))
        lines.push_back(line.text(colon));
    return lines;
}

std::vector<std::string> attributeTexts(const CardRecord& card) {
    std::vector<std::string> lines;
    // A card that the tables don't know gives no lines.
    if (const auto* row = ixo.data->find<CardRow>(card.id))
        for (const auto& [id, base] : row->Attri_Para)
            lines.push_back(ixo.string(attributeTitle(*ixo.data, id)) + "+" +
                            std::to_string(cal_equip_card_attri(*ixo.data, card.level, base)));
    return lines;
}

void writeLines(const Node& parent, const std::vector<std::string>& lines, double room,
                const std::string& prefix) {
    std::vector<LabelRoom> labels;
    // Labels are counted from 1 up to the first missing number, so a gap in the layout ends the
    // filling. With three labels and two lines the third turns blank; lines beyond the last label
    // are dropped.
    for (size_t i = 0; auto* label = parent.find<Label>(prefix + std::to_string(i + 1)); ++i) {
        label->setText(i < lines.size() ? lines[i] : "");
        labels.push_back({label, room});
    }
    // Done once for all labels, so that they shrink together and not each by its own length.
    shrinkAlike(labels);
}

std::function<void()> closer(Controller& screen) {
    return weakly(&screen, [&screen] { screen.close(); });
}

void showPieceCell(View& cell, const EquipRecord& piece, const CellWords& words) {
    constexpr double BESIDE_NAME = 230, LINE_SHARE = 0.36, LINE_GAP = 8;
    // The id has to be in the equipment table, as the row is used unchecked.
    const auto& row = ixo.data->get<EquipRow>(piece.id);
    itemIconIn(cell.get("icon"), {.data = piece.guid ? iconOf(piece) : iconOf(piece.id),
                                  .showStars = true,
                                  .showLevel = true,
                                  .enableTipOnScreen = true});
    writeName(cell, ixo.string(row.NAME_ID), row.Quality, cell.width() - BESIDE_NAME);
    cell.get<Label>("lab_require").setText(wearLevelText(row, words.levelSuffix));
    writeLines(cell, attributeTexts(piece, words.colon), cell.width() * LINE_SHARE - LINE_GAP);
}

}  // namespace game::equip
