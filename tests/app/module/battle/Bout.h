/*
 * Sets up a battlefield on a bare node and steps it once per frame, so that battle views can be
 * watched without the whole battle screen. A frame goes either to the running combo or to the
 * units and then the fight, until the fight names a winner. When the fight reports a combo,
 * doCombo halts it and perform plays the combo; the end callback then wakes the units and runs the
 * fight again. A fight is optional, and perform also works without one.
 */
#pragma once

#include "app/Registry.h"
#include "app/combat/simulation/Muster.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/module/battle/fighters/BattleElementsFactory.h"
#include "app/module/battle/fighters/BattleRoleList.h"
#include "app/module/battle/skills/BattleComboHandler.h"
#include "engine/scene/Director.h"

namespace game::battle {

/// A battlefield with the least scene around it: it steps units, combos and a fight, if it has one.
class Bout : public combat::BattleScreen {
public:
    // The field is built from *root, so root has to stay declared before field.
    explicit Bout(BattleType type = BattleType::PVP) : field(*root, type) {
        engine::director().scene()->add(root);
        root->add(field.layerManager.layer(2), -1);
        scrollTo(0);
        ex::node(op().name("nod_coin").pos(60, 600).to(root));
        ex::node(op().name("nod_chest").pos(200, 600).to(root));
        root->perFrame([this](double dt) { update(dt); });
        ixo.evt->regist(root.get(), BATTLE_COMBO_EVENT, [this](ComboCue cue) {
            if (combo) combo->handlerNotify(cue);
        });
    }
    // The time scale belongs to the shared director and setSpeed may have changed it, so it is put
    // back for whatever runs next.
    ~Bout() override {
        root->remove();
        engine::director().setTimeScale(1);
    }

    // The stored offset and the layer's position must change together: an offset of 800 puts layer
    // 2 at x -800.
    void scrollTo(double offset) {
        field.layerManager.topLayerOffset = offset;
        field.layerManager.layer(2)->setPosition(-offset, engine::director().centre().y);
    }

    BattleBaseRole& add(UnitRow data) {
        // Both numbers are read before data is moved away. A unit with stance 4 gets key 4 in
        // round 1 and 4 + POSITION_NUM in another round, so the two sides don't collide.
        const int slot = data.stance, key = slot + (data.round == 1 ? 0 : POSITION_NUM);
        const RolePtr role = BattleElementsFactory::createElement(field, std::move(data));
        role->setLayer(field.layerManager.roleLayer(POS_LAYER(slot)));
        roles.add(role, key);
        return *role;
    }

    /// Of one round.
    void begin(std::unique_ptr<combat::Fight> started) {
        fight = std::move(started);
        // Each unit in the preview gets its view and is bound to it before the first round starts.
        for (const combat::Preview& unit : fight->preview())
            fight->binding(unit.guid, add(unitRowOf(unit)));
        fight->next_round();
        fight->run();
    }

    /// Two teams that play themselves in the steps of a player's own fight, at normal speed.
    void duel(const combat::Team& left, const combat::Team& right, uint64_t seed = 1) {
        auto live = std::make_unique<combat::Simulation>(
            combat::FightContext{.tables = *ixo.data, .dice = combat::Dice(seed), .ctrl = this},
            combat::Mode::TWO_TEAMS);
        combat::set_player_info(*live, left, 1, {});
        combat::set_player_info(*live, right, 2, {});
        begin(std::move(live));
        setSpeed(SPEEDUP_BATTLE);
    }
    // Needs a fight, which is why duel calls it after begin.
    void setSpeed(double factor) {
        engine::director().setTimeScale(field.speedModel = factor);
        fight->set_speed(factor);
    }

    void perform(int guid, const combat::act::Combo& result) {
        roles.pause();
        const auto end = [this] {
            roles.checkRoleDead();
            roles.resume();
            // An empty combo is what lets update step the units and the fight again.
            combo.reset();
            if (fight) fight->run();
        };
        combo = engine::make<BattleComboHandler>(
            field, ComboOptions{field.roleOf(guid), result, [this] { ++performances; }, end});
    }

    const engine::NodePtr root = engine::make<engine::Node>();
    Battlefield field;
    BattleRoleList roles;
    std::unique_ptr<combat::Fight> fight;
    std::shared_ptr<BattleComboHandler> combo;
    combat::Winner winner = combat::Winner::NONE;
    int performances = 0;
    bool cutScenes = true;

private:
    void update(double dt) {
        if (combo) return combo->update(dt);
        roles.update(dt);
        if (!fight || winner != combat::Winner::NONE) return;
        // The result is kept, and anything but NONE stops further steps of the fight while the
        // units go on.
        winner = fight->do_frame();
    }

    void doCombo(combat::Fighter& performer, const combat::act::Combo& result) override {
        const RolePtr view = field.roleOf(performer.g_guid());
        // Shown without a performance if another combo is playing, cut scenes are off or the
        // performer's view is already dead. The fight isn't stopped in that case.
        if (combo || !cutScenes || view->isDeadState())
            return BattleComboHandler::showAtOnce(field, view.get(), result);
        fight->stop();
        perform(performer.g_guid(), result);
    }
};

}  // namespace game::battle
