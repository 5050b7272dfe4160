/*
 * Works on the shared mailbox rather than on a mail store of its own, and fetches that mailbox
 * again after each login.
 */
#pragma once

#include "app/manager/SubController.h"
#include "app/model/social/MailListData.h"
#include "app/module/common/lists/CellList.h"

namespace game::mail {

/// "From The Lighthouse"
std::string authorOf(const MailRecord& mail);

/// The list of the player's mail, the newest first.
class MailUIController : public SubController {
public:
    MailUIController() : SubController({.title = "View/Common/common_txt_mail.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }

    void fetch();
    // `keepPlace` updates the list in place; false shows it anew.
    void showMails(bool keepPlace = true);
    void read(const MailRecord& mail);
    void takeAll();
    void deleteAll();

    // Null until viewDidLoad() has run; showMails() needs it.
    common::CellList<MailRecord>* list_ = nullptr;
};

}  // namespace game::mail
