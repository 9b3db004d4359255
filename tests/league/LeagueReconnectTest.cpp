// Visits the league again and again. Each time the connection breaks one message later, on the way to the server or
// back, between two messages or in the middle of one.
#include "data/conf/ConfPeopleEnums.h"
#include "league/BreakableConnection.h"
#include "league/LeagueGame.h"

namespace {
// Puts a breakable connection between game and server: the game is given the connection's port,
// and the connection passes everything on to the server's own port. VisitLeague sends the same
// kinds of messages each time, so counting them is enough to choose where to break.
class LeagueReconnect : public LeagueGame {
protected:
    LeagueReconnect() {
        // Replaces the handler from the base constructor, which has already run. No login has
        // happened yet, so the first one already takes the detour.
        TheAppCallbacks().StartLocalGameServer = [this] { return "127.0.0.1:" + std::to_string(connection.Port()); };
    }
    void RunFrame(double seconds = 0.02) override {
        Scene::RunFrame(seconds);
        // Forwarding before and after the server's work lets a request reach the server and its
        // answer come back within one frame.
        connection.AcceptAndForward(server->Port());
        server->Work();
        connection.AcceptAndForward(server->Port());
    }
    void VisitLeague() {
        Login();
        // The number gives every visit a new name, so each one asks for a real change.
        LG::Network().SendChangeName("Visitor " + std::to_string(++visits_), nullptr);
        RunFor(0.2, 0.02);
        // A change that starts at the server, not as the answer to a request of the game.
        server->QueueCommand("give 1:1:500");
        RunFor(0.1, 0.02);
        // No frame runs between these requests, so several are under way together. The game's own
        // data changes before each is sent, so a lost request would show up as a difference from
        // the server.
        for (const char* icon : {"2", "3"}) {
            LG::Data().SetIcon(icon);
            LG::Network().SendChangeIcon(icon, nullptr);
        }
        LG::Data().SetCountry(ConfCountryEnum::DE);
        LG::Network().SendChangeCountry(static_cast<int>(ConfCountryEnum::DE), nullptr);
        RunFor(0.2, 0.02);
    }
    BreakableConnection connection;

private:
    int visits_ = 0;
};
}  // namespace

TEST_F(LeagueReconnect, PlayerStaysLoggedInOrCanLogInAgain) {
    int breakCount = 0, inLeague = 0;
    for (const bool fromServer : {false, true}) {
        for (const bool splitNextFrame : {false, true}) {
            for (int frames = 0;; ++frames) {
                connection.BreakAfterFrames(frames, fromServer, splitNextFrame);
                VisitLeague();
                // Time for the game to reconnect or give up and for masks to end, since the checks
                // below expect a settled state.
                RunFor(70);
                if (!connection.isBroken) break;  // the visit has no more frames
                ++breakCount;
                const std::string breakPosition = std::to_string(frames) + (splitNextFrame ? " and a half" : "") +
                                                  (fromServer ? " of the server" : " of the game");
                const auto events = TakeEvents();
                const auto tips =
                    std::ranges::count_if(events, [](const auto& event) { return event.starts_with("tip"); });
                // Two endings are accepted: still in the league with the same data as the server
                // and no tip, or outside it with exactly one tip.
                if (LG::Login().nowScene() == Scenes::League) {
                    const auto player = server->FindPlayer(LG::Data().UpdateData().role().uid());
                    ASSERT_TRUE(player) << breakPosition;
                    EXPECT_TRUE(AreEqual(LG::Data().UpdateData(), player->records))
                        << breakPosition << "\n"
                        << FormatForLog(LG::Data().UpdateData()) << "\n"
                        << FormatForLog(player->records);
                    EXPECT_TRUE(AreEqual(LG::Data().UpdateListData(), player->lists)) << breakPosition;
                    EXPECT_EQ(tips, 0) << breakPosition;
                    ++inLeague;
                } else {
                    EXPECT_EQ(tips, 1) << breakPosition;
                }
                EXPECT_FALSE(IsMasked()) << breakPosition;
                LG::Login().GoToLoading();
                // Drops the events of leaving, so that tips are not counted in the next round.
                TakeEvents();
                EXPECT_TRUE(Login()) << breakPosition << ": the next press";
                LG::Login().GoToLoading();
                TakeEvents();
            }
            LG::Login().GoToLoading();
            TakeEvents();
        }
    }
    // If the connection never broke, the loops would end at once without checking anything. These
    // limits prevent such an empty pass; of 41 breaks, at least 21 must end in the league.
    EXPECT_GT(breakCount, 30);
    EXPECT_GT(inLeague, breakCount / 2);
}
