/*
 * Keeps the waiting room in step with the server and sends the player's wishes to it. Buttons only
 * send requests; a push with a new room replaces roomInfo_, and drawRoom then redraws everything
 * from it, closing the screen if the player is no longer in the list. A battle push leads from
 * here into the fight instead. isExit_ marks either ending and must be set before it begins,
 * because pushes, refusals and dialogs may still arrive afterwards.
 */
#include "app/module/challenge/groupbattle/GroupBattleRoomController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/combat/Field.h"
#include "app/combat/record/Wire.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/table/Tables.h"
#include "app/events/ChallengeEvents.h"
#include "app/manager/BattleSwitch.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/GroupBattleParsing.h"
#include "app/module/challenge/groupbattle/Level.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "engine/base/Weakly.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/CheckBox.h"
#include "net/Nets.h"
#include "proto/groupbattle.pb.h"

namespace game::groupbattle {

using namespace engine;

namespace {

// The id of a line is what travels: the chat button sends it, and onUpdate looks it up in this
// table to show the text.
const Chat::Line CHATS[] = {{"groupbattle.says_hello", 19},
                            {"groupbattle.says_ready", 41},
                            {"groupbattle.says_one_moment", 38},
                            {"groupbattle.says_must_go", 1},
                            {"groupbattle.says_wake_me", 7}};

const std::string& ownName() { return ixo.user->role.username; }

}  // namespace

GroupBattleRoomController::GroupBattleRoomController()
    : SubController({.title = "View/GroupBattle/title.png", .exit = true}) {}

// Success needs no handling, since changes come as a push. A refusal after isExit_ is set is
// ignored, so the room isn't closed twice; weakly covers a controller that is already gone.
template <class Response, class... Request>
void GroupBattleRoomController::ask(const char* keyword, const Request&... request) {
    nets.ask(
        keyword, request..., [](const Response&) {}, weakly(this, [this](const Response&) {
            if (isExit_) return;
            ixo.game->showTip(ixo.text("groupbattle.room_refuses"));
            closeRoom();
        }));
}

void GroupBattleRoomController::viewDidLoad() {
    Node& field = view().get("field");
    const auto stands = make<RoomStands>(field);
    stands_ = stands.get();
    stands->arranged = [this](const RoomStands::Formation& formation) { arrange(formation); };
    field.add(stands, 10);

    for (size_t i = 0; i < seats_.size(); ++i) {
        const auto seat = make<GroupBattleUserItem>();
        seats_[i] = seat.get();
        view().get("seat_" + std::to_string(i + 1)).add(seat);
        const auto invite = [this](GroupBattleInvitation::Type type) {
            // Captures this and not the room, so the invite screen gets roomInfo_ as it is at the
            // click.
            return [this, type] { ixo.game->openUI(GROUP_BATTLE_INVITE, {type, roomInfo_}); };
        };
        seat->click("btn_guild", invite(GroupBattleInvitation::GUILD));
        seat->click("btn_friend", invite(GroupBattleInvitation::FRIEND));
    }

    const auto chat = make<Chat>([this](int, const Chat::Line& line) {
        pb::P2pChatReq req;
        req.set_msg(line.id());
        ask<pb::P2pChatResp>("groupbattle.chat", req);
    });
    chat->setChats({std::begin(CHATS), std::end(CHATS)});
    chat->setPosition(0, 110);
    view().add(chat);

    view().click("btn_start", [this] { start(); });
    view().click("btn_ready", [this] { toggleReady(); });
    view().click("btn_exit", [this] { leave("groupbattle.owner_cannot_leave"); });
    view().get<CheckBox>("check_private").onToggled([this](bool on) { keepStrangersOut(on); });
}

void GroupBattleRoomController::init() {
    // The record of the same room is newer than the option: it has the pushes that came meanwhile.
    std::optional<GroupBattleRoom>& record = ixo.user->groupbattle.roomInfo;
    const GroupBattleRoom& given = arguments(GROUP_BATTLE_ROOM).roomInfo;
    if (!record || record->guid != given.guid) record = given;
    roomInfo_ = *record;
    // The flag is set on this screen's copy; the shared record stays as it was.
    for (GroupBattleRoom::Player& player : roomInfo_.player_list) player.isNew = true;
    isExit_ = false;
    // Empties the stands of the room shown before, ahead of drawing the new one.
    stands_->update({}, false);
    drawRoom();
}

void GroupBattleRoomController::onEnter() {
    ixo.evt->regist(this, UPDATE_GROUPBATTLE,
                    [this](const RoomUpdate& update) { onUpdate(update.notify); });
    ixo.evt->regist(this, BATTLE_FORMTEAM_EVENT,
                    [this](const GroupBattleMoment& moment) { onStream(moment.notify); });
}

void GroupBattleRoomController::onExit() { ixo.user->groupbattle.invited.clear(); }

// Worked out from roomInfo_ at each call, so a change of owner counts as soon as the push is
// stored.
bool GroupBattleRoomController::isMaster() const { return roomInfo_.master == ownName(); }

// ---- Pushes

void GroupBattleRoomController::onUpdate(const pb::RoomUpdateNotify& update) {
    if (isExit_) return;
    if (update.has_room()) {
        roomInfo_ = parseGroupBattleRoom(update.room(), roomInfo_);
        drawRoom();
    }
    const auto line = std::ranges::find(CHATS, update.msg().msg(), &Chat::Line::id);
    if (line != std::end(CHATS)) stands_->say(update.msg().pos(), *line);
}

// The battle's opening push. An empty preview or a level without a row leaves the room open and
// waiting.
void GroupBattleRoomController::onStream(const pb::P2pBattleUpdateNotify& push) {
    const auto* level = ixo.data->find<Team_WarRow>(roomInfo_.stage_id);
    if (isExit_ || push.preview().empty() || !level) return;
    // Set before entering, so that later pushes don't redraw the room and leave doesn't tell the
    // server that the player has gone.
    isExit_ = true;
    // The player is sure to be found: whenever roomInfo_ changes, drawRoom follows, and it sets
    // isExit_ if he isn't in the list.
    const int own = combat::guidOf(combat::PLAYERS_GROUP, roomInfo_.player(ownName())->pos);
    GroupArgs group{.levelId = level->ID};
    for (const pb::BattleRecord::Unit& unit : push.preview())
        group.preview.emplace_back(combat::parsePvpRole(unit)).isSelf = unit.guid() == own;
    ixo.battle->enter({}, BattleType::FORM_TEAM,
                      {.stage = level->Stage_ID, .mode = std::move(group)});
}

// ---- Drawing

void GroupBattleRoomController::drawRoom() {
    const GroupBattleRoom::Player* self = roomInfo_.player(ownName());
    view().get("owners").setVisible(isMaster());
    // Shows the server's setting, so a local toggle that was not taken over is undone at the next
    // redraw.
    view().get<CheckBox>("check_private").setSelected(roomInfo_.anti_auto_join);
    view().get("btn_ready").setVisible(!isMaster());
    view()
        .get<Label>("lab_ready")
        .setText(ixo.text(self && self->ready ? "groupbattle.not_ready_button"
                                              : "groupbattle.ready_button"));
    drawLevel();
    drawSeats();
    stands_->update(roomInfo_, isMaster());
    // The player's absence from the list is how this screen learns that he was thrown out.
    if (self) return;
    ixo.game->showTip(ixo.text("groupbattle.thrown_out"));
    closeRoom();
}

void GroupBattleRoomController::drawLevel() {
    const std::optional<Level> level = parseLevel(roomInfo_.stage_id);
    view().get("foe").setVisible(level.has_value());
    if (!level) return;
    view().get<Sprite>("img_boss").setPicture(level->head());
    view().get<Label>("lab_boss").setText(level->bossName);
    view()
        .get<Label>("lab_hint")
        .setText(ixo.text(isMaster() ? "groupbattle.owners_hint" : "groupbattle.guests_hint"));
}

// The owner goes to the front and the others keep their order: A, owner B, C become B, A, C. The
// pointers lead into roomInfo_.player_list and must not outlive this call.
void GroupBattleRoomController::drawSeats() {
    std::vector<const GroupBattleRoom::Player*> seated;
    for (const GroupBattleRoom::Player& player : roomInfo_.player_list)
        seated.insert(player.uid == roomInfo_.master ? seated.begin() : seated.end(), &player);
    // Fills up with null, which setData receives for a free seat. Two players at three seats leave
    // the last one null.
    seated.resize(seats_.size());
    for (size_t i = 0; i < seats_.size(); ++i) {
        const GroupBattleRoom::Player* player = seated[i];
        seats_[i]->setData(player, player && player->uid == roomInfo_.master, isMaster());
        // The uid is copied, because the next push replaces the list that player points into.
        if (player) seats_[i]->click("btn_kick", [this, uid = player->uid] { kick(uid); });
    }
}

// ---- Buttons

void GroupBattleRoomController::start() {
    // Refused, she keeps the room: a guest has just taken "ready" back, or the hour has passed.
    const auto send = [] {
        if (!nets.socket.waits("groupbattle.start"))
            nets.ask("groupbattle.start", [](const pb::RoomStartResp&) {});
    };
    if (!isMaster()) return ixo.game->showTip(ixo.text("groupbattle.only_owner_starts"));
    if (!roomInfo_.isAllReady()) return ixo.game->showTip(ixo.text("groupbattle.not_all_ready"));
    // A full room starts at once; with fewer, even an owner alone, the question comes first.
    if (roomInfo_.player_list.size() >= GROUPBATTLE_PLAYERS) return send();
    // Pushes go on while the question is open, so ownership and readiness are tested again at the
    // answer.
    const auto startWithFew = [this, send] {
        if (isExit_) return;
        isMaster() && roomInfo_.isAllReady()
            ? send()
            : ixo.game->showTip(ixo.text("groupbattle.no_longer_all_ready"));
    };
    ixo.game->confirm("common.please_note", ixo.text("groupbattle.ask_start_with_few"),
                      weakly(this, startWithFew));
}

// The same request sets and takes back "ready", so it carries no value. A press while one waits is
// dropped, or the two would cancel out.
void GroupBattleRoomController::toggleReady() {
    if (isMaster()) return ixo.game->showTip(ixo.text("groupbattle.owner_always_ready"));
    if (!nets.socket.waits("groupbattle.ready")) ask<pb::RoomReadyResp>("groupbattle.ready");
}

void GroupBattleRoomController::keepStrangersOut(bool out) {
    if (!isMaster()) return ixo.game->showTip(ixo.text("groupbattle.only_owner_changes"));
    pb::RoomSettingReq req;
    // The request carries the whole settings message. Starting from the stored bytes keeps the
    // other settings, and just this flag changes.
    req.mutable_settings()->ParseFromString(roomInfo_.settings);
    req.mutable_settings()->set_anti_auto_join(out);
    ask<pb::RoomSettingResp>("groupbattle.setting", req);
}

void GroupBattleRoomController::kick(const std::string& uid) {
    pb::RoomKickReq req;
    req.set_uid(uid);
    ask<pb::RoomKickResp>("groupbattle.kick", req);
}

void GroupBattleRoomController::arrange(const RoomStands::Formation& formation) {
    pb::RoomZhenxingReq req;
    // Empty stands are left out but still count: with stand 0 empty and players on 1 and 2, the
    // positions sent are 2 and 3.
    for (size_t stand = 0; stand < formation.size(); ++stand) {
        if (formation[stand].empty()) continue;
        pb::RoomZhenxingReq::Stand& taken = *req.add_zhenxing_list();
        taken.set_uid(formation[stand]);
        taken.set_pos(int64_t(stand) + 1);
    }
    ask<pb::RoomEnterResp>("groupbattle.zhenxing", req);
}

// An owner may go only when alone. The screen closes without waiting for the server, and isExit_
// keeps a second press from sending the exit again.
void GroupBattleRoomController::leave(TextName whyNot) {
    if (isExit_) return;
    if (isMaster() && roomInfo_.player_list.size() > 1) return ixo.game->showTip(ixo.text(whyNot));
    closeRoom();
    nets.ask(
        "groupbattle.exitroom", [](const pb::RoomExitResp&) {}, QUIETLY);
}

void GroupBattleRoomController::closeRoom() {
    isExit_ = true;
    ixo.game->closeUI(GROUP_BATTLE_INVITE);
    // Put off to the next frame, since this can be reached from within init, by way of drawRoom,
    // while the screen is still being set up.
    nextFrame("close", [this] { close(); });
}

}  // namespace game::groupbattle
