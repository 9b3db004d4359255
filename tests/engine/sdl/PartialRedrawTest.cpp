// Each frame redraws only what has changed. The window must look as if everything had been drawn.
#include <SDL.h>
#include <gmock/gmock.h>

#include <random>

#include "LogLines.h"
#include "TempFolder.h"
#include "engine/base/Clock.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/Shapes.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"

namespace {
class Parts : public testing::Test {
protected:
    void SetUp() override {
        SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        Clock::Reset();
        Clock::Simulate();
        DiskQueue::Begin();  // loads sharper pictures in the background
        DiskQueue::UseThreadForAwaitedWork();
        ASSERT_TRUE(Platform::OpenWindow("Test", 540, 960));  // a size for which all pictures are resized
        page_ = RectTransform::Create("Page", Canvas::Main().Content()->GetNode());
    }
    void TearDown() override {
        Scene::Clear();
        CanvasPorts::Set(std::shared_ptr<Painter>());
    }

    float Any(float from, float to) { return std::uniform_real_distribution(from, to)(random_); }
    int OneOf(int count) { return std::uniform_int_distribution(0, count - 1)(random_); }

    // Adds a random graphic, sometimes in a mask or a half-transparent group.
    void Add() {
        RectTransform* parent = OneOf(3) == 0 && !rects_.empty() ? rects_[OneOf(std::ssize(rects_))] : page_;
        RectTransform* rect = RectTransform::Create("thing", parent->GetNode(), {Any(20, 300), Any(20, 200)});
        Node* node = rect->GetNode();
        const Color color{Any(0, 1), Any(0, 1), Any(0, 1), OneOf(2) == 0 ? 1 : Any(0, 1)};
        switch (OneOf(4)) {
            case 0: {
                auto* text = node->Add<Text>();
                text->text = "Round 1: 71, tied 8th gjÅ";
                text->fit = TextFit::RunOver;
                text->italic = OneOf(2) == 0;
                text->outlineWidth = static_cast<float>(OneOf(3));
                text->color = color;
                break;
            }
            case 1: node->Add<Polygon>()->color = color; break;
            default: {
                auto* image = node->Add<Image>();
                constexpr const char* kSprites[] = {"card", "button-gold", "frame24"};
                image->sprite = CanvasPorts::TheSprites().FromAtlas("SpriteAtlas/ui", kSprites[OneOf(3)]);
                image->color = color;
                image->grey = static_cast<float>(OneOf(4) == 0);
            }
        }
        if (OneOf(4) == 0) {
            auto* mask = node->Add<Mask>();
            mask->shape = static_cast<MaskShape>(OneOf(3));
            mask->inverse = OneOf(4) == 0;
        }
        if (OneOf(4) == 0) Group::Of(node)->alpha = 0.5f;
        if (OneOf(4) == 0) rect->SetRotation(Any(0, 360));
        rects_.push_back(rect);
        Move();
    }
    void Move() {
        RectTransform* rect = rects_[OneOf(std::ssize(rects_))];
        rect->SetAnchoredPosition({Any(-400, 400), Any(-700, 700)});
        if (OneOf(3) == 0) rect->SetSizeDelta({Any(20, 300), Any(20, 200)});
        if (OneOf(5) == 0) rect->GetNode()->SetActive(!rect->GetNode()->ActiveSelf());
    }

    // The window's pixels once everything has loaded.
    std::string WindowPixels() {
        for (int frame = 0; frame < 3; ++frame) {
            Scene::RunFrame(0.01);
            DiskQueue::Wait();
        }
        EXPECT_TRUE(CanvasPorts::ThePainter()->Save(folder_ / "seen.png"));
        return *Files::Read(folder_ / "seen.png");
    }

    const TempFolder folder_;
    const LogLines log_;
    std::mt19937 random_{1};
    RectTransform* page_ = nullptr;
    std::vector<RectTransform*> rects_;
};

TEST_F(Parts, LooksLikeDrawingEverything) {
    for (int thing = 0; thing < 40; ++thing) Add();
    int width = 540, height = 960;
    for (int round = 0; round < 60; ++round) {
        if (round == 30) Canvas::SetWindowSize(width = 900, height = 1600);  // needs the pictures of double size
        for (int frame = 0; frame <= round % 3; ++frame) {
            Move();
            Scene::RunFrame(0.01);
        }
        const std::string parts = WindowPixels();
        Canvas::SetWindowSize(width, height);  // draws everything, as after the window was covered
        ASSERT_TRUE(parts == WindowPixels()) << "round " << round;
    }
}

TEST_F(Parts, TextIsRedrawnWhenTheFontLanguageChanges) {
    auto* text = RectTransform::Create("text", page_->GetNode(), {300, 100})->GetNode()->Add<Text>();
    text->text = "直角";
    text->size = 80;
    Platform::SetFontLanguage("jp");
    const std::string japanese = WindowPixels();
    Platform::SetFontLanguage("zh-TW");
    EXPECT_FALSE(WindowPixels() == japanese);
    Platform::SetFontLanguage("jp");
    EXPECT_TRUE(WindowPixels() == japanese);
}
}  // namespace
