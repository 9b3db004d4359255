/*
 * Drives the scene by hand, one Scene::RunFrame at a time, and checks which callbacks run and in
 * what order. Components and plain callbacks append a line to one shared list; a test then takes
 * the list, which also empties it, so each check sees only what happened since the last one.
 * Scene, coroutines and tweens are global state, so the fixture clears the scene after each test
 * and checks that none of the three is left over.
 */
#include <gmock/gmock.h>

#include <array>

#include "engine/base/Clock.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/scene/Field.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

using testing::ElementsAre;

namespace {
// Kept outside the components, so entries outlive the component that wrote them; "destroyed" could
// not be read otherwise.
std::vector<std::string> events;

// Puts the current label in front of each event, so the text also shows which value the field had
// when the callback ran. The test of copies relies on that.
class Recorder : public Component {
public:
    Value<std::string> label{this, "label", "a"};
    Field<Node> friendNode{this, "friendNode"};

    void RecordEvent(const std::string& event) { events.push_back(label.Get() + " " + event); }
    void OnCreate() override { RecordEvent("created"); }
    void OnEnable() override { RecordEvent("enabled"); }
    void OnStart() override { RecordEvent("started"); }
    void OnDisable() override { RecordEvent("disabled"); }
    void OnDestroy() override { RecordEvent("destroyed"); }
};

class SelfDestroyer : public Component {
public:
    void OnFrame() override {
        const Ref<Node> self = GetNode();
        GetNode()->Destroy();
        // Goes through GetNode() once more: inside the hook the component must stay usable after
        // the first Destroy, and a second one must change nothing.
        GetNode()->Destroy();
        events.push_back(self ? "still there" : "gone at once");
    }
};

class SceneTest : public testing::Test {
protected:
    void SetUp() override { events.clear(); }
    void TearDown() override {
        // Must come before the counts: clearing has to end the coroutines and tweens of the
        // destroyed nodes as well.
        Scene::Clear();
        EXPECT_EQ(Scene::NodeCount(), 0);
        EXPECT_EQ(Scene::CoroutineCount(), 0);
        EXPECT_EQ(Tweens::Count(), 0);
    }
    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }
};
}  // namespace

TEST_F(SceneTest, ComponentIsOnlyEnabledWhileAllAncestorsAreActive) {
    Node* root = Node::Create("Root");
    Node* middle = Node::Create("Middle", root);
    middle->SetActive(false);
    Node* leaf = Node::Create("Leaf", middle);
    leaf->Add<Recorder>();
    EXPECT_THAT(TakeEvents(), ElementsAre()) << "nothing runs below an inactive node";

    middle->SetActive(true);
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("a created", "a enabled", "a started"));

    root->SetActive(false);  // a grandparent
    root->SetActive(true);
    Scene::RunFrame(0.02);
    // Neither "created" nor "started" comes again: switching an ancestor off and on only repeats
    // the disable and enable pair.
    EXPECT_THAT(TakeEvents(), ElementsAre("a disabled", "a enabled"));

    const Ref<Node> handle = leaf;
    root->Destroy();
    EXPECT_FALSE(handle);
    EXPECT_THAT(TakeEvents(), ElementsAre("a disabled", "a destroyed"));
}

TEST_F(SceneTest, NodeCanDestroyItselfInsideItsHook) {
    Node::Create("Quitter")->Add<SelfDestroyer>();
    Scene::RunFrame(0.02);
    // A second frame would add another entry if the component still got OnFrame after its node was
    // destroyed.
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("gone at once"));
}

TEST_F(SceneTest, OnDestroyRunsOnceWhenItDestroysTheParent) {
    // Destroys the parent while its own destruction is still going on, so the nested call reaches
    // the same component a second time from above.
    class Last : public Component {
        void OnDestroy() override {
            events.push_back("destroyed");
            GetNode()->Parent()->Destroy();
        }
    };
    Node* parent = Node::Create("Parent");
    Node* node = Node::Create("Node", parent);
    auto* last = node->Add<Last>();
    last->Destroy();
    EXPECT_THAT(TakeEvents(), ElementsAre("destroyed"));
    EXPECT_THAT(Scene::Roots(), testing::IsEmpty());
}

TEST_F(SceneTest, CopyRefersToItsOwnNodesAndKeepsCurrentValues) {
    Node* outside = Node::Create("Outside");
    Node* card = Node::Create("Card");
    Node* title = Node::Create("Title", card);
    auto* inner = card->Add<Recorder>();
    // One reference points into the tree that is copied, the other (below) to a node outside it.
    // The copy must redirect the first to its own "Title" and keep the second.
    inner->friendNode.Set(title);
    auto* outer = title->Add<Recorder>();
    outer->friendNode.Set(outside);
    inner->label = "changed";
    // The copied title is inactive too, so its Recorder stays silent and only the card's Recorder
    // reports below.
    title->SetActive(false);
    TakeEvents();

    Node* copy = card->Copy(nullptr);
    auto* copiedInner = copy->Get<Recorder>();
    EXPECT_EQ(copiedInner->friendNode.Get(), copy->Find("Title"));
    EXPECT_EQ(copy->Find("Title")->Get<Recorder>()->friendNode.Get(), outside);
    EXPECT_FALSE(copy->Find("Title")->IsActiveSelf());
    EXPECT_THAT(TakeEvents(), ElementsAre("changed created", "changed enabled"))
        << "values are set before the first callback";
}

