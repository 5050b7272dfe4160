/*
 * Draws small scenes of plain sprites in a real window and compares the colours of captured
 * pixels. The fixture opens the window before it makes the scene, and the test changes the nodes
 * between captures, so each expected colour builds on the settings made before it.
 */
#include <gtest/gtest.h>

#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

class Draw : public testing::Test {
protected:
    void SetUp() override {
        director().reset();
        ASSERT_TRUE(window::open({.width = 1136, .height = 640}));
        root = make<Node>();
        director().replaceScene(root);
    }
    void TearDown() override { director().reset(); }

    /// The colour of a screen point, as text.
    static std::string colorAt(const Image& image, int x, int y) {
        // Rows are stored from the top while y counts from the bottom: in a picture 640 high, y =
        // 10 is row 629.
        const uint8_t* p = &image.pixels[size_t((image.height - 1 - y) * image.width + x) * 4];
        return std::to_string(p[0]) + " " + std::to_string(p[1]) + " " + std::to_string(p[2]);
    }
    static Picture plain(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) {
        return Picture::whole(std::make_shared<Texture>(Image{1, 1, {r, g, b, a}}));
    }

    NodePtr root;
};

}  // namespace

TEST_F(Draw, OpacityMultipliesDownTheTreeUnlessOnlyTheParentFades) {
    const auto parent = make<Sprite>(plain(0, 0, 0));
    parent->forceSize({200, 200});
    parent->setPosition(300, 300);
    parent->setOpacity(128);
    const auto child = make<Sprite>(plain(255, 255, 255));
    child->forceSize({100, 100});
    child->setPosition(100, 100);
    child->setOpacity(128);
    parent->add(child);
    root->add(parent);
    // Both fade: 255 * 128/255 * 128/255 is about 64.
    EXPECT_EQ(colorAt(window::capture(), 300, 300), "64 64 64");
    parent->setFadeOwnOnly(true);
    EXPECT_EQ(colorAt(window::capture(), 300, 300), "128 128 128");
    child->setBlend(blend::ADDITIVE);
    child->setEffect(Effect::Grey);
    child->setColor({255, 0, 0, 255});
    child->setOpacity(255);
    // Grey turns pure red into its brightness, 0.299 * 255, or about 76, added to black.
    EXPECT_EQ(colorAt(window::capture(), 300, 300), "76 76 76");
    EXPECT_EQ(colorAt(window::capture(), 10, 10), "0 0 0");
}
