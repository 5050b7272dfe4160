/*
 * Puts the story's figures, talks and effects into a running scene and checks where they are, what
 * they play and whom they call back. Road enters the game and adds an empty node; stand() places
 * figures on it and updates them each frame, so wait() and frames() move them. Callbacks made by
 * note() gather in one list, which shows their order and that none came twice. Errands adds a task
 * giver and prepared server replies, and follows a task from its mark through the talks to its
 * end.
 */
#include "app/Play.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/story/Talk.h"
#include "app/config/table/Tables.h"
#include "app/manager/LayerManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/story/ParticleNode.h"
#include "app/module/story/StoryDepth.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "app/module/story/rewards/MainItemFly.h"
#include "app/module/story/talks/EventImageUI.h"
#include "app/module/story/talks/ScreenDialog.h"
#include "app/services/town/TaskManager.h"
#include "engine/scene/Director.h"
#include "engine/ui/Button.h"
#include "proto/task.pb.h"
#include "server/game/GameServer.h"

using namespace game;
using namespace game::story;
using engine::make;
using testing::ElementsAre;

namespace {

constexpr int64_t BEAR = 10010046, KNIGHT = 11000001;
/// The first acts and talks unasked, the second strolls, the third talks to whoever comes near.
constexpr int64_t GRANNY = 60010001, MAYOR = 60010003, BAKER = 60010006;

class Road : public Play {
protected:
    Road() {
        enter();
        const auto road = make<engine::Node>();
        engine::director().scene()->add(road);
        road_ = road.get();
    }

    CharacterNPC& stand(NPCOptions options) {
        // A position of 0, 0 counts as not given, so a figure cannot be placed there. Many
        // distances below start from this 500.
        if (options.pos == engine::Vec2{}) options.pos = {500, 160};
        const auto figure = make<CharacterNPC>(options);
        road_->add(figure);
        // The function belongs to the figure, so it holds a plain pointer; holding the owning one
        // would keep the figure alive through itself.
        figure->perFrame([figure = figure.get()](double seconds) { figure->update(seconds); });
        return *figure;
    }
    std::function<void()> note(std::string what) {
        return [this, what] { heard.push_back(what); };
    }
    static bool speaks(const CharacterNPC& figure) { return figure.topNode().find("chatter"); }

    // Owned by the scene. It in turn holds the figures, so a reference from stand() is good only
    // until the figure leaves the road.
    engine::Node* road_;
    std::vector<std::string> heard;
};

}  // namespace

// ---- movement ----------------------------------------------------------------------------------

TEST_F(Road, AFigureFacesItsWayAndArrivesOnTheSpot) {
    CharacterNPC& bear = stand({.cid = BEAR});
    // The way from 500 to 399 takes 1.01 seconds at this speed: half of a second brings the bear
    // to 450, and 0.6 more are enough to arrive.
    bear.speed = 100;
    bear.touchmove = true;
    bear.walk(399, note("there"));
    EXPECT_EQ(bear.direction(), Facing::LEFT);
    EXPECT_EQ(bear.state(), "move");
    wait(0.5s);
    EXPECT_NEAR(bear.x(), 450, 2);
    wait(0.6s);
    EXPECT_EQ(bear.position(), (engine::Vec2{399, 160}));
    EXPECT_EQ(bear.state(), "idle");
    // Arriving sets the speed back to 300 and clears touchmove, so a speed set beforehand holds
    // for one way.
    EXPECT_EQ(bear.speed, 300);
    EXPECT_FALSE(bear.touchmove);

    // The bear stands on 399 already. A way of no length must still call back, or a story waiting
    // for it would stop.
    bear.move(399, note("no way at all"));
    EXPECT_EQ(bear.direction(), Facing::RIGHT);
    EXPECT_EQ(bear.state(), "run");
    frames(2);
    EXPECT_THAT(heard, ElementsAre("there", "no way at all"));
}

