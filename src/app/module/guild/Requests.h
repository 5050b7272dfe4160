#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/manager/requests/Request.h"

/// How the guild's screens ask the player, and then the server.
namespace game::guild {

/// A message box.
void tell(TextName title, TextName text);

/// The number of a guild in a view's field "input". Nothing, and a message, when it is no number.
std::optional<int64_t> typedGuildId(const View& view);

/// A `sendRequest` for the replies in which any `errcode` is a refusal, 0 too.
template <class Then>
void askGuild(std::string_view keyword, RequestMessage request, const Refusals& refusals,
              Then then) {
    using Response = decltype(PendingRequest::replyOf(std::function(then)));
    sendRequest(keyword, request, {.refusals = refusals}, [refusals, then](const Response& resp) {
        resp.has_errcode() ? tellRefusal(resp.errcode(), refusals) : void(then(resp));
    });
}

/// Fetches the war's schedule anew, and calls back if the screen is still shown. A second tap
/// meanwhile is dropped.
void withFreshSchedule(engine::Node& screen, std::function<void()> fetched);

}  // namespace game::guild
