/*
 * Builds the client's packets and cuts the server's byte stream back into packets. The parser
 * keeps an unfinished packet between calls to feed, and a reset counter tells a running feed that
 * its callback has dropped the connection's state.
 */
#include "net/Packet.h"

#include <ctime>

#include "engine/base/Codecs.h"

namespace game::packet {

namespace {

constexpr std::string_view MAGIC = "BINPRO";
constexpr uint32_t ENCRYPTED = 1'000'000;  ///< added to the command id

void appendNumber(std::string& bytes, uint32_t number) {
    for (int shift = 0; shift < 32; shift += 8) bytes += char(number >> shift);
}

uint32_t readNumber(std::string_view bytes, size_t at) {
    uint32_t number = 0;
    // Without the cast, a byte above 127 could be negative and overwrite the higher bits.
    for (size_t i = 0; i < 4; ++i) number = number << 8 | uint8_t(bytes[at + i]);
    return number;
}

}  // namespace

uint32_t nextNumber() {
    static uint32_t last = uint32_t(std::time(nullptr));
    return ++last;
}

std::string pack(uint32_t command, uint32_t number, std::string_view payload,
                 std::string_view userName, std::string_view key) {
    // Has to outlive the packet's assembly, since payload becomes a view of it.
    const std::string encrypted =
        key.empty() || payload.empty() ? std::string() : engine::encryptXxtea(payload, key);
    if (!encrypted.empty()) payload = encrypted;

    std::string bytes(MAGIC);
    bytes.reserve(HEADER + payload.size());
    bytes += '\0';  // the byte order that nobody reads
    // The numbers start at byte 7, behind magic and zero byte; four of them end at 23, and 32
    // bytes of user name fill the 55.
    appendNumber(bytes, uint32_t(HEADER + payload.size()));
    appendNumber(bytes, key.empty() ? command : command + ENCRYPTED);
    appendNumber(bytes, number);
    appendNumber(bytes, 0);  // a result, which only the server's packets have
    bytes += userName.substr(0, USER_NAME);
    bytes.resize(HEADER, '\0');
    return bytes += payload;
}

Parser::Result Parser::feed(std::string_view bytes, const Receive& receive) {
    // Whole packets are read where they lie; only an unfinished one is kept.
    std::string kept = std::move(waiting_);
    // The callback may call reset, so the views below must not point into waiting_.
    waiting_.clear();
    if (!kept.empty()) bytes = kept += bytes;
    const uint64_t resets = resets_;
    std::string_view rest = bytes;
    while (rest.size() >= HEADER) {
        if (!rest.starts_with(MAGIC)) return Result::BadMagic;
        const Header header{readNumber(rest, 7), readNumber(rest, 11), readNumber(rest, 15)};
        // Checked before the rest has arrived, so an overlong packet is never collected.
        if (header.length > LONGEST) return Result::TooLong;
        // A length below 55 counts as 55; otherwise the subtraction below would wrap around.
        const size_t length = std::max<size_t>(header.length, HEADER);
        if (rest.size() < length) break;
        receive(header, rest.substr(HEADER, length - HEADER));
        if (resets != resets_) return Result::Fine;  // a new connection has begun meanwhile
        rest.remove_prefix(length);
    }
    if (kept.empty()) {
        waiting_ = rest;
    } else {
        // Removes what was consumed: of 120 bytes with two packets of 55, the last 10 stay.
        kept.erase(0, bytes.size() - rest.size());
        waiting_ = std::move(kept);
    }
    return Result::Fine;
}

void Parser::reset() {
    waiting_.clear();
    ++resets_;
}

}  // namespace game::packet
