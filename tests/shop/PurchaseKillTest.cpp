// Kills a game that keeps buying, and the league's server, again and again. The goods of each paid order must be there
// exactly once. KILLS=5000 ./test purchase_kill runs longer.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "data/conf/AutoLoadConf.h"
#include "shop/LeagueServerProcess.h"
#include "shop/ShopTest.h"

namespace {
class PurchaseKill : public ShopTest {
protected:
    // Uses the real disk, and saves the golfer there.
    PurchaseKill() {
        Files::UseDisk(nullptr);
        // The disk must hold the golfer before the first fork, because the child begins with
        // RestartGame, which reloads everything from there.
        SaveData(golfer_.Account());
        SaveData(FastLink::RoleMiniData());
        SaveData(golfer_.Role());
        StartProgram();
    }
    // Puts the game into its state after a start: it only knows what is on the disk.
    void RestartGame() {
        golfer_.Reload();
        StartProgram();
    }
};

TEST_F(PurchaseKill, GoodsMatchPaymentsAfterEachKill) {
    std::minstd_rand random(std::random_device{}());
    const char* const killCountText = std::getenv("KILLS");
    const int kills = killCountText ? std::atoi(killCountText) : 200;
    int openAtKill = 0;
    for (int kill = 0; kill < kills; ++kill) {
        // Through this pipe the child reports that its restart is done, so the random delay before
        // the kill is spent on buying.
        int startedPipe[2];
        ASSERT_EQ(pipe(startedPipe), 0);
        const pid_t gamePid = fork();
        if (gamePid == 0) {
            RestartGame();
            // The child draws from its own copy of the generator; the parent's sequence does not
            // advance.
            TheLocalServiceBehavior().storeRepeatsEvents = random() % 2;
            if (write(startedPipe[1], "!", 1) != 1) _exit(1);
            for (;;) {
                VantorIAPManager::Purchase("season");
                Run(61);
            }
        }
        char startedByte = 0;
        // With the parent's write end closed, read returns 0 if the child dies early, instead of
        // blocking forever.
        close(startedPipe[1]);
        ASSERT_EQ(read(startedPipe[0], &startedByte, 1), 1) << "the game has ended";
        close(startedPipe[0]);
        usleep(random() % 50000);
        ::kill(gamePid, SIGKILL);
        waitpid(gamePid, nullptr, 0);

        // Counted before the restart, which grants the goods of open orders and closes them.
        openAtKill += CountOpenOrders();
        RestartGame();
        Run(61);
        ASSERT_EQ(CountOpenOrders(), 0);
        // Both sides are totals over all rounds so far. A season order brings 5 diamonds and 2 of
        // item 900001, so 40 orders must have left 200 and 80.
        ASSERT_EQ(golfer_.Account().Diamond(), 5 * CountOrders());
        ASSERT_EQ(golfer_.Role().goods.Get(900001), 2 * CountOrders());
    }
    EXPECT_GT(CountOrders(), 0);
    std::printf("note: %d kills, %d orders, %d of them open at the kill\n", kills, CountOrders(), openAtKill);
}

// Sends the checks to a real server process, which keeps the player's diamonds, instead of
// collecting them in sentChecks_.
class LeaguePurchaseKill : public PurchaseKill {
protected:
    LeaguePurchaseKill() {
        AutoLoadConf::LoadAll();
        SetTable<ConfPvpShop>(
            "Id,Type,PurchaseType,Price,Reward,ProductType,GooglePlayId\n1,1,1,$0.99,1:2:60,0,league\n");
        scene_ = "league";
        // While the server is gone, CheckOrder throws before reply is called, so the order gets no
        // answer and stays open.
        checkOrder_ = [this](const WaitCheckProduct& product, const PurchaseCallbacks::CheckReply& reply) {
            reply(league_.CheckOrder(product.receipt, product.productId, product.purchaseData->purchaseConfigId),
                  [] {});
        };
        StartLeague();
    }
    // The folder and key are the same at each start, so a new server continues with the files of
    // the killed one.
    void StartLeague() { league_.Start(Files::DataFolder() + "/League", LocalStore::ReceiptSigningKey()); }

    // The forked game holds a copy of this object, but SIGKILL ends it without destructors, so it
    // does not take the server down with it.
    LeagueServerProcess league_;
};

TEST_F(LeaguePurchaseKill, GoodsMatchPaymentsAfterEachKill) {
    std::minstd_rand random(std::random_device{}());
    const char* const killCountText = std::getenv("KILLS");
    const int kills = killCountText ? std::atoi(killCountText) : 60;
    const int diamondsBefore = league_.PlayerDiamonds();
    int openAtKill = 0;
    for (int kill = 0; kill < kills; ++kill) {
        const pid_t gamePid = fork();
        if (gamePid == 0) {
            RestartGame();
            TheLocalServiceBehavior().storeRepeatsEvents = random() % 2;
            for (;;) {
                VantorIAPManager::Purchase("league");
                Run(61);
            }
        }
        // No pipe here: the delay counts from the fork, so the kill may also hit the restart of
        // the game.
        usleep(random() % 100000);
        if (random() % 2) league_.Kill();  // the game goes on without the server for a while
        usleep(random() % 10000);
        ::kill(gamePid, SIGKILL);
        waitpid(gamePid, nullptr, 0);

        openAtKill += CountOpenOrders();
        // Also replaces a server that survived the round, so both sides start anew.
        StartLeague();
        RestartGame();
        // Several orders may be open, and the league checks them one at a time, so this allows ten
        // runs of 61 seconds but stops when none is left.
        for (int minutes = 0; minutes < 10 && CountOpenOrders() > 0; ++minutes) Run(61);
        ASSERT_EQ(CountOpenOrders(), 0);
        // The table's only row grants 60 diamonds: after 3 orders the balance must be 180 above
        // its start, whatever it was then.
        ASSERT_EQ(league_.PlayerDiamonds() - diamondsBefore, 60 * CountOrders());
    }
    EXPECT_GT(CountOrders(), 0);
    std::printf("note: %d kills, %d orders of the league, %d of them open at the kill\n", kills, CountOrders(),
                openAtKill);
}
}  // namespace
