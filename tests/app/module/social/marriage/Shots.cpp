/*
 * Brings the marriage screens into the states worth a picture, each reached through the same
 * helpers as in the tests. Most go through real play with the server, so that names, counts and
 * times fit together. Where a state is hard to reach, the client's record or the screen's options
 * are filled in by hand.
 */
#include "app/module/social/marriage/Couples.h"
#include "shots/Shot.h"

namespace game::marriage {

using Love = Couples<Shot>;

SHOT_F(Love, MarriageMain, single) {
    meet();
    open(MARRIAGE_MAIN);
}

SHOT_F(Love, MarriageMain, engaged) { engage(); }

SHOT_F(Love, MarriageMain, married) {
    wed();
    // A wedding ends in the church, so she leaves it before the main screen is opened.
    back();
    open(MARRIAGE_MAIN);
}

SHOT_F(Love, MarriageRingBuy, oneOwned) {
    meet();
    // Short of the 15 that the third ring costs, so dear and affordable rings are seen together.
    give(RIBBON, 12);
    give(DAISY);
    open(MARRIAGE_RING_BUY);
}

SHOT_F(Love, MarriagePropose, received) {
    meet();
    proposes(*bob, role(), EVERLIGHT);
    wait(1s);
}

SHOT_F(Love, MarriagePropose, sent) {
    meet();
    // Built by hand, as the screen draws just what it is handed.
    MarriageMessage sent;
    sent.type = MarriageMessage::PROPOSED;
    sent.marry_type = 1;
    sent.snap.nickname = "Wilhelmina W";
    open(MARRIAGE_PROPOSE, {sent});
}

SHOT_F(Love, MarriageInvitaion, silver) {
    getInvited();
    wait(1s);
}

SHOT_F(Love, MarriageNotify, letters) {
    getInvited();
    // Each letter pops up when it comes and has to be closed before the list can be opened.
    leaveScreen("MarriageInvitaion");
    proposes(addFriend("Dorian"), role());
    leaveScreen("MarriagePropose");
    open(MARRIAGE_NOTIFY);
}

SHOT_F(Love, MarriageFriendList, nobody) {
    enterAt(50);
    open(MARRIAGE_FRIEND_LIST, {.ringid = DAISY});
    settle();
}

SHOT_F(Love, MarriageFriendList, suitors) {
    meet();
    befriendMadeUp(12);
    give(DAISY);
    open(MARRIAGE_FRIEND_LIST, {.ringid = DAISY});
    settle();
}

SHOT_F(Love, MarriageFriendList, guests) {
    wed();
    befriendMadeUp(12);
    tap("btn_invite");
    // Leaves one friend already invited among the others.
    tap("cell_2.btn_ask");
}

SHOT_F(Love, MarriageHoneymoon, thirdDay) {
    tolerate("rewards.btn");  // the later days begin beyond the edge
    engage();
    skip(48h);
    open(MARRIAGE_MAIN);
    tap("btn_honeymoon");
    // Marks the first gift as taken in the client's record; opening the screen again draws it.
    record().data.gifts[0] = MarriageRecord::TAKEN;
    open(MARRIAGE_HONEYMOON);
}

SHOT_F(Love, MarriageZhufu, first) {
    engage();
    tap("btn_zhufu");
}

SHOT_F(Love, MarriageZhufu, blessed) {
    engage();
    tap("btn_zhufu");
    tap("btn_bless");
}

SHOT_F(Love, MarriageChurch, beginning) { wed(DAISY); }

SHOT_F(Love, MarriageChurch, vows) {
    wed(EVERLIGHT);
    for (const char* name : {"Dorian", "Edda", "Wilhelmina W", "Finn", "Greta", "Hob"})
        gives(addGuest(name), 1);
    // Bob's vow is in before his turn, so after Ann's answer the bride's bubble comes without him.
    server::askAs<pb::WeddingVowsResp>(*bob, "marriage.declaration");
    until([] { return tells("marriage.ceremony_say_i_do"); }, 3000);
    agree();
    until([] { return shows("bubble_bride"); }, 3000);
    wait(1s);
}

SHOT_F(Love, MarriageChurch, guest) {
    attend();
    server::askAs<pb::WeddingSendHBResp>(*bob, "marriage.hongbao");
    // Lets the envelope get into flight before the gift arrives.
    wait(3s);
    gives(addGuest("Dorian"), 3);
    wait(0.3s);
}

SHOT_F(Love, MarriageGiveGift, vip6) {
    attend();
    // Set at the client alone, since nothing is given here.
    player().vip_level = 6;
    tap("btn_gift");
}

SHOT_F(Love, MarriageBoss, fresh) {
    wed();
    tap("btn_boss");
}

SHOT_F(Love, MarriageBoss, struck) {
    wed();
    // Four guests strike on the server, to fill the ranks and lower the bar.
    for (const char* name : {"Dorian", "Edda", "Finn", "Greta"})
        server::strikeMadeUp(church(), addGuest(name).role());
    wait(3s);
    tap("btn_boss");
}

SHOT_F(Love, MarriageBossChest, tiers) {
    // The chest is drawn from the stage alone and needs no wedding.
    enter();
    open(MARRIAGE_BOSS_CHEST, {BOSS_STAGE});
}

}  // namespace game::marriage
