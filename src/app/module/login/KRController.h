#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/sdk/PublisherAccounts.h"

namespace game::login {

/// The publisher's accounts: a new one of three kinds, or one that was used on this device.
class KRController : public Controller {
    void viewDidLoad() override;
    void init() override;
    bool popSelfBySystem() override;

    void showStartPanel();
    void showAccounts(bool shown);
    void fillRow(View& row, int index);

    std::vector<PublisherSession> sessions_;  ///< the first is the chosen one
    std::shared_ptr<ex::TableNode> table_;
};

}  // namespace game::login
