/*
 * Builds numbers and words from digit strips and pictures, hangs them on a parent and gives them
 * an action sequence that ends by removing them. Damage, health and special marks start in launch,
 * which remembers those outside a combo so that pause and resume can reach them. The parent owns
 * the nodes; the factory holds weak pointers only. A ComboTotal stays in place instead and adds up
 * the hits given to it.
 */
#include "app/module/battle/hud/DamageNumbers.h"

#include <algorithm>
#include <cmath>

#include "app/config/Folders.h"
#include "app/extension/Ex.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "engine/text/DigitStrip.h"

namespace game::battle {

using namespace engine;

namespace {

constexpr int NUMBER_Z = 999;

// File and cell size belong together, since the cell is what cuts the picture into digits.
struct Strip {
    const char* file;
    Size cell;
};
/// By style.
constexpr Strip DAMAGE_STRIPS[] = {{"num_dmg.png", {20, 30}},
                                   {"num_dmg_1.png", {15, 22}},
                                   {"num_dmg_2.png", {22, 33}},
                                   {"num_dmg_3.png", {22, 33}},
                                   {"num_dmg_4.png", {22, 33}}};
constexpr Strip HEAL{"num_heal.png", {34, 45}}, SP{"num_battle_sp.png", {20, 30}},
    TOTAL{"num_battle_combo1.png", {34, 51}};

std::shared_ptr<DigitStrip> digits(Node& parent, const Strip& strip, std::string text,
                                   Vec2 anchor = CENTER) {
    const auto label = make<DigitStrip>(pictures::find(strip.file, FONT_PATH), strip.cell);
    label->setText(std::move(text));
    label->setAnchor(anchor);
    parent.add(label);
    return label;
}

NodePtr picture(Node& parent, const std::string& name, Vec2 position) {
    return ex::sprite(op().img("View/Battle/" + name).pos(position).to(parent));
}

Vec2 orCentre(BattleNumFactory::Place place) {
    const Size screen = director().screen();
    return place.value_or(Vec2{screen.width / 2, screen.height / 2});
}

/// Jumps out at the eye, settles and fades on its way up.
Action popAndRise(double first, double second) {
    // Lasts 0.9 seconds and rises by `first` plus `second`, so 70 and 50 lift a mark by 120. The
    // node should start small, as the first step grows it to 1.3.
    return act::sequence(
        act::parallel(act::scaleTo(0.3, 1.3), act::moveBy(0.3, {0, first})).ease("sineIn"),
        act::scaleTo(0.1, 0.8),
        act::parallel(act::moveBy(0.5, {0, second}).ease("sineIn"), act::fadeOut(0.5)),
        act::removeSelf());
}

std::string markOf(const BattleNumFactory::Special& special) {
    // The shield is tested first: shield 2 with MAGIC_IMMUNE gives "battle_damage_immune_2.png". A
    // kind that is not known falls through to the miss picture.
    if (special.shield > 0)
        return "battle_damage_immune_" + std::to_string(special.shield) + ".png";
    if (special.kind == special.MAGIC_IMMUNE) return "battle_magic_immune.png";
    if (special.kind == special.PHYSICAL_IMMUNE) return "battle_phy_immune.png";
    return "battle_magic_miss.png";
}

}  // namespace

// ---- numbers -----------------------------------------------------------------------------------

NodePtr BattleNumFactory::launch(Node& parent, Place pos, double scale, bool combo) {
    const auto number = make<Node>();
    number->setPosition(orCentre(pos));
    number->setScale(scale);
    parent.add(number, NUMBER_Z);
    // Numbers remove themselves without telling the factory, so the dead entries are swept at each
    // launch; otherwise the list would grow through the whole battle.
    std::erase_if(numbers_, [](const auto& each) { return each.expired(); });
    // A combo's number is left out of the list, which is what keeps a pause from holding it.
    if (!combo) numbers_.push_back(number);
    return number;
}

void BattleNumFactory::showDamage(Node& parent, const Damage& damage) {
    const NodePtr number = launch(parent, damage.pos, 0, damage.combo);
    if (damage.crit) picture(*number, "battle_img_crit.png", {0, 5});
    // The sign is tested before the cast, as a negative style would turn into a huge index. Style
    // 7 or -1 falls back to strip 0.
    const bool known = damage.style >= 0 && size_t(damage.style) < std::size(DAMAGE_STRIPS);
    digits(*number, DAMAGE_STRIPS[known ? damage.style : 0], std::to_string(damage.value));
    number->setOpacity(0);
    const double side = damage.toRight ? 1 : -1;
    // The number flies up, drifts and then drops along a curve within 0.65 seconds. To the right
    // it ends 53 + 10 + 88 = 151 across and 105 + 5 - 29 = 81 up. The shrinking waits 0.2 of the
    // curve's 0.3 seconds, so both end together.
    number->run(act::sequence(
        act::parallel(act::scaleTo(0.2, 1), act::moveBy(0.2, {53 * side, 105}), act::fadeIn(0.2)),
        act::moveBy(0.15, {10 * side, 5}),
        act::parallel(
            act::bezierBy(0.3, {23 * side, 28}, {59 * side, 28}, {88 * side, -29}),
            act::sequence(act::delay(0.2), act::parallel(act::scaleTo(0.1, 0), act::fadeOut(0.1)))),
        act::removeSelf()));
}

void BattleNumFactory::showHealth(Node& parent, const Health& health) {
    const Vec2 shift{health.combo ? health.topLayerOffset : 0, 0};
    // The place is resolved before the shift is added, so the offset also counts from the middle
    // of the screen.
    const NodePtr number = launch(parent, orCentre(health.pos) + shift, 0, health.combo);
    digits(*number, HEAL, std::to_string(health.value));
    // The three actions run side by side for 1.5 seconds: the number is full size after 0.3 and
    // begins to fade at half time.
    number->run(act::sequence(act::parallel(act::scaleTo(0.3, 1), act::moveBy(1.5, {0, 97.5}),
                                            act::sequence(act::delay(0.75), act::fadeOut(0.75)))
                                  .ease("sineInOut"),
                              act::removeSelf()));
}

void BattleNumFactory::showSpecial(Node& parent, const Special& special) {
    const NodePtr mark = launch(parent, special.pos, 0.1, special.combo);
    picture(*mark, markOf(special), {0, 5});
    mark->run(popAndRise(70, 50));
}

void BattleNumFactory::showSpChange(Node& parent, int64_t value, Place pos) {
    const NodePtr change = ex::node(op().pos(orCentre(pos)).scale(0.1).to(parent));
    picture(*change, "battleCombo/battleCombo_sp.png", {-25, 0});
    // Anchored at its left edge, the text grows away from the icon however many digits it has.
    digits(*change, SP, ":" + std::to_string(value), LEFT_CENTER);
    change->run(popAndRise(40, 30));
}

std::shared_ptr<ComboTotal> BattleNumFactory::showComboTotal(Node& parent, Vec2 pos) {
    const auto total = make<ComboTotal>();
    total->setPosition(pos);
    parent.add(total);
    return total;
}

// ---- pauses ------------------------------------------------------------------------------------

void BattleNumFactory::pause() {
    // Pauses are not counted: a second one does nothing, and a single resume ends them.
    if (!std::exchange(running_, false)) return;
    for (const auto& each : numbers_)
        if (const NodePtr number = each.lock()) number->pause();
}

void BattleNumFactory::resume() {
    if (std::exchange(running_, true)) return;
    for (const auto& each : numbers_)
        if (const NodePtr number = each.lock()) number->resume();
}

void BattleNumFactory::stop() {
    // Held numbers must be let go before the list is cleared, since nothing could reach them
    // afterwards and they would hang there frozen.
    resume();
    numbers_.clear();
}

// ---- the total ---------------------------------------------------------------------------------

ComboTotal::ComboTotal()
    : hitBg_(picture(*this, "battleCombo/battleCombo_x.png", {50, 15})),
      hitLabel_(digits(*this, TOTAL, "")) {
    // Hidden until the first hit, whose actions show it.
    hitBg_->setVisible(false);
}

void ComboTotal::showDamage(double value) {
    // Each hit is rounded down by itself, so two hits of 10.6 add up to 20.
    const auto hit = int64_t(std::floor(value));
    // The sum is right at once, while the text follows later. EdenCatMediator reads hitValue() to
    // find new damage and would count a hit twice if this waited for the animation.
    hitValue_ += hit;
    if (hitValue_ <= 0) return;

    const NodePtr crash = digits(*this, TOTAL, std::to_string(hit), LEFT_CENTER);
    crash->setScale(5);
    crash->run(act::sequence(act::sequence(act::scaleTo(0.2, 1), act::fadeOut(0.1)).ease("sineOut"),
                             act::removeSelf()));
    // The text changes after 0.2 seconds, when the crashing number has shrunk to its place. It is
    // read from the sum at that moment, so after quick hits it shows the latest total.
    hitLabel_->run(act::sequence(act::delay(0.2), act::call([this] {
                                     hitLabel_->setText(std::to_string(hitValue_));
                                 }),
                                 act::scaleTo(0.1, 1.5), act::scaleTo(0.1, 1))
                       .ease("sineOut"));
    // The previous hit left the picture faded out, so it has to fade in again before it pulses.
    hitBg_->run(act::sequence(act::delay(0.2), act::show(), act::fadeIn(0.01),
                              act::scaleTo(0.05, 0.8), act::scaleTo(0.05, 2), act::scaleTo(0.1, 1),
                              act::fadeOut(0.2))
                    .ease("sineOut"));
}

}  // namespace game::battle
