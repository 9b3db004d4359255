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

TEST_F(PurchaseKill, GoodsAndPaymentsAreEqual) {
    std::minstd_rand random(std::random_device{}());
    const char* const wanted = std::getenv("KILLS");
    const int kills = wanted ? std::atoi(wanted) : 200;
    int openAtTheEnd = 0;
    for (int kill = 0; kill < kills; ++kill) {
        int pressed[2];
        ASSERT_EQ(pipe(pressed), 0);
        const pid_t child = fork();
        if (child == 0) {
            RestartGame();
            TheLocalServiceBehavior().storeRepeatsEvents = random() % 2;
            if (write(pressed[1], "!", 1) != 1) _exit(1);
            for (;;) {
                VantorIAPManager::Purchase("season");
                Run(61);
            }
        }
        char sign = 0;
        close(pressed[1]);
        ASSERT_EQ(read(pressed[0], &sign, 1), 1) << "the game has ended";
        close(pressed[0]);
        usleep(random() % 50000);
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        openAtTheEnd += Open();
        RestartGame();
        Run(61);
        ASSERT_EQ(Open(), 0);
        ASSERT_EQ(golfer_.Account().Diamond(), 5 * Orders());
        ASSERT_EQ(golfer_.Role().goods.Get(900001), 2 * Orders());
    }
    EXPECT_GT(Orders(), 0);
    std::printf("note: %d kills, %d orders, %d of them open at the kill\n", kills, Orders(), openAtTheEnd);
}

class LeaguePurchaseKill : public PurchaseKill {
protected:
    LeaguePurchaseKill() {
        AutoLoadConf::LoadAll();
        SetTable<ConfPvpShop>(
            "Id,Type,PurchaseType,Price,Reward,ProductType,GooglePlayId\n1,1,1,$0.99,1:2:60,0,league\n");
        scene_ = "league";
        check_ = [this](const WaitCheckProduct& product, const PurchaseCallbacks::CheckReply& reply) {
            reply(league_.Check(product.receipt, product.productId, product.purchaseData->purchaseConfigId), [] {});
        };
        StartLeague();
    }
    void StartLeague() { league_.Start(Files::DataFolder() + "/League", LocalStore::ReceiptKey()); }

    LeagueServerProcess league_;
};

TEST_F(LeaguePurchaseKill, GoodsAndPaymentsAreEqual) {
    std::minstd_rand random(std::random_device{}());
    const char* const wanted = std::getenv("KILLS");
    const int kills = wanted ? std::atoi(wanted) : 60;
    const int before = league_.Diamonds();
    int openAtTheEnd = 0;
    for (int kill = 0; kill < kills; ++kill) {
        const pid_t game = fork();
        if (game == 0) {
            RestartGame();
            TheLocalServiceBehavior().storeRepeatsEvents = random() % 2;
            for (;;) {
                VantorIAPManager::Purchase("league");
                Run(61);
            }
        }
        usleep(random() % 100000);
        if (random() % 2) league_.Kill();  // the game goes on without the server for a while
        usleep(random() % 10000);
        ::kill(game, SIGKILL);
        waitpid(game, nullptr, 0);

        openAtTheEnd += Open();
        StartLeague();
        RestartGame();
        for (int minutes = 0; minutes < 10 && Open() > 0; ++minutes) Run(61);
        ASSERT_EQ(Open(), 0);
        ASSERT_EQ(league_.Diamonds() - before, 60 * Orders());
    }
    EXPECT_GT(Orders(), 0);
    std::printf("note: %d kills, %d orders of the league, %d of them open at the kill\n", kills, Orders(),
                openAtTheEnd);
}
}  // namespace
