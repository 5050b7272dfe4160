/*
 * Keeps a map of texts in a JSON file, next to an HMAC of their written form. Saving asks the
 * listener for the values, signs them and writes both. Loading signs the parsed values again,
 * compares, and gives the listener the map or nothing.
 */
#include "engine/files/SavedState.h"

#include <algorithm>
#include <cerrno>
#include <filesystem>

#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

/// The values of a signed file; nothing unless they were signed with this key.
std::optional<SavedState::Values> valuesOf(const Json& file, const std::string& key) {
    if (!file.is_object() || !file.contains("hash") || !file.contains("values")) return {};
    const Json& values = file["values"];
    // The signature covers the values as toText writes them, not the bytes of the file. Spacing in
    // the file therefore doesn't matter, but a change in how toText writes would make files saved
    // earlier count as foreign.
    if (file["hash"] != hmacSha256(key, toText(values)) || !values.is_object()) return {};
    // The conversion to a map of strings takes nothing but strings, so this is checked first.
    const bool texts = std::ranges::all_of(values, [](const Json& v) { return v.is_string(); });
    return texts ? std::optional(values.get<SavedState::Values>()) : std::nullopt;
}

}  // namespace

SavedState::SavedState(const std::string& file, std::string key, Listener listener)
    : path_(files::pathToWrite(file)), key_(std::move(key)), listener_(std::move(listener)) {
    const bool usable =
        !path_.empty() && files::makeFolder(std::filesystem::path(path_).parent_path().string());
    listener_.init(path_, usable ? 0 : EACCES);
}

void SavedState::load() {
    std::optional<Values> values;
    if (const auto text = files::read(path_)) {
        if (const auto file = parseJson(*text, path_)) {
            values = valuesOf(*file, key_);
            if (!values) logWarning("saved state", path_ + ": changed from outside, not used");
        }
    }
    listener_.load(std::move(values));
}

bool SavedState::save() {
    const Json values = listener_.save();
    const Json file{{"hash", hmacSha256(key_, toText(values))}, {"values", values}};
    return files::write(path_, toText(file));
}

}  // namespace engine
