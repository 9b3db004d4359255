// Sponsors and boosts cost what is shown, and a refused purchase costs nothing.
#include "../../CareerScreensTest.h"
#include "career/progression/screens/LuckyBallWorkingUI.h"
#include "career/progression/screens/OfferUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/SponsorUI.h"
#include "ui/common/screens/ObtainItemsUI.h"

namespace {
// Checks the purchases for diamonds: sponsor offers that bring money, and boosts that can be
// upgraded. Each test sets the balance, opens the screen, clicks, and compares the change in the
// career data with what the screen showed. Prices are read from the screen's own texts, so the
// shown price and the charged one are compared directly.
class OfferScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
    }
};
}  // namespace

TEST_F(OfferScreens, SponsorGivesMoneyOnlyForEnoughDiamonds) {
    const int price = std::stoi(Open<SponsorUI>().offerItems[0]->diamondValue->text.Get());
    // One diamond too few and exactly enough are the two sides of the limit; the exact price must
    // leave a balance of 0.
    for (const int diamonds : {price - 1, price}) {
        SCOPED_TRACE(diamonds);
        career_->Account().SetDiamond(diamonds);
        // Only the difference is compared, as the player's starting money and that of the first
        // pass are not reset.
        const auto money = career_->Role().money;
        const SponsorUI& page = Open<SponsorUI>();
        page.offerItems[0]->btn->Click();
        Run(1);
        const bool paid = diamonds == price;
        EXPECT_EQ(career_->Role().money - money, paid ? 50'000 : 0);
        EXPECT_EQ(career_->Account().Diamond(), paid ? 0 : diamonds);
        EXPECT_EQ(IsScreenOpen<ObtainItemsUI>(), paid);
        // A purchase closes the page and shows the reward, while a refusal leaves it open for
        // another choice.
        EXPECT_EQ(IsActive(&page), !paid);
        if (!paid) {
            EXPECT_EQ(NewestTip(), "Not enough: Diamonds.");
        }
    }
}

TEST_F(OfferScreens, MissingOfferHidesOnlyItsCard) {
    // Row 1002 is left out between its neighbours, and the two remaining rewards differ, 5 and 7,
    // so they can be told apart.
    SetTable<ConfExchange>("Id,Name,Diamond,Reward\n1001,a,mpooebljdnkk,1:1:5\n1003,c,mpooebljdnkk,1:1:7\n");
    // Drops earlier messages, so that the one found below was written while the page opened.
    log.TakeLines();
    const SponsorUI& page = Open<SponsorUI>();
    EXPECT_THAT(log.TakeLines(), testing::Contains(testing::HasSubstr("ConfExchange is null, id = 1002")));
    EXPECT_FALSE(IsActive(page.offerItems[1]));
    const auto money = career_->Role().money;
    career_->Account().SetDiamond(1000);
    page.offerItems[2]->btn->Click();
    // 7 and not 5: the third card keeps offer 1003 and does not move up into the gap.
    EXPECT_EQ(career_->Role().money - money, 7);
}

TEST_F(OfferScreens, RunningBoostShowsItsRoundsAndItsUpgrade) {
    // An upgrade is offered only if it is worth more than what is left. In the third row 50 x 30 =
    // 1500 beats 100 x 10 = 1000, so there is none.
    const struct {
        int percent, rounds;
        const char *name, *now, *next;  // empty: no boost is shown
    } rows[] = {{20, 7, "Ten good rounds", "Exp +20%\nRounds: 7", "Exp +50%\nRounds: 10"},
                {50, 1, "Ten great rounds", "Exp +50%\nRounds: 1", "Exp +100%\nRounds: 10"},
                // From the shop: worth more than a boost of 100 % for 10 rounds.
                {50, 30, "Experience boost", "Exp +50%\nRounds: 30", ""},
                {100, 9, "Ten golden rounds", "Exp +100%\nRounds: 9", ""},
                // From an old save: no offer has it.
                {10, 15, "Experience boost", "Exp +10%\nRounds: 15", ""}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.percent);
        // A reference to the role's own data. It is filled before the page opens, and the upgrade
        // click later overwrites it.
        LuckyBallData& activeBoost = career_->Role().luckyBallData;
        activeBoost.AddRate = row.percent;
        activeBoost.LeftCount = row.rounds;
        career_->Account().SetDiamond(10'000);
        const LuckyBallWorkingUI& page = Open<LuckyBallWorkingUI>();
        // The first character of an empty string is the terminating zero, so this is false when no
        // next boost is expected.
        const bool canUpgrade = *row.next;
        EXPECT_EQ(page.nowCheerItem->nameText->text.Get(), row.name);
        EXPECT_EQ(page.nowCheerItem->effectText->text.Get(), row.now);
        EXPECT_EQ(IsActive(page.nextCheerItem), canUpgrade);
        EXPECT_EQ(IsActive(page.upgradeBtn), canUpgrade);
        EXPECT_EQ(IsActive(page.confirmBtn), !canUpgrade);
        if (!canUpgrade) continue;
        EXPECT_EQ(page.nextCheerItem->effectText->text.Get(), row.next);
        // The cost is shown as a negative number, so the sign is turned to get the price.
        const int price = -std::stoi(page.upgradeCostText->text.Get());
        page.upgradeBtn->Click();
        // The new boost replaces the old one and does not add to it: 7 rounds left become 10, not
        // 17.
        EXPECT_EQ(page.nowCheerItem->effectText->text.Get(), row.next);
        EXPECT_EQ(career_->Account().Diamond(), 10'000 - price);
    }
}
