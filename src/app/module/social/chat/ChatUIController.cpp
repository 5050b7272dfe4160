/*
 * Runs the chat screen around one current channel, index_. Opening the screen, tapping a tab or
 * starting a whisper all lead to showChannel, which brings the tab bar, the layout, the message
 * lines and the red dots into step. The chat manager holds the private partner, the contacts, the
 * unread whispers and the link to be sent, so handlers change it first and then redraw from it.
 * News arrives as events and goes through hear, which marks the open conversation as read. Sending
 * checks the channel's limits, empties the field and reports a refusal for the channel it was sent
 * from.
 */
#include "app/module/social/chat/ChatUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/ArenaEvents.h"
#include "app/events/GuildEvents.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/social/MarriageData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/friend/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/arena/CompetitionManager.h"
#include "app/services/influence/InfluenceData.h"
#include "engine/base/Log.h"
#include "net/Nets.h"
#include "proto/social.pb.h"

namespace game::chat {

using namespace engine;

namespace {

constexpr size_t LONGEST_INPUT = 64;
constexpr double CONTACTS_WIDTH = 200;
// Tab numbers count from 1 and follow the order of TABS, so these two must change along with it.
constexpr int PRIVATE_TAB = 2, FRIENDS_TAB = 4;

struct Tab {
    TextName title;
    int key;  ///< 0 for the friends
    // Null means that the tab is open to everyone; otherwise refusal is the tip shown when this
    // returns false.
    bool (*open)() = nullptr;
    TextName refusal = {};
};
// The order here is the order of the tabs on screen; tab n is TABS[n - 1].
constexpr Tab TABS[] = {
    {"chat.world_tab", ChatKey::WORLD},
    {"chat.private_tab", ChatKey::PRIVATE},
    {"chat.guild_tab", ChatKey::GUILD, [] { return ixo.user->role.group_data.groupid != 0; },
     "common.not_in_guild"},
    {"chat.friends_tab", 0},
    {"chat.team_tab", ChatKey::TEAM, [] { return ixo.competition->checkHasInTeam(); },
     "chat.not_in_team"},
    {"chat.faction_tab", ChatKey::INFLUENCE, [] { return ixo.influence->checkHasInInfluence(); },
     "chat.not_in_faction"},
    {"chat.wedding_tab", ChatKey::WEDDING, [] { return ixo.user->marriage.getCurrRoomId() != 0; },
     "chat.not_at_wedding"},
};

bool hasUnreadFrom(const std::string& username) {
    return std::ranges::any_of(ixo.chat->getPrivateChatList(), [&](const ChatMessagePtr& message) {
        return message->speeker.username == username;
    });
}

// Marks a partner's whispers as read, here and on the server. The guids come out of the manager's
// cache as they are collected, so each is reported once, and nothing is sent when there are none.
void confirmRead(const std::string& username) {
    ixo.chat->removePrivateChatList(username);
    pb::ChatSingleReadReq req;
    for (const int64_t guid : ixo.chat->removePChatCacheByName(username)) req.add_guids(guid);
    if (!req.guids().empty())
        nets.ask("chat.single.read", req, [](const pb::ChatSingleReadResp&) {});
}

}  // namespace

void ChatUIController::adjust(ScreenOptions& options) {
    options.viewTransition = ViewTransition::MOVE_RIGHT;
}

void ChatUIController::viewDidLoad() {
    std::vector<std::string> titles;
    for (const Tab& tab : TABS) titles.push_back(ixo.text(tab.title));
    tabs_ =
        &common::tabsIn(view().get("tabs"), {.titles = std::move(titles),
                                             .changed = [this](int tab) { changeTab(tab); },
                                             .allowed = [this](int tab) { return mayEnter(tab); }});
    view().get("lines").add(lines_ = make<ChatLines>(view().get("lines").size()));
    // The first page of whispers may bring unread messages and a partner, so the contacts and dots
    // are refreshed once it is filed.
    lines_->loaded = weakly(this, [this] {
        if (above()) hear();
    });

    contacts_ = &common::listIn<PlayerBrief>(
        view().get("contacts"), {.layout = "View/Chat/ChatPrivateCell.csb", .empty = {}});
    contacts_->fill = [this](View& cell, const PlayerBrief& who, int) { showContact(cell, who); };
    contacts_->tapped = [this](const PlayerBrief& who, int) { selectContact(who); };
    input().setMaxLength(LONGEST_INPUT);
    view().click("btn_emotion", [this] { toggleEmotions(); });
    view().click("btn_send", [this] { send(); });
}

void ChatUIController::init() {
    const ChatOptions& wanted = arguments(CHAT);
    // An open chat that comes to the front again has just dropped its link.
    if (wanted.link) ixo.chat->setData(*wanted.link);
    input().setText(ixo.chat->hasData() ? linkLabel(*ixo.chat->getData()) : "");
    showServerName(view());
    if (wanted.index == ChatKey::PRIVATE && !wanted.partner.username.empty()) {
        PlayerBrief partner = wanted.partner;
        // The partner is looked for on the player's own server, whatever the caller filled in.
        partner.sid = ixo.user->user.serverid;
        return talkTo(partner);
    }
    if (wanted.index == ChatKey::WEDDING) {
        // Both are cleared so that the wedding chat starts empty and its history is asked for
        // again.
        ixo.chat->clearChat(ChatKey::WEDDING);
        ixo.chat->clearInitChatHistory(ChatKey::WEDDING);
    }
    const int key = wanted.index;
    // A key without a tab, such as one of the war's, falls back to the world channel.
    showChannel(std::ranges::count(TABS, key, &Tab::key) ? key : ChatKey::WORLD);
}

void ChatUIController::onEnter() {
    const auto leftTeam = [this] {
        // Losing the team closes the screen only while the team's channel is shown, whereas an
        // interrupted guild fight closes it from any channel.
        if (index_ == ChatKey::TEAM) close();
    };
    ixo.evt->regist(this, CHANGE_CHAT_UITAB,
                    [this](const PrivateChatWish& wish) { talkTo(wish.speeker); });
    ixo.evt->regist(this, CHAT_NOTIFY, [this] { nextFrame("hear", [this] { hear(); }); });
    ixo.evt->regist(this, FRIEND_NOTIFY, [this] { updatePoints(); });
    ixo.evt->regist(this, CLOSE_FRIEND_POP, [this] { updatePoints(); });
    ixo.evt->regist(this, GUILD_FIGHT_INTERRUPT, [this] { close(); });
    ixo.evt->regist(this, COMPETITION_KICK_OUT, leftTeam);
    ixo.evt->regist(this, COMPETITION_TEAM_DISBAND_NOTIFY, leftTeam);
}

void ChatUIController::onExit() {
    ixo.chat->clearData();
    ixo.point->updateChatFlag();
}

// ---- Channels

bool ChatUIController::mayEnter(int number) {
    const Tab& tab = TABS[number - 1];
    // The friends tab opens a screen of its own. Its key is 0, so the result is false and the
    // current channel stays selected.
    if (number == FRIENDS_TAB) ixo.game->openUI(friends::FRIEND);
    const bool refused = tab.open && !tab.open();
    if (refused) ixo.game->showTip(ixo.text(tab.refusal));
    return tab.key && !refused;
}

void ChatUIController::changeTab(int tab) {
    if (arguments(CHAT).clear) dropDraft();
    showChannel(TABS[tab - 1].key);
}

// Safe to call again for the channel already shown, which is how a new login refreshes it.
void ChatUIController::showChannel(int key) {
    index_ = key;
    tabs_->mark(int(std::ranges::find(TABS, key, &Tab::key) - TABS) + 1);
    if (emotions_) emotions_->reset();
    const bool whispering = key == ChatKey::PRIVATE;
    const double left = whispering ? CONTACTS_WIDTH : 0;
    view().get("contact_column").setVisible(whispering);
    lines_->setX(left);
    // Measured from the holder and not from the lines themselves, or each visit to the whispers
    // would take another 200 off. It comes before show, because row heights depend on the width.
    lines_->setSize({view().get("lines").width() - left, lines_->height()});
    // Unread history decides who the first partner is.
    const bool awaited = !ixo.chat->checkInitChatHistory(key) && ixo.chat->hasUnread();
    lines_->show(key);
    // While unread history is still on its way the contacts are only listed. The partner is chosen
    // and confirmed when the page arrives and loaded calls hear.
    if (whispering && !awaited) initPListCell();
    if (whispering && awaited) contacts_->update(ixo.chat->pList);
    updatePoints();
}

void ChatUIController::talkTo(const PlayerBrief& partner) {
    // Also drops a link that init has just put in the field, so a chat opened on a partner starts
    // with an empty one.
    dropDraft();
    ixo.chat->addPList(partner);
    // Set before the channel is shown, so that the lines lay out this conversation and
    // initPListCell does not pick the first contact.
    ixo.chat->setPTarget(partner);
    showChannel(ChatKey::PRIVATE);
    const auto& contacts = ixo.chat->pList;
    // Only now does the contact list contain the partner.
    contacts_->scrollTo(int(std::ranges::find(contacts, partner.username, &PlayerBrief::username) -
                            contacts.begin()));
}

void ChatUIController::dropDraft() {
    // The field shows the link only as a label, so the link itself goes together with the text.
    ixo.chat->clearData();
    input().setText("");
}

void ChatUIController::hear() {
    if (index_ == ChatKey::PRIVATE && lines_->locked()) {
        // The player is reading further up, so the whispers lose their unread mark here but stay
        // in the cache. The server is told later, when initPListCell confirms them.
        ixo.chat->removePrivateChatList(ixo.chat->ptarget.username);
        contacts_->redraw();
    } else if (index_ == ChatKey::PRIVATE) {
        initPListCell();
    }
    updatePoints();
}

void ChatUIController::updatePoints() {
    // The open private channel needs no dot of its own; its contacts carry theirs.
    tabs_->setDot(PRIVATE_TAB, index_ != ChatKey::PRIVATE && ixo.chat->hasUnread());
    tabs_->setDot(FRIENDS_TAB, ixo.friends->hasPoint());
    const bool alone = index_ == ChatKey::PRIVATE && ixo.chat->pList.empty();
    view().get("no_contacts").setVisible(alone);
}

// ---- Private contacts

void ChatUIController::initPListCell() {
    // Without a partner the first contact is taken, before confirmRead marks that conversation as
    // read.
    if (ixo.chat->ptarget.username.empty() && !ixo.chat->pList.empty()) {
        ixo.chat->setPTarget(ixo.chat->pList.front());
        lines_->enter();
    }
    confirmRead(ixo.chat->ptarget.username);
    contacts_->update(ixo.chat->pList);
}

void ChatUIController::showContact(View& cell, const PlayerBrief& contact) {
    const bool selected = contact.username == ixo.chat->ptarget.username;
    // A picture that is not in the character table becomes 0 instead of being looked up.
    const int64_t image = ixo.data->find<CharacterRow>(contact.image) ? contact.image : 0;
    common::charIconIn(cell.get("head"), {.data = {.id = image, .qua = contact.evolve}});
    common::write(cell, "nickname", contact.nickname, 92);
    cell.get("selected").setVisible(selected);
    cell.get("btn_delete").setVisible(selected);
    cell.get("dot").setVisible(!selected && hasUnreadFrom(contact.username));
    // The name is copied, because the contact may be gone from the list by the time the button is
    // pressed.
    cell.click("btn_delete", [this, name = contact.username] { deleteContact(name); });
}

void ChatUIController::selectContact(const PlayerBrief& contact) {
    ixo.chat->setPTarget(contact);
    // Going to the newest message also unlocks the lines, so hear takes the branch that confirms
    // the whispers.
    lines_->enter();
    hear();
}

void ChatUIController::deleteContact(const std::string& username) {
    ixo.chat->removePList(username);
    // An empty partner makes initPListCell choose the first contact left. After the last one is
    // deleted it stays empty and the notice for no contacts shows.
    selectContact({});
}

// ---- Writing

void ChatUIController::toggleEmotions() {
    // A new panel starts hidden, so the toggle below shows it on the first press as well.
    if (!emotions_)
        view().get("emotions").add(emotions_ = make<EmotionPanel>([this](int number) {
                                       appendEmotion(number);
                                   }));
    emotions_->setVisible(!emotions_->visible());
}

void ChatUIController::appendEmotion(int number) {
    const std::string code = "#" + std::to_string(number);
    // A code goes in whole or not at all: "#12" still fits after 61 characters, which makes 64,
    // but not after 62.
    if (input().text().size() + code.size() <= LONGEST_INPUT) input().append(code);
}

bool ChatUIController::maySend() const {
    const auto refuse = [](const std::string& why) {
        ixo.game->showTip(why);
        return false;
    };
    const bool world = index_ == ChatKey::WORLD, whispering = index_ == ChatKey::PRIVATE;
    const int lvlLimit = ixo.data->constants().Speak_lv;
    // Level and daily allowance are checked before the text, so the player learns of them even
    // with an empty field. An empty field or a missing partner is refused without a tip.
    if ((world || whispering) && ixo.user->leader.level < lvlLimit)
        return refuse(ixo.text("chat.opens_at_level", lvlLimit));
    if (world && !ixo.chat->checkChatData()) return refuse(ixo.text("chat.said_enough_today"));
    if (input().text().empty() || (whispering && ixo.chat->ptarget.username.empty())) return false;
    if (world && ixo.chat->sendTimeLimit.running()) return refuse(ixo.text("chat.too_quick"));
    return true;
}

void ChatUIController::send() {
    if (!maySend()) return;
    const bool whispering = index_ == ChatKey::PRIVATE;
    // Built first, since the lines below clear the text it is made from.
    const pb::ChatReq req = whispering ? ixo.chat->getPrivateReq(ixo.chat->ptarget, input().text())
                                       : ixo.chat->getWorldReq(index_, input().text());
    // Started on sending and not on the answer, so a quick second press is refused while the first
    // is still under way.
    if (index_ == ChatKey::WORLD) ixo.chat->sendTimeLimit.start();
    if (!whispering) ixo.chat->clearData();
    input().setText("");
    if (emotions_) emotions_->setVisible(false);
    lines_->enter();
    nets.ask(
        "send.chat", req,
        [key = index_](const pb::ChatResp& resp) {
            if (resp.is_offline()) logInfo("chat", "the partner is offline");
            if (resp.has_rsync()) syncGeneral(resp.rsync());
            // Only an accepted message counts towards the day's allowance.
            if (key == ChatKey::WORLD) ixo.chat->addChatTimes();
        },
        [key = index_](const pb::ChatResp& resp) { tellRefusal(key, resp.result()); });
}

}  // namespace game::chat
