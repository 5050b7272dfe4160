/*
 * Checks figures against the game's tables and files: which skeleton and equipment a look leads
 * to, how actions carry their effects along, and when effects and cached assets go away. The first
 * tests work through a figure on the scene, the last ones create effects there directly. Time
 * moves through frames(), at 60 frames a second, so the expected track times and ends follow from
 * a count of frames. User records and build settings are changed before the figure that depends on
 * them is made.
 */
#include "app/BuildConfig.h"
#include "app/components/figures/BattleEffectFactory.h"
#include "app/components/figures/Character.h"
#include "app/config/guild/Gh_Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/TableFiles.h"
#include "app/frame/Frame.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"
#include "engine/text/DigitStrip.h"

using namespace game;

namespace {

constexpr int64_t BEAR = 10010046, KNIGHT = 11000001;

class CharacterTest : public Frame {
protected:
    CharacterTest() {
        // Replaces the empty tables and the user that the Frame constructor has put into ixo.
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
    // Moves the track off 0, so that play, which leaves a running action alone, can be told from
    // setAction, which starts it over.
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
    // LEADER resolves to the ID in the user record, and an ID without a figure, such as 5, gets
    // the skeleton of 10010050.
    EXPECT_EQ(assetOf(LEADER), assetOf(KNIGHT));
    EXPECT_EQ(assetOf(5), assetOf(10010050));

    const auto figure = show({.tips = 15});
    EXPECT_EQ(figure->skeleton(), nullptr);
    EXPECT_EQ(figure->get<engine::DigitStrip>("tips").text(), "15");
    figure->play(action::MOVE);
    figure->setData({.id = BEAR, .star = 9, .percent = 50});
    EXPECT_NE(figure->skeleton(), nullptr);
    EXPECT_FALSE(figure->get("tips").visible());
}

TEST_F(CharacterTest, WhatIsLentCoversAFightersEquipment) {
    // Index 8 supplies the head, although index 0 is filled too. The zeros around it cover
    // nothing, so 2 and 5 remain for wing and weapon.
    const int64_t equips[] = {1, 2, 0, 0, 5, 0, 0, 0, 9, 0, 0};
    const CharacterLook look = fighterLook(KNIGHT, equips);
    EXPECT_EQ(look.head, 9);
    EXPECT_EQ(look.wing, 2);
    EXPECT_EQ(look.weapon, 5);
    EXPECT_EQ(fighterLook(KNIGHT, {}).weapon, 0);
}

TEST_F(CharacterTest, APauseHoldsBodyAndEffectsUntilItEndsOrAnotherActionBegins) {
    // The scene keeps the figure, so the reference stays valid after the pointer from show is
    // gone.
    CharacterSkeleton& bear = *show({.id = BEAR})->skeleton();
    const engine::Node& light = *bear.actionList(action::ATTACK_IDLE).at(0)->children().front();
    bear.setAction(action::ATTACK, {.timeScale = 2});
    frames(11);
    bear.pauseAction();
    // The description begins with a frame number, which has to stand still during the pause just
    // as the track does.
    const std::string frame = light.describe();
    const double time = bear.trackTime(0);
    EXPECT_NEAR(std::stoi(frame), 11, 1) << "60 frames a second";
    frames(10);
    EXPECT_EQ(light.describe(), frame);
    EXPECT_EQ(bear.trackTime(0), time);
    bear.resumeAction();
    frames(3);
    EXPECT_NE(light.describe(), frame);
    // Three frames are 0.05 seconds, and the time scale of 2 makes 0.1 of them: the scale survives
    // the pause.
    EXPECT_NEAR(bear.trackTime(0), time + 0.1, 1e-6);

    bear.pauseAction();
    // A new action lifts the pause without a call to resumeAction.
    bear.setAction(action::DEAD);
    frames(3);
    EXPECT_GT(bear.trackTime(0), 0);
}

TEST_F(CharacterTest, EveryCharacterHasItsEffectsAndNoneOnAWeakDevice) {
    for (const CharacterRow& row : tables.all<CharacterRow>()) {
        EXPECT_TRUE(isCharacterResExist(row.ID)) << row.ID;
        for (size_t i = 0; i < row.Action_Eff.size(); ++i) {
            const std::string file =
                BattleEffectFactory::effectFile({.path = ACTION_PATH, .file = row.ID, .index = i});
            // Checked both ways: an effect with plain set to 1 needs its file, and any other must
            // have none.
            EXPECT_EQ(engine::files::exists(file + ".json"), row.Action_Eff[i].plain == 1) << file;
        }
    }
    // The switch counts when the skeleton is made: with it on, no effects are added as children.
    build.LOW_SWITCH = true;
    EXPECT_TRUE(CharacterSkeleton(BEAR).children().empty());
    build.LOW_SWITCH = false;
}

TEST_F(CharacterTest, ATidyFigureLeavesNothingInTheCaches) {
    for (const bool autoClean : {true, false}) {
        auto figure = show({.id = 5}, {.autoClean = autoClean});
        // Weak pointers, so that the test itself keeps neither asset alive. setData gives up the
        // first one, and removing the figure gives up the second.
        const std::weak_ptr first = figure->skeleton()->asset();
        figure->setData({.id = KNIGHT});
        const std::weak_ptr second = figure->skeleton()->asset();
        // The exchange empties `figure`, so the test holds no pointer to it once it has left the
        // scene.
        std::exchange(figure, {})->remove();
        frames(3);
        EXPECT_EQ(first.expired(), autoClean);
        EXPECT_EQ(second.expired(), autoClean);
    }
}

TEST_F(CharacterTest, OnlyHeroesWearTheirLook) {
    const auto height = [this](CharacterLook look) {
        // A crown makes the pose taller, so the height tells whether equipment is drawn.
        return show(look)->skeleton()->poseBox().height;
    };
    constexpr int64_t CROWN = 171200002;
    user.leader.id = KNIGHT;
    // The leader's crown comes from the user record, whereas the knight wears what the look names.
    user.leader.equip_list[Seat::HEAD] = EquipRecord{.id = CROWN};
    EXPECT_GT(height({.id = LEADER}), height({.id = KNIGHT}));
    EXPECT_EQ(height({.id = LEADER}), height({.id = KNIGHT, .head = CROWN}));
    EXPECT_EQ(height({.id = BEAR, .head = CROWN}), height({.id = BEAR}));
}

TEST_F(CharacterTest, AnArtifactCoversEquipmentWhileItLastsAndIsShown) {
    const Gh_EquipRow& artifact = *tables.find<Gh_EquipRow>(800100101);
    // One lies far in the future and one before 1970, so the result doesn't depend on the day the
    // test runs.
    const ServerTime later{4'000'000'000}, earlier{-100'000};
    const auto wing = [&](std::vector<RoleSnapshot::Artifact> artifacts) {
        RoleSnapshot snapshot{.image = KNIGHT, .artifact_list = std::move(artifacts)};
        snapshot.equip_list[Seat::WING] = EquipRecord{.id = 5};
        return lookOf(snapshot).avatar().wing;
    };
    const RoleSnapshot::Artifact shown{
        .id = artifact.ID, .level = 1, .is_show = true, .expire = later};
    // Each copy differs from the shown artifact in a single field, which alone has to rule it out.
    auto hidden = shown, expired = shown, unknown = shown;
    hidden.is_show = false;
    expired.expire = earlier;
    unknown.id = 1;
    // A usable artifact covers the equipped 5 even with a hidden one beside it. When none is
    // usable, the 5 shows again.
    EXPECT_EQ(wing({shown, hidden}), artifact.Avatar.at(0));
    EXPECT_EQ(wing({hidden, expired, unknown}), 5);
    for (const Gh_EquipRow& row : tables.all<Gh_EquipRow>())
        for (const int64_t look : row.Avatar)
            EXPECT_TRUE(engine::files::folderExists(AVATAR_PATH + std::to_string(look))) << look;
}

// ---- effects -----------------------------------------------------------------------------------

TEST_F(CharacterTest, EffectsOfEveryTypeEndHiddenOrGoAndCanBePlayedAgain) {
    using BattleEffectFactory::createEffect;
    const GameFiles files;
    // File 7 with index 2 leads to Effect/7/72. Duration and life add up to 0.4 seconds, or 24
    // frames, well within the 45 that pass below.
    files.put("Effect/7/72.plist", R"({"total": 5, "duration": 0.2, "life": 0.2})");
    const EffectSpec specs[] = {
        {.file = "effect_injure", .index = "_1_Add"},
        {.type = EffectType::SKELETON, .path = SPINE_PATH, .file = BEAR, .anim = action::INJURED},
        {.type = EffectType::PARTICLES, .file = 7, .index = 2}};
    engine::Node& stage = *engine::director().scene();
    // A copy, because each step adds to it: the first effect hides at its end, the second removes
    // itself and the third loops.
    for (EffectSpec spec : specs) {
        int ends = 0;
        spec.callBack = [&] { ++ends; };
        const auto kept = createEffect(stage, spec);
        spec.autoRem = true;
        const auto gone = createEffect(stage, spec);
        spec.loop = true;
        const auto looping = createEffect(stage, spec);
        frames(45);
        // One call each from `kept` and `gone`; the looping effect reports no end.
        EXPECT_EQ(ends, 2);
        EXPECT_TRUE(kept->parent() && !kept->visible() && !gone->parent() && looping->shown());
        // Replayed and paused at once, the effect is still visible after 45 frames. It reports its
        // end after it has been resumed, which makes three.
        kept->replay();
        kept->pauseTree();
        frames(45);
        EXPECT_TRUE(kept->visible());
        kept->resumeTree();
        frames(45);
        EXPECT_EQ(ends, 3);
        // It doesn't end by itself and would stay on the stage through the next rounds.
        looping->remove();
    }
    // A type that the factory doesn't know is refused, with its number in the message.
    EXPECT_THAT([&] { createEffect(stage, {.type = EffectType(4)}); },
                testing::ThrowsMessage<std::invalid_argument>("error effectType:4"));
}

TEST_F(CharacterTest, AMirroredEffectKeepsItsSize) {
    const auto effect = BattleEffectFactory::createEffect(
        *engine::director().scene(),
        {.file = "effect_flash", .flip = Facing::RIGHT, .zoom = 2, .hide = true});
    EXPECT_FALSE(effect->visible());
    // The sign carries the direction and the size carries the zoom, so turning changes -2 to 2 and
    // not to 1.
    EXPECT_EQ(effect->scaleX(), -2);
    effect->mirror(Facing::LEFT);
    EXPECT_EQ(effect->scaleX(), 2);
}
