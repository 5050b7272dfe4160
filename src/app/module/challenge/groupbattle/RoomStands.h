#pragma once

#include <array>
#include <functional>
#include <string>

#include "app/model/challenge/GroupBattleData.h"
#include "app/module/challenge/groupbattle/Chat.h"
#include "app/module/common/figures/Stands.h"

namespace game::groupbattle {

/// The leaders of a room on their stands, which its owner arranges.
class RoomStands : public common::Stands {
public:
    explicit RoomStands(engine::Node& panel) : Stands(panel, false) {}

    /// The user name on each stand, or "".
    using Formation = std::array<std::string, TEAM_PLACES>;
    /// A drag has changed who stands where.
    std::function<void(const Formation&)> arranged;

    /// Puts everybody where the server says. A drag goes on, unless the one who is dragged has
    /// moved or left, or the player may no longer arrange.
    void update(const GroupBattleRoom& room, bool mayArrange);
    /// Over the leader on a stand, from 1.
    void say(int64_t pos, const Chat::Line& line);

private:
    bool takesTouches() const override { return mayArrange_; }
    void lift(int slot) override;
    void drop(int from, int to) override;
    void showPlayer(int slot);

    GroupBattleRoom room_;
    Formation shown_;
    bool mayArrange_ = false;
    int lifted_ = 0;  ///< where the latest drag has begun
};

}  // namespace game::groupbattle
