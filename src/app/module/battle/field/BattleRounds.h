#pragma once

#include <functional>

#include "app/module/battle/fighters/BattleRoleList.h"

namespace game {
struct StageRow;
}

namespace game::battle {

/// Brings the units on for each round, and moves the camera with them.
class BattleRounds {
public:
    /// All views have been made. `ready` is called once in each round, when all stand in place.
    BattleRounds(Battlefield& field, engine::Node& parallax, BattleRoleList& roleList,
                 MonCache& monCache, const StageRow& stage, std::function<void()> ready);

    /// How far a field that scrolls does so for each round.
    static double roundSize();

    int round() const { return round_; }
    bool isLast() const { return round_ >= endRound_; }
    void next() { ++round_; }
    /// "2;3" for the second of three; the digit strip has its stroke at the semicolon.
    std::string label() const;

    void entrance();
    /// A cat run's field drifts by the seconds that the fight has simulated.
    void update(double dt, double simulated);

private:
    void addMonToBattle();
    void moveCamera();
    void scroll(double dt);
    void arrive();
    void drift(double seconds);
    double& topLayerOffset() const { return field_.layerManager.topLayerOffset; }

    Battlefield& field_;
    engine::Node& parallax_;
    BattleRoleList& roleList_;
    MonCache& monCache_;
    const StageRow& stage_;
    std::function<void()> ready_;
    int round_ = 1, startRound_ = 1, endRound_ = 1;
    double cameraCheckPot_ = 0;         ///< the camera waits until the party is on this screen
    std::optional<double> cameraTime_;  ///< of a scroll that is due
    double cameraSpeed_ = 0;
    bool drifting_ = false;
};

}  // namespace game::battle
