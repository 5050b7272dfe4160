#pragma once

#include <gtest/gtest.h>

#include "engine/debug/Fingers.h"
#include "engine/scene/Director.h"

/// A fresh scene for each test.
class UiTest : public testing::Test {
protected:
    void SetUp() override {
        engine::director().reset();
        root = engine::make<engine::Node>();
        engine::director().replaceScene(root, "test");
    }
    void TearDown() override { engine::director().reset(); }

    /// One frame for each of the steps.
    static void press(engine::Vec2 from, engine::Vec2 to, int steps = 1) {
        engine::fingers::press(from);
        for (int i = 1; i <= steps; ++i)
            engine::fingers::move(from + (to - from) * (double(i) / steps));
    }

    engine::NodePtr root;
};
