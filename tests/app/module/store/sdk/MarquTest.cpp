/*
 * Follows the marqu channel through its two peculiarities. Its login offers two apps, and the
 * chosen one is remembered across restarts until a logout or a refusal by the account service. Its
 * payments draw first on a balance that the service is asked for, and the channel is charged the
 * rest. What has been paid is then told to the service in a notice, which is sent again, also at
 * later logins, until it is accepted or given up. The tests count those notices and compare their
 * fields.
 */
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/module/store/sdk/Channel.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// CHECK lies below NOTICE, but a look at the balance must not count as a notice: a cancelled
// order, which has read the balance, is expected to leave notices() at 0.
constexpr const char *CHECK = "pay/marqu/check.php", *NOTICE = "pay/marqu/";

class Marqu : public Channel {
protected:
    size_t notices() const { return accounts.asked(NOTICE).size(); }
    // Restarts the game at the login, so it is more than a question: a remembered app may sign in
    // on its own during the wait.
    bool offersBothApps() {
        startAtLogin("marqu");
        wait(1s);
        return shows("sdk1Button") && shows("sdk2Button");
    }
    /// Of 25 logins after a payment, until one tells the service nothing of it.
    int loginsThatTell(const HttpServer::Response& answer) {
        play("marqu");
        accounts.answerWith(NOTICE, answer);
        buy(CARD);
        int logins = 0;
        // Each round notes the count, restarts and signs in. If the count has not moved, the loop
        // ends, and that quiet login is included in the result: 20 means that 19 logins sent the
        // notice and the 20th did not. 25 means that it never stopped within the limit.
        for (size_t told = 0; told != notices() && logins < 25; ++logins) {
            told = notices();
            startAtLogin("marqu");
            signIn();
            wait(0.5s);
        }
        return logins;
    }
};

}  // namespace

TEST_F(Marqu, TheChosenAppIsRememberedUntilALogoutOrARefusal) {
    expectLogged("http error");
    expectLogged("decode resp error");
    ASSERT_TRUE(offersBothApps());
    picture("apps");
    tap("sdk2Button");
    signIn();
    EXPECT_EQ(checked()["acc_type"], 3);
    EXPECT_EQ(checked()["ext"]["uid"], phone->loginRecord()["openid"]);

    // The first three replies are failures or foreign pages, so app 2 stays remembered and logs in
    // by itself. The last one is a refusal, but it arrives only after that login, so its round
    // still sees no choice; the choice is back after the loop.
    for (const HttpServer::Response& reply : {HttpServer::Response{500, ""},
                                              {200, "<html>Sign in to our network"},
                                              {200, R"({"captive": true})"},
                                              {200, R"({"code": 1})"}}) {
        accounts.answerWith("auth/", reply);
        EXPECT_FALSE(offersBothApps()) << "only a refusal ends the login, not what came before";
        EXPECT_EQ(lastGiven("login")["eplat"], 2);
        // Time for the reply to arrive and take effect before the next restart.
        wait(2s);
    }
    accounts.mend();
    ASSERT_TRUE(offersBothApps());

    signIn();
    EXPECT_EQ(checked()["acc_type"], 4);
    ixo.sdk->logout();
    frames(2);
    EXPECT_TRUE(offersBothApps());
}

