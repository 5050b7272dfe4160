#include "app/module/store/sdk/Channel.h"

#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/store/sdk/Options.h"
#include "app/services/login/CenterServer.h"
#include "app/start/Services.h"
#include "engine/scene/Director.h"
#include "server/centre/CentreServer.h"

using namespace game;

namespace {

/// The login scene without its harbour, which would take most of these tests' time.
class BareLogin : public Controller {
    void viewDidLoad() override { ixo.game->loadUI(login::LOGIN_ACCOUNT); }
};

}  // namespace

// The substitute login scene is a member, so it stays in place over every start within a test.
Channel::Channel()
    : accounts(centre.accounts),
      login_({.name = login::LOGIN,
              .path = "BareLogin",
              .kind = ScreenKind::SCENE,
              .make = screen<BareLogin>}) {}

Channel::~Channel() { stop(); }

// The listeners capture this and are registered with ixo.evt, so they go before the services do;
// the phone goes after the services that call it.
void Channel::stop() {
    listeners_.reset();
    services.reset();
    phone.reset();
    heard_.clear();
}

void Channel::start(const std::string& edition, const std::string& system) {
    stop();
    // An empty scene takes the place of the old one before the new phone and services are made, so
    // no screen of the last edition runs on with them.
    engine::director().replaceScene(std::make_shared<engine::Node>());
    phone = std::make_unique<ChannelStandIn>(edition, system);
    phone->ends("pay", SdkCode::SUCCESS);
    services = std::make_unique<Services>();
    // Set once the services exist, as the address is a field of one of them.
    ixo.centerServer->SDK_URL = centre.address() + "sdk/";
    listeners_ = std::make_unique<ListenerSet>(*ixo.evt);
    for (const auto* event : {&SDK_INIT, &SDK_LOGIN, &SDK_LOGOUT, &SDK_PAY})
        listeners_->add(*event, [this, event](const SdkNews& news) {
            heard_.push_back(std::string(event->name) + " " + std::to_string(int(news.code)));
            lastNews = news.data;
        });
}

void Channel::startAtLogin(const std::string& edition, const std::string& system) {
    start(edition, system);
    ixo.game->openScene(login::LOGIN, {}, {.preload = false});
}

// Editions differ in the screens they show, so each tap is made only if its button is there. The
// events of the login are dropped at the end, and heard() then starts with what the test itself
// causes.
void Channel::signIn() {
    const auto panel = [] { return shows("firstPanel") || shows("startPanel"); };
    until([&] { return panel() || shows("sdk1Button") || shows(login::LOGIN_NOTICE); });
    if (shows("sdk1Button")) tap("sdk1Button");
    if (shows("firstPanel")) tap("quickButton");
    if (panel()) tap("startPanel.loginButton");
    if (!until([] { return shows(login::LOGIN_NOTICE); })) throw std::runtime_error("no login");
    heard_.clear();
}

void Channel::enterGame() {
    wait(0.4s);
    ixo.game->closeUI(login::LOGIN_NOTICE);
    ixo.user->user.serverid = 1;
    ixo.user->user.servername = "Willowmere";
    logIn(ixo.user->user.account);
    bool chosen = false;
    // The steps chain by events: the created role is selected, and the selection sets chosen. The
    // set is local because its listeners refer to a local variable.
    ListenerSet steps(*ixo.evt);
    steps.add(LOGIN_CREATE_SUCCESS, [] { ixo.center->requestRoleSelect(1); });
    steps.add(LOGIN_SELECT_SUCCESS, [&] { chosen = true; });
    ixo.center->requestRoleCreate({.rolename = "Ann", .image = 1});
    if (!until([&] { return chosen; })) throw std::runtime_error("no role");
    settle();
}

void Channel::play(const std::string& edition, const std::string& system) {
    startAtLogin(edition, system);
    signIn();
    enterGame();
}

void Channel::buy(int64_t product) {
    // A message left by an earlier purchase would otherwise lie over the screen or be taken for
    // the new one.
    ixo.game->hideMsg();
    wait(0.5s);
    ixo.center->payments.pay(product);
    if (ixo.game->checkUIExist(sdk::PAY_AGREE)) tap("PayAgree.okButton");
    if (build.is("marqu")) tap("MarquPay.btn_confirm");
    wait(1s);
}

void Channel::buyOverABrokenLine() {
    ixo.center->inGame = true;
    wait(2s);  // until what the world asks for at once is answered
    // Cut before the purchase, so that the payment runs without a connection until the alert is
    // confirmed.
    cutLine();
    buy();
    tap("ConnectAlert.btn_confirm");
    wait(1s);
}

std::vector<Json> Channel::given(const std::string& method) const {
    std::vector<Json> records;
    for (const auto& call : phone->stand.calls())
        if (call.method == method && !call.className.ends_with("DataEye"))
            records.push_back(ChannelStandIn::recordOf(call));
    return records;
}

const engine::native::Call& Channel::lastCall(const std::string& method) const {
    const auto& calls = phone->stand.calls();
    // Searches from the back for the latest call. The reference points into the phone's list, so
    // it must not be kept over another start.
    const auto found = std::find_if(calls.rbegin(), calls.rend(), [&](const auto& call) {
        return call.method == method && !call.className.ends_with("DataEye");
    });
    if (found == calls.rend()) throw std::runtime_error("nobody called " + method);
    return *found;
}

Json Channel::lastGiven(const std::string& method) const {
    return ChannelStandIn::recordOf(lastCall(method));
}

Texts Channel::events(const std::string& method) const {
    Texts names;
    for (const Json& record : given(method)) names.push_back(textOf(record, "event"));
    return names;
}

server::Form Channel::posted(const std::string& path) const {
    const auto forms = accounts.asked(path);
    if (forms.empty()) throw std::runtime_error("nobody asked " + path);
    return forms.back();
}

Texts Channel::heard(TimeSpan within) {
    wait(within);
    // Hands the list over and leaves an empty one, so no event is returned twice.
    return std::exchange(heard_, {});
}

bool Channel::comes(const std::string& words) {
    return until([&] { return says(words); }, 120);
}
