/*
 * Plays the end of a battle: a banner, a flash, stars that fly in and thieves who carry the lost
 * ones off. initEffect has to come first, since it makes the view that all the rest works on.
 * playEffect then starts a chain of timed steps, from flash to playGetStarEffect and, when stars
 * were lost, to the thieves and the words of the last one. `lock` is set when the chain starts and
 * cleared when the stars are done.
 */
#include "app/extension/mvc/ResultController.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/BubbleDialog.h"
#include "app/components/Character.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "app/utils/Shaker.h"
#include "engine/anim/Particles.h"
#include "engine/anim/Skeleton.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

using namespace engine;

constexpr int STARS = 5, MOST_STOLEN = 4, RESULT_SOUND = 31, STAR_SOUND = 38;
constexpr double QUIET_MUSIC = 0.3;
constexpr double BANNER = 0.45, FLASH = 1.5, REVEAL_AFTER = 0.7;
constexpr double STAR_STEP = 0.18, BUBBLE_AFTER = 2.4, BUBBLE_STAYS = 3;
// A thief needs 0.6 + 0.5 = 1.1 seconds. The last of four sets off after 0.8 and is in his place
// at 1.9, before the bubble comes at 2.4.
constexpr double THIEF_STEP = 0.2, RUN_IN = 0.6, RUN_OFF = 0.5;

/// Those who carry stars off, and what each says when he is the last.
struct Thief {
    int64_t character;
    // How far above his spot the speech bubble is put.
    double height;
    TextName text;
};
// In the order in which they come. With n stars lost the first n run, so the text in row n is the
// one for n stars.
constexpr Thief THIEVES[MOST_STOLEN] = {
    {10040024, 160, "battle.one_star_lost"},
    {19010107, 140, "battle.two_stars_lost"},
    {10050009, 150, "battle.three_stars_lost"},
    {10080011, 150, "battle.four_stars_lost"},
};
/// Where they end up, from the middle of the screen, the last one first: only up there his words
/// keep clear of the rewards.
constexpr Vec2 SPOTS[MOST_STOLEN] = {{400, -50}, {-400, -50}, {390, -280}, {-390, -280}};

}  // namespace

void ResultController::initEffect(Banner banner) {
    won_ = !banner.over;
    ixo.audio->setMusicVolume(QUIET_MUSIC);
    ixo.audio->playCommon(RESULT_SOUND);
    effect_ = std::make_shared<View>("View/Common/ResultEffect.csb",
                                     options().size.value_or(director().screen()));
    // Invisible until playEffect fades it in.
    effect_->get("img_result").setOpacity(0);
    effect_->get("img_result.bg").setVisible(banner.show_star);
    effect_->get("img_result.stars").setVisible(banner.show_star);
    view().add(effect_);
}

// ---- the banner --------------------------------------------------------------------------------

void ResultController::playEffect(std::optional<int> stars, std::function<void()> revealed,
                                  std::function<void()> starred) {
    // Cleared at the end of playGetStarEffect. A caller that gives its own `revealed` replaces
    // that step, so neither this nor the call of `starred` then happens by itself.
    lock = true;
    // The winning animation needs both a victory and a number of stars; without a number "over" is
    // played.
    const char* const name = stars && won_ ? "win/win.gaf" : "over/over.gaf";
    Node& animation = effect_->get("eff_win");
    ex::effect(op().path("Effect/View/Battle/battle_reward/")
                   .file(name)
                   .pos(0, animation.height())
                   .to(animation));
    effect_->get("img_result")
        .run(act::parallel(act::scaleTo(BANNER, 1), act::fadeIn(BANNER)).ease("in:3"));
    if (!revealed)
        revealed = [this, stars, starred = std::move(starred)] {
            playGetStarEffect(stars.value_or(0), starred);
        };
    // The flash starts when the banner has reached its full size, and `revealed` follows 0.7
    // later, 1.15 seconds after the start.
    after(BANNER, [this, revealed = std::move(revealed)] { flash(revealed); });
}

void ResultController::flash(std::function<void()> next) {
    if (!build.LOW_SWITCH) {
        burst("Effect/effect1.plist");
        burst("Effect/effect2.plist");
    }
    effect_->get("img_effect")
        .run(act::parallel(act::fadeOut(FLASH), act::scaleTo(FLASH, 4)).ease("sineOut"));
    // Doesn't wait for the flash to end: it takes 1.5 seconds, so the next step begins about
    // halfway through.
    after(REVEAL_AFTER, std::move(next));
}

// Takes the look from the particle file but overrides its amounts and motion: 250 particles within
// 0.05 seconds make one burst instead of a stream. The cloud removes itself when it has finished.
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

// Actions belong to the node that runs them, so the controller, the banner and each star have to
// be stopped one by one.
void ResultController::stopEffect() {
    stopActions();
    effect_->get("img_result").stopActions();
    for (int i = 1; i <= STARS; ++i)
        effect_->get("img_result.stars.effect_" + std::to_string(i)).stopActions();
}