TEST_F(Road, WhoeverWaitsForAnArrivalHearsOfItWhereverTheWayEnds) {
    CharacterNPC& bear = stand({.cid = BEAR});
    bear.move(2000, note("led away"));
    // Replaces the way to 2000, whose callback is due although that place is not reached. The 30
    // units take a tenth of a second at speed 300.
    bear.move(470);
    wait(0.2s);
    EXPECT_EQ(bear.x(), 470);

    bear.move(2000, note("stopped"));
    bear.stopmove();
    frames(2);
    EXPECT_EQ(bear.x(), 470);

    bear.move(600, note("put beyond its end"));
    // Moves the bear past its target of 600. It must stay at 900 and count as arrived, not run
    // back.
    bear.pos(900);
    wait(0.2s);
    EXPECT_EQ(bear.x(), 900);

    // Starts a new way from inside the arrival of the old one. Finishing the old way must not wipe
    // out the new target or its callback.
    bear.move(1000, [&] { bear.move(950, note("sent on")); });
    frames(3);
    // Happens in the middle of the run, which must go on with the other character's figure.
    bear.changeCharacter(KNIGHT);
    EXPECT_EQ(bear.state(), "run");
    wait(1s);
    EXPECT_EQ(bear.x(), 950);
    EXPECT_THAT(heard, ElementsAre("led away", "stopped", "put beyond its end", "sent on"));
}

// ---- actions -----------------------------------------------------------------------------------

TEST_F(Road, AnActionCallsBackAfterItsLastPlayAndTheDeadStayDown) {
    CharacterNPC& knight = stand({.cid = KNIGHT});
    const TimeSpan once(knight.spine().duration(action::WIN));
    EXPECT_EQ(knight.topNode().position().y, knight.weight().height + 10);
    knight.playAction(action::WIN, {.loop = 3, .callback = note("cheered")});
    // Just short of three plays nothing may be heard; the next wait passes the end at 3.0.
    wait(once * 2.9);
    EXPECT_THAT(heard, ElementsAre());
    wait(once * 0.2);
    EXPECT_EQ(knight.state(), "idle");

    knight.playAction(action::DEAD, {.loop = 2, .callback = note("fell")});
    wait(5s);
    EXPECT_EQ(knight.state(), "dead");
    // Two plays were asked for, yet the figure is held on the last frame and does not fall back to
    // idle. What hangs above its head comes down to 30.
    EXPECT_EQ(knight.spine().trackTime(0), knight.spine().duration(action::DEAD));
    EXPECT_EQ(knight.topNode().position().y, 30);
    EXPECT_THAT(heard, ElementsAre("cheered", "fell"));
}

TEST_F(Road, NobodyWaitsForEverForAnAction) {
    CharacterNPC& knight = stand({.cid = KNIGHT});
    // Three cases in which an end would not come by itself: the action is playing already, it has
    // no end, or something else interrupts it. Each callback must come all the same, and in the
    // order of the calls.
    knight.playAction(action::IDLE, {.callback = note("plays already")});
    knight.playAction(action::WIN, {.loop = NPCAction::ENDLESS, .callback = note("endless")});
    knight.playAction(action::ATTACK, {.callback = note("walked off")});
    knight.walk(490);
    wait(1s);
    knight.playAction(action::ATTACK, {.callback = note("became another")});
    knight.changeCharacter(BEAR);
    wait(3s);
    EXPECT_THAT(heard, ElementsAre("plays already", "endless", "walked off", "became another"));
}

TEST_F(Road, AFigureComesAndGoesBehindAFlash) {
    CharacterNPC& granny = stand({.nid = GRANNY, .isadd = true});
    // One child is the flash, which must be gone after the wait; the rest is the figure's own.
    const size_t parts = granny.children().size() - 1;
    EXPECT_FALSE(granny.spine().shown());
    EXPECT_TRUE(says("Granny Tallow"));
    wait(0.4s);
    EXPECT_TRUE(granny.spine().shown());
    wait(1s);
    EXPECT_EQ(granny.children().size(), parts);

    granny.hideNPC();
    wait(1s);
    // The last use of granny: within the next half second she takes herself off the road, and the
    // reference is no longer good.
    EXPECT_FALSE(granny.spine().shown());
    wait(0.5s);
    EXPECT_TRUE(road_->children().empty());
}

