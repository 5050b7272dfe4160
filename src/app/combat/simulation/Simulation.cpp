/*
 * Runs a fight in steps and writes what happens into the record. A step counts down manual skills,
 * takes snapshots, updates clocks and buffs, lets the AI choose, then moves projectiles, zones and
 * units, and looks for a winner in between. The snapshot lists decide who takes part in a step,
 * while the groups keep the fallen as well. The mode's row in a table of rules settles who is
 * played by the AI and who wins when time runs out.
 */
#include "app/combat/simulation/Simulation.h"

#include <algorithm>
#include <utility>

#include "app/combat/CombatError.h"

namespace game::combat {

namespace {

/// Every so many steps the record tells where everybody stands, for puppets that have strayed.
constexpr int SYNC_STEPS = 90;
constexpr SpPool SIDES_POOL = {.cur = 0, .max = 2000, .recover = 20};

bool isWiped(const std::vector<Unit*>& side) {
    return std::ranges::none_of(side, &Unit::isFighting);
}

}  // namespace

// What sets the simulated modes apart. ON_AUTO lets the AI play side 1 only while auto fight is
// on.
struct Simulation::Rules {
    enum class Ai { NEVER, ON_AUTO, ALWAYS };
    Mode mode;
    Ai playerAi;
    bool monsterAi;
    Winner timeOut;
    bool syncs;
};

// A mode needs a row in this table to be simulated; without one the first lookup throws.
const Simulation::Rules& Simulation::rules() const {
    using Ai = Rules::Ai;
    static constexpr Rules RULES[] = {
        {Mode::STAGE, Ai::ON_AUTO, true, Winner::SIDE_2, false},
        {Mode::TWO_TEAMS, Ai::ALWAYS, false, Winner::SIDE_2, true},
        {Mode::SYNCED, Ai::NEVER, true, Winner::SIDE_2, true},
        {Mode::CAT_RUN, Ai::ON_AUTO, false, Winner::SIDE_1, false},
        {Mode::GROUP, Ai::ALWAYS, true, Winner::TIME_OUT, false},
    };
    for (const Rules& rules : RULES)
        if (rules.mode == type()) return rules;
    throw CombatError("mode " + std::to_string(int(type())) + " is not simulated");
}

Simulation::Simulation(const FightContext& context, Mode mode)
    : Fight(context, mode),
      shared_{*this, context.tables, context.dice, context.base_speed, record_.result.hit},
      enemysPool_(SIDES_POOL),
      keepsFrames_(context.keepFrames || (mode != Mode::STAGE && mode != Mode::CAT_RUN)),
      nextSync_(SYNC_STEPS) {
    // One record for each round, as newFrame picks it by round_ - 1.
    record_.rcd.resize(ROUNDS);
    record_.result.SP = SIDES_POOL;
}

// ---- Units

Unit& Simulation::enlist(std::unique_ptr<Unit> newcomer) {
    Unit& added = *newcomer;
    if (added.group() < PLAYERS_GROUP || added.group() > LAST_GROUP)
        throw CombatError("role_list not find");
    std::vector<Unit*>& units = groups_[size_t(added.group())];
    // A newcomer with a known guid takes over the old unit's place in both lists, so the order
    // stays. The old one is looked for in the newcomer's group, so both must belong to the same
    // one. Storing the newcomer destroys the old unit, which is why master_ has to let go of it
    // first.
    if (Unit* old = unit(added.g_guid())) {
        if (master_ == old) master_ = nullptr;
        *std::ranges::find(units, old) = &added;
        *std::ranges::find(fighters_, old, &std::unique_ptr<Fighter>::get) = std::move(newcomer);
        return added;
    }
    units.push_back(&added);
    fighters_.push_back(std::move(newcomer));
    // Room for the whole group, so that takeSnapshots can refill the list without growing it.
    shared_.snap_list[added.isOnSide1() ? 0 : 1].reserve(units.capacity());
    return added;
}

Preview& Simulation::addPreview(const Unit& unit) {
    const auto old = std::ranges::find(record_.preview, unit.g_guid(), &Preview::guid);
    if (old != record_.preview.end()) return *old = unit.get_preview();
    return record_.preview.emplace_back(unit.get_preview());
}

// Refills each side's list with the units that have a snapshot afterwards. The loops of a step run
// over these lists, so a unit left out here is neither moved nor given buff updates.
void Simulation::takeSnapshots() {
    const int numbers[] = {PLAYERS_GROUP, wave()};
    for (size_t side = 0; side < 2; ++side) {
        std::vector<Unit*>& fighting = shared_.snap_list[side];
        fighting.clear();
        for (Unit* unit : group(numbers[side])) {
            unit->takeSnapshot();
            if (unit->snap) fighting.push_back(unit);
        }
    }
}

bool Simulation::update_sp(double amount, int side) {
    SpPool& sp = pool(side);
    if (sp.cur + amount < 0) return false;
    // What exceeds the maximum is lost: 1990 and 20 more make 2000, and the call still succeeds.
    sp.cur = std::min(sp.cur + amount, sp.max);
    return true;
}

// ---- The player's controls

void Simulation::do_QTE(const ManualRequest& request, std::optional<int> guid) {
    // Only notes the wish; calc_frame hands it over in a later step.
    if (!autoFight_) shared_.manualSkills.ask(request, guid);
}

bool Simulation::do_combo(Fighter& fighter, bool manual) {
    Unit* performer = unit(fighter.g_guid());
    // Before the first round there is no record to put a frame in, hence the check of round_.
    // Passing no actions makes combo open a frame itself.
    return performer && round_ != 0 && !(manual && autoFight_) && combo(*performer, {});
}

/// Between two steps a combo gets a frame of its own.
bool Simulation::combo(Unit& unit, std::optional<Actions> actions) {
    if (!unit.isFighting() || unit.anti_skill() || unit.in_qte()) return false;
    // The last step's snapshots may be out of date by now, so they are taken anew before the combo
    // is worked out.
    takeSnapshots();
    if (!unit.snap) return false;
    const std::vector<Action> done = calc_combo(unit);
    if (done.empty()) return false;

    // Opened only once the combo has done something, so that a failed one leaves no empty frame
    // behind.
    if (!actions) actions = newFrame();
    for (const Action& action : done) actions->add(action.guid, action.kind);
    shared_.chainOf(unit).add();
    return true;
}

void Simulation::set_auto_fight(bool on) {
    if (!isTutorial_) autoFight_ = on;
}

// ---- A step

Actions Simulation::newFrame() {
    if (!keepsFrames_) return {};
    return Actions(record_.rcd[size_t(round_ - 1)].frame_list.emplace_back().action_list);
}

// Ends the manual skills still open on both sides once the round is decided, in the same frame.
Winner Simulation::step(double dt) {
    ++frameIndex_;
    const Actions actions = newFrame();
    const Winner winner = calc_frame(dt, actions);
    if (winner == Winner::NONE) return winner;

    // The screen is waiting for the end of a manual skill that has decided the round.
    for (const std::vector<Unit*>* side : sides())
        for (Unit* unit : *side)
            if (shared_.manualSkills.isUnended(*unit)) unit->master_skill_end(actions);
    return winner;
}

// The winner is looked for before anything happens, after the AI's choice and after the moves. The
// first one found ends the step, so finishRound isn't called twice in it. A combo also ends the
// step early: nobody moves and the time isn't marked.
Winner Simulation::calc_frame(double dt, Actions actions) {
    const bool wasAsked = shared_.manualSkills.countDown(dt);
    if (const Winner winner = check_win(); winner != Winner::NONE) {
        errorCode_ = 1;
        return winner;
    }

    shared_.manualSkills.handOver(sides(), dt);
    beginStep(dt, actions);
    const bool comboed = think(wasAsked, actions);
    if (const Winner winner = check_win(); winner != Winner::NONE || comboed) return winner;

    moveAll(dt, actions);
    const Winner winner = check_win();
    // Standstills begin only after the units have moved, and not at all when the round is over.
    if (winner == Winner::NONE) shared_.manualSkills.startHolding();
    update_skill_cd_to_ctrl();
    markTime(actions);
    return winner;
}

Winner Simulation::check_win() {
    if (unstop_) return Winner::NONE;
    // The order settles ties: a forced winner beats the clock, and the clock beats a wiped side.
    // If both sides are wiped at once, side 2 wins.
    Winner winner = forceWin_                       ? *forceWin_
                    : cur_time() >= total_time()    ? rules().timeOut
                    : isWiped(group(PLAYERS_GROUP)) ? Winner::SIDE_2
                    : isWiped(group(wave()))        ? Winner::SIDE_1
                                                    : Winner::NONE;
    if (winner == Winner::NONE) return winner;
    // However a cat run ends, even by a forced winner, it counts for side 1.
    if (type() == Mode::CAT_RUN) winner = Winner::SIDE_1;
    finishRound();
    return record_.result.winner = winner;
}

/// Snapshots and clocks, then everybody's buffs.
void Simulation::beginStep(double dt, Actions actions) {
    takeSnapshots();
    // Runs over the groups, not the snapshot lists, because those who have just dropped out of the
    // lists are the ones sought.
    for (const std::vector<Unit*>* side : sides())
        for (Unit* unit : *side)
            if (!unit->snap && shared_.manualSkills.isUnended(*unit))
                unit->master_skill_end(actions);

    // Due at step 90, then 180, and so on, in the modes that sync.
    const bool syncs = frameIndex_ >= nextSync_ && rules().syncs;
    if (syncs) nextSync_ += SYNC_STEPS;
    for (const std::vector<Unit*>& side : shared_.snap_list)
        for (Unit* unit : side) {
            unit->total_time += dt;
            if (syncs) actions.add(unit->g_guid(), act::Sync{unit->position().x});
        }
    // A pass of its own, so that all clocks have moved on before the first buff is updated.
    for (const std::vector<Unit*>& side : shared_.snap_list)
        for (Unit* unit : side) unit->control = unit->buffs.update_buff(dt, actions);
}

/// Lets the AI decide; true when it has chosen a combo, which takes the rest of the step.
bool Simulation::think(bool wasAsked, Actions actions) {
    const Rules& mode = rules();
    std::optional<BattleAi::Decision> decision;
    if (mode.playerAi == Rules::Ai::ALWAYS || (mode.playerAi == Rules::Ai::ON_AUTO && autoFight_))
        decision = ai_.update_ai_player();
    else if (!leftToAi_.empty() && !wasAsked)
        decision = ai_.update_ai_player(leftToAi_);
    // Monsters get their turn only if the AI has decided nothing for the player's side.
    if (!decision && mode.monsterAi && !wasAsked && !isTutorial_)
        decision = ai_.update_ai_monster();
    if (!decision) return false;

    Unit& unit = *decision->role;
    if (!decision->qte) {
        // The step is used up even if the combo comes to nothing, as its result is ignored.
        combo(unit, actions);
        return true;
    }
    // A manual skill is only set on the unit here. The step goes on, and the unit's update follows
    // in moveAll.
    unit.qte = decision->qte;
    unit.attack.reset();
    return false;
}

void Simulation::moveAll(double dt, Actions actions) {
    // Projectiles and zones stop for everybody at once, while units are asked one by one, so that
    // a caster can go on. Combo chains run on regardless.
    if (!shared_.manualSkills.isBattleHeld()) {
        shared_.projectiles.update_fly(dt, actions);
        shared_.zones.update_zone(dt, actions);
    }
    for (const std::vector<Unit*>& side : shared_.snap_list)
        for (Unit* unit : side) {
            const bool isHeld = shared_.manualSkills.holds(*unit);
            if (UnitView* view = unit->render()) isHeld ? view->pauseView() : view->resumeView();
            if (!isHeld) unit->update(dt, actions);
        }
    for (ComboChain& chain : shared_.combo) chain.run(dt);
}

void Simulation::markTime(Actions actions) {
    // Whole seconds, rounded down: 59.4 left gives 59, recorded as -59. Nothing is told until the
    // number changes.
    const int left = int(std::max(total_time() - cur_time(), 0.0));
    if (left == std::exchange(leftTime_, left)) return;
    actions.add(-left, act::Marker{});
    screen().updateTime(left);
}

// ---- Rounds and the record

void Simulation::changeRound() {
    // Snapshots and list are cleared together, so that no unit of this wave seems to be in the
    // fight before the next snapshots.
    for (Unit* unit : group(wave())) unit->snap = {};
    shared_.snap_list[1].clear();
    for (Unit* unit : group(PLAYERS_GROUP))
        if (isCharacter(unit->type()) || unit->type() == UnitType::SUPPORT) unit->refresh();
    shared_.projectiles.clear();
    shared_.zones.clear();
    shared_.manualSkills.reset();
    shared_.combo = {};
    // Makes the next step tell the time anew, unless less than a second is left.
    leftTime_ = 0;
}

const BattleRecord& Simulation::get_rcd() {
    for (Preview& entry : record_.preview) {
        // Each preview must still have its unit on the field, under the same guid.
        const Unit& now = *unit(entry.guid);
        entry.left_hp = start5_ && now.isOnSide1() ? entry.max_hp : now.HP();
        entry.left_sp = now.SP().cur;
        entry.hit_value = now.hit_value();
    }
    if (start5_) record_.result.winner = Winner::SIDE_1;
    record_.ext_log = shared_.log.summary(*this);
    return record_;
}

}  // namespace game::combat
