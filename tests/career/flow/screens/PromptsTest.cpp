// The prompts on the career's home page, and the calendar, with the game's own templates: their buttons, what these
// change, and which prompt comes next.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/RoundController.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/flow/screens/HonorGetUI.h"
#include "career/flow/screens/LeaguePromoteRegUI.h"
#include "career/flow/screens/MatchCdListUI.h"
#include "career/flow/screens/MatchCdUI.h"
#include "career/lobby/screens/CalendarUI.h"
#include "career/lobby/screens/RecoverUI.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/DraftManager.h"
#include "career/sim/Messages.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
class Prompts : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        Templates::Add<CalendarUI>();
        Templates::Add<RecoverUI>();
    }
    int Diamonds() { return career_->Account().Diamond(); }
};

// ── the wait before a season ──

class SeasonCooldown : public Prompts {
protected:
    // The end of a cooldown is stored by the golfer's age, so the age is set to the same 19 as the
    // key. Otherwise the screen would find no entry.
    void StartCooldown(int seconds) {
        career_->Summary().age = 19;
        career_->Role().cdTime[19] = TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(seconds);
    }
};

TEST_F(SeasonCooldown, CountsDownAndClosesByItself) {
    StartCooldown(125);
    const MatchCdUI& screen = Open<MatchCdUI>();
    // 125 s are 2 minutes and 5 seconds.
    EXPECT_THAT(screen.desc->text.Get(), HasSubstr("00:02:05"));
    EXPECT_EQ(screen.diamondNum->text.Get(), "-2");
    // Moves the time on without running frames. The Run after it lets the screen notice, and
    // counts as well: 61 s have passed then, and the 64 s left cost 1 diamond rather than 2.
    Clock::Advance(60);
    Run(1);
    EXPECT_EQ(screen.diamondNum->text.Get(), "-1");
    Clock::Advance(61);
    Run(1);
    // 60 + 1 + 61 + 1 = 123 of the 125 s have passed, so the screen must still be there. The next
    // 2 s reach the end.
    EXPECT_TRUE(IsActive(&screen));
    Run(2);
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_EQ(GameLogic::Round().CheckSeasonCD(), GameState::COMMON);
}

TEST_F(SeasonCooldown, EndsForDiamonds) {
    StartCooldown(180);
    // One diamond less than the price of 2, so the price is red and the click must neither close
    // the screen nor end the cooldown.
    career_->Account().SetDiamond(1);
    MatchCdUI& screen = Open<MatchCdUI>();
    EXPECT_EQ(screen.diamondNum->color, screen.red.Get());
    screen.diamondBtn->Click();
    Run(0.1);
    EXPECT_EQ(NewestTip(), "Not enough diamonds.");
    EXPECT_TRUE(IsActive(&screen));
    EXPECT_NE(GameLogic::Round().CheckSeasonCD(), GameState::COMMON);

    // The screen stays open while the balance changes, so the colour of the price must follow by
    // itself.
    career_->Account().SetDiamond(10);
    Run(1);
    EXPECT_EQ(screen.diamondNum->color, screen.normal.Get());
    screen.diamondBtn->Click();
    EXPECT_FALSE(IsActive(&screen));
    // Almost 3 minutes are left, and the price is still 2: 10 - 2 = 8.
    EXPECT_EQ(Diamonds(), 8);
    EXPECT_EQ(GameLogic::Round().CheckSeasonCD(), GameState::COMMON);
}

TEST_F(SeasonCooldown, EndsByVideoWhenDiamondsAreNotAccepted) {
    // The row with the golfer's age applies. CanClear is 0 for 19, which hides the diamond button
    // and leaves the video as the way out.
    SetTable<ConfMatchCD>("Id,SeasonName,CdName,CdTime,CanClear\n19,a,b,300,0\n20,a,b,300,1\n");
    StartCooldown(180);
    MatchCdUI& screen = Open<MatchCdUI>();
    EXPECT_FALSE(IsActive(screen.diamondBtn));
    screen.adBtn->Click();
    // The reward of a video arrives a moment after the click, while paying with diamonds closes
    // the screen at once.
    Run(0.1);
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_EQ(GameLogic::Round().CheckSeasonCD(), GameState::COMMON);

    const MatchCdListUI& list = Open<MatchCdListUI>();
    const auto row = [&](int index) { return list.matchCdOSA->FindViewsHolder(index)->Item(); };
    // Joining the two texts checks both rows in one expectation: the first says Yes, the second
    // No.
    EXPECT_EQ(row(0)->canWatchAd->text.Get() + row(1)->canWatchAd->text.Get(), "YesNo");
    EXPECT_TRUE(row(0)->lightImage->IsActive() && row(1)->darkImage->IsActive());
}

