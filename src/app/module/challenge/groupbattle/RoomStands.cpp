/*
 * Compares an incoming room with what the stands show and redraws only the stands that differ. The
 * names in shown_ are the state that both sides share: update overwrites them from the room, and a
 * drop swaps two of them and hands the result to arranged.
 */
#include "app/module/challenge/groupbattle/RoomStands.h"

#include "app/config/heroes/LeaderIds.h"
#include "app/module/common/players/Figure.h"

namespace game::groupbattle {

void RoomStands::update(const GroupBattleRoom& room, bool mayArrange) {
    Formation placed;
    for (const GroupBattleRoom::Player& player : room.player_list)
        if (player.pos >= 1 && player.pos <= TEAM_PLACES)
            placed[size_t(player.pos - 1)] = player.uid;
    // This needs the old names in shown_, so it has to come before the loop that replaces them.
    if (!mayArrange || placed[size_t(lifted_)] != shown_[size_t(lifted_)]) cancelDrag();
    room_ = room;
    mayArrange_ = mayArrange;

    // The first newcomer enters at once, a later one after a delay for the occupied stands before
    // it: with newcomers on slots 0 and 2 and slot 1 taken, the second gets arrivalDelay(2).
    int before = 0, entrances = 0;
    for (int slot = 0; slot < TEAM_PLACES; ++slot) {
        const std::string& uid = placed[size_t(slot)];
        if (std::exchange(shown_[size_t(slot)], uid) != uid) {
            showPlayer(slot);
            if (!uid.empty() && room.player(uid)->isNew)
                appear(slot, entrances++ == 0 ? 0 : arrivalDelay(before));
        }
        if (!uid.empty()) ++before;
    }
}

void RoomStands::showPlayer(int slot) {
    Chat::hideBubble(figure(slot));
    const std::string& uid = shown_[size_t(slot)];
    if (uid.empty()) return show(slot, {});
    CharacterLook look = lookOf(room_.player(uid)->data.value_or(RoleSnapshot{}));
    if (!isCharacterResExist(look.id)) look.id = PLAIN_LEADER;
    show(slot, look);
}

void RoomStands::lift(int slot) {
    lifted_ = slot;
    Chat::hideBubble(figure(slot));
    show(slot, {});
}

void RoomStands::drop(int from, int to) {
    std::swap(shown_[size_t(from)], shown_[size_t(to)]);
    showPlayer(from);
    // Dropped where it was lifted, the leader is only drawn again, and nothing is reported.
    if (from == to) return;
    showPlayer(to);
    arranged(shown_);
}

void RoomStands::say(int64_t pos, const Chat::Line& line) {
    constexpr double LEGIBLE = 1.25;  // the stands are drawn small
    if (pos < 1 || pos > TEAM_PLACES) return;
    const Character& speaker = figure(int(pos - 1));
    if (speaker.data().id == 0) return;
    Chat::showBubble(line, speaker.get("feet"), speaker.get("top").position().y).setScale(LEGIBLE);
}

}  // namespace game::groupbattle
