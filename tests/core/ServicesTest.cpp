// The small services that screens and managers share.
#include <gtest/gtest.h>

#include <thread>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/AppCallbacks.h"
#include "core/DevelopManager.h"
#include "core/FibraUtil.h"
#include "core/GolfDebug.h"
#include "core/LocaleSaveUtil.h"
#include "core/ResManager.h"
#include "core/ReviewManager.h"
#include "core/tovra/TovraEvents.h"
#include "engine/base/Clock.h"
#include "engine/base/MainThreadQueue.h"

using Strings = std::vector<std::string>;

namespace {
// The scene, the clock and the callbacks are shared by the whole process, so each test has to
// leave them as new. Callbacks set by a test refer to its locals and to calls_, and would dangle
// if they outlived it.
class Services : public testing::Test {
protected:
    void SetUp() override { Scene::Clear(); }
    void TearDown() override {
        Scene::Clear();
        Clock::Reset();
        TheAppCallbacks() = AppCallbacks();
    }
    TempFolder folder_;
    LogCapture log_;
    std::string calls_;
};

TEST_F(Services, DeveloperSwitchesControlTheLog) {
    auto& switches = DevelopManager::Instance();
    // Writes one line of each level and returns what was captured since the last call, so each
    // check below sees the effect of the latest switch alone.
    const auto writeAndTakeLog = [&] {
        GolfDebug::Log("i", 1, ' ', 0.5f);
        GolfDebug::LogWarning("w");
        GolfDebug::LogError("e");
        return log_.TakeLines(LogLevel::Information);
    };
    EXPECT_EQ(writeAndTakeLog(), (Strings{"GOLF: i1 0.5", "GOLF: w", "GOLF: e"}));
    switches.noDebugLog.value = true;
    switches.gameSpeed.SetValue(5);
    EXPECT_EQ(writeAndTakeLog(), (Strings{"GOLF: w", "GOLF: e"}));
    EXPECT_EQ(switches.gameSpeed.Value(), 5);
    // This master switch overrides the others without changing them: the debug line is back
    // although noDebugLog is still set, and the game speed reads 1 although 5 was stored.
    switches.allValueEnable.value = false;
    EXPECT_EQ(writeAndTakeLog().size(), 3u);
    EXPECT_EQ(switches.gameSpeed.Value(), 1);
    switches.allValueEnable.value = true;
    switches.noDebugLog.value = false;
    // Unlike noDebugLog, this flag silences warnings and errors as well. It is global, so it has
    // to be set back before the exception below is logged.
    GolfDebug::Enable = false;
    EXPECT_EQ(writeAndTakeLog(), Strings());
    GolfDebug::Enable = true;

    TheAppCallbacks().AddCrashException = [&](const std::exception& error) { calls_ += error.what(); };
    GolfDebug::LogException(std::runtime_error("broken"));
    EXPECT_EQ(log_.TakeLines(), Strings{"broken"});
    EXPECT_EQ(calls_, "broken");
}

TEST_F(Services, TwoThreadsGetTheSameSingleton) {
    struct Counted : Singleton<Counted> {
        Counted() { ++instanceCount(); }
        // The counter sits in a static function because a local class can't have static data
        // members. It is atomic, as either thread may be the one that runs the constructor.
        static std::atomic<int>& instanceCount() {
            static std::atomic<int> count = 0;
            return count;
        }
    };
    std::atomic<Counted*> first = nullptr;
    std::thread other([&] { first = &Counted::Instance(); });
    Counted* const second = &Counted::Instance();
    // Before the join, `first` may still be null.
    other.join();
    EXPECT_EQ(first, second);
    EXPECT_EQ(Counted::instanceCount(), 1);
}

TEST_F(Services, DeferredActionsRunLaterAndSavedFlagsAreReadBack) {
    // The inner action is added while the outer one runs, so it has to wait for the following
    // frame: "a" first, then "ab". The exception comes after that and must neither cancel the
    // inner action nor leave RunFrame.
    FibraUtil::RunNextFrame([&] {
        calls_ += "a";
        FibraUtil::RunNextFrame([&] { calls_ += "b"; });
        throw std::runtime_error("goes no further");
    });
    FibraUtil::RunNextFrame(nullptr);
    FibraUtil::RunAfterSec([&] { calls_ += "c"; }, 1);
    // The delay follows scaled time. A frame of 0.08 counts as 0.32 seconds, so three frames make
    // 0.96 and the fourth, at 1.28, passes the one second that "c" waits for.
    Clock::SetTimeScale(4);
    for (const char* expectedCalls : {"a", "ab", "ab", "abc"}) {
        Scene::RunFrame(0.08);
        EXPECT_EQ(calls_, expectedCalls);
    }

    LocaleSaveUtil::SaveBool("new_Shop");
    // A flag counts as set only in the form that SaveBool writes. The text "true", the number 1
    // and a missing key are all read as false.
    Preferences::SetText("odd", "true");
    Preferences::SetInt("number", 1);
    EXPECT_TRUE(LocaleSaveUtil::LoadBool("new_Shop"));
    EXPECT_FALSE(LocaleSaveUtil::LoadBool("odd") || LocaleSaveUtil::LoadBool("number") ||
                 LocaleSaveUtil::LoadBool("no"));
    EXPECT_EQ(LocaleSaveUtil::LoadInt("no", -1), -1);

    log_.TakeLines();
    EXPECT_EQ(ResManager::Load<std::string>(""), nullptr);
    EXPECT_EQ(ResManager::Load<std::string>("no/such"), nullptr);
    EXPECT_TRUE(ResManager::LoadAll<SoundClip>("no/such/").empty());
    EXPECT_EQ(log_.TakeLines(),
              (Strings{"ResManager , Load , path is null", "ResManager , Load , t == null , path is no/such",
                       "ResManager , Load , t.Length == 0 , path is no/such/"}));
}

TEST_F(Services, ReviewIsRequestedOncePerOccasionUntilThePlayerAgrees) {
    TheAppCallbacks().OpenReviewRateUI = [&] { calls_ += "window "; };
    TheAppCallbacks().OpenGooglePlayReview = [&] {
        calls_ += "store ";
        throw std::runtime_error("no store");
    };
    auto& review = ReviewManager::Instance();
    review.SaveTrigShopReviewByHonourMVP({1, 2, 3});
    review.CheckTrigShopReview();
    EXPECT_EQ(calls_, "");
    // Two rounds with two checks each open a single window: a check uses up the request, and
    // saving the same occasion again doesn't renew it.
    for (int i = 0; i < 2; ++i) {
        review.SaveTrigShopReviewByDraftEnd();
        review.CheckTrigShopReview();
        review.CheckTrigShopReview();
    }
    EXPECT_EQ(calls_, "window ");
    // The store callback throws, and the exception must not get out of this call. Afterwards a
    // newly saved occasion opens no window any more.
    review.ShopReviewDevice();
    review.SaveTrigShopReviewByHonourMVP({4});
    review.CheckTrigShopReview();
    EXPECT_EQ(calls_, "window store ");
}

// Reports its completion within Run, or not at all if `completes` is false, which imitates a task
// that hangs. `calls` has to be set before the task runs.
struct Job : Tovra::Task {
    std::string* calls = nullptr;
    bool completes = true;
    std::string GetTaskName() const override { return "Job"; }
    void Run(Tovra::TaskExecutor* executor) override {
        *calls += "run ";
        if (completes) executor->OnChildTaskCompleted();
    }
};

TEST_F(Services, TasksRunOneAfterTheOther) {
    Node* const node = Node::Create("tasks");
    auto* const executor = node->Add<Tovra::SequentialTaskExecutor>();
    for (int i = 0; i < 2; ++i) {
        Job* const job = node->Add<Job>();
        job->calls = &calls_;
        executor->tasks.push_back(job);
    }
    const auto runFrames = [&](int frames) {
        for (int i = 0; i < frames; ++i) Scene::RunFrame(0.5);
        return std::exchange(calls_, "");
    };
    // Each job takes a frame of its own, and the callback follows in a later frame. It is called
    // once, although three more frames run.
    executor->Excute([&](bool inTime) { calls_ += inTime ? "good " : "late "; });
    EXPECT_EQ(runFrames(1), "run ");
    EXPECT_EQ(runFrames(1), "run ");
    EXPECT_EQ(runFrames(3), "good ");

    // With the first job hanging, the second one isn't started. Four frames of 0.5 seconds just
    // reach the timeout of 2 without a report, and the next four bring it. BeginExecute reuses the
    // callback that was given to Excute.
    executor->timeout = 2;
    static_cast<Job&>(*executor->tasks[0]).completes = false;
    executor->BeginExecute();
    EXPECT_EQ(runFrames(4), "run ");
    EXPECT_EQ(runFrames(4), "late ");
    executor->BeginExecute();
    // A pause stops the timeout: 20 frames are 10 seconds, yet "late" doesn't appear.
    executor->OnChildTaskPaused();
    EXPECT_EQ(runFrames(20), "run ");
}

TEST_F(Services, BackgroundTasksCanAddTasksForTheMainThread) {
    using namespace Tovra;
    EXPECT_EQ(MainThreadTaskService::Instance(), nullptr);
    Node* const node = Node::Create("services");
    node->Add<MainThreadTaskService>();
    node->Add<DelayTaskService>();
    node->Add<BackgroundThreadTaskService>();
    BackgroundThreadTaskService::Instance()->AddTask([] { throw std::runtime_error("the next one still runs"); });
    // The background task leaves calls_ alone and hands the change to the main thread, which also
    // reads it in the loop below, so the string needs no lock.
    BackgroundThreadTaskService::Instance()->AddTask([&] {
        EXPECT_FALSE(MainThreadQueue::IsMainThread());
        MainThreadTaskService::Instance()->AddTask([&] { calls_ += "main "; });
    });
    // The number of rounds is limited so that a lost task fails the test instead of hanging it.
    // RunFrame is what lets the main thread's task run.
    for (int i = 0; calls_.empty() && i < 100000; ++i) {
        std::this_thread::yield();
        Scene::RunFrame(0.01);
    }
    EXPECT_EQ(calls_, "main ");
    // Delays of this service ignore the time scale: even at 0, three frames of 0.4 seconds add up
    // to 1.2 and pass the delay of 1.
    Clock::SetTimeScale(0);
    DelayTaskService::Instance()->Run(1, [&] { calls_ += "late"; });
    for (int i = 0; i < 3; ++i) Scene::RunFrame(0.4);
    EXPECT_EQ(calls_, "main late");
}

struct Recorder : Tovra::AppEventDispatcher {
    std::string events;
    void OnLogin(const Tovra::EventRecord& args) override {
        events += "login" + args.Get("login_type") + args.Get("device_id");
    }
    void OnCustomEvent(const Tovra::EventRecord& args) override {
        for (const auto& [key, value] : args) events += " " + key + "=" + value;
    }
};

TEST_F(Services, ApplicationEventsReachTheirHandlers) {
    Node* const node = Node::Create("events");
    auto* const manager = node->Add<Tovra::AppEventManager>();
    auto* const recorder = node->Add<Recorder>();
    manager->appEventDispatchers.push_back(recorder);
    manager->Login("me", Tovra::AppEventManager::LoginType::STAND_ALONE, "pad");
    manager->Recharge(0.99, "USD", "7", {{"ext", "x"}});
    manager->Logout();
    manager->CustomEvent({{"a", "b"}});
    // Login hands over its type as the number 0. Recharge arrives as a custom event, with the
    // account remembered from Login and the extra "ext" pair at the end. Logout adds nothing, as
    // Recorder has no handler for it. The pairs keep the order in which they were added.
    EXPECT_EQ(recorder->events,
              "login0pad event=RECHARGE price=0.99 currency_code=USD order_id=7 account_id=me ext=x a=b");
}
}  // namespace
