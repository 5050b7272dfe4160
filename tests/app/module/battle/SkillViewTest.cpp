/*
 * Watches single skill views on the field: projectiles, zones, aimed blows, the marker that the
 * player drags and the robbery. Units are placed by hand and told directly what to do, so no fight
 * decides anything here. What counts is how many frames a view lives, where it ends and which
 * events it sends, and that none stays behind.
 */
#include "FieldFixture.h"
#include "app/module/battle/skills/BattleDragSkill.h"
#include "engine/debug/Fingers.h"
#include "engine/scene/Touches.h"

using namespace game;
using namespace game::battle;
using engine::Vec2;
using testing::ElementsAre;

namespace {

constexpr int64_t EMBER_RAIN = 24030001, FALLING_STAR = 24030002, ROBBERY = 22020131;

class SkillView : public OnTheField {
protected:
    /// The frames for which the one skill view lives, and where it was last.
    std::pair<int, Vec2> follow() const {
        std::pair<int, Vec2> flight;
        // Steps one frame at a time and remembers the position before each step, so the last place
        // survives the view's removal. With no view it returns 0 at once, and 300 frames are the
        // most it will wait.
        for (; !all("skill").empty() && flight.first < 300; ++flight.first, frames())
            flight.second = all("skill").front()->position();
        return flight;
    }
};

}  // namespace

TEST_F(SkillView, AProjectileReachesItsTargetAtTheSpeedOfTheBattle) {
    BattleBaseRole &archer = add(107), &target = add(202);
    archer.doFly({.tag = 202, .skill_id = ARROW}, {});
    const auto [slow, end] = follow();
    // The way is 750 - 128 = 622. At 1000 a second and 60 frames a second that makes 37320 / 1000,
    // in whole numbers 37 frames.
    EXPECT_NEAR(slow, (750 - 128) * 60 / 1000, 2);
    EXPECT_NEAR(end.x, target.position().x - 30 * archer.zoom(), 17);
    EXPECT_NEAR(end.y + 60 * archer.zoom(), 317 + target.body().height / 2, 10);

    bout.field.speedModel = 2.4;
    archer.doFly({.tag = 202, .skill_id = ARROW}, {});
    // The flight has to shorten with the battle's speed: 37 / 2.4 is about 15 frames.
    EXPECT_NEAR(follow().first, slow / 2.4, 3);
}

TEST_F(SkillView, AProjectileEndsWhateverBecomesOfItsTarget) {
    BattleBaseRole& archer = add(101);
    add(201);
    // Nobody stands at 209, so no view may be made at all. The next shot is aimed at the archer
    // itself and ends almost at once.
    archer.doFly({.tag = 209, .skill_id = ARROW}, {});
    EXPECT_TRUE(all("skill").empty());
    archer.doFly({.tag = 101, .skill_id = ARROW}, {});
    EXPECT_LE(follow().first, 2);

    archer.doFly({.tag = 201, .skill_id = ARROW}, combat::Point{950, 249});
    EXPECT_NEAR(follow().second.x, 720, 20) << "it bounces back from behind the target";

    archer.doFly({.tag = 201, .skill_id = ARROW}, {});
    frames(3);
    // The target is taken away in mid-flight, and the projectile must still come to an end soon.
    bout.roles.removeByIndex(11);
    EXPECT_LE(follow().first, 4);
}

TEST_F(SkillView, AZoneLiesUntilTheFightEndsItAndAnAimedBlowShowsOnce) {
    BattleBaseRole& mage = add(101, 12000000);
    mage.doCreateZone({.zone_guid = 4, .skill_id = EMBER_RAIN, .x = 100, .y = 249});
    wait(5s);
    mage.removeZone(3);
    // Removing zone 3 has left zone 4 alone. Its x of 100 is shown at 188, an offset of 88 that
    // also turns the 600 of the aimed blow into 688.
    EXPECT_EQ(all("skill").at(0)->position(), (Vec2{188, 249}));
    mage.removeZone(4);
    frames(2);
    EXPECT_TRUE(all("skill").empty());

    mage.doSkill(
        {.skill_id = FALLING_STAR, .action = combat::Motion::SKILL2, .point = {{600, 200}}});
    ASSERT_TRUE(until([&] { return !all("skill").empty(); }, 80));
    EXPECT_EQ(follow().second, (Vec2{688, 200}));
    EXPECT_EQ(mage.skillList().getLen(), 0u);
}

TEST_F(SkillView, TheMarkerIsDraggedToThePointOrGivesUp) {
    BattleBaseRole& mage = add(101, 12000000);
    bout.scrollTo(800);
    // Both references go on being filled as events arrive, so they are read again after each step
    // below.
    const auto& points = record(
        BATTLE_SKILL_EVENT, [](const SkillRequest& skill) { return skill.request.point.value(); });
    const int& ends = count(BATTLE_DRAG_EVENT);
    const auto aim = [&] {
        engine::make<BattleDragSkill>(ixo.data->get<SkillRow>(EMBER_RAIN), mage);
    };
    aim();
    wait(3.1s);
    // Left alone, the marker gives up after about 3 seconds. That counts as an end but sends no
    // point.
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(shows("dragMarker"));

    aim();
    engine::fingers::press("dragMarker");
    engine::touches::cancelAll();
    EXPECT_TRUE(points.empty()) << "the player hasn't let go";
    drag("dragMarker", Vec2{200, -70}, 4s);
    ASSERT_EQ(points.size(), 1u);
    EXPECT_NEAR(points[0].x, 680, 0.5);
    EXPECT_NEAR(points[0].y, 250, 0.5);
    // A marker that was let go reports its end as well, so the count covers both the given-up and
    // the finished one.
    EXPECT_EQ(ends, 2);
}

TEST_F(SkillView, ARobberyIsToldFiveTimes) {
    const auto& rows = record(BATTLE_ROBBERS_EVENT, [](Robbery news) { return news.point.y; });
    add(101).doFly({.skill_id = ROBBERY}, {});
    wait(2.3s);
    // The fifth row is still to come at this time. The rows go down in steps of 80, from 480 to
    // 160.
    EXPECT_EQ(rows.size(), 4u);
    wait(2s);
    EXPECT_THAT(rows, ElementsAre(480, 400, 320, 240, 160));
    EXPECT_TRUE(all("skill").empty());
}
