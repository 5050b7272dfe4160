/*
 * Runs the course of a battle's rounds: it puts the waiting monsters of a round on the field,
 * makes the units walk and moves the parallax node to the round's screen. entrance() starts a
 * round and either sets a timer for arrive() or leaves a due time in cameraTime_, which update()
 * turns into a scroll once the party is far enough. Both ways end in arrive(), which calls the
 * ready callback. The scroll's target is the top layer offset, kept in the field's layer manager
 * and moved on by entrance().
 */
#include "app/module/battle/field/BattleRounds.h"

#include <algorithm>

#include "app/config/campaign/Stage.h"
#include "engine/scene/Director.h"

namespace game::battle {

using engine::director;

namespace {

/// The camera's way from one end of the background to the other.
double wholeWay() { return 3 * GAME_BG_WIDTH - director().screen().width - 20; }

}  // namespace

double BattleRounds::roundSize() { return wholeWay() / combat::ROUNDS; }

BattleRounds::BattleRounds(Battlefield& field, engine::Node& parallax, BattleRoleList& roleList,
                           MonCache& monCache, const StageRow& stage, std::function<void()> ready)
    : field_(field),
      parallax_(parallax),
      roleList_(roleList),
      monCache_(monCache),
      stage_(stage),
      ready_(std::move(ready)) {
    // Units count their round one higher than round_ does, so a first monster of round 2 gives 1
    // here. An empty cache leaves both rounds at 1.
    if (!monCache.empty()) {
        round_ = monCache.begin()->second->data().round - 1;
        endRound_ = monCache.rbegin()->second->data().round - 1;
    }
    startRound_ = field.type == BattleType::GUILD_PVE ? 1 : round_;

    const double size = field.ROUND_SIZE;
    // One round short on purpose, because entrance() adds a round's size: in round 1 the offset
    // goes from 0 to ROUND_SIZE.
    cameraCheckPot_ = topLayerOffset() = (round_ - 1) * size;
    const bool followsParty = stage.Monster_POType == WaveEntrance::PARTY_WALKS_ON;
    // Unless the party walks on, the field already stands where entrance() will want it: -600 and
    // an offset of 600 add up to 0, so nothing scrolls.
    parallax.setX(followsParty ? -topLayerOffset() : -round_ * size);
    roleList.updatePos({round_ * size, 0});
}

std::string BattleRounds::label() const {
    return std::to_string(round_ - startRound_ + 1) + ";" +
           std::to_string(endRound_ - startRound_ + 1);
}

void BattleRounds::addMonToBattle() {
    // Slot 2 of round 3 has the key 2 * POSITION_NUM + 2. extract() takes the entry out, so a
    // monster can't be added twice.
    for (int slot = 1; slot <= POSITION_NUM; ++slot)
        if (const auto waiting = monCache_.extract((round_ - 1) * POSITION_NUM + slot)) {
            waiting.mapped()->setShow(true);
            roleList_.add(waiting.mapped(), POSITION_NUM + slot);
        }
}

void BattleRounds::entrance() {
    using enum WaveEntrance;
    constexpr double BREATH = 0.3;
    addMonToBattle();
    topLayerOffset() += field_.ROUND_SIZE;

    // Wherever the party stands, the fight begins with it in formation on the round's screen.
    double walk = roleList_.move(0, true, MY_PART, topLayerOffset());
    if (const WaveEntrance how = stage_.Monster_POType;
        how == MONSTERS_WALK_IN || how == BOTH_WALK_IN)
        walk = std::max(walk, roleList_.move(director().centre().x, true, ENEMY_PART));

    const bool cameraFollows = parallax_.position().x + topLayerOffset() > 1;
    if (!cameraFollows)
        parallax_.once(walk + BREATH, [this] { arrive(); });
    else if (round_ == startRound_)
        cameraTime_ = field_.ROUND_SIZE / runSpeed * 0.8;
    else
        cameraTime_ = std::max(walk, BREATH);
}

void BattleRounds::update(double dt, double simulated) {
    if (cameraTime_ && roleList_.checkArriveCamera(cameraCheckPot_)) moveCamera();
    if (cameraSpeed_ != 0)
        scroll(dt);
    else if (drifting_)
        drift(simulated);
}

void BattleRounds::moveCamera() {
    // Emptying cameraTime_ keeps update() from starting the same scroll again. A round of 600
    // points in 1.5 seconds gives -400 points a second.
    const double speed = -field_.ROUND_SIZE / *std::exchange(cameraTime_, {});
    if (round_ == startRound_)
        parallax_.once(0.5, [this, speed] { cameraSpeed_ = speed; });
    else
        cameraSpeed_ = speed;
}

void BattleRounds::scroll(double dt) {
    const double x = parallax_.position().x + cameraSpeed_ * dt;
    // The position is clamped but the test below takes the unclamped x, so the step that would
    // pass the target ends exactly on it.
    parallax_.setX(std::max(x, -topLayerOffset()));
    if (-x >= topLayerOffset()) arrive();
}

void BattleRounds::arrive() {
    cameraSpeed_ = 0;
    drifting_ = field_.type == BattleType::CAT_RUN;
    ready_();
}

void BattleRounds::drift(double seconds) {
    topLayerOffset() = std::min(topLayerOffset() - catSpeed * seconds, wholeWay());
    parallax_.setX(-topLayerOffset());
}

}  // namespace game::battle
