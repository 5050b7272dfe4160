/*
 * Checks how pictures are found by name, kept as textures, purged and loaded later. The fixture
 * writes square images of different sizes into a temporary root, so that a width alone tells which
 * picture came back. Log lines are collected through a hook, which makes failures countable.
 * Roots, sheets and the hook are global and have to be undone after each test.
 */
#include "engine/TempFolder.h"
#include "engine/base/Log.h"
#include "engine/debug/Counters.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"

using namespace engine;

namespace {

class Pictures : public testing::Test {
protected:
    void SetUp() override {
        director().reset();
        files::addRoot(folder.path());
        std::filesystem::create_directories(folder / "View");
        save("loose.png", 3);
        save("View/Close.png", 4);
        save("sheet.png", 20);
        // Found under the name sheet.plist. An array gives x, y, width and height in the 20 x 20
        // sheet, a string points to another file. "outside" starts at x = 15, so only 20 - 15 = 5
        // of its 50 columns remain; "broken" has too few numbers.
        folder.put("sheet.plist.json", R"({"frames": {"icon.png": [2, 4, 5, 6],
            "own": "loose.png", "broken": [1, 2], "outside": [15, 0, 50, 50]}})");
        setLogHook(
            [&](LogLevel, std::string_view, std::string_view text) { lines.emplace_back(text); });
    }
    void TearDown() override {
        // The hook writes into a member of this fixture, so it must be gone before the fixture is.
        setLogHook({});
        pictures::dropSheet("sheet.plist");
        files::removeRoot(folder.path());
        director().reset();
    }
    void save(const std::string& name, int size) {
        Image image{size, size, std::vector<uint8_t>(size_t(size * size) * 4, 255)};
        ASSERT_TRUE(pictures::save(image, folder / name));
    }

    TempFolder folder;
    std::vector<std::string> lines;
};

// Counts the textures alive now; tests compare it before and after a step, as other textures may
// exist.
size_t textures() { return debug::counters().textures.size(); }

}  // namespace

TEST_F(Pictures, FindFilesAndFramesByLooseNames) {
    ASSERT_TRUE(pictures::addSheet("sheet.plist"));
    struct Case {
        const char* name;
        double width;  // 0: missing
    };
    // A name may lack its folder, its extension or its capitals: "close" reaches View/Close.png.
    // Frames of the sheet answer to the same loose spelling, so "Icon" gives the frame icon.png.
    const Case cases[] = {
        {"loose.png", 3}, {"loose", 3}, {"View/Close.png", 4}, {"close", 4},  {"icon.png", 5},
        {"Icon", 5},      {"own", 3},   {"outside", 5},        {"broken", 0}, {"nowhere.png", 0}};
    for (const Case& c : cases) EXPECT_EQ(pictures::find(c.name).size().width, c.width) << c.name;
    EXPECT_EQ(pictures::find("close", "View/").size().width, 4);
    // The loop has already asked for nowhere.png and logged it, so asking again must add nothing.
    const size_t logged = lines.size();
    pictures::find("nowhere.png");
    EXPECT_EQ(lines.size(), logged);  // one line for each cause
}

TEST_F(Pictures, AMissingOrBrokenFileChangesNothingAndIsLogged) {
    const auto sprite = make<Sprite>("loose");
    // The file starts with a PNG signature, so it fails while it is decoded and not for being
    // absent.
    folder.put("torn.png", "\x89PNG\r\n\x1a\n and no more");
    EXPECT_FALSE(sprite->setPicture("torn.png"));
    EXPECT_FALSE(sprite->setPicture("lost.png"));
    // Both failures leave the sprite with the 3 pixel picture it had.
    EXPECT_EQ(sprite->width(), 3);
    EXPECT_THAT(lines, testing::ElementsAre(testing::HasSubstr("torn.png"),
                                            testing::HasSubstr("lost.png")));
    // With placeholders on, even a name that has just failed gives a picture, 64 x 64. The switch
    // is global, hence it is turned off at the end.
    pictures::setPlaceholders(true);
    EXPECT_TRUE(sprite->setPicture("lost.png"));
    EXPECT_EQ(sprite->size(), (Size{64, 64}));
    pictures::setPlaceholders(false);
}

TEST_F(Pictures, AFileThatIsReadWhenDrawnTellsItsSizeBefore) {
    pictures::readWhenDrawn();
    for (const char* name : {"wide.png", "wide.jpg"}) {
        const Image wide{30, 20, std::vector<uint8_t>(size_t(30 * 20 * 4), 255)};
        ASSERT_TRUE(pictures::save(wide, folder / name));
        // No frame is drawn here, so the size has to be known without waiting for a draw, for both
        // formats.
        EXPECT_EQ(pictures::find(name).size(), (Size{30, 20})) << name;
    }
}

TEST_F(Pictures, AShownTextureSurvivesPurging) {
    const auto sprite = make<Sprite>("loose");
    // The first purge removes what nobody holds and sets a steady count; the second must then find
    // nothing more to free, as the sprite holds its texture.
    pictures::purge();
    const size_t before = textures();
    pictures::purge();
    EXPECT_EQ(textures(), before);
    EXPECT_EQ(pictures::texture("loose.png"), sprite->picture().texture);
    // Dropping makes the cache forget the picture, but the sprite still owns the texture. It is
    // freed when the sprite takes an empty picture, which lowers the count by one.
    pictures::drop("loose.png");
    EXPECT_EQ(textures(), before);
    sprite->setPicture(Picture());
    EXPECT_EQ(textures(), before - 1);
}

TEST_F(Pictures, OfSeveralLoadsTheNewestLands) {
    const auto sprite = make<Sprite>();
    std::string landed;
    sprite->loadPicture("loose", [&](bool) { landed += "a"; });
    // The second request replaces the first on the same sprite, so "a" is not reported even though
    // three more frames run after "b" has landed.
    sprite->loadPicture("close", [&](bool) { landed += "b"; });
    EXPECT_EQ(landed, "");
    EXPECT_TRUE(director().stepUntil([&] { return !landed.empty(); }, 5));
    director().step(3);
    EXPECT_EQ(landed, "b");
    EXPECT_EQ(sprite->width(), 4);
    sprite->loadPicture("loose", [&](bool) { landed += "c"; });
    EXPECT_EQ(landed, "bc");  // loaded already: at once
    bool found = true;
    // A missing file also answers inside the call, with an empty picture.
    pictures::load("lost.png", [&](const Picture& picture) { found = bool(picture); });
    EXPECT_FALSE(found);
}
