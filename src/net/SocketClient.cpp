/*
 * Queues requests and sends them one after another: send packs a request and queues it, checkQueue
 * hands the head to the line, and release takes a request out again when a packet bears its
 * number. The value of waiting_ ties these steps together: YES keeps checkQueue from sending more,
 * while TOO_LONG lets the head be sent again or skipped. The line is polled by frame, for
 * receiving once it is connected and for sending while bytes are left. The queue is kept when the
 * line is replaced, so a new connection can take it up.
 */
#include "net/SocketClient.h"

#include <algorithm>
#include <cstdio>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "engine/base/Log.h"
#include "net/Timeouts.h"

namespace game {

namespace {

constexpr uint32_t LOGIN = 4097, HEARTBEAT = 4101, CLIENT_REPORT = 4123;

void report(const Protocol& sent, size_t bytes) {
    char id[16];
    std::snprintf(id, sizeof id, "0x%x", sent.request);
    engine::logInfo("socket", std::to_string(bytes) + " bytes: " + sent.keyword + ", " + id);
}

}  // namespace

bool SocketClient::Command::counts() const {
    return protocol->request != HEARTBEAT && protocol->request != CLIENT_REPORT;
}

// ---- the connection ----------------------------------------------------------------------------

void SocketClient::connect(const std::string& host, int port) {
    prepareLine();
    line_->connect(host, port);
}

// Puts a fresh line in the place of the old one and leaves the queue alone. With waiting_ back at
// NO, the head goes out again at the next checkQueue, under its old number.
void SocketClient::prepareLine() {
    timers_.stopAll();
    waiting_ = Waiting::NO;
    locked_ = false;
    // Half a packet from the old line would otherwise run into the first one of the new.
    parser_.reset();
    if (line_) line_->close();
    // A listener to SOCKET_CLOSED or SOCKET_FAILED may connect again while the old line's callback
    // is still running, so that object has to outlive this call.
    former_ = std::move(line_);
    line_ = std::make_unique<SocketTCP>();
    line_->onConnected = [this] {
        receivePoll_ = timers_.perFrame([this] { receive(); });
        ixo.evt->post(SOCKET_CONNECTED);
    };
    line_->onClosed = [this] {
        timers_.stopAll();
        ixo.evt->post(SOCKET_CLOSED);
    };
    line_->onFailed = [this](LinkError error) {
        timers_.stopAll();
        // None comes when the attempts to connect ran out. An earlier reason then stays for
        // takeError.
        if (error != LinkError::None) error_ = error;
        ixo.evt->post(SOCKET_FAILED);
    };
}

// SocketTCP::close calls nobody back, so no SOCKET_CLOSED is posted. The reply timer runs on, and
// a request under way can still be reported as late.
void SocketClient::close() {
    if (!isConnected()) return;
    timers_.stop(receivePoll_);
    timers_.stop(sendPoll_);
    line_->close();
}

void SocketClient::end() {
    timers_.stopAll();
    parser_.reset();
    line_.reset();
    former_.reset();
    clearQueue();
}

// ---- the queue ---------------------------------------------------------------------------------

void SocketClient::send(const Protocol& protocol, std::string_view payload, Reply reply) {
    const auto same = [&](const Command& c) { return c.protocol->request == protocol.request; };
    // The heartbeat in the queue may not have been sent yet, so the new one only sets the queue
    // going.
    if (protocol.request == HEARTBEAT && std::any_of(queue_.begin(), queue_.end(), same))
        return checkQueue();
    // An earlier login that a lost line has kept would only log in a second time.
    if (protocol.request == LOGIN && !busying()) std::erase_if(queue_, same);
    // The number goes into the packet and into the Command, which is how release finds the request
    // that a reply belongs to.
    const uint32_t number = packet::nextNumber();
    Command command{number, &protocol,
                    packet::pack(protocol.request, number, payload, userName_,
                                 build.ENCRYPT_ENABLE ? build.payloadKey : ""),
                    std::move(reply)};
    if (build.DEBUG) report(protocol, command.bytes.size());
    if (protocol.request == LOGIN)
        queue_.push_front(std::move(command));
    else
        queue_.push_back(std::move(command));
    updateLock();
    checkQueue();
}

bool SocketClient::waits(std::string_view keyword) const {
    return std::ranges::any_of(queue_,
                               [&](const Command& c) { return c.protocol->keyword == keyword; });
}

// Does nothing while a reply is awaited, but does send after TOO_LONG, which redoQueue and
// skipQueue count on. Without a connection it only reports the trouble, and the queue stays as it
// is.
void SocketClient::checkQueue() {
    if (!isConnected()) {
        error_ = LinkError::NotConnected;
        ixo.evt->post(LINK_TROUBLE, {"Send CMD not connected"});
        return;
    }
    if (busying() || queue_.empty()) return;
    waiting_ = Waiting::YES;
    // A login may be put in front of this request later, and then the head wouldn't tell lateReply
    // which one was sent.
    awaited_ = queue_.front().number;
    timers_.stop(replyTimer_);
    replyTimer_ = timers_.realEvery(
        REPLY_TIMEOUT, [this] { lateReply(); }, 1);
    // The line takes its string by value, so the queue keeps the bytes for another try.
    line_->send(queue_.front().bytes);
    timers_.stop(sendPoll_);
    sendPoll_ = timers_.perFrame([this] {
        line_->sendStep();
        if (!line_->sending()) timers_.stop(sendPoll_);
    });
    updateLock();
}

// As givenUp_ is emptied too, a reply that still comes finds no request and is treated as unasked.
void SocketClient::clearQueue() {
    queue_.clear();
    givenUp_.clear();
    timers_.stop(replyTimer_);
    waiting_ = Waiting::NO;
    updateLock();
}

void SocketClient::skipQueue(bool next) {
    if (!queue_.empty()) {
        givenUp_.push_back(std::move(queue_.front()));
        queue_.pop_front();
    }
    updateLock();
    if (next && !queue_.empty()) checkQueue();
}

void SocketClient::redoQueue() {
    if (!queue_.empty()) checkQueue();
}

void SocketClient::lateReply() {
    const auto late = std::find_if(queue_.begin(), queue_.end(),
                                   [this](const Command& c) { return c.number == awaited_; });
    if (late == queue_.end()) return;
    waiting_ = Waiting::NO;
    if (!late->counts()) {  // nobody waits for it: on with the player's requests
        queue_.erase(late);
        if (anyCounts()) checkQueue();
        return;
    }
    waiting_ = Waiting::TOO_LONG;
    updateLock();
    error_ = LinkError::NoReply;
    ixo.evt->post(LINK_TROUBLE, {"Data Time Out"});
}

bool SocketClient::anyCounts() const {
    return std::any_of(queue_.begin(), queue_.end(), [](const Command& c) { return c.counts(); });
}

/// While a late reply has an alert of its own, the screens aren't locked as well.
void SocketClient::updateLock() {
    const bool locked = anyCounts() && waiting_ != Waiting::TOO_LONG;
    // Events go out only on a change: three requests queued together post VIEW_LOCK once, and if
    // none is late, VIEW_UNLOCK follows when the last has left the queue.
    if (locked == locked_) return;
    locked_ = locked;
    ixo.evt->post(locked ? VIEW_LOCK : VIEW_UNLOCK);
}

// ---- replies -----------------------------------------------------------------------------------

void SocketClient::receive() {
    const std::string bytes = line_->receiveStep();
    if (bytes.empty()) return;
    // While a request is overdue, these bytes could be something other than its reply, so
    // LINK_ALIVE is left to release.
    if (waiting_ != Waiting::TOO_LONG) ixo.evt->post(LINK_ALIVE);
    const auto result =
        parser_.feed(bytes, [this](const packet::Header& header, std::string_view payload) {
            received(header, payload);
        });
    if (result == packet::Parser::Result::BadMagic)
        engine::logWarning("socket", "bytes that are no packet were dropped");
    if (result == packet::Parser::Result::TooLong) {
        engine::logWarning("socket", "the server announced a packet beyond all measure");
        // This close doesn't call onClosed, so the timers and the event are seen to here.
        line_->close();
        timers_.stopAll();
        ixo.evt->post(SOCKET_CLOSED);
    }
}

void SocketClient::received(const packet::Header& header, std::string_view payload) {
    // First the queue, so that the next request is on its way while this reply is worked on.
    std::optional<Command> answered = release(header.number);
    const Protocol* protocol = findProtocolByResponse(header.command);
    if (answered && answered->reply) {
        if (answered->protocol == protocol) return answered->reply(*protocol, payload);
        // A push may bear the number of the request that the server works on.
        givenUp_.push_back(std::move(*answered));
    }
    if (!protocol) {
        engine::logWarning("socket", "cmd not found=>" + std::to_string(header.command));
        return;
    }
    unasked_(*protocol, payload);
}

std::optional<SocketClient::Command> SocketClient::release(uint32_t number) {
    const auto isIt = [number](const Command& command) { return command.number == number; };
    // A request given up no longer holds up the queue, so its reply leaves waiting_ and the reply
    // timer alone.
    if (const auto late = std::find_if(givenUp_.begin(), givenUp_.end(), isIt);
        late != givenUp_.end()) {
        Command command = std::move(*late);
        givenUp_.erase(late);
        return command;
    }
    const auto found = std::find_if(queue_.begin(), queue_.end(), isIt);
    if (found == queue_.end()) return {};
    Command answered = std::move(*found);
    queue_.erase(found);
    if (number == awaited_) timers_.stop(replyTimer_);
    if (std::exchange(waiting_, Waiting::NO) == Waiting::TOO_LONG) ixo.evt->post(LINK_ALIVE);
    // Heartbeats and reports that are left by themselves stay until something else calls
    // checkQueue.
    if (anyCounts()) checkQueue();
    updateLock();
    return answered;
}

}  // namespace game
