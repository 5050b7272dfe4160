#include <gmock/gmock.h>

#include "engine/TempFolder.h"
#include "engine/base/Log.h"
#include "engine/debug/Dump.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/UiTest.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class LayoutTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        files::setWritableFolder(folder.path());
        layouts::forget();
        setLogHook([this](LogLevel, std::string_view, std::string_view text) {
            lines.emplace_back(text);
        });
    }
    void TearDown() override {
        setLogHook(nullptr);
        UiTest::TearDown();
    }
    NodePtr load(const std::string& text, std::optional<Size> size = {}) {
        put("test.json", text);
        layouts::forget();
        return layouts::load("test.csb", size);
    }
    void put(const std::string& name, const std::string& text) {
        folder.put(name, text);
        files::forgetAnswers();
    }

    TempFolder folder;
    std::vector<std::string> lines;
};

Rect place(const NodePtr& tree, const char* name) {
    const Node* node = tree->find(name);
    return node ? node->screenRect() : Rect{-1, -1, -1, -1};
}

}  // namespace

TEST_F(LayoutTest, BuildsAScreenWithStylesCopiesAndDocks) {
    put("Common/styles.json", R"({"styles": {"row": {"place": "row", "gap": 8, "opacity": 100}}})");
    static const std::string BAG = "Backpack";
    layouts::useStrings([](std::string_view key) { return key == "bag" ? &BAG : nullptr; });
    const NodePtr tree = load(R"({
        "use": ["Common/styles"],
        "styles": {"dim": {"opacity": 50, "z": 3}},
        "children": [
          {"name": "centerPanel", "type": "panel", "size": [960, 640], "dock": "center", "children": [
            {"name": "title", "text": "@bag", "dock": "top", "margin": 20},
            {"name": "ui.info", "style": "row dim", "z": 7, "size": "fit", "dock": "bottom left", "children": [
              {"name": "item_#", "repeat": 5, "size": [64, 50], "touch": true, "children": [{"text": "No. #"}]}]},
            {"name": "close", "type": "button", "size": [60, 40], "dock": "top right", "margin": [5, 10]}]}]})");
    ASSERT_TRUE(tree);
    EXPECT_THAT(lines, IsEmpty());
    EXPECT_EQ(tree->size(), (Size{1136, 640}));
    EXPECT_EQ(place(tree, "centerPanel"), (Rect{88, 0, 960, 640}));
    EXPECT_EQ(tree->find<Label>("title")->text(), "Backpack");
    EXPECT_NEAR(place(tree, "title").top(), 620, 1e-6);
    EXPECT_NEAR(place(tree, "title").centre().x, 568, 1e-6);
    EXPECT_EQ(place(tree, "close"), (Rect{88 + 960 - 65, 590, 60, 40}));

    const Node* info = tree->find("centerPanel.ui.info");
    ASSERT_TRUE(info);
    EXPECT_EQ(info->screenRect(), (Rect{88, 0, 5 * 64 + 4 * 8, 50}));
    EXPECT_EQ(info->opacity(), 50);
    EXPECT_EQ(info->z(), 7);
    EXPECT_EQ(place(tree, "item_5"), (Rect{88 + 4 * 72, 0, 64, 50}));
    EXPECT_EQ(info->find("item_3")->children()[0]->describe(), "No. 3");
    EXPECT_TRUE(info->find("item_3")->touch());
}

