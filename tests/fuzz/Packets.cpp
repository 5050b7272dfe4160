#include <algorithm>
#include <string_view>

#include "net/Packet.h"

/// Whatever arrives from the line, in pieces of any size: the first byte says how large they are.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0) return 0;
    const size_t piece = data[0] + 1;
    std::string_view stream(reinterpret_cast<const char*>(data) + 1, size - 1);
    game::packet::Parser parser;
    uint64_t sum = 0;
    while (!stream.empty()) {
        parser.feed(stream.substr(0, piece), [&](const auto& header, std::string_view payload) {
            for (const char c : payload) sum += uint8_t(c);
            if (header.command % 7 == 0) parser.reset();  // as a handler that connects anew does
        });
        stream.remove_prefix(std::min(piece, stream.size()));
    }
    return sum == uint64_t(-1);
}