TEST_F(Road, TheLeadersFigureWearsWhatTheRecordSays) {
    CharacterNPC& leader = stand({.leader = true});
    EXPECT_EQ(leader.cid(), ixo.user->leader.id);
    const double bare = leader.spine().poseBox().height;
    ixo.user->leader.equip_list[Seat::HEAD] = EquipRecord{.id = 171200002};
    leader.updateEquips();
    EXPECT_GT(leader.spine().poseBox().height, bare);
    // An id without a known figure must draw the bare head again, neither keeping the previous
    // piece nor failing.
    ixo.user->leader.equip_list[Seat::HEAD] = EquipRecord{.id = 171999999};  // unknown here
    leader.updateEquips();
    EXPECT_EQ(leader.spine().poseBox().height, bare);
    EXPECT_THROW(stand({.nid = 5}), std::invalid_argument);
}

// ---- an NPC's own life -------------------------------------------------------------------------

TEST_F(Road, AStrollGoesToAndFroAndLetsAStoryHaveItsWay) {
    CharacterNPC& bear = stand({.cid = BEAR});
    bear.addBehavior<RandMoveBehavior>({.speed = 400, .interval = 1, .acts = {1}});
    // One second of interval and 200 units at speed 400 make 1.5 seconds, so at 1.6 the bear is at
    // the left end, 500 - 200, and plays its action.
    wait(1.6s);
    EXPECT_EQ(bear.x(), 300);
    EXPECT_EQ(bear.state(), "win");
    bear.speed = 20;
    // 40 units at speed 20 take two seconds, longer than the interval, so the stroll would come
    // due on the way. It must wait until the told walk is over and then go on to the right end,
    // 500 + 200.
    bear.walk(340, note("told"));
    wait(2.1s);
    EXPECT_THAT(heard, ElementsAre("told"));
    EXPECT_TRUE(until([&] { return bear.x() == 700; }));
}

TEST_F(Road, WhoeverIsStoppedOnAStrollStaysAroundHisPlace) {
    CharacterNPC& mayor = stand({.nid = MAYOR, .isfixed = true});
    // Each round stops the mayor at the left end. If the stroll were then measured from there, it
    // would drift to 100 and beyond; it has to stay around the 500 where he was placed.
    for (int talk = 0; talk < 3; ++talk) {
        mayor.resumeBehaviors();
        EXPECT_TRUE(until([&] { return mayor.x() == 300; }));
        mayor.puaseBehaviors();
    }
    mayor.resumeBehaviors();
    wait(9s);
    EXPECT_GE(mayor.x(), 300);
}

TEST_F(Road, RandomActionsGoOnAlsoAfterDrawingIdle) {
    CharacterNPC& bear = stand({.cid = BEAR});
    // This action leaves the bear idle, with no visible change. The draws must go on after it, as
    // the attack below shows.
    bear.addBehavior<RandActionBehavior>({.interval = 0.5, .acts = {4}});
    wait(0.7s);
    bear.addBehavior<RandActionBehavior>({.interval = 0.5, .acts = {6}});
    wait(0.4s);
    EXPECT_EQ(bear.state(), "attack");
}

TEST_F(Road, TownsfolkTalkWhenTappedOrWhenTheLeaderComesNear) {
    // The leader takes no taps, so that he cannot catch those meant for the baker beside him.
    CharacterNPC& leader = stand({.leader = true, .pos = {100, 120}, .hitdisable = true});
    CharacterNPC& baker = stand({.nid = BAKER, .isfixed = true});
    baker.resumeBehaviors();
    // Resuming twice must not add the behaviours a second time.
    baker.resumeBehaviors();
    EXPECT_EQ(baker.getBehaviorCount(), 3);
    // 51 units to the side of the baker at 500 is too far; the 50 of the next step is near enough.
    leader.pos(449);
    wait(0.5s);
    EXPECT_FALSE(speaks(baker));
    leader.pos(450);
    frames(2);
    EXPECT_TRUE(says(ixo.string(baker.ninfo()->Random_Talk_ID)));
    // Leads the leader away again, so that the next bubble comes from the tap and not from his
    // being near.
    leader.pos(100);
    tap(baker.hitButton());
    EXPECT_TRUE(says(ixo.string(baker.ninfo()->Default_Talk_ID)));
    EXPECT_FALSE(says(ixo.string(baker.ninfo()->Random_Talk_ID)));
    wait(2.1s);
    tap(baker.hitButton());
    EXPECT_FALSE(speaks(baker)) << "he pauses after a bubble";

    // Lets the pause after the bubble run out, so that the silence below is due to the paused
    // behaviours alone.
    wait(2s);
    baker.puaseBehaviors();
    tap(baker.hitButton());
    EXPECT_FALSE(speaks(baker));

    CharacterNPC& visitor = stand({.nid = GRANNY});
    visitor.resumeBehaviors();
    EXPECT_EQ(visitor.getBehaviorCount(), 0) << "only fixed NPCs have a life of their own";
}

