/*
 * Opens the rule and reward screens and reads their texts back from the rows of the list they
 * fill. Most checks go through one helper that collects the labels of a given name in row order,
 * so they cover which rows exist as well as what they say. Reward tables are also called directly,
 * and the boss table is replaced with a few rows made for the test.
 */
#include "app/Play.h"
#include "app/config/challenge/Boss_Paiming.h"
#include "app/config/table/Tables.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/common/rulers/RankRewards.h"
#include "app/module/common/rulers/RulerBaseController.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "proto/activity.pb.h"

using namespace game;
using namespace game::common;
using testing::ElementsAre;

namespace {

class Ruler : public Play {
protected:
    void SetUp() override { enter(); }
    /// What the labels of this name say, from the top.
    static std::vector<std::string> all(const char* name) {
        std::vector<std::string> texts;
        // Rows of different kinds share the list, so those without such a label are skipped rather
        // than counted as empty.
        for (const engine::Node* row : node<engine::ListView>("listView").items())
            if (const auto* label = row->find<engine::Label>(name)) texts.push_back(label->text());
        return texts;
    }
};

}  // namespace

TEST_F(Ruler, EachTextIsNumberedFromOneWithItsEmptyLines) {
    auto& ruler = dynamic_cast<RulerBaseController&>(open(SMELT_RULER));
    // The screen holds three texts, and numbering starts again with each.
    EXPECT_EQ(std::ranges::count(all("IDText"), "1."), 3);
    node<engine::ListView>("listView").clear();
    // Four lines come out of this: "a", an empty one, "b", and another empty one after the final
    // line break. Empty lines use up a number too. The list is cleared first because parsing adds
    // rows to it.
    ruler.parseIDString("a\n\nb\n");
    EXPECT_THAT(all("IDText"), ElementsAre("1.", "2.", "3.", "4."));
    tap("closeButton");
    EXPECT_TRUE(until([] { return !shows(SMELT_RULER); }));
}

TEST_F(Ruler, BossRanksAreThoseOfTheStageInRowsOfOneWidth) {
    const ItemCount coin{161020008, 5};
    // The second value is the stage, so opening with 7 leaves out the row for stage 8. One rank is
    // named alone, two make a range, and -1 as the second leaves the range open: {501, -1} reads
    // "Rank 501 and below".
    ixo.data->put<Boss_PaimingRow>({{1, 7, {1}, {coin, coin, coin}},
                                    {2, 8, {2}, {coin}},
                                    {3, 7, {11, 50}, {coin}},
                                    {4, 7, {501, -1}, {}}});
    open(WORLD_BOSS_RANK_RULER, {7});
    EXPECT_THAT(all("labText"), ElementsAre("Rank 1", "Ranks 11–50", "Rank 501 and below"));
    for (const engine::Node* row : node<engine::ListView>("listView").items())
        if (const engine::Node* center = row->find("center")) {
            // The row with most rewards sets the width for the others: 130 + 3 * 80 = 370, even
            // for the last row, which has none.
            EXPECT_EQ(center->width(), 130 + 3 * 80);
        }
    // No row has stage 9. The heading stays without ranks beneath it, and it is the last row but
    // one.
    open(WORLD_BOSS_RANK_RULER, {9});
    EXPECT_THAT(all("labText"), ElementsAre());
    EXPECT_THAT(all("headerText"), ElementsAre("Rank Rewards"));
    const auto& rows = node<engine::ListView>("listView").items();
    EXPECT_TRUE(rows.at(rows.size() - 2)->find("headerText")) << "only a gap follows";
}

TEST_F(Ruler, OtherTablesNameTheirRanks) {
    EXPECT_EQ(cupRewards().front().label, "Winner");
    EXPECT_EQ(cupRewards().back().label, "Last 8192");
    EXPECT_EQ(ladderRewards().front().label, "Rank 1");

    pb::ActivityConf conf;
    pb::ActivityCell& score = *conf.mutable_qjifen_conf()->add_rank_reward();
    // Bottom is the smaller rank number here, and it comes first in the label.
    score.set_bottom(4);
    score.set_top(10);
    EXPECT_EQ(scoreRewards(conf).at(0).label, "Ranks 4–10");
    // The configuration holds score rewards and nothing else, so the general activity table must
    // come out empty instead of borrowing them.
    EXPECT_TRUE(activityRewards(conf).empty());

    open(GUILD_PVP_REWARD_RULER);
    // Winning and losing each have their own section with equally many rows. Opened without a
    // level, the screen lists as many as level 3 has.
    EXPECT_EQ(all("labText").size(), 2 * guildWarRewards(3, true).size());
    open(GUILD_PVP_REWARD_RULER, {.level = 999});
    EXPECT_THAT(all("headerText"), ElementsAre("Win", "Defeat"));
    EXPECT_THAT(all("labText"), ElementsAre());
}

TEST_F(Ruler, TheWarOfTheFactionsHasSixPages) {
    for (int type = 1; type <= 6; ++type) {
        open(INF_RULER, {InfRules(type)});
        // Types count from 1 and title keys from 0, so type 1 takes the title ending in 0 and type
        // 6 the one ending in 5.
        EXPECT_EQ(text("titleText"), ixo.text("rules.influence_title_" + std::to_string(type - 1)));
        EXPECT_FALSE(all("IDText").empty());
    }
    // Type 7 would need the title ending in 6. That key may be logged here, and the screen must
    // open without rules rather than fail.
    allowLogged("rules.influence_title_6");
    open(INF_RULER, {InfRules(7)});
    EXPECT_TRUE(all("IDText").empty());
}
