/*
 * Plays through the hero panels, feeding and the picker as a user would, by tapping nodes and
 * reading what they show. Each test prepares the server's role while logging in, then compares the
 * screen with the client's model, the server's role or the requests that were sent. HeroPanels
 * covers the leader, pets and other players' heroes, Feeding the food and its levels, and Picker
 * the choice handed to a callback. Records built by hand stand for players whose data the server
 * wouldn't produce.
 */
#include <gmock/gmock.h>

#include "app/Play.h"
#include "app/Registry.h"
#include "app/config/heroes/Attribute.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/panel/EquipGridUI.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/services/social/RoleLookUp.h"
#include "engine/text/RichText.h"
#include "engine/ui/Bar.h"
#include "engine/ui/ScrollView.h"
#include "proto/feed.pb.h"
#include "server/game/GameServer.h"

using namespace game;
using namespace game::character;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class HeroPanels : public Play {
protected:
    // The number is drawn by the first child of n_pow, whose description is compared with plain
    // digits. An n_pow without children makes at() throw.
    static std::string power() { return node("n_pow").children().at(0)->describe(); }
};

TEST_F(HeroPanels, TheLeadersPanelLeadsToEquipmentSuitsAndGrowth) {
    enterAt(60, trainParty);
    const int64_t leader = ixo.user->leader.id;
    // The reference is used again after back(), which closes only what was opened on top and
    // returns to this panel.
    Controller& panel = open(CHARACTER);
    EXPECT_EQ(power(), std::to_string(role().data().leader().power()));
    EXPECT_FALSE(shows("b_guild"));
    tap("b_wuqi");
    EXPECT_EQ(node<Controller>("EquipSuit").arguments(equip::EQUIP_SUIT).id, leader);
    back();

    tap(*panel.getGuideButton("equip_neaklace").button);
    EXPECT_FALSE(shows(CHARACTER));
    // Copied, because the equipment screen that holds the arguments is closed before the test
    // ends.
    const equip::EquipOptions equipment = node<Controller>("Equip").arguments(equip::EQUIP);
    EXPECT_EQ(equipment.selectChar, leader);
    EXPECT_EQ(equipment.selectEquip, Seat::NECKLACE);
    back();

    tap("btn_py");
    EXPECT_FALSE(shows(CHARACTER));
    EXPECT_TRUE(shows(FOSTER));
}

TEST_F(HeroPanels, TheLevelAfterARebirthKeepsOffTheSets) {
    enterAt(200);
    open(CHARACTER);
    // Compares edges on the screen: the level's text has to end before the button of the sets
    // begins, even with what a rebirth adds to it.
    EXPECT_LT(node("t_level").screenRect().right(), node("b_wuqi").screenRect().x);
}

TEST_F(HeroPanels, LockedFunctionsLeaveThePanelOpen) {
    enter();
    Controller& panel = open(CHARACTER);
    tap(*panel.getGuideButton("equip_head").button);
    tap("btn_py");
    EXPECT_TRUE(shows(CHARACTER));
    EXPECT_EQ(node("t_level").position().x, -10) << "there is no badge beside it";

    // The plus is a child of the seat's button, so a button without children has none.
    const auto hasPlus = [&](const char* seat) {
        return !panel.getGuideButton(seat).button->children().empty();
    };
    EXPECT_TRUE(hasPlus("equip_ring"));
    EXPECT_FALSE(hasPlus("equip_weapon"));
}

TEST_F(HeroPanels, AnotherPlayersLeaderIsOnlyToLookAt) {
    enterRich();
    const server::Role& rival = server.addPlayer("Wilhelmina", 80);
    open(CHARACTER);
    back();
    showRoleAttri({.username = rival.username(), .nickname = "Wilhelmina"});
    settle();
    wait(0.5s);
    EXPECT_THAT(text("t_name"), HasSubstr("Wilhelmina"));
    EXPECT_EQ(power(), std::to_string(rival.data().leader().power()));
    // These buttons belong to the player's own leader and must be absent when a rival is viewed.
    for (const char* button : {"btn_py", "b_wuqi", "b_inherit", "b_guild"})
        EXPECT_FALSE(shows(button)) << button;
    // Taps go to points on the screen, since these places need not be buttons here. None of them
    // may open the attributes or leave a child on p_click.
    for (const char* place : {"i_card_rim", "b_mark", "key_12", "n_node", "p_click"})
        tapAt(node(place).screenRect().centre());
    EXPECT_TRUE(shows(CHARACTER));
    EXPECT_FALSE(shows(CHARACTER_ATTRI));
    EXPECT_TRUE(node("p_click").children().empty());
}

TEST_F(HeroPanels, AViewedRecordMayNameWhatThisClientLacks) {
    enter();
    // The ring's id and its card are made up, so a failed search may be logged without failing the
    // test.
    allowLogged("not find");
    HeroDetail odd{ixo.user->leader, {}, ""};
    odd.record.evolve = 3;
    odd.record.equip_list[Seat::RING] = EquipRecord{.id = 179999999, .cards = {77}};
    open(CHARACTER, {odd});
    EXPECT_EQ(text("t_name"), "");
    back();
    EXPECT_FALSE(shows(CHARACTER));
}

