#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/components/TabRow.h"
#include "app/extension/ui/TableNode.h"
#include "app/module/login/LoginStep.h"
#include "app/services/login/CenterServer.h"

namespace game::login {

/// All servers to choose from: those that are recommended, those of the account, and ten by ten.
class LoginListController : public LoginStep {
    void viewDidLoad() override;

    struct Tab {
        std::string icon, caption;
        std::vector<ServerEntry> servers;
        int group = 0;  ///< scrolls to these ten of all, counted from the end of the list
    };
    static std::vector<Tab> makeTabs();
    void addTab(engine::Node& item, const Tab& tab);
    void showTab(const Tab& tab);

    engine::NodePtr makeRow() const;
    void fillRow(engine::Node& row, int index);
    void fillItem(engine::Node& item, const ServerEntry& server);
    void choose(int server);

    std::vector<Tab> tabs_;
    std::optional<TabRow> tabRow_;
    std::vector<ServerEntry> servers_;  ///< of the selected tab, two in a row
    std::shared_ptr<ex::TableNode> table_;
    engine::NodePtr item_;  ///< from which all others are made
};

}  // namespace game::login
