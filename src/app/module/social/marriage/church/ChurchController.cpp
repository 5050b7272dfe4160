/*
 * Shows the church the player is in, with its couple, guests, gifts and red envelopes, and gives
 * the vows to a Ceremony and the flying envelopes to Envelopes. The shared record().room is the
 * one source for all of it: replies write to it, and the refresh and sync methods redraw from it.
 * The room can disappear between a request and its reply, so handlers test room() before they use
 * it. The close button and the closing of the church both end in leave(), which empties the
 * record.
 */
#include "app/module/social/marriage/church/ChurchController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MarriageParsing.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/players/PlayerHead.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "app/module/social/marriage/Options.h"
#include "app/module/social/marriage/church/Ceremony.h"
#include "app/module/social/marriage/church/Envelopes.h"
#include "app/module/social/marriage/church/Tips.h"
#include "app/services/social/ChatManager.h"
#include "engine/text/Label.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

namespace {

/// Null once the church has closed or was left; a reply may come later than that.
WeddingRoom* room() { return record().room ? &*record().room : nullptr; }

WeddingRoom::Side ownSide() { return sideInChurch(ixo.user->leader.id); }

// The member pointer picks which amount is added up over all gifts: the whole, the bride's part or
// the groom's. The room must exist.
int64_t sumOf(int64_t WeddingRoom::Gifts::*part) {
    int64_t sum = 0;
    for (const WeddingRoom::Gifts& gifts : room()->guest_diamond_list) sum += gifts.*part;
    return sum;
}

int64_t ownShare() {
    return sumOf(ownSide() == WeddingRoom::GROOM ? &WeddingRoom::Gifts::groom_diamond
                                                 : &WeddingRoom::Gifts::bride_diamond);
}

int envelopesLeft() {
    const Marriage_JiezhiRow* ring = ringOfMarriage(*ixo.data, room()->marry_type);
    // The qualified name is needed, as this function hides the one of the same name outside. A
    // marriage without a ring row has no envelopes.
    return ring ? game::envelopesLeft(*ring, room()->send_hongbao_time) : 0;
}

void showGuest(View& row, const RoleBaseInfo& guest, int) {
    common::playerHeadIn(row.get("head"), guest.snap);
    common::write(row, "nickname", guest.snap.nickname, 120);
}

void showGifts(View& row, const WeddingRoom::Gifts& gifts, int index) {
    // Indexes start at 0, the numbers shown at 1.
    const std::string line = formatText("{1}.{2}{3} {4}", index + 1, gifts.nickname,
                                        ixo.text("marriage.gave_word"), gifts.diamond);
    common::write(row, "words", line, row.width() - 8);
}

void invite() {
    if (record().checkInviteOverCD())
        return ixo.game->showTip(ixo.text("marriage.too_late_for_invitations"));
    ixo.game->openUI(MARRIAGE_FRIEND_LIST, {FriendListOptions::INVITE_FRIENDS});
}

}  // namespace

void ChurchController::viewDidLoad() {
    // Two lists with the same cells in different holders; refreshGuests() fills the one that suits
    // a host or a guest.
    for (const auto& [list, holder] :
         {std::pair{&hostsList_, "short_list"}, {&guestsList_, "long_list"}}) {
        *list = &common::listIn<RoleBaseInfo>(view().get(holder),
                                              {.layout = "View/Marriage/GuestCell.csb",
                                               .gap = 2,
                                               .empty = ixo.text("marriage.empty_pews")});
        (*list)->fill = showGuest;
    }
    gifts_ = &common::listIn<WeddingRoom::Gifts>(
        view().get("gifts"),
        {.layout = "View/Marriage/GiftLine.csb", .gap = 0, .empty = ixo.text("marriage.no_gifts")});
    gifts_->fill = showGifts;
    const auto envelopes = make<Envelopes>();
    // From here on the view owns the envelopes; the raw pointer is good as long as the view is.
    envelopes_ = &ex::set(*envelopes, op().to(view().get("air")));
    envelopes_->caught = [this](int64_t id) { catchHongbao(id); };

    view().click("btn_invite", invite);
    view().click("btn_hongbao", [this] { sendHongbao(); });
    view().click("btn_collect", [this] { collect(); });
    view().click("btn_gift", [] { ixo.game->openUI(MARRIAGE_GIVE_GIFT); });
    view().click("btn_boss", [] { ixo.game->openUI(MARRIAGE_BOSS); });
    view().click("btn_chat", [this] {
        chat::ChatOptions wedding;
        wedding.index = ChatKey::WEDDING;
        // Held weakly, because the player may close the chat long before onClosed() wants to.
        // Opening may also yield nothing.
        if (Controller* opened = ixo.game->openUI(chat::CHAT, wedding))
            chat_ = opened->weak_from_this();
    });
}

