#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/sdk/publishers/Sessions.h"

namespace game::login {

/// What the publishers' account screens share: the first panel with its guest, Facebook and Google,
/// and the start panel with the accounts of this device. The adapter switches the panels by opening
/// the screen again, and closes it when the player has chosen.
class PublisherController : public Controller {
protected:
    void viewDidLoad() override;

    void showFirstPanel() { showPanel("firstPanel"); }
    void showStartPanel();
    /// Hides all others.
    virtual void showPanel(std::string_view name);
    /// Of the start panel.
    const PublisherSession& chosen() const { return sessions_.front(); }

private:
    void showAccounts(bool shown);
    void fillRow(View& row, int index);

    std::vector<PublisherSession> sessions_;
    std::shared_ptr<ex::TableNode> table_;
};

}  // namespace game::login
