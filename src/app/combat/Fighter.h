#pragma once

#include "app/combat/Cooldowns.h"
#include "app/combat/Views.h"
#include "app/combat/record/BattleRecord.h"

namespace game::combat {

/// Somebody on the strip, simulated or replayed: what the scene and the story can ask of both.
class Fighter {
public:
    Fighter(const Fighter&) = delete;
    Fighter& operator=(const Fighter&) = delete;
    virtual ~Fighter();

    /// Its number in the whole battle: group × 100 + slot.
    int g_guid() const { return guid_; }
    int slot() const { return slotOf(guid_); }
    int group() const { return groupOf(guid_); }
    bool isOnSide1() const { return guid_ < guidOf(PLAYERS_GROUP + 1, 0); }
    /// A row of Character or of Monster, by its type.
    int64_t id() const { return id_; }
    UnitType type() const { return type_; }

    /// Its lane, which stays the same wherever it walks.
    int line() const { return line_; }
    Point home() const { return home_; }
    Point position() const { return position_; }
    void place(Point position) { position_ = position; }
    double halfWidth() const { return halfWidth_; }
    bool isLaneBound() const { return laneBound_; }

    double HP() const { return hp_; }
    const SpPool& SP() const { return sp_; }
    /// Sets both the SP and its limit.
    virtual void fillSP(double sp);

    Cooldowns& cooldowns() { return cooldowns_; }
    const Cooldowns& cooldowns() const { return cooldowns_; }
    /// The skill on a button (from 1), and the combo; 0 for none.
    virtual int64_t skillOnButton(int button) const = 0;
    virtual int64_t comboSkill() const = 0;

    /// Ties it to its view, in place of any other.
    virtual void bind(UnitView& view);
    UnitView* render() const { return render_; }
    /// Its view, or one that shows nothing.
    UnitView& view() const { return render_ ? *render_ : noView_; }
    /// Has the view play a skill that has a motion.
    void showSkill(const act::Skill& skill) const;

    /// Where it has to go to have somebody at `x` within its range; 0 on an axis that is right.
    Point move_ending(const Fighter& target, double x, double range) const {
        const double reach = target.halfWidth_ + halfWidth_ + range;
        const bool rightwards = position_.x <= x;
        const double stop = rightwards ? x - reach : x + reach;
        const bool isThere = rightwards ? stop <= position_.x : position_.x <= stop;
        return {isThere ? 0 : stop, laneEnding(target)};
    }

protected:
    Fighter(int guid, int64_t id, UnitType type);
    /// `zoom` is in thousandths.
    void setBody(double width, double zoom, bool laneBound);

    UnitType type_;
    Point position_;
    double hp_ = 0;
    SpPool sp_;

private:
    friend class UnitView;

    /// Who is bound to an outer lane steps into the middle one to reach the other outer lane.
    double laneEnding(const Fighter& target) const {
        if (!laneBound_ || line_ == 1) return 0;
        const double y = target.line_ == 1 || target.line_ == line_ ? home_.y : LANE_Y[0];
        return position_.y == y ? 0 : y;
    }
    void unbind();

    static UnitView noView_;

    int guid_;
    int64_t id_;
    int line_;
    Point home_;
    double halfWidth_ = 0;
    bool laneBound_ = false;
    Cooldowns cooldowns_;
    UnitView* render_ = nullptr;
};

}  // namespace game::combat
