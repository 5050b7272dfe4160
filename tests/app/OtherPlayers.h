#pragma once

#include <gtest/gtest.h>

#include "app/Sandbox.h"
#include "proto/server_social.pb.h"
#include "server/game/Answers.h"
#include "server/game/Role.h"

/// What players do who have no client here.
namespace server {

inline void befriend(Role& one, Role& other) {
    one.state<saved::Friends>().add_friends()->set_username(other.username());
    other.state<saved::Friends>().add_friends()->set_username(one.username());
}

/// One of them asks for something that he can have, and the client hears of it.
template <class Response, class... Request>
Response askAs(Session& who, const char* keyword, const Request&... request) {
    const auto response = ask<Response>(who, keyword, request...);
    EXPECT_EQ(response.result(), "OK") << keyword;
    Sandbox::frames(4);
    return response;
}

}  // namespace server
