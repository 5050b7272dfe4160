/*
 * Keeps the buffs that one unit holds, from landing to ending. `do_buff` rolls for a new buff and
 * then renews, replaces or adds; `pass` moves all of them on by one step, deals their ticks and
 * ends those that are over. `list_` owns the living buffs, while `left_` keeps removed ones in
 * memory until the next pass, because a running pass still points at them. `kinds_` and `bonus_`
 * are sums over `list_`, so whatever changes the list or the strength of an attribute effect has
 * to call `sumUp`.
 */
#include "app/combat/buffs/Buffs.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

struct Resistance {
    BuffType type;
    int attribute;
};
// A type without a line here meets no resistance at all.
constexpr Resistance RESISTANCES[] = {
    {BuffType::TAUNT, Attrib::ANTI_TIAOXIN},     {BuffType::EFFECTS, Attrib::ANTI_TIANNU},
    {BuffType::FREEZE, Attrib::ANTI_BINGDING},   {BuffType::BLEEDING, Attrib::ANTI_CHUXUE},
    {BuffType::POISON, Attrib::ANTI_ZHONGDU},    {BuffType::SILENCE, Attrib::ANTI_CHENMO},
    {BuffType::PETRIFY, Attrib::ANTI_SHIHUA},    {BuffType::STUN, Attrib::ANTI_XUANYUN},
    {BuffType::BLINDNESS, Attrib::ANTI_SHIMING}, {BuffType::FEAR, Attrib::ANTI_KONGJU},
    {BuffType::WEAKNESS, Attrib::ANTI_XURUO},    {BuffType::SLOWNESS, Attrib::ANTI_MOVE_SP},
};

/// A buff that changes one of these only flashes up, and has no end to show.
constexpr int FLASHING[] = {Attrib::PHYATT, Attrib::MAGATT, Attrib::PHYDEF,  Attrib::MAGDEF,
                            Attrib::PHYCRI, Attrib::MAGCRI, Attrib::ATTSPEED};

double resistanceTo(BuffType type, const Unit& holder) {
    const auto* found = std::ranges::find(RESISTANCES, type, &Resistance::type);
    return found == std::end(RESISTANCES) ? 0 : holder.get_attrib(found->attribute);
}

bool isAttribute(int kind) { return kind <= Attrib::ATTRIB_MAX || kind == Attrib::ATTRIB_SKILL_CD; }
bool isShield(int kind) { return kind >= BuffEffect::SHIELD && kind <= BuffEffect::MAGICAL_SHIELD; }
bool isDamage(int kind) { return kind == BuffEffect::DAMAGE || kind == BuffEffect::DAMAGE_TOO; }
bool isDrain(BuffType type) { return type >= BuffType::DRAIN && type <= BuffType::DRAIN_3; }

bool covers(int shield, DamageKind kind) {
    return shield == BuffEffect::SHIELD ||
           (shield == BuffEffect::PHYSICAL_SHIELD && kind == DamageKind::PHYSICAL) ||
           (shield == BuffEffect::MAGICAL_SHIELD && kind == DamageKind::MAGICAL);
}

// Worked out once, when the buff lands, so later changes to either unit don't alter it. Attributes
// and shields are measured `WITHOUT_BUFFS`, which keeps buffs from feeding on each other.
Buff::Effect strengthOf(const BuffMeta::Effect& effect, const Unit& holder, const Unit& caster) {
    const auto& [kind, value, percent] = effect;
    if (isAttribute(kind)) {
        const double change = value + holder.get_attrib(kind, WITHOUT_BUFFS) * percent;
        return {change, change};
    }
    if (isShield(kind)) {
        const double attack = caster.get_attrib(Attrib::PHYATT, WITHOUT_BUFFS) +
                              caster.get_attrib(Attrib::MAGATT, WITHOUT_BUFFS);
        const double life = caster.get_attrib(Attrib::MAXHP, WITHOUT_BUFFS);
        // The sign of the percent picks what it is taken of: above 0 the caster's attack,
        // otherwise its life. A percent of -0.2 with 5000 life gives a shield of 1000 plus the
        // flat value.
        const double shield = value + (percent > 0 ? percent * attack : -percent * life);
        return {std::floor(shield), shield};
    }
    if (isDamage(kind)) {
        const double attack = caster.get_attrib(Attrib::PHYATT) + caster.get_attrib(Attrib::MAGATT);
        // The signs mean something else than for shields: above 0 is a share of the holder's life,
        // below 0 one of the caster's attack.
        const double damage = value + (percent > 0 ? holder.maxHP() * percent : attack * -percent);
        return {damage, damage};
    }
    return {kind == BuffEffect::DAMAGE_TAKEN ? value : 0};
}

