/*
 * Adds the publisher's own accounts to the shared publisher panels: forms to sign in, to register
 * and to bind a guest. The panelname argument picks the panel in init. Buttons on a form pass
 * through typed, which hands out credentials only when both fields fit the length rule. The
 * override of showPanel is also reached from the base class, so the forms are emptied at each
 * change of panel made through it.
 */
#include "app/module/login/accounts/OrbelController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "engine/platform/Platform.h"
#include "engine/ui/TextField.h"

namespace game::login {

namespace {

constexpr const char* FORMS[] = {"loginPanel", "regPanel", "bindPanel"};

OrbelPlatform& orbel() { return ixo.sdk->as<OrbelPlatform>(); }

// Counts bytes, not letters, and both ends are allowed: 5 fails, 6 and 20 pass, 21 fails.
bool fitsTheRule(const std::string& text) { return text.size() >= 6 && text.size() <= 20; }

engine::TextField& field(View& view, const std::string& panel, const char* name) {
    return view.get(panel).get<engine::TextField>(name);
}

}  // namespace

void OrbelController::viewDidLoad() {
    // The base builds the account table and sets the shared buttons, and showStartPanel needs that
    // table.
    PublisherController::viewDidLoad();
    view().click("firstPanel.loginButton", [] { orbel().openLoginPanel(); });
    view().click("firstPanel.regButton", [] { orbel().openRegPanel(); });
    view().click("bindnewButton", [this] { orbel().openRegPanel(chosen().platform_uid); });
    view().click("binduserButton", [this] { orbel().openBindPanel(chosen().platform_uid); });

    for (const std::string panel : FORMS) {
        field(view(), panel, "accountText").setPlaceholder(ixo.text("login.orbel_account_name"));
        field(view(), panel, "passwordText").setPlaceholder(ixo.text("login.password_field"));
        view().click(panel + ".backButton", [this] { showFirstPanel(); });
    }
    view().click("loginPanel.loginButton", [this] {
        if (const auto form = typed("loginPanel")) orbel().orbel_login_orbel(*form);
    });
    view().click("registerButton", [this] {
        // The guest's id comes from the screen's arguments and is empty when none was given.
        if (const auto form = typed("regPanel"))
            orbel().orbel_register_orbel(*form, arguments(ORBEL).guest);
    });
    view().click("bindButton", [this] {
        if (const auto form = typed("bindPanel"))
            orbel().orbel_bind_orbel(*form, arguments(ORBEL).guest);
    });
    view().click("right1Button", [] { engine::platform::openPage(orbel().publisher().Terms); });
    view().click("right2Button", [] { engine::platform::openPage(orbel().publisher().Privacy); });
}

void OrbelController::init() {
    const std::string& panel = arguments(ORBEL).panelname;
    // With no stored session the base falls back to the first panel.
    if (panel == "startpanel") return showStartPanel();
    if (panel == "loginpanel") return showPanel("loginPanel");
    if (panel == "regpanel") return showPanel("regPanel");
    if (panel == "bindpanel") return showPanel("bindPanel");
    // An empty or unknown panel name ends up here.
    showFirstPanel();
}

void OrbelController::showPanel(std::string_view name) {
    PublisherController::showPanel(name);
    // No typed password outlives its panel.
    for (const char* panel : FORMS)
        for (const char* input : {"accountText", "passwordText"}) {
            // The field loses its focus before it is emptied, so no input is still going on in it.
            field(view(), panel, input).blur();
            field(view(), panel, input).setText("");
        }
    // The lines below need a chosen session. showStartPanel asks for this panel only after it has
    // found one.
    if (name != "startPanel") return;
    view().get("guestNode").setVisible(chosen().isGuest());
    view().get("hintText").setVisible(!chosen().isGuest());
}

std::optional<OrbelPlatform::Credentials> OrbelController::typed(const std::string& panel) const {
    const std::string& account = field(view(), panel, "accountText").text();
    const std::string& password = field(view(), panel, "passwordText").text();
    // The text is passed on as typed, with no trimming, so spaces count towards the length.
    if (fitsTheRule(account) && fitsTheRule(password)) return {{account, password}};
    // The account is judged first: if both are wrong, the toast names the account, and the
    // password's turn comes on the next try.
    ixo.game->showTip(
        ixo.text(fitsTheRule(account) ? "login.password_bad_length" : "login.account_bad_length"));
    return {};
}

}  // namespace game::login
