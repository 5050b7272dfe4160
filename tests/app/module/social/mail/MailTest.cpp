/*
 * Reads, empties and deletes letters through the mail window and compares the purse on the server
 * with the list on the client. Every test starts with three letters, the newest on top: Bob's
 * note, 500 coins, and the one from the tables. Row cell_n shows list[n - 1]. Two of the tests
 * disturb the reply to a reward and check that it is paid once.
 */
#include "app/Play.h"
#include "app/model/UserInfoCache.h"
#include "app/module/social/mail/Letters.h"
#include "proto/mail.pb.h"
#include "server/game/Trade.h"

namespace game::mail {
namespace {

class Mailbox : public Play {
protected:
    void SetUp() override {
        enter(sendLetters);
        // Taken from the server before a letter is opened, so each test can measure what was
        // added.
        before = coins();
        open(MAIL);
        settle();
    }
    int64_t coins() const { return server::Trade(role()).has(ITEM_COIN_ID); }
    MailListData& mailbox() { return ixo.user->mail; }

    int64_t before = 0;
};

TEST_F(Mailbox, ALetterIsFetchedOnceAndGivesItsRewardOnce) {
    EXPECT_EQ(text("mailtitle"), "Letters: 3/50");
    EXPECT_EQ(text("cell_1.author"), "From Bob");
    EXPECT_EQ(text("cell_2.author"), "From The Lighthouse");
    EXPECT_EQ(text("cell_2.date"), "2026-05-06");
    EXPECT_TRUE(shows("cell_2.dot"));
    tap("cell_2");
    EXPECT_FALSE(shows("btn_delete"));
    tap("MailRead.btn_close");
    EXPECT_FALSE(shows("cell_2.dot"));
    EXPECT_EQ(mailbox().unread_mail_num, 3) << "its reward still waits";

    tap("cell_2");
    // The second opening uses the text that was fetched the first time.
    EXPECT_EQ(timesAsked("mail.read"), 1);
    tap("btn_get_reward");
    tap("okButton");
    EXPECT_EQ(coins(), before + 500);
    EXPECT_FALSE(shows("btn_get_reward"));
    tap("btn_delete");
    EXPECT_FALSE(shows(MAIL_READ));
    EXPECT_EQ(text("mailtitle"), "Letters: 2/50");
    // A new login reads the list from the server, which shows that the deletion was kept there
    // too.
    enterAgain();
    EXPECT_EQ(mailbox().list.size(), 2u);
    EXPECT_EQ(mailbox().unread_mail_num, 2);
}

TEST_F(Mailbox, DeletingAllSparesRewardsUntilAllAreTaken) {
    // Takes Bob's note alone, as the other two still hold rewards. The second tap finds nothing to
    // delete and asks nothing.
    tap("btnDelete");
    EXPECT_EQ(mailbox().list.size(), 2u);
    tap("btnDelete");
    EXPECT_EQ(timesAsked("mail.delete"), 1);

    tap("btnLingqu");
    // An empty list of ids stands for all letters.
    EXPECT_TRUE(lastAsked<pb::MailRewardReq>("mail.getreward").mail_ins_id().empty());
    tap("okButton");
    tap("btnLingqu");
    EXPECT_EQ(timesAsked("mail.getreward"), 1);
    EXPECT_EQ(mailbox().unread_mail_num, 2) << "she has read none of them";
    tap("btnDelete");
    EXPECT_TRUE(says("No letters today."));

    server::sendMail(role(), {.title = "One more"});
    frames(10);
    open(MAIL);
    settle();
    EXPECT_TRUE(says("One more"));
    // Moves past the life of a letter; the list fetched afterwards must leave it out.
    skip(24h * 32);
    open(MAIL);
    settle();
    EXPECT_FALSE(std::ranges::count(mailbox().list, "One more", &MailRecord::title)) << "expired";
}

TEST_F(Mailbox, ARefusalOrALateReplyLosesNothing) {
    tap("cell_2");
    refuse("mail.getreward");
    tap("btn_get_reward");
    tap("btn_confirm");
    mend();
    // Late enough for the letter to be closed before the reply comes. The reward must still be
    // booked and the list updated without that window.
    delay("mail.getreward", 0.9s);
    tap("btn_get_reward");
    ixo.game->closeUI(MAIL_READ);
    settle();
    EXPECT_EQ(coins(), before + 500);
    EXPECT_TRUE(mailbox().list[1].reward_flag);
}

TEST_F(Mailbox, ARewardWhoseReplyWasLostIsNotOfferedAgain) {
    tap("cell_2");
    // The server pays but the client never hears of it, so only the new login can tell it.
    neverAnswer("mail.getreward");
    tap("btn_get_reward");
    mend();
    enterAgain();
    EXPECT_TRUE(mailbox().list[1].reward_flag);

    // A copy that still believes in its reward offers the button again. The server has the last
    // word and doesn't pay twice.
    MailRecord stale = mailbox().list[1];
    stale.reward_flag = false;
    open(MAIL_READ, {stale});
    tap("btn_get_reward");
    EXPECT_TRUE(says("emptied this letter already"));
    EXPECT_EQ(coins(), before + 500);
}

}  // namespace
}  // namespace game::mail
