/*
 * Keeps string marks in one role setting, as a JSON object of lists. Both functions read the whole
 * setting anew, and only save writes it back.
 */
#include "app/manager/triggers/guides/GuideCache.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/Registry.h"
#include "app/model/GameSettings.h"

namespace game::triggers::GuideCache {

namespace {

using Json = nlohmann::json;

constexpr std::string_view SETTING = "guide";

/// All marks, with a list under this key whatever the setting holds.
Json marksWith(const std::string& key) {
    // With exceptions off, unreadable text gives a discarded value instead of throwing. It is no
    // object, so the marks start afresh.
    Json marks = Json::parse(ixo.sets->getRole(SETTING).value_or(""), nullptr, false);
    if (!marks.is_object()) marks = Json::object();
    if (!marks[key].is_array()) marks[key] = Json::array();
    return marks;
}

bool holds(const Json& values, const std::string& value) {
    return std::find(values.begin(), values.end(), Json(value)) != values.end();
}

}  // namespace

bool get(const std::string& key, const std::string& value) {
    return holds(marksWith(key)[key], value);
}

void save(const std::string& key, const std::string& value) {
    Json marks = marksWith(key);
    if (!holds(marks[key], value)) marks[key].push_back(value);
    ixo.sets->addToRole(SETTING, marks.dump());
    ixo.sets->save();
}

}  // namespace game::triggers::GuideCache
