#pragma once

#include "app/module/battle/skills/BattleComboHandler.h"

namespace game::combat {
class Fighter;
}

namespace game::battle {

class BattleRoleList;

/// The cut-scenes of a battle's combos. While one plays, the scene ticks this and nothing else.
class BattleCombos {
public:
    /// What the scene does at its moments.
    struct Moments {
        std::function<void(const BattleBaseRole& performer)> begins;
        std::function<void()> performs;  ///< the damage begins
        std::function<void()> ends;
        std::function<void(bool own)> over;  ///< and the fight goes on; it was the player's side's
    };
    BattleCombos(Battlefield& field, const BattleRoleList& roleList, Moments moments);

    bool isPlaying() const { return playing_ != nullptr; }
    void update(double dt);
    void handlerNotify(ComboCue cue) const;
    void pause() const;
    void resume() const;

    /// Shows a combo that the fight has decided. That of a fallen unit has no cut-scene but only a
    /// result, and so has one that comes while another plays, after which its result shows.
    void show(combat::Fighter& performer, const combat::act::Combo& combo);
    /// For when the present cut-scene is over, or now if there is none.
    void whenOver(std::function<void()> done);
    /// Ends the present one without a word.
    void skip();

private:
    void play(ComboOptions combo);
    void end(bool own);
    void darken(bool dark);

    Battlefield& field_;
    const BattleRoleList& roleList_;
    const Moments moments_;
    std::shared_ptr<BattleComboHandler> playing_;
    std::vector<std::function<void()>> whenOver_;
    engine::NodePtr mask_;
};

}  // namespace game::battle
