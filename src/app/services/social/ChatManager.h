#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/events/EventManager.h"
#include "app/model/PlayerBrief.h"
#include "app/model/TimeData.h"
#include "app/services/social/ChatKey.h"
#include "app/services/social/ChatLink.h"
#include "app/utils/Cooldown.h"

namespace pb {
class Chat;
class ChatLimits;
class ChatNotify;
class ChatRecordReq;
class ChatReq;
}  // namespace pb

namespace game {

struct ChatMessage {
    PlayerBrief speeker;
    PlayerBrief listeners;  ///< of a private message
    std::string msg;
    int channel = 0;
    int64_t guid = 0;
    ServerTime time;

    std::optional<ChatText> f_msg;   ///< see `ChatManager::textOf`
    std::optional<double> f_height;  ///< of the text, once a screen has measured it

    int key() const { return channel + 1; }
    /// The player has said it.
    bool isOwn() const;
    const PlayerBrief& otherParty() const { return isOwn() ? listeners : speeker; }
};
/// Lists, caches and cells share a message, so it is parsed and measured once.
using ChatMessagePtr = std::shared_ptr<ChatMessage>;
using ChatList = std::deque<ChatMessagePtr>;

/// The player's chats (`ixo.chat`): what was said, who waits for an answer, and the link for the
/// next message. However much others send, it keeps a bounded amount.
class ChatManager {
public:
    static constexpr size_t MAX = 50;  ///< messages of one list or conversation
    static constexpr size_t MAX_CONTACTS = 100;

    ChatManager();
    /// Forgets all that was said. Counts, cool-down, emotions, link and server stay.
    void resetAll();

    // ---- Messages

    /// Null for a message on no channel.
    static ChatMessagePtr parserChat(const pb::Chat& chat);
    /// Its markup and link, worked out at the first call.
    const ChatText& textOf(ChatMessage& message);
    /// The push "chat.notify": fills the caches, then lights the dot, and posts CHAT_NOTIFY below a
    /// screen.
    void receive(const pb::ChatNotify& notify);

    enum Place { NEWEST, OLDEST, BY_TIME };
    /// Files it in its channel's list or its conversation, unless that has it already. In a full
    /// list the newest pushes the oldest out, and an older one finds no room.
    void addChat(const ChatMessagePtr& message, Place place);
    /// The newest first, like the next.
    const ChatList& getChat(int key) { return channels_[key].list; }
    const ChatList& getPrivateChat(const std::string& username) const;
    void clearChat(int key);
    void clearAllChat();  ///< unused

    // ---- Pushed, and not yet shown

    void addCache(const ChatMessagePtr& message);
    /// In the order of arrival.
    const ChatList& getCache(int key) { return channels_[key].cache; }
    bool hasCache(int key) { return !getCache(key).empty(); }
    void clearCache(int key) { channels_[key].cache.clear(); }
    /// Files all that the cache holds, and empties it.
    void foldCache(int key);

    // ---- History

    /// Call before showing a channel. What was said in another guild, team, influence world,
    /// church or `territory` than the present one is forgotten, and its history loaded anew.
    void enterChannel(int key, int64_t territory = 0);
    bool checkInitChatHistory(int key) { return channels_[key].loaded; }
    void setInitChatHistory(int key) { channels_[key].loaded = true; }
    void clearInitChatHistory(int key) { channels_[key].loaded = false; }
    void setChatHistoryFlag(int key, int64_t guid) { channels_[key].oldest = guid; }
    /// From which message the next older page is asked; 0 when there is none, or no room for one.
    int64_t getChatHistoryFlag(int key);
    /// For "get.chat.history": the newest messages, or those before a guid.
    pb::ChatRecordReq getHistoryReq(int key, int num, int64_t before = 0) const;

    // ---- Private conversations

    std::vector<PlayerBrief> pList;  ///< the contacts, in the order added
    PlayerBrief ptarget;             ///< the present partner
    void addPList(const ChatMessage& message) { addPList(message.otherParty()); }
    void addPList(const PlayerBrief& person);
    /// The place that the contact had, from 1; 0 when there was none.
    int removePList(const std::string& username);
    void setPTarget(const PlayerBrief& person) { ptarget = person; }
    /// Opens the chat on the talk with somebody, or brings it to the front.
    static void openPrivateChat(const PlayerBrief& partner);

    /// Unread messages, as the login has counted them.
    int getPrivateChatNum() const { return pchat_num_; }
    void setPrivateChatNum(int num) { pchat_num_ = num; }
    /// The unread conversations, each by its first message.
    const ChatList& getPrivateChatList() const { return pchat_list_; }
    void addPrivateChatList(const ChatMessagePtr& message);
    void removePrivateChatList(const std::string& username);
    bool hasUnread() const { return pchat_num_ > 0 || !pchat_list_.empty(); }

    /// Keeps another player's message until it is confirmed as read.
    void addPChatCache(const ChatMessagePtr& message);
    /// The guids for "chat.single.read".
    std::vector<int64_t> removePChatCacheByName(const std::string& username);

    // ---- Sending

    Cooldown sendTimeLimit{5};  ///< between two messages to the world
    /// One more message to the world is allowed today.
    bool checkChatData() const;
    void setChatData(const pb::ChatLimits& limits);
    void setChatTimes(int64_t times) { perday_chat_times_ = times; }
    /// 0: no limit; -1: none at all.
    void setMaxChatTimes(int64_t times) { perday_max_chat_times_ = times; }
    void addChatTimes(int more = 1) { perday_chat_times_ += more; }

    /// For "send.chat" on any channel but the private one, with the pending link in the text.
    pb::ChatReq getWorldReq(int key, const std::string& text) const;
    pb::ChatReq getPrivateReq(const PlayerBrief& partner, const std::string& text) const;

    /// Makes it the pending link and opens the chat. A pet needs only its id, the own guild only
    /// its guid: `ixo.chat->share({.tp = ChatLink::PET, .id = cat})`.
    void share(ChatLink link);
    bool hasData() const { return data_.has_value(); }
    const std::optional<ChatLink>& getData() const { return data_; }
    void setData(ChatLink link) { data_ = std::move(link); }
    void clearData() { data_.reset(); }

    // ---- Emotions and the server

    /// Ascending. Unless they were set, all that have a picture.
    const std::vector<int>& emotionList();
    void setEmotionList(std::vector<int> emotions) { emotions_ = std::move(emotions); }  ///< unused
    bool checkInEmotionList(int number);                                                 ///< unused

    struct Server {
        int64_t sid = 0;
        std::string name;
        int status = 0;  ///< unused
    };
    /// The player's own, without a name, unless another was set.
    Server getCurServer() const;
    void setCurServer(Server server) { curServer_ = std::move(server); }  ///< unused
    bool checkIsSelfServer() const;                                       ///< unused

private:
    struct Channel {
        ChatList list;
        ChatList cache;
        bool loaded = false;
        int64_t oldest = 0;
        std::string scope;  ///< the guild, team or place that all this was said in
    };
    ChatList& conversationWith(const std::string& username);

    std::map<int, Channel> channels_;
    std::map<std::string, ChatList> conversations_;
    ChatList pchat_list_;
    ChatList pchatCache_;
    int pchat_num_ = 0;
    int64_t perday_chat_times_ = 0;
    std::optional<int64_t> perday_max_chat_times_;
    std::optional<ChatLink> data_;
    std::optional<std::vector<int>> emotions_;
    std::optional<Server> curServer_;
    ListenerSet listeners_;
};

}  // namespace game
