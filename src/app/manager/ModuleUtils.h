#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "app/config/Function.h"
#include "app/config/FunctionIds.h"
#include "app/events/EventManager.h"
#include "app/extension/mvc/Screen.h"
#include "app/manager/BattleReturn.h"
#include "engine/base/Geometry.h"

namespace game {

/// The pet that was last opened from the pet list.
struct PetListPlace {
    int64_t id = 0;
    engine::Vec2 location = {};  ///< the list's scroll offset
    int index = 0;               ///< the pet's position in the list
};

/// Which functions of the game are open to the player by now, and the state that screens leave for
/// each other (`ixo.module`). All of that state ends when the player leaves.
class ModuleUtils {
public:
    ModuleUtils();
    void restart() { state_ = {}; }

    // ---- Unlocks, by function id (see MODULE_ID), after the rule of config/UnlockRules.h

    struct Lock {
        bool open = true;
        std::string tip;  ///< what the player has to do first; given for open ones too
    };
    Lock checkOpen(int64_t functionId) const;
    /// Both show the tip of a locked function as a toast.
    bool checkOpenWithResult(int64_t functionId) const;
    bool checkOpenWithHandler(int64_t functionId, const std::function<void()>& whenOpen) const;
    /// Whether a screen would open; false for one without a row.
    bool checkLock(ScreenName screen) const;

    /// Apart from that: false for what the server has switched off. The list comes with a login.
    bool enableOpenModule(int64_t functionId) const { return !banned_.contains(functionId); }
    void parseBanned(std::set<int64_t> functionIds) { banned_ = std::move(functionIds); }

    /// The event's story line has begun.
    static bool checkEvent(int64_t event);                     ///< unused
    static bool checkPet(const UnlockCondition::Pet& pet);     ///< unused
    static bool checkRole(const UnlockCondition::Role& role);  ///< unused

    // ---- The main menu's buttons, by the screens that they open

    using Entries = std::vector<std::string>;
    /// The button is among the `getOpens`, locked or not, and is watched until `unregist`.
    void regist(ScreenName screen);
    void unregist(ScreenName screen);
    /// Looks for newly unlocked functions; runs on UNLOCKS_STALE.
    void updateData();
    const Entries& getOpens() const { return state_.opens; }  ///< unused
    /// Those that were seen locked and have opened since the last call.
    Entries getNews();

    // ---- Between screens

    void setCacheData(const PetListPlace& place) { state_.petList = place; }
    const PetListPlace& getCacheData() const { return state_.petList; }
    /// The position stays.
    void clearCache() { state_.petList = {.index = state_.petList.index}; }

    /// The pets whose figures were loaded for a look, each once.
    void pushCacheTable(int64_t pet);
    const std::vector<int64_t>& getCacheTable() const { return state_.petCacheTable; }
    void clearCacheTable() { state_.petCacheTable.clear(); }

    void setBattleReturn(const BattleReturn& place) { state_.battleReturnData = place; }
    const BattleReturn& getBattleReturn() const { return state_.battleReturnData; }

    /// The player is in town, with no screen over its menu.
    bool checkInMain() const;

private:
    void updateModuleLock(const std::string& screen);

    struct State {
        Entries module, opens, news, pre_lock;
        PetListPlace petList;
        std::vector<int64_t> petCacheTable;
        BattleReturn battleReturnData;
    } state_;
    std::set<int64_t> banned_;
    ListenerSet listeners_;
};

}  // namespace game
