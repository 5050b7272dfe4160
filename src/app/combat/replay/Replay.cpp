/*
 * Plays a fight from frames of actions, which come from a finished record or are queued by do_zdz
 * while the fight runs. Each step lets the puppets move by themselves and plays the frames that
 * are due; play_rcd finds the puppet of each action by its guid, and Player carries the action out
 * on it. Buffs and zones are remembered by guid, because the actions that end them name nothing
 * else. A record reports its winners round by round, whereas a stream never does.
 */
#include "app/combat/replay/Replay.h"

#include <utility>

#include "app/combat/record/RecordCheck.h"
#include "app/combat/replay/Puppet.h"

namespace game::combat {

namespace {
/// The projectile that is shown starting at its target.
constexpr int64_t BOUNCING_SKILL = 26010001;
}  // namespace

/// Plays each kind of action on one puppet.
struct Replay::Player {
    Replay& replay;
    Puppet& unit;

    void operator()(const act::Marker&) {}
    /// Puppets walk by themselves, and projectiles end by themselves.
    void operator()(const act::Move&) {}
    void operator()(const act::RemoveFly&) {}

    // A target that isn't in the fight makes puppet throw a BadRecord.
    void operator()(const act::Target& target) { unit.setTarget(replay.puppet(target.target)); }
    void operator()(const act::Busy& busy) { unit.setBusy(busy.in_cd); }
    void operator()(const act::Idle&) { unit.view().doIdle(); }
    void operator()(const act::Flip& flip) { unit.view().setFlip(flip.flip); }
    void operator()(const act::SpUpdate& sp) { unit.set_sp(sp.cur); }

    void operator()(const act::Sync& sync) {
        // Only x is given, so the unit keeps the y that it has walked to.
        unit.place({sync.x, unit.position().y});
        unit.view().doMove(sync.x, {}, false);
    }
    void operator()(const act::Flash& flash) {
        unit.place({flash.x, unit.position().y});
        unit.view().doFlash(flash);
    }

    void operator()(const act::Skill& skill) {
        unit.showSkill(skill);
        unit.setBusy(true);
        // A skill with an index other than 0 stops everybody but its caster, until a QteEnd
        // releases them.
        if (skill.skill_idx != 0)
            for (Puppet* other : replay.puppets_)
                if (other != &unit) other->hold();
        if (&unit == replay.master()) unit.useSkill(skill.skill_id);
    }
    void operator()(const act::Sing& sing) {
        if (sing.time > 0)
            unit.view().doSing(sing.time);
        else
            unit.view().stopSing();
    }
    void operator()(const act::QteEnd&) {
        replay.screen().masterSkillEnd();
        // The caster is among them, but release does nothing for a unit that isn't held.
        for (Puppet* held : replay.puppets_) held->release();
    }

    void operator()(const act::Hit& hit) {
        unit.takeHit(hit);
        unit.view().doInjured(hit);
    }
    void operator()(const act::Combo& combo) {
        // The screen shows the combo as a whole, so the single hits only change HP and play no
        // injury.
        for (const auto& [guid, hit] : combo.hit_list) replay.puppet(guid).takeHit(hit);
        replay.screen().doCombo(unit, combo);
    }
    void operator()(const act::Fly& fly) {
        const Point target = replay.puppet(fly.tag).position();
        unit.view().doFly(fly,
                          fly.skill_id == BOUNCING_SKILL ? std::optional(target) : std::nullopt);
    }

