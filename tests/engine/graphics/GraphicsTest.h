// For tests that look at what was drawn: one offscreen display for all of them, and an empty scene for each.
#pragma once

#include <gtest/gtest.h>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

class NullDisplayTest : public testing::Test {
protected:
    ~NullDisplayTest() override {
        Scene::Clear();
        Frame::Reset();
    }

    // One unit is half the picture's height; the middle is the origin.
    static Camera* MakeFlatCamera(uint32_t layers = ~0u) {
        auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
        camera->orthographic = true;
        camera->halfHeight = 1;
        camera->nearClip = -10;
        camera->farClip = 10;
        camera->layers = layers;
        camera->background = {0, 0, 0, 1};
        return camera;
    }
};

class DrawnTest : public NullDisplayTest {
protected:
    static constexpr int width = 64;
    static constexpr int height = 32;

    static void SetUpTestSuite() { ASSERT_TRUE(Display::Open(DisplayMode::Offscreen, width, height)); }
    static void TearDownTestSuite() { Display::Close(); }

    // A colour of the last frame as RRGGBB, x and y from the bottom left.
    static uint32_t ColorAt(int x, int y) { return ColorAt(Display::Screenshot(), x, y); }
    static uint32_t ColorAt(const Picture& picture, int x, int y) {
        const uint8_t* pixel = picture.At(x, picture.height - 1 - y);
        return static_cast<uint32_t>(pixel[0]) << 16 | static_cast<uint32_t>(pixel[1]) << 8 | pixel[2];
    }
};

} // namespace engine