// ── the order of a frame ──
namespace {
class StageRecorder : public Component {
public:
    void OnStart() override { events.push_back("start"); }
    void OnFrame() override {
        events.push_back("frame");
        // Later frames only record "frame"; without this, each frame would queue all the actions
        // again and blur the order.
        if (once) return;
        once = true;
        MainThreadQueue::Post([] { events.push_back("posted"); });
        Later::NextFrame([] {
            events.push_back("next-frame action");
            // Queued while next-frame actions are running, so it has to wait for the third frame
            // instead of running in the same round.
            Later::NextFrame([] { events.push_back("action of the action"); });
        });
        StartCoroutine(RecordBetweenWaits());
        // Shorter than a frame of 0.02 s, so its first step is also its last and "tween" appears
        // just once.
        Tweens::To(this, [] { return 0.0f; }, [](float) { events.push_back("tween"); }, 1.0f, 0.01f);
    }
    void OnLateFrame() override { events.push_back("late"); }
    Coroutine RecordBetweenWaits() {
        events.push_back("step begins");
        co_await Wait::EndOfFrame();
        events.push_back("end of frame");
        co_await Wait::NextFrame();
        events.push_back("step ends");
    }
    bool once = false;
};
}  // namespace

TEST_F(SceneTest, FrameStagesRunInFixedOrder) {
    Node::Create("Stages")->Add<StageRecorder>();
    // The listener hangs on the scene, not on a node, so its key is kept to detach it before other
    // tests run frames.
    const SignalKey layout = Scene::OnLayout().Attach([] { events.push_back("layout"); });
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("start", "frame", "step begins", "late", "layout", "end of frame"));
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(),
                ElementsAre("posted", "frame", "step ends", "next-frame action", "tween", "late", "layout"));
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("frame", "action of the action", "late", "layout"));
    Scene::OnLayout().Detach(layout);
}

TEST_F(SceneTest, ComponentAddedMidFrameStartsBeforeItsFirstOnLateFrame) {
    // This action runs after the OnFrame stage. The new component still gets OnStart in that
    // frame, but its first OnFrame and OnLateFrame come in the next.
    Later::NextFrame([] { Node::Create("Stages")->Add<StageRecorder>()->once = true; });
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("start"));
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("frame", "late"));
}

TEST_F(SceneTest, FrameContinuesWhenOneStageThrows) {
    // Throws an int, so a handler for std::exception alone would not be enough to let the drawing
    // stage run.
    const SignalKey layout = Scene::OnLayout().Attach([] { throw 7; });
    const SignalKey drawing = Scene::OnDraw().Attach([] { events.push_back("drawn"); });
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("drawn"));
    Scene::OnLayout().Detach(layout);
    Scene::OnDraw().Detach(drawing);
}

namespace {
class Waiter : public Component {
public:
    Coroutine StopInsideCondition() {
        // The condition stops the very coroutine that waits for it. The array belongs to the
        // condition, so reading it afterwards requires the condition to live until it returns.
        // Returning true must not resume the stopped coroutine.
        co_await Wait::Until([this, numbers = std::array{7, 7, 7, 7, 7, 7, 7, 7}] {
            StopAllCoroutines();
            events.push_back(std::to_string(numbers[0]) + " is still known");
            return true;
        });
        events.push_back("never");
    }
    Coroutine Count() {
        for (int i = 0;; ++i) {
            events.push_back(std::to_string(i));
            co_await Wait::Seconds(0.5f);
        }
    }
    Coroutine StopItself() {
        // Deactivating the node stops its coroutines, but the running one goes on to its next
        // co_await and is not resumed after that.
        GetNode()->SetActive(false);
        events.push_back("finishes its slice");
        co_await Wait::NextFrame();
        events.push_back("never");
    }
};
}  // namespace

TEST_F(SceneTest, CoroutinesContinueWhenDueAndStopWithTheirNode) {
    auto* waiter = Node::Create("Waiter")->Add<Waiter>();
    const CoroutineHandle key = waiter->StartCoroutine(waiter->Count());
    // 61 frames are about 1.017 s, so waits of 0.5 s end twice and give "1" and "2"; the extra
    // frame leaves room for rounding.
    for (int i = 0; i < 61; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_THAT(TakeEvents(), ElementsAre("0", "1", "2"));
    waiter->StopCoroutine(key);
    EXPECT_FALSE(key.IsRunning());
    waiter->StartCoroutine(waiter->StopInsideCondition());
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("7 is still known"));

    waiter->StartCoroutine(waiter->StopItself());
    Scene::RunFrame(0.02);
    EXPECT_THAT(TakeEvents(), ElementsAre("finishes its slice"));
    EXPECT_FALSE(waiter->StartCoroutine(waiter->Count()).IsRunning()) << "nothing can be started on an inactive node";
}
