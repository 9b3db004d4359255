// Sends damaged streams to the game.
#include "protocol/Noise.h"

#include <gtest/gtest.h>

#include "LogCapture.h"
#include "net/FakeGameServer.h"

TEST(NoiseTest, DamagedStreamEndsTheConnectionWithOneError) {
    LogCapture log;
    Clock::Simulate();
    FakeGameServer server;
    Noise noise;
    // This stream is dropped. Whatever memory `noise` keeps after building one is thereby part of
    // the starting value below.
    noise.MakeStream();
    int errors = 0, closedConnections = 0;
    ScopedListeners listeners;
    listeners.Add(ActionManager::Socket::OnOccurError, [&](int) { ++errors; });
    const std::size_t before = HeapBytesInUse();
    for (int sentFrames = 0; sentFrames < NoiseFrameCount(); sentFrames += 3) {
        errors = 0;
        server.Connect();
        server.Send(noise.MakeStream());
        server.Close();
        FakeGameServer::RunFrames(12);
        ASSERT_EQ(errors, 1);
        closedConnections += !SocketManager::Instance().IsLoginSocketConnected();
        // Compares with the start of the test and not with the last round, so small leaks add up
        // until they exceed 8 MiB.
        ASSERT_LT(HeapBytesInUse(), before + (8 << 20)) << "after " << sentFrames;
    }
    EXPECT_GT(closedConnections, 100);
    Clock::Reset();
}
