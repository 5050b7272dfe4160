/*
 * Runs the chat of a territory war, with one tab for the whole war and one for the player's side.
 * The selected tab gives the channel key and the screen's arguments give the territory, and both
 * go into every show and every message. The message lines do the loading and scrolling.
 */
#include "app/module/social/chat/ChatUnionFightController.h"

#include "app/Registry.h"
#include "app/events/SocialEvents.h"
#include "app/model/ResourceSync.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/friend/PlayerCard.h"
#include "net/Nets.h"
#include "proto/social.pb.h"

namespace game::chat {

void ChatUnionFightController::adjust(ScreenOptions& options) {
    options.viewTransition = ViewTransition::MOVE_RIGHT;
}

void ChatUnionFightController::viewDidLoad() {
    engine::Node& holder = view().get("lines");
    holder.add(lines_ = engine::make<ChatLines>(holder.size()));
    tabs_ = &common::tabsIn(view().get("tabs"),
                            {.titles = {ixo.text("chat.war_tab"), ixo.text("chat.war_side_tab")},
                             .changed = [this](int) { showChannel(); }});
    view().click("btn_send", [this] { send(); });
}

void ChatUnionFightController::init() {
    input().setText(ixo.chat->hasData() ? linkLabel(*ixo.chat->getData()) : "");
    showServerName(view());
    // Nothing else in init fills the lines; that is left to the tab bar's callback.
    tabs_->select(arguments(CHAT_UF).index);
}

void ChatUnionFightController::onEnter() {
    // The chat may lie open below this one.
    ixo.evt->regist(this, CHANGE_CHAT_UITAB,
                    [](const PrivateChatWish& wish) { ixo.chat->openPrivateChat(wish.speeker); });
}

void ChatUnionFightController::showChannel() { lines_->show(key(), arguments(CHAT_UF).gid); }

// A link that was not sent must not turn up in the next chat.
void ChatUnionFightController::onExit() { ixo.chat->clearData(); }

int ChatUnionFightController::key() const {
    return tabs_->selected() == 1 ? ChatKey::WAR : ChatKey::WAR_SIDE;
}

void ChatUnionFightController::send() {
    if (input().text().empty()) return;
    pb::ChatReq req = ixo.chat->getWorldReq(key(), input().text());
    // The request is made from the key and the text alone, so the territory has to be added for
    // each message.
    req.mutable_chat()->set_groupid(arguments(CHAT_UF).gid);
    ixo.chat->clearData();
    input().setText("");
    lines_->enter();
    nets.ask("send.chat", req, [](const pb::ChatResp& resp) {
        if (resp.has_rsync()) syncGeneral(resp.rsync());
    });
}

}  // namespace game::chat