void ChurchController::init() {
    // Closing waits for the next frame, so that the screen is not closed from within its own
    // init().
    if (!room()) return nextFrame("closed", [this] { onClosed(); });
    // Must be set before the ceremony is made and the lists are filled, as both depend on it.
    host_ = record().isSelfRoom();
    for (const char* name : {"host", "hint"}) view().get(name).setVisible(host_);
    view().get("guest").setVisible(!host_);
    view().get<Sprite>("decor").setPicture(pictureOfKind("church_{1}.jpg", room()->marry_type));
    showCouple(*room());

    // Another opening of the same screen would otherwise leave two ceremonies writing to one
    // banner.
    if (const NodePtr former = ceremony_.lock()) former->remove();
    // Only the couple pass a side; with none, the ceremony asks no question.
    const auto ceremony = make<Ceremony>(view(), host_ ? std::optional(ownSide()) : std::nullopt);
    view().add(ceremony);
    ceremony_ = ceremony;

    refreshGuests();
    refreshDiamondList();
    syncHongbao();
}

void ChurchController::onEnter() {
    ixo.evt->regist(this, game::MARRIAGE_CHURCH,
                    [this](const ChurchChange& change) { onNews(change.notify); });
}

/// Pushes were missed while the line was down.
void ChurchController::onLoginSuccess() {
    if (!room()) return onClosed();
    pb::WeddingRoomGetReq req;
    req.set_roomid(room()->roomid);
    req.set_join(1);
    const auto fetched = [self = shared(this)](const pb::WeddingRoomGetResp& resp) {
        // The player may have left while the request was under way; then there is nothing to
        // refresh. A reply without a room, in contrast, closes the church.
        if (!room()) return;
        if (!resp.has_room()) return self->onClosed();
        *room() = parseMarriageRoom(resp.room());
        // The ceremony is not restarted: it reads the vows from the record at each step and so
        // picks up the new room by itself.
        self->refreshGuests();
        self->refreshDiamondList();
        self->syncHongbao();
    };
    nets.ask("marriage.church.get", req, fetched, fetched);
}

// ---- showing the room --------------------------------------------------------------------------

void ChurchController::showCouple(const WeddingRoom& room) {
    showFigure(view().get("bride"), lookOf(room.bride.snap), Facing::RIGHT);
    showFigure(view().get("groom"), lookOf(room.groom.snap), Facing::LEFT);
    common::write(view(), "bride_name", room.bride.snap.nickname, 160);
    common::write(view(), "groom_name", room.groom.snap.nickname, 160);
}

void ChurchController::refreshGuests() {
    (host_ ? hostsList_ : guestsList_)->update(room()->friends);
    // Reads the room unchecked, so callers must know that it exists.
    view().get<Label>("count").setText(formatText("{1} {2}/{3}", ixo.text("marriage.guests_word"),
                                                  room()->friends.size(), MARRIAGE_ENTER_MAX));
}

void ChurchController::refreshDiamondList() {
    if (!room()) return;
    gifts_->update(room()->guest_diamond_list);
    std::string totals =
        ixo.text("marriage.gifts_are") + diamonds(sumOf(&WeddingRoom::Gifts::diamond));
    // Guests see the sum of all gifts only; a host also sees the part that falls to his or her
    // side.
    if (host_) totals += "    " + ixo.text("marriage.your_share_is") + diamonds(ownShare());
    richIn(view().get("totals"), std::move(totals), 20);
}

void ChurchController::syncHongbao() {
    if (!room()) return;
    // Brings the flying envelopes in line with the room; the button then shows how many the couple
    // can still send.
    envelopes_->syncHongbao(*room());
    common::write(view(), "btn_hongbao", ixo.text("marriage.envelopes_left", envelopesLeft()));
}

