/*
 * Reads and reshapes the JSON records exchanged with channels and web services. parseRecord()
 * yields an object or null, and the field readers accept either, giving an empty or error value
 * when a field is missing. textOf() is the base of idOf(), messageOf() and numberOf(), so these
 * treat a number and its text alike; codeOf() does not.
 */
#include "app/manager/sdk/SdkRecord.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>

#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/base/Utf8.h"

namespace game {

SdkRecord parseRecord(std::string_view text) {
    constexpr int DEEPEST = 32;  // records are copied recursively
    bool tooDeep = false;
    const auto watch = [&](int depth, SdkRecord::parse_event_t, SdkRecord&) {
        // The flag is needed besides the return value, since refusing a deep value merely leaves
        // it out of the result. A value at depth 33 therefore rejects the whole record.
        tooDeep |= depth > DEEPEST;
        return !tooDeep;
    };
    // With exceptions off, a malformed text gives a discarded value, which is no object and so
    // ends as null.
    SdkRecord record = SdkRecord::parse(text, watch, false);
    return record.is_object() && !tooDeep ? std::move(record) : SdkRecord();
}

SdkRecord parseReply(std::string_view body) {
    // Without a brace find() gives npos, which min() turns into the body's length; substr() would
    // throw beyond that. The empty rest then parses to null.
    return parseRecord(body.substr(std::min(body.find('{'), body.size())));
}

std::string plainText(const SdkRecord& value) {
    return value.is_string() ? value.get<std::string>() : engine::toText(value);
}

// A null field counts as absent, and a null record has no fields. The number 42 gives "42".
std::string textOf(const SdkRecord& record, const char* field) {
    const auto found = record.find(field);
    return found == record.end() || found->is_null() ? "" : plainText(*found);
}

std::string idOf(const SdkRecord& record, const char* field) {
    const std::string id = textOf(record, field);
    return canBeId(id) ? id : "";
}

bool canBeId(std::string_view text) {
    constexpr size_t LONGEST = 1000;
    return !text.empty() && text.size() <= LONGEST;
}

std::string messageOf(const SdkRecord& record) {
    constexpr size_t LONGEST = 500;
    return engine::utf8Start(textOf(record, "msg"), LONGEST);
}

std::optional<double> numberOf(const SdkRecord& record, const char* field) {
    const std::string text = textOf(record, field);
    double number = 0;
    // The whole text must be a number: "12.5" gives 12.5, while "12 EUR" and an empty text give
    // nothing. "inf" parses, so it is refused separately.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number))
        return {};
    return number;
}

bool holds(const SdkRecord& record, const char* field, const SdkRecord& value) {
    const auto found = record.find(field);
    return found != record.end() && *found == value;
}

SdkCode codeOf(const SdkRecord& record) {
    constexpr double LARGEST = 1e9;
    const auto found = record.find("code");
    if (found == record.end() || !found->is_number()) return SdkCode::ERROR;
    const double code = found->get<double>();
    // The range is tested before the cast, because converting a double that doesn't fit an int is
    // undefined. 1.0 counts as 1; 1.5 and the text "1" give ERROR.
    return std::abs(code) < LARGEST && code == std::trunc(code) ? SdkCode(int(code))
                                                                : SdkCode::ERROR;
}

// The result follows the order of fields, not that of the record, and leaves out nulls.
SdkRecord pick(const SdkRecord& record, const std::vector<const char*>& fields) {
    SdkRecord picked = SdkRecord::object();
    for (const char* field : fields)
        if (const auto found = record.find(field); found != record.end() && !found->is_null())
            picked[field] = *found;
    return picked;
}

void tostring(SdkRecord& record, const std::string& empty) {
    for (SdkRecord& value : record) {
        const std::string text = plainText(value);
        value = text.empty() ? empty : text;
    }
}

// The map sorts the names, so the order in which fields were added doesn't matter, and 5 signs
// like "5".
std::string sign(const SdkRecord& record, const std::string& secret) {
    std::map<std::string, std::string> form;
    for (const auto& [name, value] : record.items()) form[name] = plainText(value);
    return engine::signatureOf(form, secret);
}

}  // namespace game
