// The verbs with which a story directs a running battle.
#include <map>

#include "app/Registry.h"
#include "app/combat/StoryHooks.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/components/figures/Bubbles.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/Looped.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/GuideListData.h"
#include "app/module/story/StoryDepth.h"
#include "app/module/story/talks/SpeakerBubble.h"

namespace game::triggers {

namespace {

using battle::Actor;
using battle::isStance;
using battle::Scene;
using combat::Simulation;
using combat::StoryHooks;

/// A verb is done as soon as it has acted, unless it has handed out `later()`.
template <class P = Unread>
class BattleBehavior : public TriggerBehavior<P> {
protected:
    // Called once from start, and only while a battle is on. A verb that has to wait must ask for
    // its callback in here.
    virtual void act(Scene& battle) = 0;

    std::function<void()> later() {
        // Keeps start from completing the verb as soon as act returns.
        waits_ = true;
        return this->completion();
    }
    /// The same for what a unit shows, which may leave the field before it is over.
    std::function<void()> laterOrWithout(const Actor& unit) {
        // If the view goes first, the callback may never come, and the script would wait forever.
        this->completeWithout(*unit.view);
        return later();
    }
    /// Holds the battle until the verb is done.
    std::function<void()> afterPause(Scene& battle) {
        battle.pauseBattle(true);
        paused_ = waits_ = true;
        // Wrapped so that a late call does nothing once the verb is gone. The mark is cleared
        // before completing, so that destroy finds no pause left to lift and the battle is resumed
        // just once.
        return this->whileAlive([this, &battle] {
            paused_ = false;
            this->setCompleted();
            battle.resumeBattle();
        });
    }
    /// Cut short, it leaves no battle paused; by a timer, since the scene may be leaving too.
    void destroy() override {
        Scene* battle = this->manager.battle.scene();
        // Only a pause made by afterPause is lifted here; b_pause doesn't set the mark.
        if (paused_ && battle) battle->node().once(0, [battle] { battle->resumeBattle(); });
    }

private:
    void start() final {
        if (Scene* battle = this->manager.battle.scene()) act(*battle);
        // Without a battle nothing has asked to wait, so the verb completes at once and the script
        // goes on.
        if (!waits_) this->setCompleted();
    }

