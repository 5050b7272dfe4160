/*
 * Checks the window in which the player picks the pets that walk behind the leader. begin()
 * prepares the pets on the server and opens the window; picks are taps on cells, and followers()
 * reads what the client has recorded once the server has answered. Pets are named by their number
 * in the server's list, counted from 0, so the tenth is 9.
 */
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/town/main/InTown.h"
#include "proto/town.pb.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr const char* FOLLOW = "main.change.follow";

/// The first nine pets have three stars; the tenth hasn't, but may follow already.
class PetList : public InTown<> {
protected:
    // The follower is written straight to the server's role, since the tenth pet, with two stars,
    // isn't listed and can't be picked in the window.
    void begin(bool tenthFollows = false) {
        enterRich([=](server::Role& role) {
            auto& pets = *role.data().mutable_pet_list();
            for (int i = 0; i < pets.size(); ++i) pets[i].set_star(i < 9 ? 3 : 2);
            if (tenthFollows)
                role.data().mutable_leader()->mutable_follow()->add_pet_list(pets[9].id());
        });
        visit();
        open(town::MAIN_PET_LIST);
    }
    int64_t pet(int number) const { return role().data().pet_list(number).id(); }
    // Searches depth first. An icon that is found but not shown gives null, so a hidden cell
    // counts as not listed.
    static const engine::Node* iconIn(const engine::Node& tree, int64_t id) {
        if (tree.kind() == std::string("icon") && tree.describe() == std::to_string(id))
            return tree.shown() ? &tree : nullptr;
        for (const auto& child : tree.children())
            if (const engine::Node* icon = iconIn(*child, id)) return icon;
        return nullptr;
    }
    const engine::Node* icon(int number) const { return iconIn(node("tableNode"), pet(number)); }
    // Taps the cell two levels above the icon. The pet must be listed, or the null icon is
    // dereferenced.
    void pick(int number) const { tap(*icon(number)->parent()->parent()); }
    bool marked(int number) const { return icon(number)->get("follows").visible(); }
    static const std::vector<int64_t>& followers() { return ixo.user->leader.followpets; }
};

}  // namespace

TEST_F(PetList, TwoPetsFollowInTheOrderInWhichTheyWereChosen) {
    begin();
    EXPECT_TRUE(icon(8) && !icon(9));
    // The third pick is turned down with a message and leaves the first two marked. Dropping 0
    // then makes room for 3, which comes after 8.
    for (const int number : {0, 8, 3}) pick(number);
    EXPECT_TRUE(says("Two companions can follow you"));
    EXPECT_TRUE(marked(0) && marked(8) && !marked(3));
    pick(0);
    pick(3);
    tap("saveButton");
    EXPECT_FALSE(shows(town::MAIN_PET_LIST));
    EXPECT_TRUE(scene().getTeam(pet(8)) && scene().getTeam(pet(3)));
    // A new login, so the order must have been kept by the server.
    enterAgain();
    EXPECT_THAT(followers(), ElementsAre(pet(8), pet(3)));
}

TEST_F(PetList, AFollowerWhoIsNotListedCountsUntilTheListIsCleared) {
    begin(true);
    pick(0);
    pick(1);
    tap("saveButton");
    // The unlisted tenth pet holds one of the two places, so pick 0 fits and pick 1 doesn't.
    EXPECT_THAT(followers(), ElementsAre(pet(9), pet(0)));
    open(town::MAIN_PET_LIST);
    tap("clearButton");
    EXPECT_THAT(followers(), IsEmpty());
    EXPECT_FALSE(scene().getTeam(pet(9)));
}

TEST_F(PetList, ARefusalOrAnEmptyReplyKeepsTheSelectionAndALateReplyStillCounts) {
    begin();
    pick(1);
    refuse(FOLLOW);
    tap("saveButton");
    ixo.game->hideMsg();
    EXPECT_TRUE(marked(1));

    mend();
    delay(FOLLOW, 2s);
    tap("saveButton");
    // The window is closed before the reply, two seconds late, arrives; the choice must be
    // recorded all the same.
    ixo.game->closeUI(town::MAIN_PET_LIST);
    settle();
    EXPECT_THAT(followers(), ElementsAre(pet(1)));

    mend();
    server.answerWith({{FOLLOW, [](server::Role&, const pb::LeaderFollowSetReq&) {
                            // A reply without any content isn't taken as an empty list: the window
                            // stays open and pet 1 goes on following.
                            return pb::LeaderFollowSetResp();
                        }}});
    open(town::MAIN_PET_LIST);
    tap("clearButton");
    EXPECT_TRUE(shows(town::MAIN_PET_LIST));
    EXPECT_THAT(followers(), ElementsAre(pet(1)));
}
