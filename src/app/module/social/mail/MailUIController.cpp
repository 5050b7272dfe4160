/*
 * Lists the letters of the shared mailbox and handles reading, taking all rewards and deleting.
 * Requests change the mailbox when their replies arrive, and showMails() then copies it, sorts the
 * copy and hands it to the list control. The same redraw runs on MAIL_UPDATE, which the screen of
 * a single letter posts after a change. The list is fetched on opening and again after a login.
 */
#include "app/module/social/mail/MailUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/social/MailParsing.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/social/mail/Options.h"
#include "app/utils/AmountsAndTimes.h"
#include "proto/mail.pb.h"

namespace game::mail {

using namespace engine;
using common::write;

namespace {

constexpr int CAPACITY = 50;  ///< shown, but not enforced

MailListData& mailbox() { return ixo.user->mail; }

void showRow(View& row, const MailRecord& mail, int) {
    write(row, "title", mail.title, 400);
    write(row, "author", authorOf(mail), 290);
    write(row, "date", dateText(localCalendar(mail.create_time.seconds)), 120);
    common::setGrayed(row.get("icon"), mail.reward_flag);
    row.get("dot").setVisible(!mail.read_flag);
}

}  // namespace

// Chooses the sender by the type of mail: SYSTEM and LASTING use the lighthouse text, GUILD the
// guild text, and other types the name in the record.
std::string authorOf(const MailRecord& mail) {
    const bool system = mail.type == MailType::SYSTEM || mail.type == MailType::LASTING;
    return ixo.text("mail.from_sender", system ? ixo.text("mail.sender_lighthouse")
                                        : mail.type == MailType::GUILD
                                            ? ixo.text("mail.sender_guild")
                                            : mail.sender);
}

void MailUIController::viewDidLoad() {
    list_ = &common::listIn<MailRecord>(
        view().get("maillistcntnr"),
        {.layout = "View/MailUI/MailItem.csb", .empty = ixo.text("mail.empty")});
    list_->fill = showRow;
    list_->tapped = [this](const MailRecord& mail, int) { read(mail); };
    view().click("btnLingqu", [this] { takeAll(); });
    view().click("btnDelete", [this] { deleteAll(); });
}

void MailUIController::init() {
    // Draws what the mailbox holds already, so the screen isn't blank until the reply to fetch()
    // draws it again.
    showMails(false);
    fetch();
}

void MailUIController::onEnter() {
    ixo.evt->regist(this, MAIL_UPDATE, [this] { showMails(); });
}

void MailUIController::fetch() {
    sendRequest("mail.getlist", {}, {}, [self = shared(this)](const pb::MailListResp& resp) {
        // A reply without a list leaves the mailbox as it was instead of emptying it.
        if (!resp.has_mail_list()) return;
        mailbox().list.assign(parseMailList(resp.mail_list()));
        // The whole list has been replaced, so the unread letters must be counted again.
        mailbox().updateUnreadNum();
        self->showMails(false);
    });
}

void MailUIController::showMails(bool keepPlace) {
    std::vector<MailRecord> mails(mailbox().list.begin(), mailbox().list.end());
    // Sorts by time and then by guid, both descending: letters 100/9, 300/4 and 300/7
    // (seconds/guid) come out as 300/7, 300/4, 100/9. The guid gives letters of the same second a
    // fixed order.
    std::ranges::sort(mails, std::greater(), [](const MailRecord& mail) {
        return std::pair(mail.create_time.seconds, mail.guid);
    });
    view().get<Label>("mailtitle").setText(ixo.text("mail.letters_of", mails.size(), CAPACITY));
    keepPlace ? list_->update(std::move(mails)) : list_->show(std::move(mails));
}

void MailUIController::read(const MailRecord& mail) {
    // A letter marked as read opens at once from the record; any other must first be reported to
    // the server, and opens from the reply.
    if (mail.isReaded) return void(ixo.game->openUI(MAIL_READ, {mail}));
    pb::MailReadReq req;
    req.add_mail_ins_id(mail.guid);
    sendRequest("mail.read", req, {},
                [self = shared(this), guid = mail.guid](const pb::MailReadResp& resp) {
                    for (const pb::Mail& entry : resp.mail()) {
                        MailRecord letter = parseMail(entry);
                        // Marked before syncMail() and the letter's screen receive it, so that
                        // neither gets an unread copy.
                        letter.isReaded = true;
                        mailbox().syncMail(letter);
                        // The reply can hold several letters: all go into the mailbox, but just
                        // the tapped one opens, and only while above() holds for this screen.
                        if (letter.guid == guid && self->above())
                            ixo.game->openUI(MAIL_READ, {letter});
                    }
                    self->showMails();
                });
}

void MailUIController::takeAll() {
    // all_of is also true for an empty mailbox, so no request goes out then either.
    if (std::ranges::all_of(mailbox().list, &MailRecord::reward_flag)) return;
    sendRequest("mail.getreward", {}, {.button = &view().get("btnLingqu"), .rewards = true},
                [self = shared(this)](const pb::MailRewardResp& resp) {
                    // The request named no letters; the reply lists those whose reward was taken,
                    // and just these are marked.
                    for (const int64_t guid : resp.mail_ins_id()) mailbox().getMailReward(guid);
                    self->showMails();
                });
}

void MailUIController::deleteAll() {
    pb::MailDeleteReq req;
    // Letters whose reward is still to be taken are left out.
    for (const MailRecord& mail : mailbox().list)
        if (mail.reward_flag) req.add_mail_ins_id(mail.guid);
    if (req.mail_ins_id().empty()) return;
    sendRequest("mail.delete", req, {.button = &view().get("btnDelete"), .rewards = true},
                [self = shared(this)](const pb::MailDeleteResp& resp) {
                    // The ids in the reply, not those sent, decide which letters leave the
                    // mailbox.
                    for (const int64_t guid : resp.mail_ins_id()) mailbox().deleteMail(guid);
                    self->showMails();
                });
}

}  // namespace game::mail
