/*
 * Checks the town's map without the rest of the town scene: how its layers move with the camera,
 * where elements stand, and how clouds, story figures and sliced pictures behave. Most tests load
 * the data of a real campsite, through show(), and then read positions from the node tree. The
 * others change that data or write small files of their own, to reach cases such as a missing
 * slice or a broken rule.
 */
#include "app/config/town/MainMap.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/town/main/InTown.h"
#include "app/module/town/main/map/MainSliceSprite.h"
#include "app/module/town/main/map/TownMap.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

using namespace game;
using namespace engine;
using testing::ElementsAre;

namespace {

class Maps : public InTown<> {
protected:
    // Makes the map the running scene. The local handle ends with this method, so the returned
    // reference is good only while the director keeps that scene; a later show() replaces it.
    static town::TownMap& show(int64_t campsite, MainMap data) {
        const auto map = make<town::TownMap>(std::move(data), MapArt(campsite), story());
        director().replaceScene(map);
        return *map;
    }
    static town::TownMap& show(int64_t campsite) { return show(campsite, loadMainMap(campsite)); }
    // Looks at direct children only and takes the first that describes itself by this url.
    // Throwing names the missing element, where a null would only crash the test.
    static Node& element(const Node& layer, const std::string& url) {
        for (const NodePtr& child : layer.children())
            if (child->describe() == url) return *child;
        throw std::runtime_error("no element " + url);
    }
};

}  // namespace

TEST_F(Maps, EachLayerRunsFromItsLeftEndToItsRightEnd) {
    town::TownMap& map = show(70010001);
    // The left edge of each layer on the screen, in whole pixels. Layers count from 1, and the
    // first null ends the list.
    const auto lefts = [&] {
        std::vector<long> all;
        for (int i = 1; map.layer(i); ++i) all.push_back(std::lround(map.layer(i)->toScreen({}).x));
        return all;
    };
    // Both -500 and 9000 lie beyond the map's ends and are held to them. At the right end a layer
    // 2900 wide starts at 1136 - 2900 = -1764 and one 1636 wide at -500, so wider layers travel
    // faster. The last two stay at 0.
    map.atfocus(-500);
    EXPECT_THAT(lefts(), testing::Each(0));
    map.atfocus(9000);
    EXPECT_THAT(lefts(), ElementsAre(1136 - 2900, 1136 - 2400, 1136 - 2215, 1136 - 1636, 0, 0));
    EXPECT_EQ(map.layer(6)->toScreen({}).y, -10);
    EXPECT_GT(map.layer(1)->z(), map.layer(2)->z());
}

TEST_F(Maps, AGlideGoesByItsSpeedOrItsTimeAndYieldsToTheNext) {
    town::TownMap& map = show(70010001);
    int arrivals = 0;
    // Focusing on x brings it to the middle of the 1136 wide screen, so 568 + 1000 means an offset
    // of 1000. After 60 frames the glide is halfway.
    map.focus(568 + 1000, {}, [&] { ++arrivals; }, {});
    frames(60);
    EXPECT_NEAR(map.offset(), 500, 1);
    map.focus(
        568, 5, [&] { arrivals += 10; }, 0.5);
    frames(30);
    EXPECT_EQ(map.offset(), 0);
    frames(60);
    // Exactly 10, not 11: the glide that was cut short never reports an arrival.
    EXPECT_EQ(arrivals, 10);
}

TEST_F(Maps, ElementsStandByTheirLowerLeftCornerBeforeOrBehindTheParty) {
    const town::MainMapLayer& road = show(70010001).elementLayer();
    const Node& stall = element(road, "2_1.png");
    EXPECT_EQ(stall.children()[0]->toNode(road, {}), (Vec2{1775, 660 - 475}));
    EXPECT_LT(element(road, "changjren1/changjren1.gaf").z(), road.roadLayer()->z());
    EXPECT_GT(element(road, "2_2/2_2.gaf").z(), road.roadLayer()->z());
}

