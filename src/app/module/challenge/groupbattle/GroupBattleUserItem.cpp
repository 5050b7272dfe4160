/*
 * Fills one seat of a room with a player's portrait, texts, stars and state, or switches it to its
 * empty look. What depends only on the viewer and on whether the seat is taken is set first, so an
 * empty seat is complete before the part that reads the player is skipped.
 */
#include "app/module/challenge/groupbattle/GroupBattleUserItem.h"

#include "app/Registry.h"
#include "app/module/common/icons/Icons.h"
#include "engine/text/Label.h"

namespace game::groupbattle {

using namespace engine;

void GroupBattleUserItem::setData(const GroupBattleRoom::Player* player, bool isOwner,
                                  bool viewerOwns) {
    constexpr double LINE = 140;
    get("taken").setVisible(player != nullptr);
    get("empty").setVisible(!player);
    get("invitations").setVisible(viewerOwns);
    get("lab_waiting").setVisible(!viewerOwns);
    if (!player) return;

    // A player without data still takes the seat and is drawn from a default snapshot.
    const RoleSnapshot snap = player->data.value_or(RoleSnapshot{});
    common::charIconIn(get("head"), {.data = headOf(snap)});
    get<Label>("lab_name").setText(snap.nickname);
    get<Label>("lab_guild")
        .setText(snap.group_name.empty() ? ixo.text("groupbattle.no_guild") : snap.group_name);
    get<Label>("lab_power")
        .setText(ixo.text("groupbattle.power") + " " + std::to_string(player->leader_power));
    for (const char* line : {"lab_name", "lab_guild", "lab_power"})
        common::shrinkTo(get(line), LINE);
    setStar(snap.star);
    get("img_owner").setVisible(isOwner);
    get("img_waiting").setVisible(!isOwner && !player->ready);
    get("img_ready").setVisible(!isOwner && player->ready);
    get("btn_kick").setVisible(viewerOwns && !isOwner);
}

void GroupBattleUserItem::setStar(int stars) {
    constexpr int MOST = 7;
    // Each rank node is set either way, so a reused seat loses its old stars: 3 shows rank_1 to
    // rank_3 and hides the rest.
    for (int star = 1; star <= MOST; ++star)
        get("rank_" + std::to_string(star)).setVisible(star <= stars);
}

}  // namespace game::groupbattle
