/*
 * Lets the numbers and pictures of a battle fly over a bare node, without a battle.
 * BattleNumFactory adds each as the last child of that node and it leaves when its flight is over,
 * so counting children after a wait tells which are still on their way.
 */
#include "app/Play.h"
#include "app/module/battle/hud/DamageNumbers.h"
#include "engine/scene/Director.h"
#include "engine/text/DigitStrip.h"

using namespace game;
using battle::BattleNumFactory;
using engine::Vec2;

namespace {

class BattleNumbers : public Play {
protected:
    BattleNumbers() { engine::director().scene()->add(field); }
    engine::Node& newest() const { return *field->children().back(); }
    size_t flying() const { return field->children().size(); }

    engine::NodePtr field = std::make_shared<engine::Node>();
    BattleNumFactory numbers;
};

}  // namespace

TEST_F(BattleNumbers, FlyTheirWayAndGo) {
    numbers.showDamage(*field, {.value = 12, .pos = Vec2{500, 100}, .crit = true, .style = 7});
    engine::Node& damage = newest();
    EXPECT_EQ(damage.children().back()->size(), (engine::Size{40, 30}));
    numbers.showHealth(*field, {.pos = Vec2{500, 100}, .combo = true, .topLayerOffset = 960});
    // The offset is added to x: 500 + 960 = 1460.
    EXPECT_EQ(newest().position(), (Vec2{1460, 100}));
    numbers.showSpecial(*field, {});
    numbers.showSpChange(*field, 30);
    wait(0.6s);
    // Read while all four are still there, as the reference doesn't keep the node alive.
    EXPECT_LT(damage.position().x, 400);
    EXPECT_EQ(flying(), 4u);
    wait(0.1s);
    EXPECT_EQ(flying(), 3u);
    wait(0.3s);
    EXPECT_EQ(flying(), 1u);
    wait(0.6s);
    EXPECT_EQ(flying(), 0u);
}

TEST_F(BattleNumbers, AHitWithoutDamageSaysWhy) {
    const std::pair<BattleNumFactory::Special, const char*> cases[] = {
        {{}, "battle_magic_miss"},
        {{.kind = -3}, "battle_magic_immune"},
        {{.kind = -4}, "battle_phy_immune"},
        {{.kind = -3, .shield = 2}, "battle_damage_immune_2"}};
    for (const auto& [special, picture] : cases) {
        numbers.showSpecial(*field, special);
        EXPECT_THAT(newest().children().front()->describe(), testing::HasSubstr(picture));
    }
}

TEST_F(BattleNumbers, APauseHoldsAllButThoseOfACombo) {
    numbers.showDamage(*field, {.value = 1});
    numbers.showDamage(*field, {.value = 2, .combo = true});
    numbers.pause();
    wait(2s);
    EXPECT_FALSE(numbers.running());
    // The combo's 2 has flown off during the pause, and the 1 is held.
    ASSERT_EQ(flying(), 1u);
    EXPECT_EQ(newest().children().back()->describe(), "1");
    numbers.stop();
    // After stop() a pause no longer holds anything, so the 1 finishes its flight.
    numbers.pause();
    wait(0.7s);
    EXPECT_EQ(flying(), 0u);
}

TEST_F(BattleNumbers, ATotalAddsWholeHits) {
    const auto total = numbers.showComboTotal(*field, {500, 300});
    const auto shown = [&] { return total->children().at(1)->describe(); };
    // Each hit is cut to a whole number before it is added: 0 + 10 + 5 = 15, where the plain sum
    // would be 16.6.
    total->showDamage(0.9);
    wait(0.5s);
    EXPECT_EQ(shown(), "");
    total->showDamage(10.7);
    total->showDamage(5);
    wait(0.7s);
    EXPECT_EQ(shown(), "15");
    EXPECT_EQ(total->children().size(), 2u);
}
