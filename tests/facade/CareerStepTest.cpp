/*
 * Checks how a career step, whose work runs on a thread of its own, hands its results to the main
 * thread. Events raised and functions posted by the work are held back until it has ended, then
 * delivered in order, followed by the step's end callback and by what RunWhenIdle has put off. The
 * main thread drives this with MainThreadQueue::RunFrame, or with CareerStep::Finish, which waits
 * for the work. A handle from DelayEndWhileHeld postpones the end for as long as it is held.
 */
#include "facade/CareerStep.h"

#include <gmock/gmock.h>

#include <atomic>

#include "LogCapture.h"
#include "core/ActionManager.h"
#include "engine/base/Application.h"
#include "engine/base/MainThreadQueue.h"

using testing::ElementsAre;
using Strings = std::vector<std::string>;

TEST(CareerStep, EventsAreDeliveredInOrderAfterTheStep) {
    Strings calls;
    ScopedListeners listeners;
    listeners.Add(ActionManager::GolfShaft::Upgrade, [&](int id) { calls.push_back("club " + std::to_string(id)); });
    listeners.Add(ActionManager::Common::RefreshRedDot, [&] { calls.push_back("dot"); });

    // The two flags fix the order of the threads: the work raises everything and then blocks, so
    // the checks in between see a step that is certainly unfinished.
    std::atomic<bool> raised = false, mayContinue = false;
    CareerStep::Start(
        [&] {
            ActionManager::Common::RefreshRedDot.RaiseLater();
            ActionManager::GolfShaft::Upgrade.Raise(7);
            MainThreadQueue::Post([&] { calls.push_back("work"); });
            raised = true;
            raised.notify_all();
            mayContinue.wait(false);
        },
        [&] { calls.push_back("done"); });
    // Returns once raised is no longer false, so the step's three events already exist when
    // "frame" is posted. Even so, RunFrame must deliver "frame" alone.
    raised.wait(false);
    CareerStep::RunWhenIdle([&] { calls.push_back("idle"); });
    MainThreadQueue::Post([&] { calls.push_back("frame"); });
    MainThreadQueue::RunFrame();
    EXPECT_THAT(calls, ElementsAre("frame"));
    EXPECT_TRUE(CareerStep::IsRunning());

    mayContinue = true;
    mayContinue.notify_all();
    CareerStep::Finish();
    EXPECT_FALSE(CareerStep::IsRunning());
    EXPECT_THAT(calls, ElementsAre("frame", "dot", "club 7", "work", "done", "idle"));
    CareerStep::RunWhenIdle([&] { calls.push_back("at once"); });
    EXPECT_EQ(calls.back(), "at once");
}

TEST(CareerStep, ErrorsAreLoggedAndOtherEventsStillDelivered) {
    LogCapture log;
    int calls = 0;
    CareerStep::Start([&] {
        MainThreadQueue::Post([] { throw std::runtime_error("listener"); });
        MainThreadQueue::Post([&] { ++calls; });
        // Thrown after both posts, which must still be delivered. The two log lines are one for
        // this error and one for the listener's.
        throw std::runtime_error("work");
    });
    CareerStep::Finish();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(log.TakeLines().size(), 2u);
}

TEST(CareerStep, ListenerCanStartTheNextStep) {
    Strings calls;
    CareerStep::Start([&] {
        MainThreadQueue::Post([&] {
            // Starts a step while the first one is still delivering its events. "between" comes
            // before "first", so it waits neither for the new step nor for the remaining events.
            CareerStep::Start([&] { MainThreadQueue::Post([&] { calls.push_back("second"); }); });
            CareerStep::RunWhenIdle([&] { calls.push_back("between"); });
        });
        MainThreadQueue::Post([&] { calls.push_back("first"); });
    });
    CareerStep::Finish();
    // The first Finish ends only the first step, so the second needs its own.
    EXPECT_TRUE(CareerStep::IsRunning());
    CareerStep::Finish();
    EXPECT_THAT(calls, ElementsAre("between", "first", "second"));
}

TEST(CareerStep, DeferredWorkWaitsUntilTheStepIsNoLongerShown) {
    Strings calls;
    std::shared_ptr<void> calendar;
    std::shared_ptr<void> transition = CareerStep::DelayEndWhileHeld();
    CareerStep::Start([] {},
                      [&] {
                          calls.push_back("done");
                          calendar = CareerStep::DelayEndWhileHeld();
                      });
    CareerStep::RunWhenIdle([&] { calls.push_back("waiting"); });
    while (CareerStep::IsThreadWorking()) MainThreadQueue::RunFrame();
    // The work has ended, but the held transition keeps the step running.
    EXPECT_TRUE(CareerStep::IsRunning());
    transition = nullptr;
    MainThreadQueue::RunFrame();
    CareerStep::RunWhenIdle([&] { calls.push_back("late"); });
    // The step is over, yet "waiting" and "late" stay put off, because the end callback has taken
    // a new handle. Releasing it lets both run in the order they were added.
    EXPECT_FALSE(CareerStep::IsRunning());
    EXPECT_THAT(calls, ElementsAre("done"));
    calendar = nullptr;
    MainThreadQueue::RunFrame();
    EXPECT_THAT(calls, ElementsAre("done", "waiting", "late"));
}

TEST(CareerStep, QuittingWaitsForTheStep) {
    Application::Reset();
    bool isWorkDone = false;
    CareerStep::Start([&] { isWorkDone = true; });
    // Nothing calls Finish here, so Quit itself must wait for the work and end the step.
    Application::Quit();
    EXPECT_TRUE(isWorkDone);
    EXPECT_FALSE(CareerStep::IsRunning());
    Application::Reset();
}
