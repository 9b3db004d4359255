// The screens of the tours: the list, entering, the leaderboard, prizes, and tickets.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "../../SmallTables.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/sim/IndividualTours.h"
#include "career/sim/Schedules.h"
#include "career/tours/screens/TourBuyTicketUI.h"
#include "career/tours/screens/TourDetailUI.h"
#include "career/tours/screens/TourFightObtainItemsUI.h"
#include "career/tours/screens/TourNoTicketUI.h"
#include "career/tours/screens/TourRewardUI.h"
#include "career/tours/screens/TourScreens.h"
#include "career/tours/screens/TourTickets.h"
#include "career/tours/screens/TourUI.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"

using testing::ElementsAre;

namespace {
// Fixture for the tour screens. It registers the competition screens as well as the tour screens,
// because entering a tour leads through BattleStrokePlayHolesUI. Each test starts at 09:00:00 UTC
// on 10 March 2026 with the stored tour schedules cleared, and the expected countdowns are counted
// from that moment.
class Tours : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        RegisterTourScreens();
        SetTime("2026-03-10 09:00:00");
        GameLogic::IndividualTour().ClearAllScheduleForTest();
    }
    // Only moves the clock and runs no frame, so an open screen can still show the state from
    // before the change. A text that can't be parsed fails the test but doesn't stop it.
    static void SetTime(const std::string& text) {
        DateTime time;
        EXPECT_TRUE(DateTime::TryParse(text, time));
        Clock::SetUtcTicks(time.ticks);
        TimeUtils::Startup();
    }
    // Sets the time and runs for a bit more than a second, so that the screens notice it.
    static void SetTimeAndRun(const std::string& text) {
        SetTime(text);
        Run(1.1f);
    }

    // The index also counts hidden cards, unlike the positions in CardStates. A missing card or a
    // child without a TourItem throws instead of returning null.
    static TourItem& CardAt(const TourUI& list, int index) {
        return *list.tourItemList->Children().at(static_cast<std::size_t>(index))->GetOrThrow<TourItem>();
    }
    // Sums up a card as one string: the names of its visible buttons, then a space and the first
    // five characters of the countdown if that is shown. Two buttons visible at once would give
    // something like "waitenter", so comparing the string also catches a button that should be
    // hidden.
    static std::string CardState(const TourItem& card) {
        std::string state;
        for (const auto& [button, name] : {std::pair(card.waitButton.Get(), "wait"),
                                           {card.regButton.Get(), "enter"},
                                           {card.watchButton.Get(), "watch"},
                                           {card.getButton.Get(), "prize"}}) {
            if (button->GetNode()->IsActiveSelf()) state += name;
        }
        const Node* const time = card.timeText->GetNode();
        // Leaves out the seconds, because a few pass while screens open.
        return time->IsActiveSelf() ? state + " " + card.timeText->text.Get().substr(0, 5) : state;
    }
    // Hidden cards are left out, so the size of the result is the number of tours the player sees.
    static std::vector<std::string> CardStates(const TourUI& list) {
        std::vector<std::string> states;
        for (const Node* card : list.tourItemList->Children()) {
            if (card->IsActiveSelf()) states.push_back(CardState(*card->GetOrThrow<TourItem>()));
        }
        return states;
    }
    // The tests hand out tickets as good 300001 and count them here through the enum, so both have
    // to mean the same item.
    static int TicketCount() { return GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS); }
    // The page is created by the click, so a second has to run before it can be fetched.
    static TourDetailUI& OpenCard(const TourUI& list, int index) {
        CardAt(list, index).tourItemButton->Click();
        Run(1);
        return *ui().GetPanel<TourDetailUI>();
    }
};

