/*
 * Checks how events reach their listeners: removal together with the owner, even in the middle of
 * a raise, delivery on the main thread, and listeners that throw. The events are shared by the
 * whole process, so the tests attach through ScopedListeners, whose destruction detaches them
 * again and keeps one test from affecting the next.
 */
#include "core/ActionManager.h"

#include <gtest/gtest.h>

#include <thread>

#include "LogCapture.h"

namespace {
struct Screen {
    std::string* calls;
    ScopedListeners listeners;
    void OnEvent(int n) { *calls += std::to_string(n) + " "; }
};

TEST(ActionManager, ListenersAreRemovedWithTheirOwner) {
    std::string calls;
    auto& event = ActionManager::Socket::OnOccurError;
    event.Raise(0);  // no listener is attached
    auto first = std::make_unique<Screen>(&calls), second = std::make_unique<Screen>(&calls);
    first->listeners.Add(event, first.get(), &Screen::OnEvent);
    second->listeners.Add(event, second.get(), &Screen::OnEvent);
    // Destroys both screens, and this attachment with them, while the event is being raised.
    second->listeners.Add(event, [&](int n) {
        // This listener was attached last, so both screens have already written their 2 when it
        // destroys them. The 3 then reaches nobody.
        if (n == 2) first.reset(), second.reset();
    });
    event.Raise(1);
    EXPECT_EQ(calls, "1 1 ");
    event.Raise(2);
    event.Raise(3);
    EXPECT_EQ(calls, "1 1 2 2 ");
    EXPECT_EQ(event.ListenerCount(), 0u);
}

TEST(ActionManager, EventsFromOtherThreadsAreDeliveredOnTheMainThread) {
    LogCapture log;
    std::string messages;
    ScopedListeners listeners;
    listeners.Add(ActionManager::LGLogin::OnLoginFail, [&](const std::string& message) {
        EXPECT_TRUE(MainThreadQueue::IsMainThread());
        messages += message;
    });
    std::thread([] {
        std::string message = "no server";
        ActionManager::LGLogin::OnLoginFail.Raise(message);
        // The raise must have stored its own copy of the text, because the variable changes before
        // the main thread reads it.
        message = "overwritten";
        // An event that returns a value can't wait for the main thread, so here it yields null.
        EXPECT_EQ(ActionManager::TalentUI::GetSelectTalent.Raise(), nullptr);
    }).join();
    EXPECT_EQ(messages, "");
    MainThreadQueue::RunFrame();
    EXPECT_EQ(messages, "no server");
    EXPECT_EQ(log.TakeLines().size(), 1u);
}

TEST(ActionManager, ListenerErrorDoesNotStopTheOtherListeners) {
    LogCapture log;
    int ticks = 0;
    ScopedListeners listeners;
    // The throwing listener comes first, so the tick proves that the raise went on after it. Plain
    // Raise passes the exception to the caller instead.
    listeners.Add(ActionManager::Update::OnUpdate, [] { throw std::runtime_error("broken row"); });
    listeners.Add(ActionManager::Update::OnUpdate, [&] { ++ticks; });
    ActionManager::Update::OnUpdate.RaiseAndLogErrors("OnUpdate");
    EXPECT_EQ(ticks, 1);
    EXPECT_EQ(log.TakeLines(), std::vector<std::string>{"OnUpdate: broken row"});
    EXPECT_THROW(ActionManager::Update::OnUpdate.Raise(), std::runtime_error);
}
}  // namespace
