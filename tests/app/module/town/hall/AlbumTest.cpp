/*
 * Leafs through the hall's albums of pets and equipment and opens the screen of their bonuses.
 * Cards, figures and counts are compared with the model. Where numbers matter, keepPets empties
 * the collection before the role enters and give adds single finds afterwards. petsOf supplies the
 * expected order of the cards, figureOn the figure that is really drawn on one, and turn waits for
 * a page to settle before the next check.
 */
#include "app/Play.h"
#include "app/components/figures/Character.h"
#include "app/config/Folders.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/town/hall/InHall.h"
#include "app/services/town/AchievementManager.h"
#include "engine/anim/SkeletonAsset.h"
#include "engine/debug/Fingers.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Bar.h"
#include "proto/collection.pb.h"

namespace game::hall {
namespace {

using achi::EquipTab;

class Albums : public InHall<Play> {
protected:
    // Uses the client's own sorting, so the tests check that the album follows this order, not
    // that the order itself is right.
    static std::vector<int64_t> petsOf(Job job) {
        const PetListData& pets = ixo.user->pets;
        return pets.sort(pets.getPetListByType(job), PetListData::Order::STAR).pets;
    }
    static const Character& figureOn(const std::string& card) {
        // at throws if the card has no figure and the cast throws if the child is something else,
        // so a missing figure fails the test instead of crashing it.
        return dynamic_cast<Character&>(*node(card + ".n_char").children().at(0));
    }
    static void turn(const char* arrow) {
        tap(arrow);
        // Long enough for a page to finish turning. The test of taps during a turn uses 0.2s to
        // stay within it.
        wait(0.6s);
    }
};

TEST_F(Albums, PagesAndTabsShowEveryPetAndThoseOwnedInColour) {
    enterAt(30, [](server::Role& role) { keepPets(role, {}); });
    open(CARD_MAIN);
    tap("b_pet");
    EXPECT_EQ(lastAsked<pb::CollectListReq>("get.card.info").type(), "pet");
    EXPECT_EQ(text("t_count"), "0 found, 1 more to the next level.");
    EXPECT_FALSE(shows("b_previous"));
    EXPECT_EQ(figureOn("card_1").skeleton()->effect(), engine::Effect::Grey);

    const std::vector<int64_t> mages = petsOf(Job::MAGE);
    ASSERT_GT(mages.size(), 6u);
    // With six cards to a page, index 6 is the first card of the second page. The list was sorted
    // before the gift, so the checks below also rely on a new pet not changing its place.
    give(mages[6]);
    turn("b_next");
    EXPECT_EQ(figureOn("card_1").data().id, petsOf(Job::GENERAL).at(6));
    tap("tab_3");
    EXPECT_EQ(text("card_1.t_name"), getRoleName(mages[0]));
    turn("b_next");
    EXPECT_FALSE(figureOn("card_1").skeleton()->effect());
    while (shows("b_next")) turn("b_next");
    // The last page is full only if the number divides by six: 8 mages would leave two cards there
    // and card_6 hidden. The page before it is full in any case.
    EXPECT_EQ(shows("card_6"), mages.size() % 6 == 0);
    turn("b_previous");
    EXPECT_TRUE(shows("card_6"));
}

TEST_F(Albums, OnlyThePageOnShowKeepsItsFigures) {
    enterAt(30);
    open(CARD_PET, {AlbumKind::PETS});
    wait(0.5s);
    const std::string id = std::to_string(figureOn("card_1").data().id);
    const std::string file = SPINE_PATH + id + "/" + id;
    // Weak pointers watch the assets without keeping them alive. Once the page has turned, both
    // the skeleton and its texture must have been released, so nothing else may still hold them.
    const std::weak_ptr figure = engine::SkeletonAsset::get(file);
    const std::weak_ptr picture = engine::pictures::texture(file + ".png");
    turn("b_next");
    EXPECT_TRUE(figure.expired());
    EXPECT_TRUE(picture.expired());
}

TEST_F(Albums, ATabChosenWhileAPageTurnsShowsItsOwnFirstPage) {
    enterAt(30);
    open(CARD_PET, {AlbumKind::PETS});
    for (const char* button : {"b_next", "tab_2", "tab_4"}) {
        wait(0.2s);
        // Each button is pressed 0.2s after the one before, while the page is still moving. The
        // last tab has to win: its first page lies exactly in place and no leftover page number
        // shows the previous arrow.
        engine::fingers::putOn(node(button));
        engine::fingers::release();
    }
    wait(1s);
    EXPECT_EQ(node("n_turn").children().at(0)->screenRect(), node("n_turn").screenRect());
    EXPECT_EQ(figureOn("card_1").data().id, petsOf(Job::THIEF).at(0));
    EXPECT_FALSE(shows("b_previous"));
}

TEST_F(Albums, OnlyAPetThatIsOwnedCanBeFed) {
    enterAt(30, [](server::Role& role) { keepPets(role, {}); });
    // Only the second card belongs to an owned pet. The first stays unknown, so its feeding button
    // must answer with the message instead of opening the screen.
    give(petsOf(Job::GENERAL).at(1));
    open(CARD_PET, {AlbumKind::PETS});
    tap("card_1.i_card");
    tap("b_feed");
    EXPECT_TRUE(says("You have not met yet."));
    tap("closeButton");
    tap("card_2.i_card");
    tap("b_feed");
    EXPECT_TRUE(shows(character::CHARACTER_FEED));
}

TEST_F(Albums, APieceStaysCollectedAtItsBestAfterItHasGone) {
    enterAt(30);
    const int64_t jewel = achi::getEquipByType(EquipTab::JEWELS).at(0);
    give(jewel);
    does({server::Deed::EQUIP_LEVEL, jewel, 12, 12});
    does({server::Deed::EQUIP_STAR, jewel, 5, 5});
    // The piece is taken away after its best level and stars have been reported. The album must go
    // on showing those values.
    give(jewel, -1);

    // Both albums share CARD_PET. Opening the pets first shows that the equipment does not inherit
    // the earlier content.
    open(CARD_PET, {AlbumKind::PETS});
    tap("CardPet.btn_close");
    open(CARD_PET, {AlbumKind::EQUIPMENT});
    tap("tab_6");
    tap("card_2.i_card");
    EXPECT_EQ(text("t_level"), "Lv.0");
    // A piece that was never collected is shown at level 0 without asking the server.
    EXPECT_EQ(timesAsked("get.card.equip.info"), 0);
    tap("closeButton");

    refuse("get.card.equip.info");
    tap("card_1.i_card");
    tap(saying("All right"));
    // The window opens only with an answer. After a refusal the same card must still work and ask
    // again.
    EXPECT_FALSE(shows(ACHI_EQUIP_NORMAL));
    mend();
    tap("card_1.i_card");
    EXPECT_EQ(text("t_level"), "Lv.12");
    // Five stars fill half the bar, so the full bar stands for ten.
    EXPECT_EQ(node<engine::Bar>("AchiEquipNormal.stars").percent(), 50);
}

TEST_F(Albums, AWeaponOfAnotherJobIsShownOnABodyOfThatJobAndTheLeadersSex) {
    enterAt(30);
    const int64_t leader = ixo.user->leader.id;
    for (const int64_t weapon : achi::getEquipByType(EquipTab::WEAPON)) {
        const Job job = ixo.data->get<EquipRow>(weapon).Job;
        // A GENERAL weapon and one of the leader's job are shown on the leader. For other jobs
        // leaderId picks the body by the weapon's job and the leader's sex, so that the figure
        // fits the weapon.
        const bool own = job == Job::GENERAL || job == getCharacterRow(LEADER)->Job_Type;
        const auto* pop = ixo.game->openUI(ACHI_EQUIP_SPINE, {weapon, int(Seat::WEAPON)});
        const Character& wearer = pop->get<Character>("wearer");
        EXPECT_EQ(wearer.skeleton()->character(), own ? leader : leaderId(job, sexOf(leader)));
        EXPECT_EQ(wearer.data().weapon, weapon);
    }
}

TEST_F(Albums, TheirLevelsStrengthenTheHeroesAsTheBonusesSay) {
    enterAt(30, [](server::Role& role) { keepPets(role, {}); });
    refuse("get.card.info");
    open(CARD_ATTRI);
    tap(saying("All right"));
    EXPECT_FALSE(says("Companions found"));
    mend();
    open(CARD_ATTRI);
    // The bonus screen asks without a type, whereas the pet album sends "pet".
    EXPECT_FALSE(lastAsked<pb::CollectListReq>("get.card.info").has_type());
    EXPECT_EQ(text("n_cell_1.t_next"), "Companions for the next level: 1");

    give(FRIEND);
    EXPECT_EQ(role().data().attr_bonus().total().value().patk(), 50);
    // The one new pet brings a bonus of 50 to patk. The client must add it to the leader's power
    // just as the server does.
    EXPECT_EQ(getPow(LEADER), role().data().leader().power());
    open(CARD_ATTRI);
    EXPECT_EQ(text("n_cell_1.t_count"), "Companions found: 1");
    EXPECT_EQ(text("n_cell_1.t_next"), "Companions for the next level: 10");
}

}  // namespace
}  // namespace game::hall
