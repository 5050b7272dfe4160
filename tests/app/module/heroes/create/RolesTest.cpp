/*
 * Follows a player from the login through the choice and creation of roles into the town. The
 * helpers of Roles show the screens and fill in the form, while the tests refuse, delay or cut the
 * server's answers at chosen steps. Entering asks for select.role and then get.friendlist, and a
 * role that has never played passes through the dream before the town. Several tests check that a
 * broken entry leaves the client fit for another try, with no data of a role left behind.
 */
#include "app/BuildConfig.h"
#include "app/Play.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/login/Options.h"
#include "app/module/town/main/Options.h"
#include "proto/login.pb.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

using namespace game;

namespace {

class Roles : public Play {
protected:
    static void showRoles() {
        ixo.game->openScene(town::MAIN_EMPTY);
        ixo.game->loadUI(create::SELECT_ROLE);
    }
    static void create(int slot, const std::string& name) {
        tap("rolePos_" + std::to_string(slot) + ".addButton");
        submit(name);
    }
    // Expects the creation screen to be open already, so it can be called again after a refused
    // name.
    static void submit(const std::string& name) {
        type("Create.nameTxt", name);
        tap("createButton");
    }
    /// 0 for none.
    static int selected() {
        // Slots count from 1, and the first with a visible mark is returned.
        for (const int slot : {1, 2, 3})
            if (shows("rolePos_" + std::to_string(slot) + ".selectPoint")) return slot;
        return 0;
    }
    // Waits for the scene, unlike inScene, which looks only at the present moment.
    static bool reaches(ScreenName scene) {
        return until([=] { return ixo.game->inScene(scene); });
    }
};

}  // namespace

TEST_F(Roles, ANewRoleDreamsOnceAndGoesStraightToTownAfterAChange) {
    logIn();
    showRoles();
    EXPECT_FALSE(shows("enterButton") || ixo.center->checkAutoConnect);
    tap("rolePos_2.addButton");
    EXPECT_FALSE(shows(create::SELECT_ROLE));
    type("Create.nameTxt", "Typed");
    // A tap on the man keeps the typed name, but one on the woman rolls a new one, and so does the
    // dice.
    tap("manNode.hit");
    EXPECT_EQ(text("Create.nameTxt"), "Typed");
    tap("womanNode.hit");
    const std::string rolled = text("Create.nameTxt");
    EXPECT_NE(rolled, "Typed");
    tap("diceButton");
    EXPECT_NE(text("Create.nameTxt"), rolled);
    submit("Mabel");
    const auto request = lastAsked<pb::CreateRoleReq>("create.role");
    EXPECT_EQ(std::pair(request.rid(), request.image()), (std::pair<int64_t, int64_t>(2, 1)));

    EXPECT_EQ(selected(), 0) << "she has never played";
    tap("rolePos_2.selectButton");
    tap("enterButton");
    EXPECT_TRUE(reaches(town::DREAM));
    ASSERT_TRUE(reaches(town::MAIN));
    EXPECT_EQ(player().nickname, "Mabel");
    wait(3s);

    ixo.center->changerole();
    EXPECT_EQ(selected(), 2);
    tap("enterButton");
    // Looked at without waiting: a role that has played before goes past the dream.
    EXPECT_TRUE(ixo.game->inScene(town::MAIN));
}

TEST_F(Roles, ANewcomerWhoseLineIsLostOnTheWayInStillDreams) {
    logIn();
    showRoles();
    create(1, "Mabel");
    // Holds the entry after the role is chosen but before it is complete.
    neverAnswer("get.friendlist");
    tap("rolePos_1.selectButton");
    tap("enterButton");
    wait(1s);
    // Has to come before the line is cut, or the entry after reconnecting would wait for the same
    // answer in vain.
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    EXPECT_TRUE(reaches(town::DREAM));
}

TEST_F(Roles, ANewcomerWhoseFriendsAreRefusedDreamsAtTheSecondTry) {
    logIn();
    showRoles();
    create(1, "Mabel");
    refuse("get.friendlist");
    tap("rolePos_1.selectButton");
    tap("enterButton");
    ixo.game->hideMsg();
    mend();
    tap("enterButton");
    EXPECT_TRUE(reaches(town::DREAM));
    // The second tap goes on from the friends, since the role was already chosen by the first.
    EXPECT_EQ(timesAsked("select.role"), 1);
}

TEST_F(Roles, ALineLostWhileChoosingBringsNothingOfTheRoleThatWasLeft) {
    build.SHOW_DREAM = false;
    enterRich([](server::Role& ann) {
        // The second role shares the leader's form but has her own goods, so the sizes of the
        // lists tell whose data was loaded.
        ann.world.addRole("ann_0002", "Mabel", ann.data().leader().id());
    });
    ixo.center->changerole();
    tap("rolePos_2.selectButton");
    // The new role is marked but not yet entered, so reconnecting must bring her and not the rich
    // one.
    cutLine();
    tap("enterButton");
    tap("ConnectAlert.btn_confirm");
    ASSERT_TRUE(reaches(town::MAIN));
    EXPECT_EQ(player().nickname, "Mabel");
    const pb::RoleData& mabel = server.role("ann_0002").data();
    EXPECT_EQ(ixo.user->equips.list.size(), size_t(mabel.equip_list_size()));
    EXPECT_EQ(ixo.user->items.list.size(), size_t(mabel.item_list_size()));
}