TEST_F(Road, ABubbleTurnsOnlyWhileTheScreensEdgeCutsItOff) {
    const auto bubble = make<BubbleDialog>(
        BubbleDialog::Options{.msg = "Mind the third step!", .dir = Facing::RIGHT, .clear = 60});
    road_->add(bubble);
    const auto button = make<engine::Button>("View/Common/btn/common_btn_1.png");
    // Lies over the bubble's right side when that stands at 600, and must not make it turn.
    button->setPosition(750, 350);
    road_->add(button);
    const auto leftAt = [&](double x) {
        bubble->setPosition(x, 300);
        wait(0.3s);
        return bubble->get("l_bg").visible();
    };
    EXPECT_FALSE(leftAt(600)) << "whatever else lies over it";
    EXPECT_TRUE(leftAt(1100));
    EXPECT_FALSE(leftAt(600));
}

TEST_F(Road, ABubbleIsAsLargeAsItsWordsAndStaysASecondAtLeast) {
    const auto back = [&](std::string words, Facing dir) {
        const auto bubble = make<BubbleDialog>(
            BubbleDialog::Options{.msg = words, .dir = dir, .clear = 0, .callback = note("gone")});
        road_->add(bubble);
        return bubble->get(dir == Facing::LEFT ? "l_bg" : "r_bg").boundingBox();
    };
    const engine::Rect small = back("a", Facing::RIGHT),
                       large = back(std::string(40, 'm') + " and more", Facing::LEFT);
    // A single letter still gets a box of 134. Long words widen it up to 310 and then make it
    // higher, and a bubble to the left reaches below x = 0 of its node.
    EXPECT_EQ(small.width, 134);
    EXPECT_LE(large.width, 310);
    EXPECT_GT(large.height, small.height);
    EXPECT_LT(large.x, 0);
    // With a clear of 0 the bubble still stays a second: nothing is heard at 0.9, both are gone at
    // 1.1.
    wait(0.9s);
    EXPECT_THAT(heard, ElementsAre());
    wait(0.2s);
    EXPECT_THAT(heard, ElementsAre("gone", "gone"));
    EXPECT_TRUE(road_->children().empty());
}

// ---- tasks -------------------------------------------------------------------------------------

namespace {

class Errands : public Road {
protected:
    Errands() {
        // Finds the first task that has a talk for both ends and the same NPC at both, so that one
        // figure can be followed all the way.
        for (const TaskRow& row : ixo.data->all<TaskRow>())
            if (!task && row.TALK && row.Ending_Talk && row.Accept_NPC == row.Submit_NPC)
                task = &row;
        server.answerWith({{"task.accept", accept}, {"task.submit", submit}});
        // The completed task 8 belongs to another NPC and must not give this one a mark. Number 7
        // is the one on offer here.
        ixo.user->tasks.assign(
            {{.guid = 8, .id = task->ID, .submit_npc = GRANNY, .is_completed = true}},
            {{.guid = 7, .id = task->ID, .camp_id = 70020001, .accept_npc = task->Accept_NPC}});
        // Placed after the tasks are set, so that the mark is there from the start.
        npc = &stand({.nid = task->Accept_NPC, .isfixed = true});
        npc->resumeBehaviors();
    }

    static pb::TaskAcceptResp accept(server::Role&, const pb::TaskAcceptReq& req) {
        pb::TaskAcceptResp resp;
        resp.mutable_task()->set_ins_id(77);
        resp.mutable_task()->set_id(req.task_id());
        resp.mutable_task()->set_submit_npc(req.npc_id());
        // A target that is met already makes the task ready to hand in at once, which turns the
        // mark into "?".
        resp.mutable_task()->add_targeting()->set_is_fit(1);
        return resp;
    }
    static pb::TaskSubmitResp submit(server::Role&, const pb::TaskSubmitReq&) { return {}; }

