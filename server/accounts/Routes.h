#pragma once

#include <string>

#include "engine/base/Json.h"
#include "proto/server_accounts.pb.h"
#include "server/accounts/AccountService.h"

/// The answers of the account service: each takes a form and gives the body of the reply.
namespace server::routes {

std::string accountCheck(saved::Accounts& accounts, const Form& form);
/// Tells guests from accounts, and binds them.
std::string bridge(saved::Accounts& accounts, const Form& form);
std::string publisherApi(saved::Accounts& accounts, const Form& form);

std::string newOrder(saved::Accounts& accounts, const Form& form);
/// For the channel that wants an order opened before it is paid.
std::string openOrder(saved::Accounts& accounts, const Form& form);
/// A purchase was paid for; `deliverPaid` brings the goods.
std::string payNotice(saved::Accounts& accounts, const Form& form);
// The channel with a balance.
std::string checkBalance(saved::Accounts& accounts, const Form& form);
std::string fillBalance(saved::Accounts& accounts, const Form& form);
std::string payFromBalance(saved::Accounts& accounts, const Form& form);

/// Gives the roles what was paid for, before the reply leaves. When that fails the payment isn't
/// accepted either: nothing of it is kept, and the answer is an error.
void deliverPaid(World& world, saved::Accounts& accounts);

/// The JSON in a field, without what nests deeper than any client writes it; "discarded" when there
/// is none.
engine::Json jsonOf(const std::string& field);

/// Whether the field `name` signs all others.
bool isSigned(Form form, const std::string& name, const std::string& secret);

}  // namespace server::routes
