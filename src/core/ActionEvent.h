// One event of the event hub (ActionManager.h). Raise calls the listeners immediately, in the order in which they were
// attached. Called on another thread, it copies its arguments and raises the event on the main thread in a later frame.
// An event with a result can't wait for that: it logs an error and returns a default value.
//     ActionManager::Common::RefreshMainUI.Raise();
//     ActionManager::Common::RefreshMainUI.Attach(this, &MainUI::Refresh);   .Detach(this, &MainUI::Refresh);
// Screens attach their listeners with On (Screen.h). Rows and managers use a member of type ScopedListeners, which
// detaches its listeners when it is destroyed:
//     ScopedListeners listeners;
//     listeners.Add(ActionManager::Common::GoodsChanged, this, &TalentSubItem::RefreshRedDot);
#pragma once

#include <functional>
#include <tuple>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/base/Signal.h"

template <class Signature>
class ActionEvent;

template <class Result, class... Args>
class ActionEvent<Result(Args...)> {
public:
    using EventSignal = Signal<Result(Args...)>;

    constexpr ActionEvent() = default;
    ActionEvent(const ActionEvent&) = delete;
    ActionEvent& operator=(const ActionEvent&) = delete;

    SignalKey Attach(typename EventSignal::Listener listener) {
        return GetOrCreateSignal().Attach(std::move(listener));
    }
    template <class T, class Class>
    SignalKey Attach(T* object, Result (Class::*method)(Args...)) {
        return GetOrCreateSignal().Attach(object, method);
    }
    bool Detach(SignalKey key) { return GetOrCreateSignal().Detach(key); }
    // Detaches this method of this object; only its last attachment if there are several.
    template <class T, class Class>
    bool Detach(T* object, Result (Class::*method)(Args...)) {
        return GetOrCreateSignal().Detach(object, method);
    }
    std::size_t ListenerCount() const { return signal_ ? signal_->Count() : 0; }

    // Exceptions of listeners reach the caller. Returns the last listener's result; without listeners, a default value.
    Result Raise(Args... args) const {
        if (!MainThreadQueue::IsMainThread()) {
            if constexpr (std::is_void_v<Result>) return RaiseLater(args...);
            Log::Error("an event with a result was raised off the main thread");
            return Result();
        }
        return signal_ ? signal_->Raise(std::forward<Args>(args)...) : Result();
    }
    // Raises the event in a later frame, after everything that was posted before.
    void RaiseLater(Args... args) const {
        MainThreadQueue::Post([this, copies = std::tuple<std::decay_t<Args>...>(args...)]() mutable {
            std::apply([this](auto&... copy) { Raise(copy...); }, copies);
        });
    }
    // If a listener throws, logs the exception with `context` and still calls the other listeners.
    void RaiseAndLogErrors(std::string_view context, Args... args) const {
        if (signal_) signal_->RaiseWithErrorGuard([&](const auto& call) { RunAndLogErrors(context, call); }, args...);
    }

private:
    EventSignal& GetOrCreateSignal() {
        if (!signal_) signal_ = new EventSignal;  // never freed: events live as long as the program
        return *signal_;
    }

    EventSignal* signal_ = nullptr;
};

class ScopedListeners {
public:
    ScopedListeners() = default;
    ScopedListeners(const ScopedListeners&) = delete;
    ScopedListeners& operator=(const ScopedListeners&) = delete;
    ~ScopedListeners() { Clear(); }

    template <class Event, class... Listener>
    void Add(Event& event, Listener... listener) {
        detachCalls_.push_back([&event, key = event.Attach(listener...)] { event.Detach(key); });
    }
    void Clear() {
        const auto detachCalls = std::exchange(detachCalls_, {});
        for (const auto& detach : detachCalls) detach();
    }

private:
    std::vector<std::function<void()>> detachCalls_;
};
