#include "net/Ranges.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"

namespace game {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

/// The most that a field may hold, by the last words of its name; the first that fit count.
constexpr std::pair<std::string_view, int64_t> LIMITS[] = {
    // Rules and screens go through all steps up to these, each with its price, gain or picture.
    {"level", 1'000},
    {"levels", 1'000},
    {"lev", 1'000},
    {"lv", 1'000},
    {"star", 1'000},
    {"today_type", 1'000},
    {"buy_times", 10'000},
    {"cur_times", 10'000},
    {"max_times", 10'000},
    // What is worked out with them has to fit its type, or it is anything: how many are left, what
    // all cost together, how many days away a time is.
    {"times", 100'000'000},
    {"buy_limit", 100'000'000},
    {"gift_num", 100'000'000},
    {"price", 1'000'000'000'000},
    {"cost", 1'000'000'000'000},
    {"num", 100'000'000'000'000},
    {"time", 253'402'300'800},  // the year 9999
    {"stamp", 253'402'300'800},
    {"timezone_diff", 86'400},
    // In bytes: a line of text is one picture in the memory, as wide as its letters.
    {"name", 100},
    {"nickname", 100},
    {"username", 100},
    {"groupname", 100},
};
constexpr int64_t ANY_NUMBER = 1LL << 53;  ///< ids above all; sums of them still fit 64 bits
constexpr int64_t ANY_VALUE = 1LL << 40;   ///< attributes: so do many times as much
constexpr int64_t ANY_TEXT = 10'000;       ///< in bytes: each letter is laid out
constexpr int ENTRIES = 100'000;           ///< of a list: each becomes a record in the memory

int64_t findLimit(const FieldDescriptor& field) {
    for (const auto& [words, limit] : LIMITS)
        if (("_" + field.name()).ends_with("_" + std::string(words))) return limit;
    if (field.cpp_type() == FieldDescriptor::CPPTYPE_DOUBLE) return ANY_VALUE;
    return field.cpp_type() == FieldDescriptor::CPPTYPE_STRING ? ANY_TEXT : ANY_NUMBER;
}

int64_t limitOf(const FieldDescriptor* field) {
    static std::unordered_map<const FieldDescriptor*, int64_t> known;
    const auto found = known.find(field);
    return found != known.end() ? found->second : known[field] = findLimit(*field);
}

// Below 0 it is as far: there, too, numbers may have a meaning.

bool fit(int64_t& number, int64_t limit) {
    const int64_t sent = std::exchange(number, std::clamp(number, -limit, limit));
    return number == sent;
}

bool fit(double& number, int64_t limit) {
    const double sent = number;
    number = std::isnan(sent) ? 0 : std::clamp(sent, -double(limit), double(limit));
    return number == sent;
}

bool fit(std::string& text, int64_t limit) {
    if (text.size() <= size_t(limit)) return true;
    text = engine::utf8Start(text, size_t(limit));
    return false;
}

/// Fights are checked as a whole, by combat::checkRecord.
bool isOfFight(const FieldDescriptor* field) {
    return field->message_type()->file()->name() == "proto/battle.proto";
}

/// Goes through a message and all that it holds.
class Cutter {
public:
    void check(Message& message) {
        std::vector<const FieldDescriptor*> fields;
        message.GetReflection()->ListFields(message, &fields);
        for (const FieldDescriptor* field : fields) {
            if (field->message_type() && isOfFight(field)) continue;
            field->is_repeated() ? checkList(message, field) : checkOne(message, field);
        }
    }

    const FieldDescriptor* cut = nullptr;  ///< the last that had to be

private:
    void checkOne(Message& message, const FieldDescriptor* field) {
        const Reflection& access = *message.GetReflection();
        const auto put = [&](auto value, auto set) {
            if (fit(value, limitOf(field))) return;
            (access.*set)(&message, field, std::move(value));
            cut = field;
        };
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_MESSAGE:
                return check(*access.MutableMessage(&message, field));
            case FieldDescriptor::CPPTYPE_INT64:
                return put(access.GetInt64(message, field), &Reflection::SetInt64);
            case FieldDescriptor::CPPTYPE_DOUBLE:
                return put(access.GetDouble(message, field), &Reflection::SetDouble);
            case FieldDescriptor::CPPTYPE_STRING:
                return put(access.GetString(message, field), &Reflection::SetString);
            default:
                return;
        }
    }

    void checkList(Message& message, const FieldDescriptor* field) {
        const Reflection& access = *message.GetReflection();
        int size = access.FieldSize(message, field);
        for (; size > ENTRIES; --size) {
            access.RemoveLast(&message, field);
            cut = field;
        }
        const auto each = [&](auto get, auto set) {
            for (int i = 0; i < size; ++i) {
                auto value = (access.*get)(message, field, i);
                if (fit(value, limitOf(field))) continue;
                (access.*set)(&message, field, i, std::move(value));
                cut = field;
            }
        };
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_MESSAGE:
                for (int i = 0; i < size; ++i)
                    check(*access.MutableRepeatedMessage(&message, field, i));
                return;
            case FieldDescriptor::CPPTYPE_INT64:
                return each(&Reflection::GetRepeatedInt64, &Reflection::SetRepeatedInt64);
            case FieldDescriptor::CPPTYPE_DOUBLE:
                return each(&Reflection::GetRepeatedDouble, &Reflection::SetRepeatedDouble);
            case FieldDescriptor::CPPTYPE_STRING:
                return each(&Reflection::GetRepeatedString, &Reflection::SetRepeatedString);
            default:
                return;
        }
    }
};

}  // namespace

void cutToRange(Message& message) {
    Cutter cutter;
    cutter.check(message);
    if (cutter.cut) engine::logWarning("nets", cutter.cut->full_name() + " was out of range");
}

}  // namespace game