TEST_F(SeasonCooldown, IsNotShownForAnotherGolfer) {
    StartCooldown(180);
    Open<MatchCdUI>().closeBtn->Click();
    // Without the entry for age 19 the second showing has nothing to count down. It must hide both
    // buttons and clear the text, not keep what the first showing left there.
    career_->Role().cdTime.clear();
    MatchCdUI& screen = Open<MatchCdUI>();
    EXPECT_FALSE(IsActive(screen.diamondBtn) || IsActive(screen.adBtn));
    EXPECT_EQ(screen.desc->text.Get(), "");
    EXPECT_THAT(career_->log.TakeLines(LogLevel::Error), ElementsAre(HasSubstr("cdTime not found, age = 19")));
}

// ── energy and form ──

class Recovery : public Prompts {
protected:
    // Stamps the energy with the current time, so the given value counts from now and not from an
    // earlier moment.
    void SetEnergyAndForm(int energy, int form) {
        career_->Role().energy = energy;
        career_->Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        career_->Role().status = form;
    }
    // Takes the message by value because it changes the expiry date. The list then gets this copy,
    // which is valid for the golfer's current day.
    void AddMessage(MessageBase message) {
        message.Expiredtime = FastLink::Today();
        career_->Role().messageList.push_back(std::move(message));
    }
    static ScreenPropertiesPtr MakeRecoverData(MessageKind kind) { return std::make_shared<VORecoverData>(kind); }
};

TEST_F(Recovery, PriceDependsOnMissingEnergyOrForm) {
    struct Case {
        MessageKind kind;
        int energy, form;
        bool isVideoOffered;
        int price, energyAfter, formAfter;
    };
    using enum MessageKind;
    // Full energy is 200 and full form is 100. Energy costs 1 diamond for every 2 points missing,
    // rounded up: 50 missing cost 25, and 1 missing costs 1. Form costs 1 diamond a point: from 70
    // it is 30. Diamonds always fill up the one value and leave the other alone. The video is
    // missing only in the row with form 70 and energy to spare.
    const Case cases[] = {{HpNotEnoughMessage, 150, 70, true, 25, 200, 70},
                          {HpNotEnoughMessage, 199, 70, true, 1, 200, 70},
                          {StatusBadMessage, 150, 70, false, 30, 150, 100},
                          {StatusBadMessage, 150, 50, true, 50, 150, 100}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.price);
        // Balance, energy and form are set anew in each round, since the purchase in the round
        // before changed them.
        career_->Account().SetDiamond(100);
        SetEnergyAndForm(c.energy, c.form);
        RecoverUI& screen = Open<RecoverUI>(MakeRecoverData(c.kind));
        EXPECT_EQ(IsActive(screen.videoBtn), c.isVideoOffered);
        EXPECT_EQ(screen.diamondText->text.Get(), "-" + std::to_string(c.price));
        screen.diamondBtn->Click();
        EXPECT_FALSE(IsActive(&screen));
        EXPECT_EQ(Diamonds(), 100 - c.price);
        EXPECT_EQ(GameLogic::Role().GetEnergy(), c.energyAfter);
        EXPECT_EQ(career_->Role().status, c.formAfter);
    }
}

TEST_F(Recovery, ShowsTodaysFormAndTheFormAfterEachOffer) {
    // From form 50 a video leads to 80 and diamonds lead to 100, so the three icons must all
    // differ.
    SetEnergyAndForm(200, 50);
    const RecoverUI& screen = Open<RecoverUI>(MakeRecoverData(MessageKind::StatusBadMessage));
    // The name of the sprite tells the pictures apart without comparing pixels.
    const auto pictureOf = [](const Field<Image>& icon) { return icon->sprite.Get()->name; };
    EXPECT_EQ(pictureOf(screen.iconImageState), "SpriteAtlas/status/2");   // bad
    EXPECT_EQ(pictureOf(screen.videoFormIcon), "SpriteAtlas/status/1");    // usual
    EXPECT_EQ(pictureOf(screen.diamondFormIcon), "SpriteAtlas/status/0");  // good
}

TEST_F(Recovery, SaysWhatBadFormCostsToday) {
    // Form 30 has a loss in percent to report today. At 60 the prompt gives the general rule
    // without a number.
    const struct {
        int form;
        const char* rule;
    } rows[] = {{30, "Every round costs form. Today, bad form takes 30% off your abilities."},
                {60, "Every round costs form, and bad form costs strokes."}};
    for (const auto& row : rows) {
        SetEnergyAndForm(200, row.form);
        EXPECT_EQ(Open<RecoverUI>(MakeRecoverData(MessageKind::StatusBadMessage)).formRule->text.Get(), row.rule);
    }
}

