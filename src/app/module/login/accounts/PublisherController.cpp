/*
 * Holds what the publishers' login screens share: the quick, Facebook and Google buttons, and the
 * start panel with its list of stored accounts. showStartPanel reads the sessions into sessions_,
 * reloads the table and shows the first one as chosen. Removing or selecting a row changes the
 * stored sessions and runs showStartPanel again. A derived screen picks the opening panel and can
 * extend showPanel.
 */
#include "app/module/login/accounts/PublisherController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/sdk/publishers/PublisherPlatform.h"

namespace game::login {

namespace {

constexpr engine::Size ACCOUNT_TABLE{315, 200}, ACCOUNT_ROW{315, 50};

PublisherPlatform& platform() { return ixo.sdk->as<PublisherPlatform>(); }

/// A long name gets smaller until it fits.
void showLabel(engine::Label& label, const PublisherSession& session, double room) {
    label.setText(session.isGuest() ? ixo.text("login.guest_word") : session.account);
    // A name 400 wide in a room of 310 is scaled to 0.775, and one of 200 keeps scale 1. The lower
    // bound of 1 on the width avoids a division by zero for an empty label.
    label.setScale(std::min(1.0, room / std::max(label.width(), 1.0)));
}

}  // namespace

void PublisherController::viewDidLoad() {
    view().click("quickButton",
                 [] { platform().orbel_login_quick(ixo.sdk->get_devices_info().device_id); });
    view().click("facebookButton", [] { platform().facebook_login(); });
    view().click("googleButton", [] { platform().google_login(); });

    view().click("startPanel.listButton", [this] { showAccounts(true); });
    // The login gets a copy of the chosen session, not a reference into the list.
    view().click("startPanel.loginButton",
                 [this] { platform().orbel_login(PublisherSession(chosen())); });
    view().click("startPanel.backButton", [this] { showFirstPanel(); });

    view().click("autoButton", [this] { showAccounts(false); });
    table_ = ex::table({.count = [this] { return int(sessions_.size()); },
                        .size = ACCOUNT_ROW,
                        .make = [] { return ex::view(op().file("View/SdkUI/AccountRow.csb")); },
                        .fill = [this](View& row, int index) { fillRow(row, index); }},
                       op().size(ACCOUNT_TABLE).anchor(CENTER).to(view().get("acc_centerNode")));
}

void PublisherController::showPanel(std::string_view name) {
    // Goes through the direct children of the content alone, and a name that none of them has
    // hides them all.
    for (const engine::NodePtr& panel : view().content().children())
        panel->setVisible(panel->name() == name);
}

void PublisherController::showStartPanel() {
    sessions_ = sessions::all();
    // Reloaded even when the list is empty, so no rows of removed accounts stay behind.
    table_->reloadData();
    // Must come before chosen() is used, as there is no session to show in an empty list.
    if (sessions_.empty()) return showFirstPanel();
    showLabel(view().get<engine::Label>("startPanel.listButton.accountText"), chosen(), 310);
    showPanel("startPanel");
}

void PublisherController::showAccounts(bool shown) { view().get("accPanel").setVisible(shown); }

void PublisherController::fillRow(View& row, int index) {
    const PublisherSession& session = sessions_[index];
    showLabel(row.get<engine::Label>("accText"), session, 250);
    // Index 0 is the chosen account: it carries the mark and can't be deleted.
    row.get("delButton").setVisible(index > 0);
    row.get("chosenImage").setVisible(index == 0);
    // The clicks keep copies of the session, because showStartPanel replaces sessions_ while they
    // are still running.
    row.click("delButton", [this, session] {
        sessions::remove_session(session);
        showStartPanel();
    });
    row.click("selButton", [this, session] {
        sessions::add_session(session);
        showStartPanel();
    });
}

}  // namespace game::login
