// Measures frames in which animations run, a list scrolls or nothing changes, and opening a screen again. Also checks
// that screens don't leak memory.
#include "LeakCheck.h"
#include "Ratio.h"
#include "app/App.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"
#include "engine/base/Signal.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/framework/UIController.h"

namespace {
// Measures the cost of frames and of opening a screen as ratios to related work, then looks for
// leaks. The checks share one canvas and one UIController, so those that build their own nodes
// destroy them before they return, or later frames would carry them too. The check of reopening
// needs its window to have been shown once, which main does just before it. The results are joined
// with &=, so a failure does not keep the later checks from running.
bool CheckFrameTimeWithTweens() {
    std::vector<RectTransform*> rects;
    for (int i = 0; i < 1000; ++i) {
        rects.push_back(RectTransform::Create("Thing", Canvas::Main().Content()->GetNode(), {10, 10}));
        // The duration is so long that no tween ends while frames are measured: at 0.01 a frame,
        // it would take 100 million frames.
        Motion::AnchoredPosition(rects.back(), {100, 50}, 1e6f);
    }
    float x = 0;
    const bool good = CompareTimes(
        "a frame with 1,000 running tweens", [] { Scene::RunFrame(0.01); }, "1,000 calls of their setters",
        [&] {
            // Moves a little on each call, so that the setters get a new position and not the one
            // they already have.
            x += 0.001f;
            for (RectTransform* rect : rects) rect->SetAnchoredPosition({x, x});
        },
        8);
    for (RectTransform* rect : rects) rect->GetNode()->Destroy();
    return good;
}
UIController& Screens() { return UIController::Instance(); }

bool CheckScreenReopeningTime() {
    const std::string name = "SecondaryConfirmUI";
    // Closing leaves the window's node in the tree, where the baseline below can find it. Opening
    // again can therefore use what is already built.
    const auto open = [&] {
        Screens().ShowPanel(name, ScreenPreviews::MakeProperties(name));
        Screens().CloseWindow(name);
    };
    return CompareTimes(
        "opening a screen again", open, "opening it first",
        [&] {
            Templates::Forget();
            // Needs the node of an earlier opening. Together with the forgotten templates, its
            // removal makes the next opening start from nothing.
            Screens().Frame()->GetNode()->Find("WindowLayer/PopUps/" + name)->Destroy();
            open();
            Scene::RunFrame(0);
        },
        0.3);
}

bool CheckFrameTimeOfScrolledList() {
    List* lists[2];
    for (int i = 0; i < 2; ++i) {
        RectTransform* rect = RectTransform::Create("list", Canvas::Main().Content()->GetNode(), {680, 800});
        lists[i] = rect->GetNode()->Add<List>();
        lists[i]->AddRowTemplate(Templates::Make("GalleryPlayer", rect->GetNode()));
        lists[i]->InitIfNeeded();
        // Both lists must have more than the 80 rows that the scrolling below visits, which is why
        // the short one has 100.
        lists[i]->Show(i == 0 ? 10000 : 100,
                       [](ListRow& row) { row.root->GetInChildren<Text>()->text = std::to_string(row.index); });
    }
    const auto scroll = [&](int listIndex) {
        // Each returned function has its own row, which starts at 0 and lives on between calls.
        // The array is held by reference and must outlive both functions.
        return [&lists, listIndex, row = 0]() mutable {
            // Visits rows 1 to 79, then 0, and begins again. Both lists thus jump to the same
            // places, and only their lengths differ.
            lists[listIndex]->JumpTo(row = (row + 1) % 80);
            Scene::RunFrame(0.01);
        };
    };
    const bool good = CompareTimes("a scrolled frame of 10,000 rows", scroll(0), "... of 100 rows", scroll(1), 1.3);
    for (List* list : lists) list->GetNode()->Destroy();
    return good;
}

bool CheckFrameTimeOfStillScreen() {
    Node* page = Templates::Make("GalleryWidgets", Canvas::Main().Content()->GetNode());
    const auto frame = [] { Scene::RunFrame(0.01); };
    const bool good = CompareTimes(
        "a step of a still screen", frame, "... with all layouts marked",
        [&] {
            // Marking the layouts is the only difference from the measured frame, so the ratio
            // shows how much a still screen saves by not laying itself out again.
            for (const Layout* layout : page->GetAllInChildren<Layout>()) Layout::Invalidate(layout->GetNode());
            frame();
        },
        0.1);
    page->Destroy();
    return good;
}

bool CheckScreensForLeaks() {
    return CheckForLeaks(
        [](int) {
            for (const char* name :
                 {"LoadingUI", "TipsUI", "HelpTipsUI", "GoodsTipsUI", "SecondaryConfirmUI", "ObtainItemsUI",
                  "BattleBgAnimUI", "BattleBgOppositeAnimUI", "GameUpdateUI", "ForbidAccountUI", "WelcomeStarterUI",
                  "EventInformUI", "NetworkMaskUI", "ReviewRateUI"}) {
                Screens().ShowPanel(name, ScreenPreviews::MakeProperties(name));
                // Four steps of 0.05 give each screen 0.2 seconds to start its animations before
                // it is closed.
                for (int frame = 0; frame < 4; ++frame) Scene::RunFrame(0.05);
                // Closed before the next one opens, so that screens do not lie on top of each
                // other and count as memory that is held.
                Screens().CloseAll();
            }
        },
        3, 300);
}
}  // namespace

int main() {
    Log::SetQuiet(true);
    Platform::StartHeadless();
    App::Initialize();
    AutoLoadConf::LoadAll();
    bool good = CheckFrameTimeWithTweens();
    good &= CheckFrameTimeOfScrolledList();
    good &= CheckFrameTimeOfStillScreen();
    Screens().defaultUISettings.firstScreen.clear();
    Scene::RunFrame(0.01);
    // Creates the window that the next check destroys and builds again.
    Screens().ShowPanel("SecondaryConfirmUI", ScreenPreviews::MakeProperties("SecondaryConfirmUI"));
    good &= CheckScreenReopeningTime();
    good &= CheckScreensForLeaks();
    return good ? 0 : 1;
}
