#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace pb {
class ProPoseResp;
class WeddingDailyRewardResp;
class WeddingInviteReplyResp;
}  // namespace pb

/// Marriage requests. The marriage record is updated before the callback runs; a refusal is shown
/// to the player and calls nothing.
namespace game::requests {

using Done = std::function<void()>;
template <class Response>
using Answered = std::function<void(const Response&)>;

/// The whole marriage anew.
void marriageGet(Done done = {});

/// Proposes with a ring from the bag; to the same player again after a minute.
void marriagePropose(const std::string& username, int64_t ring,
                     Answered<pb::ProPoseResp> done = {});
/// Asks the partner to begin the wedding.
void marriageStart(Done done = {});
/// Answers the partner who has asked that; only a yes calls back.
void marriageStartAck(bool accept, Done done = {});

/// Guests for the wedding; the same ones again after a minute.
void marriageInvite(const std::vector<std::string>& usernames, Done done = {});
/// Answers an invitation; a yes may lead into the church.
void marriageInviteAck(const std::string& inviter, int64_t room, bool accept,
                       Answered<pb::WeddingInviteReplyResp> done = {});

/// Deletes a letter.
void marriageMessageDel(const std::string& username, int type, Done done = {});

/// Takes the daily gift, which is in the reply.
void marriageSign(Answered<pb::WeddingDailyRewardResp> done = {});

void marriageLihun(Done done = {});
/// After a divorce: gives back the equipment that only couples have.
void marriageLihunClear(Done done = {});

}  // namespace game::requests
