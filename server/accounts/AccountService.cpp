#include "server/accounts/AccountService.h"

#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "server/accounts/Routes.h"
#include "server/game/World.h"
#include "server/game/store/Recharge.h"

namespace server {

namespace {

constexpr size_t REMEMBERED = 100;

/// The first that a path begins with answers.
constexpr std::pair<const char*, std::string (*)(saved::Accounts&, const Form&)> ROUTES[] = {
    {"auth/", routes::accountCheck},
    {"orbel_tw/", routes::bridge},
    {"talvex_auth/", routes::bridge},
    {"publisher/", routes::publisherApi},
    {"orderid/", routes::newOrder},
    {"pay/pesk/", routes::openOrder},
    {"pay/marqu/check.php", routes::checkBalance},
    {"pay/marqu/", routes::payFromBalance},
    {"channel/balance", routes::fillBalance},
    {"pay/", routes::payNotice},
};

}  // namespace

AccountService::AccountService() : state_(std::make_unique<saved::Accounts>()) {}

AccountService::~AccountService() = default;

HttpServer::Response AccountService::answer(const std::string& path, const std::string& body) {
    Form form;
    for (const auto& [name, value] : engine::http::decodeForm(body)) form[name] = value;
    const std::lock_guard lock(mutex_);
    if (!loaded_) return {503, ""};
    for (const auto& [start, route] : ROUTES) {
        if (!path.starts_with(start)) continue;
        std::vector<Form>& forms = asked_[path];
        if (forms.size() == REMEMBERED) forms.erase(forms.begin());
        forms.push_back(form);
        if (troubles_.contains(path)) return troubles_[path];
        changed_ = true;
        return {200, route(*state_, form)};
    }
    return {404, ""};
}

void AccountService::settle(World& world) {
    const std::lock_guard lock(mutex_);
    if (!std::exchange(loaded_, true)) *state_ = std::as_const(world).state<saved::Accounts>();
    if (!std::exchange(changed_, false)) return;
    for (const saved::Accounts::Payment& payment : state_->undelivered())
        if (const auto refusal = world.attempt(
                [&] { deliverRecharge(world.role(payment.username()), payment.product()); }))
            engine::logWarning("accounts",
                               payment.username() + " has paid in vain: " + refusal->text);
    state_->clear_undelivered();
    world.attempt([&] { world.state<saved::Accounts>() = *state_; });
}

std::vector<Form> AccountService::asked(const std::string& path) const {
    const std::lock_guard lock(mutex_);
    return asked_.contains(path) ? asked_.at(path) : std::vector<Form>();
}

void AccountService::answerWith(const std::string& path, HttpServer::Response response) {
    const std::lock_guard lock(mutex_);
    troubles_[path] = std::move(response);
}

void AccountService::mend() {
    const std::lock_guard lock(mutex_);
    troubles_.clear();
}

}  // namespace server
