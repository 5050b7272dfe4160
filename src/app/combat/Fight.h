#pragma once

#include <cmath>
#include <memory>

#include "app/combat/Dice.h"
#include "app/combat/Fighter.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/table/Tables.h"

namespace game::combat {

class Simulation;

/// What a step does, and who decides for whom.
enum class Mode {
    STAGE = 1,      ///< the player against a stage's waves
    TWO_TEAMS = 2,  ///< both teams play themselves
    SYNCED = 3,     ///< as STAGE without auto fight, with places recorded and charges always full
    REPLAY = 4,
    STREAM = 5,  ///< the server pushes the frames
    CAT_RUN = 6,
    GROUP = 7,  ///< the team plays itself, and a time-out is nobody's win
};

/// What a fight takes from whoever starts it.
struct FightContext {
    const Tables& tables;  ///< must outlive the fight
    Dice dice;
    double dt = CLIENT_STEP;  ///< the fixed step in seconds; some set-ups choose their own
    BattleScreen* ctrl = nullptr;
    double total_time = BATTLE_TIME;   ///< of each round
    double base_speed = NORMAL_SPEED;  ///< at which views play their animations
    /// The frames of a player's own stage and cat run are read by nobody, and kept only on request.
    bool keepFrames = false;
};

/// What a leader is asked for.
struct ManualRequest {
    enum Kind {
        CAST,   ///< the skill of a button
        TAP,    ///< while one runs: more of a charge; any other goes on
        GO_ON,  ///< with the one for which the battle stood still
    };
    int skill_idx = 0;           ///< the button, 1 to 3
    std::optional<Point> point;  ///< where the player has dragged the aim
    Kind kind = CAST;
};

/// One battle of up to three rounds, simulated (Setups.h) or played back (Replay.h).
///
///     fight->binding(unit.guid, view);        // for each unit of preview() that has life
///     fight->init_sp_to_ctrl();
///     fight->update_skill_cd_to_ctrl();
///     fight->next_round();                    // when the wave walks in
///     fight->run();
///     Winner winner = fight->do_frame();      // once a frame, until somebody has won
///     const BattleRecord& rcd = fight->get_rcd();
///
/// A step throws a CombatError at a broken row; the fight then takes no further steps.
class Fight {
public:
    Fight(const Fight&) = delete;
    Fight& operator=(const Fight&) = delete;
    virtual ~Fight();

    Mode type() const { return mode_; }
    const Tables& tables() const { return tables_; }
    /// Null for a replay or a stream. The story's hooks and the cat run need it.
    virtual Simulation* simulation() { return nullptr; }

    // ---- Units; null where there is none

    /// All units as they enter the battle.
    const std::vector<Preview>& preview() const { return record_.preview; }
    void binding(int guid, UnitView& view);
    Fighter* get_role_by_guid(int guid) const;
    /// 1 to 10 are the player's slots, 11 to 20 those of the round's wave.
    Fighter* get_role_by_pos(int position) const;
    /// The first one that was made of this character or monster.
    Fighter* get_role_by_id(int64_t id) const;
    /// The player's leader.
    Fighter* master() const { return master_; }

    // ---- Rounds and steps

    /// Goes to the first wave, or to the next after a decided round; false when there is none.
    bool next_round();
    int round() const { return round_; }
    /// The group of the round's enemies; before the first round, of those who will come first.
    int wave() const { return (round_ != 0 ? round_ : firstRound()) + 1; }
    /// Does nothing once the round is decided.
    void run() { running_ = !decided_ && !broken_; }
    void stop() { running_ = false; }
    bool isRunning() const { return running_; }
    /// Takes one fixed step, or two at double speed, however long the frame really was.
    Winner do_frame();

    /// NORMAL_SPEED and its double are one and two steps a frame; any other is the number itself.
    void set_speed(double setting);
    /// The simulated seconds of one frame, and of one step.
    double get_real_dt() const { return dt_ * speed_; }
    double get_inner_dt() const { return dt_; }
    double cur_time() const { return curTime_; }
    double total_time() const { return totalTime_; }

    // ---- The player's controls, which a replay and a stream pass over

    /// Waits for the leader with this guid, or any. Ignored in auto fight.
    virtual void do_QTE(const ManualRequest&, std::optional<int> /*guid*/ = {}) {}
    /// Fights the unit's combo out at once; false when it was refused or couldn't be paid.
    virtual bool do_combo(Fighter&, bool /*manual*/) { return false; }
    /// Ignored on the stages of the tutorial.
    virtual void set_auto_fight(bool) {}
    virtual bool get_auto_fight() const { return false; }
    /// Gives everybody 1000 of 1000 SP.
    void set_sp();

    /// A streamed battle plays the frame in its next step, also while it is stopped. Throws a
    /// BadRecord at a frame that doesn't fit the battle.
    virtual void do_zdz(Frame) {}

    // ---- What the screen is told

    BattleScreen& screen() const;
    void init_sp_to_ctrl() const;
    void update_sp_to_ctrl(const Fighter& unit) const {
        if (ctrl_ && unit.isOnSide1()) ctrl_->updateSP(unit.slot(), std::ceil(unit.SP().cur), {});
    }
    void update_skill_cd_to_ctrl() const;

    // ---- The record

    /// Brings the record up to date; may be called at any time, and again.
    virtual const BattleRecord& get_rcd() { return record_; }
    /// The life that side 1 or 2 has taken from the other.
    double get_total_hit(int side) const { return record_.result.hit.at(size_t(side - 1)); }
    /// Unused.
    void set_lr_guid(std::vector<std::string> names) { record_.result.guid = std::move(names); }
    void set_lr_nickname(std::vector<std::string> names) {  ///< unused
        record_.result.nickname = std::move(names);
    }

protected:
    Fight(const FightContext& context, Mode mode);

    /// One step; the clock has been put forward.
    virtual Winner step(double dt) = 0;
    virtual bool takesSteps() const { return running_ && round_ != 0; }
    virtual int firstRound() const;
    virtual bool isRoundOver() const { return decided_; }
    /// Gets the player's side ready for a round after the first.
    virtual void changeRound() = 0;
    /// The first round after this one that has a wave, or 0.
    int roundAfter(int round) const;
    void finishRound();

    std::vector<std::unique_ptr<Fighter>> fighters_;
    Fighter* master_ = nullptr;
    BattleRecord record_;
    int round_ = 0;
    int frameIndex_ = 0;  ///< the steps of this round, or the frames that have been played

private:
    Winner do_frame1();
    bool isPlayedBack() const { return mode_ == Mode::REPLAY || mode_ == Mode::STREAM; }

    const Tables& tables_;
    BattleScreen* ctrl_;
    Mode mode_;
    double dt_;
    double totalTime_;
    double speed_ = 1;
    double curTime_ = 0;
    bool running_ = false;
    bool decided_ = false;
    bool broken_ = false;  ///< a step has thrown
};

/// Plays a simulation or a replay through without a scene, wave after wave, and gives the winner.
/// `beforeFrame` may stand in for the player or the story.
Winner playToEnd(Fight& fight, const std::function<void()>& beforeFrame = {});

}  // namespace game::combat
