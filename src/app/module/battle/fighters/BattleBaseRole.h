#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/combat/Views.h"
#include "app/components/figures/Bubbles.h"
#include "app/module/battle/Battlefield.h"
#include "app/module/battle/fighters/HpChange.h"
#include "app/module/battle/fighters/RoleBars.h"
#include "app/module/battle/fighters/RoleEffects.h"
#include "app/module/battle/fighters/RoleWalk.h"
#include "app/module/battle/fighters/UnitRow.h"
#include "app/module/battle/skills/BattleBuffList.h"
#include "app/module/battle/skills/BattleSkillList.h"

namespace game {
class Character;
class CharacterSkeleton;
struct SkillRow;
}  // namespace game

namespace game::battle {

/// A hit as a view shows it: the whole of it, or one portion of a combo's.
struct ShownHit {
    combat::act::Hit hit;
    bool isCombo = false;
    bool isLast = true;  ///< the life afterwards is the hit's `cur_hp`
};

/// One unit on the battlefield: its figure, shadow, bars and effects. It stands on its position.
/// The fight decides what happens; the view only shows it, and posts what the scene must know.
class BattleBaseRole : public engine::Node, public combat::UnitView {
public:
    BattleBaseRole(Battlefield& field, UnitRow data);

    Battlefield& field() const { return field_; }
    const UnitRow& data() const { return data_; }
    Camp camp() const { return data_.round == combat::PLAYERS_GROUP ? MY_PART : ENEMY_PART; }
    Character& view() const { return *view_; }
    CharacterSkeleton& skeleton() const;
    double zoom() const { return data_.Zoom / 1000; }
    /// As large as it is seen.
    engine::Size body() const;
    /// Its combo button, 0 for none.
    int skillIndex = 0;

    /// Steps its walk and its skill views, unless it is paused.
    void update(double dt);
    void pauseView() override;
    void resumeView() override;
    bool isPause() const { return isPause_; }
    /// Hides the effects of its casts and of the hits on it.
    void clean();
    void disposeSkill() { skillList_.removeAll(); }
    void dispose();

    // ---- Where it stands

    /// The first layer is its lane. Another one only borrows it: back in the lane it stands where
    /// it stood.
    void setLayer(engine::Node& layer, std::optional<engine::Vec2> point = {});
    engine::Node* parentLayer() const { return parentLayer_; }
    /// Its place in the lane's points, also while it is borrowed.
    engine::Vec2 stagePosition() const;
    /// Doesn't show those who wait for the story or for the running cat.
    void setShow(bool shown);
    void updatePos(std::optional<double> x, std::optional<double> y = {});
    /// Walks or runs to a point of the stage.
    void move(engine::Vec2 to, bool run);
    void stopMove() { walk_.stop(); }
    /// How far it stands from where the fight has it, to be seen in a crowd.
    double aside() const { return aside_; }
    void setAside(double aside);
    Facing flip() const { return flip_; }
    void setFlip(Facing flip) override;
    void doMove(double x, std::optional<double> y, bool walking) override;
    void doFlash(const combat::act::Flash& flash) override;

    // ---- What its body does

    const std::string& action() const { return action_; }
    double timeScale() const { return timeScale_; }
    /// Refused by the dead and during its combo; unless forced, also when the action plays
    /// already, when it is frozen or held, and for a flinch that would break something off.
    void setAction(const std::string& name, bool loop = false, bool force = false);
    void idle(bool force = false);
    void doIdle() override;
    void win();
    bool checkAttackString() const;
    /// Grows as a whole.
    void strong(double scale = 1.5, double seconds = 1, std::function<void()> done = {});
    /// Comes on, and vanishes, in a flash of light.
    void show_flash();
    void fade_flash();
    void showDialogBubble(const IDialogBubble::Saying& saying);  ///< unused
    void showSmileBubble(ISmileBubble::Smile smile);             ///< unused

    // ---- Its skills

    void doSkill(const combat::act::Skill& skill) override;
    void doSing(double seconds) override;
    void stopSing() override;
    void doFly(const combat::act::Fly& fly, std::optional<combat::Point> from) override;
    void doCreateZone(const combat::act::Zone& zone) override;
    void removeZone(int zone_guid) override;
    BattleSkillList& skillList() { return skillList_; }

