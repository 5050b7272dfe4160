#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/TableNode.h"
#include "app/module/common/goods/ItemSources.h"

namespace game::common {

/// Where an item or equipment can be obtained, and the way there.
class DropDetailUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void fillRow(View& row, const ItemSource& source);

    std::vector<ItemSource> sources_;
    std::shared_ptr<ex::TableNode> list_;
};

}  // namespace game::common