// Follows the second card through its whole life: refused without a ticket, entered, ended, prizes
// taken, and replaced by the next event.
TEST_F(Tours, TourCanBePlayedFromEntryToPrizes) {
    TourUI& list = Open<TourUI>();
    // Seen from 09:00, the second tour closes at about 10:00 and the third at about 14:00, while
    // the first opens at about 16:00 and the fourth at about 12:00. The later times in these tests
    // are chosen to lie just past those ends.
    EXPECT_THAT(CardStates(list), ElementsAre("wait 07:00", "enter 01:00", "enter 05:00", "wait 03:00"));
    EXPECT_TRUE(list.normalTopTitle->IsActive());

    TourDetailUI& page = OpenCard(list, 1);
    EXPECT_TRUE(IsActive(page.tourRewardPanel.Get()));
    EXPECT_FALSE(page.tourRankPanel->IsActive());
    // The player has no ticket yet, so this press must lead to the offer for buying some and not
    // into the tour.
    page.registerButton->Click();
    Run(1);
    EXPECT_TRUE(ui().IsPanelShow<TourNoTicketUI>());
    ui().HidePanel<TourNoTicketUI>();
    // Two tickets although the entry costs one: if the double press paid twice, the count would
    // drop to 0 instead of 1.
    GameLogic::Item().AddGood(300001, 2, false);
    page.registerButton->Click();
    page.registerButton->Click();
    EXPECT_EQ(TicketCount(), 1) << "pressed twice, paid once";
    Run(1);
    EXPECT_TRUE(ui().IsPanelShow<BattleStrokePlayHolesUI>());
    // The ticket has already been taken by now. The page changes from the prizes to the
    // leaderboard only after the holes are confirmed here.
    ui().GetPanel<BattleStrokePlayHolesUI>()->confirmButton->Click();
    Run(1);
    EXPECT_TRUE(page.tourRankPanel->IsActive());
    EXPECT_TRUE(page.fightingText->IsActive());
    EXPECT_FALSE(IsActive(page.registerButton.Get()));
    EXPECT_EQ(page.tourRankOSA->listData().size(), 30u);
    // Only the button is compared, because the countdown follows it in the string.
    EXPECT_EQ(CardState(CardAt(list, 1)).substr(0, 5), "watch");

    SetTimeAndRun("2026-03-10 10:00:05");  // the page and the list notice the end by themselves
    EXPECT_TRUE(page.rankPopPanel->IsActive());
    EXPECT_EQ(CardState(CardAt(list, 1)), "prize");
    // Both presses come before a frame runs, so the second one meets a page that hasn't been
    // redrawn.
    page.getButton->Click();
    page.getButton->Click();
    Run(1);
    const auto* prizes = FindScreen<TourFightObtainItemsUI>();
    // Has to be an ASSERT, since the lines below use the pointer.
    ASSERT_TRUE(prizes && prizes->GetNode()->IsActive());
    EXPECT_TRUE(prizes->rankPanel->IsActive());
    EXPECT_TRUE(page.endText->IsActive());
    prizes->closeBtn->Click();
    Run(1);
    page.closeButton->Click();
    Run(1);
    // A few seconds after 10:00:05 a little less than ten hours remain, so the next event starts
    // at about 20:00.
    EXPECT_EQ(CardState(CardAt(list, 1)), "wait 09:59") << "the next event of this slot";
}

// Covers a tour that ends while its page is open and the player hasn't entered. There are no
// prizes to wait for, so the page closes and the card moves on to the next event at once.
TEST_F(Tours, EndedTourWithoutThePlayerIsReplaced) {
    TourUI& list = Open<TourUI>();
    TourDetailUI& page = OpenCard(list, 1);
    GameLogic::Item().AddGood(300001, 1, false);
    // SetTime without a run is essential here: with SetTimeAndRun the page could react to the end
    // before the button is pressed.
    SetTime("2026-03-10 10:00:05");
    page.registerButton->Click();  // the screen hasn't noticed the end yet
    EXPECT_EQ(NewestTip(), "This one has closed. The next is on its way.");
    // The refused entry must not use up the ticket.
    EXPECT_EQ(TicketCount(), 1);
    Run(1);
    EXPECT_FALSE(ui().IsPanelShow<TourDetailUI>());
    EXPECT_EQ(CardState(CardAt(list, 1)), "wait 09:59");
    SetTime("2026-03-10 14:00:00");  // the third tour is in its last second, so the next one isn't due yet
    // Raised by hand instead of calling Run, so that the list is refreshed at exactly 14:00:00.
    ActionManager::Update::OnSecondUpdate.Raise();
    // The exact match also shows that the countdown is hidden, because a visible one would add at
    // least a space.
    EXPECT_EQ(CardState(CardAt(list, 2)), "enter");
    SetTimeAndRun("2026-03-10 14:00:05");
    EXPECT_EQ(CardState(CardAt(list, 2)), "wait 09:59") << "the list renews itself";
}