TEST_F(LayoutTest, SizesAndPositionsFollowTheParent) {
    const NodePtr tree = load(R"({"type": "panel", "children": [
        {"name": "half", "type": "color", "size": ["50%", 40], "pos": ["50%", 10]},
        {"name": "copy#", "repeat": [0, 2], "step": [30, -5], "pos": [100, 200], "size": [10, 10]},
        {"name": "right#", "repeat": 2, "step": [0, -50], "dock": "top right", "size": [10, 10]},
        {"name": "bar", "type": "panel", "size": ["fill", 50], "place": "row", "pad": 5, "children": [
            {"name": "left", "size": [100, 20]},
            {"name": "rest", "size": ["fill", "fill"]},
            {"name": "free", "pos": [3, 4], "size": [1, 1]}]},
        {"name": "sky", "size": [200, 100], "scale": "cover", "dock": "center"}]})",
                              Size{400, 300});
    ASSERT_TRUE(tree);
    EXPECT_EQ(place(tree, "half"), (Rect{200, 10, 200, 40}));
    EXPECT_EQ(place(tree, "copy2"), (Rect{160, 190, 10, 10}));
    EXPECT_EQ(place(tree, "right2"), (Rect{390, 240, 10, 10}));
    EXPECT_EQ(place(tree, "rest"), (Rect{105, 5, 290, 40}));
    EXPECT_EQ(place(tree, "free"), (Rect{3, 4, 1, 1}));
    EXPECT_EQ(place(tree, "sky"), (Rect{-100, 0, 600, 300}));
    tree->setSize({600, 300});
    EXPECT_EQ(place(tree, "half"), (Rect{300, 10, 300, 40}));
    EXPECT_EQ(place(tree, "rest").width, 490);
}

TEST_F(LayoutTest, RowsFitAndFillAtOnce) {
    const NodePtr tree = load(R"({"type": "panel", "children": [
        {"name": "row", "type": "panel", "size": ["fill", "fit"], "place": "row", "pad": 10, "children": [
            {"name": "icon", "size": [50, 50]},
            {"name": "line", "size": ["fill", "fill"]},
            {"name": "words", "text": "many words that need more than a line", "size": ["fill", "fit"]}]}]})",
                              Size{250, 500});
    ASSERT_TRUE(tree);
    const Size wide = tree->find("words")->size();
    EXPECT_EQ(wide.width, 90);
    EXPECT_EQ(place(tree, "row"), (Rect{0, 0, 250, wide.height + 20}));
    EXPECT_EQ(place(tree, "line"), (Rect{60, 10, 90, wide.height}));
    tree->setSize({1070, 500});
    EXPECT_LT(tree->find("words")->height(), 50);
    EXPECT_EQ(place(tree, "row"), (Rect{0, 0, 1070, 70}));
    EXPECT_EQ(place(tree, "line"), (Rect{60, 10, 500, 50}));

    std::string deep = "{}";
    for (int i = 0; i < 40; ++i)
        deep = R"({"type": "panel", "size": "fit", "place": "row", "children": [{"size": [5, 5]},
                   {"type": "panel", "place": "column", "children": [)" +
               deep + "]}]}";
    EXPECT_TRUE(load(deep));  // in no time
}

TEST_F(LayoutTest, FillsListsAndPages) {
    const NodePtr tree = load(R"({"children": [
        {"name": "list", "type": "list", "size": [200, 100], "gap": 10, "children": [
            {"name": "row#", "repeat": 4, "type": "panel", "size": ["fill", 40]}]},
        {"name": "pages", "type": "page", "size": [300, 200], "children": [
            {"name": "page#", "repeat": 3, "type": "panel", "children": [{"name": "in#", "dock": "center"}]}]}]})");
    ASSERT_TRUE(tree);
    const auto* list = tree->find<ListView>("list");
    EXPECT_EQ(list->inner().size(), (Size{200, 190}));
    EXPECT_EQ(list->offset().y, -90);
    EXPECT_EQ(place(tree, "row1"), (Rect{0, 60, 200, 40}));
    EXPECT_EQ(tree->find("list.row4"), list->items()[3]);
    const auto* pages = tree->find<PageView>("pages");
    EXPECT_EQ(pages->inner().size(), (Size{900, 200}));
    EXPECT_EQ(place(tree, "page2"), (Rect{300, 0, 300, 200}));
    EXPECT_EQ(place(tree, "in3"), (Rect{750, 100, 0, 0}));
}

