/*
 * Tests the leaderboards: how pages are fetched while scrolling, what each tab and its pop-up
 * show, and how late, refused or incomplete replies are borne. The screen asks for pages with
 * get.rank.list and the entries gather in ixo.rank, which the tests read through kept() and
 * compare with the labels and the requests sent. Changing tabs or closing the screen drops the
 * entries gathered before.
 */
#include "app/components/figures/Character.h"
#include "app/model/RoleData.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/arena/rank/OwnEntries.h"
#include "app/module/common/lists/CellList.h"
#include "proto/rank.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/guild/Guilds.h"
#include "server/game/heroes/Formations.h"
#include "tests/app/Play.h"

namespace game::rank {

using testing::ElementsAre;

class Leaderboards : public Play {
protected:
    // The first place of each page asked for so far, in the order of the requests.
    std::vector<int64_t> firstPlacesAsked() const {
        std::vector<int64_t> places;
        for (const auto& req : asked<pb::RankReq>("get.rank.list"))
            places.push_back(req.start_idx());
        return places;
    }
    void scrollToEnd() {
        // The list is the first child of the cards node. A cast to a reference throws if it is
        // something else, so a changed layout fails here.
        auto& strip = dynamic_cast<common::CellListBase&>(*node("cards").children().front());
        strip.scrollTo(1000);
        wait(0.2s);
        settle();
    }
    // Counts through the whole tree, the given node included, so figures nested inside cards are
    // found too.
    static int figuresIn(const engine::Node& tree) {
        int figures = dynamic_cast<const Character*>(&tree) != nullptr;
        for (const engine::NodePtr& child : tree.children()) figures += figuresIn(*child);
        return figures;
    }
    static const RankList& kept(RankingType type) { return ixo.rank->getRankList(type); }
};

TEST_F(Leaderboards, TheStripGrowsByTwentyAndHoldsOnlyTheFiguresInSight) {
    enterAt(30);
    open(RANK);
    settle();
    EXPECT_EQ(text("cell_1.lab_name"), server.population().front()->nickname());
    // Seven scrolls bring only five more pages after the first. The sixth page starts at 101 and
    // holds that one entry, so the end is known and nothing more is asked.
    for (int page = 0; page < 7; ++page) scrollToEnd();
    EXPECT_THAT(firstPlacesAsked(), ElementsAre(1, 21, 41, 61, 81, 101));
    EXPECT_EQ(kept(RankingType::POWER).group.back().rank, 101);
    EXPECT_LE(figuresIn(node("cards")), 6);

    const int own = kept(RankingType::POWER).rank.value();
    EXPECT_EQ(text("own.rank"), std::to_string(own));
    // Ranks start at 1 and the entries at 0, hence the step down by one.
    open(ROLE_INFO_POP, {kept(RankingType::POWER).group.at(size_t(own - 1))});
    EXPECT_EQ(timesAsked("role.get.base"), 0) << "the player's own team is known";
    EXPECT_FALSE(node("pet_1").children().empty());
    back();

    tap("tab_2");
    tap("tab_1");
    // Coming back to a tab starts again with a single page of twenty, not with the 101 entries
    // from before.
    EXPECT_EQ(kept(RankingType::POWER).group.size(), 20u);
    back();
    EXPECT_TRUE(kept(RankingType::POWER).group.empty());
}

TEST_F(Leaderboards, EachTabHasItsCardsAndItsPopUp) {
    enterAt(30, [](server::Role& role) { server::allGuilds(role.world); });
    const server::Role& best = *server.population().front();
    open(RANK);
    tap("cell_1");
    EXPECT_EQ(text("lab_guild"), best.data().group_data().name());
    back();
    // The pop-up still opens when its request is refused, with the guild and the pets left empty.
    refuse("role.get.base");
    tap("cell_2");
    tap("btn_confirm");
    EXPECT_TRUE(text("lab_guild").empty() && node("pet_1").children().empty());
    mend();
    back();

    tap("tab_2");
    tap("cell_1");
    EXPECT_EQ(text("lab_owner"), kept(RankingType::PETS).group.at(0).snap.nickname);
    back();
    tap("tab_3");
    tap("cell_1");
    EXPECT_EQ(text("cell_1.lab_count"),
              std::to_string(kept(RankingType::ACHIEVEMENTS).group[0].num));
    tap("tab_4");
    EXPECT_EQ(text("own.name") + text("own.rank"), "暂无公会Unranked");
    tap("cell_1");
    EXPECT_EQ(text("lab_master"), kept(RankingType::GUILDS).group.at(0).guild.master);
    back();

    tap("tab_5");
    EXPECT_EQ(text("own.rank"), "0") << "only the first page has a word for no rank";
    // This board comes whole, in one reply without pages, so scrolling to its end must send no
    // further request.
    EXPECT_FALSE(lastAsked<pb::RankReq>("get.rank.list").has_start_idx());
    const int requests = timesAsked("get.rank.list");
    scrollToEnd();
    EXPECT_EQ(timesAsked("get.rank.list"), requests);
    tap("cell_50");
    EXPECT_FALSE(node("pet_1").children().empty()) << "robots can be looked up too";
}

TEST_F(Leaderboards, ALateOrRefusedPageBlocksNothing) {
    enterAt(30);
    delay("get.rank.list", 0.5s);
    open(RANK);
    // The second opening overtakes the first, whose reply is still half a second away. When it
    // comes it must not fill the list that has been left.
    open(RANK, {RankingType::GUILDS});
    settle();
    EXPECT_TRUE(kept(RankingType::POWER).group.empty());
    EXPECT_TRUE(shows("cell_1.guild_power"));
    mend();

    tap("tab_1");
    refuse("get.rank.list");
    scrollToEnd();
    EXPECT_TRUE(says("get.rank.list"));
    mend();
    wait(2s);
    // A small drag after the refusal is enough to ask for the second page again, which makes 2 x
    // 20 = 40 entries.
    drag("cards", {-60, 0});
    EXPECT_EQ(kept(RankingType::POWER).group.size(), 40u);
}

TEST_F(Leaderboards, AReplyWithoutATotalShowsNoCards) {
    pb::RankResp resp;
    resp.mutable_petrank()->add_list()->mutable_pet()->set_id(42);
    // The reply is copied into the handler, so a later change to resp reaches the server only by
    // calling this again.
    const auto answer = [&] {
        server.answerWith(
            {{"get.rank.list", [resp](const server::Role&, const pb::RankReq&) { return resp; }}});
    };
    answer();
    enterAt(30);
    open(RANK, {RankingType::PETS});
    settle();
    // The total is unset and reads as 0, which outweighs the one entry in the list.
    EXPECT_FALSE(shows("cell_1"));

    resp.set_total(1);
    answer();
    // Leaving the tab and returning makes the screen ask again and get the reply with its total.
    tap("tab_1");
    tap("tab_2");
    tap("cell_1");
    EXPECT_FALSE(shows("btn_details")) << "nobody knows that pet";
}

TEST_F(Leaderboards, AnActivitysRankingReplacesTheOneBefore) {
    enter();
    pb::RankResp resp;
    pb::RechargeRank& ranking = *resp.mutable_recharge_actvy();
    ranking.set_rank(57);
    ranking.set_recharge_count(680);
    ranking.add_list()->mutable_role()->mutable_snap()->set_nickname("Bob");
    // The same reply twice must leave one entry, not two, and an empty reply after it must not
    // wipe the list. The entry carries no rank of its own and gets 1 from its place.
    for (const pb::RankResp& reply : {resp, resp, pb::RankResp()})
        ixo.rank->addRank(RankingType::ACTIVITY_RECHARGES, reply);
    const RankList& list = kept(RankingType::ACTIVITY_RECHARGES);
    ASSERT_EQ(list.group.size(), 1u);
    EXPECT_EQ(list.group[0].rank, 1);

    const auto panel = engine::make<RoleInfo>(RoleInfo::RECHARGE);
    panel->updateUI(list);
    EXPECT_EQ(panel->get("rank").describe(), "57");
    EXPECT_EQ(panel->get("value").children().at(0)->describe(), "680");
}

}  // namespace game::rank
