#pragma once

#include <string>

#include "net/Packet.h"

/// A packet as the server writes it, or one that lies about its length.
inline std::string reply(uint32_t command, uint32_t number, const std::string& payload,
                         int length = -1) {
    using game::packet::HEADER;
    std::string bytes = "BINPRO\1";
    for (const uint32_t value :
         {length < 0 ? uint32_t(HEADER + payload.size()) : uint32_t(length), command, number, 0u})
        for (int shift = 24; shift >= 0; shift -= 8) bytes += char(value >> shift);
    bytes.resize(HEADER, 'u');
    return bytes + payload;
}
