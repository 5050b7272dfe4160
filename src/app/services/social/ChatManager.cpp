/*
 * Keeps the chat of all channels, the private conversations and what is needed to send. A received
 * message is parsed, put into its channel's cache and moved by foldCache into the list that is
 * shown; private ones are sorted by partner there and also noted among the contacts and the
 * unconfirmed messages. Lists run from the newest to the oldest, caches the other way round, and
 * both are cut to fixed sizes. Login and level events set the counters and limits, and PLAYER_LEFT
 * empties the messages and contacts. Requests are only built here and handed to the caller.
 */
#include "app/services/social/ChatManager.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/Folders.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/social/ChatRules.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MarriageData.h"
#include "app/module/social/chat/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/arena/CompetitionManager.h"
#include "app/services/influence/InfluenceData.h"
#include "engine/files/Files.h"
#include "proto/login.pb.h"
#include "proto/social.pb.h"

namespace game {

namespace {

constexpr size_t LONGEST_NAME = 64;  ///< in characters
/// Private messages that wait to be shown, or to be confirmed. The server keeps what is dropped
/// unconfirmed for the next login.
constexpr size_t MOST_WAITING = 500;

// Everything here was sent by the server about somebody else, so names are cut, small numbers held
// between 0 and 999, and at most nine rebirths read.
PlayerBrief parsePerson(const pb::ChatRole& role) {
    constexpr int MOST = 999, MOST_REBIRTHS = 9;
    const auto small = [](int64_t number) { return int(std::clamp<int64_t>(number, 0, MOST)); };
    PlayerBrief person{.username = tidyText(role.username(), 2 * LONGEST_NAME),
                       .nickname = tidyText(role.nickname(), LONGEST_NAME),
                       .sid = role.sid(),
                       .image = role.image(),
                       .vip = small(role.vip_lv()),
                       .level = small(role.level()),
                       .reincarnat_lev = {},
                       .evolve = small(role.evolve())};
    for (int i = 0; i < std::min(role.reincarnat_lev_size(), MOST_REBIRTHS); ++i)
        person.reincarnat_lev.push_back(small(role.reincarnat_lev(i)));
    return person;
}

// The rebirth levels are left out; getWorldReq adds them for the speaker itself.
void write(pb::ChatRole& role, const PlayerBrief& person) {
    role.set_username(person.username);
    role.set_nickname(person.nickname);
    role.set_sid(person.sid);
    role.set_image(person.image);
    role.set_vip_lv(person.vip);
    role.set_evolve(person.evolve);
    role.set_level(person.level);
}

// The channel on the wire is one less than the key: WORLD, 1, is sent as 0.
pb::ChatReq spoken(int key, const std::string& text) {
    const UserInfoCache& player = *ixo.user;
    pb::ChatReq req;
    write(*req.mutable_chat()->mutable_speeker(), {.username = player.role.username,
                                                   .nickname = player.role.nickname,
                                                   .sid = player.user.serverid,
                                                   .image = player.role.rid,
                                                   .vip = player.role.vip_level,
                                                   .level = player.leader.level,
                                                   .reincarnat_lev = {},
                                                   .evolve = player.leader.evolve});
    req.mutable_chat()->set_msg(text);
    req.mutable_chat()->set_channel(key - 1);
    return req;
}

// A template because history requests and chat messages are different types that have the same
// three fields. The room is left unset when there is none.
template <class Request>
void addWhereabouts(Request& req) {
    req.set_teamfightid(ixo.competition->getTeamID());
    req.set_influenceworldid(ixo.influence->getInfluenceID());
    if (const int64_t room = ixo.user->marriage.getCurrRoomId()) req.set_weddingroomid(room);
}

// Names the group whose talk a channel holds at the moment, for enterChannel to notice a change.
// Keys without such a group give the same text each time.
std::string scopeOf(int key, int64_t territory) {
    switch (key) {
        case ChatKey::GUILD:
            return std::to_string(ixo.user->role.group_data.groupid);
        case ChatKey::WAR:
        case ChatKey::WAR_SIDE:
            return std::to_string(territory);
        case ChatKey::TEAM:
            return ixo.competition->getTeamID();
        case ChatKey::INFLUENCE:
            return ixo.influence->getInfluenceID();
        case ChatKey::WEDDING:
            return std::to_string(ixo.user->marriage.getCurrRoomId());
    }
    return "";
}

// Holds a reference to the name, so it has to be used while that string still exists.
auto spokenBy(const std::string& username) {
    return [&](const ChatMessagePtr& message) { return message->speeker.username == username; };
}

bool holds(const ChatList& list, const ChatMessage& message) {
    return std::ranges::count(list, message.guid, &ChatMessage::guid) > 0;
}

// For lists with the oldest in front: the newest goes to the back, and one too many pushes out the
// oldest.
void append(ChatList& list, const ChatMessagePtr& message, size_t most) {
    list.push_back(message);
    if (list.size() > most) list.pop_front();
}

}  // namespace

bool ChatMessage::isOwn() const { return isPlayer(speeker.username); }

ChatManager::ChatManager() : listeners_(*ixo.evt) {
    listeners_.add(PLAYER_LEFT, [this] { resetAll(); });
    // What was said while the line was down is in the history; whispers are counted by the login.
    listeners_.add(LOGIN_SUCCESS, [this] {
        for (auto& [key, channel] : channels_)
            if (key != ChatKey::PRIVATE) channel = {};
    });
    // A login that lacks one of these parts leaves the present values as they are.
    listeners_.add(LOGIN_DATA, [this](const LoginData& login) {
        const pb::RoleData& role = login.resp.role_data();
        if (role.other_data().has_unread_chat_num())
            take(pchat_num_, role.other_data().unread_chat_num());
        if (role.has_chat_data()) setChatData(role.chat_data());
    });
    // The notice may hold either number alone; the one that is missing keeps its value.
    listeners_.add(LEADER_LEVEL_NOTIFY, [this](const LeaderLevels& levels) {
        const pb::LeaderLevelUpNotify& notify = levels.notify;
        if (notify.has_perday_chat_times()) setChatTimes(notify.perday_chat_times());
        if (notify.has_perday_max_chat_times()) setMaxChatTimes(notify.perday_max_chat_times());
    });
}

// The emotion list may stay, as it depends on the installed files and not on the player.
void ChatManager::resetAll() {
    for (auto& [key, channel] : channels_) channel = {};
    conversations_.clear();
    pList.clear();
    ptarget = {};
    pchat_list_.clear();
    pchatCache_.clear();
    pchat_num_ = 0;
}

// ---- Messages

ChatMessagePtr ChatManager::parserChat(const pb::Chat& chat) {
    // Accepts 0 to 8, which are the keys up to WEDDING, 9. For anything else the result is null,
    // which receive and addChat skip.
    if (chat.channel() < 0 || chat.channel() >= ChatKey::WEDDING) return nullptr;
    auto message = std::make_shared<ChatMessage>();
    TAKE(*message, chat, channel, guid, time);
    message->msg = tidyText(chat.msg(), LONGEST_MESSAGE);
    message->speeker = parsePerson(chat.speeker());
    if (!chat.listeners().empty()) message->listeners = parsePerson(chat.listeners(0));
    return message;
}

// Parsed when first asked for and then kept in the message, so drawing it again costs nothing
// more.
const ChatText& ChatManager::textOf(ChatMessage& message) {
    if (!message.f_msg) message.f_msg = parserMsg(message.msg, emotionList());
    return *message.f_msg;
}

// Messages only reach the caches here; they enter the shown lists through foldCache, or through
// addCache when the private cache is full.
void ChatManager::receive(const pb::ChatNotify& notify) {
    int key = 0;
    for (const pb::Chat& chat : notify.chats()) {
        const ChatMessagePtr message = parserChat(chat);
        if (!message) continue;
        key = message->key();
        if (key == ChatKey::PRIVATE && !message->isOwn()) {
            // The speaker is noted before addPList, which may drop the oldest contact together
            // with its entry in this list.
            addPrivateChatList(message);
            addPList(*message);
            addPChatCache(message);
            if (pchat_num_ > 0) ++pchat_num_;  // the server gives the newest unread ones
        }
        addCache(message);
    }
    // Still 0 when no message could be read, and then there is nothing to announce.
    if (!key) return;
    // The menu may be covered, and is not made anew afterwards.
    if (key <= ChatKey::GUILD) ixo.point->updateChatFlag();
    if (!ixo.module->checkInMain()) ixo.evt->post(CHAT_NOTIFY);
}

void ChatManager::addChat(const ChatMessagePtr& message, Place place) {
    if (!message) return;
    ChatList& list = message->key() == ChatKey::PRIVATE
                         ? conversationWith(message->otherParty().username)
                         : channels_[message->key()].list;
    // The same message can come live and again with the history; its guid tells.
    if (holds(list, *message)) return;
    const auto isOlder = [&](const ChatMessagePtr& each) {
        return std::pair(each->time, each->guid) < std::pair(message->time, message->guid);
    };
    // Any other place goes before the first older message: with times 30, 20 and 10, a message of
    // 25 lands before 20. Equal times are ordered by guid.
    list.insert(place == NEWEST   ? list.begin()
                : place == OLDEST ? list.end()
                                  : std::ranges::find_if(list, isOlder),
                message);
    // Drops the oldest, which is the new message itself if it was added as OLDEST to a full list.
    if (list.size() > MAX) list.pop_back();
}

ChatList& ChatManager::conversationWith(const std::string& username) {
    // Makes room before a new partner is added, since that one may not be among the contacts and
    // would be erased too. Contacts are limited to MAX_CONTACTS by addPList, so at least half of
    // the conversations go.
    if (conversations_.size() >= 2 * MAX_CONTACTS && !conversations_.contains(username))
        std::erase_if(conversations_, [this](const auto& conversation) {
            return !std::ranges::count(pList, conversation.first, &PlayerBrief::username);
        });
    return conversations_[username];
}

// Looking up a partner without messages gives a shared empty list and, unlike conversationWith,
// creates no entry.
const ChatList& ChatManager::getPrivateChat(const std::string& username) const {
    static const ChatList SILENCE;
    const auto found = conversations_.find(username);
    return found == conversations_.end() ? SILENCE : found->second;
}

// Private messages are kept by partner and not in the channel's list, so they need the second
// step. Messages still waiting in the cache stay.
void ChatManager::clearChat(int key) {
    channels_[key].list.clear();
    if (key == ChatKey::PRIVATE) conversations_.clear();
}

void ChatManager::clearAllChat() {
    for (auto& [key, channel] : channels_) channel.list.clear();
    conversations_.clear();
}

void ChatManager::addCache(const ChatMessagePtr& message) {
    ChatList& cache = channels_[message->key()].cache;
    // Has to come before append, which drops the front of a full cache. The message moves to its
    // conversation instead of being lost.
    const bool isPrivate = message->key() == ChatKey::PRIVATE;
    // One talkative partner must not push out what the others have said.
    if (isPrivate && cache.size() == MOST_WAITING) addChat(cache.front(), NEWEST);
    append(cache, message, isPrivate ? MOST_WAITING : MAX);
}

// The cache runs from old to new, so putting each message in front leaves the newest first. It is
// emptied only after the loop has read it.
void ChatManager::foldCache(int key) {
    for (const ChatMessagePtr& message : getCache(key)) addChat(message, NEWEST);
    clearCache(key);
}

// ---- History

void ChatManager::enterChannel(int key, int64_t territory) {
    const std::string scope = scopeOf(key, territory);
    Channel& channel = channels_[key];
    if (channel.scope == scope) return;
    channel = {};
    channel.scope = scope;
}

// At MAX the answer is 0, because addChat would drop any older message at once.
int64_t ChatManager::getChatHistoryFlag(int key) {
    return getChat(key).size() < MAX ? channels_[key].oldest : 0;
}

// With a guid the request asks for what lies before it; with 0 it names the chosen server instead.
// The two war channels get no whereabouts.
pb::ChatRecordReq ChatManager::getHistoryReq(int key, int num, int64_t before) const {
    pb::ChatRecordReq req;
    req.set_num(num);
    req.set_channel(key - 1);
    if (before)
        req.set_min_guid(before);
    else
        req.set_sid(getCurServer().sid);
    if (key != ChatKey::WAR && key != ChatKey::WAR_SIDE) addWhereabouts(req);
    return req;
}

// ---- Private conversations

void ChatManager::addPList(const PlayerBrief& person) {
    if (person.username.empty() ||
        std::ranges::count(pList, person.username, &PlayerBrief::username))
        return;
    pList.push_back(person);
    if (pList.size() <= MAX_CONTACTS) return;
    // The partner in ptarget is spared: if it is the oldest, the second oldest goes. There are at
    // least two entries here, as the new one has just been added.
    const auto oldest = pList.begin() + (pList.front().username == ptarget.username ? 1 : 0);
    // Must precede the erase, since the name is read from the entry that goes.
    removePrivateChatList(oldest->username);
    pList.erase(oldest);
}

// Gives the place counted from 1 that the contact had, or 0 if it wasn't there.
int ChatManager::removePList(const std::string& username) {
    const auto found = std::ranges::find(pList, username, &PlayerBrief::username);
    if (found == pList.end()) return 0;
    const int place = int(found - pList.begin()) + 1;
    pList.erase(found);
    return place;
}

// Keeps one message for each speaker, the first; later ones change nothing until it is removed.
void ChatManager::addPrivateChatList(const ChatMessagePtr& message) {
    if (std::ranges::none_of(pchat_list_, spokenBy(message->speeker.username)))
        append(pchat_list_, message, MAX_CONTACTS);
}

void ChatManager::removePrivateChatList(const std::string& username) {
    const auto found = std::ranges::find_if(pchat_list_, spokenBy(username));
    if (found != pchat_list_.end()) pchat_list_.erase(found);
}

void ChatManager::addPChatCache(const ChatMessagePtr& message) {
    if (!message->isOwn() && !holds(pchatCache_, *message))
        append(pchatCache_, message, MOST_WAITING);
}

// The guids are collected before the messages go, from the oldest to the newest, so the caller
// still knows which ones were taken out.
std::vector<int64_t> ChatManager::removePChatCacheByName(const std::string& username) {
    std::vector<int64_t> guids;
    for (const ChatMessagePtr& message : pchatCache_)
        if (message->speeker.username == username) guids.push_back(message->guid);
    std::erase_if(pchatCache_, spokenBy(username));
    return guids;
}

// ---- Sending

bool ChatManager::checkChatData() const {
    // A limit of 0 means no limit. While none is known, -1 makes the comparison fail and nothing
    // can be sent; with a limit of 5 the fifth message passes and the sixth doesn't.
    const int64_t most = perday_max_chat_times_.value_or(-1);
    return most == 0 || perday_chat_times_ < most;
}

void ChatManager::setChatData(const pb::ChatLimits& limits) {
    perday_chat_times_ = limits.perday_chat_times();
    // Forgets the former limit, so that an answer without one leaves it unknown instead of keeping
    // an outdated number.
    perday_max_chat_times_.reset();
    if (limits.has_perday_max_chat_times()) setMaxChatTimes(limits.perday_max_chat_times());
}

// Serves whichever channel the key names. A pending link replaces its name in the text; without
// one the text goes as typed.
pb::ChatReq ChatManager::getWorldReq(int key, const std::string& text) const {
    pb::ChatReq req = spoken(key, data_ ? withLink(text, *data_) : text);
    for (const int level : ixo.user->leader.reincarnat_lev)
        req.mutable_chat()->mutable_speeker()->add_reincarnat_lev(level);
    addWhereabouts(*req.mutable_chat());
    return req;
}

// Carries neither a pending link nor the whereabouts, only the partner as the one listener.
pb::ChatReq ChatManager::getPrivateReq(const PlayerBrief& partner, const std::string& text) const {
    pb::ChatReq req = spoken(ChatKey::PRIVATE, text);
    write(*req.mutable_chat()->add_listeners(), partner);
    return req;
}

// Completes the link from the player's own data, makes it pending and opens the chat. A link
// without a kind, or for a pet that the player doesn't have, does nothing.
void ChatManager::share(ChatLink link) {
    if (link.tp < ChatLink::PET) return;
    if (link.tp == ChatLink::GUILD && link.name.empty()) link.name = ixo.user->role.group_data.name;
    if (link.tp == ChatLink::PET) {
        const CharacterRecord* pet = ixo.user->pets.getPetDataById(link.id);
        if (!pet) return;
        link.lvl = pet->level;
        link.star = pet->star;
        link.qua = pet->evolve;
        const AttrList shown = ixo.calculator->calculate(*pet).attrib_list_show;
        // The order is part of the message: the values travel without names and are told apart by
        // their place.
        link.attri = {shown[Attrib::NATURAL], shown[Attrib::MAXHP],  shown[Attrib::PHYATT],
                      shown[Attrib::MAGATT],  shown[Attrib::PHYDEF], shown[Attrib::MAGDEF]};
    }
    chat::ChatOptions options;
    options.clear = link.tp == ChatLink::WAR_CALL;
    options.index = options.clear ? ChatKey::GUILD : ChatKey::WORLD;
    // Copied here because the link is moved away in the next step.
    options.link = link;
    setData(std::move(link));
    ixo.game->openUI(chat::CHAT, options);
}

void ChatManager::openPrivateChat(const PlayerBrief& partner) {
    ixo.game->openUI(chat::CHAT, {.index = ChatKey::PRIVATE, .partner = partner});
}

// ---- Emotions and the server

const std::vector<int>& ChatManager::emotionList() {
    constexpr int LAST = 90, WITHDRAWN[] = {27, 53};
    if (emotions_) return *emotions_;
    emotions_.emplace();
    for (int number = 1; number <= LAST; ++number)
        if (!std::ranges::count(WITHDRAWN, number) &&
            engine::files::exists(EFFECT_PATH + formatText("Smiles/{1}/{1}.png", number)))
            emotions_->push_back(number);
    return *emotions_;
}

bool ChatManager::checkInEmotionList(int number) {
    return std::ranges::count(emotionList(), number) > 0;
}

// Until a server has been chosen this is the player's own, so checkIsSelfServer is true then.
ChatManager::Server ChatManager::getCurServer() const {
    return curServer_.value_or(Server{ixo.user->user.serverid, "", 0});
}

bool ChatManager::checkIsSelfServer() const {
    return getCurServer().sid == ixo.user->user.serverid;
}

const Service chatManager{&Registry::chat};

}  // namespace game