TEST_F(HeroPanels, ARivalsAptitudeGoesByHisOwnRebirths) {
    enterRich();
    HeroDetail rival{ixo.user->leader, {}, "Wilhelmina"};
    rival.record.star = 7;
    // The player's own rebirths differ from both of the rival's. If the grade were taken from
    // them, both rounds would show the same picture.
    ixo.user->leader.reincarnat_lev = {5};
    for (const auto& [reborn, grade] :
         {std::pair{std::vector<int>(), "qua_18"}, {std::vector{1}, "qua_20"}}) {
        // At star 7 the picture is qua_18 without a rebirth and qua_20 after one, so only this
        // list makes the difference.
        rival.record.reincarnat_lev = reborn;
        open(CHARACTER, {rival});
        EXPECT_THAT(node("grade").children().at(0)->children().at(0)->describe(), HasSubstr(grade));
        back();
    }
}

TEST_F(HeroPanels, OthersBondsAreLitByPosition) {
    enter();
    PetDetail pet{{.id = FRIEND, .level = 1, .star = 1, .evolve = 1}, {}, ""};
    pet.record.fate_list.fates = {{56020001, true}, {56019999, false}, {56019998, true}};
    open(pet::PET_PRO, {pet});
    EXPECT_FALSE(node("cell_1").get("lit").visible());
    EXPECT_TRUE(node("cell_2").get("lit").visible());
    EXPECT_FALSE(node("cell_3").get("lit").visible());
}

TEST_F(HeroPanels, EquipmentStarsFillThreeTiers) {
    enterAt(60, trainParty);
    HeroView hero = ownHero(LEADER);
    hero.account.emplace();  // without badges, for which these stars would have to be real
    const auto slot = engine::make<EquipGridUI>(Seat::WEAPON, [] {});
    const struct {
        int star;
        const char* tier;
        double percent;
    } cases[] = {
        {0, "star", 0}, {10, "star", 100}, {11, "moon", 0}, {22, "sun", 0}, {27, "sun", 50}};
    // The cases fit tiers of eleven steps: star / 11 picks the picture and star % 11 gives tenths
    // of the bar. So 10 is a full star, 11 an empty moon, and 27 is the sun with 5 tenths, or 50
    // percent.
    for (const auto& each : cases) {
        // value() throws when the seat is empty, so the leader must have been dressed by
        // trainParty.
        hero.record.equip_list[Seat::WEAPON].value().star = each.star;
        slot->updateUI(hero);
        EXPECT_THAT(slot->get("n_1.bg").describe(), HasSubstr(each.tier)) << each.star;
        EXPECT_EQ(slot->get<engine::Bar>("bar").percent(), each.percent) << each.star;
    }
}

TEST_F(HeroPanels, TheAttributeScreenTellsWhichPartnersAreThere) {
    // With just these two pets owned, the golden names depend on nothing else in the role.
    enterAt(30, [](server::Role& role) { keepPets(role, {FRIEND, SECOND_FRIEND}); });
    open(pet::PET_PRO, {.id = FRIEND});
    tap("cell_1");
    wait(1.5s);
    EXPECT_EQ(node<engine::ScrollView>("attri").offset().y, 0);
    // One flag for each piece that isn't white, in reading order: true where the red part is 245,
    // the gold of a partner who is there. White pieces are the plain words between and are
    // skipped.
    const auto lit = [](const char* line) {
        std::vector<bool> gold;
        for (const auto& piece : node(line).get<engine::RichText>("txt").elements())
            if (piece.style->color != engine::WHITE) gold.push_back(piece.style->color.r == 245);
        return gold;
    };
    // All partners of this bond are owned, so every flag is true, while the line below has gold
    // and other colours mixed.
    EXPECT_THAT(lit("line_10"), ElementsAre(true, true, true));
    EXPECT_THAT(lit("line_9"), ElementsAre(false, true, false, false, true));
    EXPECT_THAT(text("line_10.txt"), testing::EndsWith("Life +50."));
    EXPECT_FALSE(shows("attris.key_14"));
    tap("btn_detail");
    EXPECT_TRUE(says("Strength:"));
}

TEST_F(HeroPanels, APetThatIsNotOwnedHasTheAttributesOfItsFirstDay) {
    enterAt(30, [](server::Role& role) { keepPets(role, {}); });
    const Controller& screen = open(CHARACTER_ATTRI, {.id = FRIEND});
    // The guide has to wait until the screen has finished coming in, which takes up to 1.1
    // seconds.
    EXPECT_FALSE(screen.guideReady());
    wait(1.1s);
    EXPECT_TRUE(screen.guideReady());
    EXPECT_EQ(text("val_1"), "1");
    EXPECT_NE(text("val_9"), "0");
}

// ---- feeding -----------------------------------------------------------------------------------