TEST_F(Recovery, WithoutEnoughDiamondsChangesNothing) {
    // One diamond short: 195 points of energy are missing, and half of that, rounded up, is 98.
    career_->Account().SetDiamond(97);
    SetEnergyAndForm(5, 70);
    RecoverUI& screen = Open<RecoverUI>(MakeRecoverData(MessageKind::HpNotEnoughMessage));
    EXPECT_EQ(screen.diamondText->color, screen.notEnoughColor.Get());
    screen.diamondBtn->Click();
    Run(0.1);
    EXPECT_EQ(NewestTip(), "Not enough diamonds.");
    EXPECT_TRUE(IsActive(&screen));
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 5);
    screen.videoBtn->Click();
    Run(0.1);
    EXPECT_FALSE(IsActive(&screen));
    // A video adds 180 points, 5 + 180 = 185, and doesn't fill the energy up to 200 as diamonds
    // do. It costs nothing, so the 97 diamonds stay.
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 185);
    EXPECT_EQ(Diamonds(), 97);
}

// A video takes a while. The player may have opened another prompt before its reward arrives.
TEST_F(Recovery, VideoRestoresEnergyEvenWhileFormPromptIsOpen) {
    SetEnergyAndForm(5, 50);
    RecoverUI& screen = Open<RecoverUI>(MakeRecoverData(MessageKind::HpNotEnoughMessage));
    // Keeps a copy of the callback, so the test can deliver the reward by hand after the prompt
    // was closed, as a slow video would.
    const auto reward = screen.videoBtn->rewardCallback;
    screen.closeBtn->Click();
    Run(0.5);
    // The same screen object now shows the form prompt, so the old reward can't rely on what the
    // screen currently displays.
    Open<RecoverUI>(MakeRecoverData(MessageKind::StatusBadMessage));
    reward();
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 185);
    // The late reward belongs to energy. It must leave the form at 50 and must not close the form
    // prompt.
    EXPECT_EQ(career_->Role().status, 50);
    EXPECT_TRUE(IsActive(&screen));

    const auto lateReward = screen.videoBtn->rewardCallback;
    career_->Account().SetDiamond(100);
    // Pays 50 diamonds to lift the form from 50 to 100. The video alone would have led to 80, so a
    // late reward that simply stored this value would take away 20 points.
    screen.diamondBtn->Click();
    lateReward();
    EXPECT_EQ(career_->Role().status, 100);  // the recovery that was paid for stays
}

TEST_F(Recovery, FormPromptFollowsEnergyPrompt) {
    SetEnergyAndForm(5, 50);
    AddMessage(Messages::HpNotEnough());
    AddMessage(Messages::StatusBad());
    // Puts a draft invitation among the results of the day, so the prompts for energy and form
    // have to wait for the pages before them.
    FastLink::Result().SafeAdd(
        std::make_shared<DraftSignUpResult>(ConfEventEnum::DraftSignUp, ConfMatchEnum::CGL, 0, 0));
    // Starts the chain of pages. From here each page is opened by closing the one before, and the
    // short runs give the next one time to appear.
    RoundController::Instance().GotoNextRound();
    Run(0.5);
    LeaguePromoteRegUI& draft = *ui().GetPanel<LeaguePromoteRegUI>();
    // Asserts rather than expects, since clicking on a page that never opened would say nothing
    // about the order.
    ASSERT_TRUE(IsActive(&draft));
    draft.cancelBtn->Click();
    Run(0.5);
    ui().GetPanel<HonorGetUI>()->closeBtn->Click();  // an honour that every new golfer gets
    Run(0.5);
    RecoverUI& screen = *ui().GetPanel<RecoverUI>();
    ASSERT_TRUE(IsActive(&screen));
    EXPECT_EQ(screen.titleTxt->text.Get(), "Energy");
    screen.closeBtn->Click();
    Run(0.5);
    // Closing the energy prompt opens the form prompt in the same panel, so the panel is active
    // again and only its title tells the two apart.
    ASSERT_TRUE(IsActive(&screen));
    EXPECT_EQ(screen.titleTxt->text.Get(), "Form");
    screen.videoBtn->Click();
    Run(0.1);
    EXPECT_FALSE(IsActive(&screen));
    EXPECT_EQ(career_->Role().status, 80);
    // The energy prompt was closed without accepting an offer, and the video of the form prompt
    // must not make up for it.
    EXPECT_EQ(GameLogic::Role().GetEnergy(), 5);
}

// ── the draft ──

