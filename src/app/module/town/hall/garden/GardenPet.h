#pragma once

#include <optional>

#include "app/extension/mvc/View.h"
#include "app/module/town/hall/garden/GardenManager.h"

namespace game {
class Character;
}

namespace game::hall {

/// Where a pet in the garden is and how it walks: straight on, until it turns at an edge.
struct Stroll {
    static constexpr engine::Vec2 FARTHEST{906, 340};

    static Stroll anywhere();
    /// The way of one frame.
    void step();

    engine::Vec2 place;
    int dirX = 1, dirY = 1;
    std::optional<int> moveState = {};  ///< its pair of speeds, drawn anew after a turn
};

/// Asks for the gift of one pet, or with 0 for all that are due.
void claimGardenReward(int64_t pet);

/// A pet that wanders about the garden, chats now and then, and stands still once it has a gift.
class GardenPet : public View {
public:
    explicit GardenPet(GardenEntry entry);
    /// The second half of construction, for `make`.
    void start();

    GardenEntry val;

    bool hasReward() const { return secondsLeft() < 0; }
    void update(double seconds);
    /// An emotion or, unless it is to be quiet, a line.
    void showTalk(bool quiet);
    bool speaks() const { return get("s_talk").visible(); }

private:
    int64_t secondsLeft() const;
    void showFigure();
    void showState();
    void pressed(engine::TouchPhase phase);
    void showEmote();
    void showLine();
    void hideTalk();

    Stroll stroll_ = Stroll::anywhere();
    engine::Node *holder_, *mark_;
    Character* figure_ = nullptr;       ///< once its files are loaded
    std::optional<double> pressedFor_;  ///< seconds, while a finger is on it
    engine::TimerId talkEnd_;
};

}  // namespace game::hall
