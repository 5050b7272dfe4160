#pragma once

#include <string>
#include <vector>

#include "app/extension/mvc/PopupBaseView.h"
#include "app/extension/ui/TableNode.h"

namespace game::summon {

/// All that a pool can give, the finest first.
class SaleInfoUIController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    void addBlock(const std::string& header, const std::vector<int64_t>& ids, int aptitude = 0);
    void fillLine(View& view, int index) const;

    /// A header, or up to six things.
    struct Line {
        std::string header = {};
        int aptitude = 0;  ///< whose letter stands before the header
        std::vector<int64_t> ids = {};
    };
    std::vector<Line> lines_;
    std::shared_ptr<ex::TableNode> list_;
};

/// A pet as it is when it joins, with its skills.
class PetInfoUIController : public PopupBaseView {
    void init() override;
};

}  // namespace game::summon
