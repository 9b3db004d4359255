// Each frame redraws only what has changed. The window must look as if everything had been drawn.
#include <SDL.h>
#include <gmock/gmock.h>

#include <random>

#include "LogCapture.h"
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
// GoogleTest builds a new fixture for each test, so every test begins with an empty rects_ and
// with random_ at its seed.
class PartialRedraw : public testing::Test {
protected:
    void SetUp() override {
        // SDL looks up these variables when it starts its video and audio, so they must be set
        // before OpenWindow. The dummy drivers need neither a screen nor a sound card.
        SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        Clock::Reset();
        Clock::Simulate();
        DiskQueue::StartThread();  // loads sharper pictures in the background
        DiskQueue::UseThreadForAwaitedTasks();
        ASSERT_TRUE(Platform::OpenWindow("Test", 540, 960));  // a size for which all pictures are resized
        page_ = RectTransform::Create("Page", Canvas::Main().Content()->GetNode());
    }
    void TearDown() override {
        Scene::Clear();
        CanvasBackend::Set(std::shared_ptr<Painter>());
    }

    float RandomBetween(float from, float to) { return std::uniform_real_distribution(from, to)(random_); }
    // The distribution includes both of its bounds, hence count - 1. The result runs from 0 to
    // count - 1, so count must be at least 1, and RandomIndex(3) == 0 holds about once in three
    // calls.
    int RandomIndex(int count) { return std::uniform_int_distribution(0, count - 1)(random_); }

    // Adds a random graphic, sometimes in a mask or a half-transparent group.
    void AddRandomGraphic() {
        // About one graphic in three hangs below an older one, so that moving, turning, masking or
        // hiding a parent also changes what its children show. The first graphic always goes onto
        // the page, as rects_ is still empty.
        RectTransform* parent =
            RandomIndex(3) == 0 && !rects_.empty() ? rects_[RandomIndex(std::ssize(rects_))] : page_;
        RectTransform* rect =
            RectTransform::Create("thing", parent->GetNode(), {RandomBetween(20, 300), RandomBetween(20, 200)});
        Node* node = rect->GetNode();
        const Color color{RandomBetween(0, 1), RandomBetween(0, 1), RandomBetween(0, 1),
                          RandomIndex(2) == 0 ? 1 : RandomBetween(0, 1)};
        // Cases 2 and 3 both end in the default branch, so about half of the graphics are images.
        switch (RandomIndex(4)) {
            case 0: {
                auto* text = node->Add<Text>();
                text->text = "Round 1: 71, tied 8th gjÅ";
                text->fit = TextFit::RunOver;
                text->italic = RandomIndex(2) == 0;
                text->outlineWidth = static_cast<float>(RandomIndex(3));
                text->color = color;
                break;
            }
            case 1: node->Add<Polygon>()->color = color; break;
            default: {
                auto* image = node->Add<Image>();
                constexpr const char* kSprites[] = {"card", "button-gold", "frame24"};
                image->sprite = CanvasBackend::TheSprites().FindInAtlas("SpriteAtlas/ui", kSprites[RandomIndex(3)]);
                image->color = color;
                image->grey = static_cast<float>(RandomIndex(4) == 0);
            }
        }
        if (RandomIndex(4) == 0) {
            auto* mask = node->Add<Mask>();
            mask->shape = static_cast<MaskShape>(RandomIndex(3));
            mask->inverse = RandomIndex(4) == 0;
        }
        if (RandomIndex(4) == 0) Group::Of(node)->alpha = 0.5f;
        if (RandomIndex(4) == 0) rect->SetRotation(RandomBetween(0, 360));
        rects_.push_back(rect);
        // The graphic that moves may be an older one. It comes after push_back because
        // MoveRandomGraphic needs at least one entry in rects_.
        MoveRandomGraphic();
    }
    void MoveRandomGraphic() {
        RectTransform* rect = rects_[RandomIndex(std::ssize(rects_))];
        rect->SetAnchoredPosition({RandomBetween(-400, 400), RandomBetween(-700, 700)});
        if (RandomIndex(3) == 0) rect->SetSizeDelta({RandomBetween(20, 300), RandomBetween(20, 200)});
        // Toggling, rather than only hiding, lets graphics vanish and come back. Both must repaint
        // the place where they are.
        if (RandomIndex(5) == 0) rect->GetNode()->SetActive(!rect->GetNode()->IsActiveSelf());
    }

    // The window's pixels once everything has loaded.
    std::string WindowPixels() {
        // Waiting after each frame means that whatever the frame asked of the queue is loaded
        // before the next one draws. Several rounds let a picture that arrives late still reach
        // the window.
        for (int frame = 0; frame < 3; ++frame) {
            Scene::RunFrame(0.01);
            DiskQueue::Wait();
        }
        EXPECT_TRUE(CanvasBackend::ThePainter()->SavePng(folder_ / "seen.png"));
        // These are the bytes of the PNG file, not raw pixels. Each call overwrites the file, so
        // the caller keeps the earlier picture as a string.
        return *Files::Read(folder_ / "seen.png");
    }

    const TempFolder folder_;
    const LogCapture log_;
    // The fixed seed repeats the same scene in each run with the same standard library, so a
    // failing round can be reproduced.
    std::mt19937 random_{1};
    RectTransform* page_ = nullptr;
    // Plain pointers into the scene. They stay valid because the tests remove no graphic before
    // TearDown clears the scene.
    std::vector<RectTransform*> rects_;
};

TEST_F(PartialRedraw, LooksLikeDrawingEverything) {
    for (int i = 0; i < 40; ++i) AddRandomGraphic();
    int width = 540, height = 960;
    for (int round = 0; round < 60; ++round) {
        // The arguments also assign width and height, so that the full redraw below keeps the new
        // size from round 30 on.
        if (round == 30) Canvas::SetWindowSize(width = 900, height = 1600);  // needs the pictures of double size
        // One, two or three frames pass before the comparison, with one change in each, so that
        // changes from successive frames add up.
        for (int frame = 0; frame <= round % 3; ++frame) {
            MoveRandomGraphic();
            Scene::RunFrame(0.01);
        }
        // This must be taken before SetWindowSize, which would paint over whatever a partial
        // redraw had missed. Nothing moves between the two pictures, so they may not differ in a
        // single byte.
        const std::string partialPixels = WindowPixels();
        Canvas::SetWindowSize(width, height);  // draws everything, as after the window was covered
        ASSERT_TRUE(partialPixels == WindowPixels()) << "round " << round;
    }
}

// Japanese and Traditional Chinese draw these characters differently although their code points
// are the same. The text never changes, so only the language can cause the redraw, and going back
// must restore the first picture exactly.
TEST_F(PartialRedraw, TextIsRedrawnWhenTheFontLanguageChanges) {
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
