/*
 * Keeps a figure pacing between two points and showing off at each. The calls form a loop: rest
 * waits and calls walk, walk ends in showOff, and showOff starts the next rest before it plays a
 * random move.
 */
#include "app/module/challenge/hunting/BossFigure.h"

#include <cmath>

#include "app/Registry.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "engine/base/Random.h"

namespace game::hunting {

using namespace engine;

namespace {

struct Move {
    const char* animation;
    int track;
};

/// By `BoosOptions::Act`. Track 0 is that of idling and walking.
constexpr Move MOVES[] = {{action::WIN, 1},  {action::INJURED, 1}, {action::SKILL1, 1},
                          {action::IDLE, 1}, {action::DEAD, 0},    {action::ATTACK, 10}};

}  // namespace

void Boos::loadBoos(int64_t character, BoosOptions options) {
    // Loading the same character again leaves its loop running and ignores the new options.
    if (std::exchange(character_, character) == character) return;
    options_ = std::move(options);
    goal_ = 1;
    if (figure_) figure_->remove();
    figure_ = make<CharacterSkeleton>(character, true);
    figure_->setScale(ixo.data->get<CharacterRow>(character).Zoom / 1000);
    add(figure_);
    // Ends the former figure's walk, whose call of showOff would start a second loop beside the
    // new one.
    stopActions();
    rest(options_.interval);
}

void Boos::setTimeScale(double scale) {
    if (figure_) figure_->setTimeScale(scale);
}

void Boos::rest(double seconds) {
    after(seconds, [this] { walk(); });
}

void Boos::walk() {
    const Vec2 goal{options_.range[goal_], position().y};
    goal_ = 1 - goal_;
    // The goal has already been flipped, so 0 means that the figure is heading for range[1], and
    // it is mirrored.
    figure_->setScaleX(std::abs(figure_->scaleX()) * (goal_ == 0 ? -1 : 1));
    figure_->setAction(action::MOVE, {.loop = true});
    run(act::sequence(act::moveTo(std::abs(goal.x - position().x) / options_.speed, goal),
                      act::call([this] { showOff(); })));
}

void Boos::showOff() {
    figure_->setAction(action::IDLE, {.loop = true});
    rest(2 * options_.interval);
    if (options_.acts.empty()) return;
    const auto drawn = size_t(engine::random(0, std::ssize(options_.acts) - 1));
    // Acts count from 1 and the table from 0: act 1 is WIN, act 6 ATTACK.
    const Move move = MOVES[options_.acts[drawn] - 1];
    figure_->setAnimation(move.track, move.animation, false);
    if (move.track == 0) return;
    // A finished animation would hold its last pose over the idling.
    after(figure_->duration(move.animation), [this, move] {
        figure_->clearTrack(move.track);
        figure_->setToSetupPose();
    });
}

}  // namespace game::hunting
