#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace game {

/// One kind of exchange with the game server, under the keyword that features use for it.
struct Protocol {
    const char* keyword;
    uint32_t request;  ///< id in the packet header; 0 for what only the server sends
    uint32_t response;
    const char* requestMessage;   ///< null when the request carries nothing
    const char* responseMessage;  ///< null when nobody reads the reply
};

std::span<const Protocol> allProtocols();

/// By keyword, exactly as written; null when there is none.
const Protocol* findProtocol(std::string_view keyword);
/// By the id of a received packet. Of two with the same id the one that answers a request counts.
const Protocol* findProtocolByResponse(uint32_t response);

}  // namespace game
