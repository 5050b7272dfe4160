/*
 * Poses the store and the VIP level, reward and level-up screens for pictures. Each shot first
 * brings the player into a state, by score and claimed reward rows or by the server's day, and
 * then opens the screen that draws it.
 */
#include "app/module/store/vip/Patron.h"
#include "shots/Shot.h"

namespace game::vip {

using Vip = Patron<Shot>;

SHOT_F(Vip, VipPay, plain) {
    enterWithScore(0);
    open(VIP_PAY);
    buy(1);
}

SHOT_F(Vip, VipPay, together) {
    enterOnDay(ONE_FOR_ALL_PACKS);
    open(VIP_PAY);
    settle();
}

SHOT_F(Vip, VipPay, each) {
    enterOnDay(ONE_FOR_EACH_PACK);
    open(VIP_PAY);
    buy(2);
}

SHOT_F(Vip, VipInfo, visitor) {
    enterWithScore(0);
    open(VIP_INFO);
}

SHOT_F(Vip, VipInfo, waiting) {
    enterWithScore(1000, {1, 2});
    open(VIP_INFO);
}

SHOT_F(Vip, VipInfo, claimed) {
    // Differs from the shot before by row 4 being claimed, and asks for page 4 by number.
    enterWithScore(1000, {1, 2, 4});
    open(VIP_INFO, {4});
}

SHOT_F(Vip, VipInfo, ahead) {
    enterWithScore(130'000);
    open(VIP_INFO, {15});
}

SHOT_F(Vip, VipReward, one) {
    enterWithScore(0);
    open(VIP_REWARD);
}

SHOT_F(Vip, VipReward, four) {
    enterWithScore(160'000, {29});
    open(VIP_REWARD, {14});
}

SHOT_F(Vip, VipUp, third) {
    enterWithScore(600);
    open(VIP_UP);
}

SHOT_F(Vip, VipUp, highest) {
    enterWithScore(300'000);
    open(VIP_UP);
}

}  // namespace game::vip
