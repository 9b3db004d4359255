/*
 * Raises a Signal whose listeners change the list, destroy the signal or throw while it is
 * running, and checks who is still called. Listeners append to one shared string, so a single
 * comparison covers both the order and the absence of calls.
 */
#include "engine/base/Signal.h"

#include <gtest/gtest.h>

#include <string>

namespace {
struct TestListener {
    std::string* calls;
    char name;
    bool alive = true;
    bool Alive() const { return alive; }
    void OnRaised(int n) { *calls += name + std::to_string(n) + " "; }
};

TEST(Signal, ListenersCanAttachAndDetachDuringRaise) {
    std::string calls;
    auto signal = std::make_unique<Signal<void(int)>>();
    TestListener a{&calls, 'a'}, b{&calls, 'b'}, c{&calls, 'c'};
    signal->Attach(&a, &TestListener::OnRaised);
    // Declared first and captured by reference, because the key exists only once Attach has
    // returned, and the listener needs it to detach itself.
    SignalKey nested = 0;
    nested = signal->Attach([&](int n) {
        calls += "script ";
        if (n == 1) {
            signal->Detach(&b, &TestListener::OnRaised);
            for (int i = 0; i < 20; ++i) signal->Attach(&c, &TestListener::OnRaised);  // makes the list move in memory
            for (int i = 0; i < 19; ++i) signal->Detach(&c, &TestListener::OnRaised);
            // `c` was attached before this inner raise starts, so it gets 2, but the outer raise
            // of 1 must pass it by: the expected text has no "c1".
            signal->Raise(2);
            signal->Detach(nested);
            calls += "end ";
        }
    });
    signal->Attach(&b, &TestListener::OnRaised);
    signal->Raise(1);
    EXPECT_EQ(calls, "a1 script a2 script c2 end ");
    calls.clear();
    signal->Raise(3);
    EXPECT_EQ(calls, "a3 c3 ");
    EXPECT_EQ(signal->Count(), 2u);

    calls.clear();
    // `a` stays attached, but a listener that is not alive is skipped, so 4 reaches `c` first.
    a.alive = false;
    signal->Attach([&](int) { signal.reset(); });  // destroys the signal while it is being raised
    signal->Attach([&](int) { calls += "too late"; });
    signal->Raise(4);
    EXPECT_EQ(calls, "c4 ");
}

TEST(Signal, DetachRemovesOnlyTheLastAttachment) {
    std::string calls;
    Signal<void(int)> signal;
    TestListener a{&calls, 'a'}, b{&calls, 'b'};
    signal.Attach(&a, &TestListener::OnRaised);
    signal.Attach(&b, &TestListener::OnRaised);
    signal.Attach(&a, &TestListener::OnRaised);
    signal.Raise(1);
    // The attachments are a, b, a, and the later `a` goes first, so the raises give a b a, then a
    // b, then b.
    EXPECT_TRUE(signal.Detach(&a, &TestListener::OnRaised));
    signal.Raise(2);
    EXPECT_TRUE(signal.Detach(&a, &TestListener::OnRaised));
    EXPECT_FALSE(signal.Detach(&a, &TestListener::OnRaised));
    signal.Raise(3);
    EXPECT_EQ(calls, "a1 b1 a1 a2 b2 b3 ");
}

TEST(Signal, ListenerExceptionReachesCallerAndKeepsOtherListeners) {
    Signal<int()> signal;
    EXPECT_EQ(signal.Raise(), 0);
    signal.Attach([] { return 4; });
    const SignalKey thrower = signal.Attach([&]() -> int {
        // Detaching comes before the throw, so the next raise finds just the first listener and
        // returns its 4.
        signal.Detach(thrower);
        throw std::runtime_error("no");
    });
    EXPECT_THROW(signal.Raise(), std::runtime_error);
    EXPECT_EQ(signal.Raise(), 4);
    EXPECT_EQ(signal.Count(), 1u);
}
}  // namespace
