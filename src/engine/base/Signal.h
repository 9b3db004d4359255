// A list of listeners. Raise calls them immediately, in the order in which they were attached.
//     Signal<void(int)> onHit;
//     onHit.Attach(this, &Board::Count);       onHit.Raise(3);   onHit.Detach(this, &Board::Count);
//     SignalKey key = onHit.Attach([](int n) { ... });           onHit.Detach(key);
// Listeners may attach, detach, raise the signal again or destroy its owner while it is being raised. A detached
// listener is not called any more, a new one not before the next raise. A method is skipped when its object has a
// function Alive() that returns false. Main thread only.
#pragma once

#include <atomic>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

using SignalKey = std::uint64_t;  // 0: no listener

// Counts the listeners of all signals together, for leak tests.
struct ListenerCount {
    static inline std::atomic<int> alive = 0;
    ListenerCount() { ++alive; }
    ListenerCount(const ListenerCount&) { ++alive; }
    ListenerCount& operator=(const ListenerCount&) { return *this; }
    ~ListenerCount() { --alive; }
};

template <class Signature>
class Signal;

template <class Result, class... Args>
class Signal<Result(Args...)> {
public:
    using Listener = std::function<Result(Args...)>;

    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;
    ~Signal() {
        if (!list_) return;
        for (Slot& slot : list_->slots) slot.key = 0;
        if (list_->raising == 0) {
            delete list_;
        } else {
            list_->orphan = true;
        }
    }

    SignalKey Attach(Listener listener) {
        auto owned = std::make_unique<Listener>(std::move(listener));
        const Target target{owned.get(), {}, [](const Target& self, Args... args) -> Result {
                                return (*static_cast<Listener*>(self.object))(std::forward<Args>(args)...);
                            }};
        return Add(target, std::move(owned));
    }
    template <class T, class Class>
    SignalKey Attach(T* object, Result (Class::*method)(Args...)) {
        return Add(MakeTarget<Class>(object, method), nullptr);
    }

    bool Detach(SignalKey key) {
        return key != 0 && DetachLast([&](const Slot& slot) { return slot.key == key; });
    }
    // Detaches this method of this object; only its last attachment if there are several.
    template <class T, class Class>
    bool Detach(T* object, Result (Class::*method)(Args...)) {
        const Target target = MakeTarget<Class>(object, method);
        return DetachLast([&](const Slot& slot) { return slot.key != 0 && slot.target == target; });
    }
    void DetachAll() {
        while (DetachLast([](const Slot& slot) { return slot.key != 0; })) continue;
    }

    std::size_t Count() const {
        std::size_t count = 0;
        if (list_) {
            for (const Slot& slot : list_->slots) count += slot.key != 0;
        }
        return count;
    }

    // Calls all listeners. Returns the result of the last one, or Result() when there are none.
    Result Raise(Args... args) const {
        return RaiseWithErrorGuard([](const auto& call) { return call(); }, args...);
    }

    // Like Raise, but `guard(call)` calls each listener, and may catch what it throws.
    template <class Guard>
    Result RaiseWithErrorGuard(const Guard& guard, Args... args) const {
        if (!list_) return Result();
        const RaiseGuard running(list_);
        const std::size_t size = running.list->slots.size();
        const auto each = [&](const auto& use) {
            for (std::size_t i = 0; i < size; ++i) {
                const Slot& slot = running.list->slots[i];
                if (slot.key == 0) continue;
                // A listener that attaches may move the slots: `target` is read before the listener runs, never after.
                const Target& target = slot.target;
                use([&]() -> Result { return target.call(target, args...); });
            }
        };
        if constexpr (std::is_void_v<Result>) {
            each([&](const auto& call) { guard(call); });
        } else {
            Result result{};
            each([&](const auto& call) { result = guard(call); });
            return result;
        }
    }

private:
    struct Target {
        void* object;
        std::uintptr_t method[2];  // the bytes of a pointer to a member function
        Result (*call)(const Target&, Args...);
        bool operator==(const Target& other) const {
            return object == other.object && method[0] == other.method[0] && method[1] == other.method[1] &&
                   call == other.call;
        }
    };
    struct Slot {
        SignalKey key;  // 0 once detached
        Target target;
        std::unique_ptr<Listener> owned;  // the function that `target` points to; null for a method
        ListenerCount counted{};
    };
    struct List {
        std::vector<Slot> slots;
        SignalKey lastKey = 0;
        int raising = 0;
        bool detached = false, orphan = false;
    };
    struct RaiseGuard {
        explicit RaiseGuard(List* list) : list(list) { ++list->raising; }
        ~RaiseGuard() {
            if (--list->raising > 0) return;
            if (list->orphan) {
                delete list;
            } else if (list->detached) {
                RemoveDetached(*list);
            }
        }
        List* const list;
    };

    template <class Class>
    static Target MakeTarget(Class* object, Result (Class::*method)(Args...)) {
        Target target{const_cast<std::remove_const_t<Class>*>(object), {}, &CallMethod<Class>};
        static_assert(sizeof method == sizeof target.method);
        std::memcpy(target.method, &method, sizeof method);
        return target;
    }
    template <class Class>
    static Result CallMethod(const Target& self, Args... args) {
        Class* const object = static_cast<Class*>(self.object);
        if constexpr (requires { object->Alive(); }) {
            if (!object->Alive()) return Result();
        }
        Result (Class::*method)(Args...);
        std::memcpy(&method, self.method, sizeof method);
        return (object->*method)(std::forward<Args>(args)...);
    }

    SignalKey Add(const Target& target, std::unique_ptr<Listener> owned) {
        if (!list_) list_ = new List;
        list_->slots.push_back({++list_->lastKey, target, std::move(owned)});
        return list_->lastKey;
    }
    template <class Test>
    bool DetachLast(const Test& test) {
        if (!list_) return false;
        for (std::size_t i = list_->slots.size(); i-- > 0;) {
            if (!test(list_->slots[i])) continue;
            list_->slots[i].key = 0;
            list_->detached = true;
            if (list_->raising == 0) RemoveDetached(*list_);
            return true;
        }
        return false;
    }
    static void RemoveDetached(List& list) {
        // Functions of detached slots are destroyed last: their captures may attach or detach listeners as they go.
        std::vector<std::unique_ptr<Listener>> dead;
        for (Slot& slot : list.slots) {
            if (slot.key == 0 && slot.owned) dead.push_back(std::move(slot.owned));
        }
        std::erase_if(list.slots, [](const Slot& slot) { return slot.key == 0; });
        list.detached = false;
    }

    List* list_ = nullptr;
};

// Instantiated once, in Signal.cpp.
extern template class Signal<void()>;
