/*
 * Plays a short battle demo on layers that scroll at different speeds. viewDidLoad() builds the
 * layers and the heroes on the ground layer, then playWave() sets up enemies, walks heroes and
 * scenery to them, times three attacks and calls itself for the next wave.
 */
#include "app/module/developer/sandbox/ParallaxUIController.h"

#include <utility>

#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "engine/anim/Skeleton.h"
#include "engine/scene/Parallax.h"

namespace game::developer {

using namespace engine;

namespace {

constexpr int LAYERS = 5, GROUND = 2;
constexpr Vec2 FORMATION[] = {{60, 60}, {0, 0}, {-120, 0}, {120, 0}, {-60, -60}};  ///< back first
constexpr struct { double x, walk; } WAVES[] = {{768, 568}, {1768, 1000}, {2768, 1000}};
constexpr double SPEED = 200, PAUSE = 0.5;

}  // namespace

void ParallaxUIController::viewDidLoad() {
    std::vector<NodePtr> layers;
    for (int i = 1; i <= LAYERS; ++i)
        layers.push_back(
            ex::view(op().file(formatText("View/BattleScene/BattleParallaxDefault{1}.csb", i))));
    ground_ = layers[GROUND - 1];
    scenery_ = ex::parallax(op().name("parallax").to(view()));
    int z = 0;
    for (const NodePtr& layer : layers) {
        layer->setAnchor(CENTER_BOTTOM);
        // The ground gets ratio 1 and a layer as wide as the view gets 0. With a view of 1000 and
        // a ground of 4000, a layer of 2500 gets 1500 / 3000 = 0.5. The ground must be wider than
        // the view, or this divides by zero.
        const double ratio = (layer->width() - width()) / (ground_->width() - width());
        scenery_->addLayer(layer, --z, {ratio, 1}, {layer->width() / 2, 0});
    }
    heroes_ = lineUp("HELP", 200);
    playWave(0);
}

ParallaxUIController::Team ParallaxUIController::lineUp(const char* preset, double x) {
    Team team;
    for (const Vec2 place : FORMATION)
        team.push_back(ex::skeleton(
            op().pos(Vec2{x, height() / 2 - 30} + place).name(preset).to(ground_), preset));
    return team;
}

void ParallaxUIController::playWave(size_t wave) {
    for (const auto& enemy : std::exchange(enemies_, {})) enemy->remove();
    // Past the last wave the enemies are gone and the demo ends, before WAVES is read out of
    // range.
    if (wave == std::size(WAVES)) return;
    // x is where the heroes arrive: from 200 they walk 568 to 768, which takes 2.84 seconds.
    const auto [x, walk] = WAVES[wave];
    const double seconds = walk / SPEED;
    enemies_ = lineUp("HARM", x + 500);
    for (const auto& hero : heroes_) {
        const auto play = [&figure = *hero](const char* animation) {
            return act::call([&figure, animation] { figure.setAnimation(0, animation, true); });
        };
        hero->setFlip(true, false);
        hero->run(act::sequence(act::delay(PAUSE), play("move"), act::moveBy(seconds, {walk, 0}),
                                play("stand")));
    }
    // Centres the view between both teams: heroes at 768 and enemies at 1268 have their middle at
    // 1018.
    scenery_->run(
        act::sequence(act::delay(PAUSE), act::moveTo(seconds, {width() / 2 - x - 250, 0})));
    const Action strike = act::call([this] { attack(); });
    // The first strike comes one second after the walk ends, as the walk itself starts PAUSE late.
    run(act::sequence(act::delay(seconds + 1.5), strike, act::delay(2), strike, act::delay(2),
                      strike, act::delay(1), act::call([this, wave] { playWave(wave + 1); })));
}

void ParallaxUIController::attack() {
    // Attacks use track 1, apart from the looping animations that playWave() sets on track 0.
    for (const Team* team : {&heroes_, &enemies_})
        for (const auto& figure : *team) figure->setAnimation(1, "attack", false);
}

}  // namespace game::developer
