/*
 * Checks the daily devil trials: which day and difficulty open, what the ladder pays, and how
 * resets, mail and ranking behave. Most tests report damage straight to the server with
 * strikeDevil and then open a screen to read the outcome; the first plays a whole fight. Rewards
 * are followed into the purse or the mailbox, also when a request is refused or its answer comes
 * after the screen has closed. The tests start on a Wednesday, so day 3 is today.
 */
#include "app/Letters.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/RoleData.h"
#include "app/module/challenge/Challenges.h"
#include "app/module/common/icons/Icons.h"
#include "engine/ui/Bar.h"
#include "proto/challenge.pb.h"
#include "proto/lookup.pb.h"
#include "proto/rank.pb.h"

namespace game::challenge {
namespace {

class Trials : public InHub<Play> {
protected:
    // Opens a screen and lets its requests and layout finish before anything is read. The type is
    // deduced from the screen alone, which is what allows a braced list such as {.type = 99} as
    // options.
    template <class Options>
    void show(Screen<Options> screen, std::type_identity_t<Options> options = {}) {
        open(screen, options);
        settle();
        frames(2);
    }
    // The full life of Wednesday's devil. A strike of exactly this much fells it.
    static double life(int difficulty = 1) {
        return double(combat::bossOf(*ixo.data, trialStage(difficulty, WEDNESDAY)).life);
    }
    static common::ItemIcon& rung(int number) {
        return *common::childOf<common::ItemIcon>(node("rung_" + std::to_string(number) + ".icon"));
    }
    /// The pets on a player's card, 0 for an empty slot.
    static std::vector<int64_t> team() {
        std::vector<int64_t> pets;
        for (int place = 1; place <= 6; ++place)
            pets.push_back(common::childOf<common::CharIcon>(node("pet_" + std::to_string(place)))
                               ->record()
                               .id);
        return pets;
    }
};

TEST_F(Trials, LeadFromTheDialThroughAFightToTheRewardsAndBack) {
    enterWithTeam(17);
    openHub();
    visit(2, "PveDevilTrialsSelect");
    tap("day_3.btn");
    tap("btn_enter");
    tap("btn_battle");
    fightUntil("btn_complete");
    tap("btn_complete");
    ASSERT_TRUE(until([] { return text("lab_times") == "1/2"; }));
    ASSERT_TRUE(until([] { return !shows("Loading"); }));
    EXPECT_GE(std::stoi(text("lab_damage")), 1000);

    const int64_t coins = player().zcoin;
    tap("btn_reward");
    // The first rung alone pays 30,000; a stronger fight may reach more, so this is a lower bound.
    EXPECT_GE(player().zcoin, coins + 30'000);
    EXPECT_TRUE(shows("ShowReward"));
    wait(3s);
    back();
    EXPECT_FALSE(node("btn_reward").enabled());
    for (const char* screen : {"PveDevilTrials", "PveDevilTrialsLevel", "PveDevilTrialsSelect"})
        tap(std::string(screen) + ".btn_close");
    EXPECT_TRUE(shows("panorama"));
}

TEST_F(Trials, EveryRungCanBeReachedBeforeTheDevilFalls) {
    enter();
    for (int difficulty = 1; difficulty <= TRIAL_DIFFICULTIES; ++difficulty)
        for (int day = 1; day <= TRIAL_DAYS; ++day)
            EXPECT_LE(trialLadder(*ixo.data, difficulty).back()->DAMAGE,
                      combat::bossOf(*ixo.data, trialStage(difficulty, day)).life)
                << difficulty << " on day " << day;
}

TEST_F(Trials, OnlyTodaysDevilOpens) {
    enterAt(30);
    show(PVE_DEVIL_TRIALS_SELECT);
    const std::vector<TextId>& devils = ixo.data->constants().PVE_PERSONAL_BOSS;
    // The list counts from 0, so Wednesday, day 3, is at index 2.
    EXPECT_EQ(text("des"), ixo.string(devils[2]));
    tap("day_4.btn");
    wait(1s);
    EXPECT_EQ(text("des"), ixo.string(devils[3]));
    // The first tap only turned to day 4. This one falls on the day already chosen and would open
    // it, but it is still Wednesday.
    tap("day_4.btn");
    EXPECT_TRUE(shows("toast"));
    EXPECT_FALSE(shows(PVE_DEVIL_TRIALS_LEVEL));

    passMidnight();
    tap("day_4.btn");
    EXPECT_TRUE(shows(PVE_DEVIL_TRIALS_LEVEL)) << "it is Thursday now";
}

TEST_F(Trials, ADifficultyOpensWhenTheOneBeforeHasFallenAndTheLevelAllows) {
    // Level 22 is below the 25 that the third difficulty needs, so it stays shut even when the
    // second has fallen.
    enterAt(22);
    EXPECT_NE(strikeDevil(1, 2), "OK");
    EXPECT_EQ(strikeDevil(life()), "OK");
    EXPECT_EQ(strikeDevil(life(2), 2), "OK");
    show(PVE_DEVIL_TRIALS_LEVEL);
    // The screen starts at the second difficulty, the highest one open to this player, though it
    // is already beaten.
    EXPECT_EQ(text("lab_diff"), ixo.text("trials.difficulty_2"));
    tap("item_3.btn");
    EXPECT_TRUE(says("level 25"));
    EXPECT_FALSE(shows("item_3.select"));
    tap("item_1.btn");
    EXPECT_FALSE(shows("item_2.select"));
    tap("btn_enter");
    EXPECT_TRUE(shows("defeated"));
    EXPECT_FALSE(node("btn_battle").enabled());
    EXPECT_FALSE(shows("btn_reset")) << "though no challenge is left";
}

TEST_F(Trials, TheLadderShowsWhatIsReachedAndPaysItOnce) {
    enterAt(30);
    // 7500 fills 7.5 percent of the bar, so a full bar means 100,000. It is enough for the first
    // rung but not for the second.
    strikeDevil(7500);
    show(PVE_DEVIL_TRIALS);
    EXPECT_DOUBLE_EQ(node<engine::Bar>("progress").percent(), 7.5);
    EXPECT_FALSE(rung(1).gray());
    EXPECT_TRUE(rung(2).gray());

    const int64_t coins = player().zcoin;
    refuse("devil.reward");
    tap("btn_reward");
    tap("btn_confirm");
    mend();
    // The answer comes two seconds later, when the screen has long been closed. The coins must
    // arrive anyway, and only once in spite of the refused first try.
    delay("devil.reward", 2s);
    tap("btn_reward");
    ixo.game->closeUI(PVE_DEVIL_TRIALS);
    settle();
    EXPECT_EQ(player().zcoin, coins + 30'000) << "though the screen has closed";
}

TEST_F(Trials, WhatIsLeftOnTheLadderComesByMail) {
    enterAt(30);
    const int64_t coins = server::Trade(role()).has(ITEM_COIN_ID);
    strikeDevil(7500);
    passMidnight();
    // The second midnight follows a day without a fight, so it must not bring another letter for
    // the rank.
    passMidnight();
    const auto& mails = role().data().mail_list().mail();
    const auto letter = std::ranges::find(mails, "Left on the ladder", &pb::Mail::title);
    ASSERT_NE(letter, mails.end());
    EXPECT_EQ(letter->reward(0).item().item().num(), 30'000);
    // The coins are in the letter only; they reach the purse when it is collected, not when it is
    // sent.
    EXPECT_EQ(server::Trade(role()).has(ITEM_COIN_ID), coins);
    constexpr int64_t FOR_THE_RANK = 4;
    EXPECT_EQ(lettersOf(role(), FOR_THE_RANK), 1);
}

TEST_F(Trials, OneResetADayBuysAnotherFight) {
    enterAt(30);
    // 99 diamonds are one short of the price of a reset. With 101 more there are 200, and the
    // reset leaves 100.
    give(ITEM_DIAMOND_ID, 99 - player().diamond);
    strikeDevil(1);
    strikeDevil(1);
    // Two fights a day are allowed, so the third is refused.
    EXPECT_NE(strikeDevil(1), "OK");
    show(PVE_DEVIL_TRIALS);
    EXPECT_TRUE(text("countdown").starts_with("09:59") || text("countdown") == "10:00:00");
    tap("btn_battle");
    EXPECT_TRUE(tells("common.no_fights_left_bosses_competition"));
    tap("btn_reset");
    EXPECT_TRUE(tells("common.lacks_diamonds_guild_equip_resets"));

    give(ITEM_DIAMOND_ID, 101);
    tap("btn_reset");
    tap("btn_confirm");
    EXPECT_EQ(player().diamond, 100);
    EXPECT_EQ(text("lab_times"), "1/2");

    // The reset gave back a single fight. Once that is used no second reset can be had, although
    // the diamonds would suffice.
    strikeDevil(1);
    show(PVE_DEVIL_TRIALS);
    tap("btn_reset");
    EXPECT_TRUE(tells("common.no_resets_left"));
}

TEST_F(Trials, AStateWithNothingInItLeavesUsableScreens) {
    enterAt(30);
    // The reply has every field unset, so the screens must cope without a difficulty or a fight
    // count, and their buttons answer with a notice.
    server.answerWith(
        {{"devil.fetch", [](const server::Role&) { return pb::DevilTrialGetResp(); }}});
    show(PVE_DEVIL_TRIALS_SELECT);
    tap("day_1.btn");
    tap("btn_enter");
    EXPECT_TRUE(tells("trials.choose_difficulty_first"));
    show(PVE_DEVIL_TRIALS, {.type = 99});
    tap("btn_battle");
    EXPECT_TRUE(tells("common.no_fights_left_bosses_competition"));
}

TEST_F(Trials, TheRankingShowsItsPlayersAndPaysAtMidnight) {
    enterWithTeam();
    strikeDevil(1e9);
    show(PVE_DEVIL_TRIALS);
    tap("btn_rank");
    EXPECT_EQ(lastAsked<pb::RankReq>("get.rank.list").end_idx(), 50);
    EXPECT_EQ(text("PveDevilTrialsRank.lab_damage"), "1000000000");
    EXPECT_EQ(text("lab_rank"), "1");

    tap("cell_1");
    // The player's own card is filled without asking the server; a stranger's card, opened below,
    // takes one request.
    EXPECT_EQ(timesAsked("role.get.base"), 0);
    EXPECT_EQ(text("lab_guild"), ixo.text("challenge.no_guild"));
    std::vector<int64_t> pets = ixo.user->formation.pve.role_list;
    // The card lists pets only, so the leader is taken out of the formation before the two are
    // compared. Empty slots stay in as 0.
    std::erase(pets, LEADER);
    EXPECT_EQ(team(), pets);
    back();
    const std::string second = node<View>("cell_2").get("name").describe();
    tap("cell_2");
    EXPECT_EQ(timesAsked("role.get.base"), 1);
    EXPECT_EQ(text("PveDevilTrialsRankInfo.lab_name"), second);

    // Remembers how many letters there are, so that the search below looks only at those which
    // midnight has added.
    const int letters = role().data().mail_list().mail_size();
    // The day begins with ten hours left, so eleven lead past midnight.
    skip(11h);
    const auto& mail = role().data().mail_list().mail();
    const auto prize = std::find_if(mail.begin() + letters, mail.end(),
                                    [](const pb::Mail& letter) { return letter.tempid() == 4; });
    ASSERT_NE(prize, mail.end());
    EXPECT_EQ(prize->reward(0).item().item().num(), 800);
}

TEST_F(Trials, ALateReplyPutsNoTeamUnderAnotherPlayersName) {
    enterAt(30);
    const auto lookAt = [](const server::Role& player) {
        open(PVE_DEVIL_TRIALS_RANK_INFO, {{.role = {.username = player.username()}}, 1});
    };
    // The first player's answer is held back for three seconds. After mend() the second player's
    // arrives first, and the wait of four seconds is long enough for the late one to come in and
    // be ignored.
    delay("role.get.base", 3s);
    lookAt(*server.population().front());
    EXPECT_EQ(text("lab_level"), "");
    mend();
    lookAt(*server.population().back());
    ASSERT_TRUE(until([] { return !text("lab_level").empty(); }));
    const std::vector<int64_t> shown = team();
    wait(4s);
    EXPECT_EQ(team(), shown);
}

TEST_F(Trials, TheRulesNameThePlayersTier) {
    enterAt(30);
    show(PVE_DEVIL_TRIALS);
    tap("btn_rule");
    EXPECT_EQ(text("lab_rank"), "0");
    // Ranks inside a tier must find its bounds: 37 lies in 11-50 and 120 in 101-500. Rank 0, a
    // player without a place, shares the open tier from 501 on.
    for (const auto& [rank, tier] :
         {std::pair{1, "(1)"}, {37, "(11-50)"}, {120, "(101-500)"}, {600, "(501)"}, {0, "(501)"}}) {
        open(PVE_DEVIL_TRIALS_RULE, {.data = {.rank = rank}});
        EXPECT_NE(text("lab_tier").find(tier), std::string::npos) << rank;
    }
}

}  // namespace
}  // namespace game::challenge
