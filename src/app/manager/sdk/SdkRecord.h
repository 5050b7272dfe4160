#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/events/SdkEvents.h"

namespace game {

/// What the game, a channel's SDK and the web services tell each other. Each channel has fields of
/// its own, so what comes in is read only through these functions, which take any shape.
using SdkRecord = nlohmann::ordered_json;

/// The object that a text holds, or null. The text is never logged: it may hold tokens.
SdkRecord parseRecord(std::string_view text);
/// The same from the first brace on, since some services print warnings before their answer.
SdkRecord parseReply(std::string_view body);

/// A text as it is, any other value as JSON.
std::string plainText(const SdkRecord& value);
/// A field of any kind as a text; empty when it is absent.
std::string textOf(const SdkRecord& record, const char* field);
/// A field that names an account or an order; empty when it can't.
std::string idOf(const SdkRecord& record, const char* field);
/// Whether a text can be such a name: their form is the other side's own, but for absurd lengths.
bool canBeId(std::string_view text);
/// What the other side says to the player, as much as fits on a screen.
std::string messageOf(const SdkRecord& record);
/// A field that is a number or the text of one.
std::optional<double> numberOf(const SdkRecord& record, const char* field);
/// Whether a field has this value, in kind too: "1" is not 1.
bool holds(const SdkRecord& record, const char* field, const SdkRecord& value);
/// A record without a code tells of an error.
SdkCode codeOf(const SdkRecord& record);

/// Those of the fields that the record has.
SdkRecord pick(const SdkRecord& record, const std::vector<const char*>& fields);
/// Turns every value into text, and empty texts into `empty`.
void tostring(SdkRecord& record, const std::string& empty = {});

/// See engine::signatureOf.
std::string sign(const SdkRecord& record, const std::string& secret);

}  // namespace game
