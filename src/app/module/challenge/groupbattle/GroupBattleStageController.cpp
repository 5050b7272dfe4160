/*
 * Presents one boss level and gets the player into a room for it, either a new one or one with a
 * free place. Both ways send a request and meet in enterRoom, which stores the room and swaps this
 * screen for the room's. The level comes from the screen's arguments each time, and the gains are
 * redrawn every second, so they follow counters and activities that change while the screen is
 * open.
 */
#include "app/module/challenge/groupbattle/GroupBattleStageController.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/challenge/GroupBattleRules.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/challenge/groupbattle/Level.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Weakly.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

// Covers both requests, so that a quick join can't run beside a creation and bring two rooms.
bool asksForRoom() {
    return nets.socket.waits("groupbattle.createroom") ||
           nets.socket.waits("groupbattle.autojoinroom");
}

}  // namespace

GroupBattleStageController::GroupBattleStageController()
    : SubController({.title = "View/GroupBattle/title.png"}) {}

void GroupBattleStageController::viewDidLoad() {
    view().click("btn_create", [this] { createRoom(); });
    view().click("btn_join", [this] { quickJoin(); });
    common::itemIconIn(
        view().get("score_icon"),
        {.data = iconOf(ITEM_GROUP_BATTLE_SCORE), .hideBg = true, .enableTipOnIcon = true});
    every(1, [this] { drawGains(); });
}

void GroupBattleStageController::init() {
    // Each opening starts the count of refused joins afresh.
    failures_ = 0;
    const std::optional<Level> level = parseLevel(arguments(GROUP_BATTLE_STAGE).levelId);
    if (!level) return close();
    const auto& row = ixo.data->get<Team_WarRow>(level->id);
    view().get<Label>("lab_name").setText(level->bossName);
    view().get<Label>("lab_up").setText(ixo.string(row.String_Up));
    view()
        .get<Label>("lab_down")
        .setText(ixo.text("groupbattle.tip_word") + ixo.string(row.String_Down));
    // init can run again on the same view; without this the new boss would stand on top of the
    // last one.
    view().get("boss").removeChildren();
    loadRole({.id = level->bossId}, Facing::RIGHT, view().get("boss"));
    drawGains();
}

// Also runs from the timer, so a level without a row just leaves the labels as they are.
void GroupBattleStageController::drawGains() {
    const auto* const row = ixo.data->find<Team_WarRow>(arguments(GROUP_BATTLE_STAGE).levelId);
    if (!row) return;
    const auto& counters = ixo.user->groupbattle.zdz_info;
    // Until the counters are known, the rewards count as used up: the score is worked out for that
    // case and lab_spent shows.
    const int rewarded = counters ? counters->reward_num : GROUPBATTLE_GAIN_COUNT_MAX;
    view().get<Label>("lab_score").setText(std::to_string(groupBattleScore(*row, rewarded)));
    view().get("lab_spent").setVisible(rewarded >= GROUPBATTLE_GAIN_COUNT_MAX);
    // The number is of rewards already taken. If the limit were 2, the mark would show at 0 and 1
    // and go at 2.
    view().get("img_double").setVisible(rewarded < GROUPBATTLE_GAIN_DOUBLE_NUM);
    view()
        .get("img_activity")
        .setVisible(ixo.user->activity.isDoubleReward(Activity_DoubleRow::GROUP_BATTLES));
}

// The shared pointer lets a created room be entered even if this screen has been closed meanwhile.
// A refusal gives a tip and doesn't count towards failures_.
void GroupBattleStageController::createRoom() {
    if (asksForRoom()) return;
    pb::RoomCreateReq req;
    req.set_stage_id(arguments(GROUP_BATTLE_STAGE).levelId);
    nets.ask(
        "groupbattle.createroom", req,
        [self = shared(this)](const pb::RoomCreateResp& resp) { self->enterRoom(resp.room()); },
        [](const pb::RoomCreateResp&) {
            ixo.game->showTip(ixo.text("groupbattle.walls_at_peace"));
        });
}

void GroupBattleStageController::quickJoin() {
    if (asksForRoom()) return;
    pb::RoomAutoJoinReq req;
    req.set_stage_id(arguments(GROUP_BATTLE_STAGE).levelId);
    nets.ask(
        "groupbattle.autojoinroom", req,
        [self = shared(this)](const pb::RoomAutoJoinResp& resp) { self->enterRoom(resp.room()); },
        weakly(this, [this](const pb::RoomAutoJoinResp&) { quickJoinRefused(); }));
}

void GroupBattleStageController::quickJoinRefused() {
    constexpr int TRIES = 3;
    // The first and second refusals give a tip. The third offers a room of his own, and so does
    // each later one, since the count isn't reset here.
    if (++failures_ < TRIES) return ixo.game->showTip(ixo.text("groupbattle.no_room_free"));
    ixo.game->confirm("common.please_note", ixo.text("groupbattle.ask_open_own_room"),
                      weakly(this, [this] { createRoom(); }));
}

void GroupBattleStageController::enterRoom(const pb::GroupBattleRoom& room) {
    // The reference leads into the player's data and not into this controller, so it still holds
    // after closeUI. The record is set before loading, because the room's init compares its guid
    // with the room passed.
    const GroupBattleRoom& entered =
        ixo.user->groupbattle.roomInfo.emplace(parseGroupBattleRoom(room));
    ixo.game->closeUI(GROUP_BATTLE_STAGE);
    ixo.game->loadUI(GROUP_BATTLE_ROOM, {entered});
}

}  // namespace game::groupbattle