    bool waits_ = false, paused_ = false;
};

/// Acts on the unit that `pos` names, if there is one.
template <class P>
class UnitBehavior : public BattleBehavior<P> {
    virtual void actOn(Scene& battle, const Actor& unit) = 0;
    void act(Scene& battle) final {
        // When nobody is found, actOn never runs, no callback is handed out, and the verb is done
        // immediately.
        if (const auto unit = battle.battle_pos(this->params().pos)) actOn(battle, *unit);
    }
};

/// Empty in a replay, and when the fight has nobody at that stance.
std::optional<StoryHooks> hooksFor(Scene& battle, int stance) {
    // A replay has no simulation, so verbs that go through these hooks change nothing there.
    Simulation* fight = battle.core_fight().simulation();
    if (!fight || !fight->get_role_by_pos(stance)) return {};
    return StoryHooks(*fight);
}

// ---- the course of the battle ------------------------------------------------------------------

struct NotFalse {
    NotFalse() = default;
    // Only the exact text "false" switches it off; an empty parameter or "0" leaves it on.
    explicit NotFalse(const StepCall& call) : on(call.params != "false") {}
    bool on = true;
};

// Sets a mark on the manager, not on the scene, so it works without a running battle.
class B_AutoLockBehavior : public InstantBehavior<NotFalse> {
    void act() override { manager.battle.battle_auto_lock = params().on; }
};

// Done at once, while the battle stays paused after it. A later step has to resume it.
class B_PauseBehavior : public BattleBehavior<> {
    void act(Scene& battle) override { battle.pauseBattle(true); }
};

class B_ResumeBehavior : public BattleBehavior<> {
    void act(Scene& battle) override { battle.resumeBattle(); }
};

struct Flag {
    // A step that doesn't give the flag therefore switches the rule off.
    bool flag = false;
    FIELDS(Flag, flag)
};

// The setter is a template argument, so one class serves both rules.
template <void (Simulation::*SET)(bool)>
class RuleBehavior : public BattleBehavior<Flag> {
    void act(Scene& battle) override {
        if (Simulation* fight = battle.core_fight().simulation()) (fight->*SET)(params().flag);
    }
};
using B_UnStopBehavior = RuleBehavior<&Simulation::set_unstop>;
using B_Star5Behavior = RuleBehavior<&Simulation::set_start5>;

// Completes when the message is sent. Without a battle it doesn't listen at all and is done
// straight away.
template <const Event<>& MESSAGE>
class ListeningBehavior : public BattleBehavior<> {
    void act(Scene&) override { listeners_.add(MESSAGE, later()); }
    ListenerSet listeners_{*ixo.evt};
};
using B_StartComboBehavior = ListeningBehavior<BATTLE_START_COMBO_EVENT>;
using B_EndComboBehavior = ListeningBehavior<BATTLE_END_COMBO_EVENT>;

struct Guide {
    int64_t id = 0;
    FIELDS(Guide, id)
};

// Built on the plain behaviour, since its end is not a callback: update asks again and again
// whether the guide is in the player's history. One that was already there is not started again,
// and the verb completes at the first update.
class B_GuideBehavior : public TriggerBehavior<Guide> {
    void start() override {
        if (!ixo.user->guide.hasHistory(params().id)) manager.activateGuide(params().id);
    }
    /// A guide that has no script, or was dropped, will never be finished.
    void update(double) override {
        const bool runs =
            manager.getEvent(manager.guidehelper.getStepEvent(params().id)) != nullptr;
        if (!runs || ixo.user->guide.hasHistory(params().id)) setCompleted();
    }
};

class B_ShakeBehavior : public BattleBehavior<> {
    // The script doesn't wait for the shaking to end.
    void act(Scene& battle) override { battle.critShake({.time = 1.5}, false); }
};

// ---- units -------------------------------------------------------------------------------------

struct Attributes {
    // Optional, so that a value that isn't given leaves the attribute alone, while a given 0 is
    // really set.
    std::optional<double> hp, phyatt, magatt, phydef, magdef, phyattper, magattper, phyredu,
        magredu, attspeed;
    FIELDS(Attributes, hp, phyatt, magatt, phydef, magdef, phyattper, magattper, phyredu, magredu,
           attspeed)
};

struct AttributeChange {
    int64_t pos = 0;
    Attributes attrib;
    FIELDS(AttributeChange, pos, attrib)
};

class B_AttributeBehavior : public BattleBehavior<AttributeChange> {
    void act(Scene& battle) override {
        Simulation* fight = battle.core_fight().simulation();
        if (!fight) return;
        const int64_t pos = params().pos;
        // The position can mean three things: 0 is the master, a valid stance is whoever stands
        // there, and any other number is looked up as a role's id.
        const combat::Fighter* found = pos == 0        ? fight->master()
                                       : isStance(pos) ? fight->get_role_by_pos(int(pos))
                                                       : fight->get_role_by_id(pos);
        if (found) apply(params().attrib, *fight->unit(found->g_guid()));
    }
    static void apply(const Attributes& to, combat::Unit& unit) {
        const auto set = [&](int id, std::optional<double> value) {
            if (value) unit.set_attrib(id, *value);
        };
        // The percentage is of the current reading, not an addition to it: 150 on an attack of 200
        // gives 300, and 100 changes nothing.
        const auto scale = [&](int id, std::optional<double> percent) {
            if (percent) unit.set_attrib(id, unit.get_attrib(id, true) * *percent / 100);
        };
        // A fallen unit is not brought back by this, and a value above the maximum is cut: 500 for
        // a unit with at most 300 gives 300.
        if (to.hp && unit.HP() > 0) unit.setHP(std::min(*to.hp, unit.maxHP()));
        set(Attrib::PHYATT, to.phyatt);
        set(Attrib::MAGATT, to.magatt);
        set(Attrib::PHYDEF, to.phydef);
        set(Attrib::MAGDEF, to.magdef);
        // Comes after the fixed values, so when a step gives both, the percentage is written last
        // and decides.
        scale(Attrib::PHYATT, to.phyattper);
        scale(Attrib::MAGATT, to.magattper);
        set(Attrib::PHYMIT, to.phyredu);
        set(Attrib::MAGMIT, to.magredu);
        set(Attrib::ATTSPEED, to.attspeed);
    }
};

struct Cast {
    int64_t pos = 0, skill_id = 0;
    std::optional<int64_t> target;
    FIELDS(Cast, pos, skill_id, target)
};

/// What a character plays for a skill, which need not be one of its own.
std::string motionOf(int64_t skill, int64_t character) {
    // These skills have a fixed motion that takes precedence over the character's own list.
    static const std::map<int64_t, const char*> FIXED{{22010055, "skill2"}, {22050010, "skill1"},
                                                      {24030001, "skill1"}, {24030003, "skill1"},
                                                      {24030004, "skill3"}, {24040001, "skill1"}};
    if (FIXED.contains(skill)) return FIXED.at(skill);
    // Stays when the character has no row or doesn't list the skill. If the list names the skill
    // twice, the last entry counts.
    std::string motion = "skill1";
    if (const auto* row = ixo.data->find<CharacterRow>(character))
        for (const SkillEntry& entry : row->Skill_List)
            if (entry.id == skill) motion = entry.action;
    return motion;
}

class B_SkillBehavior : public UnitBehavior<Cast> {
    void actOn(Scene& battle, const Actor& unit) override {
        const auto hooks = hooksFor(battle, unit.stance);
        const int64_t skill = params().skill_id;
        // An id of 0, which is also what a missing one reads as, casts nothing.
        if (!hooks || !skill) return;
        // A target that was left out and one that isn't on the field are passed on alike, as no
        // target. The verb doesn't wait for the skill to finish.
        const auto target = params().target ? battle.battle_pos(*params().target) : std::nullopt;
        hooks->skill(unit.stance, skill, motionOf(skill, unit.C_ID),
                     target ? std::optional(target->stance) : std::nullopt);
    }
};

struct Position {
    int64_t pos = 0;
    FIELDS(Position, pos)
};

class B_ComboBehavior : public UnitBehavior<Position> {
    void actOn(Scene& battle, const Actor& unit) override {
        // The script goes on only when the scene calls back.
        battle.startCombo(unit.stance, later());
    }
};

struct Buff {
    int64_t pos = 0, buff_id = 0;
    FIELDS(Buff, pos, buff_id)
};

class B_AddBuffBehavior : public UnitBehavior<Buff> {
    void actOn(Scene& battle, const Actor& unit) override {
        const auto hooks = hooksFor(battle, unit.stance);
        // The hooks need someone at the stance in the fight itself, not merely a figure in the
        // scene.
        if (hooks && params().buff_id) hooks->add_buff(unit.stance, params().buff_id);
    }
};

struct Sp {
    int64_t pos = 0;
    double sp = 0;
    FIELDS(Sp, pos, sp)
};

class B_SetSpBehavior : public UnitBehavior<Sp> {
    void actOn(Scene& battle, const Actor& unit) override {
        // A step without "sp" sets it to 0, the default.
        if (const auto hooks = hooksFor(battle, unit.stance))
            hooks->set_role_sp(unit.stance, params().sp);
    }
};

struct Growth : Position {
    Growth() = default;
    // The field is taken out before the position is read and is then judged by how it was written:
    // 2000 counts, "2000" in quotes is ignored and leaves 1500.
    explicit Growth(const StepCall& call) : Position(readParams<Position>(call.without("zoom"))) {
        if (const CellValue given = call.field("zoom"); !given.written().starts_with('"'))
            zoom = given.real().value_or(zoom);
    }
    double zoom = 1500;  ///< in thousandths; only a number counts
};

class B_StrongBehavior : public UnitBehavior<Growth> {
    void actOn(Scene& battle, const Actor& unit) override {
        completeWithout(*unit.view);
        // The arguments are evaluated before the call, so the battle is already paused when the
        // growth starts. The default of 1500 becomes a factor of 1.5.
        battle.strong(unit.stance, params().zoom / 1000, 1, afterPause(battle));
    }
};

struct Arrival {
    int64_t pos = 0;
    int64_t monster_id = 0;  ///< for the set-up of the fight, which hides it there
    FIELDS(Arrival, pos, monster_id)
};

class B_AddUnitBehavior : public BattleBehavior<Arrival> {
    void act(Scene& battle) override {
        const int64_t pos = params().pos;
        // A number that is no stance is looked up as a unit; if there is none, the stance of an
        // empty Actor is used, and the test below turns down anything that isn't positive.
        const int stance =
            isStance(pos) ? int(pos) : battle.battle_pos(pos).value_or(Actor{}).stance;
        const auto hooks = stance > 0 ? hooksFor(battle, stance) : std::nullopt;
        // Checked before anything is shown, so that a replay, or a stance without a fighter,
        // leaves the scene untouched.
        if (!hooks) return;
        // The figure appears in the scene before the fight gets the unit.
        battle.showEventUnit(stance);
        hooks->add_unit(stance);
    }
};

/// Scripts may ask for a unit to die, move, flee or go; the battle takes no such orders.
class IgnoredBehavior : public InstantBehavior<> {
    // Being instant, it completes at once, so a script with such a step goes on to the next.
    void act() override {}
};

// ---- words and faces ---------------------------------------------------------------------------

struct Talk {
    int64_t talk = 0;
    bool pause = false;
    FIELDS(Talk, talk, pause)
};

/// Puts something on the top layer that the player has to tap away, perhaps in a pause.
template <class P>
class ReadingBehavior : public BattleBehavior<P> {
    // Must see to it that `read` is called when the player is done, because nothing else completes
    // the verb. The returned node is what destroy removes.
    virtual engine::NodePtr show(std::function<void()> read) = 0;
    void act(Scene& battle) final {
        // The callback is made first, so with a pause the battle stands still before the dialog
        // appears.
        shown_ = show(this->params().pause ? this->afterPause(battle) : this->later());
    }
    void destroy() final {
        // A verb that is cut short takes its dialog along. The base class must still run after it,
        // since it lifts the pause.
        if (const auto shown = shown_.lock()) shown->remove();
        BattleBehavior<P>::destroy();
    }

