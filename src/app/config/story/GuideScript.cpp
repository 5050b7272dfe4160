/*
 * Reads guide scripts and turns them into the event rows that stories use too. A step in the file
 * is a record with one operation and its options; the reader checks these against OPERATIONS and
 * fills a GuideStep. flush then gives the steps of a script ids in a row and builds an EventRow
 * from each, whose CONTENT holds the matching u_ keyword. scriptOfGuide maps a guide's id to the
 * number of its script.
 */
#include "app/config/story/GuideScript.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/config/story/Guide.h"
#include "app/config/story/GuideIds.h"
#include "app/config/table/TableReader.h"

namespace game {

namespace {

using StepKind = GuideStep::Kind;

// The position of an entry is its Kind: the reader derives the kind from it, and rowOf uses the
// kind as index. A new kind must be added at the same place in both, and its keyword must be known
// to EventStep, which otherwise ignores the content.
struct Operation {
    std::string_view name;
    const char* keyword;
    std::string_view options;  ///< those that it reads, each between blanks
};

/// In the order of GuideStep::Kind.
constexpr Operation OPERATIONS[] = {
    {"init", "u_guide",
     " ui btn delay main battle status conditions auto talk speak cid tag submit cb nothing "},
    {"next", "u_click",
     " ui btn delay main status conditions auto talk speak cid ignore rollback tag submit cb"
     " nothing weak "},
    {"talk", "u_talk",
     " ui delay main status conditions auto talk speak cid ignore rollback tag combo talk_dir"
     " pos "},
    {"image", "u_image",
     " ui delay main status conditions auto speak cid image ignore rollback tag combo pos "},
    {"func", "u_func", " ui main status conditions auto ignore rollback tag func args "},
    {"clear", "u_clear", " ui status islocal endlock "},
};

/// Guides in a row whose scripts have numbers in a row.
struct Numbering {
    Range guides;
    int firstScript;
};
// STAGE_4 is 650030013, 7 after STAGE_2, so its script is 106 + 7 = 113. The ranges mustn't
// overlap, in guides or in scripts, as the first that holds a guide decides.
constexpr Numbering NUMBERINGS[] = {{{GUIDE_ID::FIRST_EGG, GUIDE_ID::FORGE_AGAIN}, 1},
                                    {{GUIDE_ID::BEGIN_FIGHT, GUIDE_ID::RUIN}, 101},
                                    {{GUIDE_ID::STAGE_2, GUIDE_ID::SHUT_RUIN}, 106},
                                    {{501, 504}, 501},
                                    {{601, 605}, 601}};

nlohmann::json paramsOf(const GuideStep& step, bool weak) {
    // The clear call has no record, just this flag as its value.
    if (step.kind == StepKind::CLEAR) return weak;
    if (step.kind == StepKind::FUNC)
        return {{"ui", step.ui}, {"func", step.func}, {"args", step.args}};
    nlohmann::json params{
        {"ui", step.ui}, {"delay", step.delay}, {"weak", weak}, {"cid", step.cid}};
    if (step.kind == StepKind::TALK || step.kind == StepKind::IMAGE)
        params.update({{"combo", step.combo}, {"talk_dir", step.talk_dir}});
    else
        params.update({{"btn", step.btn}, {"cb", step.cb}, {"nothing", step.nothing}});
    // Comes last to override the step's own delay: a first step that waits for the town starts at
    // once.
    if (step.kind == StepKind::INIT && step.main) params.update({{"main", true}, {"delay", 0}});
    return params;
}

EventRow rowOf(const GuideScriptRow& script, const GuideStep& step, int64_t id) {
    const bool last = step.kind == StepKind::CLEAR;
    EventRow row;
    row.ID = id;
    row.Type = EventType::UI;
    row.Target = {step.ui};
    // Steps are linked by their ids alone, so a script has to end with a clear. Without one, the
    // last row would name a successor that doesn't exist, and EventConfigure::getEnd would find no
    // end.
    row.Follow = last ? 0 : id + 1;
    row.Step = script.Step;
    row.Weak = step.weak.value_or(script.Weak);
    // A clear starts without conditions unless it names a status to wait for.
    if (!last || step.status) {
        EventCondition& start = row.C_Trigger.emplace();
        start.enterui = step.ui;
        start.main = step.main;
        start.battle = step.battle;
        start.status = step.status;
    }
    row.CONDITIONS = step.conditions;
    row.Auto = step.skips;
    row.Talk = step.talk;
    row.Image = step.image;
    row.Tag = step.tag;
    row.Ignore = last || step.ignore;
    // The script counts steps backwards: a rollback of 2 in the step with id 650100005 leads to
    // 650100003. 0 stays 0, for none.
    row.Rollback = step.rollback ? id - step.rollback : 0;
    // Its mere presence makes reported() true, so the server hears of this step although others
    // follow.
    if (step.submit) row.Property_Change.emplace();
    row.LOCAL = step.islocal;
    row.ENDLOCK = step.endlock;
    nlohmann::json content;
    content[OPERATIONS[int(step.kind)].keyword] = paramsOf(step, row.Weak);
    // Passing through EventStep treats the content like that of a story file, so the delay in the
    // params ends up in the call's own field. The ui number among them keeps the record from being
    // split by lists.
    row.CONTENT = EventStep(content.dump());
    return row;
}

}  // namespace

namespace cells {

template <>
struct Form<GuideStep> {
    static void read(const CellValue& value, GuideStep& step) {
        if (!value.isRecord()) wrong(value, "a step");
        CellParts call(value);
        std::string name;
        CellValue options;
        call.next(name, options);
        // An empty record leaves the name empty, which matches no operation; done() refuses a
        // second operation in the same step.
        const Operation* operation = std::ranges::find(OPERATIONS, name, &Operation::name);
        if (operation == std::end(OPERATIONS) || !call.done() || !options.isRecord())
            wrong(value, "one of init, next, talk, image, func and clear with its options");
        step.kind = StepKind(operation - OPERATIONS);

        CellParts each(options);
        for (CellValue option; each.next(name, option);) {
            // The blanks make whole names match, so "talk" isn't found inside "talk_dir". An
            // option of another operation is refused here even though GuideStep has a field for
            // it.
            if (operation->options.find(" " + name + " ") == std::string_view::npos)
                throw std::runtime_error(std::string(operation->name) + " has no option " + name);
            FieldReader<GuideStep> reader{name, option, step};
            // The script's "auto" is a C++ keyword and can't name a field, so it is bound to skips
            // by hand.
            GuideStep::fields(reader("auto", &GuideStep::skips));
        }
    }
};

}  // namespace cells

template const TableType& tableType<GuideRow>();
template const TableType& tableType<GuideScriptRow>();

std::vector<EventRow> GuideScriptRow::flush() const {
    std::vector<EventRow> rows;
    for (const GuideStep& step : Steps)
        rows.push_back(rowOf(*this, step, guideid(ID) + std::ssize(rows)));
    return rows;
}

int scriptOfGuide(int64_t guide) {
    for (const auto& [guides, firstScript] : NUMBERINGS)
        if (guides.holds(guide)) return firstScript + int(guide - guides.from);
    // 0 means that the guide has no script, so no script may have that number.
    return 0;
}

}  // namespace game
