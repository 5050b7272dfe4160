/*
 * Keeps each role's guides in two lists, those under way and a history of those that are over, and
 * tells the client when one begins. `offerGuide` first puts away what is no longer due and then
 * picks the next by the table of occasions. `endGuide` moves a guide to the history and may begin
 * another, through `Next` or `offerGuide`. Being in either list keeps a guide from beginning
 * again.
 */
#include "server/game/story/Guides.h"

#include <algorithm>

#include "app/config/story/Guide.h"
#include "app/config/story/GuideScript.h"
#include "app/config/table/Tables.h"
#include "server/game/Hooks.h"

namespace server {

namespace {

using game::GuideScriptRow;

pb::GuideList& guidesOf(Role& role) { return *role.data().mutable_guide_list(); }

void tell(Role& role, const pb::Guide& guide) {
    pb::GuideNotify notify;
    *notify.add_guide() = guide;
    role.tell("guide.notify", notify);
}

/// All guides are over, with or without those that battles begin themselves.
void skipGuides(Role& role, bool inBattlesToo) {
    if (role.madeUp()) return;
    guidesOf(role).clear_current();
    // Only ids go into the history here, without times. The test for those already over keeps each
    // id from being entered twice.
    for (const GuideScriptRow& script : role.tables().all<GuideScriptRow>())
        if ((inBattlesToo || !script.islocal()) && !isGuideOver(role, script.Step))
            guidesOf(role).add_history()->set_id(script.Step);
}

bool isStoryTold(const Role& role) {
    // True for a role without any chains as well, so guides aren't held back before the first
    // story begins.
    return std::ranges::all_of(role.data().event_list().events(),
                               [](const pb::GameEvent& chain) { return chain.is_comp(); });
}

bool isWeak(const Role& role, const pb::Guide& guide) {
    const auto* script = role.tables().find<GuideScriptRow>(game::scriptOfGuide(guide.id()));
    // A guide without a script counts as weak, so it can't block the others for good.
    return !script || script->Weak;
}

/// After one that a fight has shown, the fight goes on.
bool isOfBattle(const Role& role, int64_t guide) {
    const auto* script = role.tables().find<GuideScriptRow>(game::scriptOfGuide(guide));
    return script && script->Steps.front().battle > 0;
}

const Hooks guideHooks{
    OnNewRole{[](Role& role) {
        if (!role.world.tutorial) skipGuides(role, true);
    }},
    OnRaised{[](Role& role) { skipGuides(role, false); }},
};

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
    if (!role.tables().find<GuideScriptRow>(game::scriptOfGuide(guide))) return;
    if (findGuide(role, guide) || isGuideOver(role, guide)) return;
    pb::Guide& begun = *guidesOf(role).add_current();
    begun.set_id(guide);
    begun.set_start_time(role.now());
    if (const auto* row = role.tables().find<game::GuideRow>(guide)) begun.set_type(row->Type);
    tell(role, begun);
}

void offerGuide(Role& role, Moment moment) {
    auto& current = *guidesOf(role).mutable_current();
    // Goes backwards, so that removing an entry doesn't shift those still to be looked at. The
    // copy into the history has to come before the removal.
    for (int i = current.size(); i-- > 0;)
        if (!isStillDue(role, current[i].id())) {
            *guidesOf(role).add_history() = current[i];
            current.DeleteSubrange(i, 1);
        }
    const auto mayWait = [&](const pb::Guide& guide) { return isWeak(role, guide); };
    // One guide that isn't weak is enough to hold back the next, and so is one unfinished chain.
    if (isStoryTold(role) && std::ranges::all_of(current, mayWait))
        beginGuide(role, nextGuide(role, moment));
}

void endGuide(Role& role, int64_t guide) {
    // Ending a guide twice does nothing more, so a repeated report neither fills the history nor
    // begins another guide.
    if (isGuideOver(role, guide)) return;
    auto& current = *guidesOf(role).mutable_current();
    const auto ended = std::ranges::find(current, guide, &pb::Guide::id);
    pb::Guide& over = *guidesOf(role).add_history();
    if (ended != current.end()) {
        over = *ended;
        current.erase(ended);
    }
    // Set in any case, since a guide that wasn't on the current list has left the new entry empty.
    over.set_id(guide);
    over.set_finish_time(role.now());

    // Counted after the removal: a list that has grown since then shows that `Next` has begun
    // something, and no other is offered.
    const int waiting = current.size();
    if (const auto* row = role.tables().find<game::GuideRow>(guide)) beginGuide(role, row->Next);
    if (current.size() == waiting && !isOfBattle(role, guide)) offerGuide(role, Moment::AFTER);
    if (waiting > 0 && current.size() == waiting) tell(role, current[waiting - 1]);
}

}  // namespace server