TEST_F(Maps, AStripOfCloudsScrollsWithoutASeam) {
    const Node& strip = element(*show(70010001).layer(6), "6_1.png");
    wait(18s);
    ASSERT_EQ(strip.children().size(), 2u);
    // The first copy has left a gap of a tenth of its width, and the second stands exactly one
    // width to its left, so the two join and cover it.
    EXPECT_NEAR(strip.children()[0]->position().x, strip.width() / 10, 0.5);
    EXPECT_NEAR(strip.children()[1]->position().x, strip.width() / 10 - strip.width(), 0.5);
}

TEST_F(Maps, AStoryFindsTheFogAndPlaysItsClearingOnce) {
    show(70020001);
    EXPECT_TRUE(story().getNPC(60020026)->visible());
    Node* clearing = story().getNPC(60020027);
    common::GAFSprite& animation = *dynamic_cast<town::Element&>(*clearing).animation();
    wait(4s);
    // After its one run the clearing is hidden and stopped but not removed, so a story can still
    // play it again.
    EXPECT_FALSE(clearing->visible() || animation.isGafRunning() || animation.removed());

    int ends = 0;
    // Set after the first run is over, so it counts the replay alone. One end in eight seconds
    // shows that the animation doesn't loop.
    dynamic_cast<town::Element&>(*clearing).setGAFCallback([&] { ++ends; });
    animation.gotoAndPlay(0);
    wait(8s);
    EXPECT_EQ(ends, 1);
}

TEST_F(Maps, AnImageIsSeenThroughWhileTheLeaderIsInItsRange) {
    MainMap data = loadMainMap(70010001);
    data.layers[0].elements[0].alphacheck = {{100, 300}};
    town::TownMap& map = show(70010001, data);
    // Both borders belong to the range: 100 and 300 give 178.5, which is 70% of 255, while 99 and
    // 301 give full opacity. The order enters and leaves the range twice.
    for (const auto& [x, opacity] : {std::pair{100, 178.5}, {301, 255}, {300, 178.5}, {99, 255}}) {
        map.seeLeaderAt(x);
        EXPECT_EQ(element(*map.layer(1), "1_1.png").children()[0]->opacity(), opacity) << x;
    }
}

TEST_F(Maps, SlicesStandSideBySideUpToTheFirstThatIsMissing) {
    using town::MainSliceSprite;
    const std::string stall = *files::read("Backgrounds/Main/70010001/2_1.png");
    // Number 3 is left out, so slice 4 must be ignored: two slices of 150 make a width of 300.
    for (const char* file : {"w_slice_1.png", "w_slice_2.png", "w_slice_4.png"})
        files::write(file, stall);
    const auto wide = make<MainSliceSprite>("w.png", MainSliceSprite::Source::FILES);
    EXPECT_EQ(wide->size(), (Size{300, 150}));
    EXPECT_EQ(wide->children().at(1)->position(), (Vec2{150, 0}));
    // No frames go by these names, so nothing is added to the width, and the height is the one
    // passed in.
    EXPECT_EQ(make<MainSliceSprite>("w.png", MainSliceSprite::Source::FRAMES, 660)->size(),
              (Size{0, 660}));
}

TEST_F(Maps, AFileThatBreaksARuleIsNamedAndOnlyParticlesComeToTheFront) {
    files::write("maps/MainMap1.json", R"({"as": 70010001, "FRONT": {"elements": [
        {"url": "x.png", "position": [0, 0]},
        {"plist": true, "url": "air/snow.plist", "position": ["width", "moon"]},
        {"plist": true, "url": "air/snow.plist", "position": [7, "cy"]}]}})");
    const auto front = make<town::MainFrontLayer>(loadMainMap(1).FRONT, story());
    ASSERT_EQ(front->children().size(), 2u);
    // The plain picture is dropped, which leaves two of three elements. The word "width" becomes
    // 1136, "cy" becomes 320, and the unknown "moon" counts as 0.
    EXPECT_EQ(front->children()[0]->position(), (Vec2{1136, 0}));
    EXPECT_EQ(front->children()[1]->position(), (Vec2{7, 320}));

    files::write("maps/MainMap2.json", R"({"WIDTH": 2400, "layers": []})");
    EXPECT_THAT([] { loadMainMap(2); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("MainMap2.json")));
}
