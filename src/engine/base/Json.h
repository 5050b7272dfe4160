#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A JSON value of any kind; an object's keys stay in the order of the file.
using Json = nlohmann::ordered_json;

/// The value that a text holds, or nothing and one logged line, which names the source of the
/// text (a file, an address …) and the place of the fault.
std::optional<Json> parseJson(std::string_view text, std::string_view source);

/// The value in a file, by its name in the game; a missing file is logged as well.
std::optional<Json> readJson(std::string_view file);

/// Compact text; whole numbers stand without a decimal point, broken UTF-8 is replaced.
std::string toText(Json value);

}  // namespace engine
