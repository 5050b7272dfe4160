#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

/// Packets between client and game server: a header of 55 bytes, then one message.
///
/// The two sides write their numbers in opposite byte orders: the client little-endian, the server
/// big-endian. The client may encrypt what it sends; the server never does.
namespace game::packet {

inline constexpr size_t HEADER = 55;
inline constexpr size_t USER_NAME = 32;
/// A rich player's login, the longest honest packet, has some 50 kB. What is in a packet may take a
/// hundred times its room in memory, so a server that announces much more isn't heard.
inline constexpr size_t LONGEST = 2 << 20;

struct Header {
    uint32_t length = 0;  ///< of the whole packet
    uint32_t command = 0;
    uint32_t number = 0;  ///< of the request that the packet answers; 0 for a push
};

/// The numbers of the client's packets, rising for the life of the process.
uint32_t nextNumber();

/// A request's bytes. With a key, the payload is encrypted and the command id says so.
std::string pack(uint32_t command, uint32_t number, std::string_view payload,
                 std::string_view userName, std::string_view key = {});

/// Cuts the server's packets out of the bytes that arrive.
class Parser {
public:
    using Receive = std::function<void(const Header&, std::string_view payload)>;
    enum class Result { Fine, BadMagic, TooLong };

    /// Calls `receive` for each complete packet; the payload is only valid during the call, which
    /// may call `reset`. A bad magic drops everything received so far.
    Result feed(std::string_view bytes, const Receive& receive);
    void reset();

private:
    std::string waiting_;
    uint64_t resets_ = 0;
};

}  // namespace game::packet
