// A list of listeners that are called at once, in the order in which they came.
//     Signal<void(int)> onHit;  SignalKey key = onHit.Attach([](int n) { ... });  onHit.Raise(3);  onHit.Detach(key);
// Inside a raise listeners may attach, detach, raise again and destroy the signal's owner: one that was detached is not
// called any more, a new one is first called by the next raise.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

using SignalKey = std::uint64_t;  // 0 is no attachment

template <class Signature>
class Signal;

template <class Result, class... Args>
class Signal<Result(Args...)> {
public:
    using Listener = std::function<Result(Args...)>;

    Signal() : list_(std::make_shared<List>()) {}
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    SignalKey Attach(Listener listener) {
        list_->slots.push_back({++list_->lastKey, std::make_shared<Listener>(std::move(listener))});
        return list_->lastKey;
    }

    bool Detach(SignalKey key) {
        for (auto& slot : list_->slots) {
            if (slot.key != key || !slot.listener) continue;
            slot.listener.reset();
            if (list_->raising == 0) Sweep(*list_);
            return true;
        }
        return false;
    }

    void DetachAll() {
        for (auto& slot : list_->slots) slot.listener.reset();
        if (list_->raising == 0) Sweep(*list_);
    }

    bool Empty() const { return Count() == 0; }
    std::size_t Count() const {
        std::size_t count = 0;
        for (const auto& slot : list_->slots) count += slot.listener != nullptr;
        return count;
    }

    // Calls every listener; a signal with a result gives that of the last one, or an empty result without any.
    Result Raise(Args... args) const {
        const auto list = list_;  // a listener may destroy this signal
        const Running running(*list);
        const std::size_t size = list->slots.size();
        if constexpr (std::is_void_v<Result>) {
            for (std::size_t i = 0; i < size; ++i) {
                if (const auto listener = list->slots[i].listener) (*listener)(args...);
            }
        } else {
            Result result{};
            for (std::size_t i = 0; i < size; ++i) {
                if (const auto listener = list->slots[i].listener) result = (*listener)(args...);
            }
            return result;
        }
    }

private:
    struct Slot {
        SignalKey key;
        std::shared_ptr<Listener> listener;  // null once detached
    };
    struct List {
        std::vector<Slot> slots;
        SignalKey lastKey = 0;
        int raising = 0;
    };
    struct Running {
        explicit Running(List& list) : list(list) { ++list.raising; }
        ~Running() {
            if (--list.raising == 0) Sweep(list);
        }
        List& list;
    };
    static void Sweep(List& list) {
        std::erase_if(list.slots, [](const Slot& slot) { return !slot.listener; });
    }

    std::shared_ptr<List> list_;
};
