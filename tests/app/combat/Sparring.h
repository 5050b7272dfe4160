#pragma once

#include <gmock/gmock.h>

#include <deque>

#include "app/combat/Setups.h"
#include "app/combat/units/HeroUnit.h"
#include "app/combat/units/MonsterUnit.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

/// Writes down what it is shown, for tests that ask what a player would see.
struct Witness : UnitView, BattleScreen {
    void doMove(double x, std::optional<double> y, bool walking) override;
    void doIdle() override { say("idle"); }
    void setFlip(Facing flip) override { say(flip == Facing::LEFT ? "turn left" : "turn right"); }
    void doFlash(const act::Flash& flash) override { say("flash", flash.x); }
    void doSkill(const act::Skill& skill) override { say("skill", double(skill.skill_id)); }
    void doSing(double seconds) override { say("sing", seconds); }
    void stopSing() override { say("stop singing"); }
    void doFly(const act::Fly& fly, std::optional<Point>) override { say("fly", fly.tag); }
    void doCreateZone(const act::Zone& zone) override { say("zone", zone.zone_guid); }
    void removeZone(int zone) override { say("zone ends", zone); }
    void doInjured(const act::Hit& hit) override { say("hit", hit.value); }
    void addBuff(int64_t buff, bool show) override { say(show ? "buff" : "hidden", double(buff)); }
    void removeBuff(int64_t buff) override { say("buff ends", double(buff)); }
    void removeAllBuffs() override { say("no buffs"); }
    void pauseView() override { paused = true; }
    void resumeView() override { paused = false; }

    void updateTime(int seconds) override { say("time", seconds); }
    void updateSP(int slot, double now, std::optional<double>) override { sp[slot] = now; }
    void setSkillCooldown(int button, double percent) override { ready[button] = percent; }
    void setComboCooldown(int slot, double percent) override { comboReady[slot] = percent; }
    void masterSkillEnd() override { say("skill ends"); }
    void doSkillIcon(int, int64_t skill) override { say("icon", double(skill)); }
    void doCombo(Fighter& performer, const act::Combo&) override {
        say("combo", performer.g_guid());
    }

    void say(const std::string& what, std::optional<double> number = {});

    std::vector<std::string> seen;
    bool paused = false;
    Point place;
    std::map<int, double> sp, ready, comboReady;
};

/// A simulation over small tables that each test fills in, with dice that it loads.
///
/// A unit has 1000 life and 100 attack, reaches everybody without walking, and has no skill unless
/// it is given one. A skill hits its owner's target for all of its attack, 0.5 s into its 1 s. A
/// buff lasts 5 s and does nothing.
class Sparring : public testing::Test {
protected:
    static constexpr int64_t A = 1, B = 2, C = 3, NORMAL = 4, COMBO = 25'000'005;
    static constexpr int64_t LEADER_ROW = 11'000'000, PET_ROW = 10'010'001, MONSTER = 40'000'001;
    /// A fraction of two, so that times add up exactly.
    static constexpr double STEP = 0.125;

    Sparring();

    // ---- Rows, which may be changed until a unit has learned them

    template <class Row>
    Row& row(int64_t id) {
        return const_cast<Row&>(*tables.find<Row>(id));
    }
    SkillRow& skill(int64_t id) { return row<SkillRow>(id); }
    /// Makes a skill passive. It gives its owner the buff of the same id.
    SkillRow& passive(int64_t id, SkillExt trigger);
    BuffRow& buff(int64_t id, BuffType type, std::vector<BuffEffect> effects = {});

    // ---- The fight

    FightContext context();
    /// Starts afresh. The first fight is one of a stage.
    void restart(Mode mode = Mode::STAGE);
    /// NORMAL and COMBO become what they are called; all others are active or passive, at 100 %.
    Unit& monster(int guid, std::vector<int64_t> skills = {}, std::vector<AttrAmount> changes = {});
    Unit& hero(int guid, std::vector<int64_t> skills = {}, std::vector<AttrAmount> changes = {});
    Winner run(double seconds);

    /// One hit of a skill, outside of any attack; gives what the target was told.
    act::Hit strike(Unit& from, int64_t skill, Target target, HitContext context = {},
                    int level = 1);
    /// Fixed damage, or healing below 0, from no skill in particular.
    act::Hit hurt(Unit& from, Unit& to, double value, int type = HitType::PLAIN);
    void give(Unit& to, int64_t buff, Unit* from = nullptr, double chance = 100);
    /// For what a test does between two steps.
    Actions between();

    /// All that a unit has done or suffered of one kind, and when.
    template <class Kind>
    std::vector<Kind> recorded(int guid, std::vector<double>* times = nullptr) {
        std::vector<Kind> found;
        const auto look = [&](const std::vector<Action>& actions, double time) {
            for (const Action& action : actions)
                if (const Kind* kind = std::get_if<Kind>(&action.kind);
                    kind && action.guid == guid) {
                    found.push_back(*kind);
                    if (times) times->push_back(time);
                }
        };
        look(between_, 0);
        for (const Round& round : fight->get_rcd().rcd)
            for (double time = 0; const Frame& frame : round.frame_list)
                look(frame.action_list, time += STEP);
        return found;
    }
    template <class Kind>
    std::vector<double> timesOf(int guid) {
        std::vector<double> times;
        recorded<Kind>(guid, &times);
        return times;
    }
    std::vector<double> damageTo(int guid);
    std::vector<int64_t> skillsOf(int guid);

    Tables tables;
    /// Are drawn first. After them a draw of 1 to 1000 gives 500, and any other its least.
    std::deque<int64_t> rolls;
    std::vector<std::pair<int64_t, int64_t>> draws;
    /// What the next units are made from.
    CharacterRow nextHero;
    MonsterRow nextMonster;
    Witness screen;
    std::unique_ptr<Simulation> fight;

private:
    Unit& enter(std::unique_ptr<Unit> unit);

    std::deque<CharacterRow> heroes_;
    std::deque<MonsterRow> monsters_;
    std::vector<Action> between_;
};

/// Matches a call that throws a CombatError with this text.
inline auto Fails(const std::string& text) { return testing::ThrowsMessage<CombatError>(text); }

}  // namespace game::combat
