#include "facade/CareerStep.h"

#include <gmock/gmock.h>

#include <atomic>

#include "LogLines.h"
#include "core/ActionManager.h"
#include "engine/base/Application.h"
#include "engine/base/WorkQueue.h"

using testing::ElementsAre;
using Strings = std::vector<std::string>;

TEST(CareerStep, EventsAreDeliveredInOrderAfterTheStep) {
    Strings heard;
    Listening listening;
    listening.Add(ActionManager::GolfShaft::Upgrade, [&](int id) { heard.push_back("club " + std::to_string(id)); });
    listening.Add(ActionManager::Common::RefreshRedDot, [&] { heard.push_back("dot"); });

    std::atomic<bool> raised = false, goesOn = false;
    CareerStep::Start(
        [&] {
            ActionManager::Common::RefreshRedDot.RaiseLater();
            ActionManager::GolfShaft::Upgrade.Raise(7);
            WorkQueue::Post([&] { heard.push_back("work"); });
            raised = true;
            raised.notify_all();
            goesOn.wait(false);
        },
        [&] { heard.push_back("done"); });
    raised.wait(false);
    CareerStep::WhenIdle([&] { heard.push_back("idle"); });
    WorkQueue::Post([&] { heard.push_back("frame"); });
    WorkQueue::RunFrame();
    EXPECT_THAT(heard, ElementsAre("frame"));
    EXPECT_TRUE(CareerStep::Running());

    goesOn = true;
    goesOn.notify_all();
    CareerStep::Finish();
    EXPECT_FALSE(CareerStep::Running());
    EXPECT_THAT(heard, ElementsAre("frame", "dot", "club 7", "work", "done", "idle"));
    CareerStep::WhenIdle([&] { heard.push_back("at once"); });
    EXPECT_EQ(heard.back(), "at once");
}

TEST(CareerStep, ErrorsAreLoggedAndOtherEventsStillDelivered) {
    LogLines log;
    int heard = 0;
    CareerStep::Start([&] {
        WorkQueue::Post([] { throw std::runtime_error("listener"); });
        WorkQueue::Post([&] { ++heard; });
        throw std::runtime_error("work");
    });
    CareerStep::Finish();
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(log.Take().size(), 2u);
}

TEST(CareerStep, ListenerCanStartTheNextStep) {
    Strings order;
    CareerStep::Start([&] {
        WorkQueue::Post([&] {
            CareerStep::Start([&] { WorkQueue::Post([&] { order.push_back("second"); }); });
            CareerStep::WhenIdle([&] { order.push_back("between"); });
        });
        WorkQueue::Post([&] { order.push_back("first"); });
    });
    CareerStep::Finish();
    EXPECT_TRUE(CareerStep::Running());
    CareerStep::Finish();
    EXPECT_THAT(order, ElementsAre("between", "first", "second"));
}

TEST(CareerStep, DeferredWorkWaitsUntilTheStepIsNoLongerShown) {
    Strings order;
    std::shared_ptr<void> calendar;
    std::shared_ptr<void> wipe = CareerStep::KeepShownWhileHeld();
    CareerStep::Start([] {},
                      [&] {
                          order.push_back("done");
                          calendar = CareerStep::KeepShownWhileHeld();
                      });
    CareerStep::WhenIdle([&] { order.push_back("waiting"); });
    while (CareerStep::Working()) WorkQueue::RunFrame();
    EXPECT_TRUE(CareerStep::Running());
    wipe = nullptr;
    WorkQueue::RunFrame();
    CareerStep::WhenIdle([&] { order.push_back("late"); });
    EXPECT_FALSE(CareerStep::Running());
    EXPECT_THAT(order, ElementsAre("done"));
    calendar = nullptr;
    WorkQueue::RunFrame();
    EXPECT_THAT(order, ElementsAre("done", "waiting", "late"));
}

TEST(CareerStep, QuittingWaitsForIt) {
    Application::Reset();
    bool done = false;
    CareerStep::Start([&] { done = true; });
    Application::Quit();
    EXPECT_TRUE(done);
    EXPECT_FALSE(CareerStep::Running());
    Application::Reset();
}
