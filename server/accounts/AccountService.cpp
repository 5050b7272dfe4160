#include "server/accounts/AccountService.h"

#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "server/accounts/Routes.h"
#include "server/game/World.h"

namespace server {

namespace {

constexpr size_t REMEMBERED = 100;

/// The first that a path begins with answers.
constexpr std::pair<const char*, std::string (*)(World&, const Form&)> ROUTES[] = {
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

const HttpServer::Response UNAVAILABLE{503, ""};

}  // namespace

HttpServer::Response AccountService::answer(const std::string& path, const std::string& body) {
    Request request{path, {}, {}};
    for (const auto& [name, value] : engine::http::decodeForm(body)) request.form[name] = value;
    std::future<HttpServer::Response> reply = request.reply.get_future();
    {
        const std::lock_guard lock(mutex_);
        if (closed_) return UNAVAILABLE;
        waiting_.push_back(std::move(request));
    }
    return reply.get();
}

std::vector<AccountService::Request> AccountService::takeWaiting() {
    const std::lock_guard lock(mutex_);
    return std::exchange(waiting_, {});
}

void AccountService::close() {
    {
        const std::lock_guard lock(mutex_);
        closed_ = true;
    }
    for (Request& request : takeWaiting()) request.reply.set_value(UNAVAILABLE);
}

void AccountService::serve(World& world) {
    for (Request& request : takeWaiting()) request.reply.set_value(carryOut(world, request));
}

HttpServer::Response AccountService::carryOut(World& world, const Request& request) {
    const auto route = std::ranges::find_if(
        ROUTES, [&](const auto& one) { return request.path.starts_with(one.first); });
    if (route == std::end(ROUTES)) return {404, ""};
    std::vector<Form>& forms = asked_[request.path];
    if (forms.size() == REMEMBERED) forms.erase(forms.begin());
    forms.push_back(request.form);
    if (troubles_.contains(request.path)) return troubles_[request.path];
    std::string reply;
    const auto refused = world.confirm([&] { reply = route->second(world, request.form); });
    if (!refused) return {200, reply};
    engine::logWarning("accounts", request.path + ": " + refused->text);
    return UNAVAILABLE;
}

}  // namespace server
