#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/story/Event.h"

namespace game {

/// One step as a script writes it: `{"next": {"ui": 151, "btn": "py", "submit": true}}`.
struct GuideStep {
    enum class Kind { INIT, NEXT, TALK, IMAGE, FUNC, CLEAR };
    Kind kind = Kind::NEXT;

    // When it starts.
    int ui = 0;
    bool main = false;
    int64_t battle = 0;
    int status = 0;
    EquipCondition conditions;
    std::vector<SkipCondition> skips;  ///< written "auto"
    double delay = 0;

    // What it shows or does.
    std::string btn;
    TextId talk;
    int64_t cid = 0;
    std::string talk_dir, image, func;
    std::vector<int64_t> args;
    bool combo = false;
    std::optional<bool> weak;  ///< in place of the script's
    std::string tag;
    TextId speak;             ///< never shown
    std::vector<double> pos;  ///< moves nothing that shows

    // How it ends.
    bool cb = false, nothing = false, submit = false, ignore = false;
    int rollback = 0;  ///< so many steps
    bool islocal = false, endlock = false;

    FIELDS(GuideStep, ui, main, battle, status, conditions, delay, btn, talk, cid, talk_dir, image,
           func, args, combo, weak, tag, speak, pos, cb, nothing, submit, ignore, rollback, islocal,
           endlock)
};

/// The script of one guide; all stand in config/events/U_Event.json.
struct GuideScriptRow {
    static constexpr const char* TABLE = "U_Event";
    int64_t ID = 0;    ///< the script's number
    int64_t Step = 0;  ///< the guide
    bool Weak = false;
    std::vector<GuideStep> Steps;
    COLUMNS(GuideScriptRow, ID, Step, Weak, Steps)

    /// The server knows nothing of it.
    bool islocal() const { return !Steps.empty() && Steps.back().islocal; }
    /// One event for each step, each followed by the next.
    std::vector<EventRow> flush() const;
};
extern template const TableType& tableType<GuideScriptRow>();

/// The number of a guide's script; 0 for none.
int scriptOfGuide(int64_t guide);
/// The number of the script to which an event belongs; 0 for the events of stories.
constexpr int scriptOfEvent(int64_t event) {
    return event / 1'000'000 == 8 ? int(event / 1000 % 1000) : 0;
}
/// The first event of a script.
constexpr int64_t guideid(int64_t script) { return 8'000'001 + script * 1000; }

}  // namespace game