TEST_F(Marqu, TheBalancePaysWhatItCanAndTheChannelTheRest) {
    play("marqu");
    const int64_t before = player().diamond;
    ixo.center->payments.pay(DIAMONDS);
    // The balance has been read by now, but a cancelled order must neither use it nor send a
    // notice.
    tap("MarquPay.btn_cancel");
    EXPECT_EQ(notices(), 0u);

    // Price 35, balance 50: the balance covers it all, so the channel is not asked and there is no
    // payment news. 15 remain.
    buy();  // 35 of 50
    EXPECT_THAT(given("pay"), IsEmpty());
    EXPECT_THAT(heard(), IsEmpty());
    EXPECT_EQ(posted(NOTICE)("amt"), "35");
    EXPECT_EQ(player().diamond, before + 140);
    EXPECT_EQ(posted(CHECK)("pf_key"), "pf-key");
    EXPECT_EQ(posted(CHECK)("uid"), player().username);

    ixo.game->hideMsg();
    ixo.center->payments.pay(DIAMONDS);
    wait(1s);
    picture("order");
    EXPECT_EQ(text("priceText"), "35" + ixo.text("sdk.price_unit"));
    EXPECT_EQ(text("moneyText"), "15" + ixo.text("sdk.balance_unit"));
    // The second order costs 35 again: 15 come from the balance, and 20 are left for the channel.
    EXPECT_EQ(text("payText"), ixo.text("sdk.left_to_pay", 20));
    tap("MarquPay.btn_confirm");
    EXPECT_THAT(heard(), ElementsAre("sdk.pay 0"));
    // The channel counts in tenths, so 20 goes out as "200", while the notice names the plain 20.
    EXPECT_EQ(lastGiven("pay")["amount"], "200");
    EXPECT_EQ(posted(NOTICE)("amt"), "20");
    EXPECT_EQ(player().diamond, before + 220);  // the large bonus comes once
}

TEST_F(Marqu, WhatTheBalancePaysOverABrokenLineComesWithTheNext) {
    play("marqu");
    const int64_t before = player().diamond;
    buyOverABrokenLine();
    EXPECT_EQ(player().diamond, before + 140);
}

TEST_F(Marqu, WithoutABalanceNothingIsBought) {
    play("marqu");
    // Neither reply gives a balance, so no order window may open, since it could not say how the
    // price is split.
    for (const char* reply : {R"({"status": "1"})", "ok"}) {
        accounts.answerWith(CHECK, {200, reply});
        ixo.center->payments.pay(DIAMONDS);
        EXPECT_TRUE(comes(ixo.text("sdk.balance_unreadable")));
        EXPECT_FALSE(shows("MarquPay"));
        wait(4s);
    }
}

TEST_F(Marqu, APaymentThatTheChannelHasTakenIsToldUntilItIsAccepted) {
    play("marqu");
    // This reply does not count as acceptance, so the one payment is told three times before the
    // game leaves it for a later login.
    accounts.answerWith(NOTICE, {200, "ok\n"});
    buy(CARD);
    EXPECT_EQ(notices(), 3u);
    const server::Form first = posted(NOTICE);
    EXPECT_EQ(first("amt"), "129");

    accounts.mend();
    // The first restart sends the fourth notice, which is accepted; the second has nothing left to
    // send, so the count stays at 4.
    for (int restart = 0; restart < 2; ++restart) {
        startAtLogin("marqu");
        signIn();
        EXPECT_EQ(notices(), 4u);
    }
    // A repeated notice carries the same fields as the first, time and signature included if it
    // has them.
    EXPECT_EQ(posted(NOTICE), first);
}

TEST_F(Marqu, APaymentThatIsRefusedForGoodIsNotToldForEver) {
    // The service answers but does not accept, so the attempts are counted and the payment is
    // dropped in the end.
    EXPECT_EQ(loginsThatTell({200, "unknown order"}), 20);
}

TEST_F(Marqu, AServiceThatIsDownRefusesNoPayment) {
    expectLogged("http error");
    // A 500 does not use up the attempts: all 25 logins still send the notice, and only the limit
    // of the loop stops them.
    EXPECT_EQ(loginsThatTell({500, ""}), 25);
}

TEST_F(Marqu, APaymentIsToldThoughTheChannelGivesNoExtInfoBack) {
    play("marqu");
    phone->ends("pay", {});
    buy(CARD);
    // The channel's answer is told by hand because its extinfo has to be empty. The notice must
    // then take the data that the game itself sent along with the payment.
    phone->tell({{"act", "pay"}, {"code", 0}, {"orderAmount", 1290}, {"extinfo", ""}});
    wait(1s);
    EXPECT_EQ(Json::parse(posted(NOTICE)("data")), lastGiven("pay")["extinfo"]);
}
