/*
 * Serves game clients over non-blocking sockets from a single loop, `poll`. Bytes gather in a
 * connection's `incoming_`, `handle` cuts them into packets, and `answer` finds the function for
 * each and makes a reply, which `send` puts into `outgoing_` at once or after a delay. Only
 * `write`, at the end of the round and after the world is saved, passes replies to the socket. The
 * last request that changed a role is stored with its reply, so that a resent packet is
 * recognised.
 */
#include "server/game/GameServer.h"

#include <fcntl.h>

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Codecs.h"
#include "engine/base/Log.h"
#include "net/Packet.h"
#include "net/Protocols.h"
#include "proto/common.pb.h"
#include "proto/login.pb.h"
#include "proto/server_world.pb.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"

namespace server {

namespace {

using game::packet::HEADER;

constexpr uint32_t ENCRYPTED = 1'000'000;  ///< added to the command id of an encrypted request
constexpr size_t LARGEST = 1 << 20;        ///< of requests; nor do more replies wait for a client
constexpr size_t FARTHEST_BEHIND = 4 * LARGEST;  ///< a client that lets more wait is hung up on
constexpr int SHARE = 20;  ///< of requests that a client is answered at a time

/// The client writes its numbers with the lowest byte first, the server with the highest.
uint32_t readNumber(std::string_view bytes, size_t at) {
    // Goes from the last byte to the first: 01 02 00 00 gives 513. The cast keeps bytes from 0x80
    // up from being extended as negative numbers.
    uint32_t number = 0;
    for (size_t i = 4; i-- > 0;) number = number << 8 | uint8_t(bytes[at + i]);
    return number;
}

void appendNumber(std::string& bytes, uint32_t number) {
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift);
}

/// A client that starts anew may come upon the packet numbers of its last run.
const Hooks resendHooks{OnLogin{[](Role& role, pb::LoginResp& resp) {
    // Other kinds of login keep the record, so a request sent again after a reconnection is still
    // recognised.
    if (resp.req_type() == "SELECT_ROLE") role.state<saved::LastRequest>().Clear();
}}};

}  // namespace

// ---- a connection ------------------------------------------------------------------------------

void Connection::append(uint32_t command, uint32_t number, std::string_view payload) {
    if (ending_) return;
    // Places the length at byte 7, the command at 11 and the number at 15, where `handle` reads
    // them in requests. The length includes the header.
    outgoing_ += "BINPRO";
    outgoing_ += '\1';
    appendNumber(outgoing_, uint32_t(HEADER + payload.size()));
    appendNumber(outgoing_, command);
    appendNumber(outgoing_, number);
    outgoing_.append(4 + game::packet::USER_NAME, '\0');
    outgoing_ += payload;
}

void Connection::appendPushes() {
    // The list is emptied before the loop. Pushes carry the number 0, since they answer no
    // request.
    for (const Push& push : std::exchange(pushes, {}))
        append(push.protocol->response, 0, push.payload);
}

bool Connection::read() {
    char piece[1 << 16];
    // Beyond this limit the rest waits in the system's buffer. The largest packet allowed still
    // fits, so it can always be completed.
    while (incoming_.size() < LARGEST) {
        const ssize_t got = recv(socket_, piece, sizeof piece, 0);
        // 0 means that the client has closed its side; `EAGAIN` only that nothing more has arrived
        // yet.
        if (got <= 0) return got < 0 && errno == EAGAIN;
        incoming_.append(piece, got);
    }
    return true;
}

bool Connection::write() {
    appendPushes();
    if (outgoing_.empty()) return !ending_;
    const ssize_t sent = ::send(socket_, outgoing_.data(), outgoing_.size(), MSG_NOSIGNAL);
    if (sent < 0 && errno != EAGAIN) return false;
    // When the socket takes nothing, `sent` is -1 and counts as 0, so all the bytes stay for the
    // next round.
    outgoing_.erase(0, std::max<ssize_t>(sent, 0));
    if (outgoing_.size() > FARTHEST_BEHIND) return false;
    // A connection that is ending stays until its last bytes have gone out.
    return !ending_ || !outgoing_.empty();
}

// ---- the server --------------------------------------------------------------------------------

void GameServer::poll() {
    for (int socket; (socket = listener_.accept(0)) >= 0;) {
        fcntl(socket, F_SETFL, O_NONBLOCK);
        sessions.push_back(std::make_shared<Connection>(*this, socket));
    }
    tick();
    // Goes through a copy, because sessions can be erased on the way; its pointers also keep each
    // connection alive for its turn.
    for (const auto& session : std::vector(sessions)) {
        const bool open = session->read();
        const bool done = handle(session);
        // A closed connection stays while requests are left over. With 50 small ones waiting, it
        // answers 20, 20 and 10, and goes in the third round.
        if (done && !open) std::erase(sessions, session);
    }
    // Delays differ by keyword, so the queue isn't in order of time and is searched whole. After a
    // removal `i` stays, as the next entry has moved into its place.
    for (size_t i = 0; i < due_.size();) {
        if (due_[i].time > engine::realNow()) {
            ++i;
            continue;
        }
        Due due = std::move(due_[i]);
        due_.erase(due_.begin() + i);
        send(due);
    }
    save();  // before anybody hears of it
    std::erase_if(sessions, [](const auto& session) { return !session->write(); });
}