/// What one tick of an effect deals, healing below 0; nothing for an effect that doesn't tick.
std::optional<double> tickOf(const Buff& buff, size_t place, const Unit& holder) {
    const BuffMeta::Effect& effect = buff.meta.effect[place];
    const auto byLifeOf = [&](const Unit& unit) {
        return std::floor(std::max(effect.value, 0.0) +
                          unit.maxHP() * std::max(effect.percent, 0.0));
    };
    // Damage comes from the stored strength, so added layers count, whereas the kinds below are
    // worked out anew from the life at each tick.
    if (isDamage(effect.type)) return std::max(std::floor(buff.effect[place].real_value), 0.0);
    if (effect.type == BuffEffect::HEALING) return -byLifeOf(holder);
    if (effect.type == BuffEffect::DAMAGE_BY_CASTERS_LIFE) return byLifeOf(*buff.src);
    return {};
}

/// A caster who is in no attack has dealt nothing, and heals the flat amount.
void drain(const BuffMeta& meta, Unit& holder, Unit& caster, Skill* skill, Actions actions,
           bool inCombo) {
    const double dealt = caster.attack ? caster.attack->total_value : 0;
    const BuffMeta::Effect effect = meta.firstEffect();
    // Healing is a blow with negative damage: 1000 dealt at a percent of 0.3 and a value of 50
    // gives -350.
    Blow healing{caster, skill, {-std::floor(dealt * effect.percent + effect.value)}, inCombo};
    holder.attacked(healing, actions);
}

bool hasRunOut(const Buff& buff) {
    const BuffMeta& meta = buff.meta;
    // Ticks are counted down in `length` itself. A timed buff keeps its length and is measured
    // against `effect_time`, with `FIGHT_ZERO` to absorb rounding.
    return meta.isCounted() ? meta.length <= 0 : meta.length - buff.effect_time <= FIGHT_ZERO;
}

}  // namespace

Buffs::Buffs(Unit& holder) : holder_(holder) {}

// ---- Landing

void Buffs::do_buff(const BuffMeta& meta, Unit& caster, Skill* skill, Actions actions,
                    bool norender) {
    if (meta.staysOnSkill()) return;
    // Both are percents and the dice want thousandths: a chance of 80 against a resistance of 15
    // rolls 650.
    const double chance = meta.percent * 10 - resistanceTo(meta.type(), holder_) * 10;
    if (!holder_.shared.dice.perMille(chance)) return;

    const int group = meta.conf->Sub_Type.group;
    // Buffs of one group don't stand side by side, whatever their ids. Life steal skips the
    // search, so that several can be held at once.
    Buff* old = meta.type() == BuffType::LIFE_STEAL ? nullptr : first([&](const Buff& held) {
        return held.meta.conf->Sub_Type.group == group && !held.over;
    });
    // A limit of 0 or more renews the old buff, adding layers while there is room; a negative one
    // replaces it.
    if (old && old->meta.conf->Sub_Type.limit >= 0)
        return renew(*old, meta, caster, actions, norender);
    if (old) {
        end(*old, actions);
        remove(*old);
    }
    if (isDrain(meta.type()))
        drain(meta, holder_, caster, skill, actions, norender);
    else
        add(meta, caster, skill, actions, norender);
}

