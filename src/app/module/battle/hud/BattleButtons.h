#pragma once

#include <functional>
#include <map>

#include "app/extension/mvc/View.h"
#include "app/module/battle/fighters/BattleRoleList.h"

namespace engine {
class Button;
class Progress;
}  // namespace engine

namespace game::battle {

/// A button that cools down, glows when it is ready, and shows silence and death.
class CooldownButton {
public:
    /// The holder has the children "dark" and "slient" beside those named here.
    CooldownButton(engine::Node& holder, engine::Button& button, engine::Node& line,
                   engine::Node& glow);

    engine::Node& holder() const { return holder_; }
    engine::Button& button() const { return button_; }
    bool isReady() const { return readiness_ >= 100; }

    /// In percent.
    void setReadiness(double readiness);
    void setGlow(bool on) const { glow_.setVisible(on); }
    void setSlient(bool on) const { holder_.get("slient").setVisible(on); }
    /// For good.
    void dim() const;

private:
    engine::Node& holder_;
    engine::Button& button_;
    engine::Node &line_, &glow_;
    engine::Progress& dark_;
    double readiness_ = 100;
};

/// The buttons of the leader's three skills, and those of the party's combos. They tell the player
/// why a tap does nothing, and pass on only those that may.
class BattleButtons {
public:
    struct Taps {
        std::function<void(int button, int64_t skill)> skill;
        std::function<void(BattleBaseRole& unit)> combo;
    };
    /// Gives each unit with a combo button its `skillIndex`. All begin switched off.
    BattleButtons(View& view, const BattleRoleList& roleList, Taps taps);

    /// Those of the fallen stay off.
    void switchUIBtn(bool on);
    /// Null where there is none.
    engine::Node* skillButton(int button) const;
    /// Only five show from the start; one that is asked for comes out.
    engine::Node* comboButton(int index);

    // ---- What the fight reports: skills by their button, units by their slot

    void setSkillCooldown(int button, double percent);
    void doSkillIcon(int button, int64_t id);
    void updateSP(int slot, double sp, std::optional<double> full);
    /// True when a combo has cooled down.
    bool setComboCooldown(int slot, double percent);

    // ---- What the units report, by their `skillIndex`

    void updateHP(int index, double percent);
    void switchSlient(int index, bool on);
    void switchBtnState(int index);
    /// Its combo has begun.
    void comboUsed(int index);

private:
    struct Skill : CooldownButton {
        int64_t id = 0;
        bool resting = false;  ///< another skill has just taken its place
    };
    struct Combo : CooldownButton {
        RolePtr role;
        engine::Node& power;
        double restingY = 0;
        double sp = 0;
        std::optional<double> fullSp = {};
        bool bobbing = false;
        engine::NodePtr fullEffect = {};

        bool hasFullSp() const { return fullSp && sp >= *fullSp; }
    };

    void initHeroSkill(int number, int64_t learned, int64_t toCome);
    void initComboSkill(int index, const RolePtr& role);
    void onSkillTouch(int button);
    void onComboTouch(int index);
    void touchEffect(const CooldownButton& tapped) const;
    void setComboNodeAction(Combo& changed, bool bobbing);
    Combo* comboOf(int index);
    /// Null too when the unit has fallen.
    Combo* comboAtSlot(int slot);
    bool heroLives() const { return hero_ && !hero_->isDeadState(); }

    View& view_;
    const BattleRoleList& roleList_;
    Taps taps_;
    RolePtr hero_;
    std::map<int, Skill> skillList_;
    std::map<int, Combo> comboList_;
};

}  // namespace game::battle
