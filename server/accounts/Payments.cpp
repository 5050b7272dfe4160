#include <cstdlib>
#include <sstream>

#include "app/BuildConfig.h"
#include "app/config/store/ChannelRows.h"
#include "server/accounts/Routes.h"
#include "server/game/World.h"
#include "server/game/store/Recharge.h"

namespace server::routes {

using engine::Json;

namespace {

constexpr double FIRST_BALANCE = 500;

/// Who has bought what: from the ext info, or from the ext string "user|product|order".
Form purchaseOf(const std::string& data) {
    Form purchase;
    if (const Json info = jsonOf(data); info.is_object()) {
        for (const auto& [name, value] : info.items())
            purchase[name] = value.is_string() ? value.get<std::string>() : engine::toText(value);
        return purchase;
    }
    std::istringstream parts(data);
    for (const char* name : {"u", "p", "b"}) std::getline(parts, purchase[name], '|');
    return purchase;
}

bool isPaid(const World& world, const Form& purchase) {
    return world.state<saved::Accounts>().paid_orders().contains(purchase("b"));
}

double& balanceOf(World& world, const Form& form) {
    return world.state<saved::Accounts>()
        .mutable_balances()
        ->insert({form("openid"), FIRST_BALANCE})
        .first->second;
}

}  // namespace

std::string newOrder(World& world, const Form&) {
    saved::Accounts& accounts = world.state<saved::Accounts>();
    accounts.set_last_order(accounts.last_order() + 1);
    return std::to_string(2'000'000 + accounts.last_order());
}

std::string openOrder(World&, const Form& form) {
    return engine::toText({{"respCode", "200"},
                           {"orderNumber", "P" + form("cpOrderNumber")},
                           {"accessKey", "access-" + form("cpOrderNumber")},
                           {"orderAmount", form("orderAmount")}});
}

std::string payNotice(World& world, const Form& form) {
    const Form purchase = purchaseOf(form("data"));
    if (purchase("u").empty()) return "whose?";
    if (purchase.contains("sign") && !isSigned(purchase, "sign", game::BuildConfig().paySignSalt))
        return "not signed";
    if (isPaid(world, purchase)) return "ok";
    if (!purchase("b").empty())
        (*world.state<saved::Accounts>().mutable_paid_orders())[purchase("b")] = true;
    deliverRecharge(world.role(purchase("u")), std::atoll(purchase("p").c_str()));
    return "ok";
}

std::string checkBalance(World& world, const Form& form) {
    return engine::toText({{"status", 1}, {"balance", balanceOf(world, form)}});
}

/// A payment in the SDK covers just what the balance lacks, and its notice names only that part. So
/// the old balance goes now, and the new coins with the notice.
std::string fillBalance(World& world, const Form& form) {
    balanceOf(world, form) = std::atof(form("amount").c_str());
    return "ok";
}

std::string payFromBalance(World& world, const Form& form) {
    if (isPaid(world, purchaseOf(form("data")))) return "ok";
    const double coins = std::atof(form("amt").c_str()) * game::MARQU_COINS;
    if (coins > balanceOf(world, form)) return "not enough";
    const std::string result = payNotice(world, form);
    if (result == "ok") balanceOf(world, form) -= coins;
    return result;
}

}  // namespace server::routes
