#pragma once

#include <deque>

#include "app/module/battle/skills/BattleComboHandler.h"

namespace game::combat {
class Fighter;
}

namespace game::battle {

class BattleRoleList;

/// The cut-scenes of a battle's combos, one after the other. While one plays, the scene ticks this
/// and nothing else.
class BattleCombos {
public:
    /// What the scene does at its moments.
    struct Moments {
        std::function<void(const BattleBaseRole& performer)> begins;
        std::function<void()> performs;      ///< the damage begins
        std::function<void()> ends;          ///< perhaps another one follows
        std::function<void(bool own)> over;  ///< none does; the last one was of the player's side
    };
    BattleCombos(Battlefield& field, const BattleRoleList& roleList, Moments moments);

    bool isPlaying() const { return playing_ != nullptr; }
    void update(double dt);
    void handlerNotify(ComboCue cue) const;
    void pause() const;
    void resume() const;

    /// Shows a combo that the fight has decided, after any that plays. That of a fallen unit shows
    /// at once and has no cut-scene.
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
    std::deque<ComboOptions> waiting_;  ///< fought out while another one was shown
    std::vector<std::function<void()>> whenOver_;
    engine::NodePtr mask_;
};

}  // namespace game::battle
