// Head-to-head matches as two players without a game live through them.
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpMatches.h"
#include "server/Duellist.h"
#include "server/League.h"
#include "server/Verdict.h"

using testing::ElementsAre;

namespace {
class Duel : public League {
protected:
    // Until all of them have seen the end of their match; the seconds that it took.
    double Play(std::initializer_list<Duellist*> players, double most = 600) {
        double passed = 0;
        const auto isOver = [](const Duellist* player) { return player->end.has_value(); };
        while (!std::ranges::all_of(players, isOver) && passed < most) {
            Clock::NextFrame(0.5);
            passed += 0.5;
            for (int i = 0; i < 3; ++i) server->Work();
            for (Duellist* const player : players) player->Turn();
        }
        return passed;
    }
    void Wait(double seconds, std::initializer_list<Duellist*> players) {
        for (; seconds > 0; seconds -= 0.5) {
            Clock::NextFrame(0.5);
            for (int i = 0; i < 3; ++i) server->Work();
            for (Duellist* const player : players) player->Hear();
        }
    }
    Wishes& WishesOf(const Duellist& player) { return server->Find(player.uid)->wishes; }
    static std::int64_t Gold(const Duellist& player) { return player.peer->records.user().gold(); }
};
}  // namespace

TEST_F(Duel, AMatchAgainstTheMachineIsPlayedToItsEnd) {
    Duellist ann(*server, "ann");
    ann.Search();
    Wait(4, {&ann});
    EXPECT_FALSE(ann.game);
    EXPECT_EQ(Gold(ann), 200);
    Wait(2, {&ann});
    ASSERT_TRUE(ann.game);
    EXPECT_EQ(Gold(ann), 150);
    EXPECT_LE(ann.game->role2().uid(), MAX_NPC_ID);
    const double seconds = Play({&ann});
    ASSERT_TRUE(ann.end);
    EXPECT_LT(seconds, 180);
    const bool won = ann.end->winner() == ann.uid;
    EXPECT_EQ(Gold(ann), won ? 250 : 150);
    EXPECT_EQ(ann.peer->records.role().cup(), won ? 20 : 0);
    EXPECT_EQ(ann.peer->records.role().win() + ann.peer->records.role().lose(), 1);
    EXPECT_EQ(ann.refusals, 0);
}