TEST_F(LayoutTest, EmbedsOthersAndListsWhatAllOfThemShow) {
    put("icon.json", R"({"size": [50, 60], "children": [{"name": "face", "img": "face.png"}],
                         "timelines": {"wink": {"tracks": [
                             {"node": "face", "prop": "img", "keys": [[1, "wink.png"]]}]}}})");
    put("loop.json", R"({"children": [{"type": "layout", "file": "loop.csb"}]})");
    const NodePtr tree = load(R"({"children": [
        {"name": "icon", "type": "layout", "file": "icon.csb", "pos": [5, 6]},
        {"name": "hero", "type": "skeleton", "file": "role/cat", "animation": "idle"},
        {"type": "flipbook", "file": "fx.gaf"}, {"type": "button", "img": "a.png", "pressed": "b.png"}]})");
    ASSERT_TRUE(tree);
    EXPECT_EQ(place(tree, "icon"), (Rect{5, 6, 50, 60}));
    EXPECT_TRUE(tree->find("icon.face"));
    EXPECT_EQ(layouts::fileOf(*tree->find("icon")), "icon.csb");
    const layouts::Assets assets = layouts::assets("test");
    EXPECT_THAT(assets.pictures, ElementsAre("face.png", "wink.png", "a.png", "b.png"));
    EXPECT_THAT(assets.skeletons, ElementsAre("role/cat"));
    EXPECT_THAT(assets.flipBooks, ElementsAre("fx.gaf"));
    lines.clear();
    EXPECT_TRUE(layouts::load("loop.csb"));
    EXPECT_THAT(lines, ElementsAre(HasSubstr("embedded in itself")));
}

TEST_F(LayoutTest, ARowIsClonedWhole) {
    const NodePtr row = load(R"({"type": "panel", "size": [300, 60], "place": "row", "children": [
        {"name": "icon", "type": "color", "fill": "#FF0000", "size": [50, 50]},
        {"name": "name", "text": "Mira"}, {"name": "stars", "type": "bar", "percent": 40, "size": [80, 10]},
        {"name": "buy", "type": "button", "text": "Buy"}]})");
    ASSERT_TRUE(row);
    const std::string before = debug::dump(*row);
    const NodePtr twin = row->clone();
    EXPECT_EQ(debug::dump(*twin), before);
    twin->find<Label>("name")->setText("Somebody else");
    twin->setSize({400, 60});
    twin->find<Button>("buy")->setTitle("Sell");
    EXPECT_NE(debug::dump(*twin), before);
    EXPECT_EQ(debug::dump(*row), before);
}

TEST_F(LayoutTest, EveryTypeTakesItsKeys) {
    pictures::save({2, 2, std::vector<uint8_t>(16, 255)}, folder / "p.png");
    const char* const TYPES[] = {
        R"("type": "panel", "img": "p", "slice": true, "fill": "#FF000080", "clip": true)",
        R"("img": "p", "slice": [1, 0, 1, 0], "blend": "additive", "size": [20, 20])",
        R"("text": "a", "font": "", "fontSize": 12, "textColor": [255, 0, 0], "outline": ["#00FF00", 2],
           "shadow": ["#000000", 1, -1, 2], "textAlign": "center", "wrap": 100, "trim": true)",
        R"("type": "rich", "fontSize": 30, "textColor": "#FF0000", "space": 4, "size": [100, "fit"])",
        R"("type": "digits", "strip": "p", "cell": [1, 1], "first": 49, "text": "12")",
        R"("type": "button", "img": "p", "pressed": "p", "disabled": "p", "zoom": false, "text": "b")",
        R"("type": "check", "img": "p", "mark": "p", "markDisabled": "p", "selected": true)",
        R"("type": "bar", "img": "p", "back": "p", "percent": 40, "from": "bottom", "radial": true)",
        R"("type": "slider", "img": "p", "fillImg": "p", "thumb": "p", "thumbPressed": "p", "percent": 9)",
        R"("type": "input", "text": "me", "placeholder": "who?", "placeholderColor": "#808080", "max": 5,
           "password": true, "mask": "#")",
        R"("type": "scroll", "dir": "both", "inner": [900, 900], "bounce": false, "clip": false)",
        R"("type": "page", "dir": "vertical", "threshold": 50)",
        R"("type": "table", "dir": "horizontal")",
        R"("tag": 7, "data": "x", "anchor": "left top", "scale": [2, 1], "rotation": 90, "flip": "xy",
           "color": "#102030", "visible": false, "place": "grid", "pad": 1, "align": "end",
           "justify": "center", "cols": 3, "cell": 20, "enabled": false, "swallow": "no", "effect": "grey")"};
    for (const char* keys : TYPES) {
        const NodePtr tree = load(R"({"children": [{"name": "one", )" + std::string(keys) + "}]}");
        EXPECT_TRUE(tree && tree->clone()->find("one")) << keys;
        EXPECT_THAT(lines, IsEmpty()) << keys;
        lines.clear();
    }
}