void ChurchController::announceGift(const std::string& nickname, int64_t type) {
    const auto* present = ixo.data->find<Marriage_HBRow>(type);
    // A gift type without a row in the table gets neither a tip nor an effect.
    if (!present) return;
    Tips::show(ixo.text("marriage.guest_gives", nickname, ixo.string(present->Name)), present->ID);
    const std::string file = EFFECT_PATH + formatText("View/Marriage/hongbao/hongbao{1}", type);
    const auto play = [this](const std::string& url) {
        // Removal waits for the next frame because the sprite is still inside its own callback.
        const auto over = [](common::GAFSprite& sprite) { sprite.removeNextFrame(); };
        common::GAFSprite::show(view().get("gift_layer"), {.url = url,
                                                           .loop = false,
                                                           .origin = common::GAFOrigin::CENTER,
                                                           .complete_callback = over});
    };
    play(file + ".gaf");
    // Types above 1 have a second layer: type 3 plays hongbao3.gaf and then adds hongbao3_Add.gaf
    // on top, without waiting for the first to end.
    if (type > 1) play(file + "_Add.gaf");
}

void ChurchController::onNews(const pb::WeddingRoomNotify& news) {
    const std::string nickname = ex::literal(news.nickname());
    // The news only says which part has changed; the figures are read from the record. Types not
    // listed here are ignored.
    switch (news.type()) {
        case WeddingRoom::GUEST_CAME:
        case WeddingRoom::GUEST_LEFT:
            refreshGuests();
            return ixo.game->showTip(ixo.text(news.type() == WeddingRoom::GUEST_CAME
                                                  ? "marriage.guest_came"
                                                  : "marriage.guest_left",
                                              nickname));
        case WeddingRoom::GIFT:
            refreshDiamondList();
            return announceGift(nickname, news.gift_type());
        case WeddingRoom::ENVELOPES:
            return syncHongbao();
        case WeddingRoom::CLOSED:
            return onClosed();
    }
}

void ChurchController::onClosed() {
    // The couple are not told, only their guests.
    if (!host_) ixo.game->showTip(ixo.text("marriage.church_closed"));
    // The wedding chat goes together with the church. The cast holds because chat_ is only ever
    // set from a Controller.
    if (const NodePtr chat = chat_.lock()) static_cast<Controller&>(*chat).close();
    leave();
}

// ---- buttons -----------------------------------------------------------------------------------

void ChurchController::collect() {
    // Without a share nothing is sent, and neither is it once the room is gone.
    if (!room() || ownShare() <= 0)
        return ixo.game->showTip(ixo.text("marriage.nothing_to_collect"));
    sendRequest("marriage.gift.get", {}, {.button = &view().get("btn_collect"), .rewards = true},
                [self = shared(this)](const pb::WeddingGetGiftResp& resp) {
                    // The list in the record is replaced first, since the totals are computed from
                    // it.
                    syncDiamondList(resp.guest_diamond_list());
                    self->refreshDiamondList();
                });
}

void ChurchController::sendHongbao() {
    if (!room() || envelopesLeft() == 0)
        return ixo.game->showTip(ixo.text("marriage.no_envelopes_left"));
    sendRequest("marriage.hongbao", {}, {.button = &view().get("btn_hongbao")},
                [self = shared(this)](const pb::WeddingSendHBResp& resp) {
                    if (!room()) return;
                    // Both the number of envelopes sent and the envelopes themselves come from the
                    // reply, so the button's count and the flying envelopes change together.
                    game::take(room()->send_hongbao_time, resp.send_hongbao_time());
                    room()->hongbao = parseEach(resp.hongbao(), parseMarriageHongbao);
                    self->syncHongbao();
                });
}

void ChurchController::catchHongbao(int64_t id) {
    pb::WeddingGetHBReq req;
    req.set_id(id);
    req.set_roomid(record().getCurrRoomId());
    // The envelope has already left the screen when this is called. The reply brings the room's
    // whole list, and the sync after it lets an envelope fly again if it is still valid for this
    // player.
    sendRequest("marriage.hongbao.get", req, {.rewards = true},
                [self = shared(this)](const pb::WeddingGetHBResp& resp) {
                    if (room()) room()->hongbao = parseEach(resp.hongbao(), parseMarriageHongbao);
                    self->syncHongbao();
                });
}

void ChurchController::onBtnCloseClick() {
    // The couple leave at once, without a question and without telling the server. A guest is
    // asked first, and the screen closes only when the reply to the exit request has come.
    if (host_ || !room()) return leave();
    const auto excuse = [this] {
        nets.ask(
            "marriage.church.exit",
            [self = shared(this)](const pb::WeddingRoomExitResp&) { self->leave(); }, QUIETLY);
    };
    ixo.game->confirm(ixo.text("marriage.ask_leave_wedding"), weakly(this, excuse));
}

void ChurchController::leave() {
    // Emptied before closing, so that replies still on their way find no room and leave it alone.
    record().room.reset();
    close();
}

}  // namespace game::marriage
