#include "core/ActionManager.h"

#include <gtest/gtest.h>

#include <thread>

#include "LogLines.h"

namespace {
struct Screen {
    std::string* calls;
    Listening listening;
    void Hear(int n) { *calls += std::to_string(n) + " "; }
};

TEST(ActionManager, ListenersAreRemovedWithTheirOwner) {
    std::string calls;
    auto& event = ActionManager::Socket::OnOccurError;
    event.Raise(0);  // no listener is attached
    auto first = std::make_unique<Screen>(&calls), second = std::make_unique<Screen>(&calls);
    first->listening.Add(event, first.get(), &Screen::Hear);
    second->listening.Add(event, second.get(), &Screen::Hear);
    // Destroys both screens, and this attachment with them, while the event is being raised.
    second->listening.Add(event, [&](int n) {
        if (n == 2) first.reset(), second.reset();
    });
    event.Raise(1);
    EXPECT_EQ(calls, "1 1 ");
    event.Raise(2);
    event.Raise(3);
    EXPECT_EQ(calls, "1 1 2 2 ");
    EXPECT_EQ(event.Count(), 0u);
}

TEST(ActionManager, EventsFromOtherThreadsAreDeliveredOnTheMainThread) {
    LogLines log;
    std::string heard;
    Listening listening;
    listening.Add(ActionManager::LGLogin::OnLoginFail, [&](const std::string& message) {
        EXPECT_TRUE(WorkQueue::IsMainThread());
        heard += message;
    });
    std::thread([] {
        std::string message = "no server";
        ActionManager::LGLogin::OnLoginFail.Raise(message);
        message = "overwritten";
        EXPECT_EQ(ActionManager::TalentUI::GetSelectTalent.Raise(), nullptr);
    }).join();
    EXPECT_EQ(heard, "");
    WorkQueue::RunFrame();
    EXPECT_EQ(heard, "no server");
    EXPECT_EQ(log.Take().size(), 1u);
}

TEST(ActionManager, ListenerErrorDoesNotStopTheOtherListeners) {
    LogLines log;
    int ticks = 0;
    Listening listening;
    listening.Add(ActionManager::Update::OnUpdate, [] { throw std::runtime_error("broken row"); });
    listening.Add(ActionManager::Update::OnUpdate, [&] { ++ticks; });
    ActionManager::Update::OnUpdate.RaiseAndLogErrors("OnUpdate");
    EXPECT_EQ(ticks, 1);
    EXPECT_EQ(log.Take(), std::vector<std::string>{"OnUpdate: broken row"});
    EXPECT_THROW(ActionManager::Update::OnUpdate.Raise(), std::runtime_error);
}
}  // namespace
