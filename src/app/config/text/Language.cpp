/*
 * Finds texts by name or id and hands them to the layouts. getText looks in named_, then goes from
 * the name to an id and its String row, and last reads the file of the name's feature and tries
 * once more. The Registry functions wrap these lookups and return a visible substitute, with a log
 * entry, where a text is missing and no fallback was given.
 */
#include "app/config/text/Language.h"

#include <sstream>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/table/CellValue.h"
#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"

namespace game {

Language::Language(const Tables& tables) : tables_(tables) {
    // The callback holds `this`, so the destructor has to replace it before the object is gone.
    engine::layouts::useStrings([this](std::string_view key) { return getText(key); });
}

Language::~Language() { engine::layouts::useStrings({}); }

const std::string* Language::getStr(TextId id) const {
    const StringRow* row = tables_.find<StringRow>(id);
    return row ? &row->CONTENT : nullptr;
}

const std::string* Language::getText(std::string_view name) const {
    // Pointers into named_ stay valid as it grows, since a std::map doesn't move its entries.
    if (const auto found = named_.find(name); found != named_.end()) return &found->second;
    if (const std::string* text = getStr(textId(tables_, name)))
        return &named_.emplace(name, *text).first->second;
    // "login.set_sail" belongs to "login"; a name without a dot is its own feature. The feature is
    // noted before its file is read, so the call below recurses once at most, and a file that is
    // missing or lacks the name isn't read again.
    const auto [feature, unread] = features_.emplace(name.substr(0, name.find('.')));
    if (!unread) return nullptr;
    read(*feature);
    return getText(name);
}

void Language::read(const std::string& feature) const {
    const std::string file = "text/" + build.LANGUAGE + "/" + feature + ".tsv";
    std::istringstream lines(engine::files::read(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with('\r')) line.pop_back();
        if (line.empty()) continue;
        const size_t tab = line.find('\t');
        const std::string key = line.substr(0, tab);
        // emplace keeps the text that came first, so a repeated key is logged and changes nothing.
        // Without a tab the key is the whole line, and the test stops before substr.
        if (tab == line.npos || !named_.emplace(key, parseText(line.substr(tab + 1))).second)
            engine::logError("text", file + ": " + key + " must stand once, with a tab after it");
    }
}

std::string Registry::text(std::string_view name) const {
    if (const std::string* text = lan->getText(name)) return *text;
    engine::logError("text", "no text for " + std::string(name));
    return std::string(name);
}

std::string Registry::string(int64_t id, std::optional<std::string_view> fallback) const {
    if (const std::string* text = lan->getStr(id)) return *text;
    if (fallback) return std::string(*fallback);
    const std::string missing = "string id not found: " + std::to_string(id);
    engine::logOnce("language", missing);
    return missing;
}

}  // namespace game
