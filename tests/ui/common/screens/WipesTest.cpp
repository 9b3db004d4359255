// The wipes between lobby and match. Each must release its screenshot, and call back once, unless it is closed early.
#include "ScreensFixture.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Motion.h"
#include "ui/common/screens/BattleBgAnimUI.h"
#include "ui/common/screens/BattleBgOppositeAnimUI.h"
#include "ui/framework/Transitions.h"

namespace {
// An empty panel that carries the button and stands in for the screen which the reveal waits for.
class Lobby final : public APanelController<> {};

// Keeps what all wipes are judged by: how often the callback ran, and the number of textures
// before a wipe took its screenshot.
class Wipes : public ScreensTest {
protected:
    void SetUp() override {
        ScreensTest::SetUp();
        Templates::Add<Lobby>();
        ui().ShowPanel<Lobby>();
        // Works only after ShowPanel, because FindScreen gives null for a screen that was never
        // shown.
        lobby = FindScreen<Lobby>();
        content = Canvas::Main().Content();
        button = RectTransform::Create("NextBtn", lobby->GetNode(), {160, 200});
        button->SetLocalPosition({250, -400, 0});
        // Taken last, so textures made by set-up count as normal and any surplus later is an
        // unreleased screenshot.
        textureCount = Texture::Count();
    }
    std::function<void()> CountCall() {
        return [this] { ++callCount; };
    }
    // Expects that callCount was 0 when the wipe began. The tween count covers the whole scene, so
    // a test must first stop animations of its own.
    void ExpectFinishedOnce() {
        EXPECT_EQ(callCount, 1);
        EXPECT_EQ(Texture::Count(), textureCount);
        EXPECT_EQ(Tweens::Count(), 0);
    }

    Lobby* lobby = nullptr;
    RectTransform *content = nullptr, *button = nullptr;
    int textureCount = 0, callCount = 0;
};

TEST_F(Wipes, CircleGrowsUntilItCoversTheScreen) {
    // This wipe is replaced after 0.2 s, before its end, so its callback must never run.
    ui().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(content, Vec3{}, [] { FAIL(); }));
    Run(0.2f);
    ui().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(content, button, CountCall()));
    const RectTransform* circle = RectTransform::Of(FindScreen<BattleBgAnimUI>()->battleAnimMask->GetNode());
    EXPECT_EQ(circle->Width(), 150) << "it starts again";
    // The circle is centred on the button, which SetUp placed at 250, -400.
    EXPECT_EQ(circle->WorldPosition().x, 250);
    EXPECT_EQ(circle->WorldPosition().y, -400);
    // The callback is due between 0.3 and 0.5 s after the second opening; the first wipe's 0.2 s
    // don't count.
    Run(0.3f);
    EXPECT_EQ(callCount, 0);
    Run(0.2f);
    EXPECT_TRUE(IsScreenOpen<BattleBgAnimUI>()) << "the caller closes it";
    ExpectFinishedOnce();

    // A circle that starts in the corner of a very tall screen must reach the opposite corner.
    Canvas::SetWindowSize(720, 1680);
    // The content is 720 by 1680, so its corners lie at 360 and 840 from the middle. The point
    // checked below is one unit inside the far corner, about 1828 away from the centre. The null
    // callback shows that a wipe can do without one.
    ui().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(content, Vec3{360, -840, 0}, nullptr));
    Run(0.5f);
    EXPECT_TRUE(FindScreen<BattleBgAnimUI>()->battleAnimMask->Shows({-359, 839}));
}

TEST_F(Wipes, RevealStartsWhenTheNewPanelStandsStill) {
    // Starts each wipe with a fresh count and a new screenshot, which adds one texture until the
    // wipe lets go of it.
    const auto openWipe = [this](Vec3 center) {
        callCount = 0;
        ui().OpenWindow<BattleBgAnimUI>(
            std::make_shared<BattleBgAnimData>(content, center, Canvas::Camera().TakeScreenshot(), lobby, CountCall()));
    };
    // The lobby's entrance takes a while.
    ui().HidePanel<Lobby>();
    auto* entrance = lobby->GetNode()->Add<WindowFX>();
    lobby->animIn.Set(entrance);
    ui().ShowPanel<Lobby>();
    openWipe({360, 640, 0});
    EXPECT_EQ(Texture::Count(), textureCount + 1);
    Run(0.2f);
    const auto* mask = FindScreen<BattleBgAnimUI>()->GetNode()->GetInChildren<Mask>();
    // The hole in the screenshot stays closed while the lobby is still moving.
    EXPECT_EQ(mask->Area()->Width(), 0);
    Run(0.3f);
    EXPECT_GT(mask->Area()->Width(), 0);
    EXPECT_EQ(callCount, 0);
    Run(0.3f);
    EXPECT_FALSE(mask->Shows({-359, -639})) << "the opposite corner is uncovered";
    ExpectFinishedOnce();

    // A panel that never stops moving, and one that isn't shown.
    Motion::Alpha(Group::Of(lobby->GetNode()), 0.5f, 1).SetLoops(kEndless);
    openWipe({});
    Run(2.9f);
    EXPECT_EQ(callCount, 0);
    Run(0.2f);
    EXPECT_EQ(callCount, 1);
    // Must come before the check, which counts this endless tween too.
    Tweens::Kill(lobby->GetNode()->Get<Group>());
    ExpectFinishedOnce();
    // There is nothing to wait for with a hidden panel, so the wipe is over within 0.1 s.
    ui().HidePanel<Lobby>();
    openWipe({});
    Run(0.1f);
    ExpectFinishedOnce();

    // The wipe is closed before its end.
    ui().ShowPanel<Lobby>();
    // Lets the lobby's entrance finish before the next wipe starts.
    Run(1);
    openWipe({});
    Run(0.2f);
    ui().CloseWindow<BattleBgAnimUI>();
    Run(1);
    // Closing early drops the callback for good but still releases the screenshot.
    EXPECT_EQ(callCount, 0);
    EXPECT_EQ(Texture::Count(), textureCount);
}

TEST_F(Wipes, ReturnWipeCallsBackAfterItsWindowHasClosed) {
    std::string events;
    // Both callbacks write into one string, so its text proves their order and whether the window
    // was open: "next " means still open, "done" means already closed.
    ICheckNextPop::OpenNextScreenCallback() = [&] {
        events += IsScreenOpen<BattleBgOppositeAnimUI>() ? "next " : "late ";
    };
    // The controller holds the screenshot as well. The wipe has to empty this field, or the
    // texture would live on and the count at the end would be too high.
    ui().ScreenshotToMain = Canvas::Camera().TakeScreenshot();
    ui().OpenWindow<BattleBgOppositeAnimUI>(
        std::make_shared<BattleBgOppositeAnimData>(content, button, ui().ScreenshotToMain, true, [&] {
            events += IsScreenOpen<BattleBgOppositeAnimUI>() ? "early" : "done";
            ++callCount;
        }));
    const RectTransform* circle = RectTransform::Of(FindScreen<BattleBgOppositeAnimUI>()->otherUIMask->GetNode());
    // This circle starts large, unlike the 150 of the other wipe.
    EXPECT_EQ(circle->Width(), 3000);
    Run(0.7f);
    EXPECT_EQ(callCount, 0);
    Run(0.2f);
    EXPECT_EQ(events, "next done");
    EXPECT_FALSE(ui().ScreenshotToMain);
    ExpectFinishedOnce();
}
}  // namespace
