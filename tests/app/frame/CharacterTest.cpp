/*
 * Shows character figures on the frame's scene and checks what they play, wear and fall back to. A
 * test asks for a figure by look and options, lets frames pass if time matters, and reads the
 * skeleton: its animation, track time and visible effects. The tables and the user record are
 * reached through the global ixo, so the user is changed before the leader is shown.
 */
#include "app/BuildConfig.h"
#include "app/components/BattleEffectFactory.h"
#include "app/components/Character.h"
#include "app/config/TableFiles.h"
#include "app/frame/Frame.h"
#include "app/model/LeaderData.h"
#include "app/model/UserInfoCache.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/DigitStrip.h"

using namespace game;

namespace {

constexpr int64_t BEAR = 10010046, KNIGHT = 11000001;

class CharacterTest : public Frame {
protected:
    CharacterTest() {
        ixo.data = &tables;
        ixo.user = &user;
    }
    std::shared_ptr<Character> show(CharacterLook look, CharacterOptions options = {}) {
        auto figure = std::make_shared<Character>(look, options);
        engine::director().scene()->add(figure);
        return figure;
    }
    /// The effects that are to be seen.
    static int effects(const Character& figure) {
        // A hidden effect can still be a child of the skeleton, so visibility counts as well as
        // the type.
        return int(std::ranges::count_if(figure.skeleton()->children(), [](const auto& child) {
            return child->visible() && dynamic_cast<EffectNode*>(child.get());
        }));
    }

    Tables tables{gameTables()};
    UserInfoCache user;
};

}  // namespace

TEST_F(CharacterTest, ActionsComeWithTheirEffects) {
    const auto figure = show({.id = BEAR});
    EXPECT_EQ(figure->skeleton()->animation(0), "idle");
    EXPECT_EQ(effects(*figure), 0);
    figure->play(action::ATTACK, {.timeScale = 2});
    EXPECT_EQ(figure->skeleton()->animation(0), "attack");
    EXPECT_EQ(effects(*figure), 1);
    // Some time has to pass first, or going on and starting over would both read 0.
    frames(10);
    const double time = figure->skeleton()->trackTime(0);
    figure->play(action::ATTACK);
    EXPECT_EQ(figure->skeleton()->trackTime(0), time) << "it plays already";
    figure->setAction(action::ATTACK);
    EXPECT_EQ(figure->skeleton()->trackTime(0), 0);
    EXPECT_EQ(effects(*figure), 1);
    figure->play(action::MOVE);
    EXPECT_EQ(effects(*figure), 0);

    const auto quiet = show({.id = BEAR}, {.onlyIdle = true});
    quiet->play(action::ATTACK);
    EXPECT_EQ(effects(*quiet), 0);
}

TEST_F(CharacterTest, WhoeverHasNoFigureLooksLikeAStranger) {
    user.leader.id = KNIGHT;
    const auto assetOf = [this](int64_t id) { return show({.id = id})->skeleton()->asset(); };
    EXPECT_EQ(assetOf(LEADER), assetOf(KNIGHT));
    EXPECT_EQ(assetOf(5), assetOf(10010050));

    // Without an ID there are the tips but no skeleton. The play call below has to cope with that,
    // until setData brings a skeleton and hides the tips.
    const auto figure = show({.tips = 15});
    EXPECT_EQ(figure->skeleton(), nullptr);
    EXPECT_EQ(figure->get<engine::DigitStrip>("tips").text(), "15");
    figure->play(action::MOVE);
    figure->setData({.id = BEAR, .star = 9, .percent = 50});
    EXPECT_NE(figure->skeleton(), nullptr);
    EXPECT_FALSE(figure->get("tips").visible());
}

TEST_F(CharacterTest, WhatIsLentCoversAFightersEquipment) {
    // The head shows the 9 from index 8, while wing and weapon keep the 2 and 5 from indices 1 and
    // 4: a zero covers nothing.
    const int64_t equips[] = {1, 2, 0, 0, 5, 0, 0, 0, 9, 0, 0};
    const CharacterLook look = fighterLook(KNIGHT, equips);
    EXPECT_EQ(look.head, 9);
    EXPECT_EQ(look.wing, 2);
    EXPECT_EQ(look.weapon, 5);
    EXPECT_EQ(fighterLook(KNIGHT, {}).weapon, 0);
}
