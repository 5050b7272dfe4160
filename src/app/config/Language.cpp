/*
 * Looks numbered texts up in the String table; the registry's lookup turns a missing one into the
 * fallback or a message naming the id.
 */
#include "app/config/Language.h"

#include "app/Registry.h"
#include "app/config/String.h"

namespace game {

const std::string* Language::getStr(TextId id) const {
    const StringRow* row = tables_.find<StringRow>(id);
    return row ? &row->CONTENT : nullptr;
}

// An empty fallback is returned as it is; only an absent one leads to the message.
std::string Registry::string(int64_t id, std::optional<std::string_view> fallback) const {
    if (const std::string* text = lan->getStr(id)) return *text;
    return fallback ? std::string(*fallback) : "string id not found: " + std::to_string(id);
}

}  // namespace game