    // ---- What happens to it

    /// The life that shows.
    double hp() const { return hp_; }
    double hpPercent() const { return hp_ / data_.HP * 100; }
    void hpChange(const HpChange& change);
    /// The top bar shows its life from now on, and hides when it falls.
    void setHpBar(engine::Node& bossNode);
    void doInjured(const combat::act::Hit& hit) override;
    void doInjured(const ShownHit& shown, const BattleBaseRole* hitter);

    void addBuff(int64_t buff_id, bool show) override { buffList_.add(buff_id, show); }
    void removeBuff(int64_t buff_id) override { buffList_.removeByTarget(buff_id); }
    void removeAllBuffs() override { buffList_.removeAll(); }
    void showBuffEft(bool shown) { buffList_.switchVisible(shown); }
    const BattleBuffList& buffList() const { return buffList_; }

    void setVertigo(bool on);
    void setFrozen(bool on);
    void setHold(bool on);
    void setSlient(bool on);
    /// Stunned, frozen or held.
    bool checkAIHode() const { return vertigo_ || frozen_ || hold_; }
    bool silent() const { return silent_; }

    /// The skill is the one that has killed it, or 0.
    virtual void dead(int64_t skill_id = 0);
    bool isDeadState() const { return isDeadState_; }
    /// Whether it can't die now: it has died, is a double, or performs its combo.
    bool checkDeadState() const { return isDeadState_ || super_ || checkComboing(); }
    virtual void revive();
    /// It comes back with so much life when the combo is over.
    void setRevive(double hp) { reviveData_ = hp; }
    /// False when no revival waits.
    bool doRevive();

    // ---- Its part in a combo

    /// A double: it stands in for a unit that is grabbed, and has no life of its own.
    void setSuper(bool on);
    /// Grows to its size in close-up, and back.
    void recordCombo();
    void releaseCombo();
    /// With the guids of those it hits it performs, bare of bar, buffs and shadow; without, it is
    /// an ordinary unit again.
    virtual void setCombo(std::optional<std::vector<int>> targets);
    bool checkComboing() const;

    const char* kind() const override { return "role"; }
    std::string describe() const override { return action_; }

protected:
    /// The moment of a blow or a cast in its animation.
    virtual void onSkill();
    /// The animation of its death is over.
    virtual void afterDead();
    /// Shows the skill where the player has aimed it, once for each cast.
    void castAtSkillPot();
    const SkillRow* curSkill() const { return curSkill_; }
    bool isCasting() const { return bars_.isCasting(); }

private:
    friend class BattleActionCallBack;

    void loadFigure();
    bool refuses(const std::string& name, bool force) const;
    void countBlow();
    void onMove(double dt);
    void doFlyBomb(int64_t skill_id, const SkillAim& aim);

    void showHit(const ShownHit& shown, const SkillRow* skill, AttackKind hitter);
    void showNumber(const ShownHit& shown, int64_t value);
    void onInjured(const SkillRow* skill, AttackKind hitter, bool isCombo);
    void onDead(int64_t skill_id);
    void getUp();
    void standStill(bool on);

    Battlefield& field_;
    const UnitRow data_;
    std::shared_ptr<Character> view_;
    engine::NodePtr shadow_;
    engine::Node* parentLayer_ = nullptr;
    engine::Vec2 pot_o_;  ///< where it stood when it was borrowed

    double aside_ = 0;
    RoleWalk walk_;
    RoleBars bars_;
    RoleEffects effects_;
    BattleSkillList skillList_;
    BattleBuffList buffList_;

    std::string action_;
    double timeScale_ = 1;
    Facing flip_;
    const SkillRow* curSkill_ = nullptr;
    std::optional<combat::Point> skillPot_;
    int blowsLeft_ = 0;  ///< of the attack that plays
    std::optional<std::vector<int>> comboData_;

    double hp_;
    double newestHp_ = 0;  ///< after the newest hit, which may not show yet
    int lateHits_ = 0;     ///< that wait for their `Dam_Delay`
    std::optional<double> reviveData_;
    bool isPause_ = false, isDeadState_ = false, super_ = false;
    bool vertigo_ = false, frozen_ = false, hold_ = false, silent_ = false;
};

}  // namespace game::battle
