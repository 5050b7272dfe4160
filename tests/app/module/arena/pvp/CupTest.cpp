/*
 * Runs the daily cup against a clock that the tests move: signing up, fights from noon, finals in
 * the evening, and the winner shown until the next cup opens at 08:00. Opening the screen is what
 * brings the page up to date, so many steps close it, move the time and open it again. Two tests
 * replace the server's page by a made one, to check rows, tabs and marks on unusual data.
 */
#include "InArena.h"
#include "app/Letters.h"
#include "app/services/PointUtils.h"
#include "engine/base/Calendar.h"

namespace game::pvp {

using testing::ElementsAre;
using testing::HasSubstr;

class Cup : public InArena<Play> {
protected:
    // The page numbers in the order they were asked for, repeats included.
    std::vector<int64_t> pagesAsked() const {
        std::vector<int64_t> pages;
        for (const auto& req : asked<pb::ArenaPageReq>("pvp.getCupData"))
            pages.push_back(req.page());
        return pages;
    }
    // Leaves the screen before the clock moves, since an open one keeps what it shows past the
    // hour.
    void reopenAt(const char* time, std::optional<int> finals = {}) {
        back();
        skipTo(time);
        openCup(finals);
    }
    // The same page answers each request, whatever page number it asks for.
    void answerWith(const pb::ArenaPageResp& page) {
        server.answerWith({{"pvp.getCupData", [page](const server::Role&, const pb::ArenaPageReq&) {
                                return page;
                            }}});
    }
};

TEST_F(Cup, FromSigningUpToTheFinal) {
    // The phone is 13 hours ahead of UTC, yet the countdown must follow the server's time: at
    // 09:00 it shows just under three hours until noon.
    engine::setUtcOffset(13 * 3600);
    arrive(200);
    skipTo("08:30");
    openCup();
    EXPECT_FALSE(shows("lab_time"));
    tap("btn_all");
    EXPECT_TRUE(tells("arena.nothing_to_claim"));
    tap("tab_2");
    EXPECT_TRUE(tells("arena.finals_not_yet"));
    tap("btn_register");
    EXPECT_TRUE(shows("registered") && !shows("btn_register"));
    reopenAt("09:00");
    EXPECT_TRUE(shows("registered"));
    EXPECT_THAT(text("lab_time"), testing::StartsWith("02:59:"));

    back();
    skipTo("14:10");
    goToTown();
    wait(2s);
    openCup();
    EXPECT_TRUE(ixo.point->getValue(Dot::Pvp));
    EXPECT_EQ(text("cell_3.lab_stage"), "8");
    const int64_t coins = player().zcoin;
    tap("cell_1.btn_record");
    back();
    EXPECT_EQ(player().zcoin, coins + 10'000);
    tap("btn_all");
    back();
    // Counted from before the first claim, so claiming all has added the other 50,000.
    EXPECT_EQ(player().zcoin, coins + 60'000);
    EXPECT_FALSE(ixo.point->getValue(Dot::Pvp));
    tap("cell_2.btn_record");
    skipReplay();
    leaveResult(PVP_CUP);
    EXPECT_THAT(text("cup_title"), HasSubstr("fight_title"));

    tap("tab_2");
    EXPECT_THAT(text("cup_title"), HasSubstr("8to4"));
    EXPECT_FALSE(shows("btn_previous") || shows("btn_next") || shows("btn_all"));
    tap("match_4.btn_replay");
    skipReplay();
    leaveResult(PVP_CUP);
    EXPECT_THAT(text("cup_title"), HasSubstr("8to4")) << "back on the finals";

    reopenAt("19:00", 0);
    wait(2s);
    tap("Alert.btn_cancel");  // the evening's call to the walls
    EXPECT_THAT(text("cup_title"), HasSubstr("2to1"));
    EXPECT_TRUE(shows("btn_previous") && !shows("btn_next"));
    tap("btn_previous");
    EXPECT_THAT(text("cup_title"), HasSubstr("4to2"));
    EXPECT_TRUE(shows("btn_previous") && shows("btn_next"));

    // Goes on to the next morning; the countdown of 29 minutes runs to 08:00, when signing up
    // begins again.
    reopenAt("07:30");
    EXPECT_EQ(text("place_1.lab_name"), player().nickname);
    EXPECT_THAT(text("lab_time"), testing::StartsWith("00:29:"));
    EXPECT_FALSE(shows("btn_register") || shows("btn_all"));
    const auto& letters = role().data().mail_list().mail();
    EXPECT_EQ(std::ranges::count(letters, "Your purse from the cup", &pb::Mail::title), 1);
}

TEST_F(Cup, WhoSignsUpAfterTheDrawPlaysTomorrowAndGetsHisPrizeByMail) {
    arrive(25);
    openCup();
    EXPECT_THAT(pagesAsked(), ElementsAre(1, 1));
    tap("btn_register");
    // The draw had been made before she signed up, so this evening has no fights for her; they
    // come with the next day's cup.
    reopenAt("20:00");
    EXPECT_FALSE(shows("cell_1"));
    reopenAt("2026-05-07 20:00");
    EXPECT_TRUE(shows("cell_1") && shows("btn_register"));
    constexpr int64_t PRIZE = 3;
    EXPECT_EQ(lettersOf(role(), PRIZE), 1);
}

TEST_F(Cup, WhoStaysOverTheHourSeesTheNewOneAtTheNextOpening) {
    arrive();
    skipTo("2026-05-07 07:59:58");
    openCup();
    wait(9s);
    EXPECT_TRUE(shows("place_1") && !shows("btn_register"));
    back();
    openCup();
    EXPECT_TRUE(!shows("place_1") && shows("btn_register"));
}

TEST_F(Cup, AClaimMarksTheStoredFightByItsId) {
    pb::ArenaPageResp page;
    for (const int id : {7, 8}) {
        auto& record = *page.mutable_battle()->add_records();
        record.set_id(id);
        record.set_is_win(1);
        record.mutable_target()->mutable_snap()->set_nickname("Bob");
    }
    page.mutable_battle()->add_records();
    page.mutable_battle()->set_next_battle_time(server.now() + 8);
    answerWith(page);
    server.answerWith({{"pvp.getCupReward", [](const server::Role&, const pb::ArenaRewardReq&) {
                            return pb::ArenaRewardResp();
                        }}});
    arrive();
    // The client's own list holds just fight 8, which is the second row on screen. Claiming row 1,
    // fight 7, must leave it unclaimed; claiming row 2 must find it by its id and put the dot out.
    ixo.user->pvp.cupData = {{.id = 8, .is_win = true}};
    openCup();
    EXPECT_TRUE(shows("lab_time"));
    EXPECT_FALSE(shows("cell_3.btn_record")) << "without an opponent its place stays empty";

    refuse("pvp.getCupReward");
    tap("cell_2.btn_record");
    tap("btn_confirm");
    mend();
    tap("cell_1.btn_record");
    EXPECT_TRUE(ixo.user->pvp.checkCupRewards());
    tap("cell_2.btn_record");
    back();
    EXPECT_FALSE(hasDot("cup.sign"));

    openCup();
    wait(8s);
    EXPECT_FALSE(shows("lab_time"));
}

TEST_F(Cup, RefusedAndOddPagesLeaveTheTabsUsable) {
    arrive();
    refuse("pvp.getCupData");
    openCup();
    tap("btn_confirm");
    EXPECT_FALSE(shows("btn_register"));
    mend();

    pb::ArenaPageResp page;
    page.mutable_rank()->add_players();
    // The round of four has no pairs yet, and the round of eight has one pair with nobody in it.
    // So neither side is stamped as winner, and a second match is not drawn.
    page.add_finals()->set_rank(4);
    auto& eight = *page.add_finals();
    eight.set_rank(8);
    eight.add_pairs();
    answerWith(page);
    tap("tab_2");
    EXPECT_THAT(text("match_1.left.stamp") + text("match_1.right.stamp"),
                testing::Not(HasSubstr("success")));
    EXPECT_FALSE(shows("match_2") || shows("btn_next")) << "the semi-finals wait for their hour";

    reopenAt("03:00");
    // Two entries of 0 require that page 0 was asked for at least twice.
    EXPECT_THAT(pagesAsked(), testing::IsSupersetOf({0, 0}));
    EXPECT_TRUE(shows("place_1.winner") && !shows("place_2.winner"));
    EXPECT_EQ(text("lab_time"), "00:00:00");
}

}  // namespace game::pvp
