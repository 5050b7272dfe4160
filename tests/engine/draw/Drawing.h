/*
 * Gives tests a fixture that places nodes under a root, captures the window and compares single
 * pixels as text. The director is global, so it is reset both before and after a test.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"

/// A test that looks at what is drawn: an unseen window of 1136 x 640 with an empty scene.
class Drawing : public testing::Test {
protected:
    void SetUp() override {
        engine::director().reset();
        ASSERT_TRUE(engine::window::open({.width = 1136, .height = 640}));
        root = engine::make<engine::Node>();
        engine::director().replaceScene(root);
    }
    void TearDown() override { engine::director().reset(); }

    /// The colour of a screen point, as text.
    static std::string colorAt(const engine::Image& image, int x, int y) {
        // Screen y grows upwards while the captured rows start at the top, so y = 0 reads the last
        // row, 639 of 640. Four bytes make a pixel; alpha is left out of the text.
        const uint8_t* p = &image.pixels[size_t((image.height - 1 - y) * image.width + x) * 4];
        return std::to_string(p[0]) + " " + std::to_string(p[1]) + " " + std::to_string(p[2]);
    }
    std::string colorAt(int x, int y) const { return colorAt(engine::window::capture(), x, y); }

    // The texture is a square of size by size pixels, one pixel unless a test needs to tell it by
    // its width.
    static engine::Picture plain(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255, int size = 1) {
        engine::Image image{size, size, {}};
        for (int i = 0; i < size * size; ++i) image.pixels.insert(image.pixels.end(), {r, g, b, a});
        return engine::Picture::whole(std::make_shared<engine::Texture>(std::move(image)));
    }
    template <class T>
    std::shared_ptr<T> put(std::shared_ptr<T> node, double x, double y) {
        node->setPosition(x, y);
        root->add(node);
        return node;
    }

    engine::NodePtr root;
};
