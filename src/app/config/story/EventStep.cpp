/*
 * Turns the JSON of one event phase into a list of calls. The constructor goes through the known
 * keywords in their fixed order, expands records of lists into several calls, and takes delay and
 * tag out of the parameters. What remains is either masterx or noted as ignored. The parameters
 * are kept as JSON text, which field and without parse again when asked.
 */
#include "app/config/story/EventStep.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace game {

namespace {

using Json = nlohmann::ordered_json;

/// In the order in which those of one phase start. res/config/events/EVENTS.md tells what they do.
// clang-format off
constexpr std::string_view KEYWORDS[] = {
    "wait", "image", "openmodule", "guidewait", "lockmove", "touch", "uitouch", "addblack",
    "entrance", "showblack", "deleteblack", "movie", "go", "closefly", "openfly", "closemessage",
    "delete_closemessage", "changecamp", "startbattle", "message11", "randaction", "randmove",
    "message12", "message13", "message1", "message2", "message3", "story", "story2", "shake",
    "addnpc", "deletenpc", "npcstatus", "addnpceffect", "addeffect", "addeffect2", "additem",
    "getpet", "addteam", "deleteteam", "movenpc", "gacha", "changejob", "changeavater", "flytocamp",
    "leadcheck", "dropnpc", "dropbox", "touchbox", "action", "smile", "movecamera", "selectequip",
    "b_autolock", "b_pause", "b_resume", "b_touch", "b_uitouch", "b_unstop", "b_star5",
    "b_start_combo", "b_end_combo", "b_guide", "b_shake", "b_attrib", "b_skill", "b_combo",
    "b_add_buff", "b_strong", "b_dialog", "b_bubble", "b_bubble2", "b_smile", "b_add_unit",
    "b_remove_unit", "b_escape_unit", "b_dead_unit", "b_move_unit", "b_setsp",
    "u_guide", "u_click", "u_clear", "u_talk", "u_image", "u_func",
};
// clang-format on

/// How many behaviours a record of lists stands for; 0 for any other value.
size_t columnLength(const Json& value) {
    // One value that isn't a list makes the whole record a single behaviour. {"npc": [0, 7],
    // "smile": [18, 3]} gives 2, while {"npc": 0, "smile": [18, 3]} gives 0. An empty record also
    // gives 0 and still becomes one call.
    if (!value.is_object()) return 0;
    size_t length = 0;
    for (const Json& column : value) {
        if (!column.is_array()) return 0;
        length = std::max(length, column.size());
    }
    return length;
}

Json rowOf(const Json& columns, size_t position) {
    Json row = Json::object();
    // A shorter list leaves its name out of the later rows: from {"npc": [0, 7], "smile": [18]},
    // position 1 gives {"npc": 7}.
    for (const auto& [name, column] : columns.items())
        if (position < column.size()) row[name] = column[position];
    return row;
}

// The keyword must point at text that outlives the call, such as an entry of KEYWORDS, since
// StepCall keeps a view of it. A delay that is no number throws.
StepCall callOf(std::string_view keyword, Json value) {
    StepCall call{.keyword = keyword, .params = {}};
    if (value.is_object()) {
        call.delay = value.value("delay", 0.0);
        if (value.contains("tag")) call.tag = CellValue(value["tag"].dump()).text();
        value.erase("delay");
        value.erase("tag");
    }
    call.params = value.dump();
    return call;
}

}  // namespace

CellValue StepCall::field(std::string_view name) const {
    if (!value().isRecord()) return CellValue();
    CellParts fields(value());
    std::string each;
    for (CellValue found; fields.next(each, found);)
        if (each == name) return found;
    return CellValue();
}

StepCall StepCall::without(std::string_view name) const {
    Json record = Json::parse(params);
    if (record.is_object()) record.erase(std::string(name));
    // Delay and tag are passed on separately because params no longer contains them. The values go
    // by position, so they must follow the order of StepCall's fields.
    return {keyword, record.dump(), delay, tag, checked};
}

EventStep::EventStep(std::string_view json) {
    Json step = Json::parse(json);
    if (!step.is_object()) throw std::runtime_error("keywords expected, found " + step.dump());
    // Walking KEYWORDS rather than the JSON makes the start order independent of how the script is
    // written: "smile" written before "wait" still comes after it.
    for (const std::string_view keyword : KEYWORDS) {
        const auto value = step.find(std::string(keyword));
        if (value == step.end()) continue;
        const size_t length = columnLength(*value);
        if (length == 0) calls.push_back(callOf(keyword, *value));
        // The split comes before delay and tag are taken out, so a list of delays gives each
        // behaviour its own.
        for (size_t i = 0; i < length; ++i) calls.push_back(callOf(keyword, rowOf(*value, i)));
        // Removes what is handled, so that the loop below sees just the leftovers. The iterator is
        // invalid from here on.
        step.erase(value);
    }
    for (const auto& [key, value] : step.items())
        if (key == "masterx")
            masterx = value.get<double>();
        else
            ignored.push_back(key);
}

const StepCall* EventStep::find(std::string_view keyword) const {
    const auto found = std::ranges::find(calls, keyword, &StepCall::keyword);
    return found == calls.end() ? nullptr : &*found;
}

}  // namespace game
