// Who carries off the stars that a battle's winner hasn't earned, on the screen of its result.
#include "app/Registry.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/components/figures/Character.h"
#include "app/config/battle/FightStars.h"
#include "app/module/common/results/ResultController.h"
#include "engine/scene/Director.h"

namespace game::common {

namespace {

using namespace engine;

constexpr double BUBBLE_STAYS = 3, THIEF_STEP = 0.2, RUN_IN = 0.6, RUN_OFF = 0.5;

/// Those who carry stars off, and what each says when he is the last.
struct Thief {
    int64_t character;
    double height;
    TextName text;
};
constexpr Thief THIEVES[] = {
    {10040024, 160, "battle.one_star_lost"},
    {19010107, 140, "battle.two_stars_lost"},
    {10050009, 150, "battle.three_stars_lost"},
    {10080011, 150, "battle.four_stars_lost"},
};
/// Where they end up, from the middle of the screen, the last one first: only up there his words
/// keep clear of the rewards.
constexpr Vec2 SPOTS[] = {{400, -50}, {-400, -50}, {390, -280}, {-390, -280}};

}  // namespace

void ResultController::playStealStarEffect(int count) {
    static_assert(std::size(THIEVES) == MOST_STOLEN && std::size(SPOTS) == MOST_STOLEN);
    for (int i = 0; i < count; ++i)
        after((i + 1) * THIEF_STEP, [this, i, count] { effectForNoStar(i, count); });
}

void ResultController::effectForNoStar(int thief, int count) {
    const int star = ALL_STARS - count + thief + 1;
    Node& stolen = effect_->get("img_result.stars.effect_" + std::to_string(star));
    const Vec2 place = SPOTS[count - thief - 1], spot = director().centre() + place;
    const Vec2 goal = stolen.toNode(*effect_, stolen.contentRect().centre());
    const bool fromLeft = place.x < 0;
    const auto figure = std::make_shared<Character>(CharacterLook{.id = THIEVES[thief].character});
    figure->setPosition(fromLeft ? -100 : director().screen().width + 100, spot.y);
    figure->setScaleX(fromLeft ? 1 : -1);
    figure->play(action::RUN, {.loop = true});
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

}  // namespace game::common
