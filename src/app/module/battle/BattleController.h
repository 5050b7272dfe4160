#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/battle/Scene.h"
#include "app/module/battle/drops/BattleDropHandler.h"
#include "app/module/battle/field/BattleLoadingHandler.h"
#include "app/module/battle/field/BattleRounds.h"
#include "app/module/battle/flow/BattleKinds.h"
#include "app/module/battle/hud/BattleButtons.h"
#include "app/module/battle/hud/BattleHud.h"
#include "app/module/battle/hud/BattleSwitches.h"
#include "app/module/battle/skills/BattleCombos.h"
#include "app/module/battle/skills/LeaderSkills.h"

namespace pb {
class P2pBattleUpdateNotify;
}

namespace game::battle {

/// The battle scene: it steps the fight, and leads through its rounds together with the story.
///
///     loading → entering → fighting → decided → (entering …) → over → ended
///
/// While it fights it may be paused, by the story or for the cut-scene of a combo.
class BattleController : public Controller, public Scene, public combat::BattleScreen {
public:
    // ---- For the overlays of the modes

    const Battle& battle() const { return battle_; }
    Battlefield& field() { return *field_; }
    BattleRoleList& roleList() { return roleList_; }
    const BattleHud& hud() const { return *hud_; }
    /// The clock of the fight runs.
    bool timeFlag() const { return phase_ == Phase::FIGHTING && pause_ == Pause::NONE; }

    // ---- For the story

    engine::Node& node() override { return *this; }
    const StageRow* stage() const override { return stage_; }
    combat::Fight& core_fight() override { return *fight_; }
    void entrance() override;
    void startBattle() override;
    void onEnd(bool won) override;
    bool battle_paused() const override { return pause_ != Pause::NONE; }
    void pauseBattle(bool stopAll) override;
    void resumeBattle() override;
    void critShake(ShakeOptions how, bool guarded) override;
    std::optional<Actor> battle_pos(int64_t pos) override;
    int unitCount() const override { return int(roleList_.list().size()); }
    void showEventUnit(int stance) override { roleList_.showHideRole(stance); }
    void strong(int stance, double scale, double seconds, std::function<void()> done) override;
    void startCombo(int stance, std::function<void()> done) override;
    void pauseCombo() override { combos_->pause(); }
    void resumeCombo() override { combos_->resume(); }
    /// "skill_1" to "skill_3", "combo_1" to "combo_7", or "combo_" and the id of a unit, 0 for the
    /// leader. The battle then waits for the tap.
    GuideButton getGuideButton(std::string_view name) override;

private:
    enum class Phase { LOADING, ENTERING, FIGHTING, DECIDED, OVER, ENDED };
    enum class Pause {
        NONE,
        CLOCK,  ///< time and the player's buttons rest
        ALL,    ///< the fight and its views too
    };

    void viewDidLoad() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override;

    void setUp();
    void initMessage();
    void loadingComplete();
    void update(double dt);
    void step(double dt);

    // ---- Results and the end
    void decide(combat::Winner winner);
    void resultBattle(combat::Winner winner);
    void roundWon();
    void gameOver(bool won);
    void end();
    void skip();
    void breakOff(const std::string& reason);
    void watchWayOn();

    // ---- The controls
    void initControls();
    void switchUIBtn(bool on);
    void endGuide();
    void unitFell(int skillIndex);
    void onFormTeam(const pb::P2pBattleUpdateNotify& push);

    // ---- Combos
    void startCombo(BattleBaseRole& unit, std::function<void()> done);
    void initCombos();

    // ---- What the fight reports
    void updateTime(int secondsLeft) override { hud_->updateTime(secondsLeft); }
    void updateSP(int slot, double sp, std::optional<double> max) override;
    void setSkillCooldown(int button, double percent) override;
    void setComboCooldown(int slot, double percent) override;
    void masterSkillEnd() override { resumeBattle(); }
    void doSkillIcon(int button, int64_t skill) override { buttons_->doSkillIcon(button, skill); }
    void doCombo(combat::Fighter& performer, const combat::act::Combo& combo) override;

    bool is(BattleKind::Family family) const { return kindOf(battle_.type).family == family; }

    Battle battle_;
    const StageRow* stage_ = nullptr;
    std::optional<Battlefield> field_;
    std::unique_ptr<combat::Fight> fight_;
    BattleRoleList roleList_;
    MonCache monCache_;
    engine::NodePtr ground_;  ///< holds the parallax, and is what shakes
    std::shared_ptr<engine::Parallax> parallax_;

    std::optional<BattleHud> hud_;
    std::optional<BattleSwitches> switches_;
    std::optional<BattleLoadingHandler> loading_;
    // From the end of the loading on.
    std::optional<BattleRounds> rounds_;
    std::optional<BattleButtons> buttons_;
    std::optional<BattleDropHandler> drops_;

    Phase phase_ = Phase::LOADING;
    Pause pause_ = Pause::NONE;
    combat::Winner delayResult_ = combat::Winner::NONE;

    std::optional<LeaderSkills> leaderSkills_;
    std::optional<BattleCombos> combos_;
    bool toldComboReady_ = false;

    Shaker shaker_;
    bool shaking_ = false;
    engine::TimerId streamWatch_;
};

}  // namespace game::battle
