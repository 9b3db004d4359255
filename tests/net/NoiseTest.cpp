// Sends damaged streams to the game.
#include "protocol/Noise.h"

#include <gtest/gtest.h>

#include "LogLines.h"
#include "net/FakeGameServer.h"

TEST(NoiseTest, DamagedStreamEndsTheConnectionWithOneError) {
    LogLines log;
    Clock::Simulate();
    FakeGameServer host;
    Noise noise;
    noise.MakeStream();
    int errors = 0, ended = 0;
    Listening listening;
    listening.Add(ActionManager::Socket::OnOccurError, [&](int) { ++errors; });
    const std::size_t before = HeapBytesInUse();
    for (int sent = 0; sent < NoiseFrameCount(); sent += 3) {
        errors = 0;
        host.Connect();
        host.Send(noise.MakeStream());
        host.Close();
        FakeGameServer::Frames(12);
        ASSERT_EQ(errors, 1);
        ended += !SocketManager::Instance().IsLoginSocketConnected();
        ASSERT_LT(HeapBytesInUse(), before + (8 << 20)) << "after " << sent;
    }
    EXPECT_GT(ended, 100);
    Clock::Reset();
}
