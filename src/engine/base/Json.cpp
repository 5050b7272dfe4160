/*
 * Reads JSON from texts and files and writes it back as text. Reading ends in a value or in one
 * logged line: readJson fetches the file and leaves the rest to parseJson, which measures the
 * nesting before the library parses anything.
 */
#include "engine/base/Json.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

constexpr int MAX_DEPTH = 256;  // values are walked recursively

/// How deep lists and objects nest; brackets inside texts don't count.
int depthOf(std::string_view text) {
    int depth = 0, deepest = 0;
    bool inText = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c == '"') inText = !inText;
        // A backslash inside a text skips the character after it, so an escaped quote doesn't end
        // the text.
        if (inText)
            i += c == '\\';
        else if (c == '[' || c == '{')
            deepest = std::max(deepest, ++depth);
        else if (c == ']' || c == '}')
            --depth;
    }
    return deepest;
}

void makeWholeNumbersWhole(Json& value) {
    constexpr double EXACT = 9007199254740992;  // 2^53
    if (value.is_structured())
        for (Json& member : value) makeWholeNumbersWhole(member);
    else if (const auto* real = value.get_ptr<const double*>();
             real && std::trunc(*real) == *real && std::abs(*real) <= EXACT)
        value = static_cast<int64_t>(*real);
}

}  // namespace

std::optional<Json> parseJson(std::string_view text, std::string_view source) {
    std::string fault = "lists and objects nest too deeply";
    if (depthOf(text) <= MAX_DEPTH) {
        try {
            return Json::parse(text);
        } catch (const Json::exception& error) {
            fault = error.what();
        }
    }
    constexpr size_t LONGEST = 300;  // the library quotes all that it has read of a text
    logError("json", std::string(source) + ": " + utf8Start(fault, LONGEST));
    return {};
}

std::optional<Json> readJson(std::string_view file) {
    if (const auto text = files::read(file)) return parseJson(*text, file);
    logError("json", std::string(file) + ": no such file");
    return {};
}

// Works on its own copy, so the caller's numbers keep their type. Without the replace handler,
// dump would throw on broken UTF-8.
std::string toText(Json value) {
    makeWholeNumbersWhole(value);
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace engine
