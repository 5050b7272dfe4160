// Chat between real and made-up players, and the developers' commands.
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/social/ChatRules.h"
#include "engine/base/Utf8.h"
#include "proto/login.pb.h"
#include "proto/server_social.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/developer/Commands.h"
#include "server/game/guild/GuildWarriors.h"
#include "server/game/influence/InfluenceWar.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Churches.h"

namespace server {

namespace {

// Sends a chat message to the roles entitled to hear it and keeps it for those who ask later.
// Outside private talk, a message belongs to a room, named by channel number, colon and place.
// takeSeat finds the room and remembers it for the role, then say logs the message there and
// pushes it to the online roles that pass hears. Private messages skip the rooms: whisper puts
// them in the listener's unread log, where they stay until markRead gets their guids or newer ones
// push them out. Made-up players speak through the same functions, from a timer or some seconds
// after being addressed.
enum Channel { WORLD, PRIVATE, GUILD, WAR = 4, WAR_SIDE, TEAM, INFLUENCE, WEDDING };

constexpr int KEPT = 100;  ///< messages of a room, and unread ones of a role
// Has to begin with the number of WORLD, because room names are read back by that number. The
// place after the colon stays empty.
constexpr std::string_view WORLD_ROOM = "0:";

// ---- Rooms

/// Where a role belongs by itself. Empty on the channels whose place the client names.
std::string homeRoom(const Role& role, int64_t channel) {
    if (channel == WORLD) return std::string(WORLD_ROOM);
    // An id of 0 means no guild or team, so such a role gets no room. A role in guild 7 gets
    // "2:7".
    const int64_t place = channel == GUILD  ? role.data().group_data().groupid()
                          : channel == TEAM ? role.data().teamfight_data().teamfight_id()
                                            : 0;
    return place ? std::to_string(channel) + ":" + std::to_string(place) : "";
}

bool isOfWar(int64_t channel) { return channel == WAR || channel == WAR_SIDE; }

/// Attackers and defenders of a territory meet in one room, and plan in one of their own.
std::string warRoom(const Role& role, int64_t channel, int64_t territory) {
    // Also answers for roles that have left the war: hears compares the empty name with a real
    // room and finds them different.
    if (!partOf(role, territory)) return "";
    // A territory goes by the id of the guild that defends it. For territory 12, WAR gives "4:12"
    // to both sides, while WAR_SIDE gives "5:12/defenders" to members of guild 12 and
    // "5:12/attackers" to the others.
    const char* side = channel == WAR                 ? ""
                       : guildIdOf(role) == territory ? "/defenders"
                                                      : "/attackers";
    return std::to_string(channel) + ":" + std::to_string(territory) + side;
}

/// The room that a message or a question for the history means; the role hears it from now on.
template <class Request>
std::string takeSeat(Role& role, const Request& req) {
    const int64_t channel = req.channel();
    const auto at = [&](const std::string& place) { return std::to_string(channel) + ":" + place; };
    std::string room = homeRoom(role, channel);
    if (isOfWar(channel)) room = warRoom(role, channel, req.groupid());
    // The client names the place here, so it counts only if it is the role's own influence room.
    // Otherwise the room stays empty and is refused below.
    if (channel == INFLUENCE && !req.influenceworldid().empty() &&
        req.influenceworldid() == influenceRoomOf(role))
        room = at(req.influenceworldid());
    if (channel == WEDDING && belongsInChurch(role, req.weddingroomid()))
        room = at(std::to_string(req.weddingroomid()));
    // Channels without a room, such as PRIVATE or an unknown number, end here too, before a seat
    // is stored.
    require(!room.empty(), "You have no place in this conversation.");
    (*role.state<saved::Chatter>().mutable_seats())[channel] = room;
    return room;
}

// A role has one seat per channel, and the newest replaces the one before. count comes first
// because at() on a protobuf map must not be asked for a missing key.
bool sitsIn(const Role& role, int64_t channel, std::string_view room) {
    const auto& seats = role.state<saved::Chatter>().seats();
    return seats.count(channel) && seats.at(channel) == room;
}

// Judged anew for each message, since a seat can outlast the right to it: a guest leaves the
// church, or a guild's part in a war changes.
bool hears(const Role& role, int64_t channel, std::string_view room) {
    // For "5:12/attackers" this is "12/attackers", from which stoll reads 12 and ignores the rest.
    // The world's empty place never reaches stoll, which would throw on it.
    const std::string place(room.substr(room.find(':') + 1));
    if (channel == WEDDING && !belongsInChurch(role, std::stoll(place))) return false;
    if (isOfWar(channel) && warRoom(role, channel, std::stoll(place)) != room) return false;
    // These three are heard without ever having taken a seat, so guild members get messages before
    // they first open the chat. The other channels need the seat.
    const bool byMembership = channel == WORLD || channel == GUILD || channel == TEAM;
    return byMembership ? homeRoom(role, channel) == room : sitsIn(role, channel, room);
}

// ---- Messages

pb::ChatRole speakerOf(const Role& role, int64_t server) {
    const pb::Leader& leader = role.data().leader();
    pb::ChatRole speaker;
    speaker.set_username(role.username());
    speaker.set_nickname(role.nickname());
    speaker.set_sid(server);
    speaker.set_image(leader.id());
    speaker.set_vip_lv(snapshotOf(role).vip_level());
    speaker.set_evolve(leader.evolve());
    speaker.set_level(leader.level());
    *speaker.mutable_reincarnat_lev() = leader.reincarnat_lev();
    return speaker;
}

/// Who speaks is for the server to say, whatever a client claims.
pb::Chat message(const Role& speaker, int64_t server, int64_t channel, const std::string& words) {
    pb::Chat chat;
    *chat.mutable_speeker() = speakerOf(speaker, server);
    chat.set_msg(words);
    chat.set_channel(channel);
    // pageOf does a binary search by guid, so messages have to enter a log in rising order of
    // guid.
    chat.set_guid(speaker.world.nextGuid());
    chat.set_time(speaker.now());
    return chat;
}

// Serves the room logs and the unread ones alike. Each call adds one message, so dropping the
// oldest one is enough: the 101st pushes out the first.
void keep(saved::ChatLog& log, const pb::Chat& chat) {
    *log.add_chats() = chat;
    if (log.chats_size() > KEPT) log.mutable_chats()->DeleteSubrange(0, 1);
}

// The map's operator[] makes the log when a room is first mentioned, even if only its history is
// asked for.
saved::ChatLog& logOf(World& world, std::string_view room) {
    return (*world.state<saved::ChatRooms>().mutable_rooms())[std::string(room)];
}

void tell(const Role& listener, const pb::Chat& chat) {
    pb::ChatNotify notify;
    *notify.add_chats() = chat;
    listener.tell("chat.notify", notify);
}

// The message is logged even if nobody is there to hear it. Speakers are among the listeners, and
// get their own message back this way.
void say(World& world, std::string_view room, const pb::Chat& chat) {
    keep(logOf(world, room), chat);
    for (const Role* role : world.roles())
        if (role->online() && hears(*role, chat.channel(), room)) tell(*role, chat);
}

// A real listener's copy is kept even while online, and leaves when the client reports it read.
// Made-up players never report that, so nothing is kept for them.
void whisper(const Role& speaker, Role& listener, int64_t server, const std::string& words) {
    pb::Chat chat = message(speaker, server, PRIVATE, words);
    *chat.add_listeners() = speakerOf(listener, server);
    if (!listener.madeUp()) keep(*listener.state<saved::Chatter>().mutable_unread(), chat);
    tell(speaker, chat);
    tell(listener, chat);
}

// ---- Made-up players

/// Which server this is, only the clients know: the last one to read the world's chat has said.
struct OwnServer {
    int64_t sid = 0;
};

/// What the made-up players haven't said yet.
struct LinesLeft {
    std::vector<std::string> lines;
};

// N comes from the array itself, so lines can be added without touching a count. rollDice(N) has
// to stay below N, as it is used as an index.
template <size_t N>
const char* anyOf(const char* const (&lines)[N]) {
    return lines[rollDice(N)];
}

pb::Chat smallTalk(World& world) {
    static constexpr const char* LINES[] = {
        "Good evening, isles! Or morning. I have been in the tower too long. #1",
        "Looking for friends to trade stamina with, every day.",
        "Ten draws and the same cat three times #5",
        "Does anybody know what to feed a companion that already ate the sofa?",
        "Tip: the healer goes in the BACK row. Ask me how I know.",
        "Finally three stars on that stage! #2",
        "Who keeps beating me in the arena while I sleep?",
        "Our guild has a kitchen. That is the whole advertisement.",
        "The lanterns look lovely tonight #3",
        "Sold my best sword by mistake. Nobody talk to me.",
        "Anyone up for the boss later?",
        "Do your daily tasks, people. Free things are free.",
    };
    const std::vector<Role*> players = world.population();
    const Role& speaker = *players[size_t(rollDice(int(players.size())))];
    // Each line has its turn before any comes again.
    auto& left = world.live<LinesLeft>().lines;
    // Twelve calls use up the twelve lines, and the next call refills the list. The last line of
    // one round can still be the first of the next.
    if (left.empty()) left.assign(std::begin(LINES), std::end(LINES));
    const auto line = left.begin() + rollDice(int(left.size()));
    // Copied before the erase, which invalidates the iterator.
    const std::string words = *line;
    left.erase(line);
    return message(speaker, world.live<OwnServer>().sid, WORLD, words);
}

/// They talk only while somebody follows the world's chat.
void chatNowAndThen(World& world) {
    // Being online isn't enough: the seat shows that the role has asked for the world's history or
    // spoken there.
    const auto follows = [](const Role* role) {
        return role->online() && sitsIn(*role, WORLD, WORLD_ROOM);
    };
    if (std::ranges::any_of(world.roles(), follows)) say(world, WORLD_ROOM, smallTalk(world));
}

void answerSoon(const Role& partner, const Role& asker, int64_t server) {
    static constexpr const char* LINES[] = {
        "Hello there! #1", "Ha, just what I was thinking.", "One moment, my companion is on fire.",
        "Tell me more!",   "See you in the arena #2",
    };
    // The callback carries usernames and looks the roles up again when it runs, so it holds no
    // references across the delay. Only sendChat calls answerSoon, so an answer never sets off
    // another.
    partner.world.after(3,
                        [from = partner.username(), to = asker.username(), server](World& world) {
                            whisper(world.role(from), world.role(to), server, anyOf(LINES));
                        });
}

// ---- The daily count of messages to the world

/// 0: as many as one likes.
int64_t chatsPerDay(int level) {
    // Levels 30 to 34 get 7, for example, and from 45 on there is no limit.
    return level < 30 ? 5 : level < 35 ? 7 : level < 40 ? 10 : level < 45 ? 15 : 0;
}

// Only puts the number where the client's data shows it. countWorldMessage works the limit out
// again from the level and doesn't read this field.
void updateLimit(Role& role) {
    role.data().mutable_chat_data()->set_perday_max_chat_times(chatsPerDay(role.level()));
}

// At level 29 the sixth message is refused. Reaching level 30 after five allows two more that day,
// as the count goes on and only the limit moves.
void countWorldMessage(Role& role) {
    const int64_t said = role.data().chat_data().perday_chat_times();
    const int64_t most = chatsPerDay(role.level());
    require(most == 0 || said < most, "You have said a lot today.");
    role.data().mutable_chat_data()->set_perday_chat_times(said + 1);
}

// ---- Answers

pb::ChatResp sendChat(Role& role, const pb::ChatReq& req) {
    const pb::Chat& sent = req.chat();
    pb::ChatResp resp;
    // Without a speaker the text is a command: its results go into rsync, and no room, log or deed
    // is involved.
    if (!sent.has_speeker()) {
        runCommand(role, sent.msg(), *resp.mutable_rsync());
        return resp;
    }
    require(!sent.msg().empty() && engine::utf8Length(sent.msg()) <= game::LONGEST_MESSAGE,
            "That is too little or too much to say.");
    // Relies on the order of Channel: WORLD and PRIVATE need the level, while guild, war, team and
    // the later ones don't.
    require(sent.channel() > PRIVATE || role.level() >= role.tables().constants().Speak_lv,
            "Your level is too low to chat.");
    const int64_t server = sent.speeker().sid();
    if (sent.channel() == PRIVATE) {
        require(sent.listeners_size() == 1, "Nobody is listening.");
        Role& partner = role.world.role(sent.listeners(0).username());
        require(&partner != &role, "You can tell yourself that in silence.");
        whisper(role, partner, server, sent.msg());
        if (partner.madeUp()) answerSoon(partner, role, server);
        // Made-up partners count as present, since they will answer.
        resp.set_is_offline(!partner.online() && !partner.madeUp());
    } else {
        // Counted before say, so a message over the limit is refused before it is logged or heard.
        if (sent.channel() == WORLD) countWorldMessage(role);
        // takeSeat finishes before say begins, so speakers already have their seat and hear their
        // own first message.
        say(role.world, takeSeat(role, sent), message(role, server, sent.channel(), sent.msg()));
    }
    report(role, {Deed::CHAT});
    return resp;
}

pb::ChatRecordResp pageOf(const saved::ChatLog& log, const pb::ChatRecordReq& req) {
    // The page is the last `num` messages before min_guid, oldest first, without min_guid itself.
    // With guids 10, 20, 30 and 40, min_guid 30 and num 1, it holds just 20.
    const auto& chats = log.chats();
    const auto end = req.has_min_guid()
                         ? std::ranges::lower_bound(chats, req.min_guid(), {}, &pb::Chat::guid)
                         : chats.end();
    pb::ChatRecordResp resp;
    // The clamp keeps the start inside the log: a negative num gives an empty page, and one that
    // is too large gives what there is.
    resp.mutable_chats()->Add(end - std::clamp<int64_t>(req.num(), 0, end - chats.begin()), end);
    return resp;
}

pb::ChatRecordResp history(Role& role, const pb::ChatRecordReq& req) {
    constexpr int ALREADY_SAID = 4;
    if (req.channel() == PRIVATE) return pageOf(role.state<saved::Chatter>().unread(), req);
    saved::ChatLog& log = logOf(role.world, takeSeat(role, req));
    if (req.channel() == WORLD) {
        // Set before the small talk below, whose speakers carry this server id.
        if (req.has_sid()) role.world.live<OwnServer>().sid = req.sid();
        // An empty world room gets a few lines at once. They go through keep and not say, so
        // nobody is notified, and the asker finds them in the page.
        if (log.chats().empty())
            for (int i = 0; i < ALREADY_SAID; ++i) keep(log, smallTalk(role.world));
    }
    return pageOf(log, req);
}

pb::ChatSingleReadResp markRead(Role& role, const pb::ChatSingleReadReq& req) {
    auto& unread = *role.state<saved::Chatter>().mutable_unread()->mutable_chats();
    const auto isRead = [&](const pb::Chat& chat) {
        return std::ranges::count(req.guids(), chat.guid()) > 0;
    };
    // Keeps the order of what remains, which the search in pageOf needs. Guids that aren't in the
    // log are ignored.
    unread.erase(std::remove_if(unread.begin(), unread.end(), isRead), unread.end());
    return {};
}

/// The wars end with the day, and so does their talk.
void forgetWarTalk(World& world) {
    auto& rooms = *world.state<saved::ChatRooms>().mutable_rooms();
    // stoll stops at the colon, so "5:12/attackers" gives channel 5. erase returns the next room,
    // hence no increment in the loop head.
    for (auto room = rooms.begin(); room != rooms.end();)
        room = isOfWar(std::stoll(room->first)) ? rooms.erase(room) : std::next(room);
}

/// There is no other server to listen to.
pb::ServerChannelResp chatServers(const Role&, const pb::ServerChannelReq& req) {
    constexpr int64_t CHANGE = 1;
    require(req.type() != CHANGE, "That server can't be heard from here.");
    pb::ServerChannelResp resp;
    resp.set_type(req.type());
    return resp;
}

void tellUnread(Role& role, pb::LoginResp& resp) {
    updateLimit(role);
    saved::Chatter& chatter = role.state<saved::Chatter>();
    resp.mutable_role_data()->mutable_other_data()->set_unread_chat_num(
        chatter.unread().chats_size());
}

const Answers chatAnswers{
    {"send.chat", sendChat},
    {"get.chat.history", history},
    {"chat.single.read", markRead},
    {"get.serverlist.chat", chatServers},
};

const Hooks chatHooks{
    OnLogin{tellUnread},
    OnDeed{[](Role& role, const Deed& deed) {
        // The limit steps up at levels 30, 35, 40 and 45. Without this the client would show the
        // old one until the next login.
        if (deed.kind == Deed::LEADER_LEVEL) updateLimit(role);
    }},
    OnNewDay{[](Role& role) { role.data().mutable_chat_data()->clear_perday_chat_times(); }},
    Every{40, chatNowAndThen},
    Daily{DAY - 1, forgetWarTalk},
};

}  // namespace

}  // namespace server
