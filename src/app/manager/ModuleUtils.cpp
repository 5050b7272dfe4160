/*
 * Decides whether a function is open by holding its config row against the player's progress, and
 * watches registered menu screens for a change from locked to open. `checkOpen` and `checkLock`
 * both end in `isOpen`. `regist` and each UNLOCKS_STALE event run `updateModuleLock`, which keeps
 * locked screens in `pre_lock` and moves them to `news` once they open, where `getNews` collects
 * them. PLAYER_LEFT wipes this state but leaves the banned functions, which are kept apart from
 * it.
 */
#include "app/manager/ModuleUtils.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Service.h"
#include "app/config/UnlockRules.h"
#include "app/config/story/Event.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/mvc/Screens.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/EventTriggerManager.h"

namespace game {

namespace {

// The lambdas hold a reference to the user's data and read it when they are called, so the result
// is meant for use on the spot.
Reached reachedByPlayer() {
    const UserInfoCache& user = *ixo.user;
    const auto story = [&user](int64_t event) {
        // An event counts from the time its chain is in progress, not only when it is completed.
        return user.events.getEventCompleted(event) || user.events.getProcessEvent(chainOf(event));
    };
    const auto petLevel = [&user](int64_t id) {
        const CharacterRecord* pet = user.pets.list.find(id);
        // A pet that the player doesn't have counts as level 0.
        return pet ? pet->level : 0;
    };
    return {story, petLevel, user.leader.level};
}

bool isOpen(const FunctionRow* row) {
    // With MODULE_SWITCH off in the build, everything is open and the row isn't looked at.
    return !build.MODULE_SWITCH || isUnlocked(row, reachedByPlayer());
}

template <class T>
void addOnce(std::vector<T>& list, const T& value) {
    if (std::ranges::find(list, value) == list.end()) list.push_back(value);
}

}  // namespace

ModuleUtils::ModuleUtils() : listeners_(*ixo.evt) {
    listeners_.add(UNLOCKS_STALE, [this] { updateData(); });
    listeners_.add(PLAYER_LEFT, [this] { restart(); });
}

// ---- Unlocks

ModuleUtils::Lock ModuleUtils::checkOpen(int64_t functionId) const {
    const FunctionRow* row = ixo.data->find<FunctionRow>(functionId);
    // An id without a row gets an empty tip.
    return {isOpen(row), row ? ixo.string(row->Lock_Tip) : ""};
}

bool ModuleUtils::checkOpenWithResult(int64_t functionId) const {
    const Lock lock = checkOpen(functionId);
    if (!lock.open) ixo.game->showTip(lock.tip);
    return lock.open;
}

bool ModuleUtils::checkOpenWithHandler(int64_t functionId,
                                       const std::function<void()>& whenOpen) const {
    if (!checkOpenWithResult(functionId)) return false;
    // An empty handler is allowed; the result is still true.
    if (whenOpen) whenOpen();
    return true;
}

bool ModuleUtils::checkLock(ScreenName screen) const {
    const ScreenRow* row = Screens::find(screen);
    // The screen's own row is needed even when MODULE_SWITCH is off, as it names the function to
    // ask for.
    return row && isOpen(ixo.data->find<FunctionRow>(row->functionId));
}

bool ModuleUtils::checkEvent(int64_t event) { return isMet({.event = event}, reachedByPlayer()); }

bool ModuleUtils::checkPet(const UnlockCondition::Pet& pet) {
    return isMet({.pet = pet}, reachedByPlayer());
}

bool ModuleUtils::checkRole(const UnlockCondition::Role& role) {
    return isMet({.role = role}, reachedByPlayer());
}

// ---- The main menu's buttons

void ModuleUtils::regist(ScreenName screen) {
    const std::string name(screen);
    // `module` is the list that is watched and that `unregist` shortens; `opens` keeps the name
    // until the restart.
    addOnce(state_.module, name);
    addOnce(state_.opens, name);
    updateModuleLock(name);
}

// A mark in `pre_lock` stays. If the function opens while the screen isn't registered, the next
// `regist` reports it as news.
void ModuleUtils::unregist(ScreenName screen) { std::erase(state_.module, screen); }

void ModuleUtils::updateData() {
    for (const std::string& screen : state_.module) updateModuleLock(screen);
}

void ModuleUtils::updateModuleLock(const std::string& screen) {
    // `std::erase` returns how many it removed: 0 for a screen that was never seen locked, so what
    // is open from the start is no news, and 1 just once after a lock.
    if (!checkLock(screen))
        addOnce(state_.pre_lock, screen);
    else if (std::erase(state_.pre_lock, screen))
        state_.news.push_back(screen);
}

ModuleUtils::Entries ModuleUtils::getNews() { return std::exchange(state_.news, {}); }

// ---- Between screens

void ModuleUtils::pushCacheTable(int64_t pet) { addOnce(state_.petCacheTable, pet); }

bool ModuleUtils::checkInMain() const {
    return ixo.trigger->isMenuOnTop() && ixo.trigger->townMenu();
}

const Service moduleUtils{&Registry::module};

}  // namespace game
