#pragma once

#include "app/module/battle/Battlefield.h"

namespace game::battle {

/// The kinds of boxes: three chests by the grade of what is in them, coins, and gems.
enum BoxKind { PLAIN_BOX = 1, FINE_BOX, RARE_BOX, COIN_BOX, GEM_BOX };

/// A box that hops out of an enemy onto the ground, and later flies to the counter "nod_coin" or
/// "nod_chest" below the field's root. It puts itself on the field and removes itself.
class BattleBox : public engine::Node {
public:
    void flyToBox();

    const char* kind() const override { return "box"; }
    std::string describe() const override { return std::to_string(index_); }

protected:
    BattleBox(Battlefield& field, int index, engine::Vec2 from);
    void hopTo(engine::Vec2 ground);
    virtual void arrived() {}
    int index() const { return index_; }

private:
    Battlefield& field_;
    int index_;
};

/// A drop: it flies by itself, and posts BATTLE_DROP_GET_EVENT when it is there.
class BattleTreasureBox : public BattleBox {
public:
    BattleTreasureBox(Battlefield& field, int index, engine::Vec2 from)
        : BattleBox(field, index, from) {}
    void start();

private:
    void arrived() override;
};

/// A part of the reward for damage: it waits until it is collected.
class BattleShowBox : public BattleBox {
public:
    BattleShowBox(Battlefield& field, int index, engine::Vec2 from)
        : BattleBox(field, index, from) {}
    void start();
};

}  // namespace game::battle
