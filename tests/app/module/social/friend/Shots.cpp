/*
 * Poses the friend window, a friend's card and the view of another player's team. Each shot begins
 * with meet(), which makes the friends and brings Bob online, so that he can apply or be found by
 * a search.
 */
#include "app/module/social/friend/WithBob.h"
#include "shots/Shot.h"

namespace game::friends {

using FriendShot = WithBob<Shot>;

SHOT_F(FriendShot, Friend, empty) {
    meet();
    open(FRIEND);
}

SHOT_F(FriendShot, Friend, friends) {
    // Twelve friends don't fit on one page, and the two newest have sent gifts, so the first rows
    // differ.
    meet(12, 2);
    open(FRIEND);
    bobApplies();
    tap("cell_2.btn_give");
}

SHOT_F(FriendShot, Friend, recommended) {
    meet();
    open(FRIEND);
    tap("tab_2");
    tap("cell_1.btn_apply");
}

SHOT_F(FriendShot, Friend, applicants) {
    meet();
    bobApplies();
    open(FRIEND);
    tap("tab_3");
}

SHOT_F(FriendShot, FriendInfo, known) {
    meet(1);
    open(FRIEND);
    tap("cell_1.head");
}

SHOT_F(FriendShot, FriendInfo, found) {
    meet();
    open(FRIEND);
    type("search", "Bob");
    tap("btn_search");
    settle();
}

SHOT_F(FriendShot, FriendCheck, team) {
    meet();
    open(FRIEND_CHECK, {server.population().front()->username()});
    settle();
}

}  // namespace game::friends
