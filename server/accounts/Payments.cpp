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

bool isPaid(const saved::Accounts& accounts, const Form& purchase) {
    return accounts.paid_orders().contains(purchase("b"));
}

double& balanceOf(saved::Accounts& accounts, const Form& form) {
    return accounts.mutable_balances()->insert({form("openid"), FIRST_BALANCE}).first->second;
}

}  // namespace

std::string newOrder(saved::Accounts& accounts, const Form&) {
    accounts.set_last_order(accounts.last_order() + 1);
    return std::to_string(2'000'000 + accounts.last_order());
}

std::string openOrder(saved::Accounts&, const Form& form) {
    return engine::toText({{"respCode", "200"},
                           {"orderNumber", "P" + form("cpOrderNumber")},
                           {"accessKey", "access-" + form("cpOrderNumber")},
                           {"orderAmount", form("orderAmount")}});
}

std::string payNotice(saved::Accounts& accounts, const Form& form) {
    const Form purchase = purchaseOf(form("data"));
    if (purchase("u").empty()) return "whose?";
    if (purchase.contains("sign") && !isSigned(purchase, "sign", game::BuildConfig().paySignSalt))
        return "not signed";
    if (isPaid(accounts, purchase)) return "ok";
    if (!purchase("b").empty()) (*accounts.mutable_paid_orders())[purchase("b")] = true;
    saved::Accounts::Payment& payment = *accounts.add_undelivered();
    payment.set_username(purchase("u"));
    payment.set_product(std::atoll(purchase("p").c_str()));
    return "ok";
}

std::string checkBalance(saved::Accounts& accounts, const Form& form) {
    return engine::toText({{"status", 1}, {"balance", balanceOf(accounts, form)}});
}

/// A payment in the SDK covers just what the balance lacks, and its notice names only that part. So
/// the old balance goes now, and the new coins with the notice.
std::string fillBalance(saved::Accounts& accounts, const Form& form) {
    balanceOf(accounts, form) = std::atof(form("amount").c_str());
    return "ok";
}

std::string payFromBalance(saved::Accounts& accounts, const Form& form) {
    if (isPaid(accounts, purchaseOf(form("data")))) return "ok";
    const double coins = std::atof(form("amt").c_str()) * game::MARQU_COINS;
    if (coins > balanceOf(accounts, form)) return "not enough";
    const std::string result = payNotice(accounts, form);
    if (result == "ok") balanceOf(accounts, form) -= coins;
    return result;
}

void deliverPaid(World& world, saved::Accounts& accounts) {
    for (const saved::Accounts::Payment& payment : accounts.undelivered())
        deliverRecharge(world.role(payment.username()), payment.product());
    accounts.clear_undelivered();
}

}  // namespace server::routes
