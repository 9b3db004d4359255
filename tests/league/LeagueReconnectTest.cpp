// Visits the league again and again. Each time the connection breaks one message later, on the way to the server or
// back, between two messages or in the middle of one.
#include "league/BreakableConnection.h"
#include "league/LeagueGame.h"

namespace {
class LeagueReconnect : public LeagueGame {
protected:
    LeagueReconnect() {
        TheAppCallbacks().StartLocalGameServer = [this] { return "127.0.0.1:" + std::to_string(line.Port()); };
    }
    void Frame(double seconds = 0.02) override {
        Scene::RunFrame(seconds);
        line.Work(server->Port());
        server->Work();
        line.Work(server->Port());
    }
    void Visit() {
        Login();
        LG::Network().SendChangeName("Visitor " + std::to_string(++visits_), nullptr);
        Pass(0.2, 0.02);
        server->QueueCommand("give 1:1:500");
        Pass(0.1, 0.02);
        for (const char* icon : {"2", "3"}) {
            LG::Data().SetIcon(icon);
            LG::Network().SendChangeIcon(icon, nullptr);
        }
        LG::Data().SetCountry(ConfCountryEnum::DE);
        LG::Network().SendChangeCountry(static_cast<int>(ConfCountryEnum::DE), nullptr);
        Pass(0.2, 0.02);
    }
    BreakableConnection line;

private:
    int visits_ = 0;
};
}  // namespace

TEST_F(LeagueReconnect, PlayerStaysLoggedInOrCanLogInAgain) {
    int cuts = 0, inLeague = 0;
    for (const bool fromServer : {false, true}) {
        for (const bool half : {false, true}) {
            for (int frames = 0;; ++frames) {
                line.BreakAfter(frames, fromServer, half);
                Visit();
                Pass(70);
                if (!line.isBroken) break;  // the visit has no more frames
                ++cuts;
                const std::string where = std::to_string(frames) + (half ? " and a half" : "") +
                                          (fromServer ? " of the server" : " of the game");
                const auto events = Events();
                const auto tips =
                    std::ranges::count_if(events, [](const auto& event) { return event.starts_with("tip"); });
                if (LG::Login().nowScene() == Scenes::League) {
                    const auto player = server->Find(LG::Data().UpdateData().role().uid());
                    ASSERT_TRUE(player) << where;
                    EXPECT_TRUE(Equal(LG::Data().UpdateData(), player->records))
                        << where << "\n"
                        << LogText(LG::Data().UpdateData()) << "\n"
                        << LogText(player->records);
                    EXPECT_TRUE(Equal(LG::Data().UpdateListData(), player->lists)) << where;
                    EXPECT_EQ(tips, 0) << where;
                    ++inLeague;
                } else {
                    EXPECT_EQ(tips, 1) << where;
                }
                EXPECT_FALSE(IsMasked()) << where;
                LG::Login().GoToLoading();
                Events();
                EXPECT_TRUE(Login()) << where << ": the next press";
                LG::Login().GoToLoading();
                Events();
            }
            LG::Login().GoToLoading();
            Events();
        }
    }
    EXPECT_GT(cuts, 30);
    EXPECT_GT(inLeague, cuts / 2);
}
