/*
 * Pictures the screens of the influence war at chosen moments: signing up, the map, the mines,
 * ranks, logs and results. A shot first brings the role into the war, moves the clock and edits
 * the server's state, then calls `refresh` so that the client learns of it, and only then opens
 * the screen. `WarShot` gathers the steps that several shots share.
 */
#include "InInfluenceWar.h"
#include "app/config/goods/ItemIds.h"
#include "proto/sync.pb.h"
#include "tests/shots/Shot.h"

namespace game::influence {

class WarShot : public InInfluenceWar<Shot> {
protected:
    void onFriday() {
        // Joining comes first, since it sets up the role and his membership, which the lines below
        // edit. The refresh stands last because these edits touch only the server.
        join();
        skipTo("2026-05-08 20:30");
        clearStages(7);
        me().set_given(12'400);
        refresh();
    }
    void showRival(bool compact) {
        onFriday();
        // The end of the protection is counted from the server's clock, so it is set after
        // `onFriday` has moved that clock.
        rival().set_protected_until(server.now() + 1800);
        refresh();
        const auto& screen = open(INF_MAP);
        // The snapshot comes from the client's own data, which is why the refresh has to go before
        // it.
        openRoleDetail(screen.view(), *war().snapOf(rival().username()), compact);
        wait(1s);
        tolerate("land");
    }
    void showResult(ResultOptions options) {
        join();
        open(INF_RESULT, std::move(options));
        wait(4s);
    }
};

SHOT_F(WarShot, InfSignUp, open) {
    arrive();
    skipTo("2026-05-11 09:00");
    refresh();
    open(INF_SIGN_UP);
}

SHOT_F(WarShot, InfSignUp, begun) {
    join();
    open(INF_SIGN_UP);
    wait(8s);
}

// The same steps as for `begun`, but stopped after 0.8s instead of 8s, while the screen is still
// starting.
SHOT_F(WarShot, InfSignUp, beginning) {
    join();
    open(INF_SIGN_UP);
    wait(0.8s);
}

SHOT_F(WarShot, InfMap, friday) {
    onFriday();
    open(INF_MAP);
    tolerate("land");
}

// Takes the steps of joining one by one, because the role has to enlist on one day and be seen
// five minutes into the next.
SHOT_F(WarShot, InfMap, firstHour) {
    arrive();
    skipTo("2026-05-11 09:00");
    server::enlist(role());
    skipTo("2026-05-12 00:05");
    refresh();
    open(INF_MAP);
    tolerate("land");
}

SHOT_F(WarShot, InfFieldMine, held) {
    onFriday();
    hand(fieldMine(1), &rival());
    refresh();
    open(INF_FIELD_MINE, {1});
}

SHOT_F(WarShot, InfFieldMine, guarded) {
    join();
    // Puts the attacks at the very maximum that the client reads, so the limit is reached whatever
    // its value.
    me().set_attacks(war().getMaxOccupyTimes());
    refresh();
    open(INF_FIELD_MINE, {3});
}

SHOT_F(WarShot, InfWorldMine, contested) {
    onFriday();
    // Clears the owners first, so that slot 3 stays free beside the rival's slot 1 and the
    // player's slot 2.
    freeAllMines();
    hand(worldMine(1), &rival());
    hand(worldMine(2), &me());
    refresh();
    open(INF_WORLD_MINE);
}

SHOT_F(WarShot, InfRoleDetail, full) { showRival(false); }
SHOT_F(WarShot, InfRoleDetail, compact) { showRival(true); }

SHOT_F(WarShot, InfMyMine, stages) {
    onFriday();
    open(INF_MY_MINE);
}

SHOT_F(WarShot, InfMyMine, faction) {
    onFriday();
    open(INF_MY_MINE);
    tap("tab_2");
}

SHOT_F(WarShot, InfMyMine, boxes) {
    onFriday();
    me().set_boxes_opened(3);
    refresh();
    open(INF_MY_MINE);
    tap("tab_3");
}

SHOT_F(WarShot, InfMyMine, noBoxes) {
    join();
    // The boxes belong to the faction, not to the member, so they are cleared there.
    served().factionOf(me()).clear_boxes();
    refresh();
    open(INF_MY_MINE);
    tap("tab_3");
}

SHOT_F(WarShot, InfDonate, open) {
    join();
    open(INF_DONATE);
}

SHOT(InfReward, boxes) {
    enter();
    open(INF_REWARD, {RewardOptions::BOXES});
}

SHOT(InfReward, ranks) {
    enter();
    open(INF_REWARD, {RewardOptions::RANKS});
}

SHOT_F(WarShot, InfRank, factions) {
    onFriday();
    open(INF_RANK);
}

SHOT_F(WarShot, InfRank, players) {
    onFriday();
    open(INF_RANK);
    tap("tab_2");
}

// Arrives without enlisting, unlike the shots that go through `join`.
SHOT_F(WarShot, InfRank, empty) {
    arrive();
    skipTo("2026-05-10 20:00");
    refresh();
    open(INF_RANK);
}

SHOT_F(WarShot, InfBattleLog, full) {
    onFriday();
    open(INF_BATTLE_LOG);
}

SHOT_F(WarShot, InfBattleLog, empty) {
    join();
    // Clears the fights kept with the role on the server, before the screen opens.
    role().state<saved::InfluenceFights>().Clear();
    open(INF_BATTLE_LOG);
}

SHOT_F(WarShot, InfWorldLog, full) {
    onFriday();
    open(INF_WORLD_LOG);
}

SHOT_F(WarShot, InfWorldLog, empty) {
    join();
    // This log is cleared in the client's data instead. No refresh may follow, as it would ask the
    // server again.
    war().logData.clear();
    open(INF_WORLD_LOG);
}

SHOT_F(WarShot, InfResult, stage) {
    const auto gains = std::make_shared<pb::ResourceSync>();
    for (const ItemCount gain :
         {ItemCount{ITEM_COIN_ID, 6000}, {ROLE_EXP_ID, 10}, {163010026, 2}}) {
        // The id and the count sit two messages deep in an entry of the list, so both levels are
        // made on the way.
        pb::Item& item = *gains->add_get_list()->mutable_item()->mutable_item();
        item.set_id(gain.id);
        item.set_num(gain.count);
    }
    showResult({.rsync = gains, .reward_type = PRODUCTION, .reward_num = 12});
}

// Passes no gains, only the kind of reward and its number.
SHOT_F(WarShot, InfResult, plunder) { showResult({.reward_type = PLUNDER, .ob_num = 420}); }

}  // namespace game::influence
