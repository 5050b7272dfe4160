// Reading, claiming and deleting mail. `sendMail` (Mail.h) delivers it.
#include <algorithm>

#include "proto/login.pb.h"
#include "proto/mail.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"

namespace server {

namespace {

auto& mailsOf(Role& role) { return *role.data().mutable_mail_list()->mutable_mail(); }

// The reference points into the stored list, so it must not be used after `discard` has erased
// from that list.
pb::Mail& mailOf(Role& role, int64_t guid) {
    const auto mail = std::ranges::find(mailsOf(role), guid, &pb::Mail::ins_id);
    require(mail != mailsOf(role).end(), "That letter is gone.");
    return *mail;
}

// Counts afresh from the list. A letter counts once while it is unread or its reward waits, so one
// that was read but not emptied still counts.
void countUnread(Role& role) {
    role.data().mutable_other_data()->set_unread_mail_num(std::ranges::count_if(
        mailsOf(role),
        [](const pb::Mail& mail) { return !mail.read_flag() || !mail.reward_flag(); }));
}

// `remove_if` tests each letter exactly once, which `deleteMail` relies on, as its test also
// collects ids for the reply.
template <class Test>
void discard(Role& role, Test unwanted) {
    auto& mails = mailsOf(role);
    mails.erase(std::remove_if(mails.begin(), mails.end(), unwanted), mails.end());
    countUnread(role);
}

void discardExpired(Role& role) {
    if (role.madeUp()) return;
    // A letter without an expiry time is kept. One that expires at this very second goes.
    discard(role, [now = role.now()](const pb::Mail& mail) {
        return mail.has_expiry_time() && mail.expiry_time() <= now;
    });
}

pb::MailListResp listMail(Role& role, const pb::MailListReq&) {
    discardExpired(role);
    pb::MailListResp resp;
    *resp.mutable_mail_list() = role.data().mail_list();
    return resp;
}

pb::MailReadResp readMail(Role& role, const pb::MailReadReq& req) {
    pb::MailReadResp resp;
    for (const int64_t guid : req.mail_ins_id()) {
        pb::Mail& mail = mailOf(role, guid);
        // The time of the first reading is kept when a letter is read again.
        if (!mail.read_flag()) mail.set_read_time(role.now());
        mail.set_read_flag(1);
        *resp.add_mail() = mail;
    }
    countUnread(role);
    return resp;
}

pb::MailRewardResp takeRewards(Role& role, const pb::MailRewardReq& req) {
    pb::MailRewardResp resp;
    *resp.mutable_mail_ins_id() = req.mail_ins_id();
    // An empty request means every letter whose reward still waits. The ids go into the reply, and
    // the loop below works from that list.
    if (req.mail_ins_id().empty())
        for (const pb::Mail& mail : mailsOf(role))
            if (!mail.reward_flag()) resp.add_mail_ins_id(mail.ins_id());
    Trade trade(role, resp);
    for (const int64_t guid : resp.mail_ins_id()) {
        pb::Mail& mail = mailOf(role, guid);
        // A guid named twice is refused here the second time, because the first pass has set the
        // flag.
        require(!mail.reward_flag(), "You have emptied this letter already.");
        mail.set_reward_flag(1);
        mail.set_reward_time(role.now());
        for (const pb::ResourceSync::Entry& gift : mail.reward()) trade.give(gift);
    }
    countUnread(role);
    return resp;
}

/// A mail whose reward still waits stays.
pb::MailDeleteResp deleteMail(Role& role, const pb::MailDeleteReq& req) {
    pb::MailDeleteResp resp;
    discard(role, [&](const pb::Mail& mail) {
        // Ids that match no letter, or one with a waiting reward, are passed over without an
        // error. The reply names just the letters that went.
        const bool goes =
            mail.reward_flag() && std::ranges::count(req.mail_ins_id(), mail.ins_id());
        if (goes) resp.add_mail_ins_id(mail.ins_id());
        return goes;
    });
    return resp;
}

const Answers mailAnswers{
    {"mail.getlist", listMail},
    {"mail.read", readMail},
    {"mail.getreward", takeRewards},
    {"mail.delete", deleteMail},
};

// Expired letters go at the new day as well as whenever the list is asked for.
const Hooks mailHooks{OnNewDay{discardExpired}};

}  // namespace

}  // namespace server
