#pragma once

#include "app/combat/simulation/BattleAi.h"
#include "app/combat/simulation/CatRun.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

/// A fight that is fought out here, step by step. Setups.h makes one; StoryHooks.h meddles with it.
class Simulation final : public Fight {
public:
    /// Nobody is on the field yet.
    Simulation(const FightContext& context, Mode mode);

    Simulation* simulation() override { return this; }
    void do_QTE(const ManualRequest& request, std::optional<int> guid = {}) override;
    bool do_combo(Fighter& fighter, bool manual) override;
    void set_auto_fight(bool on) override;
    bool get_auto_fight() const override { return autoFight_; }
    const BattleRecord& get_rcd() override;

    /// 1 once a step has begun with the round already decided: by the clock, or by the story.
    int get_error_code() const { return errorCode_; }  ///< unused
    /// Null on any other stage.
    CatRun* catRun() { return catRun_ ? &*catRun_ : nullptr; }
    FightState& shared() { return shared_; }

    // ---- Units

    Unit* unit(int guid) const { return static_cast<Unit*>(get_role_by_guid(guid)); }
    /// In the order in which they were added.
    const std::vector<Unit*>& group(int number) const { return groups_.at(size_t(number)); }
    /// Puts a unit on the field, in the place of whoever has its guid. It has no preview yet.
    Unit& enlist(std::unique_ptr<Unit> newcomer);
    /// Enters the unit into the record as it is now, or again.
    Preview& addPreview(const Unit& unit);
    /// Notes who is in the fight and where, as each step does first.
    void takeSnapshots();

    // ---- Rules that set-ups and the story change

    void setMaster(Unit& leader) { master_ = &leader; }
    /// In place of the first `next_round`.
    void beginAt(int round) { round_ = round; }
    /// For the skills that are learned from now on.
    void set_base_speed(double speed) { shared_.base_speed = speed; }  ///< unused
    /// Each side has a pool of SP beside its units' own. No rule spends it; the record has side
    /// 1's.
    SpPool& pool(int side) { return side == 1 ? *record_.result.SP : enemysPool_; }
    /// False, and nothing changes, when the pool would fall below 0.
    bool update_sp(double amount, int side = 1);  ///< unused
    /// The player must fight by hand, and no monster performs a combo.
    void makeTutorial() { isTutorial_ = true; }
    /// The AI plays the leaders of these guids while the others' players decide for themselves.
    void leaveToAi(std::vector<int> guids) { leftToAi_ = std::move(guids); }
    void startCatRun(CatRun run) { catRun_.emplace(std::move(run)); }
    /// Ends the round at the next check.
    void forceWin(Winner winner) { forceWin_ = winner; }
    /// While it is set no round ends, not even by the clock.
    void set_unstop(bool on) { unstop_ = on; }
    /// While it is set the record tells of a win without a scratch.
    void set_start5(bool on) { start5_ = on; }

private:
    struct Rules;

    Winner step(double dt) override;
    void changeRound() override;
    const Rules& rules() const;
    /// The units of this round.
    ManualSkills::Sides sides() const { return {&group(PLAYERS_GROUP), &group(wave())}; }

    Actions newFrame();
    Winner calc_frame(double dt, Actions actions);
    Winner check_win();
    void beginStep(double dt, Actions actions);
    bool think(bool wasAsked, Actions actions);
    bool combo(Unit& unit, std::optional<Actions> actions);
    void moveAll(double dt, Actions actions);
    void markTime(Actions actions);

    FightState shared_;
    BattleAi ai_{shared_};
    std::array<std::vector<Unit*>, LAST_GROUP + 1> groups_;
    std::optional<CatRun> catRun_;
    std::optional<Winner> forceWin_;
    std::vector<int> leftToAi_;
    SpPool enemysPool_;
    bool keepsFrames_;
    bool autoFight_ = false;
    bool isTutorial_ = false;
    bool unstop_ = false;
    bool start5_ = false;
    int errorCode_ = 0;
    int leftTime_ = 0;  ///< the whole seconds that were last told
    int nextSync_;
};

}  // namespace game::combat
