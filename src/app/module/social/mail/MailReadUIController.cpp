/*
 * Shows one letter from its own copy of the mail record, and lets the player take the reward or
 * delete the letter. Both actions send a request, and the shared mailbox changes only on the
 * reply, by the guid captured when the request went out. A posted MAIL_UPDATE then makes the mail
 * list redraw. After a new login the copy is read afresh from the mailbox, and the screen closes
 * if the letter is gone.
 */
#include "app/module/social/mail/MailReadUIController.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/RewardEntry.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/social/mail/MailUIController.h"
#include "app/module/social/mail/Options.h"
#include "engine/ui/ListView.h"
#include "proto/mail.pb.h"

namespace game::mail {

using namespace engine;

namespace {

std::vector<RewardEntry> itemsToTake(const MailRecord& mail) {
    std::vector<RewardEntry> items;
    // A reward already taken gives an empty grid.
    if (mail.reward_flag) return items;
    // Gifts that aren't ItemData are skipped, so a letter can carry a reward and still show no
    // icon for it.
    for (const Gift& gift : mail.reward)
        if (const auto* item = std::get_if<ItemData>(&gift))
            items.push_back({.id = item->id, .num = item->num});
    sortItems(items);
    return items;
}

}  // namespace

void MailReadUIController::viewDidLoad() {
    view().click("btn_get_reward", [this] { take(); });
    view().click("btn_delete", [this] { discard(); });
    view().click("btn_close", [this] { popSelf(); });
}

void MailReadUIController::init() {
    mail_ = arguments(MAIL_READ).mail;
    showText();
    showReward();
}

/// The reply to taking the reward may have been lost with the connection.
void MailReadUIController::onLoginSuccess() {
    const MailRecord* fresh = ixo.user->mail.getMail(mail_.guid);
    if (!fresh) return close();
    mail_ = *fresh;
    showReward();
}

void MailReadUIController::showText() {
    common::write(view(), "subject", mail_.title, 380);
    common::write(view(), "author", authorOf(mail_), 190);
    auto& content = view().get<ListView>("content");
    content.clear();
    content.append(ex::richLabel(
        op().str(mail_.content).fontSize(20).strColor(WHITE).space(4).size(content.width(), 0)));
    content.scrollToStart();
}

void MailReadUIController::showReward() {
    common::rewardsIn(view().get("node_reward_list"), iconsOf(itemsToTake(mail_)),
                      {.gap = 9, .align = LEFT_CENTER});
    view().get("btn_get_reward").setVisible(!mail_.reward_flag);
    // The flag alone swaps the take button for the delete button, but LASTING mail never gets the
    // latter here. The mark for a taken reward also needs gifts in the record, so a flagged letter
    // without any shows no mark.
    view().get("btn_delete").setVisible(mail_.reward_flag && mail_.type != MailType::LASTING);
    view().get("taken").setVisible(mail_.reward_flag && !mail_.reward.empty());
}

void MailReadUIController::take() {
    pb::MailRewardReq req;
    req.add_mail_ins_id(mail_.guid);
    sendRequest("mail.getreward", req, {.button = &view().get("btn_get_reward"), .rewards = true},
                [self = shared(this), guid = mail_.guid](const pb::MailRewardResp&) {
                    ixo.user->mail.getMailReward(guid);
                    // By the time the reply comes, the screen may hold another letter, whose flag
                    // must stay as it is.
                    if (self->mail_.guid == guid) self->mail_.reward_flag = true;
                    self->showReward();
                    ixo.evt->post(MAIL_UPDATE, {guid});
                });
}

void MailReadUIController::discard() {
    pb::MailDeleteReq req;
    req.add_mail_ins_id(mail_.guid);
    sendRequest("mail.delete", req, {.button = &view().get("btn_delete")},
                [self = shared(this), guid = mail_.guid](const pb::MailDeleteResp&) {
                    ixo.user->mail.deleteMail(guid);
                    // Posted after the mailbox has dropped the letter, because the list rebuilds
                    // itself from the mailbox on this event.
                    ixo.evt->post(MAIL_UPDATE, {guid});
                    self->close();
                });
}

}  // namespace game::mail
