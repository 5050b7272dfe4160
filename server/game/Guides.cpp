/*
 * Keeps the tutorial guides of a role: the running ones in `current`, those that are over in
 * `history`. Won stages and finished story events begin guides whose conditions are met, and the
 * end of one may begin the next. The client is told of each guide that begins.
 */
#include "server/game/Guides.h"

#include <algorithm>

#include "app/config/Guide.h"
#include "app/config/GuideScript.h"
#include "app/config/Tables.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Story.h"

namespace server {

namespace {

using game::GuideRow;
using game::GuideScriptRow;

pb::GuideList& guidesOf(Role& role) { return *role.data().mutable_guide_list(); }

void tell(Role& role, const pb::Guide& guide) {
    pb::GuideNotify notify;
    *notify.add_guide() = guide;
    role.tell("guide.notify", notify);
}

bool hasReached(Role& role, const GuideRow::Milestone& milestone) {
    // Where a milestone names both a stage and an event, both must be reached. One that tests
    // false counts as not reached, so as `Server` it never holds a guide back.
    const pb::GameEvent* story = findChain(role, milestone.event);
    return milestone && (!milestone.stage || hasPassed(role, milestone.stage)) &&
           (!milestone.event || (story && story->is_comp()));
}

void beginDueGuides(Role& role, const Deed& deed) {
    if (deed.kind != Deed::STAGE_WON && deed.kind != Deed::STORY_EVENT) return;
    // `Condition` opens a guide and `Server` closes it again. Every row is tried at each such
    // deed, which is harmless because `beginGuide` passes over guides that are running or over.
    for (const GuideRow& guide : role.tables().all<GuideRow>())
        if (hasReached(role, guide.Condition) && !hasReached(role, guide.Server))
            beginGuide(role, guide.ID);
}

/// Who is put at a level needs no tutorial. Battles start their own guides all the same.
void skipGuides(Role& role) {
    if (role.madeUp()) return;
    guidesOf(role).clear_current();
    // Enters the guides as over without telling the client; the check keeps a second raise from
    // adding them twice.
    for (const GuideScriptRow& script : role.tables().all<GuideScriptRow>())
        if (!script.islocal() && !isGuideOver(role, script.Step))
            guidesOf(role).add_history()->set_id(script.Step);
}

const Hooks guideHooks{OnDeed{beginDueGuides}, OnRaised{skipGuides}};

}  // namespace

pb::Guide* findGuide(Role& role, int64_t guide) {
    auto& current = *guidesOf(role).mutable_current();
    const auto found = std::ranges::find(current, guide, &pb::Guide::id);
    return found == current.end() ? nullptr : &*found;
}

bool isGuideOver(const Role& role, int64_t guide) {
    return std::ranges::count(role.data().guide_list().history(), guide, &pb::Guide::id) > 0;
}

void beginGuide(Role& role, int64_t guide) {
    // A guide without a script can't begin, which also ends a chain whose `Next` leads to none.
    if (!role.tables().find<GuideScriptRow>(game::scriptOfGuide(guide))) return;
    if (findGuide(role, guide) || isGuideOver(role, guide)) return;
    pb::Guide& begun = *guidesOf(role).add_current();
    begun.set_id(guide);
    begun.set_start_time(role.now());
    if (const auto* row = role.tables().find<GuideRow>(guide)) begun.set_type(row->Type);
    tell(role, begun);
}

void endGuide(Role& role, int64_t guide) {
    auto& current = *guidesOf(role).mutable_current();
    const auto ended = std::ranges::find(current, guide, &pb::Guide::id);
    if (ended == current.end()) return;
    // Set before the copy, so that the history has the time too. The copy must come before the
    // erasure, which destroys the original.
    ended->set_finish_time(role.now());
    *guidesOf(role).add_history() = *ended;
    current.erase(ended);

    // `beginGuide` appends and tells by itself, so a size that hasn't grown means that no guide
    // followed. With 5 and 8 running, ending 8 without a successor leaves one waiting, and the
    // client is told of 5 again.
    const int waiting = current.size();
    if (const auto* row = role.tables().find<GuideRow>(guide)) beginGuide(role, row->Next);
    if (waiting > 0 && current.size() == waiting) tell(role, current[waiting - 1]);
}

}  // namespace server
