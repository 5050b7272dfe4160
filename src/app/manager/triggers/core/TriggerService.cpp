/*
 * Carries the story's progress between the game and the server. A finished event goes out as a
 * Report, which is sent again for as long as the player agrees to retry; the reply updates the
 * player's records first and then closes the events, since closing looks up the next step in those
 * records. Guides take a shorter way, where a refusal moves the game on just as a success does.
 * Pushes from the server enter new events and guides from the other side.
 */
#include "app/manager/triggers/core/TriggerService.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/story/Event.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoryEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/EventParsing.h"
#include "app/model/story/GuideParsing.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "net/Nets.h"
#include "proto/guide.pb.h"
#include "proto/story.pb.h"

namespace game::triggers {

namespace {

void print(const std::string& text) { engine::logInfo("TRIGGER===TriggerService", text); }

// Ids with commas between them for the log: 7 and 8 give "7,8", and no ids give an empty text.
template <class Ids>
std::string joined(const Ids& ids) {
    std::string text;
    for (const int64_t id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

}  // namespace

TriggerService::TriggerService(TriggerEngine& manager) : manager_(manager) {
    // Both handlers capture this, so the destructor has to take them out under the same names.
    nets.addHandle("event.notify",
                   [this](const pb::GameEventNotify& push) { onEventNotify(push); });
    nets.addHandle("guide.notify", [this](const pb::GuideNotify& push) { onGuideNotify(push); });
}

TriggerService::~TriggerService() {
    nets.removeHandle("event.notify");
    nets.removeHandle("guide.notify");
}

void TriggerService::forgetReports() {
    // The answers to the retry question are wrapped by player_. Choices and the pet are cleared
    // too, or they would go to the next player's reports and steps.
    player_.end();
    event_submit_params.clear();
    getpet_id = 0;
}

// ---- events ------------------------------------------------------------------------------------

struct TriggerService::Report {
    // Shared by the reply handlers and the retry question, so that a retry sends the very same
    // request, choices included.
    pb::GameEventFinishReq request;
    Callback accepted, abandoned;
};

void TriggerService::requestFinishEvent(const std::vector<int64_t>& ids, Callback accepted,
                                        Callback abandoned) {
    const auto report = std::make_shared<Report>();
    report->accepted = std::move(accepted);
    report->abandoned = std::move(abandoned);
    for (const int64_t id : ids) report->request.add_event_id(id);
    // The exchange empties the list, so each choice goes with one report only. A retry still has
    // it, as it reuses the request.
    for (const int index : std::exchange(event_submit_params, {}))
        report->request.add_param()->set_open_box_idx(index);
    print("requestFinishEvent===>" + joined(ids));
    if (report->request.param_size()) print(report->request.ShortDebugString());
    send(report);
}

void TriggerService::send(const std::shared_ptr<Report>& report) {
    nets.ask(
        "finish.event", report->request,
        [this, report](const pb::GameEventFinishResp& resp) { onFinishEvent(*report, resp); },
        [this, report](const pb::GameEventFinishResp& resp) { askToRetry(report, resp.result()); });
}

void TriggerService::askToRetry(const std::shared_ptr<Report>& report, const std::string& reason) {
    const auto again = player_.guard([this, report] { send(report); });
    const auto giveUp = player_.guard([report] { engine::callBack(report->abandoned); });
    print("onFinishEvent======" + joined(report->request.event_id()) + " error");
    ixo.game->showQes(
        ixo.text("story.not_saved"), ixo.text("story.try_again", reason),
        [again, giveUp](bool confirmed) { confirmed ? again() : giveUp(); }, Asker::NOBODY);
}

void TriggerService::onFinishEvent(const Report& report, const pb::GameEventFinishResp& resp) {
    // The list has to be parsed before closeEvent runs, which reads the chain's next step from
    // these records.
    if (resp.has_event_list()) parseEventList(resp.event_list());
    if (resp.has_rsync())
        if (const ResourceSummary sync = syncGeneral(resp.rsync()); !sync.gets.pets.empty())
            getpet_id = sync.gets.pets.front().id;
    // A server that names none has closed those that it was told of.
    const auto& closed = resp.event_id().empty() ? report.request.event_id() : resp.event_id();
    for (const int64_t id : closed) closeEvent(id, resp.has_event_list());
    ixo.evt->post(UNLOCKS_STALE);
    print("onFinishEvent======" + joined(closed));

    TownStage& town = manager_.town;
    // Without a pending departure from the town the caller is told at once. With one, a report
    // that closes no end of a chain stops here and doesn't call accepted. If 5, 6 and 7 are closed
    // and 7 is the end of its chain, accepted is called and the player leaves.
    if (!town.finishToNewCamp && !town.finishToPve) return engine::callBack(report.accepted);
    const auto endsChain = [this](int64_t id) { return manager_.configure.getEnd(id) == id; };
    if (std::ranges::none_of(closed, endsChain)) return;
    engine::callBack(report.accepted);
    town.finishToPve = false;
    // Both flags are cleared before leaving, and when both were set the new camp wins over the
    // campaign map.
    std::exchange(town.finishToNewCamp, false) ? preloadMain() : TriggerHelper::openPVE();
}

/// In the middle of a chain the next step comes with the reply's list, or in a push before or after
/// it.
void TriggerService::closeEvent(int64_t id, bool listed) {
    constexpr double PUSH_COMES_WITHIN = 10;
    ixo.tracking->tell_finish_event(id);
    manager_.removeEvent(id);
    EventListData& events = ixo.user->events;
    // The end of a chain has no next step, so it is only written down as completed.
    if (manager_.configure.getEnd(id) == id) return events.completeEvent(id);
    // Ids rise along a chain: after closing 5, a record at 6 is the next step and is added at
    // once, while a record still at 5 means that the next step isn't known yet.
    const EventRecord* on = events.getProcessEvent(chainOf(id));
    if (on && on->id > id) return manager_.addEvent(on->id);
    town::Scene* town = manager_.town.scene();
    if (!town) return;
    // For the server the story is over, or hasn't come so far: no step will free the town any more.
    if (listed) return manager_.town.release();
    // The records are read again when the time is up, because a push may have changed them. The
    // town is released only if the chain has neither moved past this id nor been completed, and
    // the event isn't running again.
    town->node().once(PUSH_COMES_WITHIN, [this, id, &events] {
        const EventRecord* now = events.getProcessEvent(chainOf(id));
        const bool hasGoneOn = now ? now->id > id : events.getEventCompleted(id);
        if (!hasGoneOn && !manager_.getEvent(id)) manager_.town.release();
    });
}

void TriggerService::requestEnterCamp(int64_t camp, Callback done) {
    pb::GEEnterCampReq req;
    req.set_camp_id(camp);
    nets.ask(
        "enter.camp", req,
        [done](const pb::GEGeneralResp& resp) {
            // Records are brought up to date before done is called, so that it sees the state
            // after entering. A refusal calls done as well, without any update.
            if (resp.has_event_list()) parseEventList(resp.event_list());
            if (resp.has_rsync()) syncGeneral(resp.rsync());
            engine::callBack(done);
        },
        [done](const pb::GEGeneralResp&) { engine::callBack(done); });
}

void TriggerService::quickSkip(const EventRow& row) {
    // A guide is reported as a whole by its Step, the other two kinds with the ids that getFollows
    // gives for the row. Rows of further types are left alone.
    if (row.Type == EventType::UI)
        requestFinishGuide(row.Step);
    else if (row.Type == EventType::CAMPSITE || row.Type == EventType::BATTLE)
        requestFinishEvent(manager_.configure.getFollows(row.ID));
}

void TriggerService::onEventNotify(const pb::GameEventNotify& push) {
    pb::GameEventList running;
    for (const pb::GameEvent& event : push.new_events().events())
        if (!event.is_comp()) *running.add_events() = event;
    // Records come before events here too. Completed events are left out of both.
    parseEventList(running);
    for (const pb::GameEvent& event : running.events()) manager_.addEvent(event.id());
}

// ---- guides ------------------------------------------------------------------------------------

void TriggerService::requestFinishGuide(int64_t guide, int64_t step) {
    pb::GuideFinishReq req;
    req.set_guide_id(guide);
    if (step) req.set_guide_step(step);
    print("requestFinishGuide===>" + req.ShortDebugString());
    // The event is looked up when the reply arrives, not when the request leaves, since it may be
    // gone or elsewhere by then.
    const auto goOn = [this, step] {
        if (const auto reported = getReported(step)) reported->next();
    };
    const auto onOk = [this, guide, step, goOn](const pb::GuideFinishResp&) {
        if (step) {
            goOn();
            return print("guide step completed " + std::to_string(step));
        }
        ixo.tracking->tell_finish_guide(guide);
        closeGuide(guide);
    };
    // The player has done it, and shall not pay for it again only to have it written down.
    const auto onRefused = [this, guide, step, goOn](const pb::GuideFinishResp& resp) {
        ixo.evt->post(REQUEST_REFUSED, {resp.result()});
        step ? goOn() : closeGuide(guide);
    };
    nets.ask("finish.guide", req, onOk, onRefused);
}

/// Null when it has gone on meanwhile.
std::shared_ptr<BaseTriggerEvent> TriggerService::getReported(int64_t step) const {
    const auto event = manager_.getEvent(step);
    // A late reply must not push on an event that stands at another row or is still running, hence
    // both checks.
    return event && event->eventid() == step && event->iscompleted() ? event : nullptr;
}

void TriggerService::closeGuide(int64_t guide) {
    GuideListData& guides = ixo.user->guide;
    // The next guide may have been pushed before this reply, and stays.
    guides.has(guide) ? guides.remove(guide) : guides.add_history({.id = guide});
    // Looked at after the list has changed, so that current no longer counts the guide that was
    // just closed.
    const int64_t steps = GuideHelper::getStepEvent(guide);
    if (manager_.getEvent(steps))
        manager_.removeEvent(steps);
    else if (!guides.current)  // the guide for which the screens were kept locked isn't needed
        manager_.guidehelper.endlock.giveBack();
    ixo.evt->post(ON_GUIDE_FINISHED, {guide});
    print("guide completed " + std::to_string(guide));
}

void TriggerService::onGuideNotify(const pb::GuideNotify& push) {
    for (const pb::Guide& guide : push.guide()) ixo.user->guide.add(parseGuide(guide));
    manager_.dump();
}

}  // namespace game::triggers
