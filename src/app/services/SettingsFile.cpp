/*
 * Holds the settings in memory as named selections of keys and values, and mirrors them to one
 * file. A change takes effect in memory at once and is also queued; saving reads the file again,
 * replays the queue over it and writes the result. SavedState does the reading and writing and
 * calls back into load and values for the contents.
 */
#include "app/services/SettingsFile.h"

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace game {

namespace {

constexpr const char* SETTINGS_FILE = "DefaultSettings.dat";

// The order is JSON, XXTEA, Base64, and decipher undoes it backwards; change both together, or
// existing files become unreadable.
std::string encipher(const std::map<std::string, std::string, std::less<>>& selection) {
    return engine::toBase64(
        engine::encryptXxtea(engine::toText(engine::Json(selection)), build.settingsKey));
}

std::optional<engine::Json> decipher(const std::string& text, const std::string& name) {
    const auto bytes = engine::fromBase64(text);
    const auto json = bytes ? engine::decryptXxtea(*bytes, build.settingsKey) : std::nullopt;
    return json ? engine::parseJson(*json, SETTINGS_FILE + (" " + name)) : std::nullopt;
}

}  // namespace

// The init callback sets usable_ while file_ is being built, so file_ must stay declared after
// usable_, whose initialiser would otherwise overwrite the result.
SettingsFile::SettingsFile()
    : file_(SETTINGS_FILE, build.stateHashKey,
            {.init = [this](const std::string&, int error) { usable_ = error == 0; },
             .load =
                 [this](const std::optional<engine::SavedState::Values>& values) {
                     if (values) load(*values);
                 },
             .save = [this] { return values(); }}) {
    selections_[std::string(DEFAULT)];
    if (!usable_) return;
    engine::files::exists(SETTINGS_FILE) ? file_.load() : save();
}

void SettingsFile::load(const engine::SavedState::Values& values) {
    // Starts afresh, so keys that are gone from the file vanish from memory too. Selections that
    // can't be deciphered and values that aren't strings are left out.
    selections_ = {{std::string(DEFAULT), {}}};
    for (const auto& [name, text] : values)
        if (const auto selection = decipher(text, name))
            for (const auto& [key, value] : selection->items())
                if (value.is_string()) selections_[name][key] = value;
}

engine::SavedState::Values SettingsFile::values() const {
    engine::SavedState::Values values;
    for (const auto& [name, selection] : selections_) values[name] = encipher(selection);
    return values;
}

std::optional<std::string> SettingsFile::get(std::string_view key,
                                             std::string_view selection) const {
    const auto found = selections_.find(selection);
    if (found == selections_.end()) return {};
    const auto value = found->second.find(key);
    return value == found->second.end() ? std::nullopt : std::optional(value->second);
}

void SettingsFile::add(std::string_view key, std::string value, std::string_view selection) {
    change({std::string(selection), std::string(key), std::move(value)});
}

void SettingsFile::remove(std::string_view key, std::string_view selection) {
    change({std::string(selection), std::string(key), {}});
}

void SettingsFile::removeSelection(std::string_view selection) {
    change({std::string(selection), {}, {}});
}

void SettingsFile::change(Change change) {
    // Applied right away so that get sees the change before any save.
    apply(change);
    unsaved_.push_back(std::move(change));
}

void SettingsFile::apply(const Change& change) {
    if (!change.key)
        selections_.erase(change.selection);
    else if (change.value)
        selections_[change.selection][*change.key] = *change.value;
    else
        selections_[change.selection].erase(*change.key);
}

void SettingsFile::save() {
    if (!usable_) return;
    // Must precede the replay, since loading replaces the whole map.
    if (engine::files::exists(SETTINGS_FILE)) file_.load();
    for (const Change& change : unsaved_) apply(change);
    // After a failed write the queue stays, and the next save replays it in the same order.
    if (file_.save()) unsaved_.clear();
}

std::string SettingsFile::role() const { return ixo.user->ID(); }

std::string SettingsFile::account() const { return ixo.user->ACC(); }

const Service settingsFile{&Registry::sets, Service::of<SettingsFile>};

}  // namespace game
