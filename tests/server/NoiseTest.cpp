// Sends damaged data to the server.
#include <gmock/gmock.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Clock.h"
#include "protocol/Noise.h"
#include "server/Peer.h"

TEST(NoiseTest, DamagedStreamsDoNotDisturbOtherPlayers) {
    LogCapture log;
    const TempFolder folder;
    AutoLoadConf::LoadAll();
    Clock::Simulate();
    LeagueServer server({.folder = folder / "League"});
    Peer calm(server, "calm");
    calm.Login();
    Noise noise;
    // The first stream is thrown away, so that memory allocated once for making streams is already
    // part of `before`.
    noise.MakeStream();
    int closedConnections = 0;
    const std::size_t before = HeapBytesInUse();
    for (int sent = 0; sent < NoiseFrameCount(); sent += 3) {
        Peer loud(server, "loud");
        // About half of the connections log in first, so the noise arrives both from strangers and
        // from a known player.
        if (noise.RandomBelow(2)) loud.Login();
        loud.SendBytes(noise.MakeStream());
        loud.Receive();
        closedConnections += loud.closed;
        // Checks after every tenth connection that the calm player still gets answers and that the
        // heap has grown by less than 8 MiB.
        if (sent % 30 == 0) {
            ASSERT_EQ(calm.SendRequest(proto::TestReq()).code, 0);
            ASSERT_LT(HeapBytesInUse(), before + (8 << 20)) << "after " << sent;
        }
    }
    // Makes sure that the noise was bad enough for the server to close connections.
    EXPECT_GT(closedConnections, 100);
    for (const std::string& line : log.TakeLines()) EXPECT_EQ(line.find("LeagueServer"), line.npos) << line;
    EXPECT_EQ(calm.SendRequest(proto::GetCupRankReq()).code, 0);
    EXPECT_FALSE(calm.closed);
    Clock::Reset();
}
