#pragma once

#include <string>
#include <vector>

#include "app/config/heroes/Relationship.h"
#include "app/module/common/lists/CellList.h"

namespace game::character {

struct HeroView;

struct FateTag {
    const RelationshipRow* bond = nullptr;
    bool enable = false;
};

/// The name of one bond, lit while it is complete.
class YFNode : public View {
public:
    YFNode() : View("View/Common/yf/YFNode.csb") {}
    void setData(const FateTag& tag);
};

/// The bonds of a hero, two in a row. A tap on one's own tells what they need and give.
class YFUI : public View {
public:
    YFUI();
    void updateUI(const HeroView& hero);

private:
    common::CellList<FateTag, YFNode>& tags_;
    int64_t owner_ = 0;  ///< 0 while somebody else's are shown
};

/// "Life +50,Hit +20%"
std::string describeRaises(const RelationshipRow& bond);

}  // namespace game::character