TEST_F(Roles, AChoiceThatWasCutShortLeavesNothingToTheNextRole) {
    build.SHOW_DREAM = false;
    enterRich([](server::Role& ann) {
        ann.world.addRole("ann_0002", "Mabel", ann.data().leader().id());
    });
    // The first round goes on to a role that exists, the second to one created just after the
    // refusal.
    for (const bool another : {false, true}) {
        ixo.center->changerole();
        refuse("get.friendlist");
        tap("rolePos_1.selectButton");
        tap("enterButton");
        ixo.game->hideMsg();
        mend();
        // Shows that the refused entry had already loaded the rich role's items, so there is
        // something to clear.
        EXPECT_GT(ixo.user->items.list.size(), 100u);
        const std::string name = another ? "Clara" : "Mabel";
        if (another) create(3, name);
        tap(another ? "rolePos_3.selectButton" : "rolePos_2.selectButton");
        tap("enterButton");
        ASSERT_TRUE(reaches(town::MAIN));
        EXPECT_EQ(player().nickname, name);
        const pb::RoleData& data = server.role(another ? "ann_0003" : "ann_0002").data();
        EXPECT_EQ(ixo.user->equips.list.size(), size_t(data.equip_list_size()));
        EXPECT_EQ(ixo.user->items.list.size(), size_t(data.item_list_size()));
        // There are three places in both rounds, although the third role exists only in the
        // second.
        EXPECT_EQ(ixo.user->user.snaps.size(), 3u);
    }
}

TEST_F(Roles, ABadNameIsNotSentAndATakenOneMayBeChanged) {
    build.SHOW_DREAM = false;
    logIn();
    showRoles();
    create(1, "Mabel");
    tap("rolePos_2.addButton");
    for (const auto& [name, tip] : {std::pair{"Thirteenchars", "common.name_bad_length"},
                                    {"Ma bel", "common.name_bad_characters"}}) {
        submit(name);
        EXPECT_TRUE(tells(tip)) << name;
        EXPECT_EQ(text("Create.nameTxt"), name);
    }
    // The one request is the first Mabel's; neither bad name reached the server.
    EXPECT_EQ(timesAsked("create.role"), 1);
    submit("Mabel");
    EXPECT_TRUE(tells("common.name_taken"));
    // Twelve letters, each three bytes long in UTF-8. They pass where thirteen Latin ones fail, so
    // the length counts characters and not bytes.
    submit("กขคงจฉชซญดตถ");
    tap("rolePos_2.selectButton");
    tap("enterButton");
    EXPECT_TRUE(ixo.game->inScene(town::MAIN));
}

TEST_F(Roles, TheRolePlayedLastIsChosenAtFirst) {
    logIn();
    const struct {
        std::vector<int64_t> logins;
        // The latest login wins and the earlier slot wins a tie, so 5, 9, 9 gives 2. Zeros mean
        // never played, and a fourth entry has no slot, so 5, 1, 2, 9 gives 1.
        int chosen;
    } cases[] = {{{}, 0}, {{0, 0, 0}, 0}, {{5, 9, 9}, 2}, {{5, 1, 2, 9}, 1}};
    for (const auto& [logins, chosen] : cases) {
        ixo.user->user.snaps.clear();
        for (const int64_t time : logins)
            ixo.user->user.snaps.push_back({{time}, RoleSnapshot{.image = 10000000, .level = 1}});
        showRoles();
        EXPECT_EQ(selected(), chosen);
        EXPECT_EQ(shows("enterButton"), chosen != 0);
    }
}

TEST_F(Roles, ARefusalOnTheWayInLeavesTheButtonForAnotherTry) {
    enter();
    showRoles();
    // Each step of the entry is refused in turn, and the same button must work after both.
    for (const char* keyword : {"select.role", "get.friendlist"}) {
        refuse(keyword);
        tap("enterButton");
        EXPECT_TRUE(shows(create::SELECT_ROLE)) << keyword;
        ixo.game->hideMsg();
        mend();
    }
    tap("enterButton");
    EXPECT_TRUE(reaches(town::MAIN));
}

TEST_F(Roles, BackLeadsFromTheCreationToTheRolesAndOnToTheLogin) {
    logIn();
    showRoles();
    tap("rolePos_3.addButton");
    // Each back() is followed by a tap on the same screen's own button, so the screen has to
    // outlast it.
    back();
    tap("Create.backButton");
    back();
    tap("SelectRole.backButton");
    EXPECT_TRUE(until([] { return shows(login::LOGIN_ACCOUNT); }));
    EXPECT_FALSE(ixo.center->loggedIn() || shows(create::SELECT_ROLE));
}
