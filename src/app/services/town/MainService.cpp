/*
 * Works out the town's state from the user's cached records, the config tables and the event
 * triggers. The campsite functions find the chapter the player has reached and let a running story
 * override it; the event functions filter the stories in process by campsite or chapter. Screens
 * queued for the town are handed over by openWaits and opened one at a time by a per-frame timer.
 * Queue, timer and callback are dropped when the player leaves.
 */
#include "app/services/town/MainService.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/town/TownRules.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/story/GuideListData.h"
#include "app/module/common/Options.h"
#include "proto/activity.pb.h"

namespace game {

namespace {

using Campsite = EventTriggerManager::Campsite;

bool checkPrice(int64_t price, int64_t held, common::DiamondAffirmOptions::Short shortOf) {
    // Holding exactly the price is enough; the dialog opens only when the player is short.
    if (price > held) ixo.game->openUI(common::DIAMOND_AFFIRM, {.tp = shortOf});
    return price <= held;
}

bool isHere(const Campsite* place) {
    // A Target of 0 fits every campsite, while an event without a place fits none.
    return place && (!place->Target || place->Target == ixo.user->role.campsite);
}

bool isInThisChapter(const Campsite* place) {
    // Campsite ids carry the chapter above their last four digits: 30012 and 30045 both divide to
    // 3, 40001 to 4.
    constexpr int64_t CHAPTER = 10000;
    return place &&
           (!place->Target || place->Target / CHAPTER == ixo.user->role.campsite / CHAPTER);
}

}  // namespace

MainService::MainService() : listeners_(*ixo.evt) {
    // Without this, screens and a callback meant for one player could still run for the next.
    listeners_.add(PLAYER_LEFT, [this] {
        waitOpens_.clear();
        opening_ = {};
        timers_.stopAll();
    });
}

// ---- Offers and prices

VipRewardState MainService::getVipRewardState(int level) const {
    const RoleData& role = ixo.user->role;
    return vipRewardState(*ixo.data, level, int(role.vip_score), role.vip_reward_flags);
}

bool MainService::hasVipReward() const {
    for (int level = 1; level <= ixo.user->role.vip_level; ++level)
        if (getVipRewardState(level) == VipRewardState::WAITING) return true;
    return false;
}

MainService::VipProcess MainService::getVipProcess() const {
    constexpr int TAKEN = 2;
    int step = 1;
    if (ixo.user->activity.state().first_recharge().status() != TAKEN) return {step};
    // The step counts along with the rewards and stops at the first one not taken: with 5 and 7 in
    // the flags it returns step 4, reward 11. A reward taken out of order doesn't move the step
    // past an earlier gap.
    for (const int reward : {5, 7, 11, 21}) {
        ++step;
        if (!std::ranges::count(ixo.user->role.vip_reward_flags, reward)) return {step, reward};
    }
    return {};
}

int MainService::checkSevenDays() const {
    const ActivityListData& activities = ixo.user->activity;
    if (!activities.hasActivity(activity_kind::SEVEN_DAYS) ||
        !activities.state().has_new_qian_dao())
        return 0;
    if (activities.state().new_qian_dao().got_reward_days_size() >= 7) return 0;
    // Day 7 is shown only between the two check-ins, once day 2 is done and day 7 isn't; in the
    // remaining cases it is 2.
    return activities.getNewCheckInStatus(2) && !activities.getNewCheckInStatus(7) ? 7 : 2;
}

bool MainService::checkPay(int64_t price) const {
    return checkPrice(price, ixo.user->role.diamond, common::DiamondAffirmOptions::DIAMONDS);
}

bool MainService::checkOrun(int64_t price) const {
    return checkPrice(price, ixo.user->role.zcoin, common::DiamondAffirmOptions::COINS);
}

// ---- Screens that wait for the town

void MainService::openWaits(std::function<void()> done) {
    // The queue moves into opening_, so screens set while these open wait for the next call. A
    // second call replaces a run still going on, whose done is then never called.
    opening_ = {{waitOpens_.begin(), waitOpens_.end()}, std::move(done), {}};
    waitOpens_.clear();
    timers_.stopAll();
    timers_.perFrame([this] { openNextWait(); });
    // The first screen opens now instead of a frame later, and an empty queue calls done right
    // here.
    openNextWait();
}

void MainService::openNextWait() {
    const auto last = std::static_pointer_cast<Controller>(opening_.last.lock());
    // Only a screen that is still in the scene and loading holds up the queue; one that was closed
    // or destroyed lets the next open.
    if (last && last->parent() && last->loading()) return;
    if (opening_.left.empty()) {
        timers_.stopAll();
        // The timer is stopped and opening_ emptied before the call, so done may itself start
        // another openWaits without losing it.
        if (const auto done = std::exchange(opening_, {}).done) done();
        return;
    }
    const WaitOpen next = std::move(opening_.left.front());
    opening_.left.pop_front();
    Controller* screen = next.openUI ? ixo.game->openUI(next.name, next.option)
                                     : ixo.game->loadUI(next.name, next.option);
    // If no screen came back, last keeps the earlier one, which no longer loads, and the next
    // frame goes on.
    if (screen) opening_.last = screen->weak_from_this();
}

// ---- Campsites

bool MainService::getChapterComplete(int chapter) const {
    const auto& chapters = ixo.user->pve.chapters;
    if (chapter < 1 || chapter > std::ssize(chapters)) return false;
    // One stage with pass_num 0 keeps the chapter incomplete. A chapter without areas counts as
    // complete.
    return std::ranges::all_of(chapters[size_t(chapter - 1)].fortresses, [](const auto& area) {
        return std::ranges::count(area.stages, 0, &StageRecord::pass_num) == 0;
    });
}

int64_t MainService::campsiteOfProgress() const {
    const PveData& pve = ixo.user->pve;
    int chapter = 1;
    while (getChapterComplete(chapter)) ++chapter;
    // The loop stops at the first incomplete chapter. When all three of three are complete it
    // stops at 4, and the player stays at the campsite of 3.
    if (chapter > std::ssize(pve.chapters)) return pve.getCampsite(chapter - 1);

    // An incomplete chapter has an area.
    const auto& stages = pve.chapters[size_t(chapter - 1)].fortresses.front().stages;
    // Finishing a chapter isn't enough to move on: the story must also have opened the next one's
    // first stage. With 1 and 2 complete and that stage of 3 closed, the player remains in 2.
    // Chapter 1 has none before it, so it counts as begun.
    const bool begun = chapter == 1 || (!stages.empty() && checkStageOpen(stages[0].id).open);
    return pve.getCampsite(begun ? chapter : chapter - 1);
}

int64_t MainService::getCurrentCampsite(std::optional<int> chapter) const {
    const PveData& pve = ixo.user->pve;
    const int64_t campsite = chapter ? pve.getCampsite(*chapter) : campsiteOfProgress();
    return campsite ? campsite : pve.getCampsite(1);
}

int64_t MainService::getMainActiveCampsite() const {
    for (const EventRecord& event : ixo.user->events.processes)
        if (const Campsite* place = ixo.trigger->getCampsiteEvent(event.id);
            place && ixo.trigger->checkTrigger(event.id))
            return place->Target;
    return 0;
}

void MainService::setChapter(std::optional<int> chapter) {
    // The sources are tried in order: the running story, the given chapter or the progress, then
    // the tables' default. If all give 0, the role keeps its campsite.
    int64_t campsite = getMainActiveCampsite();
    if (!campsite) campsite = getCurrentCampsite(chapter);
    if (!campsite) campsite = defaultCampsite(*ixo.data, chapter.value_or(1));
    if (campsite) ixo.user->role.campsite = campsite;
}

void MainService::setChapterByStage(int64_t stage) {
    const auto place = placeOfStage(*ixo.data, stage);
    setChapter(place ? place->chapter : 1);
}

void MainService::taskToNpc(int64_t npc) {
    const int chapter = chapterOfNpc(*ixo.data, npc);
    // An NPC without a chapter is sought at the campsite of the player's progress.
    const int64_t campsite = chapter ? getCurrentCampsite(chapter) : getCurrentCampsite();
    if (!campsite) return;
    ixo.trigger->guideToNpc(campsite, npc);
    // The guidance is set before a reload begins. The exchange stores the new campsite and returns
    // the old, so the town reloads only if they differ.
    if (std::exchange(ixo.user->role.campsite, campsite) != campsite) preloadMain();
}

MainService::StageOpen MainService::checkStageOpen(int64_t stage) const {
    const StageRow* row = ixo.data->find<StageRow>(stage);
    if (!row) return {};
    const int64_t event = row->Open_Con.event;
    // A stage that names no event, or whose event is completed, is open. Otherwise the talk of the
    // blocking event is handed back, 0 if that event has no campsite entry.
    if (!event || ixo.user->events.getEventCompleted(event)) return {true, 0, row->Begin_Talk};
    const Campsite* place = ixo.trigger->getCampsiteEvent(event);
    return {false, place ? place->BeginTalk : 0, row->Begin_Talk};
}

// ---- Stories and guides

const Campsite* MainService::getActiveEvent(bool check) const {
    for (const EventRecord& event : ixo.user->events.processes)
        if (const Campsite* place = ixo.trigger->getCampsiteEvent(event.id);
            isInThisChapter(place) && (!check || ixo.trigger->checkTrigger(event.id)))
            return place;
    return nullptr;
}

std::vector<EventRecord> MainService::getActiveEvents() const {
    std::vector<EventRecord> active;
    for (const EventRecord& event : ixo.user->events.processes)
        if (isHere(ixo.trigger->getCampsiteEvent(event.id)) && ixo.trigger->checkTrigger(event.id))
            active.push_back(event);
    return active;
}

std::optional<double> MainService::getMasterStartX() const {
    std::optional<double> x;
    for (const EventRecord& event : ixo.user->events.processes)
        if (const Campsite* place = ixo.trigger->getCampsiteEvent(event.id);
            isHere(place) && place->masterx)
            x = place->masterx;
    // Unlike getActiveEvent, the last matching event wins here, and triggers aren't checked.
    return x;
}

bool MainService::hasActiveGuide(bool mainOnly) const {
    const auto& guide = ixo.user->guide.current;
    return guide && (!mainOnly || ixo.trigger->isMainGuide(guide->id));
}

void MainService::skipCurrentGuide() {
    const auto& guide = ixo.user->guide.current;
    if (!guide) return;
    ixo.trigger->requestFinishGuide(guide->id);
    ixo.trigger->dropGuideSteps();
}

const Service mainService{&Registry::ms};

}  // namespace game
