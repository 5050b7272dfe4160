#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipRecord.h"

/// How the equipment screens, the smelter and the bag write about a piece or a card.
namespace game::equip {

/// "Fine Straw Hat": with the title of its star.
std::string pieceName(int64_t id, int star);

/// The label "lab_name" below a node, in the colour of a quality and no wider than its room.
void writeName(const engine::Node& parent, const std::string& name, int quality, double room);
/// With the title of its star.
void writeName(const engine::Node& parent, const EquipRecord& piece, double room);
/// With its level.
void writeName(const engine::Node& parent, const CardRecord& card, double room);

/// "Life:120", with the given sign between name and value.
std::vector<std::string> attributeTexts(const EquipRecord& piece, const std::string& colon = ":");
/// "Life+120".
std::vector<std::string> attributeTexts(const CardRecord& card);
/// Fills the labels `prefix`1, `prefix`2 … below a node; those without a line are blank.
void writeLines(const engine::Node& parent, const std::vector<std::string>& lines, double room,
                const std::string& prefix = "lab_p");

/// Closes a screen later, if it is still there.
std::function<void()> closer(Controller& screen);

/// How a picker words its cells.
struct CellWords {
    std::string colon = ":";
    TextName levelSuffix = "goods.needed_ending";
};
/// Fills a cell of the layout "View/EquipUI/PieceCell.csb", but for its button. A piece without a
/// guid is a kind of equipment, and shows neither level nor stars.
void showPieceCell(View& cell, const EquipRecord& piece, const CellWords& words = {});

}  // namespace game::equip
