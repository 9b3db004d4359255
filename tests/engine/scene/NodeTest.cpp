#include <gmock/gmock.h>

#include <array>

#include "engine/base/Clock.h"
#include "engine/base/WorkQueue.h"
#include "engine/scene/Field.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

using testing::ElementsAre;

namespace {
std::vector<std::string> heard;

class Recorder : public Component {
public:
    Value<std::string> label{this, "label", "a"};
    Field<Node> friendNode{this, "friendNode"};

    void RecordEvent(const std::string& what) { heard.push_back(label.Get() + " " + what); }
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
        GetNode()->Destroy();
        heard.push_back(self ? "still there" : "gone at once");
    }
};

class SceneTest : public testing::Test {
protected:
    void SetUp() override { heard.clear(); }
    void TearDown() override {
        Scene::Clear();
        EXPECT_EQ(Scene::NodeCount(), 0);
        EXPECT_EQ(Scene::CoroutineCount(), 0);
        EXPECT_EQ(Tweens::Count(), 0);
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};
}  // namespace

TEST_F(SceneTest, HooksFollowTheActiveStateOfAllAncestors) {
    Node* root = Node::Create("Root");
    Node* middle = Node::Create("Middle", root);
    middle->SetActive(false);
    Node* leaf = Node::Create("Leaf", middle);
    leaf->Add<Recorder>();
    EXPECT_THAT(Heard(), ElementsAre()) << "nothing runs below an inactive node";

    middle->SetActive(true);
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("a created", "a enabled", "a started"));

    root->SetActive(false);  // a grandparent
    root->SetActive(true);
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("a disabled", "a enabled"));

    const Ref<Node> handle = leaf;
    root->Destroy();
    EXPECT_FALSE(handle);
    EXPECT_THAT(Heard(), ElementsAre("a disabled", "a destroyed"));
}

TEST_F(SceneTest, ANodeMayDestroyItselfInItsOwnHook) {
    Node::Create("Quitter")->Add<SelfDestroyer>();
    Scene::RunFrame(0.02);
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("gone at once"));
}

TEST_F(SceneTest, OnDestroyRunsOnceWhenItDestroysTheParent) {
    class Last : public Component {
        void OnDestroy() override {
            heard.push_back("destroyed");
            GetNode()->Parent()->Destroy();
        }
    };
    Node* parent = Node::Create("Parent");
    Node* node = Node::Create("Node", parent);
    auto* last = node->Add<Last>();
    last->Destroy();
    EXPECT_THAT(Heard(), ElementsAre("destroyed"));
    EXPECT_THAT(Scene::Roots(), testing::IsEmpty());
}

TEST_F(SceneTest, CopyRefersToItsOwnNodesAndKeepsCurrentValues) {
    Node* outside = Node::Create("Outside");
    Node* card = Node::Create("Card");
    Node* title = Node::Create("Title", card);
    auto* inner = card->Add<Recorder>();
    inner->friendNode.Set(title);
    auto* outer = title->Add<Recorder>();
    outer->friendNode.Set(outside);
    inner->label = "changed";
    title->SetActive(false);
    Heard();

    Node* twin = card->Copy(nullptr);
    auto* twinInner = twin->Get<Recorder>();
    EXPECT_EQ(twinInner->friendNode.Get(), twin->Find("Title"));
    EXPECT_EQ(twin->Find("Title")->Get<Recorder>()->friendNode.Get(), outside);
    EXPECT_FALSE(twin->Find("Title")->ActiveSelf());
    EXPECT_THAT(Heard(), ElementsAre("changed created", "changed enabled"))
        << "values are set before the first callback";
}

// ── the order of a frame ──
namespace {
class StageRecorder : public Component {
public:
    void OnStart() override { heard.push_back("start"); }
    void OnFrame() override {
        heard.push_back("frame");
        if (once) return;
        once = true;
        WorkQueue::Post([] { heard.push_back("posted"); });
        Later::NextFrame([] {
            heard.push_back("next-frame action");
            Later::NextFrame([] { heard.push_back("action of the action"); });
        });
        Start(Timed());
        Tweens::To(this, [] { return 0.0f; }, [](float) { heard.push_back("tween"); }, 1.0f, 0.01f);
    }
    void OnLateFrame() override { heard.push_back("late"); }
    Coroutine Timed() {
        heard.push_back("step begins");
        co_await Wait::EndOfFrame();
        heard.push_back("end of frame");
        co_await Wait::NextFrame();
        heard.push_back("step ends");
    }
    bool once = false;
};
}  // namespace

TEST_F(SceneTest, FrameStagesRunInFixedOrder) {
    Node::Create("Stages")->Add<StageRecorder>();
    const SignalKey layout = Scene::OnLayout().Attach([] { heard.push_back("layout"); });
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("start", "frame", "step begins", "late", "layout", "end of frame"));
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("posted", "frame", "step ends", "next-frame action", "tween", "late", "layout"));
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("frame", "action of the action", "late", "layout"));
    Scene::OnLayout().Detach(layout);
}

TEST_F(SceneTest, ComponentAddedMidFrameStartsBeforeItsFirstOnLate) {
    Later::NextFrame([] { Node::Create("Stages")->Add<StageRecorder>()->once = true; });
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("start"));
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("frame", "late"));
}

TEST_F(SceneTest, FrameContinuesWhenOneStageThrows) {
    const SignalKey layout = Scene::OnLayout().Attach([] { throw 7; });
    const SignalKey drawing = Scene::OnDraw().Attach([] { heard.push_back("drawn"); });
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("drawn"));
    Scene::OnLayout().Detach(layout);
    Scene::OnDraw().Detach(drawing);
}

namespace {
class Waiter : public Component {
public:
    Coroutine StopInsideCondition() {
        co_await Wait::Until([this, numbers = std::array{7, 7, 7, 7, 7, 7, 7, 7}] {
            StopAllCoroutines();
            heard.push_back(std::to_string(numbers[0]) + " is still known");
            return true;
        });
        heard.push_back("never");
    }
    Coroutine Count() {
        for (int i = 0;; ++i) {
            heard.push_back(std::to_string(i));
            co_await Wait::Seconds(0.5f);
        }
    }
    Coroutine StopItself() {
        GetNode()->SetActive(false);
        heard.push_back("finishes its slice");
        co_await Wait::NextFrame();
        heard.push_back("never");
    }
};
}  // namespace

TEST_F(SceneTest, TimedStepsWaitAndEndWithTheirNode) {
    auto* waiter = Node::Create("Waiter")->Add<Waiter>();
    const CoroutineHandle key = waiter->Start(waiter->Count());
    for (int i = 0; i < 61; ++i) Scene::RunFrame(1 / 60.0);
    EXPECT_THAT(Heard(), ElementsAre("0", "1", "2"));
    waiter->Stop(key);
    EXPECT_FALSE(key.Running());
    waiter->Start(waiter->StopInsideCondition());
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("7 is still known"));

    waiter->Start(waiter->StopItself());
    Scene::RunFrame(0.02);
    EXPECT_THAT(Heard(), ElementsAre("finishes its slice"));
    EXPECT_FALSE(waiter->Start(waiter->Count()).Running()) << "nothing can be started on an inactive node";
}
