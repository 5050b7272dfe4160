/*
 * Keeps one chat list on screen as a column of rows with reused cells. A change of list, pushed
 * messages or a page of history all end in layOut, which rebuilds the rows from the chat manager's
 * lists, and showRows then gives cells to the rows in view. Pushed messages wait in the manager's
 * cache until they are folded in, so the list does not jump while the player reads further up. The
 * manager also keeps the mark from which the next older page is asked, and zero there ends the
 * paging.
 */
#include "app/module/social/chat/ChatLines.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/services/login/CenterServer.h"
#include "net/Nets.h"
#include "proto/social.pb.h"

namespace game::chat {

using namespace engine;

namespace {

constexpr int PAGE = 10;
constexpr std::string_view HISTORY = "get.chat.history";

// The player's own whispers come back with the history too, and must not count as unread.
void notePrivate(const ChatMessagePtr& message) {
    ixo.chat->addPList(*message);
    if (!message->isOwn()) ixo.chat->addPrivateChatList(message);
    ixo.chat->addPChatCache(message);
}

void fileHistory(int key, int64_t before, const pb::ChatRecordResp& page) {
    // What was pushed meanwhile may reach further back than the page.
    ixo.chat->foldCache(key);
    ChatMessagePtr oldest;
    // Walked from the back, since each message goes in at the old end of the list and the last one
    // handled must be the oldest.
    for (auto chat = page.chats().rbegin(); chat != page.chats().rend(); ++chat) {
        const ChatMessagePtr message = ChatManager::parserChat(*chat);
        if (!message || message->key() != key) continue;
        // Whispers from while the line was down come after what was said before.
        ixo.chat->addChat(oldest = message,
                          key == ChatKey::PRIVATE ? ChatManager::BY_TIME : ChatManager::OLDEST);
        if (key == ChatKey::PRIVATE) notePrivate(message);
    }
    if (key == ChatKey::PRIVATE) {
        // Cleared so that the next show does not ask for the same unread messages again.
        ixo.chat->setPrivateChatNum(0);
        if (oldest && ixo.chat->ptarget.username.empty())
            ixo.chat->setPTarget(oldest->otherParty());
    }
    // A short page means the history is used up. Ten messages down to guid 51 leave 51 as the next
    // mark, seven leave 0. Whispers are not paged, so theirs is 0 as well.
    const bool full = key != ChatKey::PRIVATE && oldest && page.chats_size() == PAGE;
    const int64_t next = full ? ixo.chat->getChat(key).back()->guid : 0;
    // A page that brought nothing older would be asked for again and again.
    ixo.chat->setChatHistoryFlag(key, next != before ? next : 0);
    ixo.chat->setInitChatHistory(key);
}

}  // namespace

void tellRefusal(int key, const std::string& result) {
    // The team and faction lists are refused for a known reason and get their own tip. A wedding
    // refusal is passed over in silence, and the rest goes out as an event with the server's
    // result.
    if (key == ChatKey::TEAM) return ixo.game->showTip(ixo.text("chat.not_in_team"));
    if (key == ChatKey::INFLUENCE) return ixo.game->showTip(ixo.text("chat.not_in_faction"));
    if (key != ChatKey::WEDDING) ixo.evt->post(REQUEST_REFUSED, {result});
}

void showServerName(const Node& view) {
    constexpr double ROOM = 172, GAP = 8;
    Node &label = view.get("server"), &plate = *label.parent(), &say = view.get("say");
    const ChatManager::Server server = ixo.chat->getCurServer();
    const ServerEntry* listed = ixo.centerServer->getServer(server.sid);
    const std::string name = server.name.empty() && listed ? listed->name : server.name;
    ex::set(label, op().str(name));
    common::shrinkTo(label, ROOM);
    plate.setVisible(!name.empty());

    const Rect room = plate.boundingBox();
    // The field starts where the plate ends, or at the plate's own left edge without a name, and
    // gains in width what it moves left. With a plate from 20 to 120 it starts at 128; without a
    // name it starts at 20 and is 108 wider. A second call with the same name changes nothing, as
    // the distance is then 0.
    const double from = name.empty() ? room.x : room.right() + GAP, grown = say.position().x - from;
    say.setX(from);
    for (Node* field : {&say, &view.get("input")})
        field->forceSize({field->width() + grown, field->height()});
}

ChatLines::ChatLines(Size size) : ScrollView(Direction::Vertical, size) {}

void ChatLines::start() {
    onScroll([this] { showRows(); });
    perFrame([this] {
        // Picks up what was pushed, and also what waited while the player was reading above, once
        // he has scrolled back down.
        if (!locked() && ixo.chat->hasCache(key_)) enter();
    });
}

void ChatLines::show(int key, int64_t territory) {
    key_ = key;
    territory_ = territory;
    ixo.chat->enterChannel(key, territory);
    // What is already known shows at once; the history follows when it arrives.
    enter();
    // A reconnection may count unread messages again after the history was loaded.
    if (key == ChatKey::PRIVATE && ixo.chat->getPrivateChatNum() > 0)
        return askHistory(ixo.chat->getPrivateChatNum());
    if (!ixo.chat->checkInitChatHistory(key) && (key != ChatKey::PRIVATE || ixo.chat->hasUnread()))
        askHistory(PAGE);
}

void ChatLines::enter() {
    ixo.chat->foldCache(key_);
    layOut(0);
}

bool ChatLines::locked() const {
    // The offset is 0 at the newest message and falls below 0 towards older ones. Less than one
    // base cell of scrolling still counts as being at the bottom.
    return inner().height() > height() && offset().y <= -ChatCell::BASE_HEIGHT;
}

void ChatLines::askHistory(int num, int64_t before) {
    pb::ChatRecordReq req = ixo.chat->getHistoryReq(key_, num, before);
    if (territory_) req.set_groupid(territory_);
    nets.ask(
        HISTORY, req,
        [self = shared(this), key = key_, before](const pb::ChatRecordResp& page) {
            // Remembered before the page is filed, because filing also folds in pushed messages,
            // which land in front of this one.
            const ChatMessagePtr newest = self->rows_.empty() ? nullptr : self->rows_[0].message;
            fileHistory(key, before, page);
            // The page is filed under the key it was asked for even if the player has changed
            // lists, but then the rows on screen are left alone.
            if (key != self->key_) return;
            if (!before) {
                self->layOut(0);
                if (self->loaded && self->parent()) self->loaded();
                return;
            }
            // The rows in view stay, though there may be new ones below them now.
            double below = 0;
            for (const ChatMessagePtr& message : ixo.chat->getChat(key)) {
                if (message == newest) break;
                below += ChatCell::heightOf(*message, self->width());
            }
            // Two new messages of 60 each turn an offset of -500 into -620, so the same rows stay
            // in view.
            self->layOut(self->offset().y - below);
        },
        [key = key_, before](const pb::ChatRecordResp& resp) {
            // Going as the world's key, a refused older page posts the event instead of a team or
            // faction tip.
            tellRefusal(before ? ChatKey::WORLD : key, resp.result());
        });
}

void ChatLines::layOut(double offset) {
    const ChatList& list = key_ == ChatKey::PRIVATE
                               ? ixo.chat->getPrivateChat(ixo.chat->ptarget.username)
                               : ixo.chat->getChat(key_);
    double total = 0;
    for (const ChatMessagePtr& message : list) total += ChatCell::heightOf(*message, width());
    rows_.clear();
    // A short list hangs from the top of the view: 150 of rows in a height of 400 puts the newest
    // at 250 and the top of the oldest at 400. Rows run upwards from the newest, and showRows
    // needs that order for its binary searches.
    double y = std::max(height() - total, 0.0);
    for (const ChatMessagePtr& message : list) {
        rows_.push_back({message, y, y + ChatCell::heightOf(*message, width())});
        y = rows_.back().top;
    }
    const bool known = key_ == ChatKey::PRIVATE ? !ixo.chat->ptarget.username.empty()
                                                : ixo.chat->checkInitChatHistory(key_);
    common::showEmptyNotice(*this, known && list.empty(), ixo.text("chat.silence"));
    // Resizing and scrolling can call showRows with half the layout done, so it is held off until
    // both are finished. Clearing oldestShows_ lets a list too short to fill the view ask for its
    // next page.
    arranging_ = true;
    setInnerSize({width(), std::max(total, height())});
    scrollTo({0, offset});
    arranging_ = oldestShows_ = false;
    showRows();
}

void ChatLines::showRows() {
    if (arranging_) return;
    // With a height of 300 and an offset of -100, these are the rows that reach above 100 and
    // begin below 400.
    const auto first = std::ranges::upper_bound(rows_, -offset().y, {}, &Row::top);
    const auto end = std::ranges::lower_bound(rows_, height() - offset().y, {}, &Row::bottom);
    // Rows that left the view give up their cells first, so that the loop below can reuse them
    // before it makes new ones.
    for (const auto& cell : cells_)
        cell->setVisible(std::ranges::find(first, end, cell->message(), &Row::message) != end);

    for (auto row = first; row != end; ++row) {
        auto cell = std::ranges::find(cells_, row->message, &ChatCell::message);
        if (cell == cells_.end()) {
            cell = std::ranges::find_if(cells_, [](const auto& each) { return !each->visible(); });
            if (cell == cells_.end()) add(*(cell = cells_.insert(cell, make<ChatCell>())));
            (*cell)->setData(row->message, width());
            (*cell)->setVisible(true);
        }
        (*cell)->setPosition(0, row->bottom);
    }

    const bool atOldest = first != end && end == rows_.end();
    // Asks only at the moment the oldest row comes into view, not at every scroll step while it
    // stays there, and not while an earlier request is waiting.
    if (std::exchange(oldestShows_, atOldest) || !atOldest || nets.socket.waits(HISTORY)) return;
    if (const int64_t before = ixo.chat->getChatHistoryFlag(key_)) askHistory(PAGE, before);
}

}  // namespace game::chat