    /// Taps the NPC and reads on to the end; answers the lines that were shown.
    int talk() {
        tap(npc->hitButton());
        int lines = 0;
        // Each tap turns one line, so the number of taps can be compared with linesOf().
        for (; shows("ScreenDialog"); ++lines) tap("ScreenDialog.hit");
        return lines;
    }
    // Follows the chain of talks until an id has no row: three linked rows give 1 + 1 + 1 + 0 = 3.
    // The chain must not lead back into itself.
    static int linesOf(int64_t talk) {
        const auto* row = ixo.data->find<TalkRow>(talk);
        return row ? 1 + linesOf(row->FOLLOW_TALK_ID) : 0;
    }
    // Joins both marks, so that comparing with "!" also checks that "?" is hidden.
    std::string mark() const {
        return std::string(npc->ques1Icon().visible() ? "!" : "") +
               (npc->quesIcon().visible() ? "?" : "");
    }

    const TaskRow* task = nullptr;
    CharacterNPC* npc;
};

}  // namespace

TEST_F(Errands, ATaskIsTakenOnAndHandedInAfterItsTalks) {
    EXPECT_TRUE(ixo.tasks->hasAcceptTask(70020003));
    EXPECT_FALSE(ixo.tasks->hasAcceptTask(70030001));
    EXPECT_EQ(mark(), "!");
    // Idle chatter gives way while the NPC has a task and comes back once the task is handed in.
    EXPECT_FALSE(npc->hasBehavior<Message11Behavior>());
    EXPECT_EQ(talk(), linesOf(task->TALK));
    EXPECT_EQ(lastAsked<pb::TaskAcceptReq>("task.accept").npc_id(), npc->nid());
    EXPECT_EQ(mark(), "?");
    EXPECT_EQ(talk(), linesOf(task->Ending_Talk));
    EXPECT_EQ(lastAsked<pb::TaskSubmitReq>("task.submit").task_ins_id(), 77);
    EXPECT_EQ(mark(), "");
    EXPECT_FALSE(ixo.user->tasks.tasks.has(77));
    EXPECT_TRUE(npc->hasBehavior<Message11Behavior>());
}

TEST_F(Errands, ARefusedTaskCanBeTriedAgain) {
    refuse("task.accept");
    talk();
    EXPECT_TRUE(says("Not now."));
    tap("btn_confirm");
    EXPECT_EQ(mark(), "!");
    mend();
    talk();
    EXPECT_EQ(mark(), "?");
}

TEST_F(Errands, ATaskIsTakenOnThoughItsGiverHasLeft) {
    delay("task.accept", 2s);
    tap(npc->hitButton());
    // The talk is still open and the request not yet sent. The reply must be taken in without the
    // figure, and npc may not be used from here on.
    npc->remove();
    while (shows("ScreenDialog")) tap("ScreenDialog.hit");
    wait(3s);
    EXPECT_TRUE(ixo.user->tasks.tasks.has(77));
}

TEST_F(Errands, ASecondTapWhileTheServerThinksAsksNothing) {
    delay("task.accept", 3s);
    tap(npc->hitButton());
    while (shows("ScreenDialog")) {
        wait(0.2s);
        // The place lies on the NPC, who stands at 500, 160. The same tap therefore turns the
        // lines and, once the talk is gone, falls on him while the request is under way.
        tapAt({500, 200});
    }
    wait(0.2s);
    tapAt({500, 200});
    EXPECT_EQ(mark(), "!");
    EXPECT_FALSE(shows("ScreenDialog"));
    wait(4s);
    EXPECT_EQ(timesAsked("task.accept"), 1);
}

TEST_F(Errands, AMarkGoesWithATaskThatWasSettledElsewhere) {
    // Removed from the data without word to the NPC, whose tap must then find nothing to offer and
    // clear the mark.
    ixo.user->tasks.accepts.remove(7);
    EXPECT_EQ(talk(), 0);
    EXPECT_EQ(mark(), "");
    EXPECT_EQ(timesAsked("task.accept"), 0);
}

// ---- the story's small pieces ------------------------------------------------------------------

