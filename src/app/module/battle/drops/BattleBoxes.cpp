/*
 * Moves the boxes from an enemy to the ground and on to a counter. A start puts the box on the
 * drop layer and lets it hop; flyToBox moves it to the root, and at the counter it calls arrived
 * and removes itself.
 */
#include "app/module/battle/drops/BattleBoxes.h"

#include "app/Registry.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Random.h"

namespace game::battle {

using namespace engine;

namespace {
constexpr double HOP = 0.7, LEAVES_AFTER = 1.7, FLIGHT = 0.4;
constexpr int ABOVE_HUD = 8;
}  // namespace

BattleBox::BattleBox(Battlefield& field, int index, Vec2 from) : field_(field), index_(index) {
    // It stays on its last frame, unlike the effects of the factory.
    ex::effect(op().file("treasurebo/treasurebo_" + std::to_string(index) + ".gaf").to(*this));
    setPosition(from);
    setScale(0.1);
}

// Needs shared_from_this, so it can't run in the constructor.
void BattleBox::hopTo(Vec2 ground) {
    field_.layerManager.dropLayer().add(shared_from_this());
    run(act::parallel(act::scaleTo(HOP, 0.5), act::jumpTo(HOP, ground, 100)));
}

void BattleBox::flyToBox() {
    Node& root = field_.root;
    const Node& counter = root.get(index_ == COIN_BOX ? "nod_coin" : "nod_chest");
    stopActions();
    // The point must be converted while the old parent is still known, before the box is added to
    // the root.
    setPosition(parent()->toNode(root, position()));
    root.add(shared_from_this(), ABOVE_HUD);
    run(act::sequence(
        act::parallel(act::scaleTo(FLIGHT, 0.2),
                      act::moveTo(FLIGHT, counter.parent()->toNode(root, counter.position()))),
        act::call([this] { arrived(); }), act::removeSelf()));
}

void BattleTreasureBox::start() {
    hopTo({position().x + double(random(0, 200)) - 150, 150});
    // The hop takes 0.7 s of this, so the box lies for about 1 s.
    after(LEAVES_AFTER, [this] { flyToBox(); });
}

void BattleTreasureBox::arrived() { ixo.evt->post(BATTLE_DROP_GET_EVENT, index()); }

void BattleShowBox::start() {
    auto aside = double(random(-200, 200));
    // Keeps boxes from landing too near: 30 becomes 50 and -20 becomes -50, but 0 stays.
    if (aside != 0 && std::abs(aside) < 50) aside = std::copysign(50, aside);
    hopTo({position().x + aside, 200 + double(random(-20, 20))});
}

}  // namespace game::battle
