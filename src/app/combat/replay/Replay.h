#pragma once

#include <map>

#include "app/combat/Fight.h"

namespace game::combat {

class Puppet;

/// A fight that the server has decided or is deciding, played by puppets.
class Replay final : public Fight {
public:
    /// A recorded frame lasts this long.
    static constexpr double FRAME_TIME = 0.1;

    Replay(const FightContext& context, Mode mode, BattleRecord record);

    void do_zdz(Frame frame) override;
    void play_rcd(const Frame& frame);

private:
    struct Player;

    Winner step(double dt) override;
    bool takesSteps() const override { return Fight::takesSteps() || !zdzList_.empty(); }
    int firstRound() const override;
    /// The server says when a streamed round is over.
    bool isRoundOver() const override { return type() == Mode::STREAM || Fight::isRoundOver(); }
    void changeRound() override;

    Winner stepRecord(double dt);
    void stepStream(double dt);
    /// The first round after this one that has frames, or 0.
    int foughtAfter(int round) const;
    Puppet& puppet(int guid) const;

    std::vector<Puppet*> puppets_;
    std::vector<Frame> zdzList_;
    std::map<int, int64_t> buffs_;  ///< the row of each buff that is showing
    std::map<int, Puppet*> zones_;  ///< the caster of each zone
};

/// Replays a record that has been checked (`receiveRecord`), or written by a simulation.
std::unique_ptr<Fight> create_role_list_rcd(const FightContext& context, BattleRecord record);
/// Shows a battle that the server streams. Throws a BadRecord at units that can't be.
std::unique_ptr<Fight> create_role_list_zdz(const FightContext& context,
                                            std::vector<Preview> preview);

}  // namespace game::combat
