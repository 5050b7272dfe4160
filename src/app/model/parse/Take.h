#pragma once

#include <google/protobuf/repeated_field.h>

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "app/Registry.h"
#include "app/config/table/Columns.h"
#include "app/model/TimeData.h"
#include "app/model/parse/Messages.h"

/// From the fields of messages to those of records. Numbers come as they were sent, apart from
/// those that would hang the client (net/Ranges.h); what is too wide for its record becomes the
/// nearest that fits.
///
///     CardRecord card;
///     TAKE(card, message, guid, id, level, used);
///
/// takes over fields that both call alike; what a message leaves out is 0, empty or false.
#define TAKE(record, message, ...) TAKE_MEMBERS(TAKE_MEMBER, record, message, __VA_ARGS__)
/// Only those that are in the message, for records of which the server sends a part.
#define TAKE_SENT(record, message, ...) TAKE_MEMBERS(TAKE_SENT_MEMBER, record, message, __VA_ARGS__)

#define TAKE_MEMBERS(macro, record, message, ...) \
    do {                                          \
        auto& to = record;                        \
        const auto& from = message;               \
        EACH_MEMBER(macro, unused, __VA_ARGS__)   \
    } while (false)
#define TAKE_MEMBER(unused, name) ::game::take(to.name, from.name());
#define TAKE_SENT_MEMBER(unused, name) \
    if (from.has_##name()) ::game::take(to.name, from.name());

namespace game {

inline void take(int64_t& to, int64_t from) { to = from; }
inline void take(double& to, double from) { to = std::isfinite(from) ? from : 0; }
inline void take(std::string& to, const std::string& from) { to = from; }
inline void take(int& to, int64_t from) {
    constexpr int64_t MOST = 2'000'000'000;  // leaves room to go on counting
    to = int(std::clamp(from, -MOST, MOST));
}
/// Any number may come, so such an enum has a fixed type: "enum Gift : int".
template <class Kind>
requires std::is_enum_v<Kind>
void take(Kind& to, int64_t from) {
    int number = 0;
    take(number, from);
    to = Kind(number);
}
/// Flags are 1 when they are set.
inline void take(bool& to, int64_t from) { to = from == 1; }

inline void take(ServerTime& to, int64_t from) {
    constexpr int64_t END = 253'402'300'800;  // of the year 9999
    to.seconds = std::clamp<int64_t>(from, 0, END);
}
/// 0 stays 0: the time isn't known.
inline void take(LocalTime& to, int64_t from) {
    ServerTime time;
    take(time, from);
    to = time ? ixo.time->toLocal(time) : LocalTime();
}

template <class T>
void take(std::vector<T>& to, const Numbers& from) {
    to.resize(from.size());
    for (int i = 0; i < from.size(); ++i) take(to[i], from[i]);
}
inline void take(std::vector<std::string>& to, const Messages<std::string>& from) {
    to.assign(from.begin(), from.end());
}

/// One record for each message of a list.
template <class Message, class Parse>
auto parseEach(const Messages<Message>& messages, Parse parse) {
    std::vector<decltype(parse(messages[0]))> records;
    records.reserve(messages.size());
    for (const Message& message : messages) records.push_back(parse(message));
    return records;
}

}  // namespace game