    // Weak, because the layer owns the node; once the player has closed it, there may be nothing
    // left to remove.
    std::weak_ptr<engine::Node> shown_;
};

class B_DialogBehavior : public ReadingBehavior<Talk> {
    engine::NodePtr show(std::function<void()> read) override {
        // The helper puts the dialog on the screen itself, unlike the bubble below, which is added
        // to the layer by hand.
        return TriggerHelper::showScreenDialog(params().talk, std::move(read));
    }
};

struct Remark {
    int64_t msg = 0, cid = 0;
    int dir = 1;  ///< 2: the speaker stands in the right corner
    bool pause = false;
    FIELDS(Remark, msg, cid, dir, pause)
};

class B_Bubble2Behavior : public ReadingBehavior<Remark> {
    engine::NodePtr show(std::function<void()> read) override {
        const Remark& p = params();
        const auto bubble = engine::make<story::Bubble2Dialog>(
            story::SpeakerBubble::Saying{ixo.string(p.msg), p.cid, p.dir != 2}, std::move(read));
        ixo.layers->topUILayer->view().add(bubble, story::DEPTH::DIALOG);
        return bubble;
    }
};

struct Bubble {
    int64_t pos = 0;
    std::vector<int64_t> msg;
    double clear = 1;
    int dir = 1;
    FIELDS(Bubble, pos, msg, clear, dir)
};

class B_BubbleBehavior : public UnitBehavior<Bubble> {
    void actOn(Scene&, const Actor& unit) override {
        // A view without a bubble shows nothing, and the verb completes at once, as the callback
        // is only made inside this branch.
        if (auto* bubble = unit.view->attached<IDialogBubble>())
            bubble->showDialogBubble(
                {params().msg, bubbleSideOf(params().dir), params().clear, laterOrWithout(unit)});
    }
};

struct Smile {
    int64_t pos = 0;
    int smile = 0;
    FIELDS(Smile, pos, smile)
};

class B_SmileBehavior : public UnitBehavior<Looped<Smile>> {
    void actOn(Scene&, const Actor& unit) override {
        // The loop setting comes from the Looped wrapper around the parameters. The verb waits for
        // the bubble's callback or for the unit to leave.
        if (auto* bubble = unit.view->attached<ISmileBubble>())
            bubble->showSmileBubble({params().smile, params().loop, laterOrWithout(unit)});
    }
};

// Ties the words of the scripts to their classes. Removing, escaping, dying and moving share the
// verb that does nothing.
const Keywords verbs{
    keyword<B_AutoLockBehavior>("b_autolock"),  keyword<B_PauseBehavior>("b_pause"),
    keyword<B_ResumeBehavior>("b_resume"),      keyword<B_UnStopBehavior>("b_unstop"),
    keyword<B_Star5Behavior>("b_star5"),        keyword<B_StartComboBehavior>("b_start_combo"),
    keyword<B_EndComboBehavior>("b_end_combo"), keyword<B_GuideBehavior>("b_guide"),
    keyword<B_ShakeBehavior>("b_shake"),        keyword<B_AttributeBehavior>("b_attrib"),
    keyword<B_SkillBehavior>("b_skill"),        keyword<B_ComboBehavior>("b_combo"),
    keyword<B_AddBuffBehavior>("b_add_buff"),   keyword<B_StrongBehavior>("b_strong"),
    keyword<B_DialogBehavior>("b_dialog"),      keyword<B_BubbleBehavior>("b_bubble"),
    keyword<B_SmileBehavior>("b_smile"),        keyword<B_AddUnitBehavior>("b_add_unit"),
    keyword<IgnoredBehavior>("b_remove_unit"),  keyword<IgnoredBehavior>("b_escape_unit"),
    keyword<IgnoredBehavior>("b_dead_unit"),    keyword<IgnoredBehavior>("b_move_unit"),
    keyword<B_SetSpBehavior>("b_setsp"),        keyword<B_Bubble2Behavior>("b_bubble2"),
};

}  // namespace

}  // namespace game::triggers
