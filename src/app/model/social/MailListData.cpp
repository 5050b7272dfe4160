/*
 * Keeps the count of mails that want attention in step with the list: a change made through these
 * methods ends in updateUnreadNum, which counts afresh and posts UPDATE_MAIL.
 */
#include "app/model/social/MailListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"

namespace game {

void MailListData::updateUnreadNum() {
    unread_mail_num = int(std::count_if(list.begin(), list.end(), [](const MailRecord& mail) {
        // A read mail still counts while its reward waits. The flag alone won't do, since a mail
        // may have it unset and yet hold no gifts.
        return !mail.read_flag || (!mail.reward_flag && !mail.reward.empty());
    }));
    ixo.evt->post(UPDATE_MAIL, {unread_mail_num});
}

void MailListData::addMail(MailRecord mail) {
    if (list.add(std::move(mail))) updateUnreadNum();
}

bool MailListData::syncMail(MailRecord mail) {
    // The result tells the caller whether the list had this mail; if not, nothing is posted.
    const bool known = list.replace(std::move(mail));
    if (known) updateUnreadNum();
    return known;
}

void MailListData::deleteMail(int64_t guid) {
    list.remove(guid);
    updateUnreadNum();
}

void MailListData::readMail(int64_t guid) {
    if (MailRecord* mail = list.edit(guid)) mail->read_flag = true;
    updateUnreadNum();
}

void MailListData::getMailReward(int64_t guid) {
    if (MailRecord* mail = list.edit(guid)) mail->reward_flag = true;
    updateUnreadNum();
}

bool MailListData::checkRedPoint() const {
    return std::any_of(list.begin(), list.end(), [](const auto& mail) { return !mail.read_flag; });
}

}  // namespace game