bool GameServer::handle(const std::shared_ptr<Connection>& session) {
    std::string_view bytes = session->incoming_;
    int answered = 0;
    while (bytes.size() >= HEADER && answered < SHARE && session->outgoing_.size() < LARGEST) {
        const size_t length = readNumber(bytes, 7);
        // Without a valid start and length the next packet can't be found, so the connection is
        // dropped. A length below `HEADER` would also make the payload's size wrap around.
        if (!bytes.starts_with("BINPRO") || length < HEADER || length > LARGEST) {
            std::erase(sessions, session);
            return true;
        }
        // An incomplete packet stays in `incoming_` until the rest arrives.
        if (bytes.size() < length) break;
        answer(session, readNumber(bytes, 11), readNumber(bytes, 15),
               bytes.substr(HEADER, length - HEADER));
        bytes.remove_prefix(length);
        ++answered;
    }
    // Removes the answered packets only now, because `bytes` is a view into this string throughout
    // the loop.
    session->incoming_.erase(0, session->incoming_.size() - bytes.size());
    return answered < SHARE;
}

void GameServer::answer(const std::shared_ptr<Connection>& session, uint32_t command,
                        uint32_t number, std::string_view payload) {
    std::string plain(payload);
    // Command 1000205 is thus the encrypted form of 205. A payload that can't be decrypted becomes
    // an empty one.
    if (command > ENCRYPTED) {
        command -= ENCRYPTED;
        plain = engine::decryptXxtea(payload, payloadKey_).value_or("");
    }
    const auto protocols = game::allProtocols();
    const auto protocol = std::find_if(protocols.begin(), protocols.end(), [&](const auto& p) {
        return p.request == command && command != 0;
    });
    if (protocol == protocols.end()) {
        engine::logWarning("server", "unknown request " + std::to_string(command));
        return;
    }
    if (remembers) asked.push_back({protocol->keyword, plain});
    const auto trouble = troubles_.find(protocol->keyword);
    const double delay = trouble == troubles_.end() ? 0 : trouble->second.delay;
    Due due{engine::realNow() + delay, session, &*protocol, number, {}};
    // A refusal set by a test is built here without calling the answer, so the world doesn't
    // change.
    if (trouble != troubles_.end() && !trouble->second.text.empty()) {
        pb::Result refused;
        refused.set_result(trouble->second.text);
        due.payload = refused.SerializeAsString();
    } else if (const auto* make = findAnswer(protocol->keyword)) {
        answerOnce(*session, *make, plain, due);
    } else {
        engine::logWarning("server", std::string("no answer to ") + protocol->keyword);
        return;
    }
    // The request has taken effect by now; only its reply is held back.
    if (delay > 0)
        due_.push_back(std::move(due));
    else
        send(due);
}

void GameServer::answerOnce(Connection& session, const Answer& make, const std::string& request,
                            Due& due) {
    const std::string_view keyword = make.keyword;
    const bool isLogin = keyword == "login";
    // Logins and heartbeats get no role here, so they are neither compared with the stored request
    // nor replace it. A heartbeat between a request and its repetition does no harm.
    Role* role =
        session.playing() && !isLogin && keyword != "heart.beat" ? &session.role() : nullptr;
    if (role) {
        const auto& last = std::as_const(*role).state<saved::LastRequest>();
        // All three must match: the same number and command with another payload is carried out as
        // a new request.
        due.repeated = last.number() == due.number && last.command() == due.protocol->request &&
                       last.payload() == request;
        if (due.repeated) {
            due.payload = last.reply();
            return;
        }
    }
    // The note is written within the answer's transaction, so the request's effect and the record
    // of it are kept or undone together.
    due.payload = make(session, request, [&](const std::string& reply) {
        if (!role || !role->online()) return;
        auto& last = role->state<saved::LastRequest>();
        last.set_number(due.number);
        last.set_command(due.protocol->request);
        last.set_payload(request);
        last.set_reply(reply);
    });
    // A repeated request has returned above, so the login reply is still there when `send` needs
    // it.
    session.login_ = isLogin ? due.payload : std::string();
}

void GameServer::answerWith(const std::vector<Answer>& answers) {
    for (const Answer& answer : answers) {
        if (const std::string wrong = answer.fault(); !wrong.empty()) throw std::logic_error(wrong);
        standIns_.insert_or_assign(answer.keyword, answer);
    }
}

const Answer* GameServer::findAnswer(const std::string& keyword) const {
    const auto standIn = standIns_.find(keyword);
    return standIn == standIns_.end() ? Answers::find(keyword) : &standIn->second;
}

void GameServer::send(Due& due) {
    // The connection may have gone while a delayed reply waited; the reply is then discarded.
    const auto session = due.session.lock();
    if (!session || session->ending_) return;
    // Pushes leave ahead of the reply, and leave even when a test drops the reply itself.
    session->appendPushes();
    const auto trouble = troubles_.find(due.protocol->keyword);
    const auto kind = trouble == troubles_.end() ? Trouble::None : trouble->second.kind;
    if (kind == Trouble::Drop) return;
    if (tamper) tamper(*due.protocol, due.payload);
    if (kind == Trouble::Garble) due.payload = "\xff\xff\xff garbled";
    session->append(due.protocol->response, due.number, due.payload);
    if (kind == Trouble::Cut) {
        // Takes away the payload and half the header of this reply only; whatever was queued
        // before it stays whole.
        session->outgoing_.resize(session->outgoing_.size() - HEADER / 2 - due.payload.size());
        session->ending_ = true;
    }
    // The login of a reconnection has told the client of the request's effect already, and the
    // client now adds it a second time. The same login once more sets its records right.
    if (due.repeated && !session->login_.empty())
        session->append(game::findProtocol("login")->response, 0, session->login_);
}

}  // namespace server