TEST_F(LayoutTest, FaultsNameFileNodeAndKey) {
    const struct {
        const char *text, *line;
        bool loads = false;
    } CASES[] = {
        {R"({"children": [)", "test.csb: "},
        {R"([])", "test.csb: an object is expected"},
        {R"({"children": [{"name": "a", "children": [{"name": "b", "pos": [1]}]}]})",
         "test.csb: a.b.pos: [x, y] is expected"},
        {R"({"children": [{"name": "a", "dock": "up"}]})", "test.csb: a.dock: a place like"},
        {R"({"children": [{"name": "a", "type": "list", "dir": 5}]})",
         "test.csb: a.dir: a text is expected"},
        {R"({"children": [{"name": "a", "repeat": 20000}]})",
         "test.csb: a.children: there are too many"},
        {R"({"timelines": {"x": {"tracks": [{"prop": "mood"}]}}})",
         "test.csb: timelines.x.tracks[0].prop: there is no such property"},
        {R"({"children": [{"name": "a", "colour": "#FF0000"}]})",
         "test.csb: a: node has no key \"colour\"", true},
        {R"({"children": [{"name": "a", "type": "bottom"}]})",
         "test.csb: a: there is no type \"bottom\"", true},
        {R"({"children": [{"name": "a", "style": "wide"}]})",
         "test.csb: a: there is no style \"wide\"", true},
    };
    for (const auto& wrong : CASES) {
        lines.clear();
        const NodePtr tree = load(wrong.text);
        EXPECT_EQ(tree != nullptr, wrong.loads) << wrong.text;
        EXPECT_THAT(lines, ElementsAre(HasSubstr(wrong.line))) << wrong.text;
    }
    lines.clear();
    EXPECT_FALSE(layouts::load("nowhere.csb"));
    EXPECT_FALSE(layouts::load("nowhere.csb"));
    EXPECT_THAT(lines, ElementsAre("nowhere.csb is missing"));
}

TEST_F(LayoutTest, TimelinesMoveTheNodesOfTheirNames) {
    load(R"({"timelines": {
        "vary": {"length": 1, "events": [[0.5, "shown"], [1, "done"]], "tracks": [
            {"node": "title", "prop": "opacity", "keys": [[0, 0], [0.5, 255, "sineOut"]]},
            {"node": "box.in", "prop": "pos", "keys": [[0.5, [0, 0]], [1, [10, 20]]]},
            {"node": "title", "prop": "visible", "keys": [[0, false], [0.25, true]]},
            {"node": "gone", "prop": "z", "keys": [[0, 5]]}]},
        "other": {"tracks": []}}})");
    const NodePtr other = make<Node>();
    const NodePtr title = make<Node>(), box = make<Node>(), in = make<Node>();
    title->setName("title");
    box->setName("box");
    in->setName("in");
    other->add(title);
    other->add(box);
    box->add(in);
    root->add(other);

    std::vector<std::string> events;
    other->run(act::repeat(2, layouts::timeline("test.csb", {}, [&](const std::string& event) {
                               events.push_back(event);
                           })));
    director().step(10);
    EXPECT_FALSE(title->visible());
    director().step(5);
    EXPECT_TRUE(title->visible());
    EXPECT_NEAR(title->opacity(), 255 * std::sin(PI / 4), 1);
    director().step(30);
    EXPECT_NEAR(in->position().y, 10, 1e-6);
    EXPECT_THAT(events, ElementsAre("shown"));
    director().step(75);
    EXPECT_EQ(in->position(), (Vec2{10, 20}));
    EXPECT_THAT(events, ElementsAre("shown", "done", "shown", "done"));

    title->setOpacity(3);
    title->setVisible(false);
    layouts::showEnd(*other, "test.csb", "vary");
    EXPECT_EQ(title->opacity(), 255);
    EXPECT_TRUE(title->visible());

    lines.clear();
    other->run(act::forever(layouts::timeline("test.csb", "unknown")));
    other->run(act::forever(layouts::timeline("test.csb", "other")));
    director().step(5);
    EXPECT_THAT(lines, ElementsAre("test.csb has no timeline unknown"));
}
