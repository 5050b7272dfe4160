/*
 * Drives a battle through its rounds and steps, while derived classes decide in step() what
 * happens to the units. next_round() looks for the next round that has enemies, run() lets steps
 * through, and do_frame() takes as many as the speed asks for or until somebody wins. A decided
 * round stays stopped until next_round() clears the decision and run() is called again. A step
 * that throws stops the fight for good.
 */
#include "app/combat/Fight.h"

#include <algorithm>

#include "app/combat/CombatError.h"
#include "app/combat/simulation/Simulation.h"

namespace game::combat {

namespace {

constexpr double FULL_SP = 1000;

template <class Test>
Fighter* firstOf(const std::vector<std::unique_ptr<Fighter>>& fighters, Test test) {
    const auto found = std::ranges::find_if(fighters, [&](auto& unit) { return test(*unit); });
    return found == fighters.end() ? nullptr : found->get();
}

}  // namespace

Fight::Fight(const FightContext& context, Mode mode)
    : tables_(context.tables),
      ctrl_(context.ctrl),
      mode_(mode),
      dt_(context.dt),
      totalTime_(context.total_time) {}

Fight::~Fight() = default;

void Fight::binding(int guid, UnitView& view) {
    Fighter* unit = get_role_by_guid(guid);
    if (!unit) throw CombatError("guid " + std::to_string(guid) + " not find when binding");
    unit->bind(view);
}

Fighter* Fight::get_role_by_guid(int guid) const {
    return firstOf(fighters_, [&](const Fighter& unit) { return unit.g_guid() == guid; });
}

Fighter* Fight::get_role_by_pos(int position) const {
    // wave() is a group, one above the round that guidAt() expects. In round 2, position 13
    // becomes slot 3 of group 3, guid 303.
    return get_role_by_guid(guidAt(position, wave() - 1));
}

Fighter* Fight::get_role_by_id(int64_t id) const {
    return firstOf(fighters_, [&](const Fighter& unit) { return unit.id() == id; });
}

bool Fight::next_round() {
    if (round_ == 0) {
        round_ = firstRound();
        return true;
    }
    const int next = roundAfter(round_);
    if (!isRoundOver() || next == 0) return false;
    changeRound();
    round_ = next;
    curTime_ = frameIndex_ = 0;
    decided_ = false;
    return true;
}

/// A battle without any enemy has a first round all the same, which ends with its first step.
int Fight::firstRound() const { return std::max(roundAfter(0), 1); }

int Fight::roundAfter(int round) const {
    // With enemies in groups 2 and 4 only, the answer after round 1 is 3, and round 2 is skipped.
    while (++round <= ROUNDS)
        if (firstOf(fighters_, [&](const Fighter& unit) { return unit.group() == round + 1; }))
            return round;
    return 0;
}

void Fight::finishRound() {
    decided_ = true;
    stop();
}

Winner Fight::do_frame() {
    for (int i = 1; i <= speed_; ++i)
        if (const Winner winner = do_frame1(); winner != Winner::NONE) return winner;
    return Winner::NONE;
}

Winner Fight::do_frame1() {
    if (broken_ || !takesSteps()) return Winner::NONE;
    curTime_ += dt_;
    try {
        return step(dt_);
    } catch (...) {
        // run() looks at this flag too, so the fight can't be started again on units that a failed
        // step may have left half changed.
        broken_ = true;
        stop();
        throw;
    }
}

void Fight::set_speed(double setting) {
    // Exact comparison works here because doubling a double doesn't round: 2.4 equals 2 * 1.2.
    speed_ = setting == NORMAL_SPEED ? 1 : setting == 2 * NORMAL_SPEED ? 2 : setting;
}

void Fight::set_sp() {
    for (const auto& unit : fighters_) unit->fillSP(FULL_SP);
}

BattleScreen& Fight::screen() const {
    static BattleScreen none;
    return ctrl_ ? *ctrl_ : none;
}

void Fight::init_sp_to_ctrl() const {
    for (const auto& unit : fighters_)
        if (unit->isOnSide1() && (isPlayedBack() || unit->comboSkill()))
            screen().updateSP(unit->slot(), unit->SP().cur, unit->SP().max);
}

void Fight::update_skill_cd_to_ctrl() const {
    if (!ctrl_ || mode_ == Mode::REPLAY) return;
    for (int button = 1; master_ && master_->skillOnButton(button); ++button)
        ctrl_->setSkillCooldown(button,
                                master_->cooldowns().percent(master_->skillOnButton(button)));
    // Replays have returned above, so isPlayedBack() means a stream here, whose units on side 1
    // are reported even without a combo.
    for (const auto& unit : fighters_)
        if (unit->isOnSide1() && (isPlayedBack() || unit->comboSkill()))
            ctrl_->setComboCooldown(unit->slot(), unit->cooldowns().percent(unit->comboSkill()));
}

Winner playToEnd(Fight& fight, const std::function<void()>& beforeFrame) {
    CatRun* catRun = fight.simulation() ? fight.simulation()->catRun() : nullptr;
    if (fight.round() == 0) fight.next_round();
    for (fight.run(); fight.isRunning(); fight.run()) {
        if (beforeFrame) beforeFrame();
        if (catRun)
            for (Unit* cat : catRun->update().released) cat->freeze = false;
        // When next_round() finds another wave it clears the decision, which lets the run() in the
        // loop's header start it.
        if (fight.do_frame() == Winner::SIDE_1) fight.next_round();
    }
    return fight.get_rcd().result.winner;
}

}  // namespace game::combat