// The entry costs 3 tickets and the player has 1, so the offer is for the 2 that are missing, at
// 10 diamonds. It is tried first with 9 diamonds, one too few, and then with 100.
TEST_F(Tours, MissingTicketsCostDiamonds) {
    const auto& rule = ConfTable<ConfIndividualTourRule>().GetOrThrow(101);
    // Changes a copy, so the rule in the table keeps its own ticket count.
    ConfIndividualTourRule expensiveRule = rule;
    expensiveRule.TicketCount = 3;
    GameLogic::Item().AddGood(300001, 1, false);
    career_->Account().SetDiamond(9);
    TourNoTicketUI& offer = Open<TourNoTicketUI>(std::make_shared<TourNoTicketUIProperties>(expensiveRule));
    EXPECT_EQ(offer.ticketBuyNumText->text.Get() + " for " + offer.diamondCostNumText->text.Get(), "x2 for 10");
    EXPECT_EQ(offer.diamondCostNumText->color.Get(), offer.notEnoughColor.Get());
    offer.buyButton->Click();
    // A purchase that can't be paid leaves the tickets as they were and shows a tip.
    EXPECT_EQ(TicketCount(), 1);
    EXPECT_FALSE(NewestTip().empty());
    career_->Account().SetDiamond(100);
    // The offer is still open and has to compare its price with the new balance, so the event is
    // raised before the colour is checked again.
    ActionManager::Common::ResoucesChanged.Raise();
    EXPECT_EQ(offer.diamondCostNumText->color.Get(), offer.enoughColor.Get());
    offer.buyButton->Click();
    // If the second press bought again, 5 tickets and 80 diamonds would be left instead of 3 and
    // 90.
    offer.buyButton->Click();
    EXPECT_EQ(TicketCount(), 3);
    EXPECT_EQ(career_->Account().Diamond(), 90);
    Run(1);
    EXPECT_FALSE(ui().IsPanelShow<TourNoTicketUI>());
}

// The first row of the shop gives the free ticket, the others sell tickets. The light button can
// be claimed and gives way to the dark one, which only explains the wait.
TEST_F(Tours, OneTicketADayIsFree) {
    TourBuyTicketUI& shop = Open<TourBuyTicketUI>();
    // Looks the row up again on each call, so no pointer is kept while the shop changes its
    // content.
    const auto row = [&](std::size_t index) {
        return shop.content->Children().at(index)->GetOrThrow<TourBuyTicketItem>();
    };
    EXPECT_EQ(shop.content->Children().size(), 4u);
    row(0)->adLightButton->Click();
    Run(0.5f);
    EXPECT_EQ(TicketCount(), 1);
    EXPECT_FALSE(IsActive(row(0)->adLightButton.Get()));
    row(0)->adDarkButton->Click();
    EXPECT_EQ(NewestTip(), "One free ticket a day. The next is on its way.");

    // The second row sells 3 tickets for 14 diamonds: 1 + 3 makes 4 tickets, and 20 - 14 leaves 6.
    // That is too little for another purchase, so the price changes colour and the next press does
    // nothing.
    career_->Account().SetDiamond(20);
    row(1)->buyButton->Click();
    EXPECT_EQ(TicketCount(), 4);
    EXPECT_EQ(row(1)->diamondCostText->color.Get(), row(1)->notEnoughColor.Get()) << "6 are left";
    row(1)->buyButton->Click();
    EXPECT_EQ(TicketCount(), 4);

    career_->NewRole();  // another golfer of the same account
    // The claim belongs to the account and not to the golfer, so a new role gets no second ticket
    // on the same day. One second after midnight the next one can be claimed.
    EXPECT_FALSE(GameLogic::IndividualTour().ClaimFreeTicket());
    SetTime("2026-03-11 00:00:01");
    EXPECT_TRUE(GameLogic::IndividualTour().ClaimFreeTicket());
}

