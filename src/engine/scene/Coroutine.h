// Coroutines: functions that do something, wait, and go on. The log calls them timed steps.
//     Coroutine Intro() { co_await Wait::Seconds(0.5f);  title->SetActive(true);  co_await Wait::NextFrame(); }
//     component->StartCoroutine(Intro());
// A coroutine belongs to its component. It ends when that is destroyed or its node becomes inactive; if the coroutine
// causes this itself, it runs on to its next wait. A lambda loses its captures at the first wait, so pass it arguments
// instead. Put a condition that captures a string into a variable before you wait for it, or g++ 12 frees the string
// twice.
#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>

struct CoroutineState;

// Identifies a started coroutine. Stays valid after it has ended.
class CoroutineHandle {
public:
    CoroutineHandle() = default;
    explicit CoroutineHandle(std::weak_ptr<CoroutineState> state) : state_(std::move(state)) {}
    bool IsRunning() const;

private:
    friend class Component;
    friend class Scene;
    std::weak_ptr<CoroutineState> state_;
};

class Coroutine {
public:
    struct promise_type {
        std::shared_ptr<CoroutineState> state;
        promise_type();
        Coroutine get_return_object() { return Coroutine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();
    };

    explicit Coroutine(std::coroutine_handle<promise_type> handle) : handle_(handle) {}
    Coroutine(Coroutine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
    Coroutine& operator=(Coroutine&&) = delete;
    ~Coroutine() {
        if (handle_) handle_.destroy();
    }

private:
    friend class Component;
    friend class Scene;
    std::coroutine_handle<promise_type> handle_;
};

namespace Wait {
struct Awaiter {
    std::function<bool()> ready;  // called once per frame until true; null: waits for the end of this frame
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<Coroutine::promise_type> handle);
    void await_resume() const noexcept {}
};
Awaiter NextFrame();
Awaiter EndOfFrame();
Awaiter Seconds(float seconds);      // scaled frame time
Awaiter RealSeconds(float seconds);  // unscaled
Awaiter Until(std::function<bool()> condition);
Awaiter For(const CoroutineHandle& coroutine);  // waits until that coroutine has ended
}  // namespace Wait

// Delayed actions that belong to no node. None runs before the next frame, even after 0 seconds.
namespace Later {
void NextFrame(std::function<void()> action);
void After(float seconds, std::function<void()> action, bool unscaled = false);
int WaitingCount();  // number of waiting actions, for leak tests
}  // namespace Later
