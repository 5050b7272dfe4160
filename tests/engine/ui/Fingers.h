/*
 * Gives each test an empty scene under `root` and plays one finger, always number 0, on it. The
 * director is reset before and after, so no scene or touch outlives its test.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "engine/scene/Touches.h"

/// A fresh scene for each test, and a finger on it.
class UiTest : public testing::Test {
protected:
    void SetUp() override {
        engine::director().reset();
        root = engine::make<engine::Node>();
        engine::director().replaceScene(root, "test");
    }
    void TearDown() override { engine::director().reset(); }

    static void tap(engine::Vec2 point) {
        engine::touches::began(0, point);
        engine::director().step();
        engine::touches::ended(0, point);
    }
    /// One frame for each of the steps.
    static void press(engine::Vec2 from, engine::Vec2 to, int steps = 1) {
        engine::touches::began(0, from);
        for (int i = 1; i <= steps; ++i) {
            // Even parts of the way: with two steps the finger stops halfway, then at `to`.
            engine::touches::moved(0, from + (to - from) * (double(i) / steps));
            engine::director().step();
        }
    }
    static void release(engine::Vec2 point) { engine::touches::ended(0, point); }

    engine::NodePtr root;
};
