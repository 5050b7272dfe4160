#pragma once

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "app/combat/Setups.h"
#include "proto/groupbattle.pb.h"

namespace server {

/// The fight of a group battle, taken step by step as its players tap. Leaders are named by their
/// stands, 1 to 7.
class GroupFight {
public:
    GroupFight(const game::Tables& tables, const game::combat::Team& leaders,
               const game::StageRow& stage);

    /// The push with which the clients enter the battle.
    pb::P2pBattleUpdateNotify opening() const;
    /// A frame for a client that has missed some: it brings each unit down to its present life.
    pb::P2pBattleUpdateNotify losses() const;
    /// A leader's newest tap waits until he can act. One that he can't follow is dropped.
    void tap(int stand, const pb::P2pTouchReq& touch);

    struct Step {
        std::vector<pb::P2pBattleUpdateNotify> pushes;  ///< one for each frame, then a result
        double seconds = 0;                             ///< until the next is due
        game::combat::Winner winner = game::combat::Winner::NONE;  ///< of the round
    };
    /// The AI plays all leaders but those on the `attended` stands.
    Step step(const std::set<int>& attended);
    /// After a round that was won; false when it was the last.
    bool nextRound();

    /// The stand of the leader who has dealt the most damage.
    int bestStand() const;

private:
    void followTaps();

    std::unique_ptr<game::combat::Simulation> fight_;
    std::map<int, pb::P2pTouchReq> taps_;  ///< by guid
    size_t framesSent_ = 0;
};

}  // namespace server