constexpr int64_t CRUMB = 162010121, MEAL = 164010123;  // worth 10 and 120; a level takes 40

class Feeding : public Play {
protected:
    static double percent() { return node<engine::Bar>("exp").percent(); }
};

// The crumb fills 10 of 40, or 25 percent. The meal's 120 are exactly three levels, so the bar
// ends at 25 percent again.
TEST_F(Feeding, ABiteMovesTheBarAndAMealClimbsLevelsThatCount) {
    enterAt(30, trainParty);
    give(CRUMB, 1);
    give(MEAL, 1);
    const int64_t before = getPow(FRIEND);
    open(CHARACTER_FEED, {FRIEND});
    tap("item1");
    wait(1s);
    EXPECT_EQ(lastAsked<pb::FeedReq>("feed").target(), FRIEND);
    EXPECT_EQ(percent(), 25);
    // The only crumb is eaten, so this tap brings a message and no second request.
    tap("item1");
    EXPECT_TRUE(tells("common.too_few_items"));
    EXPECT_EQ(timesAsked("feed"), 1);

    tap("item3");
    wait(4s);
    EXPECT_EQ(getBaseData(FRIEND)->feed.level, 3);
    EXPECT_EQ(percent(), 25);
    // Three levels at 60 each make 180, and the next would add another 60.
    EXPECT_EQ(text("lab_attri_1"), "Life+180");
    EXPECT_EQ(text("lab_attri_grow_1"), "(+60)");
    EXPECT_FALSE(shows("lab_attri_4"));
    const int64_t after = getPow(FRIEND);
    EXPECT_GT(after, before);
    // Logging in again loads the role anew, so the power the client worked out while feeding must
    // equal the one it gets now.
    enterAgain();
    EXPECT_EQ(getPow(FRIEND), after);
}

TEST_F(Feeding, NothingIsLostAtTheTopOrWhenTheScreenClosesFirst) {
    enterAt(30, [](server::Role& role) {
        // One level below the top. A meal is worth three levels, but the climb must stop at 50.
        role.data().mutable_leader()->mutable_feed()->set_level(49);
    });
    give(MEAL, 2);
    open(CHARACTER_FEED);
    delay("feed", 2s);
    tap("item3");
    // Closed while the answer is still two seconds away, so the level must reach the model without
    // the screen.
    ixo.game->closeUI(CHARACTER_FEED);
    settle();
    mend();
    // The leader is named by 0 in the request, whereas a pet is named by its id.
    EXPECT_EQ(lastAsked<pb::FeedReq>("feed").target(), 0);
    EXPECT_EQ(ixo.user->leader.feed.level, 50);

    open(CHARACTER_FEED);
    EXPECT_EQ(percent(), 100);
    tap("item3");
    // Of two meals the first tap took one; the tap at the top took none.
    EXPECT_EQ(common::held(MEAL), 1);
}

// ---- the picker --------------------------------------------------------------------------------

class Picker : public Play {
protected:
    void pick(SelectOptions options) {
        // Replaces any callback in the options, so that a confirmed choice lands in chosen as ids.
        options.onSelect = [this](const std::vector<CharacterRecord>& heroes) {
            chosen.emplace();
            for (const CharacterRecord& hero : heroes) chosen->push_back(hero.id);
        };
        open(CHARACTER_SELECT, std::move(options));
    }
    // Empty until the picker confirms. A confirmed choice of nobody is an empty vector, which
    // differs from no answer at all.
    std::optional<std::vector<int64_t>> chosen;
};

TEST_F(Picker, ASingleChoiceMovesAndCanBeTakenBack) {
    enterRich();
    pick({.selects = {ixo.user->leader.id}});
    tap("cell_8");
    // With room for one, a new choice pushes out the last, so the count stays 1:1. Tapping the
    // same cell again leaves nobody.
    tap("cell_9");
    EXPECT_FALSE(node("cell_8").get("mark").visible());
    EXPECT_EQ(text("cmlabel"), "1:1");
    tap("cell_9");
    tap("btn_confirm");
    EXPECT_EQ(chosen, std::vector<int64_t>());
}

TEST_F(Picker, SeveralAreChosenUpToTheCountAndEmptyPlacesHandNobody) {
    enterAt(30, [](server::Role& role) { keepPets(role, {FRIEND, SECOND_FRIEND}); });
    pick({.validFunc = [](const CharacterRecord& hero) { return !isLeader(hero.id); },
          .sortFunc = [](const auto& a, const auto& b) { return a.id > b.id; },
          .selectCount = 2});
    // The larger id comes first, so cell_1 is SECOND_FRIEND and cell_2 FRIEND. The empty cell_5
    // takes the second place, which leaves none for cell_2, and it hands over no hero.
    for (const char* cell : {"cell_1", "cell_5", "cell_2"}) tap(cell);
    EXPECT_EQ(text("cmlabel"), "2:2");
    tap("btn_confirm");
    EXPECT_EQ(chosen, std::vector{SECOND_FRIEND});
}

}  // namespace