TEST_F(Prompts, DraftSignUpNeedsAgeAndRank) {
    struct Case {
        ConfMatchEnum matchId;
        int age, rank;  // rank 0: the golfer played no season
        bool canSignUp;
    };
    using enum ConfMatchEnum;
    // A college golfer can sign up at exactly 20, whatever the rank. In Tier_B the last rank must
    // be from 1 to 24: 25 is too low, and 0 means there is no season to judge by. Rank 24 doesn't
    // help at 19, below the minimum age of 20.
    const Case cases[] = {{CGL, 19, 0, false},    {CGL, 20, 0, true},      {CGL, 21, 0, false},  // entered by the coach
                          {Tier_B, 25, 24, true}, {Tier_B, 25, 25, false}, {Tier_B, 25, 0, false},
                          {Tier_B, 19, 24, false}};
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << static_cast<int>(c.matchId) << " " << c.age << " " << c.rank);
        career_->Summary().age = c.age;
        career_->Summary().matchId = c.matchId;
        // Clears the sign-up and the messages of the previous case, so an accepted offer can't
        // make the next one look accepted.
        career_->Role().draftSignUp = 0;
        career_->Role().messageList.clear();
        auto& seasons = career_->Role().matchData.seasons;
        seasons.clear();
        // For rank 0 the list of seasons stays empty, which is how a golfer without a season looks
        // in the data.
        if (c.rank > 0) {
            const auto season = BuildMatch(c.matchId, 1);
            // The index operator creates the golfer's entry in the season, and the next line gives
            // it the rank under test.
            season->players[FastLink::RoleId()].playerId = FastLink::RoleId();
            season->players[FastLink::RoleId()].rank = c.rank;
            seasons[c.matchId].push_back(season);
        }
        // The limit for the offer: 0 stands for no limit on the rank in college, and 24 is the
        // last rank accepted elsewhere. The draft manager and the offer on the screen get the same
        // numbers.
        const int lastRank = c.matchId == CGL ? 0 : 24;
        GameLogic::DraftManager::Instance().DraftSignUp(c.matchId, "", 20, lastRank);
        const DraftSignUpResult offer(ConfEventEnum::DraftSignUp, c.matchId, 20, lastRank);
        LeaguePromoteRegUI& screen = Open<LeaguePromoteRegUI>(std::make_shared<LeaguePromoteRegUIProperties>(offer));
        // Exactly one of the two buttons shows: one that signs up, or one that only confirms
        // having read the page.
        EXPECT_EQ(IsActive(screen.regBtn), c.canSignUp);
        EXPECT_EQ(IsActive(screen.confirmBtn), !c.canSignUp);
        (c.canSignUp ? screen.regBtn : screen.confirmBtn)->Click();
        Run(0.1);
        EXPECT_FALSE(IsActive(&screen));
        // The role stores the number of the competition signed up for, and 0 if there is none.
        EXPECT_EQ(career_->Role().draftSignUp, c.canSignUp ? static_cast<int>(c.matchId) : 0);
        if (c.canSignUp) {
            EXPECT_EQ(NewestTip(), "You are on the list. Sleep well.");
        }
        Run(2);
    }
}

// ── the calendar ──

TEST_F(Prompts, CalendarCountsDaysThenCallsBack) {
    int calls = 0;
    ui().ShowPanel<CalendarUI>(
        std::make_shared<CalendarUIProperties>(Date(2026, 9, 28), Date(2026, 10, 5), [&] { ++calls; }));
    const CalendarUI& screen = *ui().GetPanel<CalendarUI>();
    std::vector<std::string> days;
    // Looks at the calendar every 0.04 s for about 1.9 s and notes a day only when it differs from
    // the last one noted. The list therefore shows the order of the days, and a skipped or
    // repeated day would stand out.
    for (double seconds = 0; seconds < 1.9; seconds += 0.04) {
        Run(0.04);
        const std::string day = screen.monthText->text.Get().substr(0, 3) + screen.dayText->text.Get();
        if (days.empty() || days.back() != day) days.push_back(day);
    }
    // Both the first and the last day are shown, 8 in all for a week, and the month changes along
    // with the day.
    EXPECT_THAT(days, ElementsAre("Sep28", "Sep29", "Sep30", "Oct1", "Oct2", "Oct3", "Oct4", "Oct5"));
    // The last day stays on show for a moment before the callback, which comes only with the
    // closing of the screen.
    EXPECT_EQ(calls, 0);
    Run(0.2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(IsActive(&screen));

    ui().ShowPanel<CalendarUI>(
        std::make_shared<CalendarUIProperties>(Date(2026, 8, 2), Date(2026, 8, 9), [&] { ++calls; }));
    Run(1);
    EXPECT_EQ(screen.dayText->color.Get().a, 1) << "visible again, after it faded out at the end of the last showing";
    // Closes the calendar halfway. The 2 s that follow are enough for the whole showing to have
    // ended, so a callback still pending would be counted.
    ui().CloseAll();
    Run(2);
    EXPECT_EQ(calls, 1) << "no callback when something else closes the screen";
}
}  // namespace