TEST_F(Road, ATalkWithoutLinesIsOverAtOnce) {
    // Calls back before it returns and gives no dialog, so a caller has to expect null.
    EXPECT_EQ(ScreenDialog::show(5, note("over")), nullptr);
    EXPECT_THAT(heard, ElementsAre("over"));
}

TEST_F(Road, TheLongestLinesFitTheirBoxBelowTheirSpeaker) {
    for (const TalkSide side : {TalkSide::LEFT, TalkSide::RIGHT, TalkSide::NARRATOR}) {
        // Pairs compare by length first and by id on a tie, so this ends as the longest line of
        // the side.
        std::pair<size_t, int64_t> longest;
        for (const TalkRow& row : ixo.data->all<TalkRow>())
            if (row.SIDE == side)
                longest = std::max(longest, {ixo.string(row.STRING_ID).size(), row.ID});
        const auto talk = ScreenDialog::show(longest.second, {});
        EXPECT_LE(talk->get("line").height(), talk->get("text").height());
        EXPECT_EQ(shows("nameNode_1") && shows("CPanel_1"), side == TalkSide::LEFT);
        EXPECT_EQ(talk->get("CPanel_2").children().size(), side == TalkSide::RIGHT ? 1u : 0u);
        picture(std::to_string(int(side)));
        // Takes the dialog away before the next side is checked, whose look-ups would otherwise
        // find the old one.
        talk->remove();
    }
}

TEST_F(Road, AStoryPictureTakesTwoTapsAlsoWhileTheScreenIsLocked) {
    ixo.layers->lockUI("story");
    ixo.layers->topUILayer->view().add(make<EventImageUI>(1, note("seen")), DEPTH::IMAGE);
    // The hint must not come by waiting; the first tap brings it and the second ends the picture.
    wait(0.5s);
    EXPECT_FALSE(tells("event.tap_to_go_on"));
    tap("EventImageUI.hit");
    EXPECT_TRUE(tells("event.tap_to_go_on"));
    picture("hinted");
    EXPECT_THAT(heard, ElementsAre());
    tap("EventImageUI.hit");
    EXPECT_THAT(heard, ElementsAre("seen"));
    EXPECT_FALSE(shows("EventImageUI"));
}

TEST_F(Road, AGainFliesToItsOwnCounter) {
    const auto counter = [&](double x) {
        const auto icon = make<engine::Node>();
        icon->setPosition(x, 600);
        road_->add(icon);
        return icon.get();
    };
    // Stamina belongs to the third counter, so the flyer has to arrive at x = 300.
    const MainItemFly::Targets targets{*counter(100), *counter(200), *counter(300)};
    MainItemFly::fly(*road_, targets,
                     {.id = ITEM_PHYPOWER_ID, .num = 60, .begin_callback = note("up")});
    wait(0.25s);
    EXPECT_THAT(heard, ElementsAre("up"));
    // At one second the flyer is on its counter, and it is gone shortly afterwards.
    wait(0.75s);
    EXPECT_EQ(road_->get("flyer").position(), (engine::Vec2{300, 600}));
    wait(0.2s);
    EXPECT_FALSE(road_->find("flyer"));
    EXPECT_THROW(MainItemFly::fly(*road_, targets, {.id = 5}), std::invalid_argument);
}

TEST_F(Road, RainDiesDownAndComesBackAtFullStrength) {
    const auto rain = make<ParticleNode>("Effect/effect1.plist");
    road_->add(rain);
    const double full = rain->rate();
    // The fading lasts a twentieth of a second for each particle of the style: 200 particles would
    // take 10 seconds.
    const TimeSpan fading(rain->style().total / 20.0);
    rain->fadeOut(note("dry"));
    wait(fading - 0.15s);
    EXPECT_THAT(heard, ElementsAre());
    wait(0.3s);
    EXPECT_EQ(rain->rate(), 0);

    rain->resetSystem();
    rain->fadeOut(note("called off"));
    wait(0.3s);
    // Resetting in the middle calls the fading off: the rate is full again and the callback is
    // dropped, so nobody should wait for it after a reset.
    rain->resetSystem();
    wait(fading);
    EXPECT_EQ(rain->rate(), full);
    EXPECT_THAT(heard, ElementsAre("dry"));
}