// ---- the stars ---------------------------------------------------------------------------------

void ResultController::playGetStarEffect(int stars, std::function<void()> starred) {
    // All five fly in, however many were won, at 0, 0.18, 0.36, 0.54 and 0.72 seconds; those not
    // won are carried off afterwards.
    for (int i = 0; i < STARS; ++i) after(i * STAR_STEP, [this, i] { flyIn(i + 1); });
    // With 3 stars won 2 are stolen. With none won it is 4 and not 5, as there are four thieves,
    // so one star stays on the banner.
    const int stolen = std::min(MOST_STOLEN, STARS - stars);
    const double all = STARS * STAR_STEP;
    if (stolen > 0) {
        after(all, [this, stolen] { playStealStarEffect(stolen); });
        after(all + BUBBLE_AFTER, [this, stolen] { showBubbleDialog(stolen); });
    }
    // Comes at 0.9 seconds when nothing is stolen, else together with the bubble at 3.3. `starred`
    // runs while `lock` is still set.
    after(stolen > 0 ? all + BUBBLE_AFTER : all, [this, starred = std::move(starred)] {
        if (starred) starred();
        lock = false;
    });
}

// Moves the node effect_N to where star_N stands, numbered from 1. The shake and the sound come
// after the flight, as the star lands.
void ResultController::flyIn(int star) {
    const std::string number = std::to_string(star);
    const Node& place = effect_->get("img_result.stars.star_" + number);
    effect_->get("img_result.stars.effect_" + number)
        .run(act::sequence(act::parallel(act::moveTo(STAR_STEP, place.position()),
                                         act::scaleTo(STAR_STEP, 1), act::fadeIn(STAR_STEP))
                               .ease("in:5"),
                           act::call([this] {
                               ixo.shaker->shake(
                                   effect_,
                                   {.time = 0.1, .stepsPerSecond = 60, .amplitude = {20, 20}});
                               ixo.audio->playCommon(STAR_SOUND);
                           })));
}

// ---- the thieves -------------------------------------------------------------------------------

void ResultController::playStealStarEffect(int count) {
    for (int i = 0; i < count; ++i)
        after((i + 1) * THIEF_STEP, [this, i, count] { effectForNoStar(i, count); });
}

void ResultController::effectForNoStar(int thief, int count) {
    // The last stars go first to last: with 2 stolen, thief 0 takes star 4 and thief 1 takes star
    // 5.
    const int star = STARS - count + thief + 1;
    Node& stolen = effect_->get("img_result.stars.effect_" + std::to_string(star));
    // Counted from the end, so that the last thief gets SPOTS[0], where showBubbleDialog expects
    // him. Of two, the first goes to SPOTS[1] on the left.
    const Vec2 place = SPOTS[count - thief - 1], spot = director().centre() + place;
    // The star's centre in the coordinates of effect_, because the figure is added there and not
    // beside the star.
    const Vec2 goal = stolen.toNode(*effect_, stolen.contentRect().centre());
    const bool fromLeft = place.x < 0;
    const auto figure = std::make_shared<Character>(CharacterLook{.id = THIEVES[thief].character});
    // He starts 100 beyond the edge on the side of his spot, and is mirrored when he comes from
    // the right.
    figure->setPosition(fromLeft ? -100 : director().screen().width + 100, spot.y);
    figure->setScaleX(fromLeft ? 1 : -1);
    figure->play(action::RUN, {.loop = true});
    // He jumps to 60 below the star's centre, hides the star, turns round and goes back to his
    // spot. The callbacks hold a plain pointer to the figure: it owns these actions, so a shared
    // one would keep it alive in a circle.
    figure->run(act::sequence(
        act::jumpTo(RUN_IN, goal - Vec2{0, 60}, 60), act::call([&stolen, figure = figure.get()] {
            stolen.setVisible(false);
            figure->setScaleX(-figure->scaleX());
        }),
        act::jumpTo(RUN_OFF, spot, 40),
        act::call([figure = figure.get()] { figure->play(action::WIN, {.loop = true}); })));
    effect_->add(figure);
}

void ResultController::showBubbleDialog(int thieves) {
    // The last thief speaks for all. `thieves` has to be from 1 to 4, which playGetStarEffect
    // ensures by calling this just when something is stolen.
    const Thief& speaker = THIEVES[thieves - 1];
    constexpr double BESIDE_BANNER = 180;
    const auto bubble =
        std::make_shared<BubbleDialog>(BubbleDialog::Options{.msg = ixo.text(speaker.text),
                                                             .dir = Facing::LEFT,
                                                             .clear = BUBBLE_STAYS,
                                                             .widest = BESIDE_BANNER});
    bubble->setPosition(director().centre() + SPOTS[0] + Vec2{20, speaker.height});
    effect_->add(bubble);
}

}  // namespace game
