// The wipes between lobby and match. Each must release its screenshot, and call back once, unless it is closed early.
#include "ScreensFixture.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Motion.h"
#include "ui/common/screens/BattleBgAnimUI.h"
#include "ui/common/screens/BattleBgOppositeAnimUI.h"
#include "ui/framework/Transitions.h"

namespace {
class Lobby final : public APanelController<> {};

class Wipes : public ScreensTest {
protected:
    void SetUp() override {
        ScreensTest::SetUp();
        Templates::Add<Lobby>();
        ui().ShowPanel<Lobby>();
        lobby = Get<Lobby>();
        content = Canvas::Main().Content();
        button = RectTransform::Create("NextBtn", lobby->GetNode(), {160, 200});
        button->SetLocalPosition({250, -400, 0});
        textures = CanvasPorts::TextureCount();
    }
    std::function<void()> Count() {
        return [this] { ++calls; };
    }
    void ExpectEnded() {
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(CanvasPorts::TextureCount(), textures);
        EXPECT_EQ(Tweens::Count(), 0);
    }

    Lobby* lobby = nullptr;
    RectTransform *content = nullptr, *button = nullptr;
    int textures = 0, calls = 0;
};

TEST_F(Wipes, CircleGrowsUntilItCoversTheScreen) {
    ui().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(content, Vec3{}, [] { FAIL(); }));
    Run(0.2f);
    ui().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(content, button, Count()));
    const RectTransform* circle = RectTransform::Of(Get<BattleBgAnimUI>()->battleAnimMask->GetNode());
    EXPECT_EQ(circle->Width(), 150) << "it starts again";
    EXPECT_EQ(circle->Position().x, 250);
    EXPECT_EQ(circle->Position().y, -400);
    Run(0.3f);
    EXPECT_EQ(calls, 0);
    Run(0.2f);
    EXPECT_TRUE(Seen<BattleBgAnimUI>()) << "the caller closes it";
    ExpectEnded();

    // A circle that starts in the corner of a very tall screen must reach the opposite corner.
    Canvas::SetWindowSize(720, 1680);
    ui().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(content, Vec3{360, -840, 0}, nullptr));
    Run(0.5f);
    EXPECT_TRUE(Get<BattleBgAnimUI>()->battleAnimMask->Shows({-359, 839}));
}

TEST_F(Wipes, RevealStartsWhenTheNewPanelStandsStill) {
    const auto open = [this](Vec3 place) {
        calls = 0;
        ui().OpenWindow<BattleBgAnimUI>(
            std::make_shared<BattleBgAnimData>(content, place, Canvas::Camera().TakeScreenshot(), lobby, Count()));
    };
    // The lobby's entrance takes a while.
    ui().HidePanel<Lobby>();
    auto* entrance = lobby->GetNode()->Add<WindowFX>();
    lobby->animIn.Set(entrance);
    ui().ShowPanel<Lobby>();
    open({360, 640, 0});
    EXPECT_EQ(CanvasPorts::TextureCount(), textures + 1);
    Run(0.2f);
    const auto* hole = Get<BattleBgAnimUI>()->GetNode()->GetInChildren<Mask>();
    EXPECT_EQ(hole->Area()->Width(), 0);
    Run(0.3f);
    EXPECT_GT(hole->Area()->Width(), 0);
    EXPECT_EQ(calls, 0);
    Run(0.3f);
    EXPECT_FALSE(hole->Shows({-359, -639})) << "the opposite corner is uncovered";
    ExpectEnded();

    // A panel that never stops moving, and one that isn't shown.
    Motion::Alpha(Group::Of(lobby->GetNode()), 0.5f, 1).SetLoops(kEndless);
    open({});
    Run(2.9f);
    EXPECT_EQ(calls, 0);
    Run(0.2f);
    EXPECT_EQ(calls, 1);
    Tweens::Kill(lobby->GetNode()->Get<Group>());
    ExpectEnded();
    ui().HidePanel<Lobby>();
    open({});
    Run(0.1f);
    ExpectEnded();

    // The wipe is closed before its end.
    ui().ShowPanel<Lobby>();
    Run(1);
    open({});
    Run(0.2f);
    ui().CloseWindow<BattleBgAnimUI>();
    Run(1);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(CanvasPorts::TextureCount(), textures);
}

TEST_F(Wipes, ReturnWipeCallsBackAfterItsWindowHasClosed) {
    std::string order;
    ICheckNextPop::Continue() = [&] { order += Seen<BattleBgOppositeAnimUI>() ? "next " : "late "; };
    ui().ScreenshotToMain = Canvas::Camera().TakeScreenshot();
    ui().OpenWindow<BattleBgOppositeAnimUI>(
        std::make_shared<BattleBgOppositeAnimData>(content, button, ui().ScreenshotToMain, true, [&] {
            order += Seen<BattleBgOppositeAnimUI>() ? "early" : "done";
            ++calls;
        }));
    const RectTransform* circle = RectTransform::Of(Get<BattleBgOppositeAnimUI>()->otherUIMask->GetNode());
    EXPECT_EQ(circle->Width(), 3000);
    Run(0.7f);
    EXPECT_EQ(calls, 0);
    Run(0.2f);
    EXPECT_EQ(order, "next done");
    EXPECT_FALSE(ui().ScreenshotToMain);
    ExpectEnded();
}
}  // namespace
