#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/module/battle/fighters/BattleBaseRole.h"

namespace game::battle {

/// The enemies that wait for their round, by (wave - 2) × 10 + slot.
using MonCache = std::map<int, RolePtr>;

/// The units on the stage, by their keys: 1 to 10 are the player's slots, 11 to 20 those of the
/// wave. Look-ups give null where there is nobody.
class BattleRoleList {
public:
    void add(RolePtr role, int key) { list_[key] = std::move(role); }
    const std::map<int, RolePtr>& list() const { return list_; }
    /// The units are disposed.
    void removeByIndex(int key);  ///< unused
    /// The other camp loses its skill views.
    void removeByCamp(Camp camp);
    void removeAll();

    // ---- Who is there

    BattleBaseRole* getTargetByStance(int key) const;
    /// By its row or its body; 0 is the player's leader.
    BattleBaseRole* getTargetByID(int64_t id) const;
    /// Those who get a combo button, the leader first.
    std::vector<RolePtr> getComboList() const;
    /// The leader's three skills and his combo; nothing without a leader.
    std::vector<int64_t> getHeroSkillList() const;
    std::optional<bool> checkHeroAlive() const;  ///< unused
    /// Hands the top bar to the unit whose life it shows.
    BattleBaseRole* checkBoss(engine::Node& bossNode) const;

    // ---- The entrance

    /// A camp walks forwards by `offset`: from where it stands, or with a `baseX` from its
    /// formation on the screen that begins there. Gives the seconds of the longest run.
    double move(double offset, bool run, Camp camp, std::optional<double> baseX = {}) const;
    /// Whether each of the player's units has reached its slot's x on the screen that begins there.
    bool checkArriveCamera(double baseX) const;
    /// Shifts the player's units.
    void updatePos(engine::Vec2 distance) const;
    void resetFlip() const;
    /// Shows a unit that has waited for the story.
    void showHideRole(int key) const;

    // ---- All together

    void update(double dt) const;
    void pause() const;
    void resume() const;
    /// After a combo: who has no life left falls, or comes back.
    void checkRoleDead() const;
    /// Blows and casts that are under way play to their end.
    void idleAll() const;
    void removeAllBuffs(Camp camp) const;
    void win(Camp camp) const;
    void fade_flash(Camp camp) const;
    void clean() const;
    void hideAll() const;

private:
    template <class Call>
    void each(Call call, std::optional<Camp> camp = {}) const;
    template <class Test>
    BattleBaseRole* find(Test test) const;

    std::map<int, RolePtr> list_;
};

}  // namespace game::battle
