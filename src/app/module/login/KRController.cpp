/*
 * Lets the player sign in as a quick user, through Facebook or Google, or with an account the
 * publisher already keeps. The panelname argument picks the first or the start panel in init. The
 * start panel works from sessions_, read afresh from the publisher's accounts, and the table rows
 * are drawn from that same list. Deleting or selecting a row changes the stored accounts and then
 * runs showStartPanel again, so label, table and list stay in step.
 */
#include "app/module/login/KRController.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/module/login/Options.h"
#include "engine/base/Json.h"
#include "engine/platform/Platform.h"

namespace game::login {

namespace {

constexpr int64_t GUEST = 704;
constexpr engine::Size TABLE{315, 200}, ROW{315, 50};

PublisherAccounts& accounts() { return *ixo.sdk->accounts(); }

std::string labelOf(const PublisherSession& session) {
    return session.isGuest() ? ixo.string(GUEST) : session.account;
}

}  // namespace

void KRController::viewDidLoad() {
    view().click("firstPanel.quickButton",
                 [] { accounts().orbel_login_quick(engine::platform::deviceId()); });
    view().click("firstPanel.facebookButton", [] { accounts().facebook_login(); });
    view().click("firstPanel.googleButton", [] { accounts().google_login(); });

    view().click("startPanel.listButton", [this] { showAccounts(true); });
    view().click("startPanel.loginButton", [this] {
        // With no stored session the press does nothing, as front() on an empty vector is
        // undefined.
        if (!sessions_.empty()) accounts().orbel_login(sessions_.front());
    });
    view().click("startPanel.backButton", [this] {
        view().get("startPanel").setVisible(false);
        view().get("firstPanel").setVisible(true);
    });

    view().click("autoButton", [this] { showAccounts(false); });
    // The callbacks read sessions_ at the time they run, so reloadData is enough after the list
    // has been replaced.
    table_ = ex::table({.count = [this] { return int(sessions_.size()); },
                        .size = ROW,
                        .make = [] { return ex::view(op().file("View/SdkUI/KrAccount.csb")); },
                        .fill = [this](View& row, int index) { fillRow(row, index); }},
                       op().size(TABLE).anchor(CENTER).to(view().get("acc_centerNode")));
}

void KRController::init() {
    const bool start = arguments(KR).panelname == "startpanel";
    view().get("firstPanel").setVisible(!start);
    view().get("startPanel").setVisible(start);
    if (start) showStartPanel();
}

bool KRController::popSelfBySystem() {
    // Whoever leaves here wants to sign in some other time: the account screen offers it again.
    const SdkRecord nothing;
    ixo.evt->post(SDK_LOGIN, {SdkCode::CANCEL, "", "", nothing});
    return popSelf();
}

void KRController::showStartPanel() {
    sessions_ = accounts().sessions();
    if (!sessions_.empty())
        view().get<engine::Label>("accountText").setText(labelOf(sessions_.front()));
    // Comes after sessions_ is replaced, so that the rows match the new list.
    table_->reloadData();
    showAccounts(false);
}

void KRController::showAccounts(bool shown) { view().get("accPanel").setVisible(shown); }

void KRController::fillRow(View& row, int index) {
    const PublisherSession& session = sessions_[index];
    row.get<engine::Label>("accText").setText(labelOf(session));
    // The first row is the chosen account and can't be deleted here.
    row.get("delButton").setVisible(index > 0);
    // The session is copied into the click, since showStartPanel replaces sessions_ and a
    // reference into it would dangle.
    row.click("delButton", [this, session] {
        accounts().remove_session(session);
        showStartPanel();
    });
    row.click("selButton", [this, session] {
        accounts().add_session(session);
        showStartPanel();
    });
}

}  // namespace game::login
