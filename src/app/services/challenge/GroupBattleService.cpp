/*
 * Asks the player once a day to join the group battle, and keeps pushes for screens that aren't
 * ready yet. A timer runs the check each second, and `showedDay` in the user's data ends it for
 * the day. One listener refreshes the stored room; the other collects a fight's pushes until
 * `takeStream` hands them over.
 */
#include "app/services/challenge/GroupBattleService.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/FunctionIds.h"
#include "app/config/challenge/GroupBattleRules.h"
#include "app/events/ChallengeEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/SceneManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/battle/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/Options.h"
#include "app/module/login/Options.h"
#include "app/module/town/main/Options.h"
#include "proto/groupbattle.pb.h"

namespace game {

namespace {

const Service groupBattleService{&Registry::gbs};

bool isAnyOpen(std::initializer_list<ScreenName> screens) {
    return std::ranges::any_of(screens,
                               [](ScreenName name) { return ixo.game->checkUIExist(name); });
}

void keepRoom(const RoomUpdate& update) {
    std::optional<GroupBattleRoom>& room = ixo.user->groupbattle.roomInfo;
    // Updates a room that is already stored, and only from a push with the same guid. The old room
    // goes into the parsing along with the new message.
    if (room && update.notify.has_room() && update.notify.room().guid() == room->guid)
        room = parseGroupBattleRoom(update.notify.room(), *room);
}

}  // namespace

GroupBattleService::GroupBattleService() : listeners_(*ixo.evt) {
    timers_.every(1, [] { checkAndShowNotify(); });
    listeners_.add(UPDATE_GROUPBATTLE, keepRoom);
    listeners_.add(BATTLE_FORMTEAM_EVENT, [this](const GroupBattleMoment& moment) {
        const bool begins = !moment.notify.preview().empty();
        // A push with a preview starts a fight, so what is left of an earlier one goes. Pushes
        // without a preview are kept only behind such a first one.
        if (begins) stream_.clear();
        if (begins || !stream_.empty()) stream_.push_back(moment.notify);
    });
}

// Defined here because the header only declares the type of the pushes, and destroying the vector
// needs the whole type.
GroupBattleService::~GroupBattleService() = default;

bool GroupBattleService::isOpen() { return groupBattleTimeOpen(ixo.time->calendar().hour); }

bool GroupBattleService::isAllowNotify() {
    return ixo.user->groupbattle.allowShowed && ixo.ms->isPlayerFree();
}

void GroupBattleService::goTo(WaitOpen screen) {
    ixo.game->closeAll();
    ixo.layers->unlockUI("groupbattle", true);
    // Must be set before the town is loaded, since the screen opens over the reloaded town.
    ixo.ms->setWaitOpens({std::move(screen)});
    preloadMain();
}

std::vector<pb::P2pBattleUpdateNotify> GroupBattleService::takeStream() {
    // The emptied stream also ends the collecting: later pushes of the same fight find it empty
    // and are dropped.
    return std::exchange(stream_, {});
}

void GroupBattleService::checkAndShowNotify() {
    using namespace groupbattle;
    int& showedDay = ixo.user->groupbattle.showedDay;
    const int today = ixo.time->calendar().day;
    if (!ixo.time->nowtime() || !isOpen() || showedDay == today) return;
    // Also over the challenge hub, from where most players come.
    if (isAnyOpen({GROUP_BATTLE, GROUP_BATTLE_ROOM, GROUP_BATTLE_STAGE})) {
        // A player who is already there needs no question, so the day counts as done.
        showedDay = today;
        return;
    }
    // From here on a return leaves `showedDay` alone, so the check repeats each second until the
    // player is free or the hours are over.
    if (!isAllowNotify() || !ixo.module->checkOpen(MODULE_ID::pve_2_defend).open) return;
    if (isAnyOpen({town::DREAM, common::SCENE_LOADING, common::LOADING})) return;
    for (const ScreenName scene :
         std::initializer_list<ScreenName>{login::LAUNCH, login::LOGIN, battle::BATTLE})
        if (ixo.game->inScene(scene)) return;

    // Noted before the question opens, so the next tick doesn't ask again, and a refusal holds for
    // the day as well.
    showedDay = today;
    ixo.game->confirm(
        "common.please_note", ixo.text("groupbattle.ask_go_and_help"), [] { goTo(GROUP_BATTLE); },
        Asker::NOBODY);
}

}  // namespace game
