#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "app/model/social/MarriageData.h"
#include "engine/scene/Node.h"

namespace game::marriage {

/// The red envelopes that fly about the church until the player catches them. Its own points are
/// those of a screen of 960 x 640.
class Envelopes : public engine::Node {
public:
    /// One was touched, and is gone until the next `syncHongbao`.
    std::function<void(int64_t id)> caught;

    void start();
    /// From now on just those fly that the player can still catch.
    void syncHongbao(const WeddingRoom& room);

private:
    struct Flying {
        engine::Node* widget;
        engine::Vec2 speed;
        int64_t id;
    };

    void pushGift(int64_t id);
    void drop(int64_t id);
    void fly(double seconds);

    std::vector<Flying> flying_;
};

}  // namespace game::marriage
