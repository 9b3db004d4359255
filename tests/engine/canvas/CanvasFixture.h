// An empty page for small scenes. Letters are half as wide as the font size, and lines 1.25 times as high.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"

class CanvasTest : public testing::Test {
protected:
    void SetUp() override {
        Clock::Reset();
        Clock::Simulate();
        Canvas::SetWindowSize(720, 1280);
        page = RectTransform::Create("Page", Canvas::Main().Content()->GetNode());
    }
    void TearDown() override {
        Touches::Cancel();
        Scene::Clear();
    }

    // An image of this size. `position`: its middle, relative to the parent's middle.
    Image* MakeImage(const char* name, Vec2 size, Vec2 position = {}, RectTransform* parent = nullptr) {
        RectTransform* rect = RectTransform::Create(name, (parent ? parent : page)->GetNode(), size);
        rect->SetAnchoredPosition(position);
        return rect->GetNode()->Add<Image>();
    }
    // Converts a point relative to the window's middle, (360, 640), to a position in the window.
    static Vec2 PixelFromCenter(float x, float y) { return {x + 360, y + 640}; }

    RectTransform* page = nullptr;
};
