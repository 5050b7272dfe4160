/*
 * Spoils the server's replies on their way to the client, working on any message type through
 * protobuf's reflection. Both entry points parse the payload with open(), change the message in
 * place and serialize it back; a payload that can't be opened stays as it was. lie() picks a few
 * random places and falsifies or clears each, while boast() walks the whole message and puts in
 * extreme numbers. Both find their fields through givenFields(), which keeps "result" out of
 * reach.
 */
#include "monkey/Lies.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <memory>
#include <vector>

#include "engine/base/Messages.h"

using namespace google::protobuf;

namespace {

// Lies within the range of keys below, so isId() still takes it for an id whatever its field is
// called.
constexpr int64_t NO_SUCH_ID = 987'654'321;
/// Whatever is called an id is one; of other numbers, those as large as the tables' keys. Times are
/// larger.
constexpr int64_t LEAST_KEY = 10'000'000, LARGEST_KEY = 1'000'000'000;

// The name only has to contain the two letters. A value of 12'000'000 counts under any name, one
// of 5'000 only under such a name.
bool isId(const FieldDescriptor& field, int64_t value) {
    return field.name().find("id") != std::string::npos ||
           (value >= LEAST_KEY && value <= LARGEST_KEY);
}

// Points into the message it was found in, so it holds only until that part is cleared. Both
// pointers are null when no field was found.
struct Place {
    Message* message;
    const FieldDescriptor* field;
};

// ListFields() names only fields that are set, and lists only when they have entries, so callers
// may pick an entry without checking for an empty list. Without "result" the reply keeps its
// verdict, at every depth.
std::vector<const FieldDescriptor*> givenFields(const Message& message) {
    std::vector<const FieldDescriptor*> fields;
    message.GetReflection()->ListFields(message, &fields);
    std::erase_if(fields, [](const auto* field) { return field->name() == "result"; });
    return fields;
}

/// Goes down at random, so that a long list gets no more lies than a single number beside it.
Place anyPlace(Message& message, Whim& whim) {
    const auto fields = givenFields(message);
    if (fields.empty()) return {};
    const Place here{&message, whim.anyOf(fields)};
    // Stopping early at one message in four lets a whole inner message or list be chosen, not just
    // single values.
    if (!here.field->message_type() || whim.oneIn(4)) return here;
    const Reflection& access = *message.GetReflection();
    Message* const inner =
        here.field->is_repeated()
            ? access.MutableRepeatedMessage(&message, here.field,
                                            int(whim.below(access.FieldSize(message, here.field))))
            : access.MutableMessage(&message, here.field);
    const Place below = anyPlace(*inner, whim);
    // An inner message with nothing in it gives no place; the field that holds it is taken
    // instead.
    return below.field ? below : here;
}

// Changes nothing when it answers false, which leaves the caller free to clear the field. In a
// list one entry is drawn, and only that one is tested and replaced; -1 marks a field that is no
// list.
bool falsifyId(const Place& place, Whim& whim) {
    const auto [message, field] = place;
    if (field->cpp_type() != FieldDescriptor::CPPTYPE_INT64) return false;
    const Reflection& access = *message->GetReflection();
    const int index =
        field->is_repeated() ? int(whim.below(access.FieldSize(*message, field))) : -1;
    const int64_t value = index < 0 ? access.GetInt64(*message, field)
                                    : access.GetRepeatedInt64(*message, field, index);
    if (!isId(*field, value)) return false;
    if (index < 0)
        access.SetInt64(message, field, NO_SUCH_ID);
    else
        access.SetRepeatedInt64(message, field, index, NO_SUCH_ID);
    return true;
}

/// The reply as a message; null when there is nothing to spoil.
std::unique_ptr<Message> open(const game::Protocol& protocol, const std::string& payload) {
    if (!protocol.responseMessage) return {};
    std::unique_ptr<Message> reply =
        engine::newMessage(std::string("pb.") + protocol.responseMessage);
    return reply && reply->ParseFromString(payload) ? std::move(reply) : nullptr;
}

// Goes into every inner message, also those in lists, but leaves lists of plain values alone.
void boast(Message& message, Whim& whim) {
    constexpr int64_t EXTREMES[] = {0, -1, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
    const Reflection& access = *message.GetReflection();
    for (const FieldDescriptor* field : givenFields(message)) {
        const auto type = field->cpp_type();
        if (type == FieldDescriptor::CPPTYPE_MESSAGE) {
            if (!field->is_repeated()) boast(*access.MutableMessage(&message, field), whim);
            for (int i = 0; field->is_repeated() && i < access.FieldSize(message, field); ++i)
                boast(*access.MutableRepeatedMessage(&message, field, i), whim);
            continue;
        }
        // Drawn before the type is looked at, so a text passes this and its own one in fifty: one
        // in 200 grows long.
        if (field->is_repeated() || !whim.oneIn(4)) continue;
        const int64_t extreme = whim.anyOf(EXTREMES);
        if (type == FieldDescriptor::CPPTYPE_DOUBLE)
            access.SetDouble(&message, field, double(extreme));
        else if (type == FieldDescriptor::CPPTYPE_INT64 &&
                 !isId(*field, access.GetInt64(message, field)))
            access.SetInt64(&message, field, extreme);
        else if (type == FieldDescriptor::CPPTYPE_STRING && whim.oneIn(50))
            access.SetString(&message, field, std::string(1'000'000, 'W'));
    }
}

}  // namespace

std::string lie(const game::Protocol& protocol, std::string& payload, Whim& whim) {
    const auto reply = open(protocol, payload);
    std::string told;
    // One to three lies, or none without a reply. Each looks for its place anew, as the one before
    // may have cleared what it pointed to.
    for (size_t left = reply ? 1 + whim.below(3) : 0; left > 0; --left) {
        const Place place = anyPlace(*reply, whim);
        if (!place.field) break;
        // Two times in three an id is tried; when the place holds none, the field is dropped after
        // all.
        const bool falsified = !whim.oneIn(3) && falsifyId(place, whim);
        if (!falsified) place.message->GetReflection()->ClearField(place.message, place.field);
        told += (falsified ? " a false " : " no ") + place.field->full_name();
    }
    if (reply) payload = reply->SerializeAsString();
    return told;
}

void boast(const game::Protocol& protocol, std::string& payload, Whim& whim) {
    const auto reply = open(protocol, payload);
    if (!reply) return;
    boast(*reply, whim);
    payload = reply->SerializeAsString();
}
