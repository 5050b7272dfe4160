#pragma once

#include <string>
#include <string_view>

namespace server {

/// Thrown to refuse a request. Whatever the answer has changed or pushed until then is undone.
struct Refused {
    std::string text;        ///< the reply's `result`, which the player reads
    std::string reply = {};  ///< a whole serialised reply in place of the text: see refuseWith
};

inline void require(bool condition, std::string_view refusal) {
    if (!condition) throw Refused{std::string(refusal)};
}

/// Refuses with a reply that says why in a field of its own, such as `errcode`.
template <class Response>
[[noreturn]] void refuseWith(Response response) {
    if (!response.has_result()) response.set_result("OK");
    throw Refused{response.result(), response.SerializeAsString()};
}

}  // namespace server
