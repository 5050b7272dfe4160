#include "app/Play.h"
#include "app/StandIn.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/town/TaskTargets.h"
#include "app/manager/GameManager.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/campaign/Options.h"
#include "app/module/challenge/groupbattle/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/task/Errands.h"
#include "app/module/town/task/Options.h"
#include "app/module/town/task/TargetClass.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "server/game/roles/RaisedRoles.h"

namespace game::task {
namespace {

class Targets : public Errands<Play> {
protected:
    static TargetClass shown(const Errands::Target& target) {
        // Makes a task with this single target and returns the target by value, so it outlives the
        // task. Targets are numbered from 1.
        return *TargetClass::of(FullTask(parseTask(ownTask({target}))), 1);
    }
    static void go(const std::string& kind) {
        shown({kind}).go();
        // Gives the screen or message half a second to appear, which is too short for some changes
        // of scene; those tests wait on with until().
        wait(0.5s);
    }
};

TEST_F(Targets, EachKindHasItsWordsAndItsCount) {
    enter();
    const struct {
        Errands::Target target;
        // The count never exceeds what is needed: 7 of 5 reads (5/5). An event has no count, and
        // its words stand as they are unless they are a number, which is replaced by a text.
        // Unknown kinds stay blank but still have to make an icon.
        std::string name, num;
    } cases[] = {
        {{"stage", 0, 5, 7}, "Win the stage", "(5/5)"},
        {{"item", 161020009, 5, 2}, "Find Diamond", "(2/5)"},
        {{"monster", 1, 5, 0}, "Beat ", "(0/5)"},
        {{"stagestar", 0, 2, 3}, "2 stars in the stage", "(0/1)"},
        {{"stagestar", 0, 2, 2}, "2 stars in the stage", "(1/1)"},
        {{"countpetjobevolve", 0, 3}, "Raise your companions' quality 3×", "(0/3)"},
        {{"actower", 0, 4, 1}, "Climb 4 floors of the tower", "(1/4)"},
        {{"event", 0, 1, 0, "600130"}, "Stage", ""},
        {{"event", 0, 1, 0, "3 wishes"}, "3 wishes", ""},
        {{"acshare", 0, 1, 0, "Tell a friend"}, "Tell a friend", "(0/1)"},
        {{"ghpve"}, "", ""},
        {{"juggling"}, "", ""},
    };
    for (const auto& each : cases) {
        const TargetClass target = shown(each.target);
        EXPECT_EQ(target.name, each.name) << each.target.type;
        EXPECT_EQ(target.num, each.num) << each.target.type;
        EXPECT_TRUE(target.makeIcon());
    }
}

TEST_F(Targets, EveryKindThatTablesMayAskForIsKnown) {
    enter();
    // Goes through the list of kinds itself, so a kind added there without a name fails here.
    for (const std::string_view kind : LISTED_TARGETS)
        EXPECT_FALSE(shown({std::string(kind)}).getTypeName().empty()) << kind;
}

TEST_F(Targets, EachKindLeadsToItsScreenAndTheBackKeyToTheList) {
    enterAt(90, trainParty);
    const struct {
        const char* kind;
        ScreenName screen;
        // Set just for the two screens with tabs, where the way must also choose the right one.
        std::optional<Growth> tab = {};
    } ways[] = {{"countskilllevel", character::FOSTER, Growth::SKILL},
                {"countroletalentlevel", character::FOSTER, Growth::TALENT},
                {"countpetjobevolve", pet::PET_FOSTER, Growth::QUALITY},
                {"countpetlevel", pet::PET_FOSTER, Growth::LEVEL},
                {"countpetstar", pet::PET_FOSTER, Growth::STAR},
                {"countpettalentlevel", pet::PET_FOSTER, Growth::TALENT},
                {"countequiplevel", equip::EQUIP},
                {"countequipgrow", equip::EQUIP},
                {"pvpcount", pvp::PVP},
                {"actower", tower::TOWER_ENTRY},
                {"acownboss", challenge::PVE_DEVIL_TRIALS_LEVEL},
                {"acteamboss", groupbattle::GROUP_BATTLE},
                {"actalk", chat::CHAT},
                {"jobevolvecount", character::CHARACTER},
                {"stage", TASK_TARGET_DETAIL},
                {"monster", TASK_TARGET_DETAIL},
                {"item", TASK_TARGET_DETAIL}};
    for (const auto& way : ways) {
        SCOPED_TRACE(way.kind);
        // All kinds get the same id, and the list holds nothing else, so the first target's button
        // belongs to the kind being tried.
        haveOnly(ownTask({{way.kind, ITEM_DIAMOND_ID}}));
        open(TASK);
        tap("target_1.btn1");
        const auto& screen = node<Controller>(std::string(way.screen));
        if (way.tab) {
            // The two screens have arguments of different types, so the name decides which are
            // read.
            EXPECT_EQ(screen.name() == pet::PET_FOSTER.name
                          ? screen.arguments(pet::PET_FOSTER).tab
                          : screen.arguments(character::FOSTER).tab,
                      way.tab);
        }
        picture(way.kind);
        // Some ways pass through another screen, so up to two steps back may be needed to reach
        // the list.
        for (int steps = 0; steps < 2 && !shows("target_1.btn1"); ++steps) back();
        EXPECT_TRUE(shows("target_1.btn1"));
    }

    // These offer no way, so no button may promise one.
    for (const char* kind : {"event", "petlevel", "achievement", "stagestar", "ghpve", "juggling"})
        EXPECT_FALSE(shown({kind}).hasWay()) << kind;
    go("acstagenum");
    ASSERT_TRUE(until([] { return shows(campaign::PVE); }));
    // The campaign opens at the fortress that the player's progress has reached, not at a fixed
    // one.
    EXPECT_EQ(node<Controller>("Pve").arguments(campaign::PVE).area,
              ixo.user->pve.getCurrentProcess().fortress);
}

TEST_F(Targets, TheWayToTheLastRuinEndsWhereThePlayerHasNotBeen) {
    // Takes the campaign's place as a scene, so that the area asked for can be read without
    // loading it.
    const StandIn map(campaign::PVE, ScreenKind::SCENE);
    enterAt(12);
    ixo.user->pve.ruins.clear();
    go("acrelic");
    EXPECT_TRUE(says("You haven't found a ruin yet."));

    const FortressRow* farthest = nullptr;
    // Ends with the last row in the table that has ruins. There must be one, since it is used
    // without a check below.
    for (const FortressRow& area : ixo.data->all<FortressRow>())
        if (!area.Yiji.empty()) farthest = &area;
    ixo.user->pve.ruins = {{.id = farthest->Yiji[0]}};
    // At level 12 the area is still out of reach, so a message comes and the map isn't asked for.
    go("acrelic");
    EXPECT_TRUE(until([] { return says("You haven't come that far yet."); }));
    EXPECT_TRUE(map.openings.empty());

    // At exactly the area's entry level the way is open.
    enterAgain([&](server::Role& role) { server::raise(role, farthest->ENTER_LEVEL); });
    // A known ruin leads to its own area. The id 1 belongs to none and leads to 80020002.
    for (const int64_t ruin : {farthest->Yiji[0], int64_t(1)}) {
        ixo.user->pve.ruins = {{.id = ruin}};
        go("acrelic");
    }
    EXPECT_EQ(map.openings.at(0).area, farthest->ID);
    EXPECT_EQ(map.openings.at(1).area, 80020002);
}

TEST_F(Targets, AStockPictureIsSharedAndOnAndroidACopyOfIt) {
    // Keeps the paths of shared task pictures instead of passing them on, and ignores other kinds
    // of sharing.
    struct Channel : SDKManager {
        void share(const std::string& picture, ShareType type) override {
            if (type == ShareType::TASK) pictures.push_back(picture);
        }
        std::vector<std::string> pictures;
    };
    enter();
    Channel channel;
    SDKManager* const real = std::exchange(ixo.sdk, &channel);
    shown({"acshare"}).go();
    engine::platform::setName("android");
    shown({"acshare"}).go();
    engine::platform::setName({});
    // The real manager comes back before the first ASSERT, which may leave the test early while
    // the global still points to a local object.
    ixo.sdk = real;

    ASSERT_EQ(channel.pictures.size(), 2u);
    EXPECT_THAT(channel.pictures[0], testing::StartsWith("View/Share/share_img_"));
    // On Android the picture handed over is a copy in the writable folder, elsewhere the one among
    // the game's own files. Both must exist.
    EXPECT_THAT(channel.pictures[1], testing::StartsWith(engine::files::writableFolder()));
    for (const std::string& picture : channel.pictures) EXPECT_TRUE(engine::files::exists(picture));
}

TEST_F(Targets, TheDetailListsStagesAsFarAsTheyAreReachedAndFollowsTheTask) {
    const StandIn stage(campaign::PVE_LEVEL);
    enterAt(12);
    const std::vector<int64_t> stages{50020003, 7, 50340004};
    haveOnly(
        ownTask({{"item", 161040003, 5, 0, "", stages}, {"monster", 40010121, 9, 0, "", stages}}));

    open(TASK_TARGET_DETAIL, {OWN_GUID, 1});
    // The second cell is out of reach for this role and gives a message. It adds no opening, so
    // the two counted below come from the first cell of each target.
    tap("cell_2.btn");
    EXPECT_TRUE(says("Not open yet"));
    tap("cell_1.btn");
    back();
    open(TASK_TARGET_DETAIL, {OWN_GUID, 2});
    tap("cell_1.btn");
    back();
    ASSERT_EQ(stage.openings.size(), 2u);
    EXPECT_EQ(stage.openings[0].stage, 50020003);
    // The stage is told what it is visited for: the item and its number for the first target, the
    // task and the target's number for the second.
    EXPECT_EQ(stage.openings[0].task->item, (ItemCount{161040003, 5}));
    EXPECT_EQ(stage.openings[1].task->taskGuid, OWN_GUID);
    EXPECT_EQ(stage.openings[1].task->taskTargetIndex, 2);

    // The notice replaces the progress while the detail of target 2 is open. At 9 of 9 the screen
    // has to change by itself, without being opened again.
    pb::TaskProcessNotify notify;
    notify.add_process()->set_task_ins_id(OWN_GUID);
    *notify.mutable_process(0)->mutable_targeting() =
        ownTask({{"item"}, {"monster", 40010121, 9, 9}}).targeting();
    push("task.updateNotify", notify);
    EXPECT_EQ(text("icon_num"), "Progress: (9/9)");
    EXPECT_TRUE(shows("TaskTargetDetail.done"));

    // The task has two targets, so a detail for a third has nothing to show and closes itself.
    ixo.game->openUI(TASK_TARGET_DETAIL, {OWN_GUID, 3});
    EXPECT_TRUE(until([] { return !shows(TASK_TARGET_DETAIL); }));
}

}  // namespace
}  // namespace game::task
