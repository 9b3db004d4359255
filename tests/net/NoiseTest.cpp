// Damaged streams to the game.
#include "protocol/Noise.h"

#include <gtest/gtest.h>

#include "LogLines.h"
#include "net/Host.h"

TEST(NoiseTest, AGameEndsItsLineOnce) {
    LogLines log;
    Clock::Drive();
    Host host;
    Noise noise;
    noise.Stream();
    int errors = 0, ended = 0;
    Listening listening;
    listening.Add(ActionManager::Socket::OnOccurError, [&](int) { ++errors; });
    const std::size_t before = Memory();
    for (int sent = 0; sent < NoiseFrames(); sent += 3) {
        errors = 0;
        host.Connect();
        host.Say(noise.Stream());
        host.Close();
        Host::Frames(12);
        ASSERT_EQ(errors, 1);
        ended += !SocketManager::Instance().IsLoginSocketConnected();
        ASSERT_LT(Memory(), before + (8 << 20)) << "after " << sent;
    }
    EXPECT_GT(ended, 100);
    Clock::Reset();
}
