#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "engine/scene/Node.h"

namespace game::common {

struct MaterialLook {
    double scale = 0.8;   ///< of the icons
    double step = 100;    ///< from one to the next
    bool plus = false;    ///< what is short is faint, with a beating plus
    double faint = 130;   ///< its opacity
    bool follows = true;  ///< the bag; else the counts change only with the materials
    bool exact = false;   ///< "1234/40", not "1.2K/40"
    /// How much of a material counts as there, where that isn't what the player holds.
    Holdings held = {};
};

/// What a step takes, around the row's position: each material with "has/needs" below it. A tap on
/// one shows where to get it. It keeps up with the bag by itself.
class MaterialRow : public engine::Node {
public:
    explicit MaterialRow(MaterialLook look = {});

    void setMaterials(std::vector<ItemCount> needs);

    const char* kind() const override { return "materials"; }

private:
    void refresh();
    engine::Node& slot(int index);

    MaterialLook look_;
    std::vector<ItemCount> needs_;
};

/// The row in the middle of a holder, made at the first call.
MaterialRow& materialsIn(engine::Node& holder, std::vector<ItemCount> needs,
                         MaterialLook look = {});

}  // namespace game::common