// The title depends on today's date, the prizes on the start of the tour.
TEST_F(Tours, ToursStartingAtEasterHaveSpecialPrizes) {
    SetTime("2027-03-25 09:00:00");
    EXPECT_TRUE(Open<TourUI>().easterTopTitle->IsActive());
    // Opens the prize table of rule 101 for a tour with the given start and tells whether the
    // third item of the first row is shown.
    const auto hasBallPrize = [](const char* start) {
        auto& table = Open<TourRewardUI>(std::make_shared<TourRewardUIProperties>(
            ConfTable<ConfIndividualTourRule>().GetOrThrow(101), Date::Parse(start)));
        const auto* first = table.tourRewardPanel->rankingRewardContent->Children().front()->GetOrThrow<RewardRow>();
        return IsActive(first->rewardItemList[2]);
    };
    EXPECT_TRUE(hasBallPrize("2027-03-25 08:00:00"));
    // The clock still stands at 25 March, so the missing item can only come from the start in May.
    EXPECT_FALSE(hasBallPrize("2027-05-25 08:00:00"));
}

// A missing table row is logged and leaves only one field on the screen empty.
TEST_F(Tours, MissingTableRowLeavesOnlyItsFieldEmpty) {
    TourUI& list = Open<TourUI>();
    // The shared pointers are copied out, so the changes below reach the same schedules that the
    // list draws. The callback has to run before GetSchedules returns, because the result is
    // handed back right after it.
    const auto tournaments = [] {
        std::vector<std::shared_ptr<MatchSchedule>> result;
        GameLogic::IndividualTour().GetSchedules([&](const auto& schedules) { result = schedules; });
        return result;
    }();
    // Breaks a different link on each of two cards: the first loses its schedule row and with it
    // the course name, the second its rule and with it the level. The third stays whole for
    // comparison.
    tournaments[0]->scheduleId = 99999;
    tournaments[1]->individualTourRuleId = 99999;
    // TakeLines also empties the log, so the count below covers only the redraw.
    log.TakeLines();
    list.OnPropertiesSet();
    EXPECT_EQ(log.TakeLines().size(), 2u) << "the card and its course";
    EXPECT_EQ(CardAt(list, 0).courseCard->courseNameText->text.Get(), "");
    EXPECT_EQ(CardAt(list, 1).levelText->text.Get(), "");
    EXPECT_NE(CardAt(list, 1).courseCard->courseNameText->text.Get(), "");
    EXPECT_NE(CardAt(list, 2).levelText->text.Get(), "");

    // A table with a header and no rows. When the third tour ends at 14:00, no rule is left to
    // create its next event, and the card has to disappear.
    SetTable<ConfIndividualTourRule>("Id\n");
    SetTimeAndRun("2026-03-10 14:00:05");
    // Drops what was logged when the event was first found missing. The three seconds that follow
    // must add nothing, or the log would fill up while the list is open.
    log.TakeLines();
    EXPECT_FALSE(CardAt(list, 2).GetNode()->IsActive()) << "no rule has an event for this slot";
    Run(3);
    EXPECT_THAT(log.TakeLines(), testing::IsEmpty()) << "the missing event isn't asked for again";
}
}  // namespace