void Buffs::add(const BuffMeta& meta, Unit& caster, Skill* skill, Actions actions, bool norender) {
    auto buff = std::make_unique<Buff>(Buff{.meta = meta, .src = &caster, .skill = skill});
    buff->guid = show(meta, actions, norender);
    // Decides about the end as well: a buff that only flashes up is announced here, but `end`
    // sends no removal for it.
    buff->shown = std::ranges::find_first_of(meta.effect, FLASHING, {}, &BuffMeta::Effect::type) ==
                  meta.effect.end();
    buff->endsWithSource = meta.type() == BuffType::TAUNT ||
                           (!meta.isCounted() && meta.length == Lifetime::WHILE_SOURCE_LIVES);
    // Each strength has the same place as its effect in `meta.effect`. The other methods read the
    // two side by side by index.
    for (const BuffMeta::Effect& effect : meta.effect)
        buff->effect.push_back(strengthOf(effect, holder_, caster));
    list_.push_back(std::move(buff));
    // Room for the passes to come, so that they allocate nothing.
    walked_.reserve(list_.capacity());
    left_.reserve(left_.size() + list_.capacity());
    sumUp();
}

void Buffs::renew(Buff& buff, const BuffMeta& meta, Unit& caster, Actions actions, bool norender) {
    // The new time counts from now: a buff that has run for 3 seconds and is renewed with 5 gets a
    // length of 8. Ticks start over instead. When one is counted and the other timed, the old
    // length stays.
    if (buff.meta.isCounted() == meta.isCounted())
        buff.meta.length = meta.isCounted() ? meta.length : buff.effect_time + meta.length;
    buff.src = &caster;
    if (buff.overlay < buff.meta.conf->Sub_Type.limit) {
        ++buff.overlay;
        // A layer adds the strength of the first landing again, even if another caster renews it:
        // 100 becomes 200, then 300.
        for (Buff::Effect& effect : buff.effect) effect.real_value += effect.value;
        sumUp();
    }
    // A flashing buff flashes again with each renewal, while a shown one is still on display under
    // its first guid.
    if (!buff.shown) show(meta, actions, norender);
}

int Buffs::show(const BuffMeta& meta, Actions actions, bool norender) {
    const int guid = holder_.shared.buff_guid++;
    holder_.view().addBuff(meta.id(), !norender);
    actions.add(holder_.g_guid(), act::AddBuff{guid, meta.id(), norender});
    return guid;
}

// ---- Ending

void Buffs::end(Buff& buff, Actions actions) {
    // Ending twice does nothing the second time, so a removal is sent at most once. The buff stays
    // in `list_` until the caller takes it out.
    if (std::exchange(buff.over, true) || !buff.shown) return;
    actions.add(holder_.g_guid(), act::RemoveBuff{buff.guid});
    holder_.view().removeBuff(buff.meta.id());
}

// The buff has to be in `list_`. Moving it to `left_` keeps references to it valid, both for the
// caller and for a pass that is still walking.
void Buffs::remove(const Buff& buff) {
    const auto place = std::ranges::find(list_, &buff, &std::unique_ptr<Buff>::get);
    left_.push_back(std::move(*place));
    list_.erase(place);
    sumUp();
}

// Sends no removals. Marking each buff as over makes a running pass, which may have led here
// through a tick, leave them alone.
void Buffs::clear() {
    for (auto& buff : list_) {
        buff->over = true;
        left_.push_back(std::move(buff));
    }
    list_.clear();
    sumUp();
}

// Built from nothing each time, so no rounding error creeps in from adding and taking away.
// `real_value` is used, which includes the layers.
void Buffs::sumUp() {
    kinds_ = 0;
    bonus_ = {};
    for (const auto& buff : list_) {
        kinds_ |= bitOf(buff->meta.type());
        for (size_t i = 0; i < buff->effect.size(); ++i)
            if (const int kind = buff->meta.effect[i].type; isAttribute(kind))
                bonus_.add_attrib(kind, buff->effect[i].real_value);
    }
}

// ---- Each step