    void operator()(const act::AddBuff& buff) {
        unit.view().addBuff(buff.buff_id, !buff.norender);
        replay.buffs_[buff.guid] = buff.buff_id;
    }
    void operator()(const act::RemoveBuff& end) {
        // extract forgets the buff and hands over its row in one go. For an unknown guid it comes
        // back empty, and nothing happens.
        if (const auto buff = replay.buffs_.extract(end.guid))
            unit.view().removeBuff(buff.mapped());
    }
    void operator()(const act::Zone& zone) {
        unit.view().doCreateZone(zone);
        replay.zones_[zone.zone_guid] = &unit;
    }
    void operator()(const act::RemoveZone& end) {
        if (const auto zone = replay.zones_.extract(end.guid))
            zone.mapped()->view().removeZone(end.guid);
    }
};

Replay::Replay(const FightContext& context, Mode mode, BattleRecord record) : Fight(context, mode) {
    record_ = std::move(record);
    for (const Preview& data : record_.preview) {
        auto made = std::make_unique<Puppet>(*this, data);
        // puppets_ only borrows: the units belong to fighters_, so the pointer is taken before
        // made is moved away.
        puppets_.push_back(made.get());
        if (mode == Mode::STREAM && data.isSelf) master_ = made.get();
        fighters_.push_back(std::move(made));
    }
}

void Replay::do_zdz(Frame frame) {
    if (type() != Mode::STREAM) return;
    // Checked before it is queued, so a bad frame throws here and not in the middle of a step.
    checkFrame(tables(), preview(), frame);
    zdzList_.push_back(std::move(frame));
}

void Replay::play_rcd(const Frame& frame) {
    for (const Action& action : frame.action_list) {
        // A negative guid is no unit but a time to show: -30 shows 30. An action with guid 0 is
        // skipped.
        if (action.guid < 0) screen().updateTime(-action.guid);
        if (action.guid > 0) std::visit(Player{*this, puppet(action.guid)}, action.kind);
    }
}

Winner Replay::step(double dt) {
    if (type() == Mode::REPLAY) return stepRecord(dt);
    stepStream(dt);
    return Winner::NONE;
}

Winner Replay::stepRecord(double dt) {
    for (Puppet* unit : puppets_)
        if (unit->HP() > 0) unit->update(dt);

    const size_t place = size_t(round_ - 1);
    const size_t frames = place < record_.rcd.size() ? record_.rcd[place].frame_list.size() : 0;
    // At 0.25 s the quotient is 2.5, rounded up to 3, so the frames 0, 1 and 2 are due and frame 3
    // has to wait. One call plays at most one frame, so a long step is caught up over the next
    // ones.
    if (frameIndex_ >= std::ceil(cur_time() / FRAME_TIME)) return Winner::NONE;
    if (size_t(frameIndex_) == frames) {
        finishRound();
        // The record only names the winner of its last round.
        return foughtAfter(round_) ? Winner::SIDE_1 : record_.result.winner;
    }
    play_rcd(record_.rcd[place].frame_list[size_t(frameIndex_++)]);
    return Winner::NONE;
}

void Replay::stepStream(double dt) {
    // The queue is emptied before its frames are played, so none of them is played twice.
    if (!zdzList_.empty())
        for (const Frame& frame : std::exchange(zdzList_, {})) play_rcd(frame);
    for (Puppet* unit : puppets_) unit->update(dt);
    update_skill_cd_to_ctrl();
}

// Without any frames, as at the start of a stream, the usual first round holds.
int Replay::firstRound() const { return foughtAfter(0) ? foughtAfter(0) : Fight::firstRound(); }

int Replay::foughtAfter(int round) const {
    // Rounds count from 1, and the given one is left out. With frames in rounds 1 and 3 only, 0
    // gives 1, 1 gives 3, and 3 gives 0.
    while (++round <= std::ssize(record_.rcd))
        if (!record_.rcd[size_t(round - 1)].frame_list.empty()) return round;
    return 0;
}

void Replay::changeRound() {
    for (Puppet* unit : puppets_)
        if (unit->isOnSide1()) unit->refresh();
    for (const auto& [guid, caster] : std::exchange(zones_, {})) caster->view().removeZone(guid);
}

Puppet& Replay::puppet(int guid) const {
    // The cast holds because the constructor puts nothing but puppets into fighters_.
    if (Fighter* unit = get_role_by_guid(guid)) return static_cast<Puppet&>(*unit);
    throw BadRecord("unknown unit " + std::to_string(guid));
}

std::unique_ptr<Fight> create_role_list_rcd(const FightContext& context, BattleRecord record) {
    return std::make_unique<Replay>(context, Mode::REPLAY, std::move(record));
}

std::unique_ptr<Fight> create_role_list_zdz(const FightContext& context,
                                            std::vector<Preview> preview) {
    checkPreview(context.tables, preview);
    // The rounds start without frames, since a stream plays its frames from the queue.
    return std::make_unique<Replay>(
        context, Mode::STREAM,
        BattleRecord{.preview = std::move(preview), .rcd = std::vector<Round>(ROUNDS)});
}

}  // namespace game::combat
