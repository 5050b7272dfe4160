/*
 * Runs the function registered for a keyword as one transaction of the world, and keeps the table
 * in which those functions are found. `Answers` objects fill the table as they are constructed;
 * `find` looks a keyword up in it later.
 */
#include "server/game/Answers.h"

#include "net/Protocols.h"
#include "proto/common.pb.h"
#include "server/game/World.h"

namespace server {

std::string Answer::operator()(Session& session, std::string_view payload,
                               const std::function<void(const std::string&)>& remember) const {
    std::string reply;
    // Sets `refused` only when the transaction was refused. The second function hands on `reply`,
    // so it has to run after the first.
    const auto refused = session.world.confirm([&] { reply = run_(session, payload); },
                                               [&] {
                                                   if (remember) remember(reply);
                                               });
    if (!refused) return reply;
    // A refusal may carry a serialised reply of its own; otherwise its text goes out as the
    // `result` of a plain `pb::Result`.
    if (!refused->reply.empty()) return refused->reply;
    pb::Result result;
    result.set_result(refused->text);
    return result.SerializeAsString();
}

std::string Answer::fault() const {
    const std::string answer = std::string("the answer to ") + keyword;
    const game::Protocol* protocol = game::findProtocol(keyword);
    if (!protocol || !protocol->request) return answer + " belongs to no request";
    const auto differs = [](const Message& (*type)(), const char* name) {
        return type && name && type().GetDescriptor()->name() != name;
    };
    if (differs(request_, protocol->requestMessage))
        return answer + " must take a " + protocol->requestMessage;
    if (differs(response_, protocol->responseMessage))
        return answer + " must give a " + protocol->responseMessage;
    return {};
}

Answers::ByKeyword& Answers::all() {
    // Made at the first call, so that `Answers` objects in other source files can register
    // whichever of them is initialised first.
    static ByKeyword answers;
    return answers;
}

Answers::Answers(std::initializer_list<Answer> answers) {
    // The keys are views of the keywords' own characters, which must outlive the table, as string
    // literals do.
    for (const Answer& answer : answers)
        if (!all().emplace(answer.keyword, answer).second)
            throw std::logic_error(std::string("two features answer ") + answer.keyword);
}

const Answer* Answers::find(std::string_view keyword) {
    const auto found = all().find(keyword);
    return found == all().end() ? nullptr : &found->second;
}

}  // namespace server
