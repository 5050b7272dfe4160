#pragma once

#include <string>

#include "engine/base/Json.h"
#include "proto/server_accounts.pb.h"
#include "server/accounts/AccountService.h"

/// The answers of the account service: each takes a form and gives the body of the reply.
namespace server::routes {

std::string accountCheck(World& world, const Form& form);
/// Tells guests from accounts, and binds them.
std::string bridge(World& world, const Form& form);
std::string publisherApi(World& world, const Form& form);

std::string newOrder(World& world, const Form& form);
/// For the channel that wants an order opened before it is paid.
std::string openOrder(World& world, const Form& form);
/// A purchase was paid for. What can't be delivered is refused, and then nothing of it is kept.
std::string payNotice(World& world, const Form& form);
// The channel with a balance.
std::string checkBalance(World& world, const Form& form);
std::string fillBalance(World& world, const Form& form);
std::string payFromBalance(World& world, const Form& form);

/// The JSON in a field, without what nests deeper than any client writes it; "discarded" when there
/// is none.
engine::Json jsonOf(const std::string& field);

/// Whether the field `name` signs all others.
bool isSigned(Form form, const std::string& name, const std::string& secret);

}  // namespace server::routes
