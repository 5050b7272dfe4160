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

constexpr double BUBBLE_STAYS = 3, THIEF_STEP = 0.2, RUN_IN = 0.6, RUN_OFF = 0.5, SMALL = 0.52;

/// Those who carry stars off, and what each says when he is the last.
struct Thief {
    int64_t character;
    Vec2 stands;  ///< from his place in the row: beside his bubble, on the panel's upper edge
    Vec2 speaks;  ///< where the bubble points, from the middle of the screen
    Facing side;  ///< on which the bubble stands
    TextName text;
};
constexpr Thief THIEVES[] = {
    {10040024, {-235, -94}, {-175, -80}, Facing::RIGHT, "battle.one_star_lost"},
    {19010107, {-120, -94}, {-160, -40}, Facing::LEFT, "battle.two_stars_lost"},
    {10050009, {240, -94}, {300, -50}, Facing::RIGHT, "battle.three_stars_lost"},
    {10080011, {300, -94}, {290, 0}, Facing::LEFT, "battle.four_stars_lost"},
};

}  // namespace

void ResultController::playStealStarEffect(int count) {
    static_assert(std::size(THIEVES) == MOST_STOLEN);
    for (int i = 0; i < count; ++i)
        after((i + 1) * THIEF_STEP, [this, i, count] { effectForNoStar(i, count); });
}

void ResultController::effectForNoStar(int thief, int count) {
    constexpr double LAST = 10, APART = 63;
    const int star = ALL_STARS - count + thief + 1;
    const Vec2 place{LAST - APART * (count - thief - 1), 0};
    const Vec2 spot = director().centre() + place + THIEVES[thief].stands;
    Node& stolen = effect_->get("img_result.stars.effect_" + std::to_string(star));
    const Vec2 goal = stolen.toNode(*effect_, stolen.contentRect().centre());
    const bool fromLeft = spot.x < director().centre().x;
    const auto figure = std::make_shared<Character>(CharacterLook{.id = THIEVES[thief].character});
    figure->setPosition(fromLeft ? -100 : director().screen().width + 100, spot.y);
    figure->setScale(fromLeft ? SMALL : -SMALL, SMALL);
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
    constexpr double WIDEST = 180;
    const auto bubble =
        std::make_shared<BubbleDialog>(BubbleDialog::Options{.msg = ixo.text(speaker.text),
                                                             .dir = speaker.side,
                                                             .clear = BUBBLE_STAYS,
                                                             .widest = WIDEST});
    bubble->setPosition(director().centre() + speaker.speaks);
    effect_->add(bubble);
}

}  // namespace game::common
