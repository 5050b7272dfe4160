/*
 * Tests the garden as a screen of strolling pets and as the list in ixo.garden, from which the
 * reminders and free places are worked out. enterWithGarden sets the number of residents, and wait
 * and skip let the time pass until gifts are due. Requests are refused, delayed or inspected to
 * see that screen and list follow the server's answers. A touch is made of press and then letGo,
 * and the time between them decides what the pet does.
 */
#include "app/Play.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/town/hall/InHall.h"
#include "app/module/town/hall/garden/GardenPet.h"
#include "app/services/PointUtils.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/Touches.h"

namespace game::hall {
namespace {

using namespace engine;

class Garden : public InHall<Play> {
protected:
    static size_t strollers() { return node("move").children().size(); }
    // The place is an index into the garden's list, whose id names the node. The screen must be
    // open, and at throws for a place beyond the list.
    static GardenPet& pet(size_t place = 0) {
        return node<GardenPet>("pet_" + std::to_string(ixo.garden->list.at(place).id));
    }
    /// Wherever the pet is, also below a button.
    static void press(TimeSpan time) {
        pet().get("click").touched(TouchPhase::Began, {});
        wait(time);
    }
    static void letGo() {
        pet().get("click").touched(TouchPhase::Ended, {});
        // Gives a window the time to open, so that a check that none is shown means something.
        wait(0.5s);
    }
    // A gift may come in any of these three forms, so the tests compare the sum and not a single
    // one.
    static int64_t wealth() { return player().zcoin + player().diamond + player().pet_exp_pool; }
    static void closeGains() {
        ASSERT_TRUE(shows("ShowReward"));
        wait(2s);
        back();
    }
};

TEST(Strolling, APetTurnsAtTheEdgesAndChangesItsPaceThere) {
    // One step would pass both edges. The place is held at 906 and 0, both directions turn round,
    // and moveState goes from 1 to false.
    Stroll stroll{{905.5, 0.1}, 1, -1, 1};
    stroll.step();
    EXPECT_EQ(stroll.place, (Vec2{906, 0}));
    EXPECT_EQ(stroll.dirX, -1);
    EXPECT_EQ(stroll.dirY, 1);
    EXPECT_FALSE(stroll.moveState);
}

TEST_F(Garden, APetBringsItsGiftWhenItsTimeHasCome) {
    enterAt(30, [](server::Role& role) { keepPets(role, {FRIEND}); });
    EXPECT_TRUE(ixo.garden->hasPetFree());
    open(GARDEN);
    tap("b_pet");
    tap("cell_1");
    tap("b_ok");
    EXPECT_FALSE(ixo.garden->hasPoint());
    tap("b_get");
    // Collecting too early brings a message instead of a reward.
    EXPECT_TRUE(says("Nothing to collect yet."));
    const Vec2 start = pet().position();
    wait(1s);
    EXPECT_NE(pet().position(), start);

    skip(4h + 1min);
    EXPECT_TRUE(ixo.garden->hasPoint());
    // A pet whose gift is due stands still. The short press would open the removal window at other
    // times, but must not do so now.
    const Vec2 stop = pet().position();
    press(0.1s);
    letGo();
    EXPECT_FALSE(shows(GARDEN_PET_REMOVE));
    EXPECT_EQ(pet().position(), stop);

    const int64_t before = wealth();
    tap("p_reward");
    closeGains();
    EXPECT_GT(wealth(), before);
    // Tapping the gift of one pet asks for that pet alone; the button for all sends 0 instead.
    EXPECT_EQ(lastAsked<pb::BarGetRewardReq>("get.garden.reward").pet_id(), FRIEND);
    EXPECT_FALSE(pet().hasReward());
    EXPECT_FALSE(ixo.garden->hasPoint());
    const auto list = ixo.garden->list;
    ixo.game->closeUI(GARDEN);
    enterAgain();
    // The list must come back unchanged when the same role enters again, while changing the role
    // has to empty it.
    EXPECT_EQ(ixo.garden->list, list);
    ixo.center->changerole();
    EXPECT_TRUE(ixo.garden->list.empty()) << "the next role may have no garden";
}

TEST_F(Garden, TheRemindersCountGiftsFromTheirVerySecondAndFreePlaces) {
    enterWithGarden(10);
    EXPECT_FALSE(ixo.garden->hasPoint());
    // Ten residents fill the garden, so one fewer means a free place.
    ixo.garden->list.pop_back();
    EXPECT_TRUE(ixo.garden->hasPetFree());

    // A time equal to the server's now already counts for hasPoint, while a pet made with the same
    // time does not show its reward yet. The two comparisons differ in exactly this second.
    ixo.garden->list.push_back({1, ixo.time->serverTime()});
    EXPECT_TRUE(ixo.garden->hasPoint());
    EXPECT_FALSE(make<GardenPet>(GardenEntry{FRIEND, ixo.garden->list.back().time})->hasReward());
}

TEST_F(Garden, OneButtonTakesAllGiftsAlsoWhenTheGardenHasClosedMeanwhile) {
    enterWithGarden(10, 3);
    open(GARDEN);
    const int64_t before = wealth();
    // The answer takes two seconds and the screen closes after half a second, so it arrives when
    // no pets are on show. The gifts must still be booked and the list updated, with all ten
    // residents staying.
    delay("get.garden.reward", 2s);
    fingers::tap("b_get");
    wait(0.5s);
    ixo.game->closeUI(GARDEN);
    wait(3s);
    EXPECT_EQ(lastAsked<pb::BarGetRewardReq>("get.garden.reward").pet_id(), 0);
    EXPECT_GT(wealth(), before);
    EXPECT_EQ(ixo.garden->list.size(), 10u);
    EXPECT_FALSE(ixo.garden->hasPoint());
}

TEST_F(Garden, AHeldPetTellsItsTimeAndATappedOneMayLeave) {
    enterWithGarden(10);
    open(GARDEN);
    wait(2s);
    press(0.6s);
    // After two seconds of waiting and the hold, just under an hour is left.
    EXPECT_THAT(pet().get("n_time").describe(), testing::StartsWith("00:59:"));
    EXPECT_TRUE(pet().get("time").visible());
    picture("held");
    letGo();
    EXPECT_FALSE(pet().get("time").visible() || shows(GARDEN_PET_REMOVE));

    // 0.2s counts as a tap and offers to let the pet leave, while the 0.6s above counted as
    // holding and only showed the time.
    press(0.2s);
    letGo();
    refuse("remove.garden.pet");
    tap("b_ok");
    tap(saying("All right"));
    EXPECT_EQ(strollers(), 10u);
    mend();
    // After a refusal b_ok has no more effect in this window, even though the server answers
    // again. It has to be closed and opened anew before the pet can leave.
    tap("b_ok");
    EXPECT_EQ(strollers(), 10u);
    tap("GardenPetRemove.closeButton");
    press(0.2s);
    letGo();
    tap("b_ok");
    EXPECT_EQ(strollers(), 9u);
    EXPECT_TRUE(ixo.garden->hasPetFree());
}

TEST_F(Garden, NoMoreArePickedThanThereArePlacesAndTheBestStandFirst) {
    enterWithGarden(8);
    open(GARDEN);
    tap("b_pet");
    // With nobody picked, confirming must not send a request.
    tap("b_ok");
    EXPECT_EQ(timesAsked("add.garden.pet"), 0);

    tap("b_pet");
    // Eight residents leave two places, so the third tap, on cell_1, is turned down. Tapping
    // cell_2 again frees its place for cell_1, and the picks are then cell_3 and cell_1.
    for (const char* cell : {"cell_3", "cell_2", "cell_1"}) tap(cell);
    EXPECT_TRUE(says("The garden is full."));
    tap("cell_2");
    tap("cell_1");
    EXPECT_EQ(text("n_num"), "0");
    tap("b_ok");
    const auto picks = lastAsked<pb::BarAddPetReq>("add.garden.pet").pet_ids();
    ASSERT_EQ(picks.size(), 2);
    // Tuples compare from the left: qualification first, then stars, then the id to break ties.
    // The picks are sent in the order tapped, so the second one, from cell_1, must rank higher
    // than the one from cell_3.
    const auto rank = [](int64_t id) {
        return std::tuple(ixo.data->get<CharacterRow>(id).Qualifications,
                          ixo.user->pets.getPetDataById(id)->star, id);
    };
    EXPECT_GT(rank(picks[1]), rank(picks[0]));
    EXPECT_EQ(strollers(), 10u);
}

TEST_F(Garden, ItAsksAgainAfterARefusalAndDropsWhoHasLeftElsewhere) {
    enterWithGarden(2);
    refuse("get.garden.info");
    open(GARDEN);
    tap(saying("All right"));
    mend();
    tap("b_pet");
    // Eight places are free beside two residents, which shows that the list was fetched after the
    // first request had been refused.
    EXPECT_EQ(text("n_num"), "8");
    tap("cell_1");
    tap("b_ok");
    EXPECT_EQ(strollers(), 3u);

    // The address is kept to see that reopening reuses the node of a pet that stayed, instead of
    // building a new one.
    const Node* first = &pet();
    tap("Garden.btn_close");
    auto& residents = *role().data().mutable_bar_info()->mutable_bar_pets();
    // Changes the server's data behind the client's back. Only reopening the screen fetches it,
    // and the pet that has left must disappear then.
    residents.RemoveLast();
    open(GARDEN);
    EXPECT_EQ(strollers(), 2u);
    EXPECT_EQ(&pet(), first);

    residents.Add()->set_pet_id(7);  // nobody whom the tables know
    tap("Garden.btn_close");
    open(GARDEN);
    wait(1s);
    EXPECT_EQ(strollers(), 3u);
}

TEST_F(Garden, PetsSpeakOneAtATime) {
    enterWithGarden(10);
    open(GARDEN);
    wait(1s);
    const auto speakers = [] {
        return std::ranges::count_if(node("move").children(), [](const engine::NodePtr& pet) {
            // The cast is unchecked, so the node "move" may hold nothing but pets.
            return static_cast<GardenPet&>(*pet).speaks();
        });
    };
    ptrdiff_t most = 0;
    for (int turn = 0; turn < 8; ++turn) {
        wait(10s);
        most = std::max<ptrdiff_t>(most, speakers());
    }
    // Exactly 1 rules out both two pets speaking together and a garden that stays silent in all
    // eight samples.
    EXPECT_EQ(most, 1);
}

TEST_F(Garden, PetsTalkEveryTenSecondsForFive) {
    enterWithGarden(1);
    open(GARDEN);
    // The moment the bubble appears is the zero point. It still shows at 4.9s, is gone at 5.1s and
    // is back at 10.1s.
    ASSERT_TRUE(until([] { return pet().get("n_action").visible(); }));
    wait(4.9s);
    EXPECT_TRUE(pet().get("n_action").visible());
    wait(0.2s);
    EXPECT_FALSE(pet().get("n_action").visible());
    wait(5s);
    EXPECT_TRUE(pet().get("n_action").visible());
}

}  // namespace
}  // namespace game::hall