ControlStates Buffs::pass(double dt, Actions actions) {
    // Buffs removed since the last pass are destroyed here. The walk goes over a copy of the
    // pointers, because a tick's hit may change `list_`; buffs that land meanwhile wait for the
    // next pass.
    left_.clear();
    walked_.clear();
    for (const auto& buff : list_) walked_.push_back(buff.get());

    ControlStates control;
    bool anyOver = false;
    for (size_t i = 0; i < walked_.size(); ++i) {
        Buff& buff = *walked_[i];
        if (buff.meta.delay > FIGHT_ZERO) buff.meta.delay -= dt;
        // The buff's own time starts once the delay is used up, in that same step.
        if (buff.over || buff.meta.delay > FIGHT_ZERO) continue;
        buff.effect_time += dt;
        if (buff.meta.isCounted()) tick(buff, actions);
        // The tick may have ended this buff, for instance by clearing all of them.
        if (buff.over) continue;

        const bool lostSource = buff.endsWithSource && !buff.src->snap;
        // `control.add` stands first so that it isn't skipped: a buff in its last step still has
        // its say in the control states. If it returns false, the buff ends too.
        if (!control.add(buff.meta.type(), holder_) || lostSource || hasRunOut(buff) ||
            buff.remove_by_combo) {
            end(buff, actions);
            anyOver = true;
        }
    }
    if (anyOver) {
        // Erased only after the walk, since `walked_` points at these buffs.
        std::erase_if(list_, [](const auto& buff) { return buff->over; });
        sumUp();
    }
    return control;
}

void Buffs::tick(Buff& buff, Actions actions) {
    // Takes effect at every step without waiting for an interval. The shield blocks losses but not
    // gains, and a blocked tick is spent all the same.
    if (buff.meta.type() == BuffType::SP_CHANGE) {
        const double change = buff.meta.firstEffect().value;
        if (change > 0 || !holds(BuffType::SP_SHIELD)) holder_.update_sp(change, actions);
        --buff.meta.length;
        return;
    }
    // Checked before each effect, as the hit of the one before may have ended the buff.
    for (size_t i = 0; i < buff.effect.size() && !buff.over; ++i) {
        if (buff.effect[i].last_interval > buff.effect_time) continue;
        if (const std::optional<double> value = tickOf(buff, i, holder_)) {
            Blow blow{*buff.src, buff.skill, {*value, HitType::TICK}};
            holder_.attacked(blow, actions);
        }
        // Despite its name it holds when the next tick is due: with an interval of 0.5 it moves
        // from 1.0 to 1.5.
        buff.effect[i].last_interval += buff.meta.interval();
        --buff.meta.length;
    }
}

// ---- What they do to others' rules

Buff* Buffs::first(BuffType type) const {
    if (!holds(type)) return nullptr;
    return first([&](const Buff& buff) { return buff.meta.type() == type; });
}

// Null both when the consumer uses no mark and when the holder doesn't bear it.
Buff* Buffs::check_hittag(const BuffMeta& consumer) const {
    const std::optional<BuffType> mark = consumer.usedMark();
    return mark ? first(*mark) : nullptr;
}

double Buffs::hastened(double interval) const {
    for (const auto& buff : list_) {
        const auto& effects = buff->meta.effect;
        const auto haste =
            std::ranges::find(effects, int(Attrib::ATTSPEED), &BuffMeta::Effect::type);
        // Each buff shortens what the ones before it left, first by its share, then by hundredths
        // of a second: 2 seconds with 0.2 and 10 become 1.6, then 1.5. Layers don't count, as this
        // reads the meta.
        if (haste != effects.end()) interval = interval * (1 - haste->percent) - haste->value / 100;
    }
    return interval;
}

// The first such effect in the list decides; several don't add up.
double Buffs::damageTaken() const {
    for (const auto& buff : list_)
        for (size_t i = 0; i < buff->effect.size(); ++i)
            if (buff->meta.effect[i].type == BuffEffect::DAMAGE_TAKEN)
                return buff->effect[i].real_value;
    return 0;
}

// One call draws on one shield only, the first that covers the kind of damage. With 200 left
// against 300, the shield ends and 100 stays in `damage`. Returns 1 for a general shield, higher
// numbers for the special ones and 0 for none.
int Buffs::absorb(double& damage, DamageKind kind, Actions actions) {
    for (const auto& held : list_)
        for (size_t i = 0; i < held->effect.size(); ++i) {
            Buff& buff = *held;
            const int shield = buff.meta.effect[i].type;
            if (!covers(shield, kind)) continue;
            double& left = buff.effect[i].real_value;
            const double taken = std::min(damage, left);
            damage -= taken;
            left -= taken;
            if (left <= 0) {
                end(buff, actions);
                // This erases from the list being looped over, so the return has to follow at
                // once. `buff` refers to the object and not to `held`, whose pointer is moved
                // away.
                remove(buff);
            }
            return shield - BuffEffect::SHIELD + 1;
        }
    return 0;
}

}  // namespace game::combat
