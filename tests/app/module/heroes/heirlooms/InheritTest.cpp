/*
 * Plays through the heirlooms, from waking one to enchanting its values. An enchantment leaves a
 * pending result, which the player keeps or gives up, and the server settles it through
 * inherit.save. The tests follow such a result through refusals, reopened screens, a lost line and
 * a new login, and compare the leader's power with the server's or with that after logging in
 * again.
 */
#include "app/Play.h"
#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/heirlooms/Heirlooms.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "app/services/heroes/InheritData.h"
#include "proto/inherit.pb.h"

using namespace game;
using namespace game::heirlooms;

namespace {

class Heirlooms : public Play {
protected:
    static const InheritData::Heirloom& first() { return ixo.inherit->allInherit.at(1); }
    // The batch button changes its label while a result waits, so its text tells the state.
    static bool pending() { return text("btn_ten") == ixo.text("inherit.keep_result"); }
    // Brings the stock to exactly count, so the amount given is negative when more is held.
    void holdMaterials(int count) { give(ITEM_INHERIT_ID, count - common::held(ITEM_INHERIT_ID)); }
};

TEST_F(Heirlooms, OneWakesAndStrengthensTheLeaderAtOnceAndForGood) {
    enterRich(deserveHeirlooms);
    // Both are taken before waking: the popup must still name the old power of the team while the
    // model already has the new one.
    const int64_t team = ixo.user->formation.pve.power, leader = getPow(LEADER);
    open(character::CHARACTER);
    tap("b_inherit");
    tap("btn_awake");
    ASSERT_TRUE(until([] { return shows(INHERIT_SUCCESS_POP); }));
    EXPECT_TRUE(says(std::to_string(team)));
    EXPECT_GT(ixo.user->formation.pve.power, team);
    tap("closeButton");
    EXPECT_EQ(text("attri_1.value"), "4500");
    back();

    const int64_t stronger = getPow(LEADER);
    EXPECT_GT(stronger, leader);
    EXPECT_TRUE(says(std::to_string(stronger)));
    enterAgain();
    EXPECT_EQ(getPow(LEADER), stronger);
}

TEST_F(Heirlooms, ConditionsAreLookedAtAnewAtEachOpening) {
    enterRich(deserveHeirlooms);
    // Only the client's copy loses its stars. The server still has 7, so the awakening succeeds
    // once they are put back.
    const int stars = std::exchange(ixo.user->pets.getPet(LEADER)->star, 1);
    open(INHERIT);
    EXPECT_TRUE(shows("cond_2.unmet"));
    EXPECT_FALSE(node("btn_awake").bright());
    back();
    ixo.user->pets.getPet(LEADER)->star = stars;
    open(INHERIT);
    EXPECT_TRUE(node("btn_awake").bright());

    delay("inherit.awake", 2s);
    tap("btn_awake");
    // Closed with the answer on its way. The screen opened next must show the heirloom awake, but
    // not the popup of the earlier one.
    ixo.game->closeUI(INHERIT, false);
    settle();
    open(INHERIT);
    wait(2s);
    EXPECT_TRUE(shows("btn_one"));
    EXPECT_FALSE(shows(INHERIT_SUCCESS_POP));
}

TEST_F(Heirlooms, AResultIsKeptWithItsFlashes) {
    enterRich(withHeirlooms(1));
    // One enchantment costs 4, so 13 allow a batch of three and leave 1.
    holdMaterials(13);
    open(INHERIT);
    EXPECT_EQ(text("btn_ten"), "Enchant ×3");
    tap("btn_ten");
    EXPECT_EQ(common::held(ITEM_INHERIT_ID), 1);
    EXPECT_EQ(text("t_ten"), ixo.text("inherit.left_of", 49, 50));
    // Copies, since keeping the result changes the heirloom that first() refers to.
    const std::vector<int> before = first().value, changes = first().curEffects;

    // A refused save must leave the result waiting, even after the screen is closed and opened
    // again.
    refuse("inherit.save");
    tap("btn_ten");
    ixo.game->hideMsg();
    wait(0.5s);
    mend();
    back();
    open(INHERIT);
    ASSERT_TRUE(pending());
    tap("btn_ten");
    for (size_t i = 0; i < 5; ++i) {
        const std::string row = "attri_" + std::to_string(i + 1);
        EXPECT_EQ(text(row + ".value"), std::to_string(before[i] + changes[i]));
        // A value that didn't change gets no flash.
        EXPECT_EQ(node(row + ".n_eff").children().empty(), changes[i] == 0);
        EXPECT_FALSE(shows(row + ".change"));
    }
    tap("btn_ten");
    EXPECT_TRUE(tells("inherit.too_few_materials"));
    EXPECT_EQ(timesAsked("inherit.add"), 1);
    EXPECT_EQ(getPow(LEADER), role().data().leader().power());
}

TEST_F(Heirlooms, AGoodResultIsGivenUpOnlyAfterAQuestionOrByAnotherChoice) {
    enterRich(withHeirlooms(1));
    const std::vector<int> before = first().value;
    open(INHERIT);
    tap("choice_3");
    tap("btn_one");
    // The first tap enchants. The second would give up the good result, so it brings the question
    // instead.
    tap("btn_one");
    tap("btn_cancel");
    EXPECT_TRUE(pending());
    tap("btn_one");
    back();
    EXPECT_TRUE(shows(INHERIT) && pending()) << "only the question is closed";
    tap("btn_one");
    tap("btn_confirm");
    EXPECT_FALSE(pending());

    tap("btn_one");
    // Another choice gives the result up without asking, which makes the second save, again with
    // 0.
    tap("choice_1");
    EXPECT_FALSE(pending());
    EXPECT_EQ(timesAsked("inherit.save"), 2);
    EXPECT_EQ(lastAsked<pb::InheritSaveReq>("inherit.save").save(), 0);
    enterAgain();
    EXPECT_EQ(first().value, before);
}

TEST_F(Heirlooms, ABatchOfOneCountsAsASingleOneAndMidnightRenewsTheCounts) {
    enterRich([](server::Role& role) {
        withHeirlooms(1)(role);
        // The batches of the day are used up, yet four materials make a batch of one, which is
        // counted among the single ones: 199 of 200 are left.
        role.data().mutable_inherit_list()->mutable_inherit(0)->set_count_10(50);
    });
    holdMaterials(4);
    open(INHERIT);
    tap("btn_ten");
    EXPECT_EQ(text("t_one"), ixo.text("inherit.left_of", 199, 200));
    EXPECT_EQ(text("t_ten"), ixo.text("inherit.left_of", 0, 50));
    ixo.center->inGame = true;
    skipTo("23:59:58");
    // Carries the clock from two seconds before midnight into the next day.
    wait(10s);
    EXPECT_EQ(text("t_one"), ixo.text("inherit.left_of", 200, 200));
    EXPECT_EQ(text("t_ten"), ixo.text("inherit.left_of", 50, 50));
}

TEST_F(Heirlooms, AResultOutlivesALostLine) {
    enterRich(withHeirlooms(2));
    open(INHERIT);
    tap("cell_2");
    tap("choice_3");
    tap("btn_one");
    const int64_t before = getPow(LEADER);
    cutLine();
    // The tap keeps the result while there is no line, and it must take effect after reconnecting
    // without another tap.
    tap("btn_ten");
    tap("ConnectAlert.btn_confirm");
    ASSERT_TRUE(until([] { return !pending(); }));
    EXPECT_GT(getPow(LEADER), before);
}

TEST_F(Heirlooms, AFullOneTakesNoMore) {
    // At 101 percent whole division leaves no value under its most: 50 stays 50 and 200 becomes
    // 202.
    enterRich(withHeirlooms(1, 101));
    open(INHERIT);
    EXPECT_EQ(text("attri_5.value"), "MAX");
    EXPECT_FALSE(node("btn_one").bright() || node("btn_ten").bright() || shows("t_one"));
    tap("btn_source");
    EXPECT_TRUE(shows(common::DROP_DETAIL));
}

}  // namespace
