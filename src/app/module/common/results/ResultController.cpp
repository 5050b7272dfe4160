/*
 * Runs the closing animation of a battle on a layer of its own. initEffect must come first: it
 * creates effect_, which the other steps use, and sets won_, which helps to pick the animation.
 * From playEffect on, each stage schedules the next with `after`: banner, flash, then the caller's
 * callback or the stars, and last the thieves with a speech bubble. lock is set at the start and
 * cleared after the stars; a caller with a callback of its own clears it.
 */
#include "app/module/common/results/ResultController.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/config/battle/FightStars.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/scene/Director.h"

namespace game::common {

namespace {

using namespace engine;

constexpr double QUIET_MUSIC = 0.3;
// REVEAL_AFTER is shorter than FLASH, so the next stage begins 0.45 + 0.7 = 1.15 s after the
// banner starts, while the flash is still fading.
constexpr double BANNER = 0.45, FLASH = 1.5, REVEAL_AFTER = 0.7;
// Four thieves set out at 0.2 to 0.8 s and run for 0.6 + 0.5 s, so the last one stands at 1.9 s,
// before the bubble at 2.4 s. Keep this in step with the times in StarThieves.cpp.
constexpr double STAR_STEP = 0.18, BUBBLE_AFTER = 2.4;

}  // namespace

void ResultController::initEffect(Banner banner) {
    won_ = !banner.over;
    ixo.audio->setMusicVolume(QUIET_MUSIC);
    ixo.audio->playCommon(sound::RESULT);
    effect_ = std::make_shared<View>("View/Common/ResultEffect.csb",
                                     options().size.value_or(director().screen()));
    // Starts invisible because playEffect fades it in.
    effect_->get("img_result").setOpacity(0);
    effect_->get("img_result.bg").setVisible(banner.show_star);
    effect_->get("img_result.stars").setVisible(banner.show_star);
    view().add(effect_);
}

// ---- the banner --------------------------------------------------------------------------------

void ResultController::playEffect(std::optional<int> stars, std::function<void()> revealed,
                                  std::function<void()> starred) {
    lock = true;
    // The winning animation needs both won_ and a star count, which may be 0; without a count the
    // other one plays.
    const char* const name = stars && won_ ? "win/win.gaf" : "over/over.gaf";
    Node& animation = effect_->get("eff_win");
    ex::effect(op().path("Effect/View/Battle/battle_reward/")
                   .file(name)
                   .pos(0, animation.height())
                   .to(animation));
    effect_->get("img_result")
        .run(act::parallel(act::scaleTo(BANNER, 1), act::fadeIn(BANNER)).ease("in:3"));
    // starred is passed on just here; a caller with its own callback takes over from this point.
    if (!revealed)
        revealed = [this, stars, starred = std::move(starred)] {
            playGetStarEffect(stars.value_or(0), starred);
        };
    after(BANNER, [this, revealed = std::move(revealed)] { flash(revealed); });
}

void ResultController::flash(std::function<void()> next) {
    if (!build.LOW_SWITCH) {
        burst("Effect/effect1.plist");
        burst("Effect/effect2.plist");
    }
    effect_->get("img_effect")
        .run(act::parallel(act::fadeOut(FLASH), act::scaleTo(FLASH, 4)).ease("sineOut"));
    after(REVEAL_AFTER, std::move(next));
}

void ResultController::burst(const char* particles) {
    ParticleStyle style = ParticleStyle::read(particles);
    style.duration = 0.05;
    style.total = 250;
    style.startSize = {150, 50};
    style.endSize = Varied<double>{200, 50};
    style.speed = {500, 400};
    style.gravity = {{0, 750}, {}};
    style.radial = {650, 250};
    style.blend = blend::ADDITIVE;
    const auto cloud = std::make_shared<Particles>(style);
    cloud->setRemoveWhenFinished(true);
    cloud->setPosition(director().centre());
    effect_->add(cloud);
}

// Leaves lock as it is, so a screen that stops early decides for itself when taps count again.
void ResultController::stopEffect() {
    stopActions();
    effect_->get("img_result").stopActions();
    for (int i = 1; i <= ALL_STARS; ++i)
        effect_->get("img_result.stars.effect_" + std::to_string(i)).stopActions();
}

// ---- the stars ---------------------------------------------------------------------------------

void ResultController::playGetStarEffect(int stars, std::function<void()> starred) {
    for (int i = 0; i < ALL_STARS; ++i) after(i * STAR_STEP, [this, i] { flyIn(i + 1); });
    // With 3 of 5 stars, two are stolen; with none it is 4, as there are just four thieves. A full
    // score gives 0 and skips both steps below.
    const int stolen = std::min(MOST_STOLEN, ALL_STARS - stars);
    const double all = ALL_STARS * STAR_STEP;
    if (stolen > 0) {
        after(all, [this, stolen] { playStealStarEffect(stolen); });
        after(all + BUBBLE_AFTER, [this, stolen] { showBubbleDialog(stolen); });
    }
    // With five stars the lock falls after 0.9 s, or after 3.3 s when thieves come.
    after(stolen > 0 ? all + BUBBLE_AFTER : all, [this, starred = std::move(starred)] {
        if (starred) starred();
        lock = false;
    });
}

void ResultController::flyIn(int star) {
    const std::string number = std::to_string(star);
    const Node& place = effect_->get("img_result.stars.star_" + number);
    // The effect_ and star_ nodes share a parent, so the position needs no conversion.
    effect_->get("img_result.stars.effect_" + number)
        .run(act::sequence(act::parallel(act::moveTo(STAR_STEP, place.position()),
                                         act::scaleTo(STAR_STEP, 1), act::fadeIn(STAR_STEP))
                               .ease("in:5"),
                           act::call([this] {
                               ixo.shaker->shake(
                                   effect_,
                                   {.time = 0.1, .stepsPerSecond = 60, .amplitude = {20, 20}});
                               ixo.audio->playCommon(sound::RESULT_STAR);
                           })));
}

}  // namespace game::common
