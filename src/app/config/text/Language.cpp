#include "app/config/text/Language.h"

#include <charconv>
#include <sstream>

#include "app/Registry.h"
#include "app/config/table/CellValue.h"
#include "app/config/text/String.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/ui/Layouts.h"

namespace game {

Language::Language(const Tables& tables, std::string code)
    : tables_(tables), code_(std::move(code)) {
    engine::layouts::useStrings([this](std::string_view key) { return layoutText(key); });
}

Language::~Language() { engine::layouts::useStrings({}); }

const std::string* Language::getStr(TextId id) const {
    const StringRow* row = tables_.find<StringRow>(id);
    return row ? &row->CONTENT : nullptr;
}

const std::string* Language::getText(std::string_view key) const {
    if (const auto found = named_.find(key); found != named_.end()) return &found->second;
    const auto [feature, unread] = features_.emplace(key.substr(0, key.find('.')));
    if (!unread) return nullptr;
    read(*feature);
    return getText(key);
}

const std::string* Language::layoutText(std::string_view key) const {
    int64_t id = 0;
    const char* end = key.data() + key.size();
    return std::from_chars(key.data(), end, id).ptr == end ? getStr(id) : getText(key);
}

void Language::read(const std::string& feature) const {
    const std::string file = "text/" + code_ + "/" + feature + ".tsv";
    std::istringstream lines(engine::files::read(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with('\r')) line.pop_back();
        if (line.empty()) continue;
        const size_t tab = line.find('\t');
        const std::string key = line.substr(0, tab);
        if (tab == line.npos || !named_.emplace(key, parseText(line.substr(tab + 1))).second)
            engine::logError("text", file + ": " + key + " must stand once, with a tab after it");
    }
}

std::string Registry::text(std::string_view key) const {
    if (const std::string* text = lan->getText(key)) return *text;
    engine::logError("text", "no text for " + std::string(key));
    return std::string(key);
}

std::string Registry::string(int64_t id, std::optional<std::string_view> fallback) const {
    if (const std::string* text = lan->getStr(id)) return *text;
    if (fallback) return std::string(*fallback);
    const std::string missing = "string id not found: " + std::to_string(id);
    engine::logOnce("language", missing);
    return missing;
}

}  // namespace game
