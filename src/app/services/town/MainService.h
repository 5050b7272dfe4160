#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/config/store/VipRules.h"
#include "app/events/EventManager.h"
#include "app/extension/mvc/ScreenOptions.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/EventTriggerManager.h"
#include "engine/scene/Timers.h"

namespace game {

/// A screen that opens when the player is back in town.
struct WaitOpen {
    template <class Options>
    WaitOpen(Screen<Options> screen, std::type_identity_t<Options> option = {}, bool openUI = false)
        : name(screen.name), option(std::move(option)), openUI(openUI) {}

    std::string name;
    ScreenArguments option;
    bool openUI;  ///< as a pop-up; else it is loaded as it is
};

/// The rules behind the town (`ixo.ms`): where the player stands, whether a story or a guide has
/// the word, what its menu offers, and the screens that wait for it. What needs only tables is in
/// config/town/TownRules.h.
class MainService {
public:
    MainService();

    // ---- Offers and prices

    VipRewardState getVipRewardState(int level) const;
    bool hasVipReward() const;

    /// How far the player is on the way from the first recharge through four VIP rewards.
    struct VipProcess {
        int step = 0;    ///< 1 to 5; 0 when all is taken
        int reward = 0;  ///< the next row of VIP_reward, from step 2 on
        bool operator==(const VipProcess&) const = default;
    };
    VipProcess getVipProcess() const;
    /// The day whose picture the seven-day button shows, 2 or 7; 0 hides it.
    int checkSevenDays() const;

    /// Whether the player has so many diamonds, or coins; if not, he is told.
    bool checkPay(int64_t price) const;
    bool checkOrun(int64_t price) const;

    // ---- Screens that wait for the town

    /// In the place of those queued before:
    ///
    ///     ixo.ms->setWaitOpens({pvp::PVP, {pet::PET, {.rid = cat}}});
    ///     preloadMain();
    void setWaitOpens(std::vector<WaitOpen> screens) { waitOpens_ = std::move(screens); }
    /// Opens each once the one before has loaded or failed to; then, or at once for none, `done`.
    void openWaits(std::function<void()> done = {});

    // ---- Campsites

    bool getChapterComplete(int chapter) const;
    /// Of a chapter, or else of the player's progress; 0 before there is any.
    int64_t getCurrentCampsite(std::optional<int> chapter = {}) const;
    /// Where a running story wants the player; 0 for nowhere.
    int64_t getMainActiveCampsite() const;
    /// Sets the role's campsite, in which a running story has the last word. The caller reloads the
    /// town.
    void setChapter(std::optional<int> chapter = {});
    void setChapterByStage(int64_t stage);
    /// Leads the player to somebody, in another town if need be.
    void taskToNpc(int64_t npc);

    struct StageOpen {
        bool open = false;
        int64_t blockingTalk = 0;  ///< of the story that has to end first
        int64_t Begin_Talk = 0;
    };
    /// As far as the story goes; the leader's level isn't looked at.
    StageOpen checkStageOpen(int64_t stage) const;

    // ---- Stories and guides

    /// Neither a story nor a guide has the word.
    bool isPlayerFree() const { return !hasActiveEvent() && !hasActiveGuide(); }
    /// The first story that is being told in the player's chapter, or null. Without `check` also
    /// one whose trigger doesn't hold yet.
    const EventTriggerManager::Campsite* getActiveEvent(bool check = true) const;
    bool hasActiveEvent(bool check = true) const { return getActiveEvent(check); }
    /// All that are being told in the very campsite.
    std::vector<EventRecord> getActiveEvents() const;
    /// Where a story wants the leader to stand at first.
    std::optional<double> getMasterStartX() const;

    /// A tutorial leads the player; with `mainOnly`, one that begins at the town's menu.
    bool hasActiveGuide(bool mainOnly = false) const;
    void skipCurrentGuide();

private:
    int64_t campsiteOfProgress() const;
    void openNextWait();

    std::vector<WaitOpen> waitOpens_;
    struct Opening {
        std::deque<WaitOpen> left;
        std::function<void()> done;
        std::weak_ptr<engine::Node> last;
    } opening_;
    engine::TimerSet timers_;
    ListenerSet listeners_;
};

}  // namespace game
