// Stories and guides: chains open by their triggers and gates, and give what their steps promise.
#include <algorithm>

#include "app/config/story/EventConfigure.h"
#include "app/config/story/GuideScript.h"
#include "app/config/town/Camp.h"
#include "proto/server_story.pb.h"
#include "proto/story.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/story/Guides.h"
#include "server/game/story/Story.h"

namespace server {

namespace {

using game::CampRow;
using game::EventConfigure;
using game::EventRow;
using game::StepCall;

// ---- what opens a chain ------------------------------------------------------------------------

bool occasionHasCome(Role& role, const game::EventOccasion& on) {
    // A 0 in either field asks for nothing; what is set must hold together. The camp is the one
    // that `enterCamp` has noted, so it must be noted before chains are opened.
    return (!on.entercamp || on.entercamp == role.state<saved::Story>().camp()) &&
           (!on.completestage || hasPassed(role, on.completestage));
}

/// Whether the chain of this event is complete; 0 always is.
bool isTold(Role& role, int64_t event) {
    const pb::GameEvent* chain = findChain(role, event);
    return !event || (chain && chain->is_comp());
}

bool gateIsOpen(Role& role, const game::EventCondition& gate) {
    // All three must hold: the earlier chain complete, the level reached, and the guide over if
    // one is named.
    return isTold(role, gate.event) && gate.level <= role.level() &&
           (!gate.guide || isGuideOver(role, gate.guide));
}

/// Begins the chains that are due, and answers them.
pb::GameEventList openChains(Role& role) {
    pb::GameEventList opened;
    for (const EventRow* first : EventConfigure(role.tables()).getCampsiteChains()) {
        // A chain that has begun, finished or not, is passed over, so this may be called as often
        // as wanted and opens each chain once.
        if (findChain(role, first->ID)) continue;
        if (first->Trigger && !occasionHasCome(role, *first->Trigger)) continue;
        if (first->C_Trigger && !gateIsOpen(role, *first->C_Trigger)) continue;
        *opened.add_events() = moveChain(role, first->ID);
    }
    return opened;
}

void openAndTell(Role& role) {
    pb::GameEventNotify notify;
    *notify.mutable_new_events() = openChains(role);
    // Nothing is sent when no chain has opened, as most calls here may find nothing new.
    if (!notify.new_events().events().empty()) role.tell("event.notify", notify);
}

// ---- what a step brings ------------------------------------------------------------------------

/// Gives chapters the towns that a step changes theirs to; true when it takes the player there.
bool changeTowns(Role& role, const EventRow& row) {
    auto& chapters = *role.data().mutable_pve()->mutable_chapter_list();
    bool flies = false;
    for (const game::EventStep* phase : {&row.READY, &row.Init, &row.CONTENT, &row.END})
        for (const StepCall& call : phase->calls) {
            if (call.keyword != "changecamp" && call.keyword != "flytocamp") continue;
            const auto& camp = rowOf<CampRow>(role.tables(), call.value().whole().value_or(0));
            // `Camp_ID` is the chapter's number from 1 and the list counts from 0, so camp 2
            // changes `chapters[1]`. A chapter beyond the end of the role's list is left alone
            // instead of being added.
            if (camp.Camp_ID <= chapters.size()) chapters[camp.Camp_ID - 1].set_campsite(camp.ID);
            flies |= call.keyword == "flytocamp";
        }
    return flies;
}

/// A choice that was skipped falls on the first.
int64_t chosenOf(const StepCall& offer, const pb::GameEventFinishReq& req) {
    std::vector<int64_t> equips;
    game::CellParts parts(offer.value());
    for (game::CellValue id; parts.next(id);) equips.push_back(id.whole().value_or(0));
    // The client counts choices from 1: of three pieces, 3 gives `equips[2]`, while 0 and 4 are
    // refused. Only the first parameter is read, so one request makes the same choice for all the
    // steps it plays.
    const int64_t index = req.param().empty() ? 1 : req.param(0).open_box_idx();
    require(index >= 1 && index <= std::ssize(equips), "There is no such choice.");
    return equips[index - 1];
}

void play(Role& role, const EventRow& row, const pb::GameEventFinishReq& req, Trade& trade) {
    for (const game::EventStep* phase : {&row.READY, &row.Init, &row.CONTENT, &row.END})
        for (const StepCall& call : phase->calls)
            if (call.keyword == "selectequip") trade.give(chosenOf(call, req));
    if (changeTowns(role, row))
        role.state<saved::Story>().clear_camp();  // he is nowhere until the client enters the next
    // With a `Follow` the chain moves on to that event and stays open; without one it is complete.
    // The cast is there because both sides of the `?:` must have the type void.
    row.Follow ? void(moveChain(role, row.Follow)) : completeChain(role, row.ID);
    if (row.Property_Change) {
        trade.give(row.Property_Change->give);
        beginGuide(role, row.Property_Change->guide);
    }
    // Reported last, when the chain has already moved on and the goods and the guide have been
    // dealt with.
    report(role, {Deed::STORY_EVENT, row.ID});
}

/// Plays the steps from where the chain stands up to this one. One that is over already brings
/// nothing more, so that a report may be sent again.
void finish(Role& role, int64_t event, const pb::GameEventFinishReq& req, Trade& trade) {
    const EventConfigure scripts(role.tables());
    const EventRow* last = scripts.getEvent(event);
    if (last && last->Type == game::EventType::BATTLE) return;  // no progress is kept of those
    const pb::GameEvent* chain = findChain(role, event);
    require(last && chain, "That story hasn't begun.");
    if (chain->is_comp()) return;
    // The list is made before any step is played, because `play` moves the chain and changes
    // `chain->id()`.
    const std::vector<const EventRow*> ahead = scripts.getChain(chain->id());
    const auto end = std::ranges::find(ahead, last);
    // An event that isn't ahead was passed before, so it is ignored rather than refused. That is
    // what makes a repeated report harmless while the chain is still open.
    if (end == ahead.end()) return;
    // The `+ 1` takes in the reported step itself: a chain that stands at its third step and is
    // reported at the fifth plays the third, fourth and fifth.
    std::for_each(ahead.begin(), end + 1,
                  [&](const EventRow* row) { play(role, *row, req, trade); });
}

// ---- answers -----------------------------------------------------------------------------------

pb::GEGeneralResp enterCamp(Role& role, const pb::GEEnterCampReq& req) {
    role.state<saved::Story>().set_camp(rowOf<CampRow>(role.tables(), req.camp_id()).ID);
    // What has opened needs no notification of its own here, because the answer carries the whole
    // list of events.
    openChains(role);
    offerGuide(role, Moment::TOWN);
    pb::GEGeneralResp resp;
    *resp.mutable_event_list() = role.data().event_list();
    return resp;
}

pb::GameEventFinishResp finishEvent(Role& role, const pb::GameEventFinishReq& req) {
    pb::GameEventFinishResp resp;
    Trade trade(role, resp);
    for (const int64_t event : req.event_id()) finish(role, event, req, trade);
    // Comes after all the steps, since a chain that they have completed can be the gate of
    // another.
    openAndTell(role);
    // There is no camp after a step that flies the player to another town. Then the guide waits
    // until `enterCamp` offers it.
    if (role.state<saved::Story>().camp()) offerGuide(role, Moment::TOWN);
    *resp.mutable_event_id() = req.event_id();
    *resp.mutable_event_list() = role.data().event_list();
    return resp;
}

pb::GuideFinishResp finishGuide(Role& role, const pb::GuideFinishReq& req) {
    pb::Guide* guide = findGuide(role, req.guide_id());
    // A guide that the server didn't begin is accepted too if it has a script, since battles begin
    // some by themselves.
    require(guide || game::scriptOfGuide(req.guide_id()), "There is no such guide.");
    // A report without a step means that the guide is over. Chains may be gated by a guide, so
    // they are looked at again after it. With a step only the progress is kept, and for a guide
    // that isn't under way it is dropped.
    if (!req.has_guide_step()) {
        endGuide(role, req.guide_id());
        openAndTell(role);
    } else if (guide) {
        guide->set_step(req.guide_step());
    }
    pb::GuideFinishResp resp;
    resp.set_guide_id(req.guide_id());
    return resp;
}

// Changes the towns as if each step had been played, but gives nothing, begins no guides and
// leaves the player's present camp as it is. Completing the last event completes the chain.
void skipChain(Role& role, const EventConfigure& scripts, const EventRow& first) {
    const std::vector<const EventRow*> chain = scripts.getChain(first.ID);
    for (const EventRow* row : chain) changeTowns(role, *row);
    completeChain(role, chain.back()->ID);
}

pb::PVEStageToResp skipTo(Role& role, const pb::PVEStageToReq& req) {
    skipToStage(role, req.stage_id());
    const EventConfigure scripts(role.tables());
    // Every chain whose first event has an id up to the one asked for is skipped whole, even where
    // its later steps have higher ids.
    for (const EventRow* first : scripts.getCampsiteChains())
        if (first->ID <= req.event_id()) skipChain(role, scripts, *first);
    pb::PVEStageToResp resp;
    *resp.mutable_pve() = role.data().pve();
    *resp.mutable_event_list() = role.data().event_list();
    return resp;
}

// ---- hooks -------------------------------------------------------------------------------------

void onDeed(Role& role, const Deed& deed) {
    // A stage and a level are conditions that change outside this story code. The others, a camp,
    // a chain or a guide, are followed up in `enterCamp`, `finishEvent` and `finishGuide`.
    if (deed.kind == Deed::STAGE_WON || deed.kind == Deed::LEADER_LEVEL) openAndTell(role);
}

/// The story is over but for the chains that wait for a stage or a chapter still ahead, and those
/// that follow them.
void catchUp(Role& role) {
    if (role.madeUp()) return;
    const EventConfigure scripts(role.tables());
    for (const EventRow* first : scripts.getCampsiteChains()) {
        const game::EventOccasion on = first->Trigger.value_or(game::EventOccasion{});
        const auto* camp = role.tables().find<CampRow>(on.entercamp);
        // A camp of a chapter still ahead ends the whole walk, so this relies on the chains coming
        // in the order of the road. A stage that isn't won only leaves out its own chain.
        if (camp && camp->Camp_ID > chapterReached(role)) return;
        if (on.completestage && !hasPassed(role, on.completestage)) continue;
        // Of the gate only the earlier chain is asked for, not the level or the guide. A chain
        // left out above stays untold, and so holds back those that are gated by it.
        if (first->C_Trigger && !isTold(role, first->C_Trigger->event)) continue;
        skipChain(role, scripts, *first);
    }
}

const Answers storyAnswers{
    {"enter.camp", enterCamp},
    {"finish.event", finishEvent},
    {"finish.guide", finishGuide},
    {"gm.skip.stage", skipTo},
};
const Hooks storyHooks{OnDeed{onDeed}, OnRaised{catchUp}};

}  // namespace

}  // namespace server
