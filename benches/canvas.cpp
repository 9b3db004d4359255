// Measures the interface. Drawn screens are compared with plain copies by SDL; frames without drawing, layouts, lists
// and templates are compared with other work of the interface.
#include "engine/canvas/Canvas.h"
#include "BenchmarkPainter.h"
#include "Ratio.h"
#include "SdlCopyLoop.h"
#include "app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"

namespace {
// Both lists get the same size and row template, so they differ only in `count`. About eleven rows
// of height 74 fit into the height of 800.
List* MakeList(Node* parent, int count) {
    RectTransform* rect = RectTransform::Create("list", parent, {680, 800});
    auto* list = rect->GetNode()->Add<List>();
    Node* row = Templates::Make("GalleryPlayer", rect->GetNode());
    RectTransform::Of(row)->SetSizeDelta({680, 74});
    list->AddRowTemplate(row);
    list->InitIfNeeded();
    list->Show(count, [](ListRow& bound) { bound.root->GetInChildren<Text>()->text = std::to_string(bound.index); });
    return list;
}

// The jumps go to rows 0 to 8 and then to 0 again. These indices exist in the short list as well
// as in the long one, so both do the same scrolling and only the length can make a difference.
void FillAndScroll(List& list, int count) {
    list.Reset(count);
    for (int i = 0; i < 10; ++i) list.JumpTo(i % 9);
}
}  // namespace

int main() {
    const auto painter = StartGameWithPainter();
    bool good = true;
    for (const char* screen : {"MainUI", "BattleStrokePlayHolesUI"}) {
        App::OpenScreen(screen);
        painter->isWindowVisible = false;
        // Ten seconds of scene time pass undrawn, so the screen has moved on from its opening
        // before its boxes are recorded.
        for (int i = 0; i < 600; ++i) Scene::RunFrame(1.0 / 60);
        painter->isWindowVisible = painter->isRecording = true;
        // Boxes of the previous screen would otherwise be copied along with those of this one.
        // Recording covers a single draw, so that each box is listed once.
        painter->recordedBoxes.clear();
        Canvas::Draw();
        painter->isRecording = false;
        for (int i = 0; i < 5; ++i) Canvas::Draw();  // the first frames load pictures
        // The copy loop takes its places from the recording, so it can be built only after the
        // recorded draw.
        SdlCopyLoop copyLoop(painter->recordedBoxes);
        good &= CompareTimes((std::string(screen) + " drawn whole").c_str(), &Canvas::Draw,
                             "SDL copies to the same places", [&] { copyLoop.Run(); }, 1.6);
    }
    std::vector<double> undrawn, drawn;
    // Undrawn and drawn frames alternate, so a slow spell of the machine affects both series, and
    // the medians drop single outliers. The screen measured is the last one that the loop above
    // opened.
    for (int round = 0; round < 15; ++round) {
        painter->isWindowVisible = false;
        undrawn.push_back(SecondsPerCall([] { Scene::RunFrame(1.0 / 60); }, 50, &CpuSeconds));
        painter->isWindowVisible = true;
        drawn.push_back(SecondsPerCall([] { Canvas::Draw(); }, 5, &CpuSeconds));
    }
    good &=
        CheckRatio("its frame without drawing", Median(undrawn) * 1e6, "us", "drawing it", Median(drawn) * 1e6, 0.05);
    painter->isWindowVisible = false;

    Node* page = Canvas::Main().Content()->GetNode();
    RectTransform* still = RectTransform::Create("still", page);
    auto* column = still->GetNode()->Add<Column>();
    // The tree has 30 rows of three wrapping texts, so the full layout has 90 texts to measure.
    for (int i = 0; i < 30; ++i) {
        Node* line = RectTransform::Create("line", still->GetNode())->GetNode();
        line->Add<Row>();
        for (const char* label : {"Closest to the pin", "Heron Lake", "72"}) {
            auto* text = RectTransform::Create("text", line)->GetNode()->Add<Text>();
            text->fit = TextFit::Wrap;
            text->text = label;
        }
    }
    good &= CompareTimes(
        "layout in which nothing changed", [] { Canvas::LayOut(); }, "the first layout",
        [&] {
            // Both changes are needed to make the layout work again: the texts lose their
            // measurements, and the gap gets a value that it didn't have in the call before. A
            // constant gap would count as a change only once.
            Text::RemeasureAll();
            column->gap = column->gap + 1;
            Canvas::LayOut();
        },
        0.02);
    still->GetNode()->Destroy();

    List* few = MakeList(page, 20);
    List* many = MakeList(page, 1000);
    good &= CompareTimes(
        "list of 1000 filled and scrolled", [&] { FillAndScroll(*many, 1000); }, "list of 20",
        [&] { FillAndScroll(*few, 20); }, 1.1);
    const auto rows = [](const List* list) { return list->GetNode()->Find("Content")->Children().size(); };
    // Equal counts show that the number of row objects doesn't grow with the length of the list:
    // 1000 entries have to get by with as many as 20 do.
    good &= rows(many) == rows(few);
    std::printf("row objects: %zu and %zu\n", rows(many), rows(few));

    Node* container = Node::Create("shelf");
    // The loop ends only because `Destroy` takes the node out of its parent's children at once.
    // The frame of zero length then runs the scene without advancing its time.
    const auto clear = [&] {
        while (!container->Children().empty()) container->Children().back()->Destroy();
        Scene::RunFrame(0);
    };
    container->SetActive(false);
    good &= CompareTimes(
        "a row copied",
        [&] {
            for (int i = 0; i < 20; ++i) Templates::Make("GalleryPlayer", container);
            clear();
        },
        "loaded from its file",
        [&] {
            // Forgetting the templates before each row forces a new load every time. Done once
            // before the loop, it would make only the first of the 20 rows come from the file, and
            // the rest would be copies.
            for (int i = 0; i < 20; ++i) {
                Templates::Forget();
                Templates::Make("GalleryPlayer", container);
            }
            clear();
        },
        0.2);
    return good ? 0 : 1;
}
