// A page to build small scenes on, with plain letters: half as wide as high, lines 1.25 times as high.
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
        Clock::Drive();
        Canvas::SetWindow(720, 1280);
        page = RectTransform::Create("Page", Canvas::Main().Content()->GetNode());
    }
    void TearDown() override {
        Touches::Cancel();
        Scene::Clear();
    }

    // A picture of this size, its middle so far from the parent's.
    Image* Picture(const char* name, Vec2 size, Vec2 place = {}, RectTransform* parent = nullptr) {
        RectTransform* rect = RectTransform::Create(name, (parent ? parent : page)->GetNode(), size);
        rect->SetAnchoredPosition(place);
        return rect->GetNode()->Add<Image>();
    }
    // The middle of the window is (360, 640).
    static Vec2 Pixel(float x, float y) { return {x + 360, y + 640}; }

    RectTransform* page = nullptr;
};
