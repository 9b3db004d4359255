// A game that buys without pause is killed again and again: what was paid for is there, once. KILLS=5000 ./test
// purchase_kill runs longer.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "shop/ShopTest.h"

namespace {
class PurchaseKill : public ShopTest {
protected:
    PurchaseKill() {  // the real disk, and the golfer on it
        Files::UseDisk(nullptr);
        SaveData(golfer_.Account());
        SaveData(FastLink::RoleMiniData());
        SaveData(golfer_.Role());
        StartProgram();
    }
    // The game as after its start: all it knows comes from the disk.
    void StartAgain() {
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
            StartAgain();
            TheLocalAnswers().storeTwice = random() % 2;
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
        StartAgain();
        Run(61);
        ASSERT_EQ(Open(), 0);
        ASSERT_EQ(golfer_.Account().Diamond(), 5 * Orders());
        ASSERT_EQ(golfer_.Role().goods.Get(900001), 2 * Orders());
    }
    EXPECT_GT(Orders(), 0);
    std::printf("note: %d kills, %d orders, %d of them open at the kill\n", kills, Orders(), openAtTheEnd);
}
}  // namespace
