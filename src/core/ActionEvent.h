// One event of the event hub (ActionManager.h). Raise calls the listeners immediately, in the order in which they were
// attached. Called on another thread, it copies its arguments and raises the event on the main thread in a later frame.
// An event with a result can't wait for that: it logs an error and returns a default value.
//     ActionManager::Common::RefreshMainUI.Raise();
//     ActionManager::Common::RefreshMainUI.Attach(this, &MainUI::Refresh);   .Detach(this, &MainUI::Refresh);
// Screens, rows and managers have a Listening as a member, which detaches their listeners when they are destroyed:
//     Listening listening;    listening.Add(ActionManager::Common::RefreshMainUI, this, &MainUI::Refresh);
#pragma once

#include <functional>
#include <tuple>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Signal.h"
#include "engine/base/WorkQueue.h"

template <class Signature>
class ActionEvent;

template <class Result, class... Args>
class ActionEvent<Result(Args...)> {
public:
    using Hub = Signal<Result(Args...)>;

    constexpr ActionEvent() = default;
    ActionEvent(const ActionEvent&) = delete;
    ActionEvent& operator=(const ActionEvent&) = delete;

    SignalKey Attach(typename Hub::Listener listener) { return Listeners().Attach(std::move(listener)); }
    template <class T, class Class>
    SignalKey Attach(T* object, Result (Class::*method)(Args...)) {
        return Listeners().Attach(object, method);
    }
    bool Detach(SignalKey key) { return Listeners().Detach(key); }
    // Detaches this method of this object; only its last attachment if there are several.
    template <class T, class Class>
    bool Detach(T* object, Result (Class::*method)(Args...)) {
        return Listeners().Detach(object, method);
    }
    std::size_t Count() const { return hub_ ? hub_->Count() : 0; }

    // Exceptions of listeners reach the caller. Returns the last listener's result; without listeners, a default value.
    Result Raise(Args... args) const {
        if (!WorkQueue::IsMainThread()) {
            if constexpr (std::is_void_v<Result>) return RaiseLater(args...);
            Log::Error("an event with a result was raised off the main thread");
            return Result();
        }
        return hub_ ? hub_->Raise(std::forward<Args>(args)...) : Result();
    }
    // Raises the event in a later frame, after everything that was posted before.
    void RaiseLater(Args... args) const {
        WorkQueue::Post([this, copies = std::tuple<std::decay_t<Args>...>(args...)]() mutable {
            std::apply([this](auto&... copy) { Raise(copy...); }, copies);
        });
    }
    // If a listener throws, logs the exception with `context` and still calls the other listeners.
    void RaiseAndLogErrors(std::string_view context, Args... args) const {
        if (hub_) hub_->RaiseWrapped([&](const auto& call) { RunAndLogErrors(context, call); }, args...);
    }

private:
    Hub& Listeners() {
        if (!hub_) hub_ = new Hub;  // never freed: events live as long as the program
        return *hub_;
    }

    Hub* hub_ = nullptr;
};

class Listening {
public:
    Listening() = default;
    Listening(const Listening&) = delete;
    Listening& operator=(const Listening&) = delete;
    ~Listening() { Clear(); }

    template <class Event, class... Listener>
    void Add(Event& event, Listener... listener) {
        ends_.push_back([&event, key = event.Attach(listener...)] { event.Detach(key); });
    }
    void Clear() {
        const auto ends = std::exchange(ends_, {});
        for (const auto& end : ends) end();
    }

private:
    std::vector<std::function<void()>> ends_;
};
